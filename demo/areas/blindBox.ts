/*
 * Sells sets of closed boxes as a store campaign and lets customers open the boxes. The payment
 * calls go through sell, which writes an order and a bill; follow later turns each paid bill into
 * a new set or an opened box. After that the opener chooses the points, which are booked at once,
 * or the prize, which is handed over at the store. Bills and sets are kept in this area's own
 * records, and boxes are changed in place.
 */
import type { blindBoxPrize } from '@/types/campaign'
import { dayFrom, daysAgo, seconds } from '../clock'
import { photo } from '../pictures/photo'
import type { DemoRecords } from '../records'
import { type Area, inBase, type MemberCall, paged, refuse, service } from '../service'
import { exact } from '../sums'
import { book, held } from './ledger'
import { inStore } from './store'
import {
  addCampaign,
  checkRunning,
  details,
  figuresOf,
  findCampaign,
  ownCampaign,
  type StoreCampaign,
  takePart,
  visited,
} from './storeCampaign'
import { addStoreOrder, closeStoreOrder, payAmountOf } from './storeOrder'

/**
 * A box moves one way: closed, opened (openedBy, openedTime), chosen (choiceType), received
 * (receiveTime).
 */
interface Box {
  blindBoxId: number
  boxNumber: number
  points: number
  /**
   * Left out when the box holds points only. A box with a prize has points too, but the opener
   * gets one or the other.
   */
  prize?: blindBoxPrize
  /** Member code. */
  openedBy?: string
  openedTime?: number
  /** 1 the points, 2 the prize. */
  choiceType?: number
  /**
   * For points this is the moment of the choice, for a prize the moment it is handed over.
   */
  receiveTime?: number
}

/** The boxes that one customer has bought. */
interface BoxSet {
  id: number
  campaignId: number
  memberCode: string
  createdTime: number
  boxes: Box[]
}

/** An order, and what comes of it once it is paid: a new set, or an open box. */
interface BoxBill {
  orderNo: string
  campaignId: number
  memberCode: string
  /**
   * Set when the order is for opening this box; without it the order is for a new set.
   */
  blindBoxId?: number
  /**
   * Keeps follow from carrying out the same paid order twice.
   */
  isDone?: boolean
}

declare module '../records' {
  interface DemoRecords {
    boxSets: BoxSet[]
    boxBills: BoxBill[]
  }
}

const type = 9

/** What the platform makes of the price of a set. */
const pricesOf = (salePrice: unknown) => {
  // A set at 19.9 asks 1.99 for opening one box and takes 40 points, 39.8 rounded up. The floor of
  // 0.01 keeps opening from becoming free when the price is tiny.
  const price = exact(Number(salePrice))
  return {
    salePrice: price,
    openAmount: Math.max(0.01, exact(price / 10)),
    arrivalAmount: exact(price * 0.95),
    integralTypeName: '积分',
    useIntegral: Math.ceil(price * 2),
  }
}

/**
 * Box ids are built from the set's id: set 6001 with 12 boxes has 600101 to 600112, which leaves
 * room for 100 boxes a set. Set ids count on from the number of stored sets, so removing a set
 * would make an id come up twice.
 */
function addSet(records: DemoRecords, campaign: StoreCampaign, memberCode: string, createdTime = seconds()) {
  const size = Number(campaign.blindBoxSpecs)
  const id = 6001 + records.boxSets.length
  const prizes = campaign.blindBoxList ?? []
  // Steps of 7 reach each place exactly once in sets of 12 or 24, so no prize is lost or doubled.
  // With 12 boxes and three prizes they land in boxes 2, 9 and 4; places past the end of the list
  // give a box without a prize. A size that is a multiple of 7 would break this. Points run from 5
  // to 24.
  const boxes = Array.from(
    { length: size },
    (_, at): Box => ({
      blindBoxId: id * 100 + at + 1,
      boxNumber: at + 1,
      points: 5 + ((at * 7 + id) % 20),
      // Prizes lie about in no order that shows.
      prize: prizes[(at * 7 + 5) % size],
    }),
  )
  const set = { id, campaignId: campaign.id, memberCode, createdTime, boxes }
  records.boxSets.push(set)
  return set
}

/** What was paid for has happened. Once the store has stopped a campaign nobody pays for a part in it. */
function follow(records: DemoRecords) {
  for (const bill of records.boxBills) {
    const order = records.storeOrders.find(({ orderNo }) => orderNo === bill.orderNo)
    const campaign = records.storeCampaigns.find(({ id }) => id === bill.campaignId)
    // Status 1 is an order still to be paid. It is closed when the campaign is gone or has status
    // 3, so this comes before unpaid bills are skipped.
    if (order?.orderStatus === 1 && (!campaign || campaign.activityStatus === 3)) closeStoreOrder(order)
    if (bill.isDone || !order?.paidAt) continue
    // Marked first, so a bill whose campaign is gone is settled as well.
    bill.isDone = true
    if (!campaign) continue
    campaign.orderCount = Number(campaign.orderCount ?? 0) + 1
    campaign.orderAmount = exact(Number(campaign.orderAmount ?? 0) + payAmountOf(order))
    // Both kinds of order add to count and turnover, but only a new set goes on to lower the stock
    // and take points.
    if (bill.blindBoxId) {
      Object.assign(findBox(records, bill.blindBoxId).box, { openedBy: bill.memberCode, openedTime: seconds() })
      continue
    }
    campaign.surplusQuantity = Number(campaign.surplusQuantity) - 1
    // Some may have gone elsewhere since the order.
    const change = -Math.min(pricesOf(campaign.salePrice).useIntegral, held(records, bill.memberCode, 'asset1'))
    // With 40 points due and 25 held the change is -25, so no more is taken than the member has.
    book(records, bill.memberCode, 'asset1', { tradeTypeName: '盲盒活动', change })
    addSet(records, campaign, bill.memberCode)
  }
}

/**
 * Returns the stored objects, so callers change the records through them. The set comes along
 * because it alone names the campaign.
 */
function findBox({ boxSets }: DemoRecords, blindBoxId: unknown) {
  for (const set of boxSets) {
    const box = set.boxes.find(one => String(one.blindBoxId) === String(blindBoxId))
    if (box) return { set, box }
  }
  return refuse('盒子不存在')
}

/**
 * The opener's member code is taken out and shows only as two flags: a box opened by somebody else
 * gives the viewer isOpen 1 and isSelfOpen 0.
 */
function shownBox({ member }: MemberCall, { points, prize, openedBy, choiceType, ...box }: Box) {
  return {
    ...box,
    isOpen: openedBy ? 1 : 0,
    isSelfOpen: openedBy === member.memberCode ? 1 : 0,
    isChoicePrize: choiceType ? 1 : 0,
    choiceType,
    isReceive: box.receiveTime ? 1 : 0,
    integralTypeName: '积分',
    integralAmount: points,
    isHavePrize: prize ? 1 : 0,
    prizeName: prize?.prizeName,
    prizeNum: prize?.prizeNum,
  }
}

/** The campaign as a customer sees it; with a set, that one. */
function shown(call: MemberCall, campaign: StoreCampaign, set?: BoxSet) {
  const { records, member } = call
  // Covers everybody's sets, as the viewer may have opened boxes in those of others;
  // openBlindBoxList gathers such boxes once their points or prize are chosen.
  const sets = records.boxSets.filter(({ campaignId }) => campaignId === campaign.id)
  // This is the viewer's set, while the set passed in may be a friend's. isCreateBox and
  // surplusBoxNum go by the viewer's; icon, name and box list go by the one passed in.
  const own = sets.find(({ memberCode }) => memberCode === member.memberCode)
  const owner = set ? records.accounts.find(one => one.member.memberCode === set.memberCode)?.member : member
  const { blindBoxList, ...shared } = visited(call, campaign)
  return {
    ...shared,
    ...pricesOf(campaign.salePrice),
    memberIcon: owner?.icon,
    memberNickName: owner?.nickName,
    isCreateBox: own ? 1 : 0,
    memberActivityId: set?.id ?? own?.id,
    surplusBoxNum: own?.boxes.filter(({ openedBy }) => !openedBy).length,
    memberBlindBoxList: set?.boxes.map(box => shownBox(call, box)),
    openBlindBoxList: sets
      .flatMap(({ boxes }) => boxes)
      .filter(({ openedBy, choiceType }) => openedBy === member.memberCode && choiceType)
      .map(box => shownBox(call, box)),
    prizeList: blindBoxList,
  }
}

/** An order for a part in the campaign. One that is still to be paid serves again. */
function sell(call: MemberCall, campaign: StoreCampaign, totalAmount: number, blindBoxId?: number) {
  const { records, member } = call
  // The boxes of sets that were sold can still be opened after the last one.
  checkRunning(campaign, blindBoxId ? 4 : 2)
  // Bills for the same thing whose order is still unpaid. For a set blindBoxId is undefined on
  // both sides, so bills for single boxes don't match.
  const unpaid = records.boxBills.filter(
    bill =>
      bill.campaignId === campaign.id &&
      bill.blindBoxId === blindBoxId &&
      records.storeOrders.some(({ orderNo, orderStatus }) => orderNo === bill.orderNo && orderStatus === 1),
  )
  // An unpaid order holds a box for whoever placed it, so anybody's counts there; for a set only
  // the caller's own does.
  const open = unpaid.find(({ memberCode }) => blindBoxId || memberCode === member.memberCode)
  if (open && open.memberCode !== member.memberCode) refuse('有人正在开启这个盒子，换一个试试吧')
  if (open) return { orderNo: open.orderNo, isNeedPay: 1 }
  // Stock falls only in follow, after payment, so orders still unpaid have to be counted here.
  // With 2 sets left and 2 others paying, a third buyer is refused.
  if (!blindBoxId && unpaid.length >= Number(campaign.surplusQuantity)) refuse('最后的盲盒正在付款中，请稍后再试')

  const extendInfo = blindBoxId ? 'W_STORE_BLIND_BOX_ORDER_OPEN' : 'W_STORE_BLIND_BOX_ORDER_CREATE'
  const { orderNo } = addStoreOrder(records, takePart(call, campaign), { extendInfo, totalAmount })
  records.boxBills.push({ orderNo, campaignId: campaign.id, memberCode: member.memberCode, blindBoxId })
  return { orderNo, isNeedPay: 1 }
}

const findSet = ({ boxSets }: DemoRecords, id: unknown) =>
  boxSets.find(one => String(one.id) === String(id)) ?? refuse('盲盒不存在')

/** Goods are handed over at the store, once. */
function receive({ box }: ReturnType<typeof findBox>) {
  // The store's write-off and the customer's own call both end here, so whichever comes second is
  // refused.
  if (box.choiceType !== 2) refuse('该奖品无需到店领取')
  if (box.receiveTime) refuse('奖品已核销，请勿重复操作')
  box.receiveTime = seconds()
}

/** The box whose prize is to be handed over at this store. */
function prizeAt(call: { records: DemoRecords; store: { storeId: number } }, blindBoxId: unknown) {
  const found = findBox(call.records, blindBoxId)
  // A box doesn't name its store; the way there leads from the box to its set and on to the
  // campaign.
  if (findCampaign(call.records, found.set.campaignId).storeId !== call.store.storeId) refuse('核销内容不属于您的门店')
  return found
}

/** What the merchant's form sends. */
type Form = Pick<
  StoreCampaign,
  | 'activityTitle'
  | 'activityCover'
  | 'shareCover'
  | 'introduction'
  | 'blindBoxSpecs'
  | 'blindBoxList'
  | 'salePrice'
  | 'quantity'
>

function seed(records: DemoRecords) {
  const offer = (title: string, thing: Parameters<typeof photo>[0], own: Partial<StoreCampaign> = {}) => {
    const cover = photo(thing, 'rose', 'stand')
    // The stock left drives the other figures: 41 of 100 makes 59 orders, a turnover of 1174.1 and
    // a pvCount of 86 + 177 = 263. Fields given in own are spread last and win.
    const { surplusQuantity = 100 } = own
    const orderCount = 100 - surplusQuantity
    return addCampaign(records, {
      activityType: type,
      activityTitle: title,
      activityCover: cover,
      shareCover: cover,
      introduction: details(
        '每个盒子都有积分，还藏着店里的招牌好物。\n领奖请在 30 天内到店出示领奖码。',
        photo(thing, 'cream'),
      ),
      blindBoxSpecs: 12,
      blindBoxList: [
        { prizeName: '招牌牛肉面一份', prizeNum: 1, prizePrice: 32 },
        { prizeName: '桂花酒酿圆子', prizeNum: 1, prizePrice: 16 },
        { prizeName: '手冲咖啡券', prizeNum: 1, prizePrice: 28 },
      ],
      salePrice: 19.9,
      quantity: 100,
      surplusQuantity,
      orderCount,
      orderAmount: exact(orderCount * 19.9),
      pvCount: 86 + orderCount * 3,
      ...own,
    })
  }
  offer('月饼团圆盲盒', 'mooncake', {
    activityStatus: 3,
    isHome: 1,
    createdTime: daysAgo(70),
    surplusQuantity: 12,
  })
  offer('早餐能量盲盒', 'milk', { activityStatus: 3, createdTime: daysAgo(90), surplusQuantity: 41 })
  offer('会员日限量盲盒', 'doughnut', { activityStatus: 4, createdTime: daysAgo(40), surplusQuantity: 0 })
  offer('福气饺子盲盒', 'dumpling', { createdTime: daysAgo(5), startTime: dayFrom(9) })
  const warm = offer('暖食盲盒', 'noodles', { createdTime: daysAgo(6), surplusQuantity: 97, orderCount: 9 })
  offer('下午茶惊喜盲盒', 'cake', { blindBoxSpecs: 24, createdTime: daysAgo(2) })
  // From the stock alone offer got 3 × 19.9 = 59.7. Six openings at 1.99 add 11.94, which fits the
  // orderCount of 9 given above.
  warm.orderAmount = 71.64
  warm.newcomers.push(...records.storeCustomers.slice(0, 3).map(({ id }) => id))

  // The regular has a set, and so has the owner, whose guests have opened some of it.
  const friends = addSet(records, warm, 'M10002', daysAgo(5))
  const own = addSet(records, warm, 'M10001', daysAgo(3))
  const open = (box: Box | undefined, openedBy: string, choiceType: number, receiveTime?: number) =>
    box && Object.assign(box, { openedBy, openedTime: daysAgo(2), choiceType, receiveTime })
  const prizes = (set: BoxSet) => set.boxes.filter(({ prize }) => prize)
  const plain = (set: BoxSet) => set.boxes.filter(({ prize }) => !prize)
  open(plain(friends)[0], 'M10002', 1, daysAgo(2))
  open(prizes(friends)[0], 'M10001', 2, daysAgo(1))
  // The one seeded prize without a receiveTime, so it can still be written off at the store.
  open(prizes(own)[0], 'M10001', 2)
  open(plain(own)[0], 'M10002', 1, daysAgo(2))
}

const store = 'mall-portal-api/api/store/'
const mine = inBase('mall-portal-api/api/member/store/activity/')
const orders = inBase('mall-portal-api/api/member/store/order/')

export const area: Area = {
  records: () => ({ boxSets: [], boxBills: [] }),
  seed,
  follow,
  services: [
    service(`${store}activity/getBlindBox`, inStore, (call, { id }: { id: unknown }) =>
      figuresOf(ownCampaign(call, id)),
    ),
    service(`${store}activity/calcBlindBox`, inStore, (_, { salePrice }: { salePrice: unknown }) =>
      Number(salePrice) > 0 ? pricesOf(salePrice) : refuse('请输入正确的销售价格'),
    ),
    service(`${store}activity/createBlindBox`, inStore, ({ records, store: { storeId } }, form: Form) => {
      // Asking for "not above 0" this way round also refuses a price that is no number.
      if (!form.activityTitle || !form.blindBoxList?.length || !(Number(form.salePrice) > 0)) refuse('请填写完整')
      // Spread after the form, so figures in the request can't replace these. The whole quantity
      // starts out unsold.
      const sold = { surplusQuantity: Number(form.quantity), orderCount: 0, orderAmount: 0 }
      addCampaign(records, { ...form, ...sold, storeId, activityType: type })
    }),
    service(`${store}activity/updateBlindBox`, inStore, (call, form: Form & { id: unknown }) => {
      // Sold sets were made from the campaign's size and prizes, and those stay as they are here,
      // like price and quantity.
      const { activityTitle, activityCover, shareCover, introduction } = form
      Object.assign(ownCampaign(call, form.id), { activityTitle, activityCover, shareCover, introduction })
    }),
    service(`${store}activity/listBlindBoxMember`, inStore, (call, { activityId }: { activityId: unknown }) => {
      const { id } = ownCampaign(call, activityId)
      // One row for each prize chosen, collected or not, so a member with two prizes shows twice.
      const winners = call.records.boxSets
        .filter(({ campaignId }) => campaignId === id)
        .flatMap(({ boxes }) => boxes.filter(({ choiceType }) => choiceType === 2))
      return paged(
        winners.map(({ openedBy }) => {
          const member = call.records.accounts.find(one => one.member.memberCode === openedBy)?.member
          return { icon: member?.icon, nickName: member?.nickName, mobile: member?.mobile }
        }),
        call,
      )
    }),
    service(`${store}order/getWriteOffBlindBox`, inStore, (call, { blindBoxId }: { blindBoxId: unknown }) => {
      const { prize, choiceType, receiveTime } = prizeAt(call, blindBoxId).box
      if (choiceType !== 2) refuse('该奖品无需到店领取')
      return { ...prize, isReceive: receiveTime ? 1 : 0, receiveTime }
    }),
    service(`${store}order/writeOffBlindBox`, inStore, (call, { blindBoxId }: { blindBoxId: unknown }) =>
      receive(prizeAt(call, blindBoxId)),
    ),

    mine('obtainBlindBoxItem', (call, { activityId }: { activityId: unknown }) =>
      shown(call, findCampaign(call.records, activityId, type)),
    ),
    mine('getOpenBlindBox', (call, { memberActivityId }: { memberActivityId: unknown }) => {
      const set = findSet(call.records, memberActivityId)
      return shown(call, findCampaign(call.records, set.campaignId, type), set)
    }),
    mine('choiceBlindBox', (call, { blindBoxId, choiceType }: { blindBoxId: unknown; choiceType: unknown }) => {
      const { box } = findBox(call.records, blindBoxId)
      if (box.openedBy !== call.member.memberCode) refuse('只能领取自己开启的盒子')
      if (box.choiceType) refuse('奖品已选择')
      // Asking for the prize of a box that has none falls back to the points.
      box.choiceType = Number(choiceType) === 2 && box.prize ? 2 : 1
      // A prize waits for receive; points are booked right away, with receiveTime set alongside.
      // choiceType is stored by then, so a second request is turned away and nothing is booked
      // twice.
      if (box.choiceType === 2) return
      box.receiveTime = seconds()
      book(call.records, call.member.memberCode, 'asset1', { tradeTypeName: '盲盒奖励', change: box.points })
    }),
    mine('receiveBlindBox', (call, { blindBoxId }: { blindBoxId: unknown }) => {
      const found = findBox(call.records, blindBoxId)
      // The opener collects the prize, who need not own the set.
      if (found.box.openedBy !== call.member.memberCode) refuse('只能领取自己开启的盒子')
      receive(found)
    }),
    mine('listBlindBox', (call, { activityId, isCreateBox }: { activityId: unknown; isCreateBox: unknown }) => {
      const { records, member } = call
      const campaign = findCampaign(records, activityId, type)
      const { storeId, id, activityTitle } = campaign
      const shared = { storeId, activityId: id, activityTitle, isCreateBox: Number(isCreateBox) }
      const sets = records.boxSets.filter(({ campaignId }) => campaignId === id)
      // With isCreateBox the rows are sets the member bought, otherwise boxes the member opened in
      // anyone's set. Both carry id and createdTime, but only boxes name the set they lie in.
      const rows = Number(isCreateBox)
        ? sets.filter(({ memberCode }) => memberCode === member.memberCode)
        : sets.flatMap(set =>
            set.boxes
              .filter(({ openedBy }) => openedBy === member.memberCode)
              .map(({ blindBoxId, openedTime = 0 }) => ({
                id: blindBoxId,
                activityMemberId: set.id,
                createdTime: openedTime,
              })),
          )
      return paged(
        rows.map(({ id, createdTime, ...row }) => ({
          ...shared,
          id,
          createdTime,
          activityMemberId: 'activityMemberId' in row ? row.activityMemberId : undefined,
        })),
        call,
      )
    }),
    orders('blindBoxPayment', (call, { activityId }: { activityId: unknown }) => {
      const { records, member } = call
      const campaign = findCampaign(records, activityId, type)
      const { salePrice, useIntegral } = pricesOf(campaign.salePrice)
      // Sets exist only once they are paid for; a second order while the first is unpaid is dealt
      // with in sell.
      const has = records.boxSets.some(one => one.campaignId === campaign.id && one.memberCode === member.memberCode)
      if (has) refuse('您已创建过盲盒')
      // The points are only checked here; follow takes them after payment.
      if (held(records, member.memberCode, 'asset1') < useIntegral) refuse('积分不足')
      return sell(call, campaign, salePrice)
    }),
    orders('openBlindBoxPayment', (call, { blindBoxId }: { blindBoxId: unknown }) => {
      const { set, box } = findBox(call.records, blindBoxId)
      if (box.openedBy) refuse('已被TA人开启，换一个试试吧')
      const campaign = findCampaign(call.records, set.campaignId, type)
      // Passes the stored id, a number, and not the one from the request: sell compares it with
      // === against earlier bills, and text would miss them.
      return sell(call, campaign, pricesOf(campaign.salePrice).openAmount, box.blindBoxId)
    }),
  ],
}
