import type { validationRule } from '@/libs/utils/validation'
import { isOn, listOf } from '@/libs/utils/values'
import type { rightsCondition } from '@/types/shareholder'

/** What the rights are edited with: they belong to a level or to one shareholder. */
export interface RightsForm {
  directRatio: number | string
  indirectRatio: number | string
  rightsCondition: rightsCondition
}

/** The rights that a record has, laid over none. */
export function rightsOf({
  cardCondition,
  discountCondition,
  flowRevenueCondition,
}: Partial<rightsCondition> = {}): rightsCondition {
  const card = { choiceType: '', cycleDays: '', ...cardCondition?.conditionValue }
  const flow = { days: '', discount: '', minMoney: '', ...flowRevenueCondition?.conditionValue }
  return {
    cardCondition: {
      isSelect: cardCondition?.isSelect ?? 0,
      conditionValue: { ...card, cardIdList: listOf(cardCondition?.conditionValue?.cardIdList) },
    },
    discountCondition: { isSelect: 0, conditionValue: '', ...discountCondition },
    flowRevenueCondition: { isSelect: flowRevenueCondition?.isSelect ?? 0, conditionValue: flow },
  }
}

const decimalFaults = ['只允许为整数', '只允许保留一位小数', '只允许保留两位小数']

/** A number that has to be there. */
export const numberRule = (name: string, label: string, max: number, decimals: 0 | 1 | 2): validationRule => ({
  name,
  rule: ['required', `range:[0,${max}]`, `npLength:${decimals}`],
  msg: [`请输入 ${label}`, `请输入正确的 ${label} ：0-${max}`, `${label} ${decimalFaults[decimals]}`],
})

/** In the order in which the faults are told. What is off isn't looked at. */
export function rightsRules({ rightsCondition }: RightsForm, isOfOne = false): validationRule[] {
  const { cardCondition, discountCondition, flowRevenueCondition } = rightsCondition
  const card = 'rightsCondition.cardCondition.conditionValue'
  const flow = 'rightsCondition.flowRevenueCondition.conditionValue'
  const choice = (field: string, label: string): validationRule => ({
    name: `${card}.${field}`,
    rule: ['required'],
    msg: [`请选择股东权益-赠送次卡-${label}`],
  })

  return [
    ...(isOn(cardCondition.isSelect) ? [choice('cardIdList', '次卡配置'), choice('choiceType', '赠送周期')] : []),
    ...(isOn(cardCondition.isSelect) && Number(cardCondition.conditionValue.choiceType) === 2
      ? [numberRule(`${card}.cycleDays`, '股东权益-赠送次卡-周期天数', 365, 0)]
      : []),
    ...(isOn(discountCondition.isSelect)
      ? [numberRule('rightsCondition.discountCondition.conditionValue', '股东权益-消费折扣', 10, 1)]
      : []),
    ...(isOn(flowRevenueCondition.isSelect)
      ? [
          numberRule(`${flow}.days`, '门店流水收益 - 获得收益天数', 365, 0),
          ...(isOfOne ? [] : [numberRule(`${flow}.discount`, '门店流水收益 - 收益比例', 100, 2)]),
          numberRule(`${flow}.minMoney`, '门店流水收益 - 储值金额下限', 1000000, 2),
        ]
      : []),
    numberRule('directRatio', '直推比例', 100, 2),
    numberRule('indirectRatio', '间推比例', 100, 2),
  ]
}
