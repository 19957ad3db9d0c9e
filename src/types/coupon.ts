import type { Flag } from './member'

/** What a coupon grants, wherever one is shown. */
export interface couponItem {
  couponName?: string
  /** 1 money off, 2 a lower price, 3 goods in exchange. */
  couponType: number | string
  /** 1: the money. 2: the tenths of the price that are left to pay. */
  discountAmount?: number | string | null
  /** The least order that it is good for; 0 for any. */
  useOrderAmount?: number | string | null
  useNote?: string | null
  discountNote?: string | null
  useRuleNote?: string | null
}

/** One that a member holds. */
export interface memberCoupon extends couponItem {
  id: number
  /** The coupon that it is a copy of. */
  couponId: number
  /** Unix seconds. */
  startTime: number
  expireTime: number
  /** May be given to another member. */
  isTransfer?: Flag
  expireStatus: couponStatus
}

/** 1 unused, 2 locked by an order, 3 used, 4 expired, 5 void. */
export type couponStatus = 1 | 2 | 3 | 4 | 5

/** What the mall offers to take. */
export interface offeredCoupon extends couponItem {
  id: number
  startTimeStr: string
  endTimeStr: string
}
