/** The kind of any value by name: "Date", "Array", "Object", "String", "Number", "Null" ... */
export const kindOf = (value: unknown): string => Object.prototype.toString.call(value).slice(8, -1)

/** A figure or text as the server, a form or a page has it. A ref is none: hand over its `.value`. */
export type Entry = number | string | null | undefined

/** Server and page data as text; an absent value has none, nor has a record. */
export const textOf = (value: unknown): string => (isPlainRecord(value) ? '' : String(value ?? ''))

/** A flag of the server's is set. */
export const isOn = (flag: unknown): boolean => Number(flag) === 1

/** A list of the server's, which may be "" or {} when it is empty, and may have holes. */
export const listOf = <Row>(value: readonly Row[] | null | undefined): NonNullable<Row>[] =>
  Array.isArray(value) ? value.filter(row => row !== null && row !== undefined) : []

/** A number at the beginning of a text: 12.5 for "12.5kg". `Number(value)` wants the whole text to be one. */
export const leadingNumber = (value: unknown): number => Number.parseFloat(String(value))

/** `toFixed` alone falls back to exponents from 1e21 on. */
export function fixedText(value: number, places: number): string {
  const text = value.toFixed(places)
  return text.includes('e') ? `${BigInt(value)}${places > 0 ? `.${'0'.repeat(places)}` : ''}` : text
}

/** A record written as `{...}` or read from JSON, so neither a list nor a date, file or component. */
export function isPlainRecord(value: unknown): value is Record<string, unknown> {
  if (typeof value !== 'object' || value === null) return false
  const prototype = Object.getPrototypeOf(value)
  return prototype === Object.prototype || prototype === null
}

export const emoji = /[\u{1F300}-\u{1F64F}]/u

/** Tests the text of any value; an absent one reads "undefined" or "null", which no format accepts. */
export const matches = (pattern: RegExp) => (value: Entry) => pattern.test(String(value))
