import { computed, type ShallowRef, shallowRef } from 'vue'
import { currentPage } from '@/runtime/page'
import type { requestOptions } from '../http/types'
import { listOf } from '../utils/values'
import { coreOf } from './pageCore'
import { isUnanswered, type Refusal, sendFor, tellFailure } from './request'

export type ServiceRecord<Data> = ShallowRef<Data | undefined> & {
  /** Answers whether this call brought the record. */
  load(): Promise<boolean>
  /** The newest answer, if it was none. */
  refusal: ShallowRef<Refusal | undefined>
}

/**
 * What a service answers, to be shown: undefined until it has, null when it has nothing. Only the newest call counts,
 * and a failed one leaves what is there, unless `isKept` is false.
 */
export function useRecord<Data>(
  request: () => requestOptions,
  { isKept = true, read }: { isKept?: boolean; read?(data: Data): Data } = {},
): ServiceRecord<Data> {
  const page = currentPage()
  const record = shallowRef<Data>()
  const refusal = shallowRef<Refusal>()
  let newest = 0

  return Object.assign(record, {
    refusal,
    async load() {
      newest += 1
      const mine = newest
      refusal.value = undefined
      const asked = request()
      const answer = await sendFor<Data>(page, asked)
      if (mine !== newest) return false
      if (!answer._ok) {
        refusal.value = answer
        const isForMembers = answer._failType === true && asked.isErrorAlert !== false
        coreOf(page).pageRefusal = isForMembers ? answer._failMessage : ''
      }
      if (answer._ok) record.value = read ? read(answer.data) : (answer.data ?? (null as Data))
      else if (!isKept) record.value = undefined
      return answer._ok
    },
  })
}

/** The same for a service that answers a list. Whatever else comes counts as an empty one. */
export const useRows = <Row>(request: () => requestOptions, options?: { isKept?: boolean }) =>
  useRecord<Row[]>(request, { ...options, read: listOf })

/** For what a page can do without: it goes on, but says so when no answer came. */
export async function loadBeside({ load, refusal }: Pick<ServiceRecord<unknown>, 'load' | 'refusal'>) {
  const isThere = await load()
  if (refusal.value) tellFailure(refusal.value)
  return isThere
}

/** Whether the newest call brought no answer. Another try may help then, which it wouldn't after a refusal. */
export const lostOf = ({ refusal }: Pick<ServiceRecord<unknown>, 'refusal'>) =>
  computed(() => Boolean(refusal.value && isUnanswered(refusal.value)))

/** For `missing` of the frame: nothing is there, and waiting or another try may change that. Else the page says so. */
export const missingOf = (record: ServiceRecord<unknown>) => {
  const isLost = lostOf(record)
  return computed(() => record.value === undefined && (isLost.value || !record.refusal.value))
}
