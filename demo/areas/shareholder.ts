/*
 * Shows shareholders their profile and commissions, all kept under one code in the shared income
 * records. Seeding admits members and creates their earlier earnings, which the services then read
 * by state: 2 for unsettled and 3 for settled.
 */
import { timeText } from '../clock'
import { admitEarlier, awardOf, commissionsOf, earnEarlier, isIn, sinceOf } from '../income/commissions'
import { type Area, inBase, inDomain, type MemberCall, paged, refuse } from '../service'

const code = 'shareholder'
const settle = inBase('plugin/share-holder/front/settle/')

/**
 * createdTime is in seconds, while timeText is given milliseconds.
 */
const rows = (call: MemberCall, state: number) =>
  paged(
    commissionsOf(call, code, state).map(({ createdTime, ratio, award }) => ({
      created_at: timeText(createdTime * 1000),
      calculate_ratio: ratio,
      bonus_amount: award,
    })),
    call,
  )

export const area: Area = {
  earns: code,
  seed(records) {
    admitEarlier(records, code)
    earnEarlier(records, code, { counts: [0, 8, 22], ratio: 2 })
  },
  services: inDomain('SHAREHOLDER_DOMAIN', [
    settle('info', call => {
      const { nickName: nickname, icon, memberCode } = call.member
      // Only info refuses members who aren't shareholders; the two lists don't test for it.
      if (!isIn(call, code)) refuse('您还不是股东')
      return {
        nickname,
        icon,
        memberCode,
        level_name: '一级股东',
        created_at: sinceOf(call, code),
        bonus_amount_0: awardOf(commissionsOf(call, code, 2)),
        bonus_amount_1: awardOf(commissionsOf(call, code, 3)),
        is_shareholder: 1,
      }
    }),
    settle('noSettleList', call => rows(call, 2)),
    settle('settleList', call => rows(call, 3)),
  ]),
}
