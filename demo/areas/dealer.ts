import type { CatalogueGoods } from '../catalogue'
import { type Area, anyone, inDomain, service } from '../service'

declare module '../records' {
  interface DemoRecords {
    dealerGoods: { id: number; product: CatalogueGoods }[]
    dealerGifts: { id: number; name: string; url: string; activityPrice: number; sale_num: number }[]
  }
}

type Asked = { ids?: unknown[]; pageSize?: number }
const has = (ids: unknown[] | undefined, id: number) => ids?.map(String).includes(String(id))

export const area: Area = {
  records: ({ goods }) => ({
    dealerGoods: goods.slice(10, 18).map(product => ({ id: product.productId, product })),
    dealerGifts: goods.slice(60, 66).map(({ productName, albumUrl, salePrice }, index) => ({
      id: 800 + index,
      name: `${productName.split(' ')[0]}礼包`,
      url: albumUrl,
      activityPrice: salePrice * 3,
      sale_num: index * 47,
    })),
  }),
  services: inDomain('DEALER_DOMAIN', [
    service('plugin/dealer/api/goods/get-list-by-ids', anyone, ({ records }, { ids }: Asked) => ({
      list: records.dealerGoods.filter(({ id }) => has(ids, id)),
    })),
    service('plugin/dealer/api/gift/get-list-by-ids', anyone, ({ records }, { ids }: Asked) => ({
      list: records.dealerGifts.filter(({ id }) => has(ids, id)),
    })),
    service('plugin/dealer/api/gift/get-list', anyone, ({ records }, { pageSize = 20 }: Asked) => ({
      list: records.dealerGifts.slice(0, pageSize),
      total: records.dealerGifts.length,
      totalPage: 1,
    })),
  ]),
}
