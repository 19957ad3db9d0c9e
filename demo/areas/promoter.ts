import { cardOf } from '../catalogue'
import { apply, isIn, standingOf } from '../income/commissions'
import type { DemoOrder } from '../orders/states'
import { type Area, type MemberCall, refuse, service, signedIn } from '../service'

/** -1: has bought nothing yet, 0: may apply, 1: has applied. */
function statusOf(call: MemberCall) {
  if (standingOf(call, 'promoter').state !== 'none') return 1
  const isPaid = ({ orderFlow }: DemoOrder) => !['待付款', '待支付', '已取消'].includes(orderFlow.stateDesc)
  return call.records.orders[call.member.memberCode]?.some(isPaid) ? 0 : -1
}

export const area: Area = {
  follow(records) {
    for (const { member } of records.accounts) if (isIn({ records, member }, 'promoter')) member.isPopularize = 1
  },
  services: [
    service('mall-portal-api/api/member/info/getApplyPopularize', signedIn, call => ({
      decorationId: 'apply',
      applyBk: '',
      isPopularize: call.member.isPopularize,
      applyStatus: statusOf(call),
      qualified: 3,
      refuseReason: '',
      relationCondition: {
        buyProduct: { isSelect: 1, conditionValueItems: call.records.goods.slice(0, 3).map(cardOf) },
        consumeAmount: { isSelect: 0, conditionValue: 0 },
        consumeCount: { isSelect: 1, conditionValue: 1 },
        rechargeAmount: { isSelect: 0, conditionValue: 0 },
        rechargeCount: { isSelect: 0, conditionValue: 0 },
        memberLevel: { isSelect: 0, conditionValueItems: [] },
        subscribeWeChatMp: { isSelect: 0 },
      },
    })),
    service(
      'mall-portal-api/api/member/info/applyPopularize',
      signedIn,
      (call, { customFormId }: { customFormId?: number | string }) => {
        const { records, member } = call
        const isMine = records.submissions.some(
          one => String(one.id) === String(customFormId) && one.memberCode === member.memberCode,
        )
        if (!isMine) refuse('请先填写申请表')
        if (statusOf(call) !== 0) refuse('暂时不能申请')
        apply(call, 'promoter')
      },
    ),
  ],
}
