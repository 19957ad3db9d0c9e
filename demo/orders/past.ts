import type { orderData } from '@/types/order'
import { assetsFor } from '../areas/ledger'
import { type TeamProgramme, teamPrice } from '../areas/teamGoods'
import type { CatalogueGoods } from '../catalogue'
import { shelf } from '../catalogue/shelves'
import { seconds, timeText, whileOpen } from '../clock'
import type { DemoRecords } from '../records'
import { rowAt } from '../rows'
import { exact } from '../sums'
import { delivered, freightOf, type OrderLine, orderOf } from './build'
import { type DemoProgramme, isTeamProgramme } from './programmes'
import { type DemoOrder, describe, received, statusOf } from './states'

const home = {
  province: '浙江省',
  city: '杭州市',
  region: '西湖区',
  street: '文新街道',
  detailAddress: '竞舟路 88 号 3 幢 1202 室',
  name: '林小满',
  mobile: '13800000000',
}

const hour = 36e5

/** An order of some time ago, in one of its states. */
function past(programme: DemoProgramme, id: number, stateValue: number, lines: OrderLine[], hoursAgo: number) {
  const createdAt = hoursAgo ? whileOpen(Date.now() - hoursAgo * hour) : Date.now()
  const order = orderOf(programme, id, lines, createdAt)
  const isPaid = stateValue !== 1 && stateValue !== statusOf(programme, '已取消')
  const freightAmount = freightOf(Number(order.deliveryType), Number(order.productAmount))
  const totalAmount = exact(Number(order.productAmount) + freightAmount)
  Object.assign(order, {
    ...(order.deliveryType === 2 && { orderReceiveAddress: home }),
    freightAmount,
    totalAmount,
    promotionAmount: 5,
    payAmount: exact(totalAmount - 5),
    // Its time runs.
    ...(stateValue === 1 && { changedAt: createdAt }),
    ...(isPaid && {
      payTypeStr: Number(order.productAmount) < 100 ? '余额支付' : '微信支付',
      paymentTimeStr: timeText(createdAt + 3e5),
    }),
    ...(isPaid && programme === 'periodization' && { periods: 6 }),
    ...(isPaid &&
      stateValue >= received(order) && {
        receiveTimeStr: timeText(whileOpen(Math.min(createdAt + hour * 60, Date.now() - hour))),
      }),
  } satisfies Partial<DemoOrder>)
  describe(order, stateValue)
  return order
}

const linesOf = (goods: CatalogueGoods[]) =>
  goods.map((one, index): OrderLine => ({ goods: one, sku: one.skuStockLst[0], buyNum: 1 + (index % 2) }))

/** What a programme's own pages offer. */
const assortments: Partial<Record<DemoProgramme, (records: DemoRecords) => CatalogueGoods[]>> = {
  store: ({ localStores }) => rowAt(localStores, 0).goods_list,
  integralShop: ({ pointsOffers }) => pointsOffers.flatMap(({ goods, money }) => (goods && money ? goods : [])),
  dealer: ({ dealerGoods }) => dealerGoods.map(({ product }) => product),
  roseConversion: records => shelf(records, 'wholesale'),
  freeGiving: records => shelf(records, 'gifts'),
  discountArea: records => shelf(records, 'discountArea'),
  discountReward: ({ goods, rewardActivities }) =>
    goods.filter(({ productId }) => rowAt(rewardActivities, 0).authorised.includes(productId)),
  doctorStore: ({ offers, doctors }) => offers.filter(({ productId }) => rowAt(doctors, 1).offers.includes(productId)),
  // Who pays in instalments buys something dearer.
  periodization: ({ goods }) => goods.filter(({ salePrice }) => salePrice >= 240),
}

/** Teams pay less, and are told by their activity. */
function asTeam({ activities }: DemoRecords, programme: TeamProgramme, place: number) {
  const { id, product, layer = [], level = [] } = rowAt(activities[programme], place)
  const sku = rowAt(product.skuStockLst, 0)
  // The smallest teams don't wait for long.
  const people_num = layer[1]?.people_num ?? level[1]?.member_number
  const line: OrderLine = { goods: product, sku: { ...sku, salePrice: teamPrice(sku.salePrice, 1) }, buyNum: 1 }
  return { lines: [line], extendInfo: JSON.stringify({ activity_id: id, people_num }) }
}

/** Of every programme one in each of its states. */
const states: Record<Exclude<DemoProgramme, 'shop'>, number[]> = {
  store: [2, 5, 1, 3, 4, 6],
  groupBuyingLevel: [1, 2, 3, 4, 5, 6],
  cashierDesk: [1, 5, 6],
  integralShop: [1, 2, 3, 5, 6],
  dealer: [1, 2, 3, 4, 5, 6],
  groupBooking: [2, 1, 3, 4, 5, 6, 7],
  lucklyBuying: [2, 1, 3, 4, 5, 6, 7],
  groupBookingRole: [2, 1, 3, 4, 5, 6, 7],
  roseConversion: [1, 2, 3, 4, 5, 6],
  freeGiving: [1, 2, 3, 4, 5],
  discountReward: [1, 2, 3, 4, 5, 6],
  doctorStore: [1, 2, 3, 4, 5, 6],
  periodization: [1, 2, 3, 4, 5, 6],
  discountArea: [1, 2, 3, 4, 5, 6],
}

/** What is special about some of the first ones. */
function distinguish(order: DemoOrder, place: number, { doctors, pointsOffers }: DemoRecords) {
  const { programme } = order
  if (programme === 'roseConversion' && place === 1) delete order.orderItemLst
  if (programme === 'discountReward' && place === 2) delete order.orderItemLst
  // A cashier desk sells no goods, only a sum.
  if (programme === 'cashierDesk') delete order.orderItemLst
  if (programme === 'freeGiving') {
    // Presents of friends. The first one went to a place where the member pays the freight.
    const freightAmount = place ? 0 : 8
    const promotionAmount = Number(order.productAmount)
    Object.assign(order, {
      plugin_type: 2,
      plugin_give_time: seconds() - 90000 * place,
      freightAmount,
      promotionAmount,
      totalAmount: promotionAmount + freightAmount,
      payAmount: freightAmount,
      payTypeStr: undefined,
    } satisfies Partial<orderData>)
  }
  if (programme === 'doctorStore') order.extendInfo = JSON.stringify({ doctorId: String(doctors[1]?.id) })
  if (programme === 'integralShop') {
    const [line] = order.orderItemLst ?? []
    const offer = pointsOffers.find(({ goods }) => goods?.productId === line?.productId)
    const number = line?.buyNum ?? 0
    Object.assign(order, exchanged(order, Number(offer?.points) * number, Number(offer?.money) * number, offer?.typeId))
  }
  if (programme === 'shop' && place === 1) {
    // Paid in part with points.
    const payAmount = exact(Number(order.payAmount) - 3)
    const useIntegral = assetsFor(1, 3)
    const deductDetailLst = [{ useIntegral, integralTypeId: 1 }]
    Object.assign(order, {
      useIntegral,
      integralAmount: 3,
      deductDetailLst,
      payAmount,
      customerNote: '请放在门口，谢谢',
    })
  }
  if (programme === 'shop' && place === 2) {
    // Two parcels, and a price that needs explaining.
    const [line] = order.orderItemLst ?? []
    const before = Number(line?.activityPrice)
    if (line) line.discountCacheLst = [{ appName: '会员价', originalPrice: before + 10, discountPrice: before }]
  }
  if (programme === 'store' && [1, 3, 4].includes(place)) pickUp(order)
  // A clerk of the mall hands out one now and has done so before.
  if (programme === 'shop' && (place === 4 || (place > 7 && place % 2 === 1))) pickUp(order)
}

/** Points pay what the goods cost beside the money. */
function exchanged({ productAmount }: DemoOrder, useIntegral: number, money: number, integralTypeId = 1) {
  return {
    freightAmount: 0,
    promotionAmount: 0,
    totalAmount: productAmount,
    useIntegral,
    integralAmount: exact(Number(productAmount) - money),
    deductDetailLst: [{ useIntegral, integralTypeId }],
    payAmount: exact(money),
  } satisfies Partial<orderData>
}

function pickUp(order: DemoOrder) {
  const freight = Number(order.freightAmount)
  Object.assign(order, delivered(3), {
    freightAmount: 0,
    totalAmount: exact(Number(order.totalAmount) - freight),
    payAmount: exact(Number(order.payAmount) - freight),
    orderReceiveAddress: undefined,
  } satisfies Partial<orderData>)
  order.orderOfflineAddressRes = {
    province: '浙江省',
    city: '杭州市',
    region: '拱墅区',
    street: '武林街道',
    detailAddress: '环城北路318号一楼',
    name: '总店自提柜',
    mobile: '13800000001',
    offlineMobile: '13800000000',
  }
  describe(order, order.orderFlow.stateValue)
}

/** What is under way, and a long history of the mall's own orders. */
export function seededOrders(records: DemoRecords) {
  const shop = [1, 2, 2, 3, 3, 4, 4, 4, ...Array.from({ length: 41 }, (_, index) => (index % 7 ? 5 : 6))]
  let count = 0
  return Object.entries({ shop, ...states }).flatMap(([name, values]) => {
    const orders = values.map((state, place) => {
      const programme = name as DemoProgramme
      const sold = assortments[programme]?.(records) ?? records.goods
      const from = count * 3
      const isPair = count % 3 === 1 && !['freeGiving', 'integralShop', 'doctorStore'].includes(programme)
      const team = isTeamProgramme(programme) ? asTeam(records, programme, place) : undefined
      const lines = team?.lines ?? linesOf([rowAt(sold, from), ...(isPair ? [rowAt(sold, from + 1)] : [])])
      count += 1
      // Nobody orders by the clock.
      const hoursAgo = 2 + place * 26 + ((count * 2311) % 5000) / 3600
      const order = past(programme, 9000 - count, state, lines, state === 1 ? 0 : hoursAgo)
      order.extendInfo = team?.extendInfo
      distinguish(order, place, records)
      return order
    })
    return orders.sort((one, other) => Number(other.createdAt) - Number(one.createdAt))
  })
}

export const otherOrders = (goods: CatalogueGoods[]) => [past('shop', 8000, 2, linesOf(goods.slice(5, 6)), 9)]
