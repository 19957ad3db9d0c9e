import { type ShallowRef, shallowRef } from 'vue'
import { currentPage } from '@/runtime/page'
import type { requestOptions } from '../http/types'
import { sendFor } from './request'

export type ServiceRecord<Data> = ShallowRef<Data | undefined> & {
  /** Answers whether this call brought the record. */
  load(): Promise<boolean>
}

/**
 * What a service answers, to be shown: undefined until it has, null when it has nothing. Only the newest call counts,
 * and a failed one leaves what is there, unless `isKept` is false.
 */
export function useRecord<Data>(request: () => requestOptions, { isKept = true } = {}): ServiceRecord<Data> {
  const page = currentPage()
  const record = shallowRef<Data>()
  let newest = 0

  return Object.assign(record, {
    async load() {
      newest += 1
      const mine = newest
      const answer = await sendFor<Data>(page, request())
      if (mine !== newest) return false
      if (answer._ok) record.value = answer.data ?? (null as Data)
      else if (!isKept) record.value = undefined
      return answer._ok
    },
  })
}
