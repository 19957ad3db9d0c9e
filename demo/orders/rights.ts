import type { rightsInfo } from '@/types/afterSale'
import type { orderEvent, orderItem } from '@/types/order'
import { photo } from '../pictures/photo'
import { exact } from '../sums'
import type { DemoProgramme } from './programmes'
import { type DemoOrder, describe, statusOf } from './states'

export interface DemoRights extends rightsInfo {
  programme: DemoProgramme
  state: RightsState
  /** When it came into its state, in ms. Those that were there from the start stay as they are. */
  changedAt?: number
  /** The member has the goods. */
  isReceived: boolean
}

export type RightsState = '待审核' | '待退货' | '待商家收货' | '退款中' | '已退款' | '已撤销' | '已拒绝'

const cancel = ['C_R_CANCEL', '撤销申请']
const events: Partial<Record<RightsState, string[][]>> = {
  待审核: [cancel],
  待退货: [cancel, ['C_R_LOGISTICS', '填写物流']],
}

/** Seconds in a state, and what follows by itself. Goods come back only when the member sends them. */
const following = (rights: DemoRights): [seconds: number, next: RightsState] | undefined => {
  const { state, rightTypeStr, isReceived } = rights
  if (state === '待审核' && rightTypeStr !== '退货退款') return [15, isReceived ? '已拒绝' : '退款中']
  if (state === '待审核') return [15, '待退货']
  if (state === '待商家收货') return [20, '退款中']
  return state === '退款中' ? [10, '已退款'] : undefined
}

const returnAddress = {
  name: '拾光好物售后部',
  mobile: '4008001234',
  province: '浙江省',
  city: '嘉兴市',
  region: '桐乡市',
  street: '振东街道 电商园 2 号仓',
}

export function enterRights(rights: DemoRights, state: RightsState, at?: number) {
  rights.state = state
  rights.changedAt = at
  rights.omsOrderRightsFlow = { stateDesc: state }
  rights.eventList = (events[state] ?? []).map(
    ([eventValue = '', eventNote = ''], id): orderEvent => ({ id, eventValue, eventNote }),
  )
  if (state === '待退货') rights.orderRightsAddress = returnAddress
  if (state === '已拒绝') rights.refuseReason = '商品已签收，请申请退货退款，并将商品寄回'
  for (const line of rights.orderItemLst ?? []) {
    line.rightStatus = state === '已退款' ? 3 : ['已撤销', '已拒绝'].includes(state) ? 1 : 2
  }
}

/** Brings a request to where it has got by now. Answers whether the money has gone back on the way. */
export function moveRightsOn(rights: DemoRights) {
  let isRefunded = false
  for (;;) {
    const [seconds, next] = following(rights) ?? []
    const due = (rights.changedAt ?? Number.NaN) + Number(seconds) * 1000
    if (!next || !(due <= Date.now())) return isRefunded
    enterRights(rights, next, due)
    isRefunded ||= next === '已退款'
  }
}

/** A line's part of what was taken off the whole order. The parts of all lines come to exactly that. */
export function partOf({ orderItemLst = [] }: DemoOrder, line: orderItem, amount: number) {
  const place = orderItemLst.indexOf(line)
  const worth = (lines: orderItem[]) =>
    lines.reduce((sum, { activityPrice, buyNum }) => sum + Number(activityPrice) * buyNum, 0)
  const upTo = (end: number) => exact((amount * worth(orderItemLst.slice(0, end))) / (worth(orderItemLst) || 1))
  return exact(upTo(place + 1) - upTo(place))
}

/** What a line's refund comes to. The freight comes back with the last line of an order that hasn't been sent. */
export function refundOf(order: DemoOrder, line: orderItem) {
  const reduction = partOf(order, line, Number(order.promotionAmount ?? 0))
  const productAmount = exact(Math.max(0, Number(line.activityPrice) * line.buyNum - reduction))
  const isLast = order.orderItemLst?.every(one => one === line || one.rightStatus === 3)
  const freight = order.orderFlow.stateDesc === '待发货' && isLast ? Number(order.freightAmount ?? 0) : 0
  const integral = partOf(order, line, Number(order.integralAmount ?? 0))
  return {
    productAmount,
    productIntegralAmount: integral,
    freightAmount: freight,
    freightIntegralAmount: 0,
    returnIntegralAmount: integral,
    returnAmount: exact(productAmount - integral + freight),
  }
}

/** Of an order whose goods were all paid back nothing is left to wait for. */
export function closeRefunded(order: DemoOrder) {
  const isOver = ['已完成', '已取消'].includes(order.orderFlow.stateDesc)
  if (isOver || order.orderItemLst?.some(({ rightStatus }) => rightStatus !== 3)) return
  describe(order, statusOf(order.programme, '已取消'))
  order.closeReason = '已退款'
}

export const reasons = ['不想要了', '商品与描述不符', '质量问题', '少件或漏发', '商家发错货'].map((reason, index) => ({
  id: index + 1,
  reason,
}))

export function rightsOf(order: DemoOrder, line: orderItem, id: number, isReturn: boolean): DemoRights {
  const rights: DemoRights = {
    programme: order.programme,
    state: '待审核',
    isReceived: ['待评价', '已完成'].includes(order.orderFlow.stateDesc),
    id,
    rightNo: `SH${String(id).padStart(12, '0')}`,
    orderNo: order.orderNo,
    rightTypeStr: isReturn ? '退货退款' : '仅退款',
    refundChannelStr: order.payTypeStr?.startsWith('余额') === false ? '原路退回' : '退回余额',
    returnAmount: refundOf(order, line).returnAmount,
    // The order's own line, whose state follows the request's.
    orderItemLst: [line],
  }
  enterRights(rights, '待审核')
  return rights
}

const shown: RightsState[] = ['待退货', '待审核', '已退款', '待商家收货', '已拒绝']

/** Requests on orders that have long been received, one programme after another. */
export function seededRights(orders: DemoOrder[]) {
  const isOver = ({ programme, orderFlow }: DemoOrder) =>
    orderFlow.stateDesc === '已完成' || (programme !== 'shop' && orderFlow.stateDesc === '待评价')
  const eligible = orders.filter(order => order.orderItemLst && order.deliveryType !== 1 && isOver(order))
  const ofMall = eligible.filter(({ programme }) => programme === 'shop').slice(0, 23)
  const others = eligible.filter(({ programme }) => programme !== 'shop')
  return [...ofMall, ...others].map((order, index) => {
    const [line] = order.orderItemLst as [orderItem]
    const state = shown[index % shown.length] as RightsState
    const rights = rightsOf(order, line, 5000 - index, !['待审核', '已拒绝'].includes(state))
    rights.orderRightsReason = {
      rightReason: reasons[index % 5]?.reason,
      rightNote: index % 3 ? '麻烦尽快处理，谢谢' : '',
    }
    rights.orderRightsPicLst = [{ imageUrl: line.albumUrl }, { imageUrl: photo('parcel', 'cream') }]
    if (!['待审核', '已拒绝'].includes(state)) enterRights(rights, '待退货')
    if (state === '待商家收货' || state === '已退款') {
      rights.orderRightsLogistics = { companyName: '顺丰速运', deliveryNo: `SF10${rights.id}66${index}` }
    }
    enterRights(rights, state)
    closeRefunded(order)
    return rights
  })
}
