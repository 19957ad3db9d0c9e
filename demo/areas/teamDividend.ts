/*
 * Answers the pages of the team-dividend plugin for the member who calls. It keeps no records of
 * its own: `seed` sets up earlier standing and commissions under the key `team-dividend`, and the
 * services read standing, totals and commissions back by that same key. Sales come from
 * `turnoverOf`, and the word on becoming a dealer from `levelTip`. An application goes straight to
 * `apply`, without any form data.
 */
import {
  admitEarlier,
  apply,
  commissionPage,
  commissionsOf,
  earnEarlier,
  isIn,
  sinceOf,
  standingOf,
  totals,
} from '../income/commissions'
import { type Area, inBase, inDomain } from '../service'
import { turnoverOf } from './customers'
import { levelTip } from './teamLevel'

const team = inBase('plugin/team-dividend/front/')

export const area: Area = {
  earns: 'team-dividend',
  seed(records) {
    admitEarlier(records, 'team-dividend')
    // `member/commissionDetail` divides a commission's ratio by 100, so a ratio of 4 goes out as
    // 0.04.
    earnEarlier(records, 'team-dividend', { counts: [6, 14, 25, 3], ratio: 4 })
  },
  services: inDomain('TEAM_DIVIDNED_DOMAIN', [
    team('member/audit', levelTip),
    team('member/memberInfo', call => ({
      member: call.member,
      dealer: isIn(call, 'team-dividend')
        ? { level: { name: '高级团长' }, created_at: sinceOf(call, 'team-dividend') }
        : null,
    })),
    team('member/commission', call => totals(call, 'team-dividend')),
    team('member/commissionDetail', (call, { common_type }: { common_type: number }) =>
      commissionPage(call, 'team-dividend', common_type, ({ line, ratio }) => ({
        order_item_detail: { orderItemList: line },
        calculate_ratio: ratio / 100,
      })),
    ),
    team('member/stat', call => ({
      team_trade_amount: turnoverOf(call),
    })),
    team('member/vrqinfo', call => ({
      commission: totals(call, 'team-dividend').estimate,
      team: totals(call, 'team-dividend').waitSettle,
      order: commissionsOf(call, 'team-dividend', 2).map(({ orderNo, line, buyer, createdTime }) => ({
        order_sn: orderNo,
        uid: buyer?.memberCode?.slice(1),
        has_many_order_goods: [{ title: line.productName }],
        created_at: createdTime,
        price: line.activityPrice,
      })),
    })),
    team('apply/process', call => {
      const { state } = standingOf(call, 'team-dividend')
      // The state `none` gives null in place of a status. `review` gives 1, and whatever other
      // state there is gives 2.
      return state === 'none' ? null : { status: state === 'review' ? 1 : 2 }
    }),
    team('apply/canSubmitFrom', () => ({
      satisfy: 1,
      conditionId: 0,
      conditionName: '无门槛',
      conditionResidue: '',
      apply_set: {
        apply_set_top_image: '',
        decoration_id: 'apply',
        accord_apply: 1,
        apply_set_apply_button_text: '',
      },
    })),
    team('apply/submitNotify', call => apply(call, 'team-dividend')),
  ]),
}
