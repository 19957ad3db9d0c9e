import type { skuStock } from '@/types/goods'
import type { orderData, orderItem } from '@/types/order'
import type { CatalogueGoods } from '../catalogue'
import { timeText } from '../clock'
import { exact } from '../sums'
import type { DemoProgramme } from './programmes'
import { type DemoOrder, describe } from './states'

/** So many pieces of a goods, in one of its variants. */
export interface OrderLine {
  goods: CatalogueGoods
  sku?: skuStock
  buyNum: number
}

export const lineOf = ({ goods, sku, buyNum }: OrderLine, orderItemId: number): orderItem => ({
  orderItemId,
  productId: goods.productId,
  productSkuId: sku?.id,
  productName: goods.productName,
  subTitle: goods.subTitle,
  albumUrl: sku?.albumUrl || goods.albumUrl,
  buyNum,
  specsType: goods.specsType,
  spData: sku?.spData ?? '',
  activityPrice: sku?.salePrice ?? goods.salePrice,
  salePrice: sku?.salePrice ?? goods.salePrice,
  costPrice: sku?.costPrice ?? goods.costPrice,
  rightStatus: 1,
})

const deliveries: Record<number, string> = { 1: '无需配送', 2: '快递配送', 3: '到店自提' }

/** How the goods reach the member: 1 not at all, 2 by parcel, 3 picked up. */
export const delivered = (deliveryType: number) => ({ deliveryType, deliveryTypeStr: deliveries[deliveryType] })

export const deliveryOf = (lines: OrderLine[]) => (lines.some(({ goods }) => goods.productType === 1) ? 2 : 1)

/** Parcels of small orders cost something. */
export const freightOf = (deliveryType: number, productAmount: number) =>
  deliveryType === 2 && productAmount < 59 ? 8 : 0

const ownOf: Partial<Record<DemoProgramme, Omit<orderData, 'id' | 'orderNo' | 'orderFlow'>>> = {
  store: { store_id: 501 },
  cashierDesk: {
    store_id: 501,
    deliveryType: 1,
    deliveryTypeStr: '到店付款',
  },
}

/** A new order, still to be paid. */
export function orderOf(programme: DemoProgramme, id: number, lines: OrderLine[], createdAt: number) {
  const orderItemLst = lines.map((line, index) => lineOf(line, id * 10 + index))
  const sum = exact(orderItemLst.reduce((sum, line) => sum + Number(line.activityPrice) * line.buyNum, 0))
  const order: DemoOrder = {
    programme,
    id,
    orderNo: `2026${String(id).padStart(10, '0')}`,
    orderType: 1,
    orderFlow: { stateValue: 1, stateDesc: '' },
    orderItemLst,
    productAmount: sum,
    promotionAmount: 0,
    integralAmount: 0,
    freightAmount: 0,
    totalAmount: sum,
    payAmount: sum,
    ...delivered(deliveryOf(lines)),
    createdAt,
    createdTimeStr: timeText(createdAt),
    ...ownOf[programme],
  }
  describe(order, 1)
  return order
}
