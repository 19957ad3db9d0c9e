import type { invoice, invoiceSetting } from '@/types/checkout'
import type { Shelf } from '../catalogue/shelves'
import {
  addPreOrder,
  type DemoPreOrder,
  describePreOrder,
  findPreOrder,
  orderFieldsOf,
  pointsOf,
  sellerOf,
} from '../checkout/preOrder'
import { type Area, inDomain, type MemberCall, refuse, type Service, service, signedIn } from '../service'
import { removeOrdered } from './cart'
import { soldAs } from './goods'
import { book } from './ledger'
import { findShop } from './localStore'
import { addOrder, type DemoOrder, type DemoProgramme, type OrderLine, setState } from './order'
import { describeSale, updateSale } from './storeSale'

export { addPreOrder } from '../checkout/preOrder'

interface SentLine {
  productId: number | string
  productSkuId?: number | string
  buyNum?: number | string
  /** Within a dealer's gift pack, which has the id above. */
  goods_id?: number | string
}

export interface Sale {
  /** 2: from the cart. */
  orderForm?: number
  orderItemLst?: SentLine[]
  extendInfo?: string
}

/** Goods and variants as the catalogue or the shelf has them, and no more than are there. */
export function linesOf({ records }: MemberCall, sent: SentLine[] = [], from?: Shelf): OrderLine[] {
  if (!sent.length) refuse('请选择商品')
  return sent.map(({ productId, productSkuId, buyNum = 1 }) => {
    const goods = soldAs(records, productId, from) ?? refuse('商品已下架')
    const sku = goods.skuStockLst.find(({ id }) => id === Number(productSkuId))
    const count = Number(buyNum)
    if (!sku && Number(productSkuId)) refuse('请重新选择规格')
    if (!Number.isInteger(count) || count < 1) refuse('购买数量不正确')
    if (count > (sku ?? goods).stock) refuse('库存不足')
    return { goods, sku, buyNum: count }
  })
}

/** Where a pre-order begins, the programme that its order belongs to, and where that has its goods from, if not from the mall. */
const begins: [domain: string, path: string, programme: DemoProgramme, from?: Shelf][] = [
  ['APP_MAIN_DOMAIN', 'mall-portal-api/api/member/order/initConfirmOrder', 'shop'],
  [
    'CUSTOM_GROUP_BUYING_LEVEL_DOMAIN',
    'plugin/CustomGroupBuyingLevel/frontend/orders/initConfirmOrder',
    'groupBuyingLevel',
  ],
  ['DISCOUNT_AREA_DOMAIN', 'plugin/discount-area/api/mine/initConfirmOrder', 'discountArea', 'discountArea'],
  ['PERIODIZATION_DOMAIN', 'plugin/periodization/frontend/order/initConfirmOrder', 'periodization'],
  ['DOCTOR_STORE_DOMAIN', 'plugin/doctor-store/frontend/order/initConfirmOrder', 'doctorStore'],
  ['DEALER_DOMAIN', 'plugin/dealer/api/order/initConfirmOrder', 'dealer'],
  ['STORE_MAIN_DOMAIN', 'api/order/initConfirmOrder', 'store'],
  ['ROSE_CONVERSION_DOMAIN', 'plugin/rose-conversion/api/order/createConfirmOrder', 'roseConversion', 'wholesale'],
]

interface Update {
  confirmOrderKey: string
  updateType: number
  deliveryType?: number
  receiveAddressId?: unknown
  offlineAddressId?: unknown
  orderItemLst?: {
    isNeedInvoice?: number
    updateInvoice?: invoice | null
    integralTypeId?: number
    isUseIntegral?: number
    memberCouponIdLst?: unknown[]
  }[]
}

const updates: Record<number, (chosen: DemoPreOrder, update: Update) => void> = {
  11(chosen, { deliveryType, receiveAddressId, offlineAddressId }) {
    chosen.deliveryType = Number(deliveryType)
    if (chosen.deliveryType === 3) chosen.pointId = offlineAddressId
    else chosen.addressId = receiveAddressId
  },
  12(chosen, { orderItemLst: [item] = [] }) {
    chosen.invoice = (item?.isNeedInvoice && item.updateInvoice) || undefined
  },
  13(chosen, { orderItemLst: [item] = [] }) {
    const type = Number(item?.integralTypeId)
    chosen.assets = chosen.assets.filter(one => one !== type)
    if (Number(item?.isUseIntegral)) chosen.assets.push(type)
  },
  14(chosen, { orderItemLst: [item] = [] }) {
    chosen.memberCouponId = item?.memberCouponIdLst?.[0]
  },
}

const readable = (call: MemberCall, key: string) => {
  const chosen = findPreOrder(call, key)
  return chosen.orderNo ? refuse('订单已提交，可在订单列表中查看', '501') : chosen
}

export interface Commit {
  confirmOrderKey: string
  orderItemLst?: { customerNote?: string }[]
  offlineMobile?: string
}

/** Turns a pre-order into an order, once. Coupons and assets are spent with it. */
export function commitPreOrder(call: MemberCall, { confirmOrderKey, orderItemLst, offlineMobile }: Commit): DemoOrder {
  const chosen = readable(call, confirmOrderKey)
  const described = describePreOrder(call, confirmOrderKey, chosen)
  if (chosen.deliveryType === 2 && !described.memberReceiveAddress) refuse('请选择收货地址')
  if (chosen.deliveryType === 2 && !described.isSupportReceiveAddress) refuse('当前收货地址不支持配送')
  if (chosen.deliveryType === 3 && !offlineMobile) refuse('自提预留手机号不能为空')

  const own = orderFieldsOf(described, orderItemLst?.[0]?.customerNote ?? '', offlineMobile)
  const order = addOrder(call, chosen.programme, chosen.lines, own)
  if (['store', 'cashierDesk'].includes(chosen.programme)) {
    order.store_id = sellerOf(call, chosen).id
  }
  // Confirmed and paid as the mall's own, so the member looks for it among those.
  if (chosen.programme === 'groupBuyingLevel') order.alsoIn = 'shop'
  order.memberCouponId = chosen.memberCouponId
  // A sum typed at a cashier desk names no goods.
  if (!chosen.lines.length) order.orderItemLst = chosen.exchange?.item && [chosen.exchange.item]
  chosen.orderNo = order.orderNo
  if (chosen.isFromCart) removeOrdered(call, chosen.lines, chosen.programme === 'store' ? 'storeCarts' : 'carts')
  const coupon = call.records.memberCoupons[chosen.memberCode]?.find(
    ({ id }) => String(id) === String(chosen.memberCouponId),
  )
  if (coupon) coupon.expireStatus = 3
  for (const { integralTypeId, useIntegral } of order.deductDetailLst ?? []) {
    const change = -Number(useIntegral)
    book(call.records, chosen.memberCode, `asset${integralTypeId}`, {
      tradeTypeName: '订单抵扣',
      tradeDesc: `订单 ${order.orderNo}`,
      change,
    })
  }
  if (!order.payAmount) setState(order, 2)
  return order
}

export const committed = (order: DemoOrder) => ({ orderNo: order.orderNo, isNeedPay: order.payAmount ? 1 : 0 })

type Step = 'get' | 'update' | 'commit'

const steps: Record<Step, (base: string) => Service> = {
  get: base =>
    service(
      `${base}/getConfirmOrder`,
      signedIn,
      (call, { confirmOrderKey }: Commit) =>
        describeSale(call, confirmOrderKey) ?? describePreOrder(call, confirmOrderKey, readable(call, confirmOrderKey)),
    ),
  update: base =>
    service(`${base}/updateConfirmOrder`, signedIn, (call, update: Update) => {
      if (updateSale(call, update)) return
      const chosen = readable(call, update.confirmOrderKey)
      const change = updates[update.updateType] ?? refuse('请求参数格式不正确')
      change(chosen, update)
    }),
  commit: base =>
    service(`${base}/commitConfirmOrder`, signedIn, (call, commit: Commit) => committed(commitPreOrder(call, commit))),
}

/** What each programme does with its pre-orders itself. The mall does the rest. */
const roads: [domain: string, base: string, ...steps: Step[]][] = [
  ['APP_MAIN_DOMAIN', 'mall-portal-api/api/member/order', 'get', 'update', 'commit'],
  ['STORE_MAIN_DOMAIN', 'api/order', 'get', 'update', 'commit'],
  ['DEALER_DOMAIN', 'plugin/dealer/api/order', 'get', 'update', 'commit'],
  ['LUCKLY_BUYING_DOMAIN', 'group/active', 'get', 'update', 'commit'],
  ['GROUP_BOOKING_ROLE_DOMAIN', 'plugin/group-booking-role/group/active', 'get', 'update', 'commit'],
  ['CASHIER_DESK_DOMAIN', 'plugin/cashier-desk/api/order', 'get', 'update'],
  ['INTEGRAL_SHOP_DOMAIN', 'plugin/integral-shop/api/order', 'get'],
  ['DOCTOR_STORE_DOMAIN', 'plugin/doctor-store/frontend/order', 'get', 'commit'],
  ['DISCOUNT_AREA_DOMAIN', 'plugin/discount-area/api/mine', 'commit'],
  ['GROUP_BOOKING_DOMAIN', 'plugin/group-booking/api/active', 'commit'],
  ['PERIODIZATION_DOMAIN', 'plugin/periodization/frontend/order', 'commit'],
  ['DISCOUNT_REWARD_DOMAIN', 'plugin/discount-reward/api/order', 'commit'],
]

const invoiceSettingItemLst: invoiceSetting[] = [
  { id: 1, invoiceType: 2, invoiceTypeDesc: '电子普通发票', isOpen: 1, taxRate: 3 },
  { id: 2, invoiceType: 1, invoiceTypeDesc: '普通发票', isOpen: 0, taxRate: 3 },
  { id: 3, invoiceType: 3, invoiceTypeDesc: '增值税专用发票', isOpen: 1, taxRate: 13 },
]

export const area: Area = {
  records: () => ({ preOrders: new Map() }),
  services: [
    ...begins.flatMap(([domain, path, programme, from]) =>
      inDomain(domain, [
        service(path, signedIn, (call, { orderForm, orderItemLst, extendInfo = '' }: Sale) => ({
          confirmOrderKey: addPreOrder(call, programme, linesOf(call, orderItemLst, from), {
            extendInfo,
            isFromCart: Number(orderForm) === 2,
          }),
        })),
      ]),
    ),
    ...inDomain('CASHIER_DESK_DOMAIN', [
      service(
        'plugin/cashier-desk/api/order/initConfirmOrder',
        signedIn,
        (call, { amount, store_id }: { amount: unknown; store_id?: unknown }) => {
          findShop(call, store_id)
          if (!/^\d+(\.\d{1,2})?$/.test(String(amount)) || !Number(amount)) refuse('请输入正确的金额')
          return {
            confirmOrderKey: addPreOrder(call, 'cashierDesk', [], { amount: Number(amount), storeId: store_id }),
          }
        },
      ),
    ]),
    ...roads.flatMap(([domain, base, ...names]) =>
      inDomain(
        domain,
        names.map(name => steps[name](base)),
      ),
    ),
    service('mall-portal-api/api/member/order/getOfflineAddress', signedIn, (call, { confirmOrderKey }: Commit) => {
      readable(call, confirmOrderKey)
      return pointsOf(call)
    }),
    service('mall-portal-api/api/member/order/getInvoiceSetting', signedIn, (call, { confirmOrderKey }: Commit) => {
      readable(call, confirmOrderKey)
      return { invoiceSettingItemLst, isAddTax: 0 }
    }),
    ...inDomain('VESKOR_DOMAIN', [
      service('plugin/veskor/frontend/order/updateOrderFreight', signedIn, (call, { confirmOrderKey }: Commit) => {
        readable(call, confirmOrderKey)
      }),
    ]),
  ],
}
