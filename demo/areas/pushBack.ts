import { commissionsOf, earnEarlier, totals } from '../income/commissions'
import { type Area, inBase, inDomain, type MemberCall, paged, refuse } from '../service'

const code = 'push-n-back-1'
const awards = inBase(`plugin/${code}/api/awardRecord/`)
const dateText = (seconds: number) => new Date(seconds * 1000).toLocaleString('sv-SE')

/** A commission stands for one customer's order. */
const recordsOf = (call: MemberCall, state?: unknown) =>
  commissionsOf(call, code, state).map(({ orderNo, line, award, createdTime, ...one }) => ({
    id: orderNo,
    order_no: orderNo,
    status: one.state,
    created_at: dateText(createdTime),
    updated_at: dateText(createdTime + 3600),
    albumUrl: line.albumUrl,
    productName: line.productName,
    order_count: 1,
    award_amount: award,
  }))

export const area: Area = {
  earns: code,
  seed: records => earnEarlier(records, code, { counts: [5, 4, 12, 1], ratio: 8 }),
  services: inDomain('PUSH_N_BACK_1_DOMAIN', [
    awards('getMember', ({ member }) => ({ ...member, created_at: '2026-05-06 09:30:00' })),
    awards('getAward', call => {
      const { estimate, waitSettle, settle, failSettle } = totals(call, code)
      return { estimate, dSettlement: waitSettle, ySettlement: settle, yInvalid: failSettle }
    }),
    awards('getList', (call, { status }: { status: number }) => paged(recordsOf(call, status), call)),
    awards('getRecommendList', call =>
      paged(
        call.records.goods.slice(4, 16).map(({ productId, albumUrl, productName, salePrice }) => {
          const bought = commissionsOf(call, code).filter(({ line }) => line.productId === productId)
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
      return paged([{ order_no: orderNo, member, created_at: dateText(createdTime) }], call)
    }),
  ]),
}
