import { randomUUID } from 'node:crypto'
import type { checkoutAddress, checkoutCoupon, exchangeGoods, invoice, preOrder } from '@/types/checkout'
import type { orderAddress, orderData, orderItem } from '@/types/order'
import { addressesOf, defaultAddressOf } from '../areas/address'
import { couponsOf } from '../areas/coupon'
import { assetsFor, assetsOf, held, worthOf } from '../areas/ledger'
import type { LocalStore } from '../areas/localStore'
import { timeText } from '../clock'
import { delivered, deliveryOf, freightOf, lineOf, type OrderLine } from '../orders/build'
import type { DemoProgramme } from '../orders/programmes'
import { rowAt } from '../rows'
import { type MemberCall, refuse } from '../service'
import { exact } from '../sums'

declare module '../records' {
  interface DemoRecords {
    preOrders: Map<string, DemoPreOrder>
  }
}

/** What the points shop takes for all pieces together. Money alone is left to pay. */
export interface Exchange {
  typeId: number
  name: string
  points: number
  money: number
  /** As the points shop's own confirm page shows it. */
  goods?: exchangeGoods
  /** What the order names where no goods of the mall is exchanged. */
  item?: orderItem
}

/** What the member has chosen so far. Everything else of a pre-order follows from it whenever it is read. */
export interface DemoPreOrder {
  memberCode: string
  programme: DemoProgramme
  lines: OrderLine[]
  /** The sum typed at a cashier desk, which sells no goods. */
  amount?: number
  /** Whose desk it is. */
  storeId?: unknown
  exchange?: Exchange
  extendInfo: string
  /** The goods leave the cart with the order. */
  isFromCart?: boolean
  /** As the app sends them: 1 nothing to deliver, 2 to an address, 3 picked up. */
  deliveryType: number
  addressId?: unknown
  pointId?: unknown
  memberCouponId?: unknown
  /** Asset kinds that pay a part. */
  assets: number[]
  invoice?: invoice
  orderNo?: string
}

/** Keeps a pre-order for the member, and answers the key that the confirm page reads it by. */
export function addPreOrder(
  call: MemberCall,
  programme: DemoProgramme,
  lines: OrderLine[],
  own: Partial<
    Pick<DemoPreOrder, 'amount' | 'storeId' | 'exchange' | 'extendInfo' | 'deliveryType' | 'isFromCart'>
  > = {},
) {
  if (own.exchange) checkPoints(call, own.exchange)
  const { records, member } = call
  const key = randomUUID()
  const start = { extendInfo: '', deliveryType: deliveryOf(lines), assets: [] }
  records.preOrders.set(key, { ...start, ...own, memberCode: member.memberCode, programme, lines })
  return key
}

export function findPreOrder({ records, member }: MemberCall, key: unknown) {
  const found = records.preOrders.get(String(key))
  return found?.memberCode === member.memberCode ? found : refuse('订单已失效，请重新下单')
}

/** The chosen address, at first the member's default one. */
const addressOf = (call: MemberCall, id: unknown) =>
  addressesOf(call).find(one => same(one.id, id)) ?? defaultAddressOf(call)

/** Where this pre-order can be picked up. */
export function pointsOf({ records }: MemberCall): (checkoutAddress & { name: string })[] {
  const open = records.pickupPoints.filter(point => Number(point.isOpen))
  const operateList = records.stores[0]?.operateList
  const place = { province: '浙江省', city: '杭州市', region: '拱墅区', street: '武林街道' }
  return open.map(({ id, name, detailAddress, mobile }) => ({
    ...place,
    id,
    name,
    detailAddress,
    mobile: mobile || '13800000001',
    operateList,
  }))
}

const same = (one: unknown, other: unknown) => String(one) === String(other)

function couponsFor(call: MemberCall, { memberCouponId }: DemoPreOrder, goodsAmount: number): checkoutCoupon[] {
  const good = couponsOf(call).filter(
    one => one.expireStatus === 1 && Number(one.couponType) !== 3 && Number(one.useOrderAmount ?? 0) <= goodsAmount,
  )
  return good.map(coupon => {
    const value = Number(coupon.discountAmount)
    const saved = Number(coupon.couponType) === 2 ? Math.min(50, goodsAmount * (1 - value / 10)) : value
    return {
      ...coupon,
      memberCouponId: coupon.id,
      startTimeStr: timeText(coupon.startTime * 1000).slice(0, 16),
      expireTimeStr: timeText(coupon.expireTime * 1000).slice(0, 16),
      isSelected: same(coupon.id, memberCouponId) ? 1 : 0,
      promotionAmount: exact(Math.min(saved, goodsAmount)),
    }
  })
}

/** How much of the goods each asset kind may pay. */
const assetShare: Record<number, number> = { 1: 0.1, 2: 0.3 }

function checkPoints({ records, member }: MemberCall, { typeId, name, points }: Exchange) {
  if (held(records, member.memberCode, `asset${typeId}`) < points) refuse(`${name}不足`)
}

/** The points of an exchange stand for what the goods would have cost beside the money. */
function paidPoints(call: MemberCall, exchange: Exchange, productAmount: number) {
  checkPoints(call, exchange)
  const { typeId, name, points, money } = exchange
  const integralAmount = exact(Math.max(0, productAmount - money))
  return [{ integralTypeId: typeId, integralTypeName: name, useIntegral: points, integralAmount }]
}

function payingAssets(call: MemberCall, { assets }: DemoPreOrder, goodsAmount: number) {
  return assetsOf(call).flatMap(({ typeId, integralName = '', usableIntegral }) => {
    const most = assetsFor(typeId, goodsAmount * (assetShare[typeId] ?? 0))
    const usable = Math.min(Number(usableIntegral), most)
    const isUsed = assets.includes(typeId)
    const asset = {
      integralTypeId: typeId,
      integralTypeName: integralName,
      usableIntegral: usable,
      useIntegral: isUsed ? usable : 0,
      integralAmount: isUsed ? worthOf(typeId, usable) : 0,
      isUseIntegral: isUsed ? (1 as const) : (0 as const),
    }
    return usable > 0 ? [asset] : []
  })
}

/** No carrier goes there. */
const farAway = ['新疆', '西藏']

/** The pre-order as the confirm page reads it, its sums worked out from what the member has chosen. */
export function describePreOrder(call: MemberCall, key: string, chosen: DemoPreOrder): preOrder {
  const { programme, lines, amount = 0, deliveryType, exchange } = chosen
  const isStore = programme === 'store'
  const address = addressOf(call, chosen.addressId)
  const points = pointsOf(call)
  const point = points.find(({ id }) => same(id, chosen.pointId)) ?? (isStore ? points[0] : undefined)

  const orderProductLst = lines.map((line, index) => lineOf(line, index + 1))
  const productAmount = exact(
    orderProductLst.reduce((sum, line) => sum + Number(line.activityPrice) * line.buyNum, amount),
  )
  const freightAmount = exchange ? 0 : freightOf(deliveryType, productAmount)
  const totalAmount = exact(productAmount + freightAmount)
  const isGift = programme === 'freeGiving'
  const couponCacheLst = isGift || exchange ? [] : couponsFor(call, chosen, productAmount)
  const promotionCacheList = couponCacheLst
    .filter(({ isSelected }) => isSelected)
    .map(({ couponName = '', promotionAmount = 0 }) => ({ appName: couponName, promotionAmount }))
  if (isGift) promotionCacheList.push({ appName: '免费送', promotionAmount: totalAmount })
  const promotionAmount = Number(promotionCacheList[0]?.promotionAmount ?? 0)
  const integralTypeLst = isGift || exchange ? [] : payingAssets(call, chosen, productAmount - promotionAmount)
  const integralTypeDeductLst = exchange
    ? paidPoints(call, exchange, productAmount)
    : integralTypeLst.filter(({ isUseIntegral }) => isUseIntegral)
  const integralAmount = exact(integralTypeDeductLst.reduce((sum, asset) => sum + asset.integralAmount, 0))
  const payAmount = exact(totalAmount - promotionAmount - integralAmount)

  return {
    deliveryType,
    productType: deliveryOf(lines) === 2 ? 1 : 2,
    isStoreDelivery: 1,
    isSelfDelivery: 1,
    memberReceiveAddress: address ?? null,
    isSupportReceiveAddress: farAway.some(name => address?.province?.startsWith(name)) ? 0 : 1,
    offlineAddress: point ?? null,
    extendInfo: chosen.extendInfo,
    payAmount,
    ...(exchange?.goods && { goods: exchange.goods }),
    ...(isStore && { storeData: sellerOf(call, chosen) }),
    itemCacheList: [
      {
        orderItemKey: `${key}-1`,
        linkId: 1,
        orderProductLst,
        couponCacheLst,
        integralTypeLst,
        isOpenInvoice: amount ? 0 : 1,
        isNeedInvoice: chosen.invoice ? 1 : 0,
        invoiceCache: chosen.invoice ?? null,
        customerNoteTips: '',
        totalAmount,
        productAmount,
        freightAmount,
        taxAmount: 0,
        integralAmount,
        integralTypeDeductLst,
        promotionAmount,
        promotionCacheList,
        payAmount,
      },
    ],
  }
}

/** The local store that sells the goods, or at whose desk the member pays. */
export function sellerOf({ records: { localStores } }: MemberCall, { lines: [line], storeId }: DemoPreOrder) {
  const isSeller = ({ id, goods_list }: LocalStore) =>
    line ? goods_list.some(({ productId }) => productId === line.goods.productId) : same(id, storeId)
  const { id, logo_img, name } = localStores.find(isSeller) ?? rowAt(localStores, 0)
  return { id, logo_img, name }
}

/** What an order takes over from its pre-order. */
export function orderFieldsOf(
  { deliveryType, memberReceiveAddress, offlineAddress, extendInfo, itemCacheList: [item] }: preOrder,
  customerNote: string,
  offlineMobile?: string,
): Partial<orderData> {
  const { productAmount, freightAmount, taxAmount, totalAmount, promotionAmount, integralAmount, payAmount } =
    item ?? {}
  const deductions = item?.integralTypeDeductLst ?? []
  return {
    productAmount,
    freightAmount,
    taxAmount,
    totalAmount,
    promotionAmount,
    integralAmount,
    payAmount,
    useIntegral: deductions.reduce((sum, { useIntegral }) => sum + Number(useIntegral), 0),
    deductDetailLst: deductions.map(({ useIntegral, integralTypeId }) => ({ useIntegral, integralTypeId })),
    ...(deliveryType !== 1 && delivered(Number(deliveryType))),
    ...(deliveryType === 2 && { orderReceiveAddress: memberReceiveAddress as orderAddress }),
    ...(deliveryType === 3 && {
      orderOfflineAddressRes: { ...offlineAddress, offlineMobile } as orderAddress,
    }),
    extendInfo,
    customerNote,
  }
}
