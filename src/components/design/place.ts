import { computed, shallowRef } from 'vue'
import { $vFN } from '@/libs/facade'
import type { cacheLocation } from '@/libs/tools/shop/address'
import { currentPage } from '@/runtime/page'
import { startPullDownRefresh } from '@/runtime/refresh'

/** Where the member is, or says to be. */
export function usePlace() {
  const page = currentPage()
  const place = shallowRef<cacheLocation>()
  $vFN.Tools.getCacheLocation().then(known => {
    place.value ??= known
  })

  return {
    address: computed(() => (place.value ? place.value.address || '选择位置' : '获取中...')),

    async choosePlace() {
      place.value = await $vFN.Tools.chooseLocation()
      // The page shows what there is at the new place.
      page.later(500, () => startPullDownRefresh(page))
    },
  }
}
