/** As the service writes it. */
type quantity = number | string

/** Times are Unix seconds, here as everywhere below. */
export interface crowdPhase {
  stage: quantity
  phase: quantity
  /** Members plant with grab coupons from here on. */
  purchase_coupon_begin: number
  /** From here on they rush, with boost packs if they like. */
  buy_begin: number
  buy_end: number
}

export interface crowdActivity {
  id: number | string
  name: string
  /** Percent; 100 is planted in full. */
  progress: quantity
  min_put: quantity
  max_put: quantity
  /** The current one, if any. */
  phase?: crowdPhase | null
}

export interface exchangeSetting {
  /** Herbs that one grab coupon lets a member plant. */
  purchase_coupon: quantity
  /** Percent that one boost pack adds. */
  profit_coupon: quantity
  /** Herbs that one booking coupon books. */
  booking_coupon_rate: quantity
  withdrawal_instructions: string
}

export interface crowdFundingAccount {
  member?: { icon?: string; nickName?: string; memberCode?: string }
  /** Herbs. */
  money: quantity
  /** Seedlings. */
  point: quantity
  product: quantity
  booking_coupon: quantity
  fee_coupon: quantity
  purchase_coupon: quantity
  profit_coupon: quantity
  /** Herbs in the booking pool. */
  pool_amount: quantity
  /** What the warehouse still takes. */
  left_profit: quantity
  /** Names of the member's roles. */
  range?: string
  share?: string
  shopkeeper?: string
  is_active: boolean | number
}

export interface herbWithdrawSetting {
  /** Money for one herb. */
  exchange_rate: quantity
  /** Percent of the herbs. */
  fee_rate: quantity
  /** Herbs of the fee that one deduction coupon pays. */
  fee_coupon_rate: quantity
}

/** A kind of coupon that seedlings buy. */
export interface couponKind {
  key: string
  name: string
  /** How many the member holds. */
  amount?: quantity
  /** Coupons for one seedling. */
  rate: quantity
}

/** Herbs of the booking pool that went into an activity. */
export interface poolPutRecord {
  activity_name: string
  stage?: quantity
  phase?: quantity
  amount?: quantity
  created_at?: number
}

export interface poolInvestment {
  amount: quantity
  booking_coupon?: quantity
  created_at?: number
}

/** What came of a planting. */
export interface herbProfit {
  activity_name: string
  stage: quantity
  from_title?: string
  amount?: quantity
  money_name?: string
  /** Lost, since the warehouse took no more. */
  waste_amount?: quantity
  created_at?: number
}

/** Sums of such records, in herbs. */
export interface herbProfitTotals {
  total_money: quantity
  estimate: quantity
  today_money: quantity
  money: quantity
}

export interface herbDividend {
  dividend_source?: string
  dividend_amount?: quantity
  /** Product coupons. */
  dividend_securitized?: quantity
  /** Herbs that were lost. */
  other?: quantity
  dividend_time?: number
}

/** A planting of the member's own. */
export interface herbPlanting {
  activity_name: string
  stage: quantity
  amount?: quantity
  coupon_num?: quantity
  coupon_name?: string
  created_at?: number
}

export interface herbWithdrawRecord {
  amount?: quantity
  actual_fee?: quantity
  /** Deduction coupons. */
  coupon?: quantity
  /** What was paid out. */
  money: quantity
  created_at?: number
}

/** A movement of what a member holds. */
export interface movement {
  type_name: string
  created_at?: number
  /** 1: came in. Anything else: went out. */
  status: number
  amount: quantity
}

/** Of the room that is left in the member's warehouse. */
export type warehouseEntry = movement

export interface propEntry extends movement {
  coupon_name: string
}

export interface teamSummary {
  group_num?: quantity
  group_total_today_put?: quantity
  group_wormwood?: quantity
  group_total_put?: quantity
  group_sprout?: quantity
  group_total_today_order_amount?: quantity
}

interface role {
  name?: string
}

export interface crowdTeamMember {
  member_id: number | string
  member?: { id?: number | string; icon?: string; nickName?: string } | null
  is_active: boolean | number
  partner?: string | null
  range?: role | null
  share?: role | null
  shopkeeper?: role | null
  total_revenue?: quantity
  sub_group_total_today_put?: quantity
  sub_group_total_today_order_amount?: quantity
}
