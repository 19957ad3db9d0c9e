import { computed } from 'vue'
import { $vFN } from '@/libs/facade'
import type { requestOptions } from '@/libs/http/types'
import { usePageBase } from '@/libs/mixins/pageBase'
import { useRecord } from '@/libs/mixins/record'
import { isUnanswered } from '@/libs/mixins/request'
import type { shareOverride } from '@/libs/tools/global/share'
import { isEmpty } from '@/libs/utils'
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

/** Paid, and not called off since. */
export function isPaid({ orderFlow, paymentTimeStr }: orderData, type: OrderProgrammeKey) {
  const state = Number(orderFlow?.stateValue)
  const cancelled = orderProgramme(type).invitation ? 7 : 6
  return state ? state > 1 && state !== cancelled : !isEmpty(paymentTimeStr)
}

/** What the page shares, if not what every page does. */
export type OrderShare = (order: orderData, team?: teamData) => Promise<shareOverride | undefined> | undefined

/** A page of one order, which it asks for each time it shows. */
export function useOrder(type: OrderProgrammeKey, share?: OrderShare) {
  const { orderNo = '' } = currentPage().query
  const { appOrderCode, invitation } = orderProgramme(type)

  const answer = useRecord<orderData | TeamOrder>(() => ({ ...orderService(type), data: { orderNo } }), {
    // What the platform refuses to show is the member's no more.
    isKept: isUnanswered,
  })
  const order = computed(
    () => (invitation ? answer.value && (answer.value as TeamOrder).order : answer.value) as orderData | undefined,
  )
  const team = computed(() => (invitation ? (answer.value as TeamOrder)?.team : undefined))

  const base = usePageBase({
    async pageShareInitConfig() {
      base.pageShareWxappData = await base.setSharePageConfig(order.value && (await share?.(order.value, team.value)))
    },
    async _onMounted() {
      base.pageNavigatorTitle = `${$vFN.Tools.getAuthAppItemName(appOrderCode)}订单详情`
      await answer.load()
    },
  })

  return {
    base,
    orderNo,
    order,
    team,
    load: answer.load,
  }
}
