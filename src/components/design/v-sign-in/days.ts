/** What the member did on a day of the month, or still may. */
export interface checkInDay {
  checkin?: boolean
  is_re_checkin?: boolean
  can_checkin?: boolean
  can_re_checkin?: boolean
}

export function stateOf(day: checkInDay | undefined): { type: 'In' | 'Can' | 'Null'; text: string } {
  if (day?.is_re_checkin) return { type: 'In', text: '已补签' }
  if (day?.checkin) return { type: 'In', text: '已签到' }
  if (day?.can_checkin) return { type: 'Can', text: '可签到' }
  if (day?.can_re_checkin) return { type: 'Can', text: '可补签' }
  return { type: 'Null', text: '-' }
}

/** The days as the service tells them, in a list or under their keys. Without its answer the month has blank ones. */
export function monthDays(year: number, month: number, told?: checkInDay[] | Record<string, checkInDay> | null) {
  const length = new Date(year, month, 0).getDate()
  return told ? Object.values(told) : Array.from({ length }, (): checkInDay => ({}))
}

/** Up to today: how often the member has signed in, how many days without a gap, and whether there is no gap at all. */
export function countDays(days: checkInDay[], today: number) {
  const signed = days.slice(0, today).map(day => stateOf(day).type === 'In')
  // Today is no gap before it is over.
  if (signed.at(-1) === false) signed.pop()
  const running = signed.length - 1 - signed.lastIndexOf(false)
  return { total: signed.filter(Boolean).length, running, isWhole: running === signed.length }
}
