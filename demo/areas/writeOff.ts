import type { writeOffRecord } from '@/types/order'
import { received, statusOf, timeText } from '../orders/states'
import { type Access, type Area, inDomain, type MemberCall, paged, refuse, service, signedIn } from '../service'
import { exact } from './ledger'
import { counterOf } from './localStore'
import { findOrder, setState } from './order'

declare module '../records' {
  interface DemoRecords {
    /** What clerks have handed out, by member code, newest first. */
    writeOffs: Record<string, writeOffRecord[]>
  }
}

const clerk: Access<MemberCall> = call => {
  const given = signedIn(call)
  return Number(given.member.isOffline) ? given : refuse('您不是核销员')
}

function recordsOf({ records, member }: MemberCall): writeOffRecord[] {
  records.writeOffs[member.memberCode] ??= []
  return records.writeOffs[member.memberCode] as writeOffRecord[]
}

function handOut(call: MemberCall, orderNo: string) {
  const order = findOrder(call, orderNo)
  if (order.deliveryType !== 3) refuse('该订单不是自提订单')
  if (order.orderFlow.stateValue !== statusOf(order.programme, '待收货')) refuse('该订单当前不能核销')
  setState(order, received(order))
  const { payAmount = 0 } = order
  recordsOf(call).unshift({ id: Date.now(), orderNo, payAmount, createdTimeStr: timeText(Date.now()) })
}

export const area: Area = {
  records: ({ orders }) => ({
    writeOffs: {
      M10002: (orders.M10001 ?? [])
        .filter(
          ({ programme, deliveryType, receiveTimeStr }) => programme === 'shop' && deliveryType === 3 && receiveTimeStr,
        )
        .map(({ id, orderNo, payAmount = 0, receiveTimeStr = '' }) => ({
          id: Number(id),
          orderNo,
          payAmount,
          createdTimeStr: receiveTimeStr,
        })),
    },
  }),
  services: [
    service('mall-portal-api/api/member/info/getMemberWriteOff', clerk, call => {
      const done = recordsOf(call)
      return {
        totalAmount: exact(done.reduce((sum, { payAmount }) => sum + Number(payAmount), 0)),
        totalCount: done.length,
      }
    }),
    service('mall-portal-api/api/member/info/listWriteOffData', clerk, call => paged(recordsOf(call), call)),
    service('mall-portal-api/api/member/order/memberWriteOffOrder', clerk, (call, { orderNo }: { orderNo: string }) =>
      handOut(call, orderNo),
    ),
    ...inDomain('STORE_MAIN_DOMAIN', [
      service('api/clerk/check', signedIn, (call, { order_no }: { order_no: string }) => {
        if (!counterOf(call)) refuse('您不是门店核销员')
        handOut(call, order_no)
      }),
    ]),
  ],
}
