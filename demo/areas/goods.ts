import type { productGroup } from '@/types/goods'
import { type CatalogueGoods, cardOf, createCatalogue } from '../catalogue'
import { type Area, anyone, service } from '../service'

declare module '../records' {
  interface DemoRecords {
    groups: productGroup[]
    goods: CatalogueGoods[]
  }
}

export const area: Area = {
  records: createCatalogue,
  services: [
    service('mall-portal-api/api/product/getProductGroups', anyone, ({ records }) => records.groups),
    service(
      'mall-portal-api/api/component/product/getProductLstByIds',
      anyone,
      ({ records }, { productIdLst = [] }: { productIdLst: (number | string)[] }) =>
        records.goods.filter(({ productId }) => productIdLst.map(Number).includes(productId)).map(cardOf),
    ),
  ],
}
