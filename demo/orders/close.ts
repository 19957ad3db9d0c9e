import { book, exact } from '../areas/ledger'
import type { DemoRecords } from '../records'
import { type DemoOrder, enter, moveOn, statusOf } from './states'

/** Where an order's money goes back to: into the balance if it came from there, else the way it came. */
export function refund(records: DemoRecords, memberCode: string, order: DemoOrder, amount: number, at = Date.now()) {
  if (order.payTypeStr !== '余额支付' || !amount) return
  const movement = { tradeTypeName: '订单退款', tradeDesc: `订单 ${order.orderNo}`, createdTime: Math.floor(at / 1000) }
  book(records, memberCode, 'money', { ...movement, change: exact(amount) })
}

/** Gives back the assets that paid a part of an order, or of a share of it. */
export function returnAssets(records: DemoRecords, memberCode: string, order: DemoOrder, share: number, at: number) {
  const movement = { tradeTypeName: '抵扣退回', tradeDesc: `订单 ${order.orderNo}`, createdTime: Math.floor(at / 1000) }
  for (const { integralTypeId, useIntegral } of order.deductDetailLst ?? []) {
    const change = Math.round(Number(useIntegral) * share)
    if (change) book(records, memberCode, `asset${integralTypeId}`, { ...movement, change })
  }
}

/** Nothing comes of an order: the member has back what it was paid with. */
export function closeOrder(
  records: DemoRecords,
  memberCode: string,
  order: DemoOrder,
  closeReason?: string,
  at = Date.now(),
) {
  enter(order, statusOf(order.programme, '已取消'), at)
  order.closeReason = closeReason
  const coupon = records.memberCoupons[memberCode]?.find(({ id }) => String(id) === String(order.memberCouponId))
  if (coupon) coupon.expireStatus = 1
  returnAssets(records, memberCode, order, 1, at)
  if (order.paymentTimeStr) refund(records, memberCode, order, Number(order.payAmount), at)
}

/** Brings all orders to where they have got by now. */
export function followOrders(records: DemoRecords) {
  for (const [memberCode, orders] of Object.entries(records.orders)) {
    for (const order of orders) {
      const expiredAt = moveOn(order)
      if (expiredAt) closeOrder(records, memberCode, order, undefined, expiredAt)
    }
  }
}
