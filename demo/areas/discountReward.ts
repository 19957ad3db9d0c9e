import type { discountRewardActivity } from '@/types/discountReward'
import { banner } from '../pictures/banner'
import { type Area, inBase, inDomain, paged, refuse } from '../service'

declare module '../records' {
  interface DemoRecords {
    discountActivities: discountRewardActivity[]
  }
}

const reward = inBase('plugin/discount-reward/api/')
const same = (one: unknown, other: unknown) => String(one) === String(other)

export const area: Area = {
  ways: [
    { on: 'buy', title: '优惠活动', picture: 'gift', path: '/packCustom/discount-reward/activity-list/index' },
    { on: 'mine', title: '我的权限', picture: 'ticket', path: '/packCustom/discount-reward/power-list/index' },
  ],
  records: () => {
    const today = Math.floor(new Date().setHours(0, 0, 0, 0) / 1000)
    return {
      discountActivities: [
        { id: 1, name: '年末好物节', desc: '精选好物限时优惠，买就有奖。', thumb: banner('beauty') },
        { id: 2, name: '新年囤货季', desc: '米面粮油、零食饮料，一次囤齐。', thumb: banner('fruit') },
      ].map((one, at) => ({ ...one, start_time: today - 86400 * 3, end_time: today + 86400 * (7 + at * 7) })),
    }
  },
  services: inDomain('DISCOUNT_REWARD_DOMAIN', [
    reward('activity/index', call => paged(call.records.discountActivities, call)),
    reward(
      'activity/detail',
      ({ records }, { id }: { id: unknown }) =>
        records.discountActivities.find(one => same(one.id, id)) ?? refuse('活动不存在'),
    ),
    reward('activity/goods-list', ({ records }, { id, type }: { id: unknown; type: number }) => {
      const from = Number(id) * 12 + Number(type) * 4
      return records.goods.slice(from, from + 4).map(goods => ({ ...goods, id: goods.productId }))
    }),
    reward('mine/index', call =>
      paged(
        call.member.memberCode === 'M10001'
          ? call.records.discountActivities.map(activity => ({
              id: 100 + activity.id,
              activity_id: activity.id,
              activity,
              number: 5,
              usable: 3,
            }))
          : [],
        call,
      ),
    ),
  ]),
}
