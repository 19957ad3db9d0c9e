import type { couponItem, couponStatus, memberCoupon } from '@/types/coupon'
import { day, dayStart, seconds, timeText } from '../clock'
import { nextNumber } from '../numbers'
import type { DemoRecords } from '../records'
import { rowAt, rowsOf } from '../rows'
import { type Area, anyone, type MemberCall, paged, refuse, service, signedIn } from '../service'

declare module '../records' {
  interface DemoRecords {
    /** What the mall gives out. */
    coupons: DemoCoupon[]
    /** What members hold, by member code, newest first. `couponsOf` tells which of them are still good. */
    memberCoupons: Record<string, HeldCoupon[]>
  }
}

interface HeldCoupon extends memberCoupon {
  /** The store that gave it. */
  storeId?: number
}

export interface DemoCoupon extends couponItem {
  id: number
  /** Unix seconds. */
  startTime: number
  expireTime: number
  /** How many a member may take. */
  limit: number
}

function offered(): DemoCoupon[] {
  const today = dayStart() / 1000
  const coupon = (id: number, couponName: string, own: Partial<DemoCoupon>): DemoCoupon => ({
    id,
    couponName,
    couponType: 1,
    discountAmount: 0,
    useOrderAmount: 0,
    useNote: '每人限领一张',
    discountNote: '',
    useRuleNote: '全场通用，不与其他优惠券同时使用',
    startTime: today - 3 * day,
    expireTime: today + 28 * day - 60,
    limit: 1,
    ...own,
  })
  return [
    coupon(1, '新会员见面礼', { discountAmount: 10, useOrderAmount: 59 }),
    coupon(2, '换季上新满减券', { discountAmount: 30, useOrderAmount: 199, limit: 3, useNote: '每人限领三张' }),
    coupon(3, '全场折扣券', {
      couponType: 2,
      discountAmount: 8.5,
      useOrderAmount: 100,
      discountNote: '最多优惠 50 元',
    }),
    coupon(4, '手冲咖啡券', { couponType: 3, useRuleNote: '到店出示即可兑换' }),
    coupon(5, '生鲜无门槛券', { discountAmount: 5, useNote: '', useRuleNote: '' }),
  ]
}

const copyOf = ({ limit: _, ...coupon }: DemoCoupon, id: number, own: Partial<HeldCoupon> = {}): HeldCoupon => ({
  ...coupon,
  id,
  couponId: coupon.id,
  isTransfer: coupon.couponType === 3 ? 0 : 1,
  expireStatus: 1,
  ...own,
})

/** What the member holds, each in the state of this moment. */
export function couponsOf({ records, member }: MemberCall): HeldCoupon[] {
  const coupons = rowsOf(records.memberCoupons, member.memberCode)
  for (const coupon of coupons) {
    if (coupon.expireStatus === 1 && coupon.expireTime * 1000 < Date.now()) coupon.expireStatus = 4
  }
  return coupons
}

/** Puts a coupon of the platform's into what a member holds. */
export function giveCoupon(
  records: DemoRecords,
  memberCode: string,
  own: Partial<memberCoupon>,
  startTime = seconds(),
) {
  const held = rowsOf(records.memberCoupons, memberCode)
  const given = {
    ...rowAt(records.coupons, 0),
    id: 0,
    useOrderAmount: 0,
    startTime,
    expireTime: dayStart(startTime * 1000) / 1000 + 28 * day - 60,
  }
  const place = held.findIndex(one => one.startTime <= startTime)
  held.splice(place < 0 ? held.length : place, 0, copyOf(given, nextNumber(records), own))
}

/** The member takes one of those on offer, at the mall or at a store. */
export function collectCoupon(
  call: MemberCall,
  { couponId, store_id }: { couponId?: number | string; store_id?: number | string },
) {
  const coupon = call.records.coupons.find(({ id }) => String(id) === String(couponId))
  if (!coupon) refuse('优惠券不存在')
  const own = couponsOf(call)
  if (own.filter(held => held.couponId === coupon.id).length >= coupon.limit) refuse('您已经领取过了')
  own.unshift(copyOf(coupon, nextNumber(call.records), store_id ? { storeId: Number(store_id) } : {}))
}

export const area: Area = {
  records() {
    const coupons = offered()
    const { startTime } = rowAt(coupons, 0)
    const past = { startTime: startTime - 60 * day, expireTime: startTime - 30 * day }
    return {
      coupons,
      memberCoupons: {
        M10001: [
          copyOf(rowAt(coupons, 1), 105),
          copyOf(rowAt(coupons, 2), 104, { storeId: 501 }),
          copyOf(rowAt(coupons, 4), 103),
          copyOf(rowAt(coupons, 3), 102, { ...past, expireStatus: 3, storeId: 501 }),
          copyOf(rowAt(coupons, 4), 101, past),
        ],
      },
    }
  },
  services: [
    service(
      'mall-portal-api/api/product/coupon/getCouponByIds',
      anyone,
      ({ records }, { couponIdLst }: { couponIdLst?: unknown[] }) =>
        (couponIdLst ?? []).flatMap(id =>
          records.coupons
            .filter(coupon => String(coupon.id) === String(id))
            .map(({ limit: _, startTime, expireTime, ...coupon }) => ({
              ...coupon,
              startTimeStr: timeText(startTime * 1000).slice(0, 16),
              endTimeStr: timeText(expireTime * 1000).slice(0, 16),
            })),
        ),
    ),
    service('mall-portal-api/api/member/info/collectCoupon', signedIn, collectCoupon),
    service(
      'mall-portal-api/api/member/info/listMemberCoupon',
      signedIn,
      (call, { expireStatus }: { expireStatus?: couponStatus | 0 }) =>
        paged(
          couponsOf(call)
            .filter(coupon => !expireStatus || coupon.expireStatus === expireStatus)
            // Only what is still good can be given away.
            .map(coupon => (coupon.expireStatus === 1 ? coupon : { ...coupon, isTransfer: 0 })),
          call,
        ),
    ),
  ],
}
