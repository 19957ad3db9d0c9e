import type { productAttribute, productBrand } from '@/types/goods'
import { type CatalogueGoods, cardOf, labels } from '../catalogue'
import { type Area, anyone, paged, service } from '../service'

/** What lists of goods are narrowed and ordered by. */
export interface Search {
  groupsId?: number | string
  subGroupsId?: number | string
  attributeValueIdLst?: (number | string)[]
  brandIdLst?: (number | string)[]
  minPrice?: number
  maxPrice?: number
  productName?: string
  labelId?: number | string
  /** 0 as the mall lays them out, 1 sales, 2 newest, 3 price. */
  sortColumn?: number
  /** 1 downward, 2 upward. */
  sortRule?: number
}

const brands: productBrand[] = ['拾光严选', '山野集', '云朵日和', '南岸工坊', '小满家'].map((name, index) => ({
  id: index + 1,
  name,
}))
const brandOf = ({ groupsId, subGroupsId }: CatalogueGoods) => brands[(groupsId + subGroupsId) % brands.length]?.id

/** The attributes that have more than one value among all goods. */
function attributesOf(goods: CatalogueGoods[]): productAttribute[] {
  const values = new Map<string, Set<string>>()
  for (const { attributeName, attributeValue } of goods.flatMap(({ productAttributeLst }) => productAttributeLst)) {
    values.set(attributeName, (values.get(attributeName) ?? new Set()).add(attributeValue))
  }
  return [...values]
    .filter(([, texts]) => texts.size > 1)
    .map(([name, texts], index) => ({
      id: index + 1,
      name,
      attributeValueLst: [...texts].map((attributeValue, at) => ({ id: (index + 1) * 100 + at, attributeValue })),
    }))
}

const sortKeys: Record<number, (goods: CatalogueGoods) => number> = {
  1: goods => goods.orderSales,
  2: goods => goods.productId,
  3: goods => goods.salePrice,
}

export function search(goods: CatalogueGoods[], wanted: Search) {
  const has = (ids: (number | string)[] | undefined, id: unknown) =>
    !ids?.length || ids.map(String).includes(String(id))
  const texts = attributesOf(goods)
    .flatMap(({ attributeValueLst = [] }) => attributeValueLst)
    .filter(({ id }) => wanted.attributeValueIdLst?.map(String).includes(String(id)))
    .map(({ attributeValue }) => attributeValue)
  const words = (wanted.productName ?? '').trim().toLowerCase()

  const found = goods.filter(
    one =>
      has(wanted.groupsId ? [wanted.groupsId] : [], one.groupsId) &&
      has(wanted.subGroupsId ? [wanted.subGroupsId] : [], one.subGroupsId) &&
      has(wanted.brandIdLst, brandOf(one)) &&
      (!texts.length || one.productAttributeLst.some(({ attributeValue }) => texts.includes(attributeValue))) &&
      one.salePrice >= (wanted.minPrice ?? 0) &&
      one.salePrice <= (wanted.maxPrice ?? Number.POSITIVE_INFINITY) &&
      one.productName.toLowerCase().includes(words) &&
      (!wanted.labelId ||
        one.productLabelLst?.some(({ labelName }) => labelName === labels[Number(wanted.labelId) - 1])),
  )
  const key = sortKeys[Number(wanted.sortColumn)]
  const direction = Number(wanted.sortRule) === 2 ? 1 : -1
  return key ? found.toSorted((a, b) => direction * (key(a) - key(b))) : found
}

export const area: Area = {
  services: [
    service('mall-portal-api/api/product/getProductLst', anyone, (call, wanted: Search) => {
      const { list, ...page } = paged(search(call.records.goods, wanted), call)
      return { ...page, list: list.map(cardOf) }
    }),
    service('mall-portal-api/api/product/getProductBrand', anyone, () => brands),
    service('mall-portal-api/api/product/getProductAttribute', anyone, ({ records }) => attributesOf(records.goods)),
  ],
}
