import type { memberIntegral } from '@/types/member'
import { type Area, type MemberCall, service, signedIn } from '../service'
import { couponsOf } from './coupon'
import { favouritesOf } from './favourite'
import { held } from './ledger'
import { countOrders } from './order'

/** What a member holds of each asset kind. */
export const assetsOf = ({ records, member }: MemberCall): memberIntegral[] =>
  (records.platform.integralTypeList ?? []).map(({ id, name }) => ({
    typeId: id,
    integralName: name,
    usableIntegral: held(records, member.memberCode, `asset${id}`),
    freezeIntegral: held(records, member.memberCode, `frozen${id}`),
  }))

export const area: Area = {
  services: [
    service('mall-portal-api/api/member/info/getMemberInfo', signedIn, call => ({
      ...call.member,
      collectCount: favouritesOf(call).length,
      memberMoneyRes: { usableAmount: held(call.records, call.member.memberCode, 'money') },
      memberCouponRes: { unusedCount: couponsOf(call).filter(({ expireStatus }) => expireStatus === 1).length },
      memberIntegralLst: assetsOf(call),
      orderCountLst: countOrders(call, 'shop'),
    })),
  ],
}
