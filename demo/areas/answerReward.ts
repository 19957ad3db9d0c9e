import { type Area, anyone, inDomain, service } from '../service'

export const area: Area = {
  services: inDomain('ANSWER_REWARD_DOMAIN', [
    // Only the first demo member has answered questions yet.
    service('plugin/answer-reward/api/activity/status', anyone, ({ visitor }) => ({
      task_value: visitor?.member.memberCode === 'M10001' ? 360 : 0,
      task_value_total: 1000,
      status: 1,
    })),
  ]),
}
