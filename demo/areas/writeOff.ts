import type { writeOffRecord } from '@/types/order'
import { timeText } from '../clock'
import { nextNumber } from '../numbers'
import { received, statusOf } from '../orders/states'
import { rowsOf } from '../rows'
import { type Access, type Area, inDomain, type MemberCall, paged, refuse, service, signedIn } from '../service'
import { exact } from '../sums'
import { counterOf } from './localStore'
import { type DemoOrder, type DemoProgramme, findOrder, setState } from './order'

declare module '../records' {
  interface DemoRecords {
    /** What clerks have handed out, by member code, newest first. */
    writeOffs: Record<string, writeOffRecord[]>
    /** The same of local stores, by their ids. */
    storeWriteOffs: Record<number, writeOffRecord[]>
  }
}

const clerk: Access<MemberCall> = call => {
  const given = signedIn(call)
  return Number(given.member.isOffline) ? given : refuse('您不是核销员')
}

const recordsOf = ({ records, member }: MemberCall) => rowsOf(records.writeOffs, member.memberCode)

function handOut(call: MemberCall, orderNo: string, done = recordsOf(call)) {
  const order = findOrder(call, orderNo)
  if (order.deliveryType !== 3) refuse('该订单不是自提订单')
  if (order.orderFlow.stateValue !== statusOf(order.programme, '待收货')) refuse('该订单当前不能核销')
  setState(order, received(order))
  const { payAmount = 0 } = order
  done.unshift({ id: nextNumber(call.records), orderNo, payAmount, createdTimeStr: timeText() })
}

const sumOf = (done: writeOffRecord[]) => exact(done.reduce((sum, { payAmount }) => sum + Number(payAmount), 0))

/** What was handed out before the demo began. */
const earlier = (orders: DemoOrder[] = [], programme: DemoProgramme): writeOffRecord[] =>
  orders
    .filter(one => one.programme === programme && one.deliveryType === 3 && one.receiveTimeStr)
    .map(({ id, orderNo, payAmount = 0, receiveTimeStr = '' }) => ({
      id: Number(id),
      orderNo,
      payAmount,
      createdTimeStr: receiveTimeStr,
    }))

const atCounter = (call: MemberCall) => {
  const store = counterOf(call) ?? refuse('您不是门店核销员')
  return { store, done: rowsOf(call.records.storeWriteOffs, store.id) }
}

export const area: Area = {
  records: ({ orders }) => ({
    writeOffs: { M10002: earlier(orders.M10001, 'shop') },
    storeWriteOffs: { 501: earlier(orders.M10001, 'store') },
  }),
  services: [
    service('mall-portal-api/api/member/info/getMemberWriteOff', clerk, call => {
      const done = recordsOf(call)
      return {
        totalAmount: sumOf(done),
        totalCount: done.length,
      }
    }),
    service('mall-portal-api/api/member/info/listWriteOffData', clerk, call => paged(recordsOf(call), call)),
    service('mall-portal-api/api/member/order/memberWriteOffOrder', clerk, (call, { orderNo }: { orderNo: string }) =>
      handOut(call, orderNo),
    ),
    ...inDomain('STORE_MAIN_DOMAIN', [
      service('api/clerk/check', signedIn, (call, { order_no }: { order_no: string }) =>
        handOut(call, order_no, atCounter(call).done),
      ),
      service('api/clerk/index', signedIn, call => {
        const { store, done } = atCounter(call)
        return {
          clerk: { store: { id: store.id, name: store.name }, clerk_money: sumOf(done), clerk_count: done.length },
        }
      }),
      service('api/clerk/record', signedIn, call =>
        paged(
          atCounter(call).done.map(({ id, orderNo, payAmount, createdTimeStr }) => ({
            id,
            order_no: orderNo,
            money: payAmount,
            time: createdTimeStr,
          })),
          call,
        ),
      ),
    ]),
  ],
}
