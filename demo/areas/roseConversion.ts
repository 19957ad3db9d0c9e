import type { CatalogueGoods } from '../catalogue'
import { type Area, inBase, inDomain, paged } from '../service'

const rose = inBase('plugin/rose-conversion/api/')
const rowOf = (product: CatalogueGoods) => ({ id: product.productId, product })

export const area: Area = {
  ways: [
    { on: 'buy', title: '会员批发', picture: 'gift', path: '/packCustom/rose-conversion/goods-list/index' },
    { on: 'buy', title: '玫瑰换购', picture: 'gift', path: '/packCustom/rose-conversion/exchange-list/index' },
  ],
  services: inDomain('ROSE_CONVERSION_DOMAIN', [
    rose('goods/index', call => paged(call.records.goods.slice(30, 54).map(rowOf), call)),
    rose('exchange/goods', call =>
      paged(
        call.records.goods.slice(60, 70).map(goods => ({
          ...rowOf(goods),
          conversion_num: Math.ceil(goods.salePrice / 10),
          integral: { name: call.records.platform.integralTypeList?.[0]?.name },
        })),
        call,
      ),
    ),
  ]),
}
