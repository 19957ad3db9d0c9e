import { type Area, anyone, inDomain, service } from '../service'

export const area: Area = {
  services: inDomain('ANSWER_REWARD_DOMAIN', [
    // Whoever hasn't logged in has answered nothing yet.
    service('plugin/answer-reward/api/activity/status', anyone, ({ visitor }) => ({
      task_value: visitor ? 360 : 0,
      task_value_total: 1000,
      status: 1,
    })),
  ]),
}
