import type { CatalogueGoods } from '../catalogue'
import { offered } from '../catalogue/offer'
import { photo } from '../pictures/photo'
import type { DemoRecords } from '../records'
import { type Area, type Call, type MemberCall, paged, refuse, service, signedIn } from '../service'
import { soldAs } from './goods'

declare module '../records' {
  interface DemoRecords {
    /** Ids of the goods that members keep, by member code, newest first. */
    favourites: Record<string, number[]>
    /** What the mall no longer sells. Only whoever has kept it still sees it. */
    retired: CatalogueGoods[]
  }
}

export const favouritesOf = ({ records, visitor }: Call) =>
  (visitor && records.favourites[visitor.member.memberCode]) || []

const isRetired = ({ retired }: DemoRecords, id: number) => retired.some(({ productId }) => productId === id)
const findKept = (records: DemoRecords, id: unknown) =>
  soldAs(records, id) ?? records.retired.find(({ productId }) => productId === Number(id))

const change = (path: string, step: (kept: number[], productId: number) => number[]) =>
  service(
    `mall-portal-api/api/member/collect/${path}`,
    signedIn,
    (call: MemberCall, { productId }: { productId: number | string }) => {
      const { records, member } = call
      const goods = findKept(records, productId) ?? refuse('商品不存在')
      const others = favouritesOf(call).filter(id => id !== goods.productId)
      records.favourites[member.memberCode] = step(others, goods.productId)
    },
  )

export const area: Area = {
  records({ goods }) {
    const kept = goods.filter((_, index) => index % 9 === 2).map(({ productId }) => productId)
    const old = offered({
      productId: 999,
      name: '桌面留声机 首版',
      subTitle: '已停产',
      picture: photo('radio', 'cream', 'stand'),
      price: 468,
    })
    return {
      favourites: { M10001: kept.toSpliced(3, 0, old.productId), M10002: kept.slice(0, 3) },
      retired: [old],
    }
  },
  services: [
    change('collectProduct', (kept, productId) => [productId, ...kept]),
    change('cancelCollect', kept => kept),
    service('mall-portal-api/api/member/collect/list', signedIn, call => {
      const { records } = call
      const atStores = new Set(records.localStores.flatMap(({ goods_list }) => goods_list))
      const rows = favouritesOf(call).flatMap(id => findKept(records, id) ?? [])
      const shown = rows.map(goods => ({
        productId: goods.productId,
        productName: goods.productName,
        albumUrl: goods.albumUrl,
        salePrice: goods.salePrice,
        publishStatus: isRetired(records, goods.productId) ? 1 : 0,
        appCode: atStores.has(goods) ? 'o2o-store' : '',
      }))
      return paged(shown, call)
    }),
  ],
}
