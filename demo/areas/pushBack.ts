import { timeText } from '../clock'
import { commissionsOf, earnEarlier, totals } from '../income/commissions'
import { type Area, anyone, inBase, inDomain, type MemberCall, paged, refuse, service } from '../service'

const code = 'push-n-back-1'
const awards = inBase(`plugin/${code}/api/awardRecord/`)

/** A commission stands for one customer's order. */
const recordsOf = (call: MemberCall, state?: unknown) =>
  commissionsOf(call, code, state).map(({ orderNo, line, award, createdTime, ...one }) => ({
    id: orderNo,
    order_no: orderNo,
    status: one.state,
    created_at: timeText(createdTime * 1000),
    updated_at: timeText((createdTime + 3600) * 1000),
    albumUrl: line.albumUrl,
    productName: line.productName,
    order_count: 1,
    award_amount: award,
  }))

const categories = [
  { id: 1, name: '热推', from: 4 },
  { id: 2, name: '新品', from: 20 },
  { id: 3, name: '居家', from: 36 },
]

export const area: Area = {
  ways: [
    {
      on: 'buy',
      title: '直推商品',
      describe: '推荐有返现',
      picture: 'megaphone',
      path: '/plugins/push-n-back-1/home/index',
    },
  ],
  earns: code,
  seed: records => earnEarlier(records, code, { counts: [5, 4, 12, 1], ratio: 8 }),
  services: inDomain('PUSH_N_BACK_1_DOMAIN', [
    service('plugin/push-n-back-1/api/category/getList', anyone, () =>
      categories.map(({ id, name }) => ({ id, name })),
    ),
    service(
      'plugin/push-n-back-1/api/goods/getList',
      anyone,
      (call, { cate_id, orderBy_type }: { cate_id: unknown; orderBy_type: unknown }) => {
        const { from } = categories.find(({ id }) => id === Number(cate_id)) ?? refuse('分类不存在')
        const key = Number(orderBy_type) > 2 ? 'salePrice' : 'orderSales'
        const direction = [0, -1, 1, -1, 1][Number(orderBy_type)] ?? 0
        const goods = call.records.goods.slice(from, from + 12).sort((a, b) => direction * (a[key] - b[key]))
        return paged(
          goods.map(({ productId: id, albumUrl, productName: name, salePrice }) => ({
            product: { id, albumUrl, name, salePrice },
          })),
          call,
        )
      },
    ),
    awards('getMember', ({ account, member }) => ({ ...member, created_at: timeText(account.joinedAt) })),
    awards('getAward', call => {
      const { estimate, waitSettle, settle, failSettle } = totals(call, code)
      return { estimate, dSettlement: waitSettle, ySettlement: settle, yInvalid: failSettle }
    }),
    awards('getList', (call, { status }: { status: number }) => paged(recordsOf(call, status), call)),
    awards('getRecommendList', call =>
      paged(
        call.records.goods.flatMap(({ productId, albumUrl, productName, salePrice }) => {
          const bought = commissionsOf(call, code).filter(({ line }) => line.productId === productId)
          if (!bought.length) return []
          return {
            product_id: productId,
            albumUrl,
            productName,
            setting_desc: '推 3 单返 1 单',
            award_amount: salePrice,
            order_count_desc: `已推 ${bought.length} 单`,
          }
        }),
        call,
      ),
    ),
    awards('getInfo', (call, { record_id }: { record_id: string }) => {
      const one = commissionsOf(call, code).find(({ orderNo }) => orderNo === record_id) ?? refuse('记录不存在')
      const { orderNo, buyer, createdTime } = one
      const member = { nickName: buyer?.nickName, id: buyer?.memberCode?.slice(1) }
      return paged([{ order_no: orderNo, member, created_at: timeText(createdTime * 1000) }], call)
    }),
  ]),
}
