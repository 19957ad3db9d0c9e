import type { amount } from './amount'
import type { couponItem } from './coupon'
import type { goodsDetail } from './goods'

type id = number | string

/** What something costs in the points shop. */
export interface pointsPrice {
  integral_num?: amount
  integral_id?: id
  integral?: { name?: string } | null
  /** Beside the points. */
  money?: amount
}

/** What members get there for points: a goods of the mall, or a coupon. */
export interface integralGoods extends pointsPrice {
  id: id
  /** 1 goods, 2 a coupon. */
  type: amount
  /** Lists name a coupon by `name`, its page by `couponName`. */
  product?: Partial<goodsDetail> & Partial<couponItem> & { name?: string; couponDesc?: string }
  /** Of a coupon. */
  thumb?: string
  stock?: amount
  /** How many a member may get; 0 is no limit. */
  limitation?: amount
  /** How many of them are left to this member. */
  surplus?: amount
}

export interface exchangeRecord {
  goods_id: id
  thumb?: string
  product_name?: string
  /** Unix seconds. */
  pay_time?: amount
  pay_integral_num?: amount
  pay_integral_id?: id
  integral?: { name?: string } | null
  pay_money?: amount
  number?: amount
}
