import type { Flag } from './member'

/** What a new member gets on registering, from `activity/index` of the newcomer reward. */
export interface newcomerReward {
  id: number
  name: string
  status: Flag
  switch: Flag
  /** In yuan; 0 when there is none. */
  balance_value: number | string
  has_one_integral: newcomerIntegral[]
  has_one_coupon: newcomerCoupon[]
}

export interface newcomerIntegral {
  id: number
  name: string
  integralIcon: string
  /** How many are given. */
  number: number
}

export interface newcomerCoupon {
  /** 1 takes an amount off, 2 is a discount, 3 is exchanged for goods. */
  couponType: number
  discountAmount: number
  /** The least amount of an order that it serves for. */
  useOrderAmount: number
  /** How many are given. */
  number: number
  coupon_name: string
}
