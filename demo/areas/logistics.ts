import type { logisticsInfo, parcel } from '@/types/afterSale'
import { dayStart, timeText, whileOpen } from '../clock'
import type { DemoOrder } from '../orders/states'
import { type Area, inDomain, type MemberCall, refuse, service, signedIn } from '../service'
import { findOrder } from './order'

const isSent = ({ orderFlow }: DemoOrder) => ['待收货', '待评价', '已完成'].includes(orderFlow.stateDesc)

/** Orders of several goods travel in as many parcels. */
function parcelsOf(order: DemoOrder): parcel[] {
  if (!isSent(order) || order.deliveryType !== 2) return []
  return (order.orderItemLst ?? [{}]).map((_, index) => ({
    companyName: index ? '中通快递' : '顺丰速运',
    deliveryNo: `${index ? 'ZT' : 'SF'}${order.id}8816${index}`,
  }))
}

const way = [
  '【杭州市】您的快件已签收，签收人：本人',
  '【杭州市】快件正在派送中，快递员：小吴，电话 13900000000',
  '【杭州市】快件已到达西湖文新营业点',
  '【嘉兴市】快件已离开嘉兴转运中心，正发往杭州',
  '【嘉兴市】快件已到达嘉兴转运中心',
  '【嘉兴市】已揽收，感谢使用',
]

const hour = 36e5

/** The latest morning on which the couriers set out. */
function morning() {
  const start = 9.2 * hour
  return dayStart(Date.now() - start) + start
}

/** A parcel of today gets on every few seconds, one of an earlier day every few hours. */
function eventsOf({ orderFlow, changedAt, createdAt }: DemoOrder) {
  const isThere = orderFlow.stateDesc !== '待收货'
  const pace = changedAt ? 8000 : 3 * hour
  const passed = changedAt ? Math.floor((Date.now() - changedAt) / pace) : way.length
  const done = isThere ? way.length : Math.min(way.length - 1, 1 + passed)
  // Signed for shortly before the order was done.
  const arrived = whileOpen(Math.min(Number(createdAt) + 57 * hour, Date.now() - 2 * hour))
  const last = isThere ? arrived : morning()
  const from = changedAt ? Math.min(changedAt, Date.now() - (done - 1) * pace) : last - (done - 1) * pace
  return way
    .slice(way.length - done)
    .map((context, index) => ({ context, time: timeText(from + (done - 1 - index) * pace) }))
}

interface Parcel {
  orderNo?: string
  express_number?: string
}

const track = (call: MemberCall, { orderNo, express_number }: Parcel): logisticsInfo => {
  if (!express_number) refuse('请填写快递单号')
  const order = orderNo ? findOrder(call, orderNo) : undefined
  return {
    data: order
      ? eventsOf(order)
      : way.map((context, index) => ({ context, time: timeText(morning() - index * 3 * hour) })),
  }
}

const path = 'mall-portal-api/api/member/order/getOrderLogistics'

export const area: Area = {
  services: [
    service(`${path}V2`, signedIn, (call, { orderNo }: { orderNo: string }) => parcelsOf(findOrder(call, orderNo))),
    service(path, signedIn, (call, { orderNo }: { orderNo: string }) => parcelsOf(findOrder(call, orderNo))[0]),
    ...inDomain('EXPRESS_ASSISTANT_DOMAIN', [
      service('plugin/express-assistant/frontend/queryExpress', signedIn, track),
    ]),
  ],
}
