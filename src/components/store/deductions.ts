import type { PreOrder } from '@/components/checkout/preOrder'
import { isOn } from '@/libs/utils/values'
import type { preOrderItem } from '@/types/checkout'

/** What a customer has at a store, and may pay a part with: the fields of an item that tell of it. */
export const deductions = [
  {
    change: 'redPacket',
    label: '红包',
    isUsed: 'isUseStoreRedPacket',
    used: 'useStoreRedPacket',
    held: 'storeRedPacket',
    heldText: '可抵',
  },
  {
    change: 'storedValue',
    label: '储值余额',
    isUsed: 'isUseStoreMemberMoney',
    used: 'useStoreMemberMoney',
    held: 'storeMemberMoney',
    heldText: '可用',
    topUp: '/store-mine/card/recharge/index',
  },
] as const

export type Deduction = (typeof deductions)[number]

/** Pays a part of the item with it, or no longer. */
export const switchDeduction = (
  { change }: Pick<PreOrder, 'change'>,
  deduction: Deduction,
  item: preOrderItem | undefined,
) => change(deduction.change, { [deduction.isUsed]: isOn(item?.[deduction.isUsed]) ? 0 : 1 }, item)
