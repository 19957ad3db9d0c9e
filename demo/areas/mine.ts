import type { memberInfo } from '@/types/member'
import { type Area, service, signedIn } from '../service'
import { countOrders } from './order'

declare module '../records' {
  interface DemoRecords {
    /** What members own, by member code. Whoever is missing owns nothing yet. */
    possessions: Record<string, Partial<memberInfo>>
  }
}

const nothing: Partial<memberInfo> = {
  collectCount: 0,
  memberMoneyRes: { usableAmount: 0 },
  memberCouponRes: { unusedCount: 0 },
  memberIntegralLst: [
    { typeId: 1, integralName: '积分', usableIntegral: 0 },
    { typeId: 2, integralName: '购物金', usableIntegral: 0 },
  ],
}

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
      },
      M10002: { ...nothing, collectCount: 4, memberMoneyRes: { usableAmount: 12680.02 } },
    },
  }),
  services: [
    service('mall-portal-api/api/member/info/getMemberInfo', signedIn, call => ({
      ...call.member,
      ...nothing,
      ...call.records.possessions[call.member.memberCode],
      orderCountLst: countOrders(call, 'shop'),
    })),
  ],
}
