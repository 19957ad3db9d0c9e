import { servicesAt } from '@/libs/http/services'
import { unknownSum } from '@/libs/utils/sumText'
import { timeText } from '@/libs/utils/timeText'
import type { discountRewardActivity } from '@/types/discountReward'

export const discountReward = servicesAt('DISCOUNT_REWARD_DOMAIN', 'plugin/discount-reward/api/')

export function runsFor(activity: discountRewardActivity | undefined, pattern: string) {
  const [start, end] = [activity?.start_time, activity?.end_time].map(time => timeText(time, pattern) || unknownSum)
  return `活动时间：${start} 至 ${end}`
}
