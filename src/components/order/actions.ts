import { $vFN } from '@/libs/facade'
import { readJson } from '@/libs/json'
import { type Submission, useSubmit } from '@/libs/mixins/submit'
import { renewOld } from '@/libs/pageWork'
import { currentPage } from '@/runtime/page'
import type { pageLink } from '@/types/link'
import type { orderData } from '@/types/order'
import { type OrderProgrammeKey, orderProgramme } from './programmes'

/** An order or an after-sale request, as far as the actions read it. */
export type ActionRecord = Partial<orderData> & { rightNo?: string }

interface Action extends Pick<Submission<unknown>, 'question' | 'success'> {
  /** Goes on on another page. */
  link?(record: ActionRecord, type: OrderProgrammeKey): pageLink
  /** Or is a service under `mall-portal-api/api/member/`, whatever the programme. */
  service?: string
  /** The number that the service takes. */
  key?: 'orderNo' | 'rightNo'
  /** The page that shows the record alone is left afterwards. */
  leaves?: boolean
}

/** The id of the course that an order is for. Nothing for other orders, an empty one when it can't be read. */
export function courseOf({ extendInfo }: ActionRecord): number | string | undefined {
  if (!String(extendInfo ?? '').includes('knowledge-payment')) return undefined
  return readJson<{ id?: number | string }>(extendInfo)?.id ?? ''
}

function commentLink(order: ActionRecord): pageLink {
  const { orderNo, orderItemLst } = order
  const id = courseOf(order)
  const orderItemId = orderItemLst?.[0]?.orderItemId
  return id && orderItemId
    ? { path: '/plugins/knowledge-payment/evaluation-detail/index', query: { id, orderNo, orderItemId } }
    : { path: '/packOrder/comment/index', query: { orderId: orderNo } }
}

const actions: Record<string, Action> = {
  C_PAY: {
    link: ({ orderNo }, type) => ({
      path: orderProgramme(type).payPath ?? '/packOrder/pay/index',
      query: { type, id: orderNo },
    }),
  },
  C_CANCEL: { service: 'order/cancelOrder', question: '确认取消订单？', success: '订单已取消' },
  C_CONFIRM: {
    service: 'order/confirmReceipt',
    question: { title: '确认收到货了吗？', content: '为了保证您的售后权益，请收到商品检查无误后再确认收货' },
    success: '确认成功！',
  },
  C_DEL: {
    service: 'order/deleteOrder',
    question: { title: '确认删除订单？', content: '删除之后订单将不可恢复' },
    success: '订单已删除',
    leaves: true,
  },
  C_COMMENT: { link: commentLink },
  C_DELIVERY_CODE: { link: ({ orderNo }) => ({ path: '/packSub/pickUpQR/index', query: { orderNo } }) },
  C_LOGISTICS: {
    link: ({ orderNo }) => ({ path: '/packOrder/logisticsDetail/index', query: { id: orderNo } }),
  },
  C_R_CANCEL: {
    service: 'order-rights/cancelOrderRights',
    key: 'rightNo',
    question: '确认取消售后申请吗？',
    success: '售后申请已取消',
    leaves: true,
  },
  C_R_LOGISTICS: {
    link: ({ rightNo }) => ({ path: '/packOrder/rightsLogistics/index', query: { refundId: rightNo } }),
  },
}

/**
 * What a member can do with an order. The server names the actions that it allows, record by record, by their codes. What
 * the page shows is read again afterwards.
 */
export function useOrderActions({ isDetail }: { isDetail?: boolean } = {}) {
  const page = currentPage()
  const { submit } = useSubmit()

  return function act(code: string, record: ActionRecord, type: OrderProgrammeKey): unknown {
    const action = Object.hasOwn(actions, code) ? (actions[code] as Action) : {}
    const { link, service, key = 'orderNo', leaves, question, success } = action

    if (service) {
      return submit({
        lost: 'repeat',
        question,
        request: { url: `mall-portal-api/api/member/${service}`, data: { [key]: record[key] } },
        renew: () => renewOld(page),
        success,
        leaveAfter: leaves && isDetail ? 1000 : undefined,
      })
    }
    if (link) $vFN.Tools.toLink(link(record, type))
  }
}
