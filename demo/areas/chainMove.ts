import { awardArea } from '../income/awards'
import { totals } from '../income/commissions'
import { exact } from '../sums'
import { customersOf } from './customers'

export const area = awardArea({
  code: 'chain-move',
  domain: 'CHAIN_MOVE_DOMAIN',
  awards: { 0: '直推', 1: '见单', 2: '团队', 3: '平级', 4: '培育' },
  level: '二星代理',
  titles: ['预计收益(元)', '未结算(元)', '已结算(元)', '团队业绩(元)'],
  home(call) {
    const { estimate, waitSettle, settle } = totals(call, 'chain-move')
    const team = ([1, 2] as const).flatMap(level => customersOf(call, level))
    return {
      predict_income: estimate,
      not_settle_incom: waitSettle,
      yet_settle_income: settle,
      team_achievement: exact(team.reduce((sum, { orderAmount }) => sum + Number(orderAmount), 0)),
    }
  },
})
