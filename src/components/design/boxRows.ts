import { computed } from 'vue'
import type { requestOptions } from '@/libs/http/types'
import { lostOf, useRecord } from '@/libs/mixins/record'
import { isEmpty, listToIdsSort } from '@/libs/utils'
import { listOf } from '@/libs/utils/values'

/** What a tenant lets a box show. */
export interface Choice {
  /** "manual" shows what the tenant has picked, "auto" the first ones that there are. */
  type?: 'manual' | 'auto'
  /** Ids of the picked ones. */
  picked?: (string | number)[]
}

export type Requests = Record<'manual' | 'auto', requestOptions>

/**
 * The rows of a box, loaded once. A choice without a request, or without anything picked, shows none. `isLost` says that no
 * answer came: the box offers `retry`.
 */
export function useBoxRows<Row extends object>(
  { type, picked = [] }: Choice,
  requests: Requests | Promise<Requests>,
  /** Names the field of the picked ids, where they also give the order. */
  sortKey?: keyof Row & string,
) {
  let request: requestOptions | undefined
  const answer = useRecord<Row[] | { list?: Row[] }>(() => ({ url: '', isToken: false, ...request }))

  async function load(by: keyof Requests) {
    request = (await requests)[by]
    await answer.load()
  }
  if (type === 'auto' || (type === 'manual' && !isEmpty(picked))) load(type)

  const rows = computed(() => {
    const { value } = answer
    const list = listOf(Array.isArray(value) ? value : value?.list)
    return sortKey && type === 'manual' ? listToIdsSort<Row>({ ids: picked, key: sortKey, list }).list : list
  })
  return { rows, isLost: lostOf(answer), retry: answer.load }
}
