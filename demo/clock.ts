/** The platform's clock shows China's time, wherever the platform runs. */
const zone = 8 * 36e5

export const timeText = (ms = Date.now()) => new Date(ms + zone).toISOString().slice(0, 19).replace('T', ' ')

export const dayText = (ms?: number) => timeText(ms).slice(0, 10)

/** When a day began, in ms: that of a time, or one such as "2024-3-5". */
export function dayStart(of: number | string = Date.now()) {
  const [year = 0, month = 1, date] = (typeof of === 'string' ? of : dayText(of)).split('-').map(Number)
  return Date.UTC(year, month - 1, date) - zone
}

/** What happened at a time in ms as people would have done it: on that day between nine and seven, if it was so late yet. */
export function whileOpen(time: number) {
  const start = dayStart(time)
  const open = start + 9 * 36e5 + Math.floor((time - start) * (10 / 24))
  return open < Date.now() ? open : time
}

/** The present time, or one in ms, in seconds: most services tell times so. */
export const seconds = (ms = Date.now()) => Math.floor(ms / 1000)

/** In seconds. */
export const day = 86400

/** When a day from now begins, in seconds. */
export const dayFrom = (days: number) => dayStart(Date.now() + days * day * 1000) / 1000

/** When something happened so many days ago, in seconds: while people are awake, and each day at another time. */
export const daysAgo = (days: number) => dayFrom(-days) + 9 * 3600 + ((days * 7919) % 43200)
