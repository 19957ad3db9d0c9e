/** The app has no address of its own that could carry parameters, so there is never a value. */
export function getUrlParams(_name: string): string | undefined {
  return undefined
}

/** The pairs behind the first "?", or of the whole text when it has none; nothing is decoded. */
export function urlQuery(text: string): Record<string, string> {
  const pairs = text.slice(text.indexOf('?') + 1).split('&')
  return Object.fromEntries(
    pairs.map(pair => {
      const equals = pair.indexOf('=')
      return [pair.slice(0, Math.max(equals, 0)), pair.slice(equals + 1)]
    }),
  )
}

/** What stands before the "?"; empty when there is none. */
export const urlPath = (text: string): string => text.slice(0, Math.max(text.indexOf('?'), 0))

/** Nothing is encoded: callers do so with values that need it. Fields without value are left out. */
export const urlEncode = (record: object): string =>
  Object.entries(record)
    .filter(([, value]) => value !== undefined)
    .map(([key, value]) => `${key}=${value}`)
    .join('&')

/** A value as it was before a caller encoded it for a query; as it stands when that can't be told. */
export function decoded(text: string): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}
