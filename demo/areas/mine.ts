import type { memberInfo, orderCount } from '@/types/member'
import { type Area, inDomain, service, signedIn } from '../service'

declare module '../records' {
  interface DemoRecords {
    /** What members own, by member code. Whoever is missing owns nothing yet. */
    possessions: Record<string, Partial<memberInfo>>
  }
}

/** How many orders wait in each status, from 1 on. */
const counts = (...numbers: number[]): orderCount[] =>
  numbers.map((orderCount, index) => ({ stateValue: index + 1, orderCount }))

const nothing: Partial<memberInfo> = {
  collectCount: 0,
  memberMoneyRes: { usableAmount: 0 },
  memberCouponRes: { unusedCount: 0 },
  memberIntegralLst: [
    { typeId: 1, integralName: '积分', usableIntegral: 0 },
    { typeId: 2, integralName: '购物金', usableIntegral: 0 },
  ],
  orderCountLst: [],
}

const countList = (path: string, answer: (list: orderCount[]) => unknown, ...numbers: number[]) =>
  service(path, signedIn, () => answer(counts(...numbers)))
const plain = (list: orderCount[]) => list

export const area: Area = {
  records: () => ({
    possessions: {
      M10001: {
        collectCount: 18,
        memberMoneyRes: { usableAmount: 328.5 },
        memberCouponRes: { unusedCount: 5 },
        memberIntegralLst: [
          { typeId: 1, integralName: '积分', usableIntegral: 2460 },
          { typeId: 2, integralName: '购物金', usableIntegral: 8800 },
        ],
        orderCountLst: counts(1, 2, 1, 3),
      },
      M10002: { ...nothing, collectCount: 4, memberMoneyRes: { usableAmount: 12680.02 }, orderCountLst: counts(0, 1) },
    },
  }),
  services: [
    service('mall-portal-api/api/member/info/getMemberInfo', signedIn, ({ member, records }) => ({
      ...member,
      ...nothing,
      ...records.possessions[member.memberCode],
    })),
    ...inDomain('STORE_MAIN_DOMAIN', [countList('api/order/getOrderCountList', list => ({ list }), 0, 1)]),
    ...inDomain('LUCKLY_BUYING_DOMAIN', [countList('group/active/getOrderCountList', plain)]),
    ...inDomain('GROUP_BOOKING_DOMAIN', [countList('plugin/group-booking/api/active/getOrderCountList', plain, 0, 1)]),
    ...inDomain('GROUP_BOOKING_ROLE_DOMAIN', [
      countList('plugin/group-booking-role/group/active/getOrderCountList', plain),
    ]),
    ...inDomain('ROSE_CONVERSION_DOMAIN', [countList('plugin/rose-conversion/api/mine/getOrderCountList', plain)]),
    ...inDomain('DISCOUNT_REWARD_DOMAIN', [countList('plugin/discount-reward/api/mine/getOrderCountList', plain)]),
    ...inDomain('FREE_GIVING_DOMAIN', [countList('plugin/free-giving/api/mine/getOrderCountList', plain)]),
    ...inDomain('CASHIER_DESK_DOMAIN', [countList('plugin/cashier-desk/api/order/getOrderCountList', plain)]),
  ],
}
