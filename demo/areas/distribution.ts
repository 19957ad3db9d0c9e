import type { orderItem } from '@/types/order'
import {
  admitEarlier,
  apply,
  type CommissionState,
  commissionPage,
  earn,
  earnEarlier,
  earnedBy,
  isIn,
  settle,
  sinceOf,
  standingOf,
  totals,
} from '../income/commissions'
import { refundOf } from '../orders/rights'
import type { DemoOrder } from '../orders/states'
import type { DemoRecords } from '../records'
import { type Area, inBase, inDomain } from '../service'

/** What a bought line is worth to whoever brought the buyer in. */
function stateOf({ orderFlow: { stateDesc } }: DemoOrder, { rightStatus }: orderItem): CommissionState | undefined {
  if (rightStatus === 3 || stateDesc === '已取消') return 4
  if (['待付款', '待支付'].includes(stateDesc)) return undefined
  return { 待评价: 2 as const, 已完成: 3 as const }[stateDesc] ?? 1
}

/** Distributors earn on what their customers order from the day on which they became that. */
function follow(records: DemoRecords) {
  for (const { member: buyer, recommenderCode: earner, recommendedAt = 0 } of records.accounts) {
    if (!earner || !isIn({ records, member: { memberCode: earner } }, 'distribution')) continue
    const orders = records.orders[buyer.memberCode] ?? []
    for (const order of orders.filter(({ createdAt = 0 }) => createdAt > recommendedAt)) {
      for (const line of order.orderItemLst ?? []) {
        const state = stateOf(order, line)
        const { orderNo } = order
        const given = { programme: 'distribution', earner, orderNo, line }
        const known = earnedBy(records, given)
        if (!state) continue
        if (known) settle(records, known, state)
        else if (state !== 4) earn(records, { ...given, buyer, base: refundOf(order, line).returnAmount, state })
      }
    }
  }
}

const distribution = inBase('plugin/distribution/frontend/')

export const area: Area = {
  earns: 'distribution',
  follow,
  seed(records) {
    admitEarlier(records, 'distribution')
    earnEarlier(records, 'distribution', { counts: [9, 23, 31, 4] })
  },
  services: inDomain('DISTRIBUTION_DOMAIN', [
    distribution('distributor/isQualify', call => (isIn(call, 'distribution') ? 1 : 0)),
    distribution('member/memberInfo', call => ({
      member: call.member,
      distributor: isIn(call, 'distribution')
        ? { level_name: '黄金分销商', created_at: sinceOf(call, 'distribution') }
        : null,
    })),
    distribution('member/commission', call => totals(call, 'distribution')),
    distribution('member/commissionDetail', (call, { income_status }: { income_status: number }) =>
      commissionPage(call, 'distribution', income_status, ({ line }) => ({
        order_item_detail: { orderItemList: line },
      })),
    ),
    distribution('distributor/info', call => ({
      become: 1,
      status: standingOf(call, 'distribution').state === 'review' ? 0 : -2,
      check_text: '填写申请资料，审核通过后即可成为分销商',
      decoration_id: 'apply',
      background_img: '',
      commission_privilege: '好友下单，您得佣金；佣金随时可查，按月结算。',
      commission_privilege_switch: 1,
      become_goods: [],
    })),
    distribution('distributor/register', call => apply(call, 'distribution')),
  ]),
}
