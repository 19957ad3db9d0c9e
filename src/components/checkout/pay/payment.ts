import { computed, reactive, readonly, ref, shallowRef } from 'vue'
import type { requestOptions } from '@/libs/http/types'
import { isUnanswered, reasonOf, sendFor } from '@/libs/mixins/request'
import { payingOf } from '@/libs/mixins/sending'
import { noteChange } from '@/libs/pageWork'
import { notices, showToast, tellNoNetwork } from '@/runtime/notices'
import { currentPage } from '@/runtime/page'
import { showAnew } from '@/runtime/stack'
import type { payResult } from '@/types/checkout'
import type { memberBank } from '@/types/wallet'
import { type Placing, tellPlaced } from '../placing'
import { type Bill, type CardWay, type Desk, type Failure, isFailure, type PayWay } from './way'

/** How a road ended. "away": the member pays elsewhere and comes back to this page. */
type Outcome = 'paid' | 'away' | Failure

/** Whose orders are paid, and how. `mallPayment` knows the mall's part of it. */
export interface PayHost {
  /** By the codes that the platform offers them under. */
  ways: Record<number, PayWay>
  /** Under this address lie the services that some ways ask. */
  services: string
  /** The pay request, whose body gets these fields. */
  request(fields: { orderNo: string; payType: number }): requestOptions
  /** For a pay request that makes the order too. */
  placing?: Pick<Placing, 'place' | 'giveUp'>
  /** Asks the platform whether the order can still be paid, and shows what it says. No answer: nobody knows. */
  isPayable(orderNo: string): Promise<boolean | undefined>
  /** Asked about an order that can't be paid, or may not. No answer: nobody knows. */
  isPaid(orderNo: string): Promise<boolean | undefined>
  /** The end of the road. The member may have left the page by now. */
  paid(orderNo: string, way: PayWay): unknown
  /** A payment came to nothing, and the order can still be paid. `reason` is what the platform has said about it, if anything. */
  cancelled?(reason: string): unknown
}

export interface CardPayment extends Bill {
  payType: number
  way: CardWay
}

/** The member hasn't given up waiting. */
type IsWaited = () => boolean

interface Start {
  /** Makes the order first, where there is none. */
  place?(isWaited: IsWaited): Promise<string | undefined>
  /** The member knows that the order may stand, or be paid, and wants another one. */
  isAgain?: boolean
}

/** One of those that are paid here. Without a number until the pay request has made it. */
interface Order {
  orderNo: string
}
const newOrder = (orderNo = ''): Order => reactive({ orderNo })

/**
 * Pays an order, once. Whatever the way, one road runs at a time, from the tap on; and unless it ended in a payment the
 * order is read again before the next one can begin.
 */
export function usePayment(host: PayHost) {
  const page = currentPage()
  const payType = ref<number | ''>('')
  /** What the member waits for, a payment or a look at the order. */
  const road = shallowRef<object>()
  const isBusy = computed(() => road.value !== undefined)
  /** What the sheet for bank cards is open for. */
  const cardPayment = shallowRef<CardPayment>()
  /** The one to pay. Whoever has given up waiting may have come with another. */
  const order = shallowRef(newOrder())
  const orderNo = computed(() => order.value.orderNo)
  /** The way that was chosen when the road began. */
  let code = 0
  /** Why the platform has refused the latest call. */
  let reason = ''
  /** The last road may have ended in a payment: the order has to be read before the next one. */
  const isUnsure = ref(false)

  async function send<Data extends object>(
    options: requestOptions,
    placing?: PayHost['placing'],
  ): Promise<Data | Failure> {
    const post = () => sendFor<Data | null>(page, options)
    const answer = await (placing ? placing.place(post) : post())
    if (answer._ok) return answer.data ?? ({} as Data)
    reason = reasonOf(answer)
    if (!isUnanswered(answer)) return 'refused'
    // The client doesn't always say that no answer came.
    if (!notices.toast) tellNoNetwork()
    return 'unknown'
  }

  /** However late an answer comes, it and what follows it are about the order that was asked about. */
  const deskOf = (paying: Order, payType: number): Desk => ({
    async request(fields) {
      const options = host.request({ orderNo: paying.orderNo, payType, ...fields })
      const placing = paying.orderNo ? undefined : host.placing
      const result = await send<payResult>({ ...options, isShowLoad: true }, placing)
      if (!isFailure(result) && result.orderNo) paying.orderNo = result.orderNo
      return result
    },
    ask: (service, fields) =>
      send({
        url: `${host.services}/${service}`,
        data: { orderNo: paying.orderNo, ...fields },
        isShowLoad: !!fields,
      }),
  })

  function turnTo(next: string) {
    if (next === orderNo.value) return
    order.value = newOrder(next)
    // Nothing has been tried with it yet.
    isUnsure.value = false
  }

  async function payOrder(steps: (desk: Desk) => Promise<Outcome>): Promise<Outcome> {
    // Without a number each try makes an order of its own.
    if (!orderNo.value) order.value = newOrder()
    const [paying, chosen] = [order.value, code]
    const outcome = await payingOf(paying.orderNo).during(() => steps(deskOf(paying, chosen)))
    if (paying.orderNo === orderNo.value) {
      // Another way may have been tapped since.
      if (outcome === 'paid') code = chosen
      return outcome
    }
    // The member pays another one by now, of which this says nothing.
    if (outcome === 'paid') {
      noteChange()
      showToast({ title: '上一笔付款已成功' })
      if (!page.isTop()) showAnew()
    }
    return 'away'
  }

  async function follow({ outside }: PayWay, desk: Desk, isWaited: IsWaited): Promise<Outcome> {
    const isNew = !orderNo.value
    const result = await desk.request()
    if (isFailure(result)) return result
    if (!outside) return 'paid'
    // Nothing opens for whoever has gone on to another page or another try. The order waits for them.
    if (!page.isTop() || !isWaited()) {
      if (isNew) tellPlaced(page)
      return 'away'
    }
    const goOutside = () => outside(result, desk)
    // The order is only known by now.
    const isPaid = await (isNew ? payingOf(result.orderNo ?? '').during(goOutside) : goOutside())
    if (isPaid === undefined) return 'away'
    return isPaid ? 'paid' : 'refused'
  }

  function succeed(way = host.ways[code] ?? {}) {
    // Should the next page fail to open, another tap finds this payment.
    isUnsure.value = true
    const isLeft = !page.isTop()
    // What was said while it wasn't known, such as "订单已支付", has no place beside the result.
    if (!isLeft) notices.toast = null
    host.paid(orderNo.value, way)
    // The page that shows now was read before the payment.
    if (isLeft) showAnew()
  }

  /**
   * Reads the order again. Answers whether it is there to be paid, nothing if nobody knows; a paid one leads on. If the
   * member has turned to another order meanwhile, the answer is no and nothing follows.
   */
  async function review(): Promise<boolean | undefined> {
    const asked = order.value
    const isPayable = await host.isPayable(asked.orderNo)
    if (asked !== order.value) return false
    isUnsure.value = isPayable === undefined
    if (isPayable) return true
    cardPayment.value = undefined
    if (!orderNo.value) return isPayable
    const isPaid = await host.isPaid(asked.orderNo)
    if (asked !== order.value) return false
    if (isPaid) {
      // Whoever has chosen cash needs no code for the cashier any more.
      succeed({})
      return false
    }
    isUnsure.value ||= isPaid === undefined
    return isUnsure.value ? undefined : false
  }

  async function wait(steps: (isWaited: IsWaited) => Promise<unknown>) {
    const mine = {}
    const isWaited = () => mine === road.value
    road.value = mine
    try {
      await steps(isWaited)
    } finally {
      if (isWaited()) road.value = undefined
    }
  }

  /** Taps while a road runs do nothing. */
  async function walk(steps: (isWaited: IsWaited) => Promise<Outcome>) {
    if (isBusy.value || !page.isTop()) return
    reason = ''
    await wait(async isWaited => {
      const outcome = await steps(isWaited).catch(error => {
        // It may have come after the money has moved.
        isUnsure.value = true
        throw error
      })
      noteChange()
      // Money that was paid counts even if the member has given up waiting for it.
      if (outcome === 'paid') return succeed()
      if (outcome !== 'away') isUnsure.value = true
      if (!isWaited()) return

      // A page that was left reads the order when it shows again.
      const isPayable = outcome !== 'away' && page.isTop() && (await review())
      if (!isWaited() || !isPayable) return
      if (outcome === 'refused') host.cancelled?.(reason)
      else showToast({ title: '没有收到支付结果，请确认后重试' })
    })
  }

  /** What may have come of the last road has to be known before the next one. */
  async function isSettled() {
    const isPayable = !isUnsure.value || (await review())
    if (isPayable === undefined && !notices.toast) tellNoNetwork()
    return isPayable
  }

  return {
    ways: host.ways,
    payType,
    isBusy,
    cardPayment,
    orderNo,
    isUnsure: readonly(isUnsure),

    pay: (bill: Bill, { place, isAgain }: Start = {}) =>
      walk(async isWaited => {
        code = Number(payType.value)
        const way = host.ways[code]
        const fault = way
          ? way.fault?.(bill)
          : payType.value === ''
            ? '请选择支付方式'
            : '暂不支持此支付方式，请选择其他方式'
        if (fault) showToast({ title: fault })
        if (!way || fault) return 'away'
        // An order that the pay request has made stays the one to pay.
        if (bill.orderNo) turnTo(bill.orderNo)
        if (!isAgain && !(await isSettled())) return 'away'
        // Whoever has given up waiting pays with another tap.
        if (!isWaited()) return 'away'

        if (place) {
          const placed = await place(isWaited)
          if (placed === undefined || !isWaited()) return 'away'
          turnTo(placed)
          if (tellPlaced(page)) return 'away'
        }
        if (!way.card) return payOrder(desk => follow(way, desk, isWaited))
        cardPayment.value = { ...bill, orderNo: orderNo.value, payType: code, way: way.card }
        return 'away'
      }),

    /** Has the bank send a code for the open card payment. */
    async sendCode({ way }: CardPayment, card: memberBank) {
      let references: Record<string, string | undefined> | undefined
      await walk(async () => {
        // Without a number there is no order to read yet.
        if (orderNo.value && !(await isSettled())) return 'away'
        const answer = await way.sendCode(deskOf(order.value, code), card)
        // It may have been refused because the order is paid.
        if (isFailure(answer)) isUnsure.value = true
        else references = answer
        // A code that isn't sent costs nothing. Without an answer the order may stand by now.
        return answer === 'unknown' ? answer : 'away'
      })
      return references
    },

    payByCard: ({ way }: CardPayment, fields: { smsCode: string }) =>
      walk(() =>
        payOrder(async desk => {
          const answer = await way.pay(desk, fields)
          return isFailure(answer) ? answer : 'paid'
        }),
      ),

    /** For each time the page shows: the member may have paid elsewhere meanwhile. */
    async comeBack() {
      if (!isBusy.value && orderNo.value) await wait(review)
    },

    /**
     * For a payment app that never answers: the member asks for the order's state, and may then pay again, or another one.
     */
    giveUp(next = orderNo.value) {
      road.value = undefined
      host.placing?.giveUp()
      turnTo(next)
    },
  }
}

export type Payment = ReturnType<typeof usePayment>
