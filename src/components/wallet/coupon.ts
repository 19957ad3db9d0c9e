import type { couponItem, couponStatus } from '@/types/coupon'

/** What a coupon is called by its kind. Nothing for a kind that the app doesn't know. */
export const couponKind = ({ couponType }: couponItem): string | undefined =>
  ({ 1: '代金券', 2: '折扣券', 3: '兑换券' })[Number(couponType)]

const ended: Partial<Record<number, string>> = { 2: '已锁定', 3: '已使用', 4: '已过期', 5: '已作废' }

/** How the card shows a coupon that a member holds. */
export const heldCoupon = (status: couponStatus | string) => ({
  state: Number(status) === 1 ? ('use' as const) : ('not' as const),
  notText: ended[Number(status)],
})
