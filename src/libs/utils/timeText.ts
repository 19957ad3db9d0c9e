import { type Seconds, timestampToDate } from './date'

/** A time of the server's as text; one that is missing or can't be read has none. */
export const timeText = (seconds: Seconds, pattern = 'yyyy-MM-dd HH:mm:ss'): string =>
  Number(seconds) > 0 ? timestampToDate(pattern, seconds) : ''
