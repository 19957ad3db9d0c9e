/*
 * Lets members earn vouchers by buying packages, swap vouchers for goods that stay in store, and
 * pass such goods on to a friend, which earns the giver a commission. Vouchers, purchases,
 * presents and the friends' pre-orders live in the shared records and are tied together by the
 * order objects themselves. The follow step catches up with what has happened to those orders
 * since: new packages, credits that are due, awards to settle and presents to undo. A friend takes
 * a present in two calls, the first for a key and the second to commit the order with it.
 */
import { toDataURL } from 'qrcode'
import type { freeGivingTicket } from '@/types/freeGiving'
import { type CatalogueGoods, cardOf } from '../catalogue'
import { shelf } from '../catalogue/shelves'
import { day, daysAgo, seconds } from '../clock'
import { awardOf, type Commission, commissionsOf, earn, settle } from '../income/commissions'
import { lineOf } from '../orders/build'
import { statusOf } from '../orders/states'
import type { DemoRecords } from '../records'
import { rowAt } from '../rows'
import { type Area, inBase, inDomain, type MemberCall, paged, refuse } from '../service'
import { exact } from '../sums'
import { addPreOrder, type Commit, commitPreOrder, committed, linesOf, type Sale } from './checkout'
import { findGoods, shownGoods } from './goodsDetail'
import { book, held, ledgerPage } from './ledger'
import { addOrder, addPastOrder, type DemoOrder, type OrderLine, setState, withoutRights } from './order'

interface Package {
  id: number
  name: string
  colour: string
}

/** Comes with goods of a package, and buys a goods for a friend. */
interface Voucher {
  owner: string
  package: Package
  /** Unix seconds. */
  gotAt: number
  usedAt?: number
  /** What it bought. */
  order?: DemoOrder
}

/** A goods of a package that a member has bought. What that brings for keeping presents is there a day later. */
interface PackagePurchase {
  owner: string
  goods: CatalogueGoods
  /**
   * One fee for each voucher that came with the purchase: a single package brings 3 vouchers, and
   * so 3 × 6 = 18.
   */
  credit: number
  at: number
  /**
   * Set when the credit is booked, so that later runs pass the purchase over.
   */
  isCredited?: boolean
  /**
   * The paid order behind the purchase, by which follow knows that it has dealt with it. Seeded
   * purchases have none.
   */
  order?: DemoOrder
}

interface Present {
  giver: string
  order: DemoOrder
  line: OrderLine
  /** How much of the fee came out of what the giver has for it. */
  paid: number
  /**
   * Unset until a friend has taken the present. The order in here is the friend's own, not the
   * giver's above. Seeded claims have none, and follow leaves the award of such a claim as it is.
   */
  claim?: { by: Commission['buyer']; at: number; award: Commission; order?: DemoOrder }
}

declare module '../records' {
  interface DemoRecords {
    vouchers: Voucher[]
    packagePurchases: PackagePurchase[]
    /** Newest first. */
    presents: Present[]
    /** Pre-orders of friends, by their keys. */
    claims: Map<string, Present>
  }
}

const code = 'free-giving'
const fee = 6

const packages: Package[] = [
  { id: 1, name: '轻享套餐', colour: '#bfe6d2' },
  { id: 2, name: '畅享套餐', colour: '#f6d9a6' },
  { id: 3, name: '尊享套餐', colour: '#d8ccf3' },
]

/** Goods belong to packages by their price. */
const packageOf = ({ salePrice }: CatalogueGoods) => rowAt(packages, salePrice < 100 ? 0 : salePrice < 300 ? 1 : 2)

const vouchersOf = ({ records, member }: MemberCall) =>
  records.vouchers.filter(({ owner }) => owner === member.memberCode)

/**
 * One voucher, and one more for each full 200 of the price: 199 costs 1, 200 costs 2 and 450 costs
 * 3.
 */
const costOf = ({ salePrice }: CatalogueGoods) => 1 + Math.floor(salePrice / 200)

/**
 * Gives three vouchers for each piece and notes the purchase with its credit: 2 pieces make 6
 * vouchers and a credit of 36. The vouchers can be used at once, but the money waits until credit
 * finds the purchase a day old.
 */
function addPackage(
  records: DemoRecords,
  owner: string,
  goods: CatalogueGoods,
  count = 1,
  at = seconds(),
  order?: DemoOrder,
) {
  const vouchers = Array.from({ length: count * 3 }, (): Voucher => ({ owner, package: packageOf(goods), gotAt: at }))
  records.vouchers.push(...vouchers)
  records.packagePurchases.push({ owner, goods, credit: vouchers.length * fee, at, order })
}

/**
 * Books the credit of each purchase that is at least a day old at `until`. The entry is dated a
 * day after the purchase, not to the moment of booking, so a late run still writes the right time.
 * Seeding passes past moments to let the balance grow day by day.
 */
function credit(records: DemoRecords, until = seconds()) {
  for (const purchase of records.packagePurchases) {
    if (purchase.isCredited || purchase.at + day > until) continue
    purchase.isCredited = true
    book(records, purchase.owner, 'keeping', {
      tradeTypeName: '套餐返还',
      tradeDesc: `购买套餐 ${purchase.goods.productName}`,
      change: purchase.credit,
      createdTime: purchase.at + day,
    })
  }
}

/** Takes a goods for a present: vouchers pay the goods, and the member the fee, first out of what there is for it. */
function buyPresent(call: MemberCall, line: OrderLine, order: () => DemoOrder, at = seconds()) {
  const { records, member } = call
  const count = costOf(line.goods)
  const vouchers = vouchersOf(call).filter(one => !one.order)
  // Checked before anything is written, which is also why the order comes in as a function: a
  // refusal leaves no order behind.
  if (vouchers.length < count) refuse('赠送券不足，购买套餐商品可获得赠送券')

  const bought = order()
  // The balance pays as much of the fee as it can. With 4 held, `paid` is 4 and 2 are left to pay;
  // with 10 held, it is the whole 6.
  const paid = Math.min(fee, held(records, member.memberCode, 'keeping'))
  const price = Number(bought.productAmount)
  // Vouchers cover the price, so it counts as promotion together with the part of the fee that the
  // balance pays. For goods of 120 with 4 held, the total is 126, the promotion 124 and the
  // payment 2. Total less promotion must stay equal to the payment.
  Object.assign(bought, {
    isKept: true,
    orderItemLst: withoutRights(bought),
    deliveryType: 1,
    deliveryTypeStr: '云仓存放',
    freightAmount: fee,
    promotionAmount: exact(price + paid),
    totalAmount: exact(price + fee),
    payAmount: exact(fee - paid),
    payTypeStr: paid < fee ? bought.payTypeStr : undefined,
    plugin_type: 1,
    plugin_exchange_time: at,
    plugin_exchange_use_num: count,
  } satisfies Partial<DemoOrder>)
  // Takes vouchers in the order in which they were added. Each one holds the order object itself,
  // and follow compares by identity to free them again, so the order must not be replaced by a
  // copy.
  for (const voucher of vouchers.slice(0, count)) Object.assign(voucher, { order: bought, usedAt: at })
  if (paid) {
    const tradeDesc = `兑换商品 ${line.goods.productName}`
    book(records, member.memberCode, 'keeping', {
      tradeTypeName: '云仓服务费',
      tradeDesc,
      change: -paid,
      createdTime: at,
    })
  }
  const present: Present = { giver: member.memberCode, order: bought, line, paid }
  records.presents.unshift(present)
  return present
}

/**
 * Notes on the present who took it, and earns the giver a commission of ratio 5 on the product
 * amount. The award starts at state 2, still to be settled, unless seeding asks for state 3 right
 * away.
 */
function claim(
  records: DemoRecords,
  present: Present,
  by: Commission['buyer'],
  { at = seconds(), order, isSettled }: { at?: number; order?: DemoOrder; isSettled?: boolean } = {},
) {
  const award = earn(records, {
    programme: code,
    earner: present.giver,
    orderNo: present.order.orderNo,
    line: lineOf(present.line, 1),
    buyer: by,
    base: Number(present.order.productAmount),
    ratio: 5,
    state: isSettled ? 3 : 2,
    createdTime: at,
  })
  present.claim = { by, at, award, order }
}

/**
 * A present can be listed, opened and taken only once the giver's order has got this far.
 */
const isDone = ({ orderFlow }: DemoOrder) => orderFlow.stateDesc === '已完成'
const presentsOf = ({ records, member }: MemberCall) =>
  records.presents.filter(({ giver, order }) => giver === member.memberCode && isDone(order))

/** A member who has bought packages and given presents for three months. */
function seed(records: DemoRecords) {
  const account = records.accounts.find(({ member }) => member.memberCode === 'M10001')
  if (!account) return
  // There is no request while seeding, so only these three fields are filled in, and helpers
  // called with it can count on no others.
  const call = { records, account, member: account.member } as MemberCall
  const friends = records.customers.M10001 ?? []
  const sold = shelf(records, 'packages')
  // Goods under 200 cost one voucher, so three vouchers every eight days are enough for a present
  // every three days.
  const cheap = shelf(records, 'gifts').filter(({ salePrice }) => salePrice < 200)
  // Goes from the oldest day to the newest, since each present spends what earlier packages
  // brought. The first package falls on day 90 (90 % 8 is 2), and the first present on day 87.
  for (let ago = 90; ago > 0; ago -= 1) {
    const at = daysAgo(ago)
    // Has to come before the present of that day, which may pay its fee out of this money.
    credit(records, at)
    if (ago % 8 === 2) addPackage(records, 'M10001', rowAt(sold, ago), 1, at + day / 2)
    if (ago % 3 || ago > 87) continue

    const goods = rowAt(cheap, ago)
    const line = { goods, sku: goods.skuStockLst[0], buyNum: 1 }
    const present = buyPresent(call, line, () => addPastOrder(call, ago, 'freeGiving', [line]), at)
    const friend = friends[ago % friends.length]
    // Presents of the last 12 days are still to be taken, those from 15 to 30 days ago are taken
    // with the award open, and older ones are settled.
    if (ago > 12) claim(records, present, friend, { at: at + day / 3, isSettled: ago > 30 })
  }
  // An hour old, so its credit is still pending and shows up in `cycle_total`.
  addPackage(records, 'M10001', rowAt(sold, 3), 1, seconds() - 3600)
}

/**
 * Can run again and again without doing anything twice: a purchase remembers its order and whether
 * it was credited, an award leaves state 2 when it is settled, and a cancelled present goes off
 * the list.
 */
function follow(records: DemoRecords) {
  const { presents, packagePurchases, vouchers, orders } = records
  // Filled once and not added to in the loop, so an order with several package goods brings
  // vouchers for each of its lines. The next run then knows the order by its purchases.
  const known = new Set(packagePurchases.map(({ order }) => order))
  const sold = shelf(records, 'packages')
  for (const [owner, all] of Object.entries(orders)) {
    for (const order of all) {
      const isNew = order.programme === 'shop' && order.changedAt && order.paymentTimeStr && !known.has(order)
      if (!isNew || order.orderFlow.stateDesc === '已取消') continue
      for (const { productId, buyNum } of order.orderItemLst ?? []) {
        const goods = sold.find(one => one.productId === productId)
        if (goods) addPackage(records, owner, goods, buyNum, seconds(), order)
      }
    }
  }
  credit(records)

  // Walks over a copy, because cancelled presents are cut out of the list itself on the way, and
  // the one after each would be skipped otherwise.
  for (const present of [...presents]) {
    const { order, giver, paid, claim } = present
    // The giver's award is settled once the friend has received the goods.
    if (claim?.award.state === 2 && claim.order?.receiveTimeStr) settle(records, claim.award, 3)
    if (order.orderFlow.stateDesc !== '已取消') continue
    // Nothing came of it: vouchers and money are back.
    presents.splice(presents.indexOf(present), 1)
    // Without an order the vouchers count as usable again, for this giver's next present.
    for (const voucher of vouchers.filter(one => one.order === order)) {
      voucher.order = undefined
      voucher.usedAt = undefined
    }
    const tradeDesc = `订单 ${order.orderNo}`
    // Returns just the share that came out of the balance, such as 4 of the fee of 6. Nothing is
    // booked when that share was 0.
    if (paid) book(records, giver, 'keeping', { tradeTypeName: '服务费退回', tradeDesc, change: paid })
  }
}

const api = inBase('plugin/free-giving/api/')
const late = '来晚了，商品已被领取！'

/**
 * Looks through the presents of all members, since a friend who opens one is not its giver. Order
 * numbers are compared as text, whichever type the request brings.
 */
const findPresent = ({ records }: MemberCall, orderNo: unknown) =>
  records.presents.find(({ order }) => order.orderNo === String(orderNo) && isDone(order)) ?? refuse('赠送商品不存在')

/**
 * A voucher is in use as soon as it has an order, and used up only when that order is done.
 */
const statusText = ({ order }: Voucher) => (order ? (isDone(order) ? '已使用' : '使用中') : '未使用')

export const area: Area = {
  earns: code,
  ways: [
    {
      on: 'buy',
      title: '免费送',
      describe: '赠送券兑换',
      picture: 'gift',
      path: '/packCustom/free-giving/exchange-list/index',
    },
    {
      on: 'buy',
      title: '套餐专区',
      describe: '买就得赠送券',
      picture: 'basket',
      path: '/packCustom/free-giving/market-list/index',
    },
    { on: 'mine', title: '我送的礼物', picture: 'ribbon', path: '/packCustom/free-giving/exchange-order-list/index' },
    { on: 'mine', title: '赠送券', picture: 'letter', path: '/packCustom/free-giving/exchange-coupon-list/index' },
    { on: 'mine', title: '云仓服务费', picture: 'wallet', path: '/packCustom/free-giving/yuncang-list/index' },
  ],
  records: () => ({ vouchers: [], packagePurchases: [], presents: [], claims: new Map() }),
  seed,
  follow,
  services: inDomain('FREE_GIVING_DOMAIN', [
    api('mine/index', call => {
      const vouchers = vouchersOf(call)
      const presents = presentsOf(call)
      const claimed = presents.filter(one => one.claim)
      // Without vouchers this is -Infinity, which fits no package, so the level stays undefined.
      const best = Math.max(...vouchers.map(one => one.package.id))
      const level = packages.find(({ id }) => id === best)
      const pending = call.records.packagePurchases.filter(
        ({ owner, isCredited }) => owner === call.member.memberCode && !isCredited,
      )
      // The ratio is the share of presents that friends have taken, in whole per cent: 3 of 8 make
      // 38. With no presents it is 0, where the division would give NaN.
      return {
        level: level && { name: level.name },
        assess_change_ratio: presents.length ? Math.round((claimed.length / presents.length) * 100) : 0,
        total_award: awardOf(commissionsOf(call, code, 3)),
        total_yet_award: awardOf(commissionsOf(call, code, 2)),
        exchange_num: presents.length,
        give_success: claimed.length,
        use: vouchers.filter(one => one.order).length,
        usable: vouchers.filter(one => !one.order).length,
        version: 2,
        money: {
          usable: held(call.records, call.member.memberCode, 'keeping'),
          cycle_total: pending.reduce((sum, one) => sum + one.credit, 0),
        },
      }
    }),
    api('mine/record', call =>
      paged(
        commissionsOf(call, code).map(({ state, award, line, createdTime }) => ({
          desc: `赠送奖励 ${line.productName}`,
          status_show: state === 3 ? '已结算' : '待结算',
          wait_settle_award: state === 3 ? 0 : award,
          yet_settle_award: state === 3 ? award : 0,
          created_at: createdTime,
        })),
        call,
      ),
    ),
    api('mine/exchange', call =>
      paged(
        presentsOf(call).map(({ order, line: { goods }, claim }) => ({
          exchange_order_no: order.orderNo,
          exchange_time: order.plugin_exchange_time,
          exchange_use_num: order.plugin_exchange_use_num,
          status: claim ? 2 : 1,
          product: { albumUrl: goods.albumUrl, name: goods.productName, salePrice: order.productAmount },
          give: claim?.by,
          give_time: claim?.at,
        })),
        call,
      ),
    ),
    api('mine/ticket', call =>
      paged(
        vouchersOf(call)
          .toSorted((one, other) => (other.usedAt ?? other.gotAt) - (one.usedAt ?? one.gotAt))
          .map(
            (one): freeGivingTicket => ({
              name: `${one.package.name}赠送券`,
              ticket_level_color: one.package.colour,
              status_show: statusText(one),
              give_time: one.gotAt,
              award: 200,
              use_time: one.usedAt ?? 0,
              order_no: one.order?.orderNo,
            }),
          ),
        call,
      ),
    ),
    api('mine/money', call =>
      ledgerPage(call, call.member.memberCode, 'keeping', ({ change, tradeDesc, createdTime, rest }) => ({
        type: change < 0 ? 2 : 1,
        change_amount: Math.abs(change),
        desc: tradeDesc,
        created_at: createdTime,
        usable: rest,
      })),
    ),
    api('goods/index', ({ records }) =>
      shelf(records, 'gifts').map(goods => ({ ...cardOf(goods), id: goods.productId, exchange_num: costOf(goods) })),
    ),
    api('goods/level', () => packages.map(({ id, name }) => ({ id, name }))),
    api('goods/level-goods', ({ records }, { level_id }: { level_id?: unknown }) =>
      shelf(records, 'packages')
        .filter(goods => !level_id || packageOf(goods).id === Number(level_id))
        .map(cardOf),
    ),
    api('goods/detail', (call, { productId }: { productId: unknown }) => {
      const goods = findGoods(call, productId)
      const usable = held(call.records, call.member.memberCode, 'keeping')
      // The amount to pay foretells the split that buyPresent makes: with 4 held, 2 are left, and
      // with more than 6 held it stops at 0.
      return {
        setting: {
          fee,
          remark: '<p>赠送券兑换后不退回。商品存放在云仓，可随时转赠好友，由好友填写收货地址。</p>',
          agree: '《免费送服务协议》',
          agree_url: JSON.stringify({ name: '免费送服务协议', url: '/media/page/service-agreement.html' }),
        },
        exchange_num: costOf(goods),
        member_pay_money: Math.max(0, exact(fee - usable)),
        member_usable_money: usable,
        stock: goods.stock,
        product: shownGoods(call, goods),
      }
    }),
    api('order/initConfirmOrder', (call, { orderItemLst }: Sale) => {
      // A present is a single goods, so only the first line of the sale is used.
      const line = rowAt(linesOf(call, orderItemLst), 0)
      const { order } = buyPresent(call, line, () => addOrder(call, 'freeGiving', [line]))
      // When the balance has paid the whole fee there is nothing left to pay, so the order is done
      // at once and the present can be passed on right away.
      if (!order.payAmount) setState(order, statusOf('freeGiving', '已完成'))
      return committed(order)
    }),
    api('give/detail', (call, { order_no }: { order_no: unknown }) => {
      const { order, giver, line, claim } = findPresent(call, order_no)
      const { productName, albumUrl } = line.goods
      return {
        id: order.orderNo,
        self: giver === call.member.memberCode ? 1 : 0,
        status: claim ? 2 : 1,
        product: { productName, albumUrl, activityPrice: order.productAmount },
      }
    }),
    api('give/initConfirmOrder', (call, { id }: { id: unknown }) => {
      const present = findPresent(call, id)
      if (present.claim) refuse(late)
      if (present.giver === call.member.memberCode) refuse('不能领取自己送出的商品')
      const confirmOrderKey = addPreOrder(call, 'freeGiving', [present.line])
      // Only remembers which present the pre-order is for. The present stays open, and several
      // friends may hold a key to it until one of them commits.
      call.records.claims.set(confirmOrderKey, present)
      return { confirmOrderKey }
    }),
    api('give/commitConfirmOrder', (call, commit: Commit) => {
      const { claims } = call.records
      // Looked up before the pre-order is committed, so a friend whose key was dropped is refused
      // without getting an order.
      const present = claims.get(commit.confirmOrderKey) ?? refuse(late)
      const order = commitPreOrder(call, commit)
      const at = seconds()
      // Type 2 marks the order of the friend, where buyPresent gives the giver's order type 1.
      Object.assign(order, { plugin_type: 2, plugin_give_time: at } satisfies Partial<DemoOrder>)
      const { icon, nickName, memberCode, mobile } = call.member
      // The first friend gets it.
      for (const [key, one] of claims) if (one === present && key !== commit.confirmOrderKey) claims.delete(key)
      // Hands over the friend's order as well, because follow waits for its receipt before it
      // settles the award.
      claim(call.records, present, { icon, nickName, memberCode, mobile }, { at, order })
      return committed(order)
    }),
    api('common/rename', async ({ origin }) => ({ qr_code: await toDataURL(origin) })),
  ]),
}
