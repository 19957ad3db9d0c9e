import { type Seconds, stringToTimestamp, timestampFormat, timestampToDate } from './date'
import { textOf } from './values'

/** A time of the server's in seconds, whether it sent seconds, milliseconds or a date as text. NaN for any other text. */
function secondsOf(time: Seconds): number {
  const seconds = Number(stringToTimestamp(time))
  // As seconds this would be the year 5138.
  return seconds > 1e11 ? Math.floor(seconds / 1000) : seconds
}

/** A time of the server's as text; one that is missing or can't be read has none. */
export function timeText(time: Seconds, pattern = 'yyyy-MM-dd HH:mm:ss'): string {
  const seconds = secondsOf(time)
  return seconds > 0 ? timestampToDate(pattern, seconds) : ''
}

/** The same as how long ago it was: "5分钟前". Words that the server wrote itself stay as they are. */
export function agoText(time: Seconds): string {
  const seconds = secondsOf(time)
  if (seconds > 0) return timestampFormat(seconds)
  // "0000-00-00 00:00:00" is no time either.
  const words = textOf(time)
  return Number.isNaN(seconds) && /[^0\s:.-]/.test(words) ? words : ''
}
