import type { goodsComment } from '@/types/goods'
import type { orderCount } from '@/types/member'
import type { orderData } from '@/types/order'
import { daysAgo, timeText } from '../clock'
import { nextNumber } from '../numbers'
import { type OrderLine, orderOf } from '../orders/build'
import { bookPayments, closeOrder, followOrders } from '../orders/close'
import { otherOrders, seededOrders } from '../orders/past'
import { type DemoProgramme, demoProgrammes, isTeamProgramme, servicesOf } from '../orders/programmes'
import { type DemoOrder, enter, patience, received, statusOf } from '../orders/states'
import { rowsOf } from '../rows'
import { type Area, inDomain, type MemberCall, paged, refuse, service, signedIn } from '../service'
import { soldAs } from './goods'
import { counterOf } from './localStore'
import { cancelStoreOrder, hideStoreOrder } from './storeOrder'
import { shownTeam, teamOf } from './team'

export type { OrderLine } from '../orders/build'
export type { DemoProgramme } from '../orders/programmes'
export type { DemoOrder } from '../orders/states'

declare module '../records' {
  interface DemoRecords {
    /** Orders by member code, newest first. */
    orders: Record<string, DemoOrder[]>
  }
}

/** Also decides what the member can do with the order. From there it goes on by itself: it is sent, received... */
export const setState = (order: DemoOrder, stateValue: number) => enter(order, stateValue, Date.now())

const ordersOf = ({ records, member }: MemberCall) => rowsOf(records.orders, member.memberCode)

/** What the member sees of them. */
const listed = (call: MemberCall) => ordersOf(call).filter(({ isDeleted }) => !isDeleted)

const findOwn = (call: MemberCall, orderNo: string) =>
  listed(call).find(one => one.orderNo === orderNo) ?? refuse('订单不存在')

/** One of the member's own orders, or one that is picked up at the member's store. */
export function findOrder(call: MemberCall, orderNo: string) {
  const isAsked = (one: DemoOrder) => one.orderNo === orderNo
  const isClerk = Boolean(Number(call.member.isOffline) || counterOf(call))
  const others = isClerk ? Object.values(call.records.orders).flat() : []
  return (
    listed(call).find(isAsked) ?? others.find(one => isAsked(one) && one.deliveryType === 3) ?? refuse('订单不存在')
  )
}

/** What an order says beside its state. */
type Facts = Partial<Omit<DemoOrder, 'orderFlow'>>

/** The newest order of the member, still to be paid. `own` takes the place of what the lines come to. */
export function addOrder(call: MemberCall, programme: DemoProgramme, lines: OrderLine[], own: Facts = {}) {
  const order = Object.assign(orderOf(programme, nextNumber(call.records), lines, Date.now()), own)
  setState(order, 1)
  ordersOf(call).unshift(order)
  return order
}

/** The same for an order that was paid and done with so many days ago. */
export function addPastOrder(call: MemberCall, days: number, ...order: [DemoProgramme, OrderLine[], Facts?]) {
  const past = addOrder(call, ...order)
  const createdAt = daysAgo(days) * 1000
  setState(past, statusOf(past.programme, '已完成'))
  Object.assign(past, { createdAt, createdTimeStr: timeText(createdAt), paymentTimeStr: timeText(createdAt + 6e4) })
  past.payTypeStr ??= '微信支付'
  past.changedAt = undefined

  const orders = ordersOf(call)
  orders.shift()
  const later = orders.findIndex(one => one.programme === past.programme && Number(one.createdAt) < createdAt)
  orders.splice(later < 0 ? orders.length : later, 0, past)
  return past
}

/** The lines of an order whose goods can't be given back: they are passed or sold on. */
export const withoutRights = ({ orderItemLst = [] }: DemoOrder) =>
  orderItemLst.map(line => ({ ...line, rightStatus: 0 }))

/** An order as the app gets it. A store may have another name by now. */
const shown =
  ({ records }: MemberCall) =>
  ({
    programme,
    createdAt,
    changedAt = Date.now(),
    memberCouponId,
    isKept,
    alsoIn,
    fills,
    closeReason,
    isDeleted: _,
    ...facts
  }: DemoOrder): orderData => {
    const store = records.localStores.find(({ id }) => id === facts.store_id)
    const order = store ? { ...facts, store_name: store.name, store_logo: store.logo_img } : facts
    const { stateValue } = order.orderFlow
    if (closeReason) return { ...order, orderFlow: { stateValue, stateDesc: closeReason } }
    const left = patience - Math.floor((Date.now() - changedAt) / 1000)
    return stateValue === 1 ? { ...order, orderAutoCloseTime: Math.max(0, left) } : order
  }

const inState = (call: MemberCall, programme: DemoProgramme, state: number) =>
  listed(call).filter(
    one => [one.programme, one.alsoIn].includes(programme) && (!state || one.orderFlow.stateValue === state),
  )

/** How many orders of a programme wait in each status. */
export const countOrders = (call: MemberCall, programme: DemoProgramme): orderCount[] =>
  [1, 2, 3, 4].map(stateValue => ({ stateValue, orderCount: inState(call, programme, stateValue).length }))

function programmeServices(programme: DemoProgramme) {
  const { domain, list, info, counts } = servicesOf(programme)
  const services = [
    service(list, signedIn, (call, { orderStatus, store_id }: { orderStatus?: number; store_id?: string }) =>
      paged(
        inState(call, programme, Number(orderStatus) || 0)
          .filter(order => !store_id || String(order.store_id) === store_id)
          .map(shown(call)),
        call,
      ),
    ),
  ]
  if (info) {
    services.push(
      service(info, signedIn, (call, { orderNo }: { orderNo: string }) => {
        const order = findOrder(call, orderNo)
        if (!isTeamProgramme(programme)) return shown(call)(order)
        return { order: shown(call)(order), team: shownTeam(teamOf(call.records, order)) }
      }),
    )
  }
  if (counts) {
    services.push(
      service(`${counts}/getOrderCountList`, signedIn, call => {
        const list = countOrders(call, programme)
        if (programme !== 'store') return list
        return { list, is_clerk: counterOf(call) ? 1 : 0 }
      }),
    )
  }
  return inDomain(domain, services)
}

const change = (name: string, step: (order: DemoOrder, call: MemberCall) => void) =>
  service(`mall-portal-api/api/member/order/${name}`, signedIn, (call, { orderNo }: { orderNo: string }) =>
    step(findOwn(call, orderNo), call),
  )

interface Comment {
  orderNo: string
  isAnonymous: number
  orderCommentItemReqList: (Pick<goodsComment, 'content' | 'imageUrlLst' | 'commentContextType'> & {
    orderItemId: number | string
    commentLevel: number
  })[]
}

const isIn = ({ orderFlow }: DemoOrder, ...states: string[]) => states.includes(orderFlow.stateDesc)

export const area: Area = {
  records: others => ({ orders: { M10001: seededOrders(others), M10002: otherOrders(others.goods) } }),
  seed(records) {
    for (const memberCode of Object.keys(records.orders)) bookPayments(records, memberCode)
  },
  follow: followOrders,
  services: [
    ...demoProgrammes.flatMap(programmeServices),
    service('mall-portal-api/api/member/order/cancelOrder', signedIn, (call, { orderNo }: { orderNo: string }) => {
      if (cancelStoreOrder(call, orderNo)) return
      const order = findOwn(call, orderNo)
      if (!isIn(order, '待付款', '待支付')) refuse('订单已支付，不能取消')
      closeOrder(call.records, call.member.memberCode, order)
    }),
    change('confirmReceipt', order => {
      if (!isIn(order, '待收货')) refuse('订单还不能确认收货')
      setState(order, received(order))
    }),
    service('mall-portal-api/api/member/order/commentOrder', signedIn, (call, comment: Comment) => {
      const order = findOrder(call, comment.orderNo)
      if (!isIn(order, '待评价')) refuse('订单不能评价')
      for (const {
        orderItemId,
        commentLevel,
        content,
        imageUrlLst,
        commentContextType,
      } of comment.orderCommentItemReqList) {
        const line =
          order.orderItemLst?.find(one => String(one.orderItemId) === String(orderItemId)) ?? refuse('商品不存在')
        const goods = soldAs(call.records, line.productId)
        goods?.commentLst.unshift({
          icon: comment.isAnonymous ? '' : (call.member.icon ?? ''),
          nickName: comment.isAnonymous ? '匿名用户' : (call.member.nickName ?? ''),
          createdTimeStr: timeText(),
          deliveryLevel: commentLevel,
          content: content || '此用户没有填写评价',
          commentContextType,
          imageUrlLst,
          commentReplayLst: [],
        })
      }
      setState(order, statusOf(order.programme, '已完成'))
    }),
    service('mall-portal-api/api/member/order/deleteOrder', signedIn, (call, { orderNo }: { orderNo: string }) => {
      if (hideStoreOrder(call, orderNo)) return
      const order = findOwn(call, orderNo)
      if (!isIn(order, '已完成', '已取消')) refuse('进行中的订单不能删除')
      order.isDeleted = true
    }),
  ],
}
