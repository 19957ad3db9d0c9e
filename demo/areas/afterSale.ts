import type { rightsInfo } from '@/types/afterSale'
import type { orderItem } from '@/types/order'
import { nextNumber } from '../numbers'
import { refund, returnAssets } from '../orders/close'
import { type DemoProgramme, isTeamProgramme, servicesOf } from '../orders/programmes'
import {
  closeRefunded,
  type DemoRights,
  enterRights,
  moveRightsOn,
  type RightsState,
  reasons,
  refundOf,
  rightsOf,
  seededRights,
} from '../orders/rights'
import type { DemoRecords } from '../records'
import { rowsOf } from '../rows'
import { type Area, inDomain, type MemberCall, paged, refuse, service, signedIn } from '../service'
import { findOrder } from './order'

declare module '../records' {
  interface DemoRecords {
    /** After-sale requests by member code, newest first. */
    rights: Record<string, DemoRights[]>
  }
}

const companies = ['顺丰速运', '中通快递', '圆通速递', '韵达快递', '京东物流'].map((companyName, index) => ({
  companyId: index + 1,
  companyName,
}))

const allOf = ({ records, member }: MemberCall) => rowsOf(records.rights, member.memberCode)

/** Money and points go back, and an order of which nothing is left is over. */
function payBack(records: DemoRecords, memberCode: string, rights: DemoRights, at = Date.now()) {
  const { orderNo, orderItemLst = [], returnAmount } = rights
  const order = records.orders[memberCode]?.find(one => one.orderNo === orderNo)
  if (!order) return
  refund(records, memberCode, order, Number(returnAmount), at)
  for (const line of orderItemLst) returnAssets(records, memberCode, order, at, line)
  closeRefunded(order)
}

function follow(records: DemoRecords) {
  for (const [memberCode, all] of Object.entries(records.rights)) {
    for (const rights of all) if (moveRightsOn(rights)) payBack(records, memberCode, rights)
  }
}

interface Numbers {
  rightNo?: string
  orderItemId?: string | number
}

/** By its number, else the newest one on an order's line. */
const find = (call: MemberCall, { rightNo, orderItemId }: Numbers) =>
  allOf(call).find(one =>
    rightNo
      ? one.rightNo === rightNo
      : one.orderItemLst?.some(line => String(line.orderItemId) === String(orderItemId)),
  ) ?? refuse('售后申请不存在')

const shown = ({ programme, state, changedAt, isReceived, ...rights }: DemoRights): rightsInfo => rights

function lineOf(call: MemberCall, { orderNo, orderItemId }: { orderNo: string; orderItemId: string | number }) {
  const order = findOrder(call, orderNo)
  const line: orderItem =
    order.orderItemLst?.find(one => String(one.orderItemId) === String(orderItemId)) ?? refuse('商品不存在')
  if (line.rightStatus !== 1) refuse('此商品已申请过售后')
  return { order, line }
}

const base = 'mall-portal-api/api/member/order-rights/'

/** Where the programmes list the requests on their orders. */
const lists: Partial<Record<DemoProgramme, string>> = {
  shop: `${base}list`,
  store: 'api/order/pageOrderRights',
  groupBooking: 'plugin/group-booking/api/active/pageOrderRights',
  groupBuyingLevel: 'plugin/CustomGroupBuyingLevel/frontend/members/orders/pageOrderRights',
  lucklyBuying: 'group/active/pageOrderRights',
  groupBookingRole: 'plugin/group-booking-role/group/active/pageOrderRights',
  discountReward: 'plugin/discount-reward/api/order/pageOrderRights',
  dealer: 'plugin/dealer/api/order/pageOrderRights',
  roseConversion: 'plugin/rose-conversion/api/order/pageOrderRights',
}

const details = (path: string) => service(path, signedIn, (call, numbers: Numbers) => shown(find(call, numbers)))

const programmeServices = (Object.entries(lists) as [DemoProgramme, string][]).flatMap(([programme, path]) => {
  const list = service(path, signedIn, call =>
    paged(
      allOf(call)
        .filter(one => one.programme === programme)
        .map(shown),
      call,
    ),
  )
  const own = programme === 'store' || isTeamProgramme(programme) ? [details(path.replace(/page(\w+)$/, 'get$1'))] : []
  return inDomain(servicesOf(programme).domain, [list, ...own])
})

interface Application {
  orderNo: string
  orderItemId: string | number
  rightType: number | string
  rightReasonId: number
  rightNote: string
  imageUrlLst: string[]
}

const step = <Data extends Numbers>(
  name: string,
  from: RightsState[],
  change: (rights: DemoRights, data: Data) => void,
) =>
  service(`${base}${name}`, signedIn, (call, data: Data) => {
    const rights = find(call, data)
    if (!from.includes(rights.state)) refuse('售后申请的状态已变更')
    change(rights, data)
  })

export const area: Area = {
  records: ({ orders }) => ({ rights: { M10001: seededRights(orders.M10001 ?? []) } }),
  seed(records) {
    const done = records.rights.M10001?.filter(({ state }) => state === '已退款') ?? []
    for (const [index, rights] of done.entries())
      payBack(records, 'M10001', rights, Date.now() - (index + 1) * 19 * 36e5)
  },
  follow,
  services: [
    ...programmeServices,
    details(`${base}getItem`),
    service(`${base}getRightType`, signedIn, (call, data: Application) => {
      const { order, line } = lineOf(call, data)
      const isSent = !['待发货', '拼团中'].includes(order.orderFlow.stateDesc)
      return { orderItemLst: [line], isOnlyRefund: 1, isOnlyRefundProduct: isSent ? 1 : 0 }
    }),
    service(`${base}getOrderRightsReason`, signedIn, (call, data: Application) => {
      const { order, line } = lineOf(call, data)
      return { orderItemLst: [line], ...refundOf(order, line), rightsReasonLst: reasons }
    }),
    service(`${base}applyOrderRights`, signedIn, (call, data: Application) => {
      const { order, line } = lineOf(call, data)
      const rightReason = reasons.find(({ id }) => id === data.rightReasonId)?.reason ?? refuse('请选择申请原因')
      const rights = rightsOf(order, line, nextNumber(call.records), String(data.rightType) === '2')
      rights.orderRightsReason = { rightReason, rightNote: data.rightNote }
      rights.orderRightsPicLst = data.imageUrlLst.map(imageUrl => ({ imageUrl }))
      rights.changedAt = Date.now()
      allOf(call).unshift(rights)
    }),
    step('cancelOrderRights', ['待审核', '待退货'], rights => enterRights(rights, '已撤销')),
    service(`${base}getLogisticsCompany`, signedIn, () => companies),
    step('logisticsOrderRights', ['待退货'], (rights, data: Numbers & { deliveryNo: string; companyId: number }) => {
      const { companyName } =
        companies.find(({ companyId }) => companyId === data.companyId) ?? refuse('请选择物流公司')
      rights.orderRightsLogistics = { companyName, deliveryNo: data.deliveryNo }
      enterRights(rights, '待商家收货', Date.now())
    }),
  ],
}
