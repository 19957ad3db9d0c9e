import type { productGroup } from '@/types/goods'
import { type CatalogueGoods, cardOf, createCatalogue } from '../catalogue'
import { type Shelf, shelf } from '../catalogue/shelves'
import type { DemoRecords } from '../records'
import { type Area, anyone, service } from '../service'

declare module '../records' {
  interface DemoRecords {
    groups: productGroup[]
    goods: CatalogueGoods[]
    /** What programmes sell beside it, and no list of the mall has. */
    offers: CatalogueGoods[]
  }
}

/** Whatever the mall sells under that number, at the price of the shelf that it was found on. */
export const soldAs = (records: DemoRecords, id: unknown, from?: Shelf) =>
  [...(from ? shelf(records, from) : []), ...records.goods, ...records.offers].find(
    ({ productId }) => String(productId) === String(id),
  )

export const area: Area = {
  records: () => ({ ...createCatalogue(), offers: [] }),
  services: [
    service('mall-portal-api/api/product/getProductGroups', anyone, ({ records }) => records.groups),
    service(
      'mall-portal-api/api/component/product/getProductLstByIds',
      anyone,
      ({ records }, { productIdLst = [] }: { productIdLst: (number | string)[] }) => {
        const wanted = new Set(productIdLst.map(Number))
        return records.goods.filter(({ productId }) => wanted.has(productId)).map(cardOf)
      },
    ),
  ],
}
