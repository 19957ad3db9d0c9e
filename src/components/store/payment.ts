import type { PayWay } from '@/components/checkout/pay/way'
import { outsideWechat } from '@/components/checkout/pay/wechat'
import { tellPlaced, usePlacing } from '@/components/checkout/placing'
import type { requestOptions, responseEnvelope } from '@/libs/http/types'
import { readJson } from '@/libs/json'
import { isUnanswered, sendFor } from '@/libs/mixins/request'
import { payingOf } from '@/libs/mixins/sending'
import { onceSeen } from '@/libs/pageWork'
import { isEmpty } from '@/libs/utils'
import { type ModalOptions, showModal, showToast } from '@/runtime/notices'
import type { Page } from '@/runtime/page'

export const storeOrders = 'mall-portal-api/api/member/store/order'

/** What `open` of the payment sheet takes. Further fields come back with the result. */
export interface paymentRequest {
  /** The order, as the service that made it has answered. */
  orderInfo?: { orderNo?: string; isNeedPay?: number | string; isEarlier?: boolean } | null
  [field: string]: unknown
}

export interface paymentResult extends paymentRequest {
  closeType: 'success' | 'fail' | 'close'
  /** Why it failed, if the platform has said so. */
  reason?: string
  success: boolean
}

/** What became of a customer's order. `isPaid` is undefined while nobody knows. */
export async function readStoreOrder(page: Page, orderNo: string, isShowLoad = false) {
  const answer = await sendFor<{ orderStatus?: number; payAmount?: number | string } | null>(page, {
    url: `${storeOrders}/getItem`,
    data: { orderNo },
    isErrorAlert: false,
    isShowLoad,
  })
  const state = Number((answer._ok && answer.data?.orderStatus) || 0)
  // 1 is still to be paid, 6 cancelled.
  return {
    orderNo,
    payAmount: answer._ok ? answer.data?.payAmount : undefined,
    isCancelled: state === 6,
    isPaid: state ? state !== 1 && state !== 6 : undefined,
    /** The platform knows no such order of the member's. */
    isRefused: !answer._ok && !isUnanswered(answer),
  }
}

interface PurchaseOptions {
  /** For what can be bought any number of times: asks whether to, where the earlier order turns out to be paid. */
  again?: string
  /** The earlier order is about something else: it isn't gone on with, but the customer hears of it. */
  isOther?: boolean
  /** What there is to pay now. An earlier order with another sum is about something else. */
  sum?: number | string
}

/**
 * Buys something at a store; `key` names it. Of an earlier order of the same nobody may know whether it stands or is paid,
 * also over reloads: that is settled before there is another one. The payment sheet ends it.
 */
export function storePurchase(page: Page, key: string) {
  const placing = usePlacing(() => key)

  /** The order whose end the payment sheet hasn't told: the page was left or reloaded before. */
  async function earlier(): Promise<Awaited<ReturnType<typeof readStoreOrder>> | undefined> {
    const orderNo = placing.look()
    const found = orderNo ? await readStoreOrder(page, orderNo) : undefined
    // Whoever didn't wait may have ordered anew: then that is the one to settle.
    return placing.look() === orderNo ? found : earlier()
  }

  type Placed = NonNullable<paymentRequest['orderInfo']>

  /** Makes the order, for `open` of the payment sheet, or answers an earlier one that can be gone on with. */
  async function place(
    request: requestOptions,
    options: PurchaseOptions = {},
  ): Promise<responseEnvelope<Placed> | undefined> {
    const { again, sum } = options
    const found = await earlier()
    // Whoever has left sees neither the questions nor the orders.
    if (!page.isTop()) return undefined
    const { isPaid, isCancelled, isRefused, payAmount } = found ?? {}
    const isOther = options.isOther || (sum !== undefined && Number(payAmount) !== Number(sum))
    const another = again ?? (isOther && '上一笔付款已成功，是否再付一笔？')
    if (isPaid && another) placing.forget()
    // Members delete orders, and another one may have logged in.
    const question = isRefused ? '没有查到上一笔订单，是否重新下单？' : isPaid && another

    if (question) {
      if (!(await ask({ content: question })).confirm) return undefined
    } else if (placing.isUnsure.value || (found && !isPaid && !isCancelled && isOther)) {
      const [content, confirmText] =
        found && isPaid === false && !payingOf(found.orderNo).isUnderWay()
          ? ['上一笔订单还没有付款，可以在订单中支付', '另付一笔']
          : ['没有收到上一笔付款的结果，请先查看订单，以免重复付款', '继续付款']
      const { confirm, cancel } = await ask({ content, cancelText: '查看订单', confirmText })
      if (cancel) {
        // Whoever has seen their orders knows, and pays as usual the next time.
        page.replace('store-mine/order/home/index')
        onceSeen(placing.seen)
      }
      if (!confirm) return undefined
      // It may have arrived, or been paid, while the question stood there.
      const now = await earlier()
      if (now?.orderNo !== found?.orderNo || now?.isPaid !== isPaid) return place(request, options)
    } else if (found && !isCancelled && (isPaid || !isOther)) {
      return { _ok: true as const, data: { orderNo: found.orderNo, isNeedPay: isPaid ? 0 : 1, isEarlier: true } }
    }
    const answer = await placing.place(() => sendFor<Placed>(page, request))
    if (!answer._ok) return answer
    if (!answer.data?.orderNo && String(answer.data?.isNeedPay) !== '0') {
      showToast({ title: '没有收到订单号，请查看订单' })
      return undefined
    }
    tellPlaced(page)
    return answer
  }

  return {
    earlier,
    /** The customer has heard of its end. */
    forget: placing.forget,
    place,
  }
}

const ask = (question: ModalOptions) => showModal({ title: '提示', ...question })

type Given = Record<string, unknown>

/** Handed to a clerk, who tells the platform of it. */
export const cash = 4

/** By the codes that stores offer them under. `payByWechat` answers as `outside` does. */
export function storeWays(payByWechat: (order: Given) => Promise<boolean | undefined>): Record<number, PayWay> {
  /** `field` is where the answer keeps the package. Without one there is no step to take. */
  const outside = (icon?: string, field?: 'packageValue' | 'package'): PayWay => ({
    icon,
    fault: field && outsideWechat,
    async outside({ outTrade }) {
      const given = outTrade === 'null' ? {} : readJson<Given>(outTrade)
      if (field && !isEmpty(given)) {
        const { timeStamp, nonceStr, signType, paySign, [field]: packageValue } = given as Given
        return payByWechat({ timeStamp, nonceStr, package: packageValue, signType, paySign })
      }
      showToast({ title: field && given ? '支付参数错误' : '支付失败，TutTrade返回不正确！', mask: true })
      return false
    },
  })
  return {
    1: { icon: 'see' },
    2: { icon: 'balance' },
    3: outside('wx', 'packageValue'),
    [cash]: { icon: 'cash' },
    5: outside('join', 'package'),
    6: outside(),
    7: outside(),
    8: outside('join'),
    9: { icon: 'balance' },
  }
}
