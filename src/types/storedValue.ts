/** What a store gives for a payment in advance. Amounts are in yuan. */
export interface rechargeConfig {
  id?: number | string
  rechargeAmount: number | string
  /** Credited on top. */
  giveAmount?: number | string
  /** What that comes to as a discount, in tenths of the price. Only the store's form has it. */
  discountAmount?: string
}

/** A customer's stored value at one store, in yuan. */
export interface storeMemberMoney {
  storeMemberId?: number | string
  mobile?: string
  nickName?: string
  /** Both parts below. */
  usableAmount?: number | string
  /** What is left of the customer's own money. */
  rechargeAmount: number | string
  /** What is left of what the store gave. */
  giveAmount?: number | string
  /** Only customers get the rules along with it. */
  rechargeConfigList?: rechargeConfig[] | null
}
