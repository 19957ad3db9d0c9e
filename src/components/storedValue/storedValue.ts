import type { SharedProgramme } from '@/components/campaign/campaign'
import type { rechargeConfig } from '@/types/storedValue'
import { layRules } from './ruleGrid'

/** Customers pay in advance, and by these rules get something on top. */
export const storedValue = (rules: readonly rechargeConfig[]): SharedProgramme => ({
  name: 'recharge',
  title: '会员储值',
  posters: { merchant: 12, cover: 13 },
  shareTexts: () => ['快！储值享优惠，多充多送惊喜不断~~~', '哎呀呀，这个优惠！叫上朋友，一起来储值吧~'],
  posterViews: () => ({}),
  layOut: template => layRules(template, 'rechargeRuleLaunch', rules),
  sharePath: '/store-mine/card/recharge/index',
})
