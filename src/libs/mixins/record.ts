import { computed, onScopeDispose, type ShallowRef, shallowRef } from 'vue'
import { onceQuiet, showToast } from '@/runtime/notices'
import { currentPage } from '@/runtime/page'
import type { requestOptions } from '../http/types'
import { type Age, addReading, ageOn, isChangedSince, isOldOn, noteSeen } from '../pageWork'
import { listOf } from '../utils/values'
import { tellReason, thereIsNone } from './pageCore'
import { isUnanswered, type Refusal, reasonOf, sendFor, tellFailure } from './request'

export type ServiceRecord<Data> = ShallowRef<Data | undefined> & {
  /** Answers whether the record is there, as the newest call found it. */
  load(): Promise<boolean>
  /** The newest answer, if it was none. */
  refusal: ShallowRef<Refusal | undefined>
}

/**
 * Work that each call begins anew, such as reading what a page shows. Overtaken by another one, a call ends with that and
 * answers what it does.
 */
export function newestOf<Result>(work: (isNewest: () => boolean) => Promise<Result>) {
  let newest: Promise<Result>
  return async () => {
    const mine = work(() => mine === newest)
    newest = mine
    let last = mine
    let result = await last
    while (last !== newest) {
      last = newest
      result = await last
    }
    return result
  }
}

interface RecordOptions {
  /** Denies that what is there may stay when a call fails. */
  isKept?(refusal: Refusal): boolean
  /** Never read again by itself: it begins something, such as an attempt, or is the next step of what the member does. */
  isStep?: boolean
}

/**
 * What a service answers, to be shown: undefined until it has, null when it has nothing. Only the newest call counts. A
 * failed one leaves what is there, unless the member has changed something since that was read: then it may be wrong, and
 * goes. When its page shows again after a change, it is read again by itself.
 */
export function useRecord<Data>(
  request: () => requestOptions,
  { isKept = () => true, isStep = false, read }: RecordOptions & { read?(data: Data): Data } = {},
): ServiceRecord<Data> {
  const page = currentPage()
  const record = shallowRef<Data>()
  const refusal = shallowRef<Refusal>()
  /** Of the newest call, and of the one that has brought the record. */
  let asked: Age | undefined
  let age: Age | undefined
  let isQuiet = false
  /** Calls under way. */
  const asking = shallowRef(0)
  onScopeDispose(() => tellReason(page, record))

  async function ask(isNewest: () => boolean) {
    const isChanged = !isStep && record.value !== undefined && isChangedSince(age)
    const isRenewal = isQuiet || isChanged
    isQuiet = false
    asked = ageOn(page)
    refusal.value = undefined
    const options = request()
    asking.value += 1
    const answer = await sendFor<Data>(
      page,
      isRenewal ? { ...options, isErrorAlert: false, isShowLoad: false } : options,
    ).finally(() => {
      asking.value -= 1
    })
    if (!isNewest()) return false

    if (answer._ok) {
      age = asked
      record.value = read ? read(answer.data) : (answer.data ?? (null as Data))
      tellReason(page, record, record.value === null ? thereIsNone : undefined)
      noteSeen(page)
    } else {
      const reason = reasonOf(answer)
      tellReason(page, record, reason)
      refusal.value = answer
      if (isKept(answer) && !isChanged) return false
      // The client was told to be quiet, but now something goes.
      const isMissed = isRenewal && record.value !== undefined && options.isErrorAlert !== false
      record.value = undefined
      if (isMissed && reason) {
        onceQuiet(() => {
          if (page.isTop() && record.value === undefined) showToast({ title: reason })
        })
      }
    }
    return answer._ok
  }

  const load = newestOf(ask)
  const isLost = () => record.value === undefined && isUnanswered(refusal.value)
  const isGone = () => isLost() && age !== undefined
  /** It was there once, and the newest call has brought nothing new. Without a login there is no other try. */
  const isDue = () => age !== undefined && refusal.value !== undefined && refusal.value._failType !== 'NotLogin'
  if (!isStep) {
    addReading(page, {
      isOld: isRefresh => asked !== undefined && (isRefresh || isOldOn(page, asked, isDue())),
      isLost,
      isGone,
      isAwaited: () => record.value === undefined && asking.value > 0,
      renew() {
        isQuiet = true
        return load()
      },
    })
  }
  return Object.assign(record, { refusal, load })
}

/** The same for a service that answers a list. Whatever else comes counts as an empty one. */
export const useRows = <Row>(request: () => requestOptions, options?: RecordOptions) =>
  useRecord<Row[]>(request, { ...options, read: listOf })

/** For what a page can do without: it goes on, but says so when no answer came. */
export async function loadBeside({ load, refusal }: Pick<ServiceRecord<unknown>, 'load' | 'refusal'>) {
  const isThere = await load()
  if (refusal.value) tellFailure(refusal.value)
  return isThere
}

/** Whether the newest call brought no answer. Another try may help then, which it wouldn't after a refusal. */
export const lostOf = ({ refusal }: Pick<ServiceRecord<unknown>, 'refusal'>) =>
  computed(() => isUnanswered(refusal.value))

/**
 * For `missing` of the frame, where the page itself says what was refused: one of these isn't there, and waiting or another
 * try may change that.
 */
export const missingOf = (...records: ServiceRecord<unknown>[]) =>
  computed(() =>
    records.some(({ value, refusal }) => value === undefined && (!refusal.value || isUnanswered(refusal.value))),
  )

/**
 * For what stands beside the rest and may not be there for every member: `isAnyLost` says that some of it got no answer,
 * `loadLost` asks for that again.
 */
export function lostAmong(...records: ServiceRecord<unknown>[]) {
  const lost = computed(() =>
    records.filter(({ value, refusal }) => value === undefined && isUnanswered(refusal.value)),
  )
  return {
    isAnyLost: computed(() => lost.value.length > 0),
    loadLost: () => Promise.all(lost.value.map(({ load }) => load())),
  }
}
