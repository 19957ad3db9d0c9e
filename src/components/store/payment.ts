import type { PayWay } from '@/components/checkout/pay/way'
import { usePlacing } from '@/components/checkout/placing'
import type { requestOptions } from '@/libs/http/types'
import { readJson } from '@/libs/json'
import { isUnanswered, sendFor } from '@/libs/mixins/request'
import { isEmpty } from '@/libs/utils'
import { hideLoading, notices, showLoading, showModal, showToast } from '@/runtime/notices'
import type { Page } from '@/runtime/page'

export const storeOrders = 'mall-portal-api/api/member/store/order'

/** What `open` of the payment sheet takes. Further fields come back with the result. */
export interface paymentRequest {
  /** The order, as the service that made it has answered. */
  orderInfo?: { orderNo?: string; isNeedPay?: number | string } | null
  [field: string]: unknown
}

export interface paymentResult extends paymentRequest {
  closeType: 'success' | 'fail' | 'close'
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
  const { orderStatus, payAmount } = (answer._ok && answer.data) || {}
  const state = Number(orderStatus)
  // 1 is still to be paid, 6 cancelled.
  return {
    payAmount,
    isCancelled: state === 6,
    isPaid: state ? state !== 1 && state !== 6 : undefined,
    /** The platform knows no such order of the member's. */
    isRefused: !answer._ok && !isUnanswered(answer),
  }
}

/**
 * Makes an order at a store, for `open` of the payment sheet. Of an earlier one with the same `key` nobody may know whether
 * it is paid, also over reloads: that one is gone on with. Its end, once known, is told to `forgetSent`. What can be bought
 * any number of times needs `again`: asks whether to, where the earlier one turns out to be paid.
 */
export async function placeStoreOrder(page: Page, key: string, request: requestOptions, again?: string) {
  const placing = usePlacing(() => key)
  const orderNo = placing.look()
  if (orderNo) {
    const { isPaid, isCancelled, isRefused } = await readStoreOrder(page, orderNo)
    if (isPaid && again) placing.forget()
    // Members delete orders, and another one may have logged in.
    const question = isRefused ? '没有查到上一笔订单，是否重新下单？' : isPaid && again
    if (question && !(await isConfirmed(question))) return undefined
    if (!question && !isCancelled) return { _ok: true as const, data: { orderNo, isNeedPay: isPaid ? 0 : 1 } }
  }
  return placing.place(() => sendFor<NonNullable<paymentRequest['orderInfo']>>(page, request))
}

/** Asked while something is being sent, whose cover would lie over the question. */
async function isConfirmed(content: string) {
  const { loading } = notices
  hideLoading()
  const { confirm } = await showModal({ title: '提示', content })
  if (confirm && loading) showLoading(loading)
  return confirm
}

type Given = Record<string, unknown>

/** By the codes that stores offer them under. `payByWechat` answers as `outside` does. */
export function storeWays(payByWechat: (order: Given) => Promise<boolean | undefined>): Record<number, PayWay> {
  /** `field` is where the answer keeps the package. Without one there is no step to take. */
  const outside = (icon?: string, field?: 'packageValue' | 'package'): PayWay => ({
    icon,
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
    4: { icon: 'cash' },
    5: outside('join', 'package'),
    6: outside(),
    7: outside(),
    8: outside('join'),
    9: { icon: 'balance' },
  }
}
