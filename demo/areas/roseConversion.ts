import type { orderItem } from '@/types/order'
import type { CatalogueGoods } from '../catalogue'
import { shelf } from '../catalogue/shelves'
import { addPreOrder } from '../checkout/preOrder'
import { day, daysAgo, seconds } from '../clock'
import { awardOf, commissionsOf, earn, earnEarlier } from '../income/commissions'
import type { DemoRecords } from '../records'
import { rowAt } from '../rows'
import { type Area, inBase, inDomain, type MemberCall, paged, refuse } from '../service'
import { exact } from '../sums'
import { addressesOf } from './address'
import { committed, linesOf, type Sale } from './checkout'
import { assetsFor } from './ledger'
import { addOrder, addPastOrder, type DemoOrder, type OrderLine, setState, withoutRights } from './order'

/** Bought wholesale: the mall keeps it until the member sells it on or has it sent. */
interface Wholesale {
  owner: string
  order: DemoOrder
  line: OrderLine
  isStored?: boolean
}

interface StoredGoods {
  id: number
  bought: Wholesale
  price: number
  /** 0 held, 1 on consignment, 2 sold, 3 picked up, -1 not sold. */
  status: number
  /** When it will have been sold, in Unix seconds. */
  dueAt?: number
}

/** Comes with every consignment, for the next purchase of the same goods. */
interface WholesaleCoupon {
  id: number
  owner: string
  goods: CatalogueGoods
  from: DemoOrder
  gotAt: number
  usedBy?: DemoOrder
  usedAt?: number
}

declare module '../records' {
  interface DemoRecords {
    wholesales: Wholesale[]
    /** Newest first, as the coupons. */
    storedGoods: StoredGoods[]
    wholesaleCoupons: WholesaleCoupon[]
  }
}

const code = 'rose-conversion'

/** Percent of the price that a coupon leaves, of the sale that the mall keeps, and on top of what the goods cost. */
const couponRatio = 90
const deduction = 5
const profit = 15
/** Days. */
const cycle = 7

/** What pays for an exchange, and how much of it. */
const points = { typeId: 1, name: '积分' }

const salePrice = ({ price }: StoredGoods) => exact(price * (1 + profit / 100))
const proceeds = (goods: StoredGoods) => exact(salePrice(goods) * (1 - deduction / 100))

const isClosed = (order?: DemoOrder) => order?.orderFlow.stateDesc === '已取消'
const isPaid = (order: DemoOrder) => order.orderFlow.stateDesc === '已完成'

function couponStatus({ gotAt, usedBy }: WholesaleCoupon, at = seconds()) {
  if (usedBy && !isClosed(usedBy)) return isPaid(usedBy) ? 2 : 1
  return gotAt + 60 * day < at ? -1 : 0
}

function buy({ records, member }: MemberCall, line: OrderLine, order: DemoOrder, at = seconds()) {
  const owner = member.memberCode
  const coupon = records.wholesaleCoupons.find(
    one => one.owner === owner && one.goods.productId === line.goods.productId && couponStatus(one, at) === 0,
  )
  if (coupon) Object.assign(coupon, { usedBy: order, usedAt: at })
  const price = Number(order.productAmount)
  const promotionAmount = coupon ? exact((price * (100 - couponRatio)) / 100) : 0
  Object.assign(order, {
    isKept: true,
    orderItemLst: withoutRights(order),
    deliveryType: 1,
    deliveryTypeStr: '云仓存放',
    promotionAmount,
    payAmount: exact(price - promotionAmount),
  } satisfies Partial<DemoOrder>)
  records.wholesales.push({ owner, order, line })
}

/** What is paid for lies in store, piece by piece. */
function store({ wholesales, storedGoods }: DemoRecords) {
  for (const bought of wholesales) {
    if (bought.isStored || !isPaid(bought.order)) continue
    bought.isStored = true
    const { buyNum } = bought.line
    const price = exact(Number(bought.order.payAmount) / buyNum)
    for (let piece = 0; piece < buyNum; piece += 1)
      storedGoods.unshift({ id: 8001 + storedGoods.length, bought, price, status: 0 })
  }
}

/** In the demo it is sold within a minute, not within the days that the terms name. */
function consign({ wholesaleCoupons }: DemoRecords, goods: StoredGoods, at = seconds(), dueAt = at + 60) {
  const { owner, order, line } = goods.bought
  Object.assign(goods, { status: 1, dueAt })
  wholesaleCoupons.unshift({
    id: 6001 + wholesaleCoupons.length,
    owner,
    goods: line.goods,
    from: order,
    gotAt: at,
  })
}

function sell(records: DemoRecords, until = seconds()) {
  for (const goods of records.storedGoods) {
    if (goods.status !== 1 || Number(goods.dueAt) > until) continue
    goods.status = 2
    const { owner, order } = goods.bought
    earn(records, {
      programme: code,
      earner: owner,
      orderNo: order.orderNo,
      line: order.orderItemLst?.[0] as orderItem,
      base: salePrice(goods),
      ratio: 100 - deduction,
      state: 3,
      createdTime: Number(goods.dueAt),
    })
  }
}

/** A member who has bought, sold on and earned for three months. */
function seed(records: DemoRecords) {
  earnEarlier(records, code, { counts: [0, 0, 13], ratio: 7, kinds: [1] })
  const account = records.accounts.find(({ member }) => member.memberCode === 'M10001')
  if (!account) return
  const call = { records, account, member: account.member } as MemberCall
  for (let round = 0; round < 10; round += 1) {
    const ago = 90 - round * 9
    const one = rowAt(shelf(records, 'wholesale'), rowAt([0, 3, 11, 14], round))
    const line = { goods: one, sku: one.skuStockLst[0], buyNum: 1 + (round % 3) }
    buy(call, line, addPastOrder(call, ago, 'roseConversion', [line]), daysAgo(ago))
    store(records)
    const at = daysAgo(ago - 1)
    for (const [piece, stored] of records.storedGoods.filter(({ status }) => status === 0).entries()) {
      if (round < 7) consign(records, stored, at, at + cycle * day - piece * 9500)
    }
    sell(records)
  }
  // Every state is there from the start.
  const waiting = records.storedGoods.filter(({ status }) => status === 0)
  consign(records, rowAt(waiting, 0), seconds() - day, seconds() + 6 * day)
  rowAt(waiting, 1).status = -1
  if (waiting.length > 3) rowAt(waiting, 2).status = 3
}

function follow(records: DemoRecords) {
  store(records)
  sell(records)
}

const rose = inBase('plugin/rose-conversion/api/')
const rowOf = (product: CatalogueGoods) => ({ id: product.productId, product })

/** Kind 0 is what consigned goods brought, kind 1 what customers' orders did. */
const settled = (call: MemberCall, kind: number) => commissionsOf(call, code, 3).filter(one => one.kind === kind)
const incomePage = (call: MemberCall, kind: number) =>
  paged(
    settled(call, kind).map(({ orderNo, createdTime, award }) => ({ id: orderNo, settle_time: createdTime, award })),
    call,
  )

const storedOf = ({ records, member }: MemberCall) =>
  records.storedGoods.filter(({ bought }) => bought.owner === member.memberCode)

function findStored(call: MemberCall, id: unknown, ...statuses: number[]) {
  const goods = storedOf(call).find(one => one.id === Number(id)) ?? refuse('商品不存在')
  return statuses.includes(goods.status) ? goods : refuse('商品状态已变化，请刷新后重试')
}

export const area: Area = {
  earns: code,
  records: () => ({ wholesales: [], storedGoods: [], wholesaleCoupons: [] }),
  seed,
  follow,
  ways: [
    {
      on: 'buy',
      title: '会员批发',
      describe: '会员价批发价',
      picture: 'trolley',
      path: '/packCustom/rose-conversion/goods-list/index',
    },
    {
      on: 'buy',
      title: '玫瑰换购',
      describe: '积分换好物',
      picture: 'rose',
      path: '/packCustom/rose-conversion/exchange-list/index',
    },
    { on: 'mine', title: '寄售提货', picture: 'rose', path: '/packCustom/rose-conversion/order-list/index' },
    { on: 'mine', title: '批发券', picture: 'label', path: '/packCustom/rose-conversion/coupon-list/index' },
  ],
  services: inDomain('ROSE_CONVERSION_DOMAIN', [
    rose('mine/index', call => ({ incomeTotal: awardOf(settled(call, 0)), awardTotal: awardOf(settled(call, 1)) })),
    rose('mine/income-record', call => incomePage(call, 0)),
    rose('mine/award-record', call => incomePage(call, 1)),
    rose('goods/index', call => paged(shelf(call.records, 'wholesale').map(rowOf), call)),
    rose('exchange/goods', call =>
      paged(
        shelf(call.records, 'exchange').map(goods => ({
          ...rowOf(goods),
          conversion_num: assetsFor(points.typeId, goods.salePrice),
          integral: { name: points.name },
        })),
        call,
      ),
    ),
    rose('exchange/initConfirmOrder', (call, { orderItemLst }: Sale) => {
      const lines = linesOf(call, orderItemLst)
      const asked = lines.reduce(
        (sum, { goods, sku, buyNum }) => sum + assetsFor(points.typeId, (sku ?? goods).salePrice) * buyNum,
        0,
      )
      const exchange = { ...points, points: asked, money: 0 }
      return { confirmOrderKey: addPreOrder(call, 'roseConversion', lines, { exchange }) }
    }),
    rose('order/initConfirmOrder', (call, { orderItemLst }: Sale) => {
      const line = rowAt(linesOf(call, orderItemLst, 'wholesale'), 0)
      const order = addOrder(call, 'roseConversion', [line])
      buy(call, line, order)
      return committed(order)
    }),
    rose('mine/goods-list', (call, { status }: { status: number }) =>
      paged(
        storedOf(call)
          .filter(one => Number(status) === 99 || one.status === Number(status))
          .map(({ id, status, price, bought: { order, line } }) => {
            const { albumUrl, productName, activityPrice } = line.goods
            return {
              id,
              order_no: order.orderNo,
              status,
              amount: price,
              product: { albumUrl, productName, activityPrice },
            }
          }),
        call,
      ),
    ),
    rose('mine/get-sale-message', (call, { id }: { id: unknown }) => {
      const goods = findStored(call, id, 0)
      return {
        sale_amount: salePrice(goods),
        ratio: deduction,
        amount: proceeds(goods),
        cycle,
        remark: '<p>商品由平台代为寄售，售出后款项自动计入寄售收益。每寄售一件，赠同款批发券一张。</p>',
        agree: '《商品寄售协议》',
        agree_url: JSON.stringify({ name: '商品寄售协议', url: '/media/page/service-agreement.html' }),
      }
    }),
    rose('mine/sale', (call, { id }: { id: unknown }) => consign(call.records, findStored(call, id, 0))),
    rose('mine/pick', (call, { id, address_id }: { id: unknown; address_id: unknown }) => {
      const goods = findStored(call, id, 0, -1)
      const address = addressesOf(call).find(one => String(one.id) === String(address_id)) ?? refuse('请选择收货地址')
      goods.status = 3
      // It goes out as an order that is paid already.
      const order = addOrder(call, 'roseConversion', [{ ...goods.bought.line, buyNum: 1 }], {
        orderReceiveAddress: address,
        promotionAmount: goods.bought.line.sku?.salePrice ?? goods.bought.line.goods.salePrice,
        payAmount: 0,
        customerNote: `提货，原订单 ${goods.bought.order.orderNo}`,
      })
      setState(order, 2)
    }),
    rose('mine/coupon', call => {
      const coupons = call.records.wholesaleCoupons.filter(({ owner }) => owner === call.member.memberCode)
      const rows = coupons.map(coupon => {
        const { id, goods, from, gotAt, usedBy, usedAt } = coupon
        const status = couponStatus(coupon)
        return {
          id,
          status,
          ratio: couponRatio,
          product: { productId: goods.productId, productName: goods.productName },
          get_order_no: from.orderNo,
          use_order_no: status > 0 ? usedBy?.orderNo : '0',
          get_time: gotAt,
          use_time: status > 0 ? usedAt : '0',
        }
      })
      return { ...paged(rows, call), have_total: rows.filter(({ status }) => status === 0).length }
    }),
  ]),
}
