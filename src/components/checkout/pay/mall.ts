import { isUnanswered, sendFor } from '@/libs/mixins/request'
import { showModal, showToast } from '@/runtime/notices'
import { currentPage } from '@/runtime/page'
import type { orderData } from '@/types/order'
import { orderProgramme, programmeNamed } from '../../order/programmes'
import { isPaid, orderService, type TeamOrder } from '../../order/useOrder'
import type { PayHost } from './payment'
import { payWays } from './ways'

/** Orders whose members know that they are paid. The payment finds out, and so may a look at the order. */
const told = new Set<string>()

/** What all pages that pay the mall's orders have in common. `type` is the programme, for the pages that follow. */
export function mallPayment(type: string): Pick<PayHost, 'ways' | 'services' | 'isPaid' | 'paid' | 'cancelled'> {
  const page = currentPage()
  const programme = programmeNamed(type)

  return {
    ways: payWays,
    services: 'mall-portal-api/api/member/order',

    async isPaid(orderNo) {
      const answer = await sendFor<(orderData & TeamOrder) | null>(page, {
        ...orderService(programme),
        data: { orderNo },
        isErrorAlert: false,
      })
      if (isUnanswered(answer) || (answer._ok && !answer.data)) return undefined
      const order = answer._ok && (answer.data?.order ?? answer.data)
      return Boolean(order && isPaid(order, programme))
    },

    paid(orderNo, { next }) {
      const isTold = told.has(orderNo)
      // With `next` there is cash to be paid yet. A payment that names no order is none of the earlier ones.
      if (orderNo && !next) told.add(orderNo)
      if (page.isTop()) {
        if (next) page.replace(next, { orderNo })
        else page.replace('packOrder/paySuccess/index', { id: orderNo, type })
      } else if (!isTold) {
        // The member has gone on meanwhile, and finds the order among the others.
        // What leads to a code is paid only once that is shown.
        showToast({ title: next ? '订单已提交' : '上一笔付款已成功' })
      }
    },

    async cancelled(reason) {
      if (!orderProgramme(programme).isPaidAtDesk) return
      const { cancel } = await showModal({
        title: '提示',
        content: reason ? `支付被取消：${reason}` : '支付被取消',
        confirmText: '返回收银台',
        cancelText: '查看订单',
      })
      if (cancel) page.replace('packOrder/mergeList/index', { type })
    },
  }
}
