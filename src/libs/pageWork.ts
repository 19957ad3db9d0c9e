import { computed, onScopeDispose, shallowReactive } from 'vue'
import type { Page } from '@/runtime/page'
import { storage } from './storage'

/** When the member has last changed something, or may have. What was read before that is old, whatever it is about. */
export const latestChange = () => Number(storage.get('changedAt'))

/** Call it once the answer is there, also when none has come. */
export const noteChange = () => storage.set('changedAt', Math.max(Date.now(), latestChange() + 1))

/** Something that a page has read. */
export interface Reading {
  /** It was asked for, but before the latest change. */
  isOld(): boolean
  /** Asks for it again, without a word to the member. What shows stays until the answer is there. */
  renew(): unknown
  /** Nothing of it shows, because no answer came: "gone" if it was there before. Lists say so themselves. */
  lack?(): 'gone' | 'never' | undefined
}

const readings = new WeakMap<Page, Set<Reading>>()

function readingsOf(page: Page) {
  const known = readings.get(page) ?? shallowReactive(new Set<Reading>())
  readings.set(page, known)
  return known
}

/** It renews itself each time the page shows again, until its control is gone. */
export function addReading(page: Page, reading: Reading) {
  readingsOf(page).add(reading)
  onScopeDispose(() => readingsOf(page).delete(reading))
}

/** The page shows, and has read what it reads by itself: the rest is asked for again if it is old. */
export const renewOld = (page: Page) =>
  Promise.all([...readingsOf(page)].filter(reading => reading.isOld()).map(reading => reading.renew()))

const lackingOn = (page: Page) => [...readingsOf(page)].filter(reading => reading.lack?.())

/** What the page doesn't show because no answer came. */
export const lostOn = (page: Page) => computed(() => lackingOn(page))

/** Asks again for what has gone after a change, if that is all that is missing. The page keeps what was done on it. */
export function bringBack(page: Page) {
  const lost = lackingOn(page)
  const isAll = lost.length > 0 && lost.every(reading => reading.lack?.() === 'gone')
  if (isAll) for (const reading of lost) reading.renew()
  return isAll
}

/** Counts what is being sent from each page. */
const sending = new WeakMap<Page, number>()
const countSending = (page: Page, by: number) => sending.set(page, (sending.get(page) ?? 0) + by)
const forms = new WeakMap<Page, (() => boolean)[]>()

/** The page is sending something. Its refusal is told wherever the member is by then. */
export const isSending = (page?: Page) => page !== undefined && Boolean(sending.get(page))

export async function asSending<T>(page: Page | undefined, work: () => Promise<T>): Promise<T> {
  if (page) countSending(page, 1)
  try {
    return await work()
  } finally {
    if (page) countSending(page, -1)
  }
}

/** The page has a form, which tells whether the member has put something in. */
export const addForm = (page: Page, isFilledIn: () => boolean) => {
  forms.set(page, [...(forms.get(page) ?? []), isFilledIn])
}

/** The member's own work stands on the page. A login opens over it, so that it is all there afterwards. */
export const isInUse = (page?: Page) =>
  isSending(page) || Boolean(page && forms.get(page)?.some(isFilledIn => isFilledIn()))
