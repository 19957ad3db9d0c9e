import type { amount } from './amount'

/** Where a member stands with presents for friends. */
export interface freeGivingSummary {
  /** The member's package. */
  level?: { name?: string }
  /** Percent. */
  assess_change_ratio?: amount
  total_award?: amount
  total_yet_award?: amount
  /** Goods taken for presents, and how many of them friends have claimed. */
  exchange_num?: amount
  give_success?: amount
  /** Vouchers used, and still to be used. */
  use?: amount
  usable?: amount
  /** 1: vouchers are only counted, order by order. 2: each is a ticket of its own. */
  version?: amount
  /** For keeping presents. */
  money?: { usable?: amount; cycle_total?: amount }
}

/** A goods that was taken for a present. */
export interface freeGivingExchangeOrder {
  exchange_order_no: string
  /** Unix seconds, as all times here. */
  exchange_time: number
  exchange_use_num?: amount
  /** 1: nobody has claimed it yet. 2: claimed. */
  status: amount
  product?: { albumUrl?: string; name?: string; salePrice?: amount }
  /** Who claimed it. */
  give?: { icon?: string; nickName?: string; memberCode?: string; mobile?: string }
  give_time?: number
}

export interface freeGivingTicket {
  name: string
  ticket_level_color?: string
  status_show?: string
  give_time: number
  award?: amount
  /** 0 while it can be used. */
  use_time?: amount
  order_no?: string
}

export interface freeGivingMoneyEntry {
  /** 1: credit. 2: debit. */
  type: amount
  change_amount?: amount
  desc?: string
  created_at: number
  /** What was there after it. */
  usable?: amount
}

/** A present as its own page shows it. */
export interface freeGivingGift {
  id: number | string
  /** 1: whoever looks gives it. */
  self: amount
  /** 1: nobody has claimed it yet. 2: claimed. */
  status: amount
  product?: { productName?: string; albumUrl?: string; activityPrice?: amount }
}
