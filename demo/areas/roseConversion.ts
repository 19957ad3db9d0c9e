import type { CatalogueGoods } from '../catalogue'
import { awardOf, commissionsOf, earnEarlier } from '../income/commissions'
import { type Area, inBase, inDomain, type MemberCall, paged } from '../service'

const code = 'rose-conversion'

/** Kind 0 is what consigned goods brought, kind 1 what customers' orders did. */
const settled = (call: MemberCall, kind: number) => commissionsOf(call, code, 3).filter(one => one.kind === kind)
const incomePage = (call: MemberCall, kind: number) =>
  paged(
    settled(call, kind).map(({ orderNo, createdTime, award }) => ({ id: orderNo, settle_time: createdTime, award })),
    call,
  )

const rose = inBase('plugin/rose-conversion/api/')
const rowOf = (product: CatalogueGoods) => ({ id: product.productId, product })

export const area: Area = {
  earns: code,
  seed: records => earnEarlier(records, code, { counts: [0, 0, 26], ratio: 7, kinds: [0, 1] }),
  ways: [
    { on: 'buy', title: '会员批发', picture: 'gift', path: '/packCustom/rose-conversion/goods-list/index' },
    { on: 'buy', title: '玫瑰换购', picture: 'gift', path: '/packCustom/rose-conversion/exchange-list/index' },
  ],
  services: inDomain('ROSE_CONVERSION_DOMAIN', [
    rose('mine/index', call => ({ incomeTotal: awardOf(settled(call, 0)), awardTotal: awardOf(settled(call, 1)) })),
    rose('mine/income-record', call => incomePage(call, 0)),
    rose('mine/award-record', call => incomePage(call, 1)),
    rose('goods/index', call => paged(call.records.goods.slice(30, 54).map(rowOf), call)),
    rose('exchange/goods', call =>
      paged(
        call.records.goods.slice(60, 70).map(goods => ({
          ...rowOf(goods),
          conversion_num: Math.ceil(goods.salePrice / 10),
          integral: { name: call.records.platform.integralTypeList?.[0]?.name },
        })),
        call,
      ),
    ),
  ]),
}
