import type { CatalogueGoods } from './index'

/** What a programme sells without a parcel, such as a course. No list of the mall has it. */
export interface Offer {
  productId: number
  name: string
  subTitle: string
  picture: string
  price: number
}

/** What a local store sells has the store's own number, and so its own place in carts and among favourites. */
export const atStore = (goods: CatalogueGoods): CatalogueGoods => {
  const productId = goods.productId + 50_000
  return { ...goods, id: productId, productId }
}

/** In the form in which the mall sells everything. */
export const offered = ({ productId, name, subTitle, picture, price }: Offer): CatalogueGoods => ({
  id: productId,
  productId,
  groupsId: 0,
  subGroupsId: 0,
  productName: name,
  subTitle,
  albumUrl: picture,
  imageUrlLst: [picture],
  videoUrl: '',
  salePrice: price,
  activityPrice: price,
  costPrice: '',
  orderSales: 0,
  productLabelLst: [],
  stock: 9999,
  specsType: 1,
  productSpecsTreeLst: [],
  skuStockLst: [{ id: productId * 1000, stock: 9999, spData: '', albumUrl: picture, salePrice: price, costPrice: '' }],
  productType: 2,
  isCrossBorder: 0,
  isSupplier: 0,
  isQuota: 0,
  baseQuota: 1,
  surplusQuota: -1,
  limitWay: 0,
  memberQuota: 0,
  decorationId: '',
  productAttributeLst: [],
  productServeLst: [],
  commentLst: [],
  productDetailHtml: `<h3>${name}</h3><p>${subTitle}</p>`,
  isCollect: 0,
})
