import type { amount } from './amount'
import type { storeMemberMoney } from './storedValue'

/** What a customer holds at one store. Parts that they never had are absent. */
export interface myStoreCard {
  storeId: number | string
  name?: string
  icon?: string
  /** Cards that pay several visits. */
  memberCardNum?: number | string
  /** Paid in at the store. */
  storeMemberMoney?: storeMemberMoney | null
  storeMemberRedPacket?: { usableAmount?: amount } | null
}

/** Money of a store's red packets, to be spent there. */
export interface storeMemberRedPacket {
  nickName?: string
  mobile?: string
  usableAmount?: amount
}

export interface storeRedPacketRecord {
  tradeTypeName?: string
  tradeDesc?: string
  /** 1: came in. Anything else: went out. */
  type?: number | string
  changeAmount?: amount
  /** Unix seconds. */
  updatedTime?: number | string
  activityId?: number | string
  /** What it was spent on. */
  orderNo?: string | null
  storeId?: number | string
}
