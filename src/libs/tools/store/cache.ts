import type { w_storeInfoStorage } from '@/types/store'
import { storage } from '../../storage'
import { $store } from '../../store'

let loadedUnder = ''

/** Grows with each drop: a record that was asked for before one may be old when it comes. */
export let storeDrops = 0

/** The merchant with their store. Counts only under the login that it was loaded under: the next member has another. */
export const cachedStore = () => (storage.get('token') === loadedUnder ? $store.get_w_storeInfoStorage : null)

export function cacheStore(record: w_storeInfoStorage | null) {
  if (!record) storeDrops += 1
  loadedUnder = storage.get('token')
  $store.set_w_storeInfoStorage(record)
}
