import { cardOf } from '../catalogue'
import { type Area, inBase, inDomain, paged } from '../service'

const mine = inBase('plugin/discount-area/api/mine/')

export const area: Area = {
  ways: [{ on: 'buy', title: '活动专区', picture: 'gift', path: '/plugins/discount-area/activity-area/index' }],
  services: inDomain('DISCOUNT_AREA_DOMAIN', [
    mine('goods', call => ({
      ...paged(
        call.records.goods
          .slice(12, 52)
          .map(goods => ({ product: { ...cardOf(goods), id: goods.productId, name: goods.productName } })),
        call,
      ),
      activity_pic: '',
    })),
  ]),
}
