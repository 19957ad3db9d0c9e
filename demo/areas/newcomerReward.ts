import type { newcomerReward } from '@/types/newcomerReward'
import { photo } from '../pictures/photo'
import { type Area, anyone, inDomain, service } from '../service'

declare module '../records' {
  interface DemoRecords {
    newcomerReward: newcomerReward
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
    { couponType: 1, discountAmount: 30, useOrderAmount: 199, number: 2, coupon_name: '新人满减券' },
    { couponType: 2, discountAmount: 8.8, useOrderAmount: 59, number: 1, coupon_name: '首单折扣券' },
  ],
})

export const area: Area = {
  records: () => ({ newcomerReward: reward() }),
  services: inDomain('newcomer_reward_domain', [
    service('plugin/newcomer-reward/frontend/activity/index', anyone, ({ records }) => records.newcomerReward),
  ]),
}
