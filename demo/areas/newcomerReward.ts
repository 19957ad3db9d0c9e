import type { newcomerReward } from '@/types/newcomerReward'
import { photo } from '../pictures/photo'
import type { DemoRecords } from '../records'
import { type Area, anyone, inDomain, service } from '../service'
import { giveCoupon } from './coupon'
import { book } from './ledger'

declare module '../records' {
  interface DemoRecords {
    newcomerReward: newcomerReward
    /** Codes of the members who have had it. */
    welcomed: Set<string>
  }
}

const reward = (): newcomerReward => ({
  id: 1,
  name: '新人专享礼包',
  status: 1,
  switch: 1,
  balance_value: 8,
  has_one_integral: [{ id: 1, name: '积分', integralIcon: photo('coin', 'cream', 'plain'), number: 200 }],
  has_one_coupon: [
    { couponType: 1, discountAmount: 40, useOrderAmount: 199, number: 2, coupon_name: '新人满减券' },
    { couponType: 2, discountAmount: 8.8, useOrderAmount: 59, number: 1, coupon_name: '首单折扣券' },
  ],
})

/** Whoever joins finds everything in their account. */
function follow(records: DemoRecords) {
  const { newcomerReward: gift, accounts, welcomed } = records
  for (const { member } of accounts) {
    if (welcomed.has(member.memberCode)) continue
    welcomed.add(member.memberCode)
    if (!gift?.status) continue
    const tradeTypeName = gift.name
    book(records, member.memberCode, 'money', { tradeTypeName, change: Number(gift.balance_value) })
    for (const { id, number } of gift.has_one_integral ?? []) {
      book(records, member.memberCode, `asset${Number(id)}`, { tradeTypeName, change: Number(number) })
    }
    for (const { number, coupon_name: couponName, ...worth } of gift.has_one_coupon ?? []) {
      for (let count = 0; count < Number(number); count += 1)
        giveCoupon(records, member.memberCode, { ...worth, couponName })
    }
  }
}

export const area: Area = {
  records: ({ accounts }) => ({
    newcomerReward: reward(),
    welcomed: new Set(accounts.map(({ member }) => member.memberCode)),
  }),
  follow,
  services: inDomain('newcomer_reward_domain', [
    service('plugin/newcomer-reward/frontend/activity/index', anyone, ({ records }) => records.newcomerReward),
  ]),
}
