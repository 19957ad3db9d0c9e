/*
 * Checks how times are written, read back and put into words, against a clock frozen at
 * 10:30:00.700 on 15 March 2024. Expected values are built from local time fields rather than
 * fixed timestamps. Every test depends on the fake clock set before it, and real timers return
 * afterwards.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import * as date from './date'
import { agoText, timeText } from './timeText'

/** Unix seconds of a local time, so that the tests hold in every time zone. */
const at = (...fields: [number, number, number, number?, number?, number?]) => {
  const [year, month, ...rest] = fields
  // Date counts months from 0, while the tables write March as 3. Fields left out fall back to the
  // first day and to midnight.
  return new Date(year, month - 1, ...rest).getTime() / 1000
}

beforeEach(() => {
  // The 700 milliseconds show whether the current time is cut to whole seconds.
  vi.useFakeTimers({ now: new Date(2024, 2, 15, 10, 30, 0, 700) })
})
afterEach(() => {
  vi.useRealTimers()
})

describe('patterns', () => {
  const moment = at(2024, 3, 5, 9, 7, 3) * 1000 + 45

  it.each([
    ['yyyy-MM-dd HH:mm:ss', '2024-03-05 09:07:03'],
    ['yyyy-M-d H:m', '2024-3-5 9:7'],
    ['MM月dd日 HH:mm', '03月05日 09:07'],
    ['yy/MM q', '24/03 1'],
    ['HH:mm:ss S', '09:07:03 45'],
    ['HH:mm HH', '09:07 HH'],
    ['MMM YYYY', '03 YYYY'],
  ])('fills in %s', (pattern, text) => {
    // Only the first run of a letter is filled, so the second HH stays. A run longer than one
    // gives two digits, hence 03 for MMM.
    expect(date.toDataFormat(pattern, moment)).toBe(text)
  })

  it('uses the current time only where a missing time means now', () => {
    const start = date.toDataFormat('yyyy-MM-dd HH', 0)

    expect(date.getDateTime('yyyy-MM-dd')).toBe('2024-03-15')
    // The number 0 is falsy and means now, but the text '0' below is truthy and means the start of
    // Unix time.
    expect(date.getDateTime('yyyy-MM-dd', 0)).toBe('2024-03-15')
    expect(date.getDateTime('yyyy-MM-dd HH', '0')).toBe(start)
    expect(date.timestampToDate('yyyy-MM-dd HH', 0)).toBe(start)
    expect(date.timestampToDate('yyyy-MM-dd HH', null)).toBe(start)
    // NaN padded to "00NaN" loses as many characters as NaN has, which leaves "aN".
    expect(date.timestampToDate('yyyy-MM-dd HH:mm', undefined)).toBe('NaN-aN-aN aN:aN')
    expect(date.timestampToDate('ss S', at(2024, 1, 1) + 0.9)).toBe('00 0')
  })
})

it.each([
  ['2024-03-05 09:07:03.456', at(2024, 3, 5, 9, 7, 3)],
  ['2024-3-5 9:7', at(2024, 3, 5, 9, 7)],
  ['2024/03/05', at(2024, 3, 5)],
  ['', ''],
  [null, ''],
  ['abc', 'abc'],
  ['2024-02-30', '2024-02-30'],
  ['2024-02-03 25:00', '2024-02-03 25:00'],
])('reads the time %s', (text, seconds) => {
  // 30 February would roll over into March, so the changed month gives it away and the text comes
  // back.
  expect(date.stringToTimestamp(text)).toBe(seconds)
})

it.each([
  [at(2024, 3, 15, 10, 29, 30), '刚刚'],
  [at(2024, 3, 15, 10, 40), '刚刚'],
  [at(2024, 3, 15, 10, 29), '1分钟前'],
  [at(2024, 3, 15, 9, 30, 1), '59分钟前'],
  [at(2024, 3, 15, 9, 30), '今天09:30'],
  [String(at(2024, 3, 15)), '今天00:00'],
  [at(2024, 3, 14, 23, 59), '昨天23:59'],
  [at(2024, 1, 2, 9), '01月02日 09:00'],
  [at(2023, 12, 31, 18), '2023年12月31日 18:00'],
  [0, date.toDataFormat('yyyy年MM月dd日 HH:mm', 0)],
  ['', ''],
  ['abc', 'abc'],
])('says how long ago %s was: %s', (seconds, text) => {
  // The limits are exact: 3599 seconds ago still counts in minutes, 3600 names the day. A time
  // ahead of the clock gives a negative difference and reads as 刚刚.
  expect(date.timestampFormat(seconds)).toBe(text)
})

it.each([
  [at(2024, 3, 15, 9, 30), '今天09:30', '09:30'],
  [at(2024, 3, 15, 9, 30) * 1000, '今天09:30', '09:30'],
  [String(at(2024, 3, 15, 9, 30) * 1000), '今天09:30', '09:30'],
  ['2024-03-15 09:30:00', '今天09:30', '09:30'],
  ['上周', '上周', ''],
  [0, '', ''],
  ['0', '', ''],
  [-1, '', ''],
  [null, '', ''],
  [undefined, '', ''],
  ['0000-00-00 00:00:00', '', ''],
  [{ seconds: 1 } as never, '', ''],
])('reads %s, however the server sent it, and leaves out a time that was never set', (time, ago, clock) => {
  expect(agoText(time)).toBe(ago)
  expect(timeText(time, 'HH:mm')).toBe(clock)
})

it('tells the current time in whole seconds', () => {
  expect(date.getCurrentTimestamp()).toBe(at(2024, 3, 15, 10, 30))
  expect(date.getCurrentTimestamp(604800)).toBe(at(2024, 3, 15, 10, 30) + 604800)
})

it('shows a duration as a clock', () => {
  // 3725 is 1 × 3600 + 2 × 60 + 5. Hours don't wrap into days, so 360000 shows 100.
  expect([3725, '125.9', 3600, 59, 360000].map(date.formatSeconds)).toEqual([
    '01:02:05',
    '02:05',
    '01:00:00',
    '00:59',
    '100:00:00',
  ])
})
