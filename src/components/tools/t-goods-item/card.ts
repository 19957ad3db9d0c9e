import { $vFN } from '@/libs/facade'
import { listOf } from '@/libs/utils/values'
import type { goodsItem } from '@/types/goods'

/** What a card shows of a goods. The reference is the price that the goods' own is compared with. */
export const goodsCard = (goods: goodsItem, reference?: goodsItem['costPrice']) => ({
  name: goods.productName,
  goodsId: goods.productId,
  image: goods.albumUrl,
  sale: goods.orderSales,
  label: listOf(goods.productLabelLst).map(({ labelName }) => ({ name: labelName })),
  price: goods.salePrice,
  originalPrice: $vFN.Tools.getOriginalPrice(goods.activityPrice, goods.salePrice, reference),
  appCode: goods.appCode,
})
