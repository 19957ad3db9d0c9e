import type { skuStock } from '@/types/goods'
import type { orderCount } from '@/types/member'
import type { orderData, orderEvent } from '@/types/order'
import type { CatalogueGoods } from '../catalogue'
import { photo } from '../pictures/photo'
import { type Area, inDomain, type MemberCall, paged, refuse, service, signedIn } from '../service'

declare module '../records' {
  interface DemoRecords {
    /** Orders by member code, newest first. */
    orders: Record<string, DemoOrder[]>
  }
}

export type DemoProgramme = keyof typeof lists

export interface DemoOrder extends orderData {
  programme: DemoProgramme
}

/** Where each programme lists its orders. */
const lists = {
  shop: ['APP_MAIN_DOMAIN', 'mall-portal-api/api/member/order/list'],
  groupBuyingLevel: ['CUSTOM_GROUP_BUYING_LEVEL_DOMAIN', 'plugin/CustomGroupBuyingLevel/frontend/members/orders/index'],
  store: ['STORE_MAIN_DOMAIN', 'api/order/pageOrder'],
  cashierDesk: ['CASHIER_DESK_DOMAIN', 'plugin/cashier-desk/api/order/pageOrder'],
  integralShop: ['INTEGRAL_SHOP_DOMAIN', 'plugin/integral-shop/api/order/pageOrder'],
  dealer: ['DEALER_DOMAIN', 'plugin/dealer/api/order/pageOrder'],
  groupBooking: ['GROUP_BOOKING_DOMAIN', 'plugin/group-booking/api/active/pageOrder'],
  lucklyBuying: ['LUCKLY_BUYING_DOMAIN', 'group/active/pageOrder'],
  groupBookingRole: ['GROUP_BOOKING_ROLE_DOMAIN', 'plugin/group-booking-role/group/active/pageOrder'],
  roseConversion: ['ROSE_CONVERSION_DOMAIN', 'plugin/rose-conversion/api/order/pageOrder'],
  freeGiving: ['FREE_GIVING_DOMAIN', 'plugin/free-giving/api/order/pageOrder'],
  discountReward: ['DISCOUNT_REWARD_DOMAIN', 'plugin/discount-reward/api/order/pageOrder'],
  doctorStore: ['DOCTOR_STORE_DOMAIN', 'plugin/doctor-store/frontend/member/pageOrder'],
  periodization: ['PERIODIZATION_DOMAIN', 'plugin/periodization/frontend/order/index'],
  discountArea: ['DISCOUNT_AREA_DOMAIN', 'plugin/discount-area/api/mine/pageOrder'],
} as const

type State = [text: string, ...events: [code: string, text: string][]]

const ending: State[] = [
  ['待收货', ['C_LOGISTICS', '查看物流'], ['C_CONFIRM', '确认收货']],
  ['待评价', ['C_COMMENT', '去评价']],
  ['已完成', ['C_DEL', '删除订单']],
  ['已取消', ['C_DEL', '删除订单']],
]
const unpaid: [string, string][] = [
  ['C_CANCEL', '取消订单'],
  ['C_PAY', '去支付'],
]
const ordinary: State[] = [[''], ['待付款', ...unpaid], ['待发货'], ...ending]
const team: State[] = [[''], ['待支付', ...unpaid], ['拼团中'], ['待发货'], ...ending]

/** Also decides what the member can do with the order. */
export function setState(order: DemoOrder, stateValue: number) {
  const states = order.programme.startsWith('group') || order.programme === 'lucklyBuying' ? team : ordinary
  const [stateDesc = '', ...events] = states[stateValue] ?? []
  order.orderFlow = { stateValue, stateDesc }
  order.eventList = events.map(([eventValue, eventNote], id): orderEvent => ({ id, eventValue, eventNote }))
}

/** So many pieces of a goods, in one of its variants. */
export interface OrderLine {
  goods: CatalogueGoods
  sku?: skuStock
  buyNum: number
}

function orderOf(programme: DemoProgramme, id: number, stateValue: number, lines: OrderLine[]) {
  const orderItemLst = lines.map(({ goods: { skuStockLst: _, ...goods }, sku, buyNum }, index) => ({
    ...goods,
    orderItemId: id * 10 + index,
    buyNum,
    spData: sku?.spData ?? '',
    activityPrice: sku?.salePrice ?? goods.salePrice,
  }))
  const totalAmount = orderItemLst.reduce((sum, line) => sum + line.activityPrice * line.buyNum, 0)
  const order: DemoOrder = {
    programme,
    id,
    orderNo: `2026${String(id).padStart(10, '0')}`,
    orderFlow: { stateValue, stateDesc: '' },
    orderItemLst,
    totalAmount,
    promotionAmount: 5,
    integralAmount: 0,
    payAmount: totalAmount - 5,
    ...(programme === 'store' && {
      store_id: 501,
      store_name: '周记暖食铺',
      store_logo: photo('shop', 'lemon', 'face'),
    }),
  }
  setState(order, stateValue)
  return order
}

/** What is under way, and a long history. */
function seeded(goods: CatalogueGoods[]) {
  const shop = [1, 2, 2, 3, 4, 4, 4, ...Array.from({ length: 41 }, (_, index) => (index % 7 ? 5 : 6))]
  const all = [
    ...shop.map(state => ['shop', state] as const),
    ['store', 2] as const,
    ['store', 5] as const,
    ['groupBooking', 2] as const,
  ]
  return all.map(([programme, state], index) => {
    const from = (index * 3) % (goods.length - 2)
    return orderOf(programme, 9000 - index, state, linesOf(goods.slice(from, from + 1 + (index % 3 === 1 ? 1 : 0))))
  })
}

const linesOf = (goods: CatalogueGoods[]) =>
  goods.map((one, index): OrderLine => ({ goods: one, sku: one.skuStockLst[0], buyNum: 1 + (index % 2) }))

export function ordersOf({ records, member }: MemberCall) {
  records.orders[member.memberCode] ??= []
  return records.orders[member.memberCode] as DemoOrder[]
}

export const findOrder = (call: MemberCall, orderNo: string) =>
  ordersOf(call).find(one => one.orderNo === orderNo) ?? refuse('订单不存在')

/** The newest order of the member, still to be paid. `own` takes the place of what the lines come to. */
export function addOrder(call: MemberCall, programme: DemoProgramme, lines: OrderLine[], own: Partial<orderData> = {}) {
  const ids = Object.values(call.records.orders).flatMap(orders => orders.map(({ id }) => Number(id)))
  const order = Object.assign(orderOf(programme, Math.max(10000, ...ids) + 1, 1, lines), own)
  ordersOf(call).unshift(order)
  return order
}

const inState = (call: MemberCall, programme: string, state: number) =>
  ordersOf(call).filter(one => one.programme === programme && (!state || one.orderFlow.stateValue === state))

/** Where some of them count the orders for the mine page. */
const counts = {
  store: 'api/order',
  lucklyBuying: 'group/active',
  groupBooking: 'plugin/group-booking/api/active',
  groupBookingRole: 'plugin/group-booking-role/group/active',
  roseConversion: 'plugin/rose-conversion/api/mine',
  discountReward: 'plugin/discount-reward/api/mine',
  freeGiving: 'plugin/free-giving/api/mine',
  cashierDesk: 'plugin/cashier-desk/api/order',
} as const

/** How many orders of a programme wait in each status. */
export const countOrders = (call: MemberCall, programme: DemoProgramme): orderCount[] =>
  [1, 2, 3, 4].map(stateValue => ({ stateValue, orderCount: inState(call, programme, stateValue).length }))

const change = (name: string, step: (order: DemoOrder, all: DemoOrder[]) => void) =>
  service(`mall-portal-api/api/member/order/${name}`, signedIn, (call, { orderNo }: { orderNo: string }) =>
    step(findOrder(call, orderNo), ordersOf(call)),
  )

export const area: Area = {
  records: ({ goods }) => ({
    orders: { M10001: seeded(goods), M10002: [orderOf('shop', 8000, 2, linesOf(goods.slice(5, 6)))] },
  }),
  services: [
    ...Object.entries(lists).flatMap(([programme, [domain, path]]) =>
      inDomain(domain, [
        service(path, signedIn, (call, { orderStatus }: { orderStatus?: number }) =>
          paged(inState(call, programme, Number(orderStatus) || 0), call),
        ),
      ]),
    ),
    ...(Object.keys(counts) as (keyof typeof counts)[]).flatMap(programme =>
      inDomain(lists[programme][0], [
        service(`${counts[programme]}/getOrderCountList`, signedIn, call => {
          const list = countOrders(call, programme)
          return programme === 'store' ? { list } : list
        }),
      ]),
    ),
    change('cancelOrder', order => setState(order, 6)),
    change('confirmReceipt', order => setState(order, 4)),
    change('deleteOrder', (order, all) => all.splice(all.indexOf(order), 1)),
  ],
}
