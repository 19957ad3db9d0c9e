import { awardArea } from '../income/awards'
import { totals } from '../income/commissions'
import { sumText } from '../sums'

export const area = awardArea({
  code: 'chain-move-q',
  domain: 'CHAIN_MOVE_Q_DOMAIN',
  awards: { 0: '见单奖', 1: '感恩奖', 2: '平级奖', [-1]: '其他' },
  levels: [
    ['新人', 0],
    ['优选店员', 300],
    ['优选店长', 5000],
  ],
  home(call) {
    const { estimate, waitSettle, settle } = totals(call, 'chain-move-q')
    return { usable: sumText(waitSettle), total: sumText(settle), freeze: sumText(estimate) }
  },
})
