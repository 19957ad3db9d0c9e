import { campaigns } from '@/components/campaign/campaigns'
import { appValues } from '@/libs/appValues'

interface Kind {
  name: string
  cover: string
}

/** What a store has sold, by `extendInfo`, as its merchant reads it. */
const kinds = new Map<string, Kind>([
  ['W_STORE_CASHIER_ORDER', { name: '扫码收款订单', cover: 'cashier-order' }],
  ['W_STORE_RECHARGE_ORDER', { name: '会员储值订单', cover: 'recharge' }],
  ...campaigns.flatMap(({ name: cover, orders = {} }) =>
    Object.entries(orders).map(([kind, name]): [string, Kind] => [kind, { name, cover }]),
  ),
])

/** `isBuyers`: as its customer reads it. */
export function orderKindOf(extendInfo = '', isBuyers = false) {
  const { name = '', cover } = kinds.get(extendInfo) ?? {}
  const own = isBuyers ? name.replace('收款', '付款') : name
  return {
    name: own,
    cover: cover && `${appValues.$STATIC_RESOURCE_DOMAIN}images/app/w-store/order-${cover}-cover.jpg`,
  }
}
