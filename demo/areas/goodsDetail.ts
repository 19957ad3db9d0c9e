/*
 * Answers the goods pages of the mall and its programmes, which differ in domain, path and access
 * but share two steps: look the goods up or refuse, then shape it for whoever asks. A small
 * builder makes the plain services out of these steps. The others are written out because they add
 * a store, a dealer or a supplier from the shared records, or serve only the comments.
 */
import type { goodsDetail } from '@/types/goods'
import type { CatalogueGoods } from '../catalogue'
import type { Shelf } from '../catalogue/shelves'
import {
  type Access,
  type Area,
  anyone,
  type Call,
  inDomain,
  paged,
  refuse,
  type Service,
  service,
  signedIn,
} from '../service'
import { favouritesOf } from './favourite'
import { soldAs } from './goods'

type Asked = Record<string, number | string | undefined>

/**
 * Ids come as numbers or as text, so 12 has to match '12'.
 */
const same = (one: unknown, other: unknown) => String(one) === String(other)

/**
 * Refuses when nothing is found, so callers can use the result without a check. With `from`, that
 * shelf is searched first, and its price wins over the one in the mall.
 */
export const findGoods = ({ records }: Call, id: unknown, from?: Shelf): CatalogueGoods =>
  soldAs(records, id, from) ?? refuse('商品不存在或已下架')

/** A goods as its own page shows it to whoever asks. */
export function shownGoods(call: Call, goods: CatalogueGoods, own: Partial<goodsDetail> = {}): goodsDetail {
  // Takes the group ids out of the answer. What is passed as `own` is spread last and so replaces
  // fields of the same name.
  const { groupsId, subGroupsId, ...shown } = goods
  return {
    ...shown,
    commentLst: goods.commentLst.slice(0, 5),
    isCollect: favouritesOf(call).includes(goods.productId) ? 1 : 0,
    ...own,
  }
}

/** What a programme says beside the goods. */
type Beside = (call: Call, goods: CatalogueGoods) => object

/**
 * `key` is the name under which this path gets the id. With `beside`, the goods moves down into
 * `product` next to the extra fields; without it, the goods is the whole answer.
 */
const detail = (
  domain: string,
  path: string,
  key: string,
  access: Access<Call>,
  { beside, from }: { beside?: Beside; from?: Shelf } = {},
): Service[] =>
  inDomain(domain, [
    service(path, access, (call, asked: Asked) => {
      const goods = findGoods(call, asked[key], from)
      const product = shownGoods(call, goods)
      return beside ? { ...beside(call, goods), product } : product
    }),
  ])

const named: Beside = (_, { productName, decorationId }) => ({ productName, decorationId })

/**
 * Takes the first local store that lists the goods, and answers undefined when none does.
 */
const shopOf = ({ records }: Call, { productId }: CatalogueGoods) => {
  const shop = records.localStores.find(({ goods_list }) => goods_list.some(one => one.productId === productId))
  return shop && { id: shop.id, name: shop.name, logo: shop.logo_img, content: shop.content, score: shop.score }
}

export const area: Area = {
  services: [
    ...detail('APP_MAIN_DOMAIN', 'mall-portal-api/api/product/getItem', 'productId', anyone),
    ...detail(
      'CUSTOM_GROUP_BUYING_LEVEL_DOMAIN',
      'plugin/CustomGroupBuyingLevel/frontend/products/getItem',
      'productId',
      anyone,
    ),
    ...detail('DISCOUNT_AREA_DOMAIN', 'plugin/discount-area/api/mine/goodsDetail', 'product_id', signedIn, {
      from: 'discountArea',
    }),
    ...detail('DOCTOR_STORE_DOMAIN', 'plugin/doctor-store/frontend/product/getItem', 'productId', signedIn),
    ...detail('ROSE_CONVERSION_DOMAIN', 'plugin/rose-conversion/api/goods/detail', 'productId', anyone, {
      beside: named,
      from: 'wholesale',
    }),
    ...inDomain('STORE_MAIN_DOMAIN', [
      service('api/goods/detail', anyone, (call, { productId }: Asked) => {
        const goods = findGoods(call, productId)
        return shownGoods(call, goods, { store: shopOf(call, goods) })
      }),
      service('api/poster/goods', signedIn, (call, { productId }: Asked) => {
        const goods = findGoods(call, productId)
        // A goods that no local store lists still gets its poster, with store name and logo
        // undefined.
        const { name, logo } = shopOf(call, goods) ?? {}
        const { albumUrl, productName, salePrice, activityPrice, costPrice } = goods
        const { icon: memberIcon, nickName } = call.member
        const facts = { albumUrl, productName, salePrice, activityPrice, costPrice, memberIcon, nickName }
        return { data: { ...facts, storeName: name, storeLogo: logo } }
      }),
    ]),
    ...inDomain('DEALER_DOMAIN', [
      service('plugin/dealer/api/goods/goods-detail', anyone, (call, { goods_id }: Asked) => {
        const { product } = call.records.dealerGoods.find(({ id }) => same(id, goods_id)) ?? refuse('商品不存在')
        // Anyone may ask, so there may be no visitor, and then no dealer is named.
        const dealer = call.visitor && { name: call.visitor.member.nickName }
        return { ...named(call, product), product: shownGoods(call, product), pv: 10, dealer }
      }),
    ]),
    ...inDomain('SUPPLIERS_MAIN_DOMAIN', [
      service('plugin/suppliers/api/supplier/goods', anyone, (call, { id }: Asked) => {
        // Reads the group from the goods itself, because shownGoods leaves it out. The supplier is
        // matched by name, not by id: its category has to be called the same as the group.
        const { groupsId } = findGoods(call, id)
        const group = call.records.groups.find(one => one.id === groupsId)
        return { supplier: call.records.suppliers.find(({ category }) => category?.name === group?.name) }
      }),
    ]),
    service('mall-portal-api/api/comment/list', anyone, (call, { productId }: Asked) =>
      paged(findGoods(call, productId).commentLst, call),
    ),
  ],
}
