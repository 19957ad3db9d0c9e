import { type Area, type Call, type MemberCall, paged, refuse, service, signedIn } from '../service'

declare module '../records' {
  interface DemoRecords {
    /** Ids of the goods that members keep, by member code, newest first. */
    favourites: Record<string, number[]>
    /** Goods that the mall no longer sells. */
    retired: number[]
  }
}

export const favouritesOf = ({ records, visitor }: Call) =>
  (visitor && records.favourites[visitor.member.memberCode]) || []

const change = (path: string, step: (kept: number[], productId: number) => number[]) =>
  service(
    `mall-portal-api/api/member/collect/${path}`,
    signedIn,
    (call: MemberCall, { productId }: { productId: number | string }) => {
      const { records, member } = call
      const goods = records.goods.find(one => one.productId === Number(productId)) ?? refuse('商品不存在')
      const others = favouritesOf(call).filter(id => id !== goods.productId)
      records.favourites[member.memberCode] = step(others, goods.productId)
    },
  )

export const area: Area = {
  records({ goods }) {
    const kept = goods.filter((_, index) => index % 9 === 2).map(({ productId }) => productId)
    // A goods that nothing else in the mall advertises.
    return { favourites: { M10001: kept, M10002: kept.slice(0, 3) }, retired: kept.slice(3, 4) }
  },
  services: [
    change('collectProduct', (kept, productId) => [productId, ...kept]),
    change('cancelCollect', kept => kept),
    service('mall-portal-api/api/member/collect/list', signedIn, call => {
      const rows = favouritesOf(call).flatMap(id => call.records.goods.filter(({ productId }) => productId === id))
      const shown = rows.map(({ productId, productName, albumUrl, salePrice }) => ({
        productId,
        productName,
        albumUrl,
        salePrice,
        publishStatus: call.records.retired.includes(productId) ? 1 : 0,
      }))
      return paged(shown, call)
    }),
  ],
}
