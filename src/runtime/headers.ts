export type HeaderFields = Record<string, string | number>

/** Leaves off what can't be a header: one such value would keep the whole call from being sent. */
export function toHeaders(fields: HeaderFields = {}) {
  const headers = new Headers()
  for (const [name, value] of Object.entries(fields)) {
    const text = String(value)
    if (/[\0\r\n\u0100-\uffff]/.test(text)) console.warn(`header ${name} left off`)
    else headers.set(name, text)
  }
  return headers
}
