import { $vFN } from '@/libs/facade'
import { readJson } from '@/libs/json'
import { type Submission, useSubmit } from '@/libs/mixins/submit'
import { storage } from '@/libs/storage'
import type { pageLink } from '@/types/link'
import type { orderData } from '@/types/order'
import { type OrderProgrammeKey, orderProgramme } from './programmes'

/** An order or an after-sale request, as far as the actions read it. */
export type ActionRecord = Partial<orderData> & { rightNo?: string }

interface Request extends Pick<Submission<unknown>, 'question' | 'success'> {
  /** Under `mall-portal-api/api/member/`, whatever the programme. */
  service: string
  /** The record is gone afterwards, and so is the page that shows it alone. */
  isGone?: boolean
}

const requests: Record<string, Request> = {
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
    isGone: true,
  },
  C_R_CANCEL: {
    service: 'order-rights/cancelOrderRights',
    question: '确认取消售后申请吗？',
    success: '售后申请已取消',
    isGone: true,
  },
}

function commentLink({ orderNo, extendInfo, orderItemLst }: ActionRecord): pageLink {
  const course = extendInfo?.includes('knowledge-payment') ? readJson<{ id?: number }>(extendInfo) : undefined
  const orderItemId = orderItemLst?.[0]?.orderItemId
  return course?.id && orderItemId
    ? { path: '/plugins/knowledge-payment/evaluation-detail/index', query: { id: course.id, orderNo, orderItemId } }
    : { path: '/packOrder/comment/index', query: { orderId: orderNo } }
}

/** Actions that go on on another page. */
const links: Record<string, (record: ActionRecord, type: OrderProgrammeKey) => pageLink> = {
  C_PAY: ({ orderNo }, type) => ({
    path: orderProgramme(type).payPath ?? '/packOrder/pay/index',
    query: { type, id: orderNo },
  }),
  C_COMMENT: commentLink,
  C_DELIVERY_CODE: ({ orderNo }) => ({ path: '/packSub/pickUpQR/index', query: { orderNo } }),
  C_LOGISTICS: ({ orderNo }) => ({ path: '/packOrder/logisticsDetail/index', query: { id: orderNo } }),
  C_R_LOGISTICS: ({ rightNo }) => ({ path: '/packOrder/rightsLogistics/index', query: { refundId: rightNo } }),
}

/** These leave the record as it is. */
const looks = ['C_LOGISTICS', 'C_R_LOGISTICS']

/** What a member can do with an order. The server names the actions that it allows, record by record, by their codes. */
export function useOrderActions({ isDetail, changed }: { isDetail?: boolean; changed?(): unknown } = {}) {
  const { submit } = useSubmit()

  /** Order lists further down load anew when they show. */
  function finish() {
    storage.set('orderUpdateList', true)
    return changed?.()
  }

  return function act(code: string, record: ActionRecord, type: OrderProgrammeKey): unknown {
    const request = requests[code]
    if (request) {
      const { service, isGone, ...texts } = request
      const data = record.rightNo ? { rightNo: record.rightNo } : { orderNo: record.orderNo }
      return submit({
        ...texts,
        request: { url: `mall-portal-api/api/member/${service}`, data },
        done: finish,
        leaveAfter: isGone && isDetail ? 1000 : undefined,
      })
    }

    const link = links[code]?.(record, type)
    if (link) $vFN.Tools.toLink(link)
    return link && !looks.includes(code) && finish()
  }
}
