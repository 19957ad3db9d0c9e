import { seconds, timeText, whileOpen } from '../clock'
import type { DemoRecords } from '../records'
import { rowAt } from '../rows'
import { type Area, type Call, type MemberCall, paged, refuse, service, signedIn } from '../service'
import { exact } from '../sums'
import { book, entryOf, ledgerPage } from './ledger'
import { inStore, storeOwner, workplaceOf } from './store'
import { changeValue, customersAt, findCustomer, type StoreCustomer, spendValue } from './storeCustomer'

/** What a store sells in the app. */
export type StoreSale =
  | 'W_STORE_CASHIER_ORDER'
  | 'W_STORE_CARD_ORDER'
  | 'W_STORE_RECHARGE_ORDER'
  | 'W_STORE_BLIND_BOX_ORDER_CREATE'
  | 'W_STORE_BLIND_BOX_ORDER_OPEN'

const states = { 1: '待付款', 2: '进行中', 5: '已完成', 6: '已取消' }

export interface StoreOrder {
  orderNo: string
  storeId: number
  customerId: number
  extendInfo: StoreSale
  orderStatus: keyof typeof states
  totalAmount: number
  /** What was taken off, by what gave it. */
  detailLst: { appName: string; promotionAmount: number }[]
  /** How much of it the customer's stored value pays, whatever pays the rest. */
  valueAmount?: number
  /** Of a recharge: what the store gives on top. */
  giveAmount?: number
  /** Of a card: the campaign that sells it. */
  activityId?: number
  /** 1 at the counter, 2 with the balance, 3 by WeChat, 4 in cash, 9 with stored value. Cash is named before it is there. */
  payType?: number
  /** In ms. */
  createdAt: number
  paidAt?: number
  cancelledAt?: number
  /** The customer has deleted it from their list. */
  isHidden?: boolean
}

declare module '../records' {
  interface DemoRecords {
    /** Newest first. */
    storeOrders: StoreOrder[]
  }
}

/** Whose ledgers a store's money is in. */
export const tillOf = (storeId: number) => `store${storeId}`

export const payAmountOf = ({ totalAmount, detailLst }: StoreOrder) =>
  exact(detailLst.reduce((rest, { promotionAmount }) => rest - promotionAmount, totalAmount))

/** What is to be paid beside the stored value. */
export const dueOf = (order: StoreOrder) => exact(payAmountOf(order) - (order.valueAmount ?? 0))

type Sold = Pick<StoreOrder, 'extendInfo' | 'totalAmount'> & Partial<StoreOrder>

/** A customer buys. The order is still to be paid. */
export function addStoreOrder(records: DemoRecords, { id, storeId }: StoreCustomer, sold: Sold) {
  const { createdAt = Date.now() } = sold
  const orderNo = `${createdAt}${String(records.storeOrders.length % 100).padStart(2, '0')}`
  const order: StoreOrder = { orderNo, storeId, customerId: id, orderStatus: 1, detailLst: [], createdAt, ...sold }
  records.storeOrders.unshift(order)
  return order
}

/** The order is paid, and done unless something is still to be given for it. Its money is the store's once it is done. */
export function payStoreOrder(
  records: DemoRecords,
  order: StoreOrder,
  payType: number,
  isDone = true,
  at = Date.now(),
) {
  if (order.orderStatus !== 1) refuse('订单已支付或已取消')
  Object.assign(order, { payType, paidAt: at, orderStatus: 2 })
  if (isDone) finishStoreOrder(records, order, at)
}

/** Nobody pays it any more. */
export const closeStoreOrder = (order: StoreOrder, cancelledAt = Date.now()) =>
  Object.assign(order, { orderStatus: 6, cancelledAt })

/** As the app names the orders too. */
const titles: Record<StoreSale, string> = {
  W_STORE_CASHIER_ORDER: '扫码收款',
  W_STORE_CARD_ORDER: '次卡购买',
  W_STORE_RECHARGE_ORDER: '会员储值',
  W_STORE_BLIND_BOX_ORDER_CREATE: '盲盒活动发起',
  W_STORE_BLIND_BOX_ORDER_OPEN: '开启盲盒',
}

function finishStoreOrder(records: DemoRecords, order: StoreOrder, at = Date.now()) {
  const why = {
    tradeTypeName: titles[order.extendInfo],
    tradeDesc: `订单 ${order.orderNo}`,
    createdTime: seconds(at),
  }
  order.orderStatus = 5
  // Stored value was the store's money from the day it was paid in. What the counter takes never comes by here.
  const change = [1, 4, 9].includes(Number(order.payType)) ? 0 : dueOf(order)
  if (change) book(records, tillOf(order.storeId), 'money', { ...why, change })
  const customer = records.storeCustomers.find(({ id }) => id === order.customerId)
  if (customer && order.extendInfo === 'W_STORE_RECHARGE_ORDER') {
    changeValue(records, customer, order.totalAmount, order.giveAmount ?? 0, { ...why, tradeTypeName: '充值' })
  }
}

/** Two months at the store, oldest first: most pay at the counter, some recharge and eat from that later. */
function seed(records: DemoRecords) {
  const { storeOrders } = records
  const regular = findCustomer(records, 501, { mobile: '13800000000' })
  const card = records.storeCampaigns.find(one => one.activityType === 7 && one.activityStatus === 2)
  for (let ago = 72; ago > 0; ago -= 1) {
    const createdAt = whileOpen(Date.now() - ago * 19 * 36e5)
    const isRegular = regular && ago % 26 === 11
    const customer = isRegular ? regular : rowAt(customersAt(records, createdAt / 1000), ago * 5)
    const why = { tradeTypeName: '到店消费', tradeDesc: '到店用餐', createdTime: seconds(createdAt) }
    // The regular who has an account is one of them.
    if (ago % 9 === 4 || ago === 37) {
      const totalAmount = ago % 2 ? 200 : 500
      const sold = {
        extendInfo: 'W_STORE_RECHARGE_ORDER' as const,
        totalAmount,
        giveAmount: totalAmount / 10,
        createdAt,
      }
      payStoreOrder(records, addStoreOrder(records, customer, sold), 3, true, createdAt + 3e4)
      spendValue(records, customer, 38 + ago / 2, { ...why, createdTime: why.createdTime + 7200 })
      continue
    }
    const isSpecial = ago % 11 === 3
    // What was won in the latest boxes still lies at the store.
    const isOpen = isSpecial && ago < 20
    const special = isOpen
      ? { extendInfo: 'W_STORE_BLIND_BOX_ORDER_OPEN' as const, totalAmount: 1.99 }
      : { extendInfo: 'W_STORE_CARD_ORDER' as const, totalAmount: Number(card?.salePrice ?? 99), activityId: card?.id }
    const order = addStoreOrder(records, customer, {
      extendInfo: 'W_STORE_CASHIER_ORDER',
      totalAmount: exact(18 + ((ago * 37) % 90) + (ago % 4) / 4),
      detailLst: ago % 6 || isSpecial ? [] : [{ appName: '会员折扣', promotionAmount: 3 }],
      createdAt,
      ...(isSpecial && special),
    })
    if (ago % 13 === 5) closeStoreOrder(order, createdAt + 18e5)
    else if (ago > 2) payStoreOrder(records, order, ago % 3 ? 3 : 2, !isOpen, createdAt + 2e4)
    // Unpaid since a few minutes.
    else order.createdAt = Date.now() - ago * 2e5
  }
  storeOrders.sort((a, b) => b.createdAt - a.createdAt)
}

/** How long an order may stay unpaid, in ms. */
const patience = 18e5

/** What the merchant may do with an order. */
const eventsOf = ({ orderStatus }: StoreOrder) =>
  orderStatus === 1 ? [{ id: 1, eventValue: 'S_CANCEL', eventNote: '取消订单' }] : []

/** What the customer may do. */
const buyersEventsOf = ({ orderStatus }: StoreOrder) => {
  if (orderStatus === 2) return []
  return orderStatus === 1
    ? [
        { id: 2, eventValue: 'C_CANCEL', eventNote: '取消订单' },
        { id: 3, eventValue: 'C_PAY', eventNote: '去支付' },
      ]
    : [{ id: 4, eventValue: 'C_DEL', eventNote: '删除订单' }]
}

/** An order as both sides see it. */
function shown({ records }: Call, order: StoreOrder) {
  const { giveAmount: _, isHidden: __, valueAmount, createdAt, paidAt, cancelledAt, ...fields } = order
  // Until it is paid, the order says what is left to pay.
  const used = paidAt || !valueAmount ? [] : [{ appName: '储值余额', promotionAmount: valueAmount }]
  const customer = records.storeCustomers.find(({ id }) => id === order.customerId)
  const store = records.stores.find(({ storeId }) => storeId === order.storeId)
  return {
    ...fields,
    storeName: store?.name,
    storeIcon: store?.icon,
    storeMobile: store?.mobile,
    orderFlow: { stateDesc: states[order.orderStatus] },
    orderType: order.extendInfo === 'W_STORE_RECHARGE_ORDER' ? 2 : 1,
    payAmount: paidAt ? payAmountOf(order) : dueOf(order),
    detailLst: [...fields.detailLst, ...used],
    promotionAmount: exact(order.totalAmount - payAmountOf(order)),
    nickName: customer?.nickName,
    icon: customer?.icon,
    mobile: customer?.mobile,
    createdTimeStr: timeText(createdAt),
    updatedTimeStr: timeText(paidAt ?? cancelledAt ?? createdAt),
    paymentTimeStr: paidAt && timeText(paidAt),
    cancelTimeStr: cancelledAt && timeText(cancelledAt),
  }
}

/** What was sold: the kind of order, and the campaign that sold it. */
const goodsOf = ({ storeCampaigns }: DemoRecords, { extendInfo, activityId }: StoreOrder) =>
  `${titles[extendInfo]}订单 ${storeCampaigns.find(({ id }) => id === activityId)?.activityTitle ?? ''}`

interface Asked {
  productName?: string
  orderNo?: string
  /** The tabs: 0 all, 1 to be paid, 2 under way, 3 done. */
  orderStatus?: unknown
  nickName?: string
  mobile?: string
  activityId?: unknown
}

const inTab = (tab: unknown) => {
  const wanted = [undefined, 1, 2, 5][Number(tab) || 0]
  return ({ orderStatus }: StoreOrder) => !wanted || orderStatus === wanted
}

const find = ({ storeOrders }: DemoRecords, orderNo: unknown) =>
  storeOrders.find(one => one.orderNo === orderNo) ?? refuse('订单不存在')

export function findOwnOrder({ records, member }: MemberCall, orderNo: unknown) {
  const order = find(records, orderNo)
  return findCustomer(records, order.storeId, member)?.id === order.customerId ? order : refuse('订单不存在')
}

/** An unpaid order at the store where the member works, if it is one at a store at all. */
export function findUnpaidHere({ records, member }: MemberCall, orderNo: string) {
  const order = records.storeOrders.find(one => one.orderNo === orderNo)
  if (!order) return undefined
  if (workplaceOf(records, member)?.store.storeId !== order.storeId) refuse('订单不存在')
  return order.orderStatus === 1 ? order : refuse('订单已支付或已取消')
}

/** For the store and for its customer. Answers whether it is an order at a store at all. */
export function cancelStoreOrder(call: MemberCall, orderNo: string) {
  const order = call.records.storeOrders.find(one => one.orderNo === orderNo)
  if (!order) return false
  if (workplaceOf(call.records, call.member)?.store.storeId !== order.storeId) findOwnOrder(call, orderNo)
  if (order.orderStatus !== 1) refuse('订单已支付或已取消')
  closeStoreOrder(order)
  return true
}

/** Answers whether it is an order at a store at all. The store keeps it. */
export function hideStoreOrder(call: MemberCall, orderNo: string) {
  if (!call.records.storeOrders.some(one => one.orderNo === orderNo)) return false
  const order = findOwnOrder(call, orderNo)
  if (order.orderStatus < 5) refuse('进行中的订单不能删除')
  order.isHidden = true
  return true
}

export const area: Area = {
  records: () => ({ storeOrders: [] }),
  seed,
  follow({ storeOrders }) {
    for (const order of storeOrders) {
      const closesAt = order.createdAt + patience
      if (order.orderStatus === 1 && closesAt < Date.now()) closeStoreOrder(order, closesAt)
    }
  },
  services: [
    service('mall-portal-api/api/store/order/list', inStore, (call, asked: Asked) => {
      const has = (field: unknown, text = '') => String(field ?? '').includes(text)
      const rows = call.records.storeOrders
        .filter(({ storeId }) => storeId === call.store.storeId)
        .filter(inTab(asked.orderStatus))
        .filter(({ activityId }) => !asked.activityId || String(activityId) === String(asked.activityId))
        .filter(order => has(goodsOf(call.records, order), asked.productName))
        .map(order => ({ ...shown(call, order), eventList: eventsOf(order) }))
        .filter(one => has(one.orderNo, asked.orderNo) && has(one.nickName, asked.nickName))
      return paged(
        rows.filter(({ mobile }) => !asked.mobile || mobile === asked.mobile),
        call,
      )
    }),
    service('mall-portal-api/api/store/order/getItem', inStore, (call, { orderNo }: Asked) => {
      const order = find(call.records, orderNo)
      if (order.storeId !== call.store.storeId) refuse('订单不存在')
      const orderAutoCloseTime = order.orderStatus === 1 ? Math.floor((order.createdAt + patience) / 1000) : undefined
      return { ...shown(call, order), orderAutoCloseTime, eventList: eventsOf(order) }
    }),
    service('mall-portal-api/api/store/money-record/list', storeOwner, call =>
      ledgerPage(call, tillOf(call.store.storeId), 'money', entryOf('changeAmount', 'usableAmount')),
    ),
    // The customer's side: what the member bought at all stores.
    service('mall-portal-api/api/member/store/order/list', signedIn, (call, { orderStatus }: Asked) => {
      const { records, member } = call
      const own = records.storeCustomers.filter(({ mobile }) => mobile && mobile === member.mobile).map(({ id }) => id)
      return paged(
        records.storeOrders
          .filter(({ customerId, isHidden }) => own.includes(customerId) && !isHidden)
          .filter(inTab(orderStatus))
          .map(order => ({ ...shown(call, order), eventList: buyersEventsOf(order) })),
        call,
      )
    }),
    service('mall-portal-api/api/member/store/order/getItem', signedIn, (call, { orderNo }: Asked) => {
      const order = findOwnOrder(call, orderNo)
      const left = Math.floor((order.createdAt + patience - Date.now()) / 1000)
      const orderAutoCloseTime = order.orderStatus === 1 ? left : undefined
      return { ...shown(call, order), orderAutoCloseTime, eventList: buyersEventsOf(order) }
    }),
  ],
}
