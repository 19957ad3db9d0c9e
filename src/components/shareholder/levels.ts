import { storeService } from '@/components/store/money'
import { events } from '@/libs/events'
import { readJson } from '@/libs/json'
import { useRows } from '@/libs/mixins/record'
import { listOf } from '@/libs/utils/values'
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

/** What a level or a shareholder is granted. */
export function granted(rights: Partial<rightsCondition> | undefined) {
  const { cardCondition, discountCondition, flowRevenueCondition } = rights ?? {}
  const given = <Value>(right?: { isSelect: number; conditionValue: Value }) =>
    Number(right?.isSelect) === 1 ? (right?.conditionValue ?? undefined) : undefined
  return { card: given(cardCondition), discount: given(discountCondition), flow: given(flowRevenueCondition) }
}

/** What a page sends that changes the levels or the shareholders, and is left then. */
export const shareholderSaving = (action: string, data: object) => ({
  request: storeService(`shareholder/${action}`, data),
  success: { title: '保存成功', mask: true },
  done: () => events.emit('w_storeUpdateManageConsumerShareholderHome'),
  leaveAfter: 1000,
})
