/*
 * Sells, redeems, passes on and lists multi-visit cards of a store, for its counter and for the
 * members who hold them. A campaign of activityType 7 is the offer, a paid order is the purchase,
 * and a HeldCard in the shared memberCards is what the customer then has. A counter sale runs
 * through cardOnSale, sell and deliver in one go, while follow delivers cards for other paid
 * orders and retires expired ones. Visits leave a card through take, which checks nothing itself,
 * so the services refuse bad requests before they call use or give.
 */
import { day, daysAgo, seconds } from '../clock'
import { pass } from '../pictures/pass'
import { photo } from '../pictures/photo'
import type { DemoRecords } from '../records'
import { type Area, anyone, inBase, type MemberCall, paged, refuse, service } from '../service'
import { exact } from '../sums'
import { inStore, type Store } from './store'
import {
  addCampaign,
  details,
  figuresOf,
  findCampaign,
  ownCampaign,
  publicOf,
  type StoreCampaign,
  takePart,
  visited,
} from './storeCampaign'
import { customerOf, findCustomer, type StoreCustomer } from './storeCustomer'
import { addStoreOrder, payAmountOf, payStoreOrder, type StoreOrder } from './storeOrder'

/** A card for several visits that a customer holds. */
interface HeldCard {
  id: number
  storeId: number
  customerId: number
  campaignId: number
  /** Of a bought one. */
  orderNo?: string
  /** Of a gift: the card that it was taken from. */
  originalCardId?: number
  /**
   * Visits left. A card starts with the campaign's activitySpecs, a gift with 1.
   */
  surplusQuantity: number
  /** 2 is used up or expired. */
  cardStatus: 1 | 2
  /** Unix seconds. */
  createdTime: number
  /**
   * Unix seconds. Unset means that the card doesn't expire, because follow skips it.
   */
  expireTime?: number
  /** Newest first. */
  uses: { quantity: number; updatedTime: number }[]
}

/**
 * Merges the list into the type that all areas share. The array itself comes from this area's
 * records().
 */
declare module '../records' {
  interface DemoRecords {
    /** Newest first. */
    memberCards: HeldCard[]
  }
}

/**
 * The activityType that tells these cards from the other kinds of campaign in storeCampaigns.
 */
const type = 7

/**
 * Puts a new card first in the list. The id is derived from the list's length, so ids stay unique
 * only as long as no card is removed. Values in own are spread last and win even when undefined,
 * so a gift from a card without expiry gets none either.
 */
function addCard(
  records: DemoRecords,
  { id: campaignId, ...campaign }: StoreCampaign,
  { id: customerId, storeId }: StoreCustomer,
  own: Partial<HeldCard> = {},
) {
  // Settled before the card is built because expiry counts from it: with validityType 2 and
  // validityDays 30, a card created 44 days ago ran out 14 days ago.
  const createdTime = own.createdTime ?? seconds()
  const card: HeldCard = {
    id: 9001 + records.memberCards.length,
    storeId,
    customerId,
    campaignId,
    surplusQuantity: Number(campaign.activitySpecs),
    cardStatus: 1,
    createdTime,
    expireTime: Number(campaign.validityType) === 2 ? createdTime + Number(campaign.validityDays) * day : undefined,
    uses: [],
    ...own,
  }
  records.memberCards.unshift(card)
  return card
}

/**
 * Callers must make sure that quantity isn't above what is left. Only a count of exactly 0 closes
 * the card; 2 minus 3 would leave -1 and a card that still counts as valid.
 */
function take(card: HeldCard, quantity: number) {
  card.surplusQuantity -= quantity
  if (!card.surplusQuantity) card.cardStatus = 2
}

/**
 * Unshifting keeps the uses newest first, provided that calls with a given time come in order of
 * time.
 */
function use(card: HeldCard, quantity: number, updatedTime = seconds()) {
  take(card, quantity)
  card.uses.unshift({ quantity, updatedTime })
}

/** Somebody takes one visit of another customer's card. */
function give(records: DemoRecords, card: HeldCard, receiver: StoreCustomer, createdTime = seconds()) {
  // The visit moves rather than being copied: a card with 4 left goes to 3 and the receiver gets a
  // card with 1. This adds no entry to the giver's uses.
  take(card, 1)
  const { id: originalCardId, expireTime } = card
  // The gift keeps the expiry of the original, so passing a visit on doesn't prolong it. The
  // override matters, as addCard would otherwise count validityDays anew from the day of the gift.
  const gift = { originalCardId, expireTime, surplusQuantity: 1, createdTime }
  return addCard(records, findCampaign(records, card.campaignId), receiver, gift)
}

/** The store gives one of its cards away. */
export function giveCard(records: DemoRecords, campaignId: unknown, customer: StoreCustomer, createdTime: number) {
  // An unknown campaign is passed over silently here, whereas findCampaign would refuse and end
  // the caller's work.
  const campaign = records.storeCampaigns.find(({ id }) => String(id) === String(campaignId))
  if (campaign) addCard(records, campaign, customer, { createdTime })
}

/**
 * Gifts aren't listed on the card itself; they are found by the originalCardId that points back to
 * it.
 */
const giftsOf = ({ memberCards }: DemoRecords, { id }: HeldCard) =>
  memberCards.filter(({ originalCardId }) => originalCardId === id)

/**
 * Status 5 is what follow also takes for a completed sale. Cards that were given away have no
 * order and so don't count as sales.
 */
const salesOf = ({ storeOrders }: DemoRecords, { id }: StoreCampaign) =>
  storeOrders.filter(({ activityId, orderStatus }) => activityId === id && orderStatus === 5)

/** The card, if this customer may buy one more. */
export function cardOnSale(
  records: DemoRecords,
  { activityId, storeId }: { activityId: unknown; storeId: unknown },
  customer?: StoreCustomer,
) {
  // Passing the type makes the id of another kind of campaign count as not found.
  const campaign = findCampaign(records, activityId, type)
  if (String(campaign.storeId) !== String(storeId)) refuse('次卡不存在')
  if (campaign.activityStatus !== 2) refuse('次卡已停售')
  const own = salesOf(records, campaign).filter(({ customerId }) => customerId === customer?.id)
  // Form values may be strings, hence Number. With a memberQuota of 2, a customer with two
  // completed orders is refused the third; orders in another status don't use up the quota.
  if (Number(campaign.isQuota) && own.length >= Number(campaign.memberQuota)) {
    refuse(`该次卡每人限购${campaign.memberQuota}件`)
  }
  return campaign
}

/** Money that the counter has taken. */
function sell(records: DemoRecords, campaign: StoreCampaign, customer: StoreCustomer, createdAt = Date.now()) {
  // Milliseconds, unlike the card's own times; deliver converts them through seconds.
  const sold = {
    extendInfo: 'W_STORE_CARD_ORDER' as const,
    totalAmount: Number(campaign.salePrice),
    activityId: campaign.id,
    createdAt,
  }
  const order = addStoreOrder(records, customer, sold)
  // Payment comes before delivery because deliver dates the card by the order's paidAt.
  payStoreOrder(records, order, 1, true, createdAt)
  // The card carries the orderNo, so follow finds this order delivered and doesn't hand out a
  // second card.
  return deliver(records, order)
}

/** Whoever has paid for a card has it. */
function deliver(records: DemoRecords, { orderNo, activityId, customerId, paidAt }: StoreOrder) {
  const campaign = findCampaign(records, activityId, type)
  const customer = records.storeCustomers.find(({ id }) => id === customerId) ?? refuse('客户不存在')
  return addCard(records, campaign, customer, { orderNo, createdTime: seconds(paidAt ?? Date.now()) })
}

/**
 * Brings cards up to date with orders and the clock. It can run repeatedly: an order whose number
 * is already on a card is skipped.
 */
function follow(records: DemoRecords) {
  const { memberCards, storeOrders, storeCampaigns } = records
  const delivered = new Set(memberCards.map(({ orderNo }) => orderNo))
  for (const order of storeOrders) {
    const isSold = order.extendInfo === 'W_STORE_CARD_ORDER' && order.orderStatus === 5
    if (!isSold || delivered.has(order.orderNo)) continue
    // deliver refuses when the campaign is gone, which would stop the whole loop, so orders of
    // deleted campaigns are skipped.
    if (storeCampaigns.some(({ id }) => id === order.activityId)) deliver(records, order)
  }
  // Runs after delivery so that a card delivered late can expire in the same pass. Cards expire at
  // the very second of expireTime, and visits left on them stay as they are.
  for (const card of memberCards) if (card.expireTime && card.expireTime <= seconds()) card.cardStatus = 2
}

/** A card as both sides see it. */
function shown(records: DemoRecords, { customerId, campaignId, orderNo: _, uses: __, ...card }: HeldCard) {
  const campaign = findCampaign(records, campaignId)
  // Whether the holder may use the card personally. A bought card with isTransfer 1 and
  // transferIsUse 0 gives 0 and can only be passed on; a gift taken from it gives 1, because
  // originalCardId is tested first.
  const isUse = card.originalCardId || !Number(campaign.isTransfer) || Number(campaign.transferIsUse) ? 1 : 0
  return { ...card, storeMemberId: customerId, activityId: campaignId, storeActivity: publicOf(campaign), isUse }
}

/**
 * Without a customer no card matches, so both lists come back empty instead of the call being
 * refused.
 */
function cardsOf(records: DemoRecords, customer?: StoreCustomer) {
  const own = records.memberCards.filter(({ customerId }) => customerId === customer?.id)
  const memberCardList = own.filter(one => one.cardStatus === 1).map(one => shown(records, one))
  const invalidMemberCardList = own.filter(one => one.cardStatus !== 1).map(one => shown(records, one))
  return {
    memberCardNum: memberCardList.length,
    memberCardList,
    invalidMemberCardNum: invalidMemberCardList.length,
    invalidMemberCardList,
  }
}

function cardOf(records: DemoRecords, customer: StoreCustomer, id: unknown) {
  // Ids arrive as strings or numbers, hence the comparison as strings. A card of somebody else
  // gets the same answer as one that doesn't exist.
  const card = records.memberCards.find(one => String(one.id) === String(id))
  return card?.customerId === customer.id ? card : refuse('次卡不存在')
}

/**
 * What the services are asked with. Each reads only some of the fields, so all are optional and
 * the ids stay unknown until compared.
 */
interface Asked {
  id?: unknown
  storeId?: unknown
  storeMemberId?: unknown
  storeMemberCardId?: unknown
  /** The same where records are asked for. */
  memberCardId?: unknown
  originalCardId?: unknown
  mobile?: string
  scanCode?: string
}

/** Whom the counter means: by a card's code, by their own one, or by what they say. */
function customerAt({ records, store: { storeId } }: { records: DemoRecords; store: Store }, asked: Asked) {
  const { storeMemberId: id, scanCode } = asked
  // A scanned code takes precedence. If the code isn't known, the typed mobile isn't tried
  // instead, and the request is refused unless it also has a storeMemberId.
  const mobile = scanCode ? records.memberQrCodes.get(scanCode) : asked.mobile
  if (!id && !mobile) refuse('二维码无效')
  return findCustomer(records, storeId, { id, mobile }) ?? refuse('该客户还没有来过本店')
}

/** The member themselves, at one store. */
function selfAt({ records, member }: MemberCall, { storeId, storeMemberId: id, mobile }: Asked) {
  // The id or mobile in the request may name any customer of the store, so the one found must also
  // have the member's own mobile. Callers decide whether undefined means a refusal or empty lists.
  const customer = findCustomer(records, Number(storeId), { id, mobile })
  return customer && customer.mobile === member.mobile ? customer : undefined
}

const personOf = ({ id: storeMemberId, mobile, nickName, icon }: StoreCustomer) => ({
  storeMemberId,
  mobile,
  nickName,
  icon,
})

const giftRows = (records: DemoRecords, card: HeldCard) =>
  giftsOf(records, card).map(({ customerId, createdTime: updatedTime }) => {
    // A receiver who is no longer among the customers still gets a row, without icon and name.
    const { icon, nickName } = records.storeCustomers.find(({ id }) => id === customerId) ?? {}
    return { icon, nickName, updatedTime }
  })

/** The card as it is offered to a member. */
function offered(call: MemberCall, campaign: StoreCampaign) {
  // visited adds one to pvCount, so each call counts as a view. The two validity fields are
  // renamed in what the member gets.
  const { validityType, validityDays, ...offer } = visited(call, campaign)
  return { ...offer, activityValidityType: validityType, activityValidityDays: validityDays }
}

/**
 * Creates five offers, then a history of purchases, uses and gifts. Values in own override the
 * defaults above them, and addCampaign fills in store 501.
 */
function seed(records: DemoRecords) {
  const offer = (
    activityTitle: string,
    cover: Parameters<typeof pass>[0],
    thing: Parameters<typeof photo>[0],
    own: Partial<StoreCampaign>,
  ) =>
    addCampaign(records, {
      activityType: type,
      activityTitle,
      activityCover: pass(cover),
      shareCover: pass(cover),
      introduction: details('到店出示次卡，一次抵一份，周末通用。\n外带请提前半小时联系门店。', photo(thing, 'cream')),
      validityType: 1,
      isTransfer: 0,
      transferIsUse: 1,
      isQuota: 0,
      isShowOriginal: 0,
      pvCount: 64,
      createdTime: daysAgo(80),
      ...own,
    })
  // Status 3 puts it among the halted cards. It can still be bought below because sell, unlike the
  // counter's service, doesn't go through cardOnSale.
  const halted = offer('冰美式', 'coffee', 'coffee', { activitySpecs: 10, salePrice: 128, activityStatus: 3 })
  const noodles = offer('招牌牛肉面', 'noodles', 'noodles', {
    activitySpecs: 10,
    salePrice: 199,
    isShowOriginal: 1,
    originalPrice: 320,
  })
  const breakfast = offer('豆浆早餐', 'breakfast', 'milk', {
    activitySpecs: 7,
    salePrice: 49.9,
    validityType: 2,
    validityDays: 30,
    isQuota: 1,
    memberQuota: 2,
  })
  const friends = offer('好友尝鲜', 'friends', 'dumpling', {
    activitySpecs: 3,
    salePrice: 39,
    isTransfer: 1,
    transferIsUse: 0,
    createdTime: daysAgo(7),
  })
  const coffee = offer('手冲咖啡', 'coffee', 'coffee', {
    activitySpecs: 5,
    salePrice: 99,
    validityType: 2,
    validityDays: 90,
    isTransfer: 1,
  })

  const regular = findCustomer(records, 501, { mobile: '13800000000' })
  const [one, other, third] = records.storeCustomers
  // Without these four customers the offers stay, but nobody holds a card.
  if (!regular || !one || !other || !third) return
  const bought = (campaign: StoreCampaign, by: StoreCustomer, ago: number) =>
    sell(records, campaign, by, daysAgo(ago) * 1000)

  // The regular has cards of every kind: used up and expired ones, gifts given and taken.
  const first = bought(noodles, regular, 75)
  // Uses fall 70, 61, 52, 43 and 34 days ago, oldest first. Five times 2 empties the 10 visits, so
  // take closes the card.
  for (let at = 0; at < 5; at += 1) use(first, 2, daysAgo(70 - at * 9))
  // Used within its 30 days with 2 of 7 visits left, and expired since; follow is what marks it
  // so.
  use(bought(breakfast, regular, 44), 5, daysAgo(40))
  use(bought(halted, regular, 40), 3, daysAgo(36))
  const second = bought(noodles, regular, 21)
  // These three uses take 4 of 10 visits and leave 6 on a valid card.
  use(second, 1, daysAgo(19))
  use(second, 2, daysAgo(11))
  use(second, 1, daysAgo(4))
  const shared = bought(coffee, regular, 12)
  use(shared, 1, daysAgo(10))
  // Of 5 visits one was used and one is given here, so 3 remain.
  give(records, shared, one, daysAgo(9))
  give(records, bought(friends, regular, 6), other, daysAgo(5))
  // The regular is on the receiving side here: one visit, with the expiry counted from the giver's
  // purchase 8 days ago.
  give(records, bought(coffee, third, 8), regular, daysAgo(3))
}

type Form = Partial<StoreCampaign>

const activities = 'mall-portal-api/api/store/activity/'
const counter = 'mall-portal-api/api/store/member/card/'
const center = inBase('mall-portal-api/api/member/center/')
const mine = inBase('mall-portal-api/api/member/store/activity/')

export const area: Area = {
  records: () => ({ memberCards: [] }),
  seed,
  follow,
  services: [
    service(`${activities}getConsumeCardHome`, inStore, ({ records, store }) => {
      const own = records.storeCampaigns.filter(one => one.activityType === type && one.storeId === store.storeId)
      // Only states 2 and 3 are listed; a campaign in another state shows up in neither list.
      const consumeCardList = own.filter(({ activityStatus }) => activityStatus === 2).map(figuresOf)
      const consumeCardHaltList = own.filter(({ activityStatus }) => activityStatus === 3).map(figuresOf)
      return {
        consumeCardNum: consumeCardList.length,
        consumeCardList,
        consumeCardHaltNum: consumeCardHaltList.length,
        consumeCardHaltList,
      }
    }),
    service(`${activities}getConsumeCardItem`, inStore, (call, { id }: Form) => {
      const campaign = ownCampaign(call, id)
      const sales = salesOf(call.records, campaign)
      const orderAmount = exact(sales.reduce((sum, order) => sum + payAmountOf(order), 0))
      return { ...figuresOf(campaign), orderCount: sales.length, orderAmount }
    }),
    service(`${activities}createConsumeCard`, inStore, ({ records, store: { storeId } }, form: Form) => {
      // Negated comparisons also catch NaN, so a price that is missing or no number is refused
      // along with 0 and less.
      if (!form.activityTitle || !(Number(form.salePrice) > 0) || !(Number(form.activitySpecs) > 0))
        refuse('请填写完整')
      // storeId and activityType follow the form, so a form can't place the card in another store
      // or make it another kind.
      addCampaign(records, { ...form, storeId, activityType: type })
    }),
    service(`${activities}updateConsumeCard`, inStore, (call, form: Form) => {
      const { activityCover, shareCover, introduction, validityType, validityDays } = form
      const { isShowOriginal, originalPrice, isQuota, memberQuota } = form
      // Title, price and number of visits can't be changed here. Object.assign copies undefined
      // too, so a field that the form leaves out is cleared. Cards already held keep the
      // expireTime that they got when created.
      const look = { activityCover, shareCover, introduction, validityType, validityDays }
      Object.assign(ownCampaign(call, form.id), look, { isShowOriginal, originalPrice, isQuota, memberQuota })
    }),
    service(`${activities}startActivity`, inStore, (call, { id }: Form) => {
      const campaign = ownCampaign(call, id)
      if (campaign.activityType !== type) refuse('活动已结束')
      campaign.activityStatus = 2
    }),

    service(`${counter}handleCard`, inStore, (call, { activityId, mobile = '' }: Asked & { activityId: unknown }) => {
      const { records, store } = call
      // Eleven digits beginning with 13 to 19. A missing mobile becomes an empty string and fails
      // as well.
      if (!/^1[3-9]\d{9}$/.test(mobile)) refuse('请输入正确的手机号')
      // Looks the buyer up without creating them, so a refused sale leaves neither a customer nor
      // an order behind.
      const campaign = cardOnSale(
        records,
        { activityId, storeId: store.storeId },
        findCustomer(records, store.storeId, { mobile }),
      )
      // A buyer with an account becomes a customer with that member's data, anyone else with the
      // mobile alone.
      const known = records.accounts.find(({ member }) => member.mobile === mobile)?.member
      sell(records, campaign, customerOf(records, store.storeId, known ?? { mobile }))
    }),
    service(`${counter}getMemberCard`, inStore, (call, asked: Asked) => {
      const customer = customerAt(call, asked)
      // Called only for its refusal: a scanned or named card must belong to this customer.
      if (asked.id) cardOf(call.records, customer, asked.id)
      return { ...personOf(customer), ...cardsOf(call.records, customer) }
    }),
    service(`${counter}getMemberCardItem`, inStore, (call, asked: Asked) => {
      const customer = customerAt(call, asked)
      const card = cardOf(call.records, customer, asked.storeMemberCardId)
      return { ...personOf(customer), memberCard: shown(call.records, card) }
    }),
    service(`${counter}writeOffCard`, inStore, (call, asked: Asked & { writeOffNum: unknown }) => {
      // All refusals come before use, so a failed request changes nothing. The test against
      // surplusQuantity is what keeps take from going below 0.
      const card = cardOf(call.records, customerAt(call, asked), asked.storeMemberCardId)
      const quantity = Number(asked.writeOffNum)
      // Refuses 0, negatives, fractions such as 1.5, and NaN from text.
      if (!(Number.isInteger(quantity) && quantity > 0)) refuse('请输入核销次数')
      if (card.cardStatus !== 1) refuse('次卡已失效')
      if (!shown(call.records, card).isUse) refuse('该次卡本人不可使用')
      if (quantity > card.surplusQuantity) refuse('次卡剩余次数不足')
      use(card, quantity)
    }),
    service(`${counter}record/list`, inStore, (call, asked: Asked) =>
      paged(cardOf(call.records, customerAt(call, asked), asked.memberCardId).uses, call),
    ),
    service(`${counter}listCardTransfer`, inStore, (call, asked: Asked) =>
      paged(giftRows(call.records, cardOf(call.records, customerAt(call, asked), asked.originalCardId)), call),
    ),

    service('mall-portal-api/api/home/store/getRecommendCard', anyone, ({ records }, { storeId }: Asked) =>
      records.storeCampaigns
        .filter(one => one.activityType === type && one.activityStatus === 2 && String(one.storeId) === String(storeId))
        .map(publicOf),
    ),
    center('getMemberCard', (call, asked: Asked) => {
      const { records } = call
      // The store must exist, but the member needn't be its customer: they then see empty card
      // lists beside the cards on sale.
      const store =
        records.stores.find(({ storeId }) => String(storeId) === String(asked.storeId)) ?? refuse('门店不存在')
      const { storeId, name, icon, locationAddress } = store
      return {
        store: { storeId, name, icon, locationAddress },
        ...cardsOf(records, selfAt(call, asked)),
        cardActivityList: records.storeCampaigns
          .filter(one => one.activityType === type && one.activityStatus === 2 && one.storeId === storeId)
          .map(publicOf),
      }
    }),
    center('getMemberCardItem', (call, asked: Asked) => {
      const { records } = call
      const customer = selfAt(call, asked) ?? refuse('次卡不存在')
      const memberCard = shown(records, cardOf(records, customer, asked.storeMemberCardId))
      const { storeId, name, icon, locationAddress } =
        records.stores.find(one => one.storeId === memberCard.storeId) ?? refuse('门店不存在')
      return { storeMemberId: customer.id, store: { storeId, name, icon, locationAddress }, memberCard }
    }),
    center('listMemberCardRecord', (call, asked: Asked) => {
      const customer = selfAt(call, asked) ?? refuse('次卡不存在')
      return paged(cardOf(call.records, customer, asked.memberCardId).uses, call)
    }),
    center('listCardTransfer', (call, asked: Asked) => {
      const customer = selfAt(call, asked) ?? refuse('次卡不存在')
      return paged(giftRows(call.records, cardOf(call.records, customer, asked.originalCardId)), call)
    }),

    mine('obtainConsumeCardItem', (call, asked: { activityId: unknown; storeId: unknown }) => {
      // The state isn't tested, so a halted card can still be looked at; buying is what cardOnSale
      // refuses.
      const campaign = findCampaign(call.records, asked.activityId, type)
      return String(campaign.storeId) === String(asked.storeId) ? offered(call, campaign) : refuse('次卡不存在')
    }),
    mine('getReceiveMemberCard', (call, { storeMemberCardId }: Asked) => {
      const { records } = call
      // Found by id alone, since the one who looks is the receiver and not the holder.
      const card =
        records.memberCards.find(({ id }) => String(id) === String(storeMemberCardId)) ?? refuse('次卡不存在')
      const giver = records.storeCustomers.find(({ id }) => id === card.customerId)
      return {
        ...offered(call, findCampaign(records, card.campaignId)),
        transferMemberIcon: giver?.icon,
        transferMemberNickName: giver?.nickName,
      }
    }),
    mine('receiveMemberCard', (call, { storeMemberCardId }: Asked) => {
      const { records, member } = call
      const card =
        records.memberCards.find(({ id }) => String(id) === String(storeMemberCardId)) ?? refuse('次卡不存在')
      const campaign = findCampaign(records, card.campaignId)
      // Undefined for somebody new to the store, who then passes the two comparisons of ids below.
      const known = findCustomer(records, card.storeId, member)
      // A gift can't be passed on again, so a visit changes hands once at most.
      if (card.originalCardId || !Number(campaign.isTransfer)) refuse('该次卡不可转赠')
      if (known?.id === card.customerId) refuse('不能领取自己赠送的次卡')
      // One visit of a card per person; the same person may still take one from another card.
      if (giftsOf(records, card).some(({ customerId }) => customerId === known?.id)) refuse('您已领取过该次卡')
      if (card.cardStatus !== 1) refuse('来晚了，次卡已领完')
      // takePart may create the customer and count a newcomer, so it runs only once nothing can be
      // refused for the card.
      give(records, card, takePart(call, campaign))
    }),
  ],
}
