import type { orderItem } from '@/types/order'
import { book, type Ledger } from '../areas/ledger'
import { day, seconds } from '../clock'
import type { DemoRecords } from '../records'
import { exact } from '../sums'
import { partOf } from './rights'
import { type DemoOrder, enter, moveOn, statusOf } from './states'

/** Where an order's money goes back to: into the balance if it came from there, else the way it came. */
export function refund(records: DemoRecords, memberCode: string, order: DemoOrder, amount: number, at = Date.now()) {
  if (order.payTypeStr !== '余额支付' || !amount) return
  const movement = { tradeTypeName: '订单退款', tradeDesc: `订单 ${order.orderNo}`, createdTime: seconds(at) }
  book(records, memberCode, 'money', { ...movement, change: exact(amount) })
}

/** What a member's orders of the weeks before were paid with, after as much had come in. Assets are taken with the order. */
export function bookPayments(records: DemoRecords, memberCode: string) {
  const paid = (records.orders[memberCode] ?? []).filter(
    ({ paymentTimeStr, orderFlow }) => paymentTimeStr || orderFlow.stateValue === 1,
  )
  const spent = paid.flatMap(({ orderNo, createdAt, payTypeStr, payAmount, deductDetailLst = [] }) => {
    const why = { tradeDesc: `订单 ${orderNo}`, createdTime: seconds(createdAt) }
    const assets = deductDetailLst.map(({ integralTypeId, useIntegral }) => {
      const ledger: Ledger = `asset${integralTypeId}`
      return { ...why, ledger, change: -Number(useIntegral), tradeTypeName: '订单抵扣' }
    })
    const payment = { tradeTypeName: '订单支付', createdTime: why.createdTime + 300 }
    const money = { ...why, ...payment, ledger: 'money' as const, change: -Number(payAmount) }
    return payTypeStr === '余额支付' && money.change ? [...assets, money] : assets
  })
  for (const ledger of new Set(spent.map(one => one.ledger))) {
    const own = spent.filter(one => one.ledger === ledger)
    const sum = own.reduce((sum, { change }) => sum - change, 0)
    const came =
      ledger === 'money'
        ? { tradeTypeName: '余额充值', tradeDesc: '在线充值' }
        : { tradeTypeName: '活动赠送', tradeDesc: '会员日赠送' }
    const createdTime = Math.min(...own.map(one => one.createdTime)) - day
    book(records, memberCode, ledger, { ...came, change: Math.ceil(sum / 100) * 100, createdTime })
    for (const { ledger: _, ...movement } of own) book(records, memberCode, ledger, movement)
  }
}

/** Gives back the assets that paid a part of an order, or of one of its lines. */
export function returnAssets(records: DemoRecords, memberCode: string, order: DemoOrder, at: number, line?: orderItem) {
  const movement = { tradeTypeName: '抵扣退回', tradeDesc: `订单 ${order.orderNo}`, createdTime: seconds(at) }
  for (const { integralTypeId, useIntegral } of order.deductDetailLst ?? []) {
    const used = Number(useIntegral)
    const change = line ? Math.round(partOf(order, line, used / 100) * 100) : used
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
  returnAssets(records, memberCode, order, at)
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
