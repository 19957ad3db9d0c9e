import type { couponItem, couponStatus } from '@/types/coupon'

/** What a coupon is called by its kind. Nothing for a kind that the app doesn't know. */
export const couponKind = ({ couponType }: couponItem): string | undefined =>
  ({ 1: '代金券', 2: '折扣券', 3: '兑换券' })[Number(couponType)]

const states: Partial<Record<number, string>> = { 1: '未使用', 2: '已锁定', 3: '已使用', 4: '已过期', 5: '已作废' }

/** The states that a member's coupons are looked through by. */
export const couponTabs = [
  { label: '未使用', value: 1 },
  { label: '已使用', value: 3 },
  { label: '已过期', value: 4 },
  { label: '已作废', value: 5 },
  { label: '已锁定', value: 2 },
] as const

/** How the card shows a coupon that a member holds. */
export const heldCoupon = (status: couponStatus | string) => ({
  state: Number(status) === 1 ? ('use' as const) : ('not' as const),
  notText: states[Number(status)],
})
