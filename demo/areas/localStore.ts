import { type CatalogueGoods, cardOf } from '../catalogue'
import { atStore } from '../catalogue/offer'
import { photo, type Tone } from '../pictures/photo'
import type { Thing } from '../pictures/things'
import type { DemoRecords } from '../records'
import { type Area, anyone, type Call, inDomain, type MemberCall, paged, refuse, service, signedIn } from '../service'
import { collectCoupon } from './coupon'
import { firstStore, type Store } from './store'

/** What local stores are sorted by. */
const storeCategories = ['美食烘焙', '鲜花家居', '咖啡茶饮', '水果生鲜', '运动户外', '亲子', '数码', '美妆洗护'].map(
  (name, index) => ({ id: index + 1, name }),
)

/** A shop around the corner, as members see it. */
export interface LocalStore {
  id: number
  name: string
  /** Of `storeCategories`. */
  category_id: number
  content: string
  address: string
  mobile: string
  logo_img: string
  bg: string
  thumb_list: string[]
  announcement: string
  service_list: string[]
  score: number
  sales_total: number
  latitude: number
  longitude: number
  /** 1 open, 2 resting. */
  operate_status: number
  /** Its hours, as JSON text. */
  operate_list: string
  goods_list: CatalogueGoods[]
}

declare module '../records' {
  interface DemoRecords {
    localStores: LocalStore[]
    /** Who hands out goods and takes money at a local store: its id by member code. */
    clerks: Record<string, number>
    /** Whose local stores they are, by member code. */
    shopkeepers: Record<string, number>
  }
}

/** The local store at whose counter a member stands. */
export const counterOf = ({ records, member }: MemberCall) =>
  records.localStores.find(({ id }) => id === records.clerks[member.memberCode])

/** The member's own local store. */
export const shopOf = ({ records, member }: Pick<MemberCall, 'records' | 'member'>) =>
  records.localStores.find(({ id }) => id === records.shopkeepers[member.memberCode])

/** What whoever runs a local store is called now. */
export const keeperOf = ({ accounts, shopkeepers }: DemoRecords, store?: LocalStore) =>
  accounts.find(({ member }) => shopkeepers[member.memberCode] === store?.id)?.member.nickName

export const findShop = ({ records }: Call, id: unknown) =>
  records.localStores.find(one => String(one.id) === String(id)) ?? refuse('门店不存在')

/** What the owner says of a shop in the store's own app: there and here it is the same one. */
export const asLocal = ({
  name,
  icon = '',
  mobile = '',
  operateList,
  locationAddress = '',
  locationName,
  lat,
  lng,
}: Store) => ({
  name,
  logo_img: icon,
  mobile,
  ...(operateList && { operate_list: operateList }),
  address: `${locationAddress.replace(/^.+?省.+?市.+?[区县市]/, '')} ${locationName ?? ''}`.trim(),
  latitude: Number(lat),
  longitude: Number(lng),
})

/** The number of a new shop, with or without an app of its own. */
export const nextShop = ({ stores, localStores }: DemoRecords) =>
  1 + Math.max(...stores.map(({ storeId }) => storeId), ...localStores.map(({ id }) => id))

const hours = JSON.stringify([
  { weekList: [0, 1, 2, 3, 4], timeArr: [{ begin: '09:00', end: '21:00' }] },
  { weekList: [5, 6], timeArr: [{ begin: '10:00', end: '22:00' }] },
])

export function newShop(
  id: number,
  name: string,
  [picture, tone]: [Thing, Tone],
  goods_list: CatalogueGoods[],
  own: Partial<LocalStore>,
): LocalStore {
  return {
    id,
    name,
    category_id: 1,
    content: '',
    address: '武林街道',
    mobile: `1380057${String(id).padStart(4, '0')}`,
    logo_img: photo(picture, tone, 'face'),
    bg: photo(picture, tone, 'pair'),
    thumb_list: (['front', 'pair', 'near', 'stand'] as const).map(look => photo(picture, tone, look)),
    announcement: '',
    service_list: ['到店自提', '支持退换'],
    score: 4.8,
    sales_total: goods_list.reduce((sum, { orderSales }) => sum + orderSales, 0),
    latitude: 30.2741,
    longitude: 120.1551,
    operate_status: 1,
    operate_list: hours,
    goods_list,
    ...own,
  }
}

function seeded({ goods }: Pick<DemoRecords, 'goods'>) {
  const of = (...groups: number[]) =>
    goods.filter(({ groupsId, subGroupsId }) => groups.includes(groupsId) || groups.includes(subGroupsId)).map(atStore)
  return [
    newShop(501, '', ['shop', 'lemon'], of(7, 805, 806), {
      ...asLocal(firstStore()),
      content: '热汤热面，来了就是一碗',
      announcement: '每晚八点后，当日面包第二件半价',
    }),
    newShop(502, '小满花植', ['plant', 'mint'], of(1004, 1005, 1006), {
      category_id: 2,
      content: '鲜花绿植，当日送达',
      address: '体育场路 12 号',
      service_list: ['同城配送'],
      score: 5,
      latitude: 30.28,
      longitude: 120.17,
    }),
    newShop(503, '拾光咖啡武林店', ['coffee', 'cream'], of(801, 802, 803), {
      category_id: 3,
      content: '手冲与特调',
      address: '武林路 88 号',
      score: 4.6,
      latitude: 30.262,
      longitude: 120.142,
    }),
    newShop(504, '果然鲜水果行', ['strawberry', 'peach'], of(6), {
      category_id: 4,
      content: '产地直采，坏果包赔',
      address: '文晖路 205 号',
      service_list: ['同城配送', '坏果包赔'],
      score: 4.9,
      latitude: 30.291,
      longitude: 120.163,
    }),
    newShop(505, '跃动运动馆', ['basketball', 'sky'], of(13), {
      category_id: 5,
      content: '球拍穿线，立等可取',
      address: '体育场路 210 号',
      latitude: 30.268,
      longitude: 120.166,
    }),
    newShop(506, '抱抱熊亲子屋', ['teddy', 'peach'], of(12), {
      category_id: 6,
      content: '陪孩子慢慢长大',
      address: '凤起路 66 号',
      score: 4.7,
      latitude: 30.259,
      longitude: 120.171,
    }),
    newShop(507, '回声数码', ['headphones', 'sky'], of(9), {
      category_id: 7,
      content: '试听试用，先体验再买',
      address: '文三路 398 号',
      service_list: ['全国联保', '到店自提'],
      score: 4.5,
      latitude: 30.279,
      longitude: 120.131,
      operate_status: 2,
    }),
    newShop(508, '青禾洗护集合店', ['lotion', 'mint'], of(4), {
      category_id: 8,
      content: '温和配方，到店试用',
      address: '延安路 521 号',
      latitude: 30.265,
      longitude: 120.159,
    }),
  ]
}

/** A store's own page. */
const shown = ({ logo_img, goods_list: _, operate_status, category_id, ...store }: LocalStore) => ({
  ...store,
  logo: logo_img,
  customer: store.mobile,
  category: storeCategories.find(({ id }) => id === category_id)?.name,
  operate_status_show: operate_status === 1 ? '营业中' : '休息中',
})

const rowOf = ({ subTitle, specsType, ...goods }: CatalogueGoods) => ({
  ...cardOf(goods as CatalogueGoods),
  subTitle,
  specsType,
})

interface Wanted extends Named {
  groupsId?: unknown
  subGroupsId?: unknown
  sortColumn?: number
  sortRule?: number
}

interface Named {
  store_id?: unknown
}

const fits = (wanted: unknown, id: number) => !wanted || String(wanted) === String(id)

const orders: Record<number, (a: CatalogueGoods, b: CatalogueGoods) => number> = {
  1: (a, b) => b.orderSales - a.orderSales,
  2: (a, b) => b.productId - a.productId,
  3: (a, b) => b.activityPrice - a.activityPrice,
}

function goodsFor(call: Call, { store_id, groupsId, subGroupsId, sortColumn, sortRule }: Wanted) {
  const all = findShop(call, store_id).goods_list.filter(
    one => fits(groupsId, one.groupsId) && fits(subGroupsId, one.subGroupsId),
  )
  const order = orders[Number(sortColumn)]
  const sorted = order ? all.toSorted(order) : all
  return Number(sortRule) === 2 ? sorted.toReversed() : sorted
}

const withWord = (goods: CatalogueGoods[], word = '') =>
  goods.filter(({ productName }) => productName.includes(word)).map(rowOf)

interface Search extends Place {
  category_id?: unknown
  key_word?: string
}

export const area: Area = {
  ways: [
    { on: 'home', title: '附近好店', describe: '逛逛身边的门店', picture: 'shop', path: '/packStore/storeList/index' },
  ],
  records: others => ({
    clerks: { M10002: 501 },
    shopkeepers: { M10002: 501 },
    localStores: seeded(others),
  }),
  seed({ offers, localStores }) {
    offers.push(...localStores.flatMap(({ goods_list }) => goods_list))
  },
  services: [
    ...inDomain('CASHIER_DESK_DOMAIN', [
      service('plugin/cashier-desk/api/store/detail', signedIn, (call, { store_id }: Named) => {
        const { logo_img, name } = findShop(call, store_id)
        return { logo: logo_img, name }
      }),
    ]),
    ...inDomain('STORE_MAIN_DOMAIN', [
      service('api/store/store-ids', anyone, (call, { ids = [], ...from }: Place & { ids?: unknown[] }) => ({
        list: nearTo(call, from).filter(({ id }) => ids.map(String).includes(String(id))),
      })),
      service('api/store/index', anyone, (call, from: Place) => paged(nearTo(call, from), call)),
      service('api/index/store', anyone, (call, { category_id, key_word = '', ...from }: Search) =>
        paged(
          nearTo(call, from).filter(one => fits(category_id, one.category_id) && one.name.includes(key_word)),
          call,
        ),
      ),
      service('api/store/category', anyone, () => ({ list: storeCategories })),
      service('api/store/detail', anyone, (call, { store_id }: Named) => shown(findShop(call, store_id))),
      service('api/goods/groups', anyone, (call, { store_id }: Named) => {
        const { goods_list } = findShop(call, store_id)
        return call.records.groups
          .filter(({ id }) => goods_list.some(({ groupsId }) => groupsId === id))
          .map(({ id, name, children = [] }) => ({
            id,
            name,
            children: children.filter(child => goods_list.some(({ subGroupsId }) => subGroupsId === child.id)),
          }))
      }),
      service('api/store/goods', anyone, (call, wanted: Wanted) => paged(goodsFor(call, wanted).map(rowOf), call)),
      service('api/store/platform', anyone, (call, { store_id }: Named) => {
        const from = (findShop(call, store_id).id % 10) * 8
        return paged(
          call.records.goods.slice(from, from + 8).map(one => ({ goods: { id: one.productId, ...cardOf(one) } })),
          call,
        )
      }),
      service('api/goods/search', anyone, (call, { storeId, goods_name }: { storeId?: unknown; goods_name?: string }) =>
        paged(withWord(findShop(call, storeId).goods_list, goods_name), call),
      ),
      service('api/goods/index', anyone, (call, { store_id, productName }: Named & { productName?: string }) => {
        const stores = store_id ? [findShop(call, store_id)] : call.records.localStores
        return paged(
          withWord(
            stores.flatMap(({ goods_list }) => goods_list),
            productName,
          ),
          call,
        )
      }),
      service('api/store/coupon', anyone, ({ records }) => records.coupons.filter(({ id }) => [1, 3, 4].includes(id))),
      service('api/member/collectCoupon', signedIn, collectCoupon),
      service('api/goods/goods-ids', anyone, ({ records }, { productIdLst = [] }: { productIdLst?: unknown[] }) =>
        records.localStores
          .flatMap(({ goods_list }) => goods_list)
          .filter(({ productId }) => productIdLst.map(String).includes(String(productId))),
      ),
    ]),
  ],
}

interface Place {
  lat?: number | string
  lng?: number | string
}

const town = { latitude: 30.272, longitude: 120.158 }
const isInTown = ({ latitude, longitude }: typeof town) =>
  Math.hypot(latitude - town.latitude, longitude - town.longitude) < 1

/** The stores with how far they are, in km, nearest first. */
function nearTo({ records }: Call, { lat, lng }: Place) {
  const visitor = { latitude: Number(lat), longitude: Number(lng) }
  const distanceTo = ({ latitude, longitude }: LocalStore) => {
    // Whoever asks from another town finds the demo's own stores around them all the same.
    const from = isInTown({ latitude, longitude }) && !isInTown(visitor) ? town : visitor
    const north = (from.latitude - latitude) * 111
    const east = (from.longitude - longitude) * 111 * Math.cos((latitude * Math.PI) / 180)
    return Math.round(Math.hypot(north, east) * 10) / 10
  }
  return records.localStores
    .map(one => ({
      ...one,
      goods_list: one.goods_list.slice(0, 8).map(rowOf),
      distance: lat && lng ? distanceTo(one) : 0,
    }))
    .toSorted((a, b) => a.distance - b.distance)
}
