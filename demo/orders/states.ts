import type { orderData, orderEvent } from '@/types/order'
import type { Ledger } from '../areas/ledger'
import { timeText } from '../clock'
import { type DemoProgramme, isTeamProgramme } from './programmes'

export interface DemoOrder extends orderData {
  programme: DemoProgramme
  orderFlow: { stateValue: number; stateDesc: string }
  /** In ms. */
  createdAt?: number
  /** When it came into its state, in ms. Orders that were there from the start have none and stay as they are. */
  changedAt?: number
  memberCouponId?: unknown
  /** The mall keeps the goods: nothing is sent, and the order is done once it is paid. */
  isKept?: boolean
  /** Another programme whose orders it counts among too. */
  alsoIn?: DemoProgramme
  /** The ledger that a recharge pays into, if not the balance. */
  fills?: Ledger
  /** The member doesn't want to see it any more. What it has brought to others stays. */
  isDeleted?: boolean
  /** Why nothing came of it, in place of the state's name. */
  closeReason?: string
}

type Event = [code: string, text: string]

interface State {
  text: string
  events?: Event[]
  /** Seconds until the order goes on to the next state by itself. */
  stays?: number
}

/** When the member paid, in seconds. */
export const paidAt = ({ paymentTimeStr }: DemoOrder) => Date.parse(`${paymentTimeStr?.replace(' ', 'T')}+08:00`) / 1000

/** How long an order can be paid, in seconds. */
export const patience = 1800

const unpaid: Pick<State, 'events'> = {
  events: [
    ['C_CANCEL', '取消订单'],
    ['C_PAY', '去支付'],
  ],
}
const ending: State[] = [
  { text: '待发货', stays: 20 },
  {
    text: '待收货',
    events: [
      ['C_LOGISTICS', '查看物流'],
      ['C_CONFIRM', '确认收货'],
    ],
    stays: 600,
  },
  { text: '待评价', events: [['C_COMMENT', '去评价']] },
  { text: '已完成', events: [['C_DEL', '删除订单']] },
  { text: '已取消', events: [['C_DEL', '删除订单']] },
]
const ordinary: State[] = [{ text: '' }, { text: '待付款', ...unpaid }, ...ending]
const team: State[] = [{ text: '' }, { text: '待支付', ...unpaid }, { text: '拼团中' }, ...ending]

const statesOf = (programme: DemoProgramme) => (isTeamProgramme(programme) ? team : ordinary)

/** The status that a state of this name has in the programme. */
export const statusOf = (programme: DemoProgramme, text: string) =>
  statesOf(programme).findIndex(state => state.text === text)

const atPickUp: Event[] = [['C_DELIVERY_CODE', '提货码']]

/** Names the state and what the member can do in it. */
export function describe(order: DemoOrder, stateValue: number) {
  const { text = '', events = [] } = statesOf(order.programme)[stateValue] ?? {}
  const sent = order.deliveryType === 1 ? events.filter(([code]) => code !== 'C_LOGISTICS') : events
  const allowed = order.deliveryType === 3 && text === '待收货' ? atPickUp : sent
  order.orderFlow = { stateValue, stateDesc: text }
  order.orderStatus = stateValue
  order.eventList = allowed.map(([eventValue, eventNote], id): orderEvent => ({ id, eventValue, eventNote }))
}

/** Points shops take no comments. */
export const received = ({ programme }: DemoOrder) =>
  statusOf(programme, programme === 'integralShop' ? '已完成' : '待评价')

/** Nothing is sent while the member asks for the money back. */
const isHeld = ({ orderItemLst = [] }: DemoOrder) => orderItemLst.some(({ rightStatus }) => rightStatus === 2)

/** Brings an order to where it has got by now. Answers when it expired, in ms, if nobody has paid it in time. */
export function moveOn(order: DemoOrder): number | undefined {
  for (;;) {
    const { text, stays = Number.POSITIVE_INFINITY } = statesOf(order.programme)[order.orderFlow.stateValue] ?? {}
    const since = order.changedAt ?? Number.POSITIVE_INFINITY
    if (order.orderFlow.stateValue === 1)
      return since + patience * 1000 <= Date.now() ? since + patience * 1000 : undefined

    const due = since + stays * 1000
    if (!(due <= Date.now()) || (text === '待发货' && isHeld(order))) return undefined
    enter(order, text === '待收货' ? received(order) : order.orderFlow.stateValue + 1, due)
  }
}

export function enter(order: DemoOrder, stateValue: number, at: number) {
  const isPaying = order.orderFlow.stateValue === 1 && ![1, statusOf(order.programme, '已取消')].includes(stateValue)
  describe(order, stateValue)
  order.changedAt = at
  if (isPaying) order.paymentTimeStr ??= timeText(at)
  if (stateValue === received(order)) order.receiveTimeStr ??= timeText(at)
}
