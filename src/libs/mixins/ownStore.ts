import { shallowRef } from 'vue'
import { currentPage } from '@/runtime/page'
import type { w_storeInfoStorage } from '@/types/store'
import { $oFN } from '../facade'
import type { storeChecks } from '../tools/store/login'

/** The merchant with their store, for pages that show it. `load` brings it anew after a change; the old one stays until then. */
export function useOwnStore(checks?: storeChecks) {
  const page = currentPage()
  const own = shallowRef<w_storeInfoStorage>()
  return Object.assign(own, {
    async load() {
      own.value = (await $oFN.Tools.getStoreInfoStorage({ page, ...checks })) ?? own.value
      return own.value
    },
  })
}
