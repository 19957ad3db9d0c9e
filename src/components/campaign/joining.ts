import type { requestOptions } from '@/libs/http/types'
import { useRecord } from '@/libs/mixins/record'
import { isUnanswered } from '@/libs/mixins/request'
import { showModal } from '@/runtime/notices'
import { currentPage } from '@/runtime/page'
import type { joinedActivity } from '@/types/campaign'

/** What a customer's page is about. When the store refuses it, the customer reads why and the page is left. */
export function useOffer<Data>(request: () => requestOptions, read: (data: Data) => Data = data => data) {
  const page = currentPage()
  const offer = useRecord<Data>(() => ({ isErrorAlert: false, ...request() }), { read })
  const { load, refusal } = offer

  return Object.assign(offer, {
    async load() {
      const isThere = await load()
      const refused = refusal.value
      if (!refused || isUnanswered(refused) || !page.isTop()) return isThere

      const content = refused.message || refused._failMessage || '系统异常'
      await showModal({ title: '提示', content, showCancel: false, confirmText: '确定' })
      page.back()
      return false
    },
  })
}

/** The campaign names the store as posters and shares do. */
export const useCampaign = <Row extends joinedActivity>(request: () => requestOptions) =>
  useOffer<Row>(request, row => row && { ...row, storeName: row.name, storeIcon: row.icon })
