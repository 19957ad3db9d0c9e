import { computed, onScopeDispose, shallowReactive } from 'vue'
import type { Page } from '@/runtime/page'
import { topPage } from '@/runtime/stack'
import type { PageCore } from './mixins/pageCore'
import { storage } from './storage'

/** When the member has last changed something, or may have. What was read before that is old, whatever it is about. */
const latestChange = () => Number(storage.get('changedAt'))

/** Call it once the answer is there, also when none has come. */
export const noteChange = () => storage.set('changedAt', Math.max(Date.now(), latestChange() + 1))

let doubts = 0

/**
 * Somebody else may have changed something, such as a clerk who was shown a code. What was read before that is read again
 * when its page next shows. Unlike after a change it stays if nothing comes.
 */
export const noteDoubt = () => {
  doubts += 1
}

/** When something was asked for: after which change, after which doubt, and in which show of its page. */
export interface Age {
  change: number
  doubt: number
  show?: number
}

/** For what is asked for now. */
export const ageOn = (page: Page): Age => ({
  change: latestChange(),
  doubt: doubts,
  show: (page.self as Partial<PageCore>).pageInShowNum,
})

/** The member has changed something since: what was read then may be wrong. */
export const isChangedSince = (age?: Age) => age?.change !== latestChange()

/** It has to be asked for again: something may have changed since, or it is missing and the page has shown again. */
export function isOldOn(page: Page, age: Age, isMissing: boolean) {
  const now = ageOn(page)
  return age.change !== now.change || age.doubt !== now.doubt || (isMissing && age.show !== now.show)
}

/** Something that a page has read. */
export interface Reading {
  /** It was asked for, and has to be again. `isRefresh`: all that was asked for is old. */
  isOld(isRefresh?: boolean): boolean
  /** Asks for it again, without a word to the member. What shows stays until the answer is there. */
  renew(): unknown
  /** A list, which itself says on the page what it lacks. */
  isList?: boolean
  /** Nothing of it shows, because no answer came. */
  isLost?(): boolean
  /** The same, but it was there before. */
  isGone?(): boolean
  /** Nothing of it shows yet, and it is being asked for. */
  isAwaited?(): boolean
}

const readings = new WeakMap<Page, Set<Reading>>()

function readingsOf(page: Page) {
  const known = readings.get(page) ?? shallowReactive(new Set<Reading>())
  readings.set(page, known)
  return known
}

/** What follows once a page has what its member was led there to see. */
const looks = new WeakMap<Page, () => void>()

/** For whoever has just led the member to where they see whether something has happened. `then` follows once that has come. */
export function onceSeen(then: () => void) {
  const page = topPage()
  if (page) looks.set(page, then)
}

const hasList = (page: Page) => [...readingsOf(page)].some(reading => reading.isList)

/** Something has come to this page. Where there is a list the member looks for its rows. */
export function noteSeen(page: Page, isList = false) {
  const look = looks.get(page)
  if (!look || !page.isTop() || (!isList && hasList(page))) return
  looks.delete(page)
  look()
}

/** It renews itself each time the page shows again, until its control is gone. */
export function addReading(page: Page, reading: Reading) {
  readingsOf(page).add(reading)
  onScopeDispose(() => readingsOf(page).delete(reading))
}

const lostNow = (page: Page) => [...readingsOf(page)].filter(reading => reading.isLost?.())

const isGone = (reading: Reading) => Boolean(reading.isGone?.())

/** One after another: a request may need the record before it. Without an answer the rest waits for another try. */
async function bringBackEach(gone: Reading[]) {
  for (const reading of gone) {
    if (isGone(reading)) await reading.renew()
    if (isGone(reading)) return
  }
}

/** Asks again for what has gone after a change. */
export const bringBack = (page: Page) => bringBackEach(lostNow(page).filter(isGone))

/** The page shows, and has read what it reads by itself: the rest is asked for again if it is old. */
export function renewOld(page: Page, isRefresh = false) {
  const old = [...readingsOf(page)].filter(reading => reading.isOld(isRefresh))
  const there = old.filter(reading => !isGone(reading))
  return Promise.all([...there.map(reading => reading.renew()), bringBackEach(old.filter(isGone))])
}

export const hasOld = (page: Page) => [...readingsOf(page)].some(reading => reading.isOld())

/** Something that doesn't show yet is on its way. */
export const isAwaiting = (page: Page) => [...readingsOf(page)].some(reading => reading.isAwaited?.())

/** What the page doesn't show because no answer came. */
export const lostOn = (page: Page) => computed(() => lostNow(page))

/** All that is missing was there, and has gone after a change: the page itself has begun. */
export function hasOnlyGone(page: Page) {
  const lost = lostNow(page)
  return lost.length > 0 && lost.every(isGone)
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
