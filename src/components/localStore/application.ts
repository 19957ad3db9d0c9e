import { computed } from 'vue'
import { tellReason, thereIsNone } from '@/libs/mixins/pageCore'
import { useRecord } from '@/libs/mixins/record'
import { isUnanswered } from '@/libs/mixins/request'
import { storage } from '@/libs/storage'
import { showToast } from '@/runtime/notices'
import { currentPage } from '@/runtime/page'
import type { storeApplyStatus } from '@/types/localStore'
import { localStore } from './services'

/**
 * How far the member is with a store of their own, for the pages from the first look to the running store. Whoever
 * brought them in stays known on the way.
 */
export function useStoreApplication() {
  const page = currentPage()
  const { code: given, mid } = page.query
  const code = given || mid || String(storage.get('recomMemberCode') ?? '')
  const status = useRecord<storeApplyStatus>(() => localStore('store/status'))
  const state = computed(() => Number(status.value?.status))
  const storeState = computed(() => Number(status.value?.store_status))

  const goOn = (route: 'packStore/applyInfo/index' | 'packStore/merchantApply/index') => {
    page.replace(route, { code })
    return false
  }

  return {
    code,
    status,
    state,
    storeState,

    async load() {
      const isThere = await status.load()
      if (storeState.value === 1) storage.remove('formBase')
      return isThere
    },

    /** Leads whoever belongs elsewhere on, unless they have left. Answers whether the member stays on this page. */
    judgeLink(here: 'landing' | 'dashboard') {
      const { value: refusal } = status.refusal
      // The frame offers another try, or the login has opened.
      if (!status.value && refusal && (isUnanswered(refusal) || refusal._failType === 'NotLogin')) return false

      if (!state.value) {
        tellReason(page, status, thereIsNone)
        if (page.isTop()) showToast({ title: refusal?.message || '门店申请未开启' })
        page.later(1000, () => page.back())
        return false
      }
      if (here === 'landing') return state.value === 2 ? goOn('packStore/applyInfo/index') : true
      if (state.value === 1 || state.value === 3) return goOn('packStore/merchantApply/index')
      return state.value === 2 && (storeState.value === 1 || goOn('packStore/applyInfo/index'))
    },
  }
}
