import type { amount } from './amount'

type id = number | string

/** What a play or a sign-in may bring. */
export interface gameReward {
  /** In money. */
  balance?: amount | null
  integrals?: { integral_id: id; integral_name?: string; number?: amount }[] | null
  coupons?: { coupon_name?: string; number?: amount }[] | null
}

export interface lotteryPrize extends gameReward {
  award?: string
  thumb?: string
}

/** What a lottery and the daily sign-in have in common. */
export interface gameActivity {
  name?: string
  /** As it is shown. */
  end_time?: string
  /** HTML. */
  content?: string | null
}

export interface lotteryActivity extends gameActivity {
  color?: string
  /** Its banner. */
  bg?: string
  /** In front of the chances that are left. */
  number_type_name?: string
  usable_number?: amount
  /** What a play costs; 0 for nothing. */
  consume_number?: amount
  /** 1 money, else an asset. */
  consume_type?: amount
  consume_type_name?: string
  consume_integral_id?: id
  rules?: lotteryPrize[] | null
}

/** How the member stands in a lottery. */
export interface lotteryStatus {
  /** 1: nobody plays without a chance. */
  status?: amount
}

export interface lotteryPlayResult {
  title?: string
  /** Place of the prize in `rules`, from 1. Nine-grid lotteries tell it. */
  local?: amount
}

export interface signInActivity extends gameActivity {
  /** 1 days in a row, 2 all days. */
  sign_in_type?: amount
  rules?: (gameReward & { number?: amount })[] | null
}

export interface signInStatus {
  /** -1 not possible, 0 not yet today, 1 signed in. */
  status?: amount
  /** Days so far. */
  number?: amount
  /** Why it isn't possible. */
  msg?: string
  rules_is_show?: amount
}

export interface awardRecord {
  type_name?: string
  /** 1 money, else an asset. */
  type?: amount
  type_number?: amount
  type_id?: id
  /** Unix seconds. */
  created_at?: amount
}

export interface signInRecord {
  /** Unix seconds. */
  sign_in_time?: amount
}
