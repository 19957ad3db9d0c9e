import { storeService } from '@/components/store/services'
import { readJson } from '@/libs/json'
import { useRows } from '@/libs/mixins/record'
import { unknownSum } from '@/libs/utils/sumText'
import { isOn, listOf } from '@/libs/utils/values'
import type { rightsCondition, shareholderLevel, upgradeCondition } from '@/types/shareholder'

/** The store's levels, in the order in which it keeps them. */
export const useLevels = () => useRows<shareholderLevel>(() => storeService('shareholder/getStoreShareholderList'))

/** Levels of a list, with both conditions read. */
export const readLevels = (levels: readonly shareholderLevel[] | null | undefined): shareholderLevel[] =>
  listOf(levels).map(level => ({
    ...level,
    upgradeCondition: readJson<upgradeCondition>(level.conditionItem) ?? undefined,
    rightsCondition: readJson<rightsCondition>(level.rightsItem) ?? undefined,
  }))

/** What a level or a shareholder is granted. What is off is left out. */
export function granted(rights: Partial<rightsCondition> | undefined) {
  const given = <Value>(right?: { isSelect: number; conditionValue: Value }) =>
    isOn(right?.isSelect) ? (right?.conditionValue ?? undefined) : undefined
  const card = given(rights?.cardCondition)
  const flow = given(rights?.flowRevenueCondition)
  return {
    discount: given(rights?.discountCondition),
    flow: flow && { ...flow, days: flow.days ?? unknownSum, discount: flow.discount ?? unknownSum },
    card: card && {
      ids: listOf(card.cardIdList),
      /** Empty where the cards come once. */
      every: Number(card.choiceType) === 2 ? `每${card.cycleDays ?? unknownSum}天` : '',
    },
  }
}

/** What a page sends that changes the levels or the shareholders, and is left then. */
export const shareholderSaving = (action: string, data: object) => ({
  request: storeService(`shareholder/${action}`, data),
  success: { title: '保存成功', mask: true },
  leaveAfter: 1000,
})
