import { randomUUID } from 'node:crypto'
import { book } from '../areas/ledger'
import { followOrders } from '../orders/close'
import { enter, patience, statusOf } from '../orders/states'
import type { DemoRecords } from '../records'
import { refuse } from '../service'

declare module '../records' {
  interface DemoRecords {
    /** Payments that go on elsewhere: in a bank, with a code, on another page. By their own number. */
    trades: Map<string, Trade>
  }
}

export interface Trade {
  memberCode: string
  orderNo: string
  /** How it is paid, as the order shows it. */
  way: string
}

export interface Bill {
  orderNo: string
  amount: number
  /** Seconds until it can't be paid any more. */
  left: number
  /** Marks it as paid, once. */
  settle(way: string): void
}

/** What a member still has to pay under an order number. An order takes no money twice, nor after it was closed. */
export function billOf(records: DemoRecords, memberCode: string, orderNo: string): Bill {
  followOrders(records)
  const order = records.orders[memberCode]?.find(one => one.orderNo === orderNo) ?? refuse('订单不存在')
  const { stateValue } = order.orderFlow
  if (stateValue === statusOf(order.programme, '已取消')) refuse('订单已关闭')
  if (stateValue !== 1) refuse('订单已支付')

  const isRecharge = order.orderType === 2
  const amount = Number(order.payAmount)
  return {
    orderNo,
    amount,
    left: patience - Math.floor((Date.now() - (order.changedAt ?? Date.now())) / 1000),
    settle(way) {
      order.payTypeStr = way
      const isDone = isRecharge || order.isKept || order.programme === 'cashierDesk'
      enter(order, isDone ? statusOf(order.programme, '已完成') : 2, Date.now())
      const movement = { tradeNo: orderNo, tradeTypeName: '余额充值', tradeDesc: way, change: amount }
      if (isRecharge) book(records, memberCode, order.fills ?? 'money', movement)
    },
  }
}

/** Answers the number that the payment goes on by. */
export function openTrade({ trades }: DemoRecords, trade: Trade) {
  const number = randomUUID()
  trades.set(number, trade)
  return number
}

/** The payment has arrived. */
export function settleTrade(records: DemoRecords, { memberCode, orderNo, way }: Trade) {
  billOf(records, memberCode, orderNo).settle(way)
}
