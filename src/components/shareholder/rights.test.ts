import { expect, it } from 'vitest'
import { _validation_main } from '@/libs/utils'
import { type RightsForm, rightsOf, rightsRules } from './rights'

const card = (conditionValue: object) => ({
  cardCondition: { isSelect: 1, conditionValue: { cardIdList: [1], choiceType: 1, cycleDays: '', ...conditionValue } },
})
const flow = (conditionValue: object) => ({
  flowRevenueCondition: { isSelect: 1, conditionValue: { days: 0, discount: 100, minMoney: 0, ...conditionValue } },
})

it.each([
  ['', {}, false],
  ['', flow({ days: '365', minMoney: '1000000' }), false],
  ['请选择股东权益-赠送次卡-次卡配置', card({ cardIdList: [] }), false],
  ['', card({ cycleDays: 'never sent' }), false],
  ['请输入 股东权益-赠送次卡-周期天数', card({ choiceType: 2 }), false],
  ['股东权益-赠送次卡-周期天数 只允许为整数', card({ choiceType: 2, cycleDays: '364.5' }), false],
  ['请输入正确的 股东权益-消费折扣 ：0-10', { discountCondition: { isSelect: 1, conditionValue: '10.55' } }, false],
  ['股东权益-消费折扣 只允许保留一位小数', { discountCondition: { isSelect: 1, conditionValue: '9.55' } }, false],
  ['请输入 门店流水收益 - 收益比例', flow({ discount: '' }), false],
  ['', flow({ discount: '' }), true],
])('says "%s" of the rights %j (of one shareholder: %j)', (fault, rights, isOfOne) => {
  const form: RightsForm = { directRatio: 0, indirectRatio: '100', rightsCondition: rightsOf(rights) }
  expect(_validation_main(form, rightsRules(form, isOfOne))).toBe(fault)
})
