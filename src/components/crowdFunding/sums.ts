import { BigNumber, countNumber_div } from '@/libs/utils/decimal'
import { isSum } from '@/libs/utils/sumText'
import type { Entry } from '@/libs/utils/values'
import type { herbWithdrawSetting } from '@/types/crowdFunding'

/** What so much takes of a coupon, or of seedlings, each of which is good for `rate`. */
export const spentFor = (amount: Entry, rate: Entry) =>
  Number(amount) > 0 && Number(rate) > 0 ? countNumber_div(amount, rate) : '0'

/** The fee of a withdrawal, in whole herbs. Unknown while the rate is. */
export function feeOf(amount: Entry, rate: Entry) {
  if (!(Number(amount) > 0)) return '0'
  return isSum(rate) ? new BigNumber(Number(amount)).times(Number(rate)).div(100).round(0).toFixed() : undefined
}

/** The money that a withdrawal brings; `deduction` is the part of the fee that coupons pay. */
export function proceedsOf(amount: Entry, deduction: Entry, setting: Partial<herbWithdrawSetting> = {}) {
  if (!(Number(amount) > 0)) return '0'
  const fee = feeOf(amount, setting.fee_rate)
  if (fee === undefined || !isSum(deduction) || !isSum(setting.exchange_rate)) return
  return new BigNumber(Number(amount)).minus(fee).plus(Number(deduction)).times(Number(setting.exchange_rate)).toFixed()
}
