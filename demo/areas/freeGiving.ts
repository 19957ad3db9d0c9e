import { cardOf } from '../catalogue'
import { awardOf, commissionsOf, earnEarlier } from '../income/commissions'
import { type Area, inBase, inDomain, paged, service, signedIn } from '../service'

const code = 'free-giving'
const mine = inBase('plugin/free-giving/api/mine/')

const levels = ['体验套餐', '畅享套餐', '尊享套餐'].map((name, at) => ({ id: at + 1, name }))

export const area: Area = {
  ways: [
    { on: 'buy', title: '赠送券兑换', picture: 'gift', path: '/packCustom/free-giving/exchange-list/index' },
    { on: 'buy', title: '营销专区', picture: 'gift', path: '/packCustom/free-giving/market-list/index' },
  ],
  earns: code,
  seed: records => earnEarlier(records, code, { counts: [0, 7, 16], ratio: 5 }),
  services: inDomain('FREE_GIVING_DOMAIN', [
    mine('index', call => ({
      level: { name: '畅享套餐' },
      assess_change_ratio: 60,
      total_award: awardOf(commissionsOf(call, code, 3)),
      total_yet_award: awardOf(commissionsOf(call, code, 2)),
    })),
    service('plugin/free-giving/api/goods/index', signedIn, ({ records }) =>
      records.goods.slice(40, 52).map(goods => ({
        ...cardOf(goods),
        id: goods.productId,
        exchange_num: 1 + Math.floor(goods.salePrice / 200),
      })),
    ),
    service('plugin/free-giving/api/goods/level', signedIn, () => levels),
    service('plugin/free-giving/api/goods/level-goods', signedIn, ({ records }, { level_id }: { level_id: unknown }) =>
      records.goods
        .slice(0, 24)
        .filter((_, at) => !level_id || (at % levels.length) + 1 === Number(level_id))
        .map(cardOf),
    ),
    mine('record', call =>
      paged(
        commissionsOf(call, code).map(({ state, award, line, createdTime }) => ({
          desc: `赠送奖励 ${line.productName}`,
          status_show: state === 3 ? '已结算' : '待结算',
          wait_settle_award: state === 3 ? 0 : award,
          yet_settle_award: state === 3 ? award : 0,
          created_at: createdTime,
        })),
        call,
      ),
    ),
  ]),
}
