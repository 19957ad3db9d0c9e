/*
 * Takes what a customer pays at a store, from a pre-order to a paid order. An init service puts a
 * Sale into storeSales under a random key, describeSale and updateSale show and change it, and
 * commit makes a store order of it, which is paid at once if nothing is left due. Otherwise
 * getPayType and payOrder finish it, or takeCash does when cash is handed over. A Sale keeps only
 * choices: sumsOf works out the amounts anew from the current balances.
 */
import { randomUUID } from 'node:crypto'
import type { payType } from '@/types/checkout'
import { type Area, inBase, type MemberCall, refuse } from '../service'
import { exact } from '../sums'
import { book, held } from './ledger'
import { cardOnSale } from './secondaryCard'
import { customerOf, findCustomer, purseOf, spendValue } from './storeCustomer'
import {
  addStoreOrder,
  dueOf,
  findOwnOrder,
  findUnpaidHere,
  payStoreOrder,
  type StoreOrder,
  type StoreSale,
} from './storeOrder'
import { shareholderDiscount } from './storeShareholder'

/** What a customer is about to pay at a store, and what is to pay a part of it. */
interface Sale {
  memberCode: string
  storeId: number
  extendInfo: StoreSale
  totalAmount: number
  /** The card that is sold. */
  activityId?: number
  isRedPacketUsed: boolean
  isValueUsed: boolean
  /**
   * A committed sale stays in the map with this mark, so that a second commit is refused instead
   * of making another order.
   */
  isCommitted: boolean
}

declare module '../records' {
  interface DemoRecords {
    /** By the keys that the app reads them with. */
    storeSales: Map<string, Sale>
  }
}

/** As the order names it. */
const redPacket = '门店红包'

/**
 * Gives undefined for an unknown key and for another member's sale, and callers treat both alike.
 * A committed sale ends the call with a refusal.
 */
const findSale = ({ records, member }: MemberCall, key: unknown) => {
  const sale = records.storeSales.get(String(key))
  if (sale?.isCommitted) refuse('订单已提交，可在订单列表中查看')
  return sale?.memberCode === member.memberCode ? sale : undefined
}

function addSale(
  { records, member }: MemberCall,
  own: Pick<Sale, 'storeId' | 'extendInfo' | 'totalAmount' | 'activityId'>,
) {
  const confirmOrderKey = randomUUID()
  const start = { isRedPacketUsed: false, isValueUsed: false, isCommitted: false }
  records.storeSales.set(confirmOrderKey, { memberCode: member.memberCode, ...start, ...own })
  return { confirmOrderKey }
}

/**
 * The order is discount, red packet, stored value, and each takes at most what the one before has
 * left. A counter total of 100 with a discount of 10, a red packet of 20 and stored value of 50,
 * both in use, gives a price of 90, then 70, and a payAmount of 20. Somebody who isn't a customer
 * of the store yet has balances of 0.
 */
function sumsOf({ records, member }: MemberCall, sale: Sale) {
  const { storeId, extendInfo, totalAmount, isRedPacketUsed, isValueUsed } = sale
  const customer = findCustomer(records, storeId, member)
  const isAtCounter = extendInfo === 'W_STORE_CASHIER_ORDER'
  const discountAmount = isAtCounter ? shareholderDiscount(records, customer, totalAmount) : 0
  const discounts = discountAmount ? [{ appName: '股东折扣', promotionAmount: discountAmount }] : []
  const price = exact(totalAmount - discountAmount)
  const storeRedPacket = customer ? held(records, purseOf(customer), 'redPacket') : 0
  const storeMemberMoney = customer ? held(records, purseOf(customer), 'value') : 0
  const useStoreRedPacket = isRedPacketUsed ? Math.min(storeRedPacket, price) : 0
  const rest = exact(price - useStoreRedPacket)
  const useStoreMemberMoney = isValueUsed ? Math.min(storeMemberMoney, rest) : 0
  return {
    discounts,
    storeRedPacket,
    storeMemberMoney,
    useStoreRedPacket,
    useStoreMemberMoney,
    payAmount: exact(rest - useStoreMemberMoney),
  }
}

/** The pre-order with this key, if a store's customer has made it. */
export function describeSale(call: MemberCall, key: string) {
  const sale = findSale(call, key)
  if (!sale) return undefined
  // The discounts go into the item under another name and payAmount stands outside it, so both are
  // taken out before the other sums are spread.
  const { payAmount, discounts, ...sums } = sumsOf(call, sale)
  const item = {
    orderItemKey: `${key}-1`,
    totalAmount: sale.totalAmount,
    promotionCacheList: discounts,
    isUseStoreRedPacket: sale.isRedPacketUsed ? 1 : 0,
    isUseStoreMemberMoney: sale.isValueUsed ? 1 : 0,
    ...sums,
  }
  return { payAmount, extendInfo: sale.extendInfo, itemCacheList: [item] }
}

interface Update {
  confirmOrderKey: string
  updateType: number
  orderItemLst?: object[]
}

/** Answers whether it was a store's pre-order. */
export function updateSale(call: MemberCall, { confirmOrderKey, updateType, orderItemLst }: Update) {
  const sale = findSale(call, confirmOrderKey)
  // Only the first item is read. Without it the value is NaN, which isn't 1, so the switch that
  // updateType names is turned off. Other update types change nothing, but the answer is still
  // true for a sale that was found.
  const item: { isUseStoreRedPacket?: unknown; isUseStoreMemberMoney?: unknown } = orderItemLst?.[0] ?? {}
  if (sale && updateType === 52) sale.isRedPacketUsed = Number(item.isUseStoreRedPacket) === 1
  if (sale && updateType === 51) sale.isValueUsed = Number(item.isUseStoreMemberMoney) === 1
  return Boolean(sale)
}

function commit(call: MemberCall, key: unknown) {
  const sale = findSale(call, key) ?? refuse('订单已失效，请重新下单')
  const { storeId, extendInfo, totalAmount, activityId } = sale
  if (!totalAmount) refuse('请输入金额')
  // The sums are worked out again here, because a balance may have changed since the customer last
  // saw them.
  const { discounts, useStoreRedPacket, useStoreMemberMoney: valueAmount } = sumsOf(call, sale)
  // The red packet travels as a promotion of the order. pay finds its amount again by this very
  // appName, so both must use the same constant.
  const given = useStoreRedPacket ? [{ appName: redPacket, promotionAmount: useStoreRedPacket }] : []
  const detailLst = [...discounts, ...given]
  const customer = customerOf(call.records, storeId, call.member)
  if (activityId) cardOnSale(call.records, { activityId, storeId }, customer)
  const order = addStoreOrder(call.records, customer, { extendInfo, totalAmount, detailLst, valueAmount, activityId })
  // Set only after the order exists: a refusal further up leaves the sale open for another try.
  sale.isCommitted = true
  const isNeedPay = dueOf(order) ? 1 : 0
  // With nothing due, type 9 adds 0 to the stored value, so just the red packet and value that
  // were already set aside are spent.
  if (!isNeedPay) pay(call, order, 9)
  return { orderNo: order.orderNo, isNeedPay }
}

/** Red packets and stored value that pay a part are spent with the payment. A balance is that of the member who calls. */
function pay({ records, member }: MemberCall, order: StoreOrder, payType: number) {
  const customer = findCustomer(records, order.storeId, { id: order.customerId }) ?? refuse('客户不存在')
  const purse = purseOf(customer)
  const red = order.detailLst.find(({ appName }) => appName === redPacket)?.promotionAmount ?? 0
  // Type 9 pays the rest from stored value too: a valueAmount of 30 with 70 due spends 100, while
  // the other types spend only the 30.
  const value = exact((order.valueAmount ?? 0) + (payType === 9 ? dueOf(order) : 0))
  const why = { tradeTypeName: '到店消费', tradeDesc: `订单 ${order.orderNo}` }

  // These three checks stand before the first booking, so an order refused by them leaves every
  // balance as it was.
  if (order.orderStatus !== 1) refuse('订单已支付或已取消')
  if (held(records, purse, 'redPacket') < red) refuse('红包已使用，请重新下单')
  if (held(records, purse, 'value') < value) refuse('储值余额不足')
  if (payType === 2) book(records, member.memberCode, 'money', { ...why, change: -dueOf(order) })
  if (red) book(records, purse, 'redPacket', { ...why, change: -red })
  if (value) spendValue(records, customer, value, why)
  payStoreOrder(records, order, payType)
}

/** Somebody of the store says that the cash is there. Answers whether it was for an order at a store at all. */
export function takeCash(call: MemberCall, orderNo: string) {
  const order = findUnpaidHere(call, orderNo)
  // The caller is from the store and not the buyer. That works because pay finds the customer by
  // the order, and type 4 books nothing on the caller's balance.
  if (order) pay(call, order, 4)
  return Boolean(order)
}

/** Stored value that the order doesn't use already. */
const valueLeft = ({ records, member }: MemberCall, { storeId, valueAmount = 0 }: StoreOrder) => {
  const customer = findCustomer(records, storeId, member)
  return customer ? exact(held(records, purseOf(customer), 'value') - valueAmount) : 0
}

/** How an order can be paid. Stored value buys no stored value. */
export function payTypesOf(call: MemberCall, order: StoreOrder): payType[] {
  const { orderStatus, extendInfo } = order
  // payOrder relies on this refusal as well, as it picks its way to pay from this list.
  if (orderStatus !== 1) refuse(orderStatus === 6 ? '订单已取消' : '订单已支付')
  const ways = [
    { payType: 2, payTypeDesc: '余额支付' },
    { payType: 4, payTypeDesc: '到店现金支付' },
  ]
  // Offered as soon as anything is left, even if it is less than what is due. With 10 left and 50
  // due the way is listed, but pay refuses it.
  const isByValue = extendInfo !== 'W_STORE_RECHARGE_ORDER' && valueLeft(call, order) > 0
  return isByValue ? [...ways, { payType: 9, payTypeDesc: '储值余额支付' }] : ways
}

const orders = inBase('mall-portal-api/api/member/store/order/')

/** A store's customers pay: sums that they type, and cards. */
export const area: Area = {
  records: () => ({ storeSales: new Map() }),
  services: [
    orders('initCashierOrder', (call, { orderAmount, storeId }: { orderAmount: unknown; storeId: unknown }) => {
      const store = call.records.stores.find(one => String(one.storeId) === String(storeId)) ?? refuse('门店不存在')
      // Digits with at most two decimals: 12, 12. and 12.50 pass, -1, .5 and 1e3 don't. A 0 passes
      // here and is refused by commit.
      if (!/^\d+(\.\d{0,2})?$/.test(String(orderAmount))) refuse('请输入正确的金额')
      const totalAmount = Number(orderAmount)
      return addSale(call, { storeId: store.storeId, extendInfo: 'W_STORE_CASHIER_ORDER', totalAmount })
    }),
    orders('commitCashierOrder', (call, { confirmOrderKey }: { confirmOrderKey: unknown }) =>
      commit(call, confirmOrderKey),
    ),
    orders('initCardOrder', (call, asked: { activityId: unknown; storeId: unknown }) => {
      const { records, member } = call
      const { id, storeId, salePrice } = cardOnSale(
        records,
        asked,
        findCustomer(records, Number(asked.storeId), member),
      )
      // The price is fixed in the sale at this moment, and commit charges this sum.
      return addSale(call, {
        storeId,
        extendInfo: 'W_STORE_CARD_ORDER',
        totalAmount: Number(salePrice),
        activityId: id,
      })
    }),
    orders('commitCardOrder', (call, { confirmOrderKey }: { confirmOrderKey: unknown }) =>
      commit(call, confirmOrderKey),
    ),
    orders('getPayType', (call, { orderNo }: { orderNo: unknown }) => {
      const order = findOwnOrder(call, orderNo)
      return {
        payTypeLst: payTypesOf(call, order),
        usableAmount: held(call.records, call.member.memberCode, 'money'),
        storeUsableAmount: valueLeft(call, order),
      }
    }),
    orders('payOrder', (call, { orderNo, payType }: { orderNo: unknown; payType: unknown }) => {
      const order = findOwnOrder(call, orderNo)
      // A type that isn't offered for this order is refused, so a recharge order can't be paid
      // with type 9 by asking for it.
      const chosen = payTypesOf(call, order).find(one => one.payType === Number(payType)) ?? refuse('请选择支付方式')
      if (chosen.payType !== 4) return pay(call, order, chosen.payType)
      // Only the store knows whether the cash is there.
      order.payType = 4
      // The refusal carries the hint to the customer. The order stays unpaid, with its payType
      // already at 4, until takeCash completes it.
      refuse('请将现金交给店员，店员确认收款后订单完成')
    }),
  ],
}
