import { awardArea } from '../income/awards'
import { totals } from '../income/commissions'
import { sumText } from '../sums'

export const area = awardArea({
  code: 'boss-bonus',
  domain: 'BOSS_BONUS_DOMAIN',
  awards: { 0: '直推奖', 1: '管理奖', 2: '分红奖', [-1]: '其他' },
  level: '银牌老板',
  home(call) {
    const { estimate, waitSettle, settle } = totals(call, 'boss-bonus')
    return {
      desc: '本月团队业绩满 5000 元升为金牌老板',
      usable: sumText(waitSettle),
      total: sumText(settle),
      freeze: sumText(estimate),
    }
  },
})
