import { type Area, service, signedIn } from '../service'
import { couponsOf } from './coupon'
import { favouritesOf } from './favourite'
import { assetsOf, held } from './ledger'
import { countOrders } from './order'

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
