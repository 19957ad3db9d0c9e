import type { CatalogueGoods } from '../catalogue'
import { photo } from '../pictures/photo'
import { type Area, anyone, type Call, inDomain, type MemberCall, paged, refuse, service, signedIn } from '../service'

/** A shop around the corner, as members see it. */
export interface LocalStore {
  id: number
  name: string
  content: string
  address: string
  logo_img: string
  service_list: string[]
  score: number
  sales_total: number
  latitude: number
  longitude: number
  goods_list: CatalogueGoods[]
}

declare module '../records' {
  interface DemoRecords {
    localStores: LocalStore[]
    /** Who hands out goods and takes money at a local store: its id by member code. */
    clerks: Record<string, number>
  }
}

/** The local store at whose counter a member stands. */
export const counterOf = ({ records, member }: MemberCall) =>
  records.localStores.find(({ id }) => id === records.clerks[member.memberCode])

const store = (id: number, name: string, own: Partial<LocalStore>): LocalStore => ({
  id,
  name,
  content: '',
  address: '杭州市拱墅区武林街道',
  logo_img: photo('shop', 'lemon', 'face'),
  service_list: ['到店自提', '支持退换'],
  score: 4.8,
  sales_total: 860,
  latitude: 30.2741,
  longitude: 120.1551,
  goods_list: [],
  ...own,
})

export const area: Area = {
  records: ({ goods }) => ({
    clerks: { M10002: 501 },
    localStores: [
      store(501, '周记暖食铺', {
        content: '热汤热面，凌晨还亮着灯',
        address: '环城北路318号一楼',
        sales_total: 12680,
        goods_list: goods.slice(50, 56),
      }),
      store(502, '小满花植', {
        content: '鲜花绿植，当日送达',
        address: '体育场路 12 号',
        logo_img: photo('plant', 'mint', 'face'),
        service_list: ['同城配送'],
        score: 5,
        latitude: 30.28,
        longitude: 120.17,
        goods_list: goods.slice(80, 84),
      }),
      store(503, '拾光咖啡武林店', {
        content: '手冲与特调',
        logo_img: photo('coffee', 'cream', 'face'),
        score: 4.6,
        latitude: 30.262,
        longitude: 120.142,
      }),
    ],
  }),
  services: [
    ...inDomain('CASHIER_DESK_DOMAIN', [
      service('plugin/cashier-desk/api/store/detail', signedIn, ({ records }, { store_id }: { store_id?: unknown }) => {
        const { logo_img, name } =
          records.localStores.find(({ id }) => String(id) === String(store_id)) ?? refuse('门店不存在')
        return { logo: logo_img, name }
      }),
    ]),
    ...inDomain('STORE_MAIN_DOMAIN', [
      service('api/store/store-ids', anyone, (call, { ids = [], ...from }: Place & { ids?: unknown[] }) => ({
        list: nearTo(call, from).filter(({ id }) => ids.map(String).includes(String(id))),
      })),
      service('api/store/index', anyone, (call, from: Place) => paged(nearTo(call, from), call)),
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

/** The stores with how far they are, in km, nearest first. */
export function nearTo({ records }: Call, { lat, lng }: Place) {
  const distanceTo = ({ latitude, longitude }: LocalStore) => {
    const north = (Number(lat) - latitude) * 111
    const east = (Number(lng) - longitude) * 111 * Math.cos((latitude * Math.PI) / 180)
    return Math.round(Math.hypot(north, east) * 10) / 10
  }
  return records.localStores
    .map(one => ({ ...one, distance: lat && lng ? distanceTo(one) : 0 }))
    .toSorted((a, b) => a.distance - b.distance)
}
