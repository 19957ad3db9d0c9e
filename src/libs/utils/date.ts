import { isEmpty } from './check'

/** Unix seconds as the server sends them: a number, or its digits. */
export type Seconds = number | string | null | undefined

/** At least two digits. An unusable time shows as "aN", so that it is noticed. */
const twoDigits = (value: number) => `00${value}`.slice(String(value).length)

/**
 * Fills a pattern with the local time: y year, M month, d day, H hour, m minute, s second, q quarter, S millisecond.
 * Only the first run of each letter counts.
 */
export function toDataFormat(pattern: string, milliseconds: unknown): string {
  const date = new Date(Number(milliseconds))
  const month = date.getMonth() + 1
  const fields: [run: RegExp, value: number][] = [
    [/M+/, month],
    [/d+/, date.getDate()],
    [/H+/, date.getHours()],
    [/m+/, date.getMinutes()],
    [/s+/, date.getSeconds()],
    [/q+/, Math.ceil(month / 3)],
  ]
  const withYear = pattern.replace(/y+/, run => String(date.getFullYear()).slice(4 - run.length))
  return fields
    .reduce(
      (text, [run, value]) => text.replace(run, letters => (letters.length > 1 ? twoDigits(value) : String(value))),
      withYear,
    )
    .replace('S', String(date.getMilliseconds()))
}

export const timestampMilliToSecond = (milliseconds: number | string): number =>
  Number(String(milliseconds).slice(0, 10))

/** Now, or `offset` seconds from now. */
export const getCurrentTimestamp = (offset?: Seconds): number =>
  timestampMilliToSecond(Date.now() + 1000 * (isEmpty(offset) ? 0 : Number(offset)))

/** Without a time, or with 0, the current one is written; `timestampToDate` never does that. */
export const getDateTime = (pattern: string, seconds?: Seconds): string =>
  toDataFormat(pattern, Number(seconds || getCurrentTimestamp()) * 1000)

export const timestampToDate = (pattern: string, seconds: Seconds): string =>
  toDataFormat(pattern, Math.trunc(Number(seconds)) * 1000)

const dateText = /^\s*(\d{4})-(\d{1,2})-(\d{1,2})(?:\s+(\d{1,2}):(\d{1,2})(?::(\d{1,2})(?:\.\d*)?)?)?\s*$/

/** Reads local dates and times such as "2024-3-5 9:07". A text that is none comes back as it is. */
export function stringToTimestamp(text: Seconds): number | string {
  if (isEmpty(text)) return ''

  const found = dateText.exec(String(text).slice(0, 19).replaceAll('/', '-'))
  if (!found) return text as string

  const [year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0] = found.slice(1).map(part => Number(part ?? 0))
  const date = new Date(year, month - 1, day)
  const exists = date.getMonth() === month - 1 && date.getDate() === day && hour < 24 && minute < 60 && second < 60
  return exists ? date.setHours(hour, minute, second) / 1000 : (text as string)
}

/** How long ago in words: "刚刚", "5分钟前", "昨天18:30", then the date. */
export function timestampFormat(seconds: Seconds): string {
  if (isEmpty(seconds)) return ''

  const now = Math.floor(Date.now() / 1000)
  const passed = now - Number(seconds)
  if (Number.isNaN(passed)) return String(seconds)
  if (passed < 60) return '刚刚'
  if (passed < 3600) return `${Math.floor(passed / 60)}分钟前`

  const time = (now - passed) * 1000
  const sameAs = (moment: number, pattern: string) =>
    toDataFormat(pattern, time) === toDataFormat(pattern, moment * 1000)
  if (sameAs(now, 'yyyy-MM-dd')) return toDataFormat('今天HH:mm', time)
  if (sameAs(now - 86400, 'yyyy-MM-dd')) return toDataFormat('昨天HH:mm', time)
  return toDataFormat(sameAs(now, 'yyyy') ? 'MM月dd日 HH:mm' : 'yyyy年MM月dd日 HH:mm', time)
}

/** A duration as a clock shows it; hours only when there are any. */
export function formatSeconds(duration: Seconds): string {
  const whole = Number.parseInt(String(duration), 10) || 0
  const parts = [Math.floor(whole / 60) % 60, whole % 60]
  const hours = Math.floor(whole / 3600)
  if (hours) parts.unshift(hours)
  return parts.map(part => String(part).padStart(2, '0')).join(':')
}
