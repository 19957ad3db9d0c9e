import { awardOf, commissionsOf, earnEarlier } from '../income/commissions'
import { type Area, inBase, inDomain, paged } from '../service'

const code = 'free-giving'
const mine = inBase('plugin/free-giving/api/mine/')

export const area: Area = {
  earns: code,
  seed: records => earnEarlier(records, code, { counts: [0, 7, 16], ratio: 5 }),
  services: inDomain('FREE_GIVING_DOMAIN', [
    mine('index', call => ({
      level: { name: '畅享套餐' },
      assess_change_ratio: 60,
      total_award: awardOf(commissionsOf(call, code, 3)),
      total_yet_award: awardOf(commissionsOf(call, code, 2)),
    })),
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
