import { appValues } from '@/libs/appValues'

/** What a store has sold, by `extendInfo`, as its merchant reads it. */
const kinds: Record<string, { name: string; cover: string }> = {
  W_STORE_CARD_ORDER: { name: '次卡购买订单', cover: 'secondary-card' },
  W_STORE_CASHIER_ORDER: { name: '扫码收款订单', cover: 'cashier-order' },
  W_STORE_BLIND_BOX_ORDER_CREATE: { name: '盲盒活动发起订单', cover: 'blind-box' },
  W_STORE_BLIND_BOX_ORDER_OPEN: { name: '开启盲盒订单', cover: 'blind-box' },
  W_STORE_RECHARGE_ORDER: { name: '会员储值订单', cover: 'recharge' },
}

/** `isBuyers`: as its customer reads it. */
export function orderKindOf(extendInfo = '', isBuyers = false) {
  const kind = Object.hasOwn(kinds, extendInfo) ? kinds[extendInfo] : undefined
  const { name = '', cover } = kind ?? {}
  const own = isBuyers ? name.replace('收款', '付款') : name
  return {
    name: own,
    cover: cover && `${appValues.$STATIC_RESOURCE_DOMAIN}images/app/w-store/order-${cover}-cover.jpg`,
  }
}
