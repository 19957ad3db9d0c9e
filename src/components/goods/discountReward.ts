import type { requestOptions } from '@/libs/http/types'
import { timeText } from '@/libs/utils/timeText'
import type { discountRewardActivity } from '@/types/discountReward'

export const discountReward = (service: string, data?: object): requestOptions => ({
  domain: 'DISCOUNT_REWARD_DOMAIN',
  url: `plugin/discount-reward/api/${service}`,
  data,
})

export const runsFor = ({ start_time, end_time }: discountRewardActivity, pattern: string) =>
  `活动时间：${timeText(start_time, pattern)} 至 ${timeText(end_time, pattern)}`
