import { awardArea } from '../income/awards'
import { totals } from '../income/commissions'

export const area = awardArea({
  code: 'chain-move',
  domain: 'CHAIN_MOVE_DOMAIN',
  awards: { 0: '直推', 1: '见单', 2: '团队', 3: '平级', 4: '培育' },
  levels: [
    ['新人', 0],
    ['一星代理', 300],
    ['二星代理', 5000],
    ['三星代理', 50_000],
  ],
  titles: ['预计收益(元)', '未结算(元)', '已结算(元)', '团队业绩(元)'],
  home(call, turnover) {
    const { estimate, waitSettle, settle } = totals(call, 'chain-move')
    return {
      predict_income: estimate,
      not_settle_incom: waitSettle,
      yet_settle_income: settle,
      team_achievement: turnover,
    }
  },
})
