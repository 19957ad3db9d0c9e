import { isEmpty } from './check'
import { type Entry, emoji, fixedText, isPlainRecord, kindOf, leadingNumber, textOf } from './values'

export { formulaParse } from './formula'
export { kindOf as toTypeof }

/** The value at a path such as "query.mid" or "rows.0.id"; none as soon as a step or the end is empty. */
export function optionalChain<T = unknown>(record: unknown, path?: string | null): T | undefined {
  if (isEmpty(record)) return undefined
  if (!path) return record as T

  let value = record
  for (const key of path.replace(/(.)\.$/, '$1').split('.')) {
    const holder = value as Record<string, unknown>
    value = holder[key]
    // `constructor`, `map` and the like come with every record and list, not with the data.
    if (isEmpty(value) || (typeof value === 'function' && !Object.hasOwn(holder, key))) return undefined
  }
  return value as T
}

/** Merges the source into the target and answers it. Records merge at every depth, lists are replaced whole. */
export function deepMergeItem<T extends object, S extends object>(target: T, source: S | null | undefined): T & S {
  const merged = target as Record<string, unknown>
  for (const [key, value] of Object.entries(source ?? {})) {
    // Server data may hold such a key; setting it would reach every record of the app.
    if (key === '__proto__') continue
    const own = Object.hasOwn(merged, key) ? merged[key] : undefined
    // A record is copied, so that the next source merged in doesn't change this one.
    merged[key] = isPlainRecord(value) ? deepMergeItem(isPlainRecord(own) ? own : {}, value) : value
  }
  return merged as T & S
}

/** Merges from left to right into a new record; say which one it makes: `deepMerge<RequestOptions>([...])`. */
export function deepMerge<T extends object = Record<string, unknown>>(list: readonly (object | null | undefined)[]): T {
  return list.reduce<object>((merged, item) => deepMergeItem(merged, item), {}) as T
}

/** A deep copy of data without circles. Files, functions and the like stay the same ones. */
export function cloneLoop<T>(value: T): T
export function cloneLoop(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(item => cloneLoop(item))
  if (value instanceof Date) return new Date(value)
  if (value instanceof RegExp) return new RegExp(value)
  if (kindOf(value) !== 'Object') return value

  const record = value as Record<string, unknown>
  const copy = Object.create(Object.getPrototypeOf(record))
  for (const key of Object.keys(record)) if (key !== '__proto__') copy[key] = cloneLoop(record[key])
  return copy
}

/** Picks the rows with these ids, in their order. Ids without a row are left out. */
export function listToIdsSort<Row extends object, Id = string | number>(options: {
  ids: readonly Id[]
  key: keyof Row & string
  list: readonly Row[]
}): { list: Row[]; ids: Id[] } {
  const rows = new Map(options.list.map(row => [String(row[options.key]), row]))
  const ids = options.ids.filter(id => rows.has(String(id)))
  return { list: JSON.parse(JSON.stringify(ids.map(id => rows.get(String(id))))), ids }
}

export const getObjectFirstKey = (record: object): string | undefined => Object.keys(record)[0]

/** Thousands commas for a whole number. */
export const isQianfen = (value: Entry): string => textOf(value).replace(/\d(?=(\d{3})+$)/g, '$&,')

/** An amount such as "1,234.50". Further decimals are cut off, never rounded. */
export function isMoneyQianfen(value: Entry): string {
  const amount = Number(value)
  const text = String(Math.abs(amount))
  if (/[^\d.]/.test(text)) return 'invalid value'

  const [whole, decimals = ''] = text.split('.')
  return `${amount < 0 ? '-' : ''}${isQianfen(whole)}.${decimals.slice(0, 2).padEnd(2, '0')}`
}

/** An amount as the member reads it. The sign may be any text; an empty one leaves it out. */
export const toMoneyCount = (value: Entry, sign?: string | null): string =>
  `${sign ?? '￥'}${isMoneyQianfen(isEmpty(value) ? 0 : value)}`

/** The part before the point of an amount rounded to two decimals; `moneyToOdd` gives the part behind it. */
export const moneyToInt = (value: Entry): string =>
  fixedText(leadingNumber(isEmpty(value) ? 0 : value), 2).replace(/\..*/, '')

/** The decimals with their point: as many as asked for, or with 0 those that the value is written with. */
export function moneyToOdd(value: Entry, places = 0): string {
  const amount = isEmpty(value) ? 0 : value
  const text = places > 0 ? fixedText(leadingNumber(amount), places) : String(amount)
  const decimals = text.split('.')[1]
  return decimals ? `.${decimals}` : ''
}

/** How many decimals the value is written with. */
export function toFloatPrecisionLength(value: Entry): number {
  const text = textOf(value)
  return text.includes('.') ? text.length - text.indexOf('.') - 1 : 0
}

const figures = '零壹贰叁肆伍陆柒捌玖'
const units = '仟佰拾亿仟佰拾万仟佰拾元角分'

/** An amount below 10^12 in capital figures, as cheques and invoices have it. */
export function numberToChinese(amount: Entry): string {
  const digits = `${leadingNumber(amount)}00`.replace(/\.(\d\d).*/, '$1')
  const firstUnit = units.length - digits.length
  return Array.from(digits, (digit, at) => (figures[Number(digit)] ?? '零') + (units[firstUnit + at] ?? ''))
    .join('')
    .replace(/零角零分$/, '整')
    .replace(/零[仟佰拾]/g, '零')
    .replace(/零{2,}/g, '零')
    .replace(/零(?=[亿万])/g, '')
    .replace(/零+元/, '元')
    .replace(/亿零{0,3}万/, '亿')
    .replace(/^元/, '零元')
}

/** 0 is A, 25 is Z. */
export const indexToLetter = (index: number): string => String.fromCharCode(65 + index)

const fourHexDigits = () =>
  Math.floor(0x10000 * (1 + Math.random()))
    .toString(16)
    .slice(1)

/** Tells controls and rows apart; too easy to guess for a secret. */
export function getUuid(separator?: unknown): string {
  const none = separator === 0 || separator === false || (Array.isArray(separator) && separator.length === 0)
  const between = none ? '' : separator !== '' && isEmpty(separator) ? '-' : String(separator)
  return [2, 1, 1, 1, 3].map(groups => Array.from({ length: groups }, fourHexDigits).join('')).join(between)
}

/** "blind-box" becomes "blindBox". */
export const centerLineToHump = (text: string): string =>
  text
    .split('-')
    .map((part, at) => (at === 0 ? part : part.charAt(0).toUpperCase() + part.slice(1)))
    .join('')

/** Hides the middle of a mobile number. Any other value comes back as it is. */
export const formatNumber = <T>(mobile: T): T | string =>
  typeof mobile === 'string' && /^\d{11}$/.test(mobile) ? `${mobile.slice(0, 3)}****${mobile.slice(-4)}` : mobile

export const removeImageBase64Header = (text: string): string => text.replace(/^data:image\/\w+;base64,/, '')

export const cleanSpace = (text: string): string => text.replace(/\s/g, '')

export const trimSpace = (text: string): string => text.trim()

/** The pattern is a regular expression, and "$1" in the replacement stands for its first group. */
export const replaceAll = (text: string, pattern: string, replacement: string): string =>
  text.replace(new RegExp(pattern, 'gm'), replacement)

/** A blank behind every four characters, as card numbers have it. */
export const replaceStr4 = (value: Entry): string => textOf(value).replace(/.{4}/gs, '$& ')

export const clearEmoji = (text: string): string => text.replace(new RegExp(emoji, 'gu'), '')

/** Splits at the first separator, the pieces at the second, and so on. `keep` leaves the separators in between. */
export function splits(texts: readonly string[], separators: readonly string[], keep = false): string[] {
  return separators.reduce<string[]>(
    (pieces, separator) =>
      pieces.flatMap(piece => {
        const parts = piece.split(separator)
        return keep ? parts.flatMap((part, at) => (at === 0 ? [part] : [separator, part])) : parts
      }),
    [...texts],
  )
}
