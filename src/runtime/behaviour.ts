import { reactive } from 'vue'

type Fn = (...args: never[]) => unknown

/** What a page may lay over a behaviour: records in part, methods and other values whole. */
export type Own<T> = {
  [K in keyof T]?: T[K] extends Fn | readonly unknown[] ? T[K] : T[K] extends object ? Partial<T[K]> : T[K]
}

const isRecord = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype

/**
 * One reactive record of a behaviour's data and methods with the page's own laid over it: later values win, records
 * merge field by field, and a replaced method also serves the behaviour's own calls.
 */
export function behaviour<T extends object>(base: T, ...own: Own<T>[]): T {
  const all = { ...base } as Record<string, unknown>
  for (const [name, value] of own.flatMap(layer => Object.entries(layer))) {
    const before = all[name]
    all[name] = isRecord(before) && isRecord(value) ? { ...before, ...value } : value
  }
  return reactive(all) as T
}
