import type { memberInfo, memberIntegral } from '@/types/member'
import { type Area, type MemberCall, service, signedIn } from '../service'
import { couponsOf } from './coupon'
import { held } from './ledger'
import { countOrders } from './order'

declare module '../records' {
  interface DemoRecords {
    /** What members own beside money and assets, by member code. Whoever is missing owns nothing yet. */
    possessions: Record<string, Partial<memberInfo>>
  }
}

/** What a member holds of each asset kind. */
export const assetsOf = ({ records, member }: MemberCall): memberIntegral[] =>
  (records.platform.integralTypeList ?? []).map(({ id, name }) => ({
    typeId: id,
    integralName: name,
    usableIntegral: held(records, member.memberCode, `asset${id}`),
    freezeIntegral: held(records, member.memberCode, `frozen${id}`),
  }))

export const area: Area = {
  records: () => ({
    possessions: {
      M10001: { collectCount: 18 },
      M10002: { collectCount: 4 },
    },
  }),
  services: [
    service('mall-portal-api/api/member/info/getMemberInfo', signedIn, call => ({
      ...call.member,
      collectCount: 0,
      memberMoneyRes: { usableAmount: held(call.records, call.member.memberCode, 'money') },
      memberCouponRes: { unusedCount: couponsOf(call).filter(({ expireStatus }) => expireStatus === 1).length },
      memberIntegralLst: assetsOf(call),
      ...call.records.possessions[call.member.memberCode],
      orderCountLst: countOrders(call, 'shop'),
    })),
  ],
}
