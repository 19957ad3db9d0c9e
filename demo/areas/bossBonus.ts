/*
 * Sets up the boss-bonus awards through awardArea, with their names, levels and home figures.
 */
import { awardArea } from '../income/awards'
import { totals } from '../income/commissions'
import { sumText } from '../sums'

const levels = [
  ['新人', 0],
  ['银牌老板', 300],
  ['金牌老板', 5000],
  ['钻石老板', 50_000],
] as const

export const area = awardArea({
  code: 'boss-bonus',
  domain: 'BOSS_BONUS_DOMAIN',
  awards: { 0: '直推奖', 1: '管理奖', 2: '分红奖', [-1]: '其他' },
  levels,
  home(call, turnover) {
    // The first level above the turnover is the next one, so levels must stay in rising order.
    // Exactly 300 already aims at 5000; past the top desc is undefined.
    const [next, from] = levels.find(([, from]) => from > turnover) ?? []
    const { estimate, waitSettle, settle } = totals(call, 'boss-bonus')
    return {
      desc: next && `团队业绩满 ${from} 元升为${next}`,
      usable: sumText(waitSettle),
      total: sumText(settle),
      freeze: sumText(estimate),
    }
  },
})
