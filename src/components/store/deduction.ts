import { isOn } from '@/libs/utils/values'
import type { preOrderItem } from '@/types/checkout'

/** Turns what pays a part of an item on or off. */
export const switched = (what: 'redPacket' | 'storedValue', item?: preOrderItem) =>
  what === 'redPacket'
    ? { isUseStoreRedPacket: isOn(item?.isUseStoreRedPacket) ? 0 : 1 }
    : { isUseStoreMemberMoney: isOn(item?.isUseStoreMemberMoney) ? 0 : 1 }
