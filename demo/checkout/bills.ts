import { randomUUID } from 'node:crypto'
import { book, exact } from '../areas/ledger'
import type { DemoOrder } from '../areas/order'
import { setState } from '../areas/order'
import { moveOn, statusOf } from '../orders/states'
import type { DemoRecords } from '../records'
import { refuse } from '../service'

declare module '../records' {
  interface DemoRecords {
    /** Top-ups of a balance, by order number. */
    recharges: Map<string, Recharge>
    /** Payments that go on elsewhere: in a bank, with a code, on another page. By their own number. */
    trades: Map<string, Trade>
  }
}

interface Recharge {
  memberCode: string
  amount: number
  isPaid: boolean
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

/** An order takes no money twice, nor after it was closed. */
function orderBill(order: DemoOrder): Bill {
  moveOn(order)
  const { stateValue } = order.orderFlow
  if (stateValue === statusOf(order.programme, '已取消')) refuse('订单已关闭')
  if (stateValue !== 1) refuse('订单已支付')
  return {
    orderNo: order.orderNo,
    amount: Number(order.payAmount),
    left: 1800 - Math.floor((Date.now() - (order.changedAt ?? Date.now())) / 1000),
    settle(way) {
      order.payTypeStr = way
      setState(order, order.programme === 'cashierDesk' ? statusOf(order.programme, '已完成') : 2)
    },
  }
}

function rechargeBill(records: DemoRecords, orderNo: string, recharge: Recharge): Bill {
  if (recharge.isPaid) refuse('订单已支付')
  return {
    orderNo,
    amount: recharge.amount,
    left: 1800,
    settle(tradeDesc) {
      recharge.isPaid = true
      book(records, recharge.memberCode, 'money', { tradeTypeName: '余额充值', tradeDesc, change: recharge.amount })
    },
  }
}

/** What a member still has to pay under an order number. Refuses when nothing is left to pay. */
export function billOf(records: DemoRecords, memberCode: string, orderNo: string): Bill {
  const recharge = records.recharges.get(orderNo)
  if (recharge?.memberCode === memberCode) return rechargeBill(records, orderNo, recharge)
  return orderBill(records.orders[memberCode]?.find(one => one.orderNo === orderNo) ?? refuse('订单不存在'))
}

export function addRecharge({ recharges }: DemoRecords, memberCode: string, amount: number) {
  const orderNo = `CZ${Date.now()}${String(recharges.size).padStart(3, '0')}`
  recharges.set(orderNo, { memberCode, amount: exact(amount), isPaid: false })
  return orderNo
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
