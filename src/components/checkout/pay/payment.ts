import { readonly, ref, shallowRef } from 'vue'
import { $vFN } from '@/libs/facade'
import type { requestOptions } from '@/libs/http/types'
import { isUnanswered, sendFor } from '@/libs/mixins/request'
import { storage } from '@/libs/storage'
import { notices } from '@/runtime/notices'
import { currentPage } from '@/runtime/page'
import type { payResult } from '@/types/checkout'
import type { orderData } from '@/types/order'
import type { memberBank } from '@/types/wallet'
import { isOrderProgramme } from '../../order/programmes'
import { isPaid, orderService, type TeamOrder } from '../../order/useOrder'
import { type Bill, type CardWay, type Desk, type Failure, isFailure, type PayWay } from './way'
import { payWays } from './ways'

/** How a road ended. "away": the member pays elsewhere and comes back to this page. */
type Outcome = 'paid' | 'away' | Failure

export interface PayHost {
  /** The programme, for the pages that follow. */
  type(): string
  /** The pay request, whose body gets these fields. */
  request(fields: { orderNo: string; payType: number }): requestOptions
  /** Asks the platform whether the order can still be paid, and shows what it says. No answer: nobody knows. */
  isPayable(orderNo: string): Promise<boolean | undefined>
}

export interface CardPayment extends Bill {
  payType: number
  way: CardWay
}

/**
 * Pays an order, once. Whatever the way, one road runs at a time, from the tap on; and unless it ended in a payment the
 * order is read again before the next one can begin.
 */
export function usePayment(host: PayHost) {
  const page = currentPage()
  const payType = ref<number | ''>('')
  const isBusy = ref(false)
  /** What the sheet for bank cards is open for. */
  const cardPayment = shallowRef<CardPayment>()
  /** Empty until the order stands. */
  const orderNo = ref('')
  /** The way that was chosen when the road began. */
  let code = 0
  let road = 0
  /** The last road may have ended in a payment. */
  let isUnsure = false

  async function send<Data extends object>(options: requestOptions): Promise<Data | Failure> {
    const answer = await sendFor<Data | null>(page, options)
    if (answer._ok) return answer.data ?? ({} as Data)
    if (!isUnanswered(answer)) return 'refused'
    // The client doesn't always say that no answer came.
    if (!notices.toast) $vFN.Tools.showToast({ title: answer._failMessage })
    return 'unknown'
  }

  const desk: Desk = {
    async request(fields) {
      const options = host.request({ orderNo: orderNo.value, payType: code, ...fields })
      const result = await send<payResult>({ ...options, isShowLoad: true })
      if (!isFailure(result) && result.orderNo) orderNo.value = result.orderNo
      return result
    },
    ask: (service, fields) =>
      send({
        url: `mall-portal-api/api/member/order/${service}`,
        data: { orderNo: orderNo.value, ...fields },
        isShowLoad: !!fields,
      }),
  }

  async function follow(way: PayWay): Promise<Outcome> {
    const result = await desk.request()
    if (isFailure(result)) return result
    const isPaid = way.outside ? await way.outside(result, desk) : true
    if (isPaid === undefined) return 'away'
    return isPaid ? 'paid' : 'refused'
  }

  function succeed() {
    storage.set('orderUpdateList', true)
    // The member has gone on meanwhile, and finds the order among the others.
    if (!page.isTop()) return $vFN.Tools.showToast({ title: '支付成功' })
    const next = payWays[code]?.next
    if (next) page.replace(next, { orderNo: orderNo.value })
    else page.replace('packOrder/paySuccess/index', { id: orderNo.value, type: host.type() })
  }

  /** Some other road may have come to its end: the order itself tells. */
  async function wasPaid() {
    const given = host.type()
    const type = isOrderProgramme(given) ? given : 'shop'
    const answer = await sendFor<(orderData & TeamOrder) | null>(page, {
      ...orderService(type),
      data: { orderNo: orderNo.value },
      isErrorAlert: false,
    })
    const order = answer._ok && (answer.data?.order ?? answer.data)
    return Boolean(order && isPaid(order, type))
  }

  /** Reads the order again. Answers whether it can still be paid; a paid one leads on. */
  async function review() {
    const isPayable = await host.isPayable(orderNo.value)
    isUnsure = isPayable === undefined
    if (isPayable) return true
    cardPayment.value = undefined
    if (orderNo.value && (await wasPaid())) succeed()
    return false
  }

  /** At a cashier desk the member decides where to go after a payment that came to nothing. */
  async function offerWayOut() {
    const { confirm } = await $vFN.Tools.showModal({
      title: '提示',
      content: '支付被取消',
      confirmText: '返回收银台',
      cancelText: '查看订单',
    })
    if (!confirm) page.replace('packOrder/mergeList/index', { type: 'cashierDesk' })
  }

  /** Taps while a road runs do nothing. */
  async function walk(steps: () => Promise<Outcome>) {
    if (isBusy.value || !page.isTop()) return
    isBusy.value = true
    road += 1
    const mine = road
    const outcome = await steps()
    // Money that was paid counts even if the member has given up waiting for it.
    if (outcome === 'paid') return succeed()
    if (mine !== road) return

    // A page that was left reads the order when it shows again.
    const isPayable = outcome !== 'away' && page.isTop() && (await review())
    if (mine === road) isBusy.value = false
    if (!isPayable) return
    if (outcome === 'unknown') $vFN.Tools.showToast({ title: '没有收到支付结果，订单尚未支付' })
    else if (host.type() === 'cashierDesk') await offerWayOut()
  }

  return {
    payType,
    isBusy,
    cardPayment,
    orderNo: readonly(orderNo),

    /** `place` makes the order first, where there is none. */
    pay: (bill: Bill, place?: () => Promise<string | undefined>) =>
      walk(async () => {
        code = Number(payType.value)
        const way = payWays[code]
        const fault = way ? way.fault?.(bill) : '请选择支付方式'
        if (fault) $vFN.Tools.showToast({ title: fault })
        if (!way || fault || (isUnsure && !(await review()))) return 'away'

        const placed = place ? await place() : bill.orderNo
        if (placed === undefined) return 'away'
        // An order that the pay request has made stays the one to pay.
        orderNo.value = placed || orderNo.value
        if (!way.card) return follow(way)
        cardPayment.value = { ...bill, orderNo: orderNo.value, payType: code, way: way.card }
        return 'away'
      }),

    /** Has the bank send a code for the open card payment. */
    async sendCode({ way }: CardPayment, card: memberBank) {
      let references: Record<string, string | undefined> | undefined
      await walk(async () => {
        const answer = await way.sendCode(desk, card)
        if (!isFailure(answer)) references = answer
        // A code that isn't sent costs nothing. Without an answer the order may stand by now.
        return answer === 'unknown' ? answer : 'away'
      })
      return references
    },

    payByCard: ({ way }: CardPayment, fields: { smsCode: string }) =>
      walk(async () => {
        const answer = await way.pay(desk, fields)
        return isFailure(answer) ? answer : 'paid'
      }),

    /** For each time the page shows: the member may have paid elsewhere meanwhile. */
    async comeBack(id = '') {
      if (isBusy.value) return
      if (!orderNo.value) return void (id && (await host.isPayable(id)))
      isBusy.value = true
      await review()
      isBusy.value = false
    },

    /** For a payment app that never answers: the member asks for the order's state, and may then pay again. */
    giveUp() {
      road += 1
      isBusy.value = false
    },
  }
}

export type Payment = ReturnType<typeof usePayment>
