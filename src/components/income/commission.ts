import type { commissionInfo, commissionRecord, storeOrderItem } from '@/types/income'
import type { orderItem } from '@/types/order'

/** By place: a commission's state less one. */
export const commissionTabs = ['预计佣金', '待结算佣金', '已结算佣金', '失效佣金']

export const commissionTotals = (info?: commissionInfo | null) => [
  { label: '预计佣金(元)', value: info?.estimate, isLarge: true },
  { label: '待结算佣金(元)', value: info?.waitSettle, isLarge: true },
  { label: '已结算佣金(元)', value: info?.settle, isLarge: true },
  { label: '失效佣金(元)', value: info?.failSettle, isLarge: true },
]

const fromStore = (item: storeOrderItem, index: number): orderItem => ({
  orderItemId: index,
  productId: 0,
  productName: item.goods_name,
  albumUrl: item.album_url,
  buyNum: item.buy_num,
  specsType: item.specsType ?? 1,
  spData: item.spData ?? '',
  activityPrice: item.pay_amount,
  salePrice: item.sale_price ?? '',
  costPrice: item.promotion_amount ?? '',
})

/** Of region agents, who also earn on what is paid at a cashier's desk. */
const fromRegion = (item: orderItem, isPayment: boolean): orderItem => ({
  ...item,
  specsType: item.spData ? 2 : 1,
  costPrice: '',
  ...(isPayment && { activityPrice: item.payAmount ?? '', salePrice: '' }),
})

/** The goods that a commission was earned on, wherever its programme puts them. */
export function goodsOf({ orders_list, order_item_detail: detail, app_code }: commissionRecord): orderItem[] {
  if (Array.isArray(orders_list)) return orders_list.map(fromStore)
  if (!detail || Array.isArray(detail)) return detail ?? []
  if ('orderItemList' in detail) return [detail.orderItemList ?? []].flat()
  return 'productName' in detail ? [fromRegion(detail, app_code === 'cashier-desk')] : []
}
