import { computed } from 'vue'
import { $vFN } from '@/libs/facade'
import type { requestOptions } from '@/libs/http/types'
import { usePageBase } from '@/libs/mixins/pageBase'
import { useRecord } from '@/libs/mixins/record'
import { currentPage } from '@/runtime/page'
import type { orderData, teamData } from '@/types/order'
import { type OrderProgrammeKey, orderProgramme } from './programmes'

export interface TeamOrder {
  order?: orderData
  team?: teamData
}

/** Answers one order of a programme. */
export function orderService(type: OrderProgrammeKey): Pick<requestOptions, 'url' | 'domain'> {
  const { domain, info } = orderProgramme(type)
  return info ? { url: info, domain } : { url: 'mall-portal-api/api/member/order/getItem' }
}

/** A page of one order, which it asks for each time it shows. */
export function useOrder(type: OrderProgrammeKey) {
  const { orderNo } = currentPage().query
  const { appOrderCode, invitation } = orderProgramme(type)

  const answer = useRecord<orderData | TeamOrder>(() => ({ ...orderService(type), data: { orderNo } }), {
    isKept: false,
  })
  const page = usePageBase({
    async _onMounted() {
      page.pageNavigatorTitle = `${$vFN.Tools.getAuthAppItemName(appOrderCode)}订单详情`
      await answer.load()
    },
  })

  return {
    page,
    orderNo,
    order: computed(() => (invitation ? (answer.value as TeamOrder)?.order : (answer.value as orderData))),
    team: computed(() => (invitation ? (answer.value as TeamOrder)?.team : undefined)),
    load: answer.load,
  }
}
