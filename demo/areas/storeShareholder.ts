/*
 * Runs the shares of a store: its levels, the customers who hold them, and the commissions they
 * earn. follow drives it: new counter orders become incomes through reckon, new recharges may lift
 * a customer through raise, and then cards, finished days and pending incomes get their turn.
 * appoint copies the terms of a level into the holder, and from then on the holder's copy is
 * mostly what counts. What has had its effect is remembered in seen, and seed marks the starting
 * history there so that follow doesn't handle it again. The services show and edit these same
 * lists.
 */
import type { rightsCondition, upgradeCondition } from '@/types/shareholder'
import { day, dayStart, daysAgo, seconds } from '../clock'
import { nextNumber } from '../numbers'
import type { DemoRecords } from '../records'
import { type Area, anyone, inBase, type MemberCall, paged, refuse, service } from '../service'
import { exact } from '../sums'
import { book, held, type Movement } from './ledger'
import { giveCard } from './secondaryCard'
import { inStore } from './store'
import { customerOf, findCustomer, purseOf, type StoreCustomer } from './storeCustomer'
import { payAmountOf, type StoreOrder } from './storeOrder'

interface Shares {
  /** In percent. */
  directRatio: number
  indirectRatio: number
  rightsCondition: rightsCondition
}

interface Level extends Shares {
  id: number
  storeId: number
  name: string
  grade: number
  upgradeCondition: upgradeCondition
}

interface Holder extends Shares {
  id: number
  customerId: number
  levelId: number
  /** Unix seconds. */
  createdTime: number
  /** When the latest cards came. */
  cardsAt?: number
}

interface Income {
  storeId: number
  /** Whose commission it is. */
  customerId: number
  /**
   * How it was earned: -11 by bringing the buyer, -12 by bringing the one who brought the buyer,
   * -13 by the takings of a day.
   */
  tradeType: -11 | -12 | -13
  tradeDesc: string
  /**
   * The sum that the ratio applies to: what one order paid, or for -13 the takings of the whole
   * day.
   */
  orderPayAmount: number
  calcRatio: number
  changeIncome: number
  /** Unix seconds. */
  createdTime: number
  /**
   * Unix seconds. It is missing as long as the commission is pending.
   */
  settledTime?: number
  isVoid?: boolean
}

declare module '../records' {
  interface DemoRecords {
    shareholderLevels: Level[]
    shareholders: Holder[]
    /** Newest first. */
    shareholderIncomes: Income[]
    /** Pictures of shared links, by store. */
    shareholderCovers: Record<number, string>
    /** Which customer was brought by which, where it isn't known from their accounts. */
    storeReferrals: Map<number, number>
    /** The end of the last day whose takings were shared, in Unix seconds. */
    turnoverSharedAt: number
  }
}

/** How long a commission is pending. */
const patience = 7 * day
/** Orders and payments that have had their effect. */
const seen = new WeakSet<object>()

const customerBy = ({ storeCustomers }: DemoRecords, id?: number) => storeCustomers.find(one => one.id === id)
/**
 * A customer has at most one holding: raise removes the old one before it appoints, and
 * member/create refuses a second. Without a customer nothing is found.
 */
const holderOf = ({ shareholders }: DemoRecords, customer?: StoreCustomer) =>
  shareholders.find(({ customerId }) => customerId === customer?.id)
const levelsOf = ({ shareholderLevels }: DemoRecords, storeId: number) =>
  shareholderLevels.filter(one => one.storeId === storeId)

/** Who brought the customer: the store's word, else that of their accounts. */
function broughtBy(records: DemoRecords, customer?: StoreCustomer) {
  if (!customer) return undefined
  const known = customerBy(records, records.storeReferrals.get(customer.id))
  // The test for a mobile keeps a customer without one from matching an account without one.
  const { recommenderCode } = records.accounts.find(({ mobile }) => mobile && mobile === customer.mobile) ?? {}
  const recommender = records.accounts.find(({ member }) => member.memberCode === recommenderCode)
  // A recommender counts only as a customer of the same store, since shares are held there. The
  // store's own record comes first if there is one.
  return known ?? (recommender && findCustomer(records, customer.storeId, { mobile: recommender.mobile }))
}

/**
 * An order of 200 at 5 percent earns 10, and shared by 4 it is 2.5 for each. A result of 0 leaves
 * no entry, so a day without takings adds none.
 */
function earn(records: DemoRecords, own: Omit<Income, 'changeIncome'>, share = 1) {
  const changeIncome = exact((own.orderPayAmount * own.calcRatio) / 100 / share)
  if (changeIncome) records.shareholderIncomes.unshift({ ...own, changeIncome })
}

/** Both who brought the buyer and who brought those earn by an order at the counter. */
function reckon(records: DemoRecords, order: StoreOrder) {
  // The commission carries the time of the order and not of this run, so the pending time counts
  // from the purchase.
  const createdTime = seconds(order.paidAt ?? order.createdAt)
  const buyer = customerBy(records, order.customerId)
  const first = broughtBy(records, buyer)
  // Each earns by their own ratio. If A brought B and B brought the buyer, and both hold 5 direct
  // and 2 indirect, an order of 100 gives B 5 and A 2.
  const steps = [
    { customer: first, tradeType: -11, ratio: 'directRatio' },
    { customer: broughtBy(records, first), tradeType: -12, ratio: 'indirectRatio' },
  ] as const
  for (const { customer, tradeType, ratio } of steps) {
    const holder = holderOf(records, customer)
    // Orders from before the shares earn nothing. The loop goes on, so the second step can still
    // earn when the first one holds no shares.
    if (!holder || holder.createdTime > createdTime) continue
    const { storeId, orderNo } = order
    const { customerId } = holder
    const given = { storeId, customerId, tradeType, tradeDesc: `${buyer?.nickName || '好友'}到店消费 ${orderNo}` }
    earn(records, { ...given, orderPayAmount: payAmountOf(order), calcRatio: holder[ratio], createdTime })
  }
}

const isCashier = ({ extendInfo, orderStatus }: StoreOrder) =>
  extendInfo === 'W_STORE_CASHIER_ORDER' && orderStatus === 5

/** What customers have paid in, without what the store gave on top. */
const rechargesOf = ({ ledgers }: DemoRecords, customer: StoreCustomer) => {
  const isRecharge = ({ tradeTypeName }: Movement) => tradeTypeName === '充值'
  const gifts = (ledgers[`${purseOf(customer)}/gift`] ?? []).filter(isRecharge)
  return (ledgers[`${purseOf(customer)}/value`] ?? []).filter(isRecharge).map(movement => {
    // A gift belongs to the recharge with the same createdTime. The value ledger holds both
    // together: a change of 1100 with a gift of 100 means that 1000 was paid in.
    const gift = gifts.find(({ createdTime }) => createdTime === movement.createdTime)
    return { movement, rechargeAmount: exact(movement.change - (gift?.change ?? 0)) }
  })
}

function appoint(records: DemoRecords, { id: customerId }: StoreCustomer, level: Level, createdTime = seconds()) {
  // The clone matters because shareTurnover counts down the days inside rightsCondition. Shared
  // objects would use up the days of the level and of its other holders too.
  const { directRatio, indirectRatio, rightsCondition } = structuredClone(level)
  records.shareholders.unshift({
    id: nextNumber(records),
    customerId,
    levelId: level.id,
    createdTime,
    directRatio,
    indirectRatio,
    rightsCondition,
  })
}

/** Who pays in enough at once rises to the highest level that it is enough for. */
function raise(records: DemoRecords, customer: StoreCustomer, rechargeAmount: number) {
  // One recharge has to be enough by itself, earlier ones aren't added. With needs of 500, 1000
  // and 5000, a recharge of 1200 passes the first two, and the higher grade of them comes first. A
  // level without a condition compares with NaN and drops out.
  const [level] = levelsOf(records, customer.storeId)
    .filter(({ upgradeCondition: { rechargeAmount: needed } }) => Number(needed?.conditionValue) <= rechargeAmount)
    .sort((a, b) => b.grade - a.grade)
  const holder = holderOf(records, customer)
  const held = records.shareholderLevels.find(({ id }) => id === holder?.levelId)
  // A recharge never lowers anybody: the same or a higher grade stays.
  if (!level || (held && held.grade >= level.grade)) return
  // The old holding goes entirely. The new one starts with its own time and the terms of the
  // level, so ratios that the store had set for this customer are gone.
  if (holder) records.shareholders.splice(records.shareholders.indexOf(holder), 1)
  appoint(records, customer, level)
}

/** What a shareholder pays less at the counter. */
export function shareholderDiscount(records: DemoRecords, customer: StoreCustomer | undefined, amount: number) {
  const { isSelect, conditionValue } = holderOf(records, customer)?.rightsCondition.discountCondition ?? {}
  // The value is in tenths of the price: 9 on an amount of 200 takes off 20, and 9.5 takes off 10.
  // Without shares isSelect is missing and the discount is 0.
  return Number(isSelect) ? exact(amount * (1 - Number(conditionValue) / 10)) : 0
}

/** Cards come with the shares, and again after each cycle. */
function giveCards(records: DemoRecords, holder: Holder) {
  const { isSelect, conditionValue } = holder.rightsCondition.cardCondition
  const { cardIdList, choiceType, cycleDays } = conditionValue
  // In seconds. Anything but choiceType 2 with a number of days ends as infinity, so the cards
  // come once and are never due again.
  const cycle = (Number(choiceType) === 2 && Number(cycleDays) * day) || Number.POSITIVE_INFINITY
  const due = holder.cardsAt === undefined ? holder.createdTime : holder.cardsAt + cycle
  const customer = customerBy(records, holder.customerId)
  if (!Number(isSelect) || !customer || due > seconds()) return
  // The due time is kept and not the present one, so the rhythm doesn't drift. Missed cycles are
  // made up one per run: shares that are 60 days old with a cycle of 30 get cards for day 0, then
  // day 30, then day 60.
  holder.cardsAt = due
  for (const id of cardIdList) giveCard(records, id, customer, due)
}

/** Shareholders of a level share a part of what the counter took in a day, as long as they have enough stored value. */
function shareTurnover(records: DemoRecords, end: number) {
  for (const { id, storeId, rightsCondition } of records.shareholderLevels) {
    // This filter also changes the holders: it takes a day from each who passes the first test.
    const holders = records.shareholders.filter(({ levelId, customerId, rightsCondition: own }) => {
      const { isSelect, conditionValue } = own.flowRevenueCondition
      if (levelId !== id || !Number(isSelect) || !(Number(conditionValue.days) > 0)) return false
      // Counted before the balance is looked at, so a day with too little stored value is used up
      // as well.
      conditionValue.days = Number(conditionValue.days) - 1
      return held(records, `customer${customerId}`, 'value') >= Number(conditionValue.minMoney)
    })
    // end is the midnight that closes the day, in seconds, and end - day the one that opens it.
    // Both sides must be exact midnights for an order to be found.
    const taken = records.storeOrders.filter(
      one => one.storeId === storeId && isCashier(one) && dayStart(one.paidAt) / 1000 === end - day,
    )
    const orderPayAmount = exact(taken.reduce((sum, one) => sum + payAmountOf(one), 0))
    // The percentage is that of the level, while the days and the minimum are those of each
    // holder. An empty discount becomes 0, and earn then records nothing.
    const calcRatio = Number(rightsCondition.flowRevenueCondition.conditionValue.discount)
    const given = { storeId, tradeType: -13, tradeDesc: '门店流水收益', orderPayAmount, calcRatio } as const
    // Takings of 3000 at 2 percent give 60, which is 20 for each of 3 holders. Without holders the
    // loop doesn't run, so nothing is divided by 0.
    for (const { customerId } of holders) earn(records, { ...given, customerId, createdTime: end }, holders.length)
  }
}

/**
 * Makes up for all the days that ended since the last run, one after the other. Moving
 * turnoverSharedAt along with each day keeps a day from being shared twice.
 */
function shareDays(records: DemoRecords) {
  while (records.turnoverSharedAt + day <= seconds()) {
    records.turnoverSharedAt += day
    shareTurnover(records, records.turnoverSharedAt)
  }
}

/** Days later the founder's own balance pays, as long as there is enough. */
function settle(records: DemoRecords, income: Income) {
  const code = records.stores.find(({ storeId }) => storeId === income.storeId)?.storeMemberCode ?? ''
  const { changeIncome } = income
  // An income that is too young, or that the founder can't pay at the moment, just stays pending
  // and is tried again in the next run.
  if (income.settledTime || income.createdTime + patience > seconds() || held(records, code, 'money') < changeIncome)
    return
  const { mobile } = customerBy(records, income.customerId) ?? {}
  const earner = records.accounts.find(one => one.mobile === mobile)
  const why = { tradeTypeName: '股东佣金', tradeDesc: income.tradeDesc }
  book(records, code, 'money', { ...why, change: -changeIncome })
  if (earner) book(records, earner.member.memberCode, 'money', { ...why, change: changeIncome })
  // This mark is what keeps the next run from paying the same income again.
  income.settledTime = seconds()
}

/**
 * The order counts: raise comes before giveCards, so a new shareholder gets the first cards in the
 * same run, and shareDays comes before settle, so what long past days have earned can be paid at
 * once.
 */
function follow(records: DemoRecords) {
  for (const order of records.storeOrders) {
    // An order that isn't paid yet is passed over without a mark, so it is still reckoned when its
    // status changes.
    if (seen.has(order) || !isCashier(order)) continue
    seen.add(order)
    reckon(records, order)
  }
  for (const customer of records.storeCustomers) {
    for (const { movement, rechargeAmount } of rechargesOf(records, customer)) {
      if (seen.has(movement)) continue
      // The mark is on the object itself. A ledger rebuilt from copies would count as new
      // recharges.
      seen.add(movement)
      raise(records, customer, rechargeAmount)
    }
  }
  for (const holder of records.shareholders) giveCards(records, holder)
  shareDays(records)
  for (const income of records.shareholderIncomes) settle(records, income)
}

/**
 * Without flow the holders of the level take no part in the daily takings, as isSelect is 0.
 */
const rights = (discount: number, flow?: { days: number; discount: number; minMoney: number }): rightsCondition => ({
  cardCondition: { isSelect: 0, conditionValue: { cardIdList: [], choiceType: '', cycleDays: '' } },
  discountCondition: { isSelect: 1, conditionValue: discount },
  flowRevenueCondition: {
    isSelect: flow ? 1 : 0,
    conditionValue: flow ?? { days: '', discount: '', minMoney: '' },
  },
})

const seededLevel = (
  id: number,
  name: string,
  grade: number,
  ratios: [number, number],
  recharge: number,
  rightsCondition: rightsCondition,
): Level => ({
  id,
  storeId: 501,
  name,
  grade,
  directRatio: ratios[0],
  indirectRatio: ratios[1],
  upgradeCondition: { rechargeAmount: { isSelect: 1, conditionValue: recharge } },
  rightsCondition,
})

/** Some regulars hold shares since two months, and have brought others. */
function seed(records: DemoRecords) {
  const { storeCustomers, shareholderLevels, storeReferrals, storeOrders, shareholderIncomes } = records
  const regular = findCustomer(records, 501, { mobile: '13800000000' })
  const others = storeCustomers.filter(one => one !== regular && one.storeId === 501)
  if (!regular) return

  // Goes by the order in which the levels stand in the records.
  const [silver, gold, partner] = shareholderLevels
  const cards = records.storeCampaigns.filter(one => one.activityType === 7 && one.activityStatus === 2).slice(0, 2)
  if (partner) {
    const conditionValue = { cardIdList: cards.map(({ id }) => id), choiceType: 2, cycleDays: 30 }
    // Has to come before appoint, which copies the rights: the holder of this level would get no
    // cards otherwise.
    partner.rightsCondition.cardCondition = { isSelect: 1, conditionValue }
  }
  const since = daysAgo(60)
  for (const [customer, level] of [
    [others[4], silver],
    [others[9], silver],
    [others[12], partner],
    [regular, gold],
  ] as const) {
    if (customer && level) appoint(records, customer, level, since)
  }
  // Some chains have two steps: others[5] was brought by others[0], who holds no shares, and
  // others[0] by the regular. An order of others[5] therefore earns only the regular something, at
  // the indirect ratio.
  for (const [brought, by] of [
    [others[0], regular],
    [others[1], regular],
    [others[2], regular],
    [others[5], others[0]],
    [others[6], others[0]],
    [others[7], others[4]],
  ]) {
    if (brought && by) storeReferrals.set(brought.id, by.id)
  }

  // filter makes a new array, so reverse leaves storeOrders as it is.
  for (const order of storeOrders.filter(isCashier).reverse()) {
    seen.add(order)
    reckon(records, order)
  }
  // Old recharges are only marked. Left unmarked, they would make the first follow raise these
  // customers.
  for (const customer of storeCustomers) for (const { movement } of rechargesOf(records, customer)) seen.add(movement)

  shareDays(records)
  // Orders were reckoned first and days afterwards, so the two kinds have to be merged by time to
  // stand newest first.
  shareholderIncomes.sort((a, b) => b.createdTime - a.createdTime)
  for (const income of shareholderIncomes) {
    // Settled by the mark alone, without a booking. Otherwise the first follow would charge the
    // founder's balance for the whole history.
    if (income.createdTime + patience < seconds()) income.settledTime = income.createdTime + patience
  }
  // The list is newest first, so pop gives the oldest commission of this customer.
  const last = shareholderIncomes.filter(({ customerId }) => customerId === regular.id).pop()
  if (last) last.isVoid = true
}

const names: Record<Income['tradeType'], string> = { [-11]: '直推收益', [-12]: '间推收益', [-13]: '门店流水收益' }
/**
 * Void is asked first, so a commission that was settled and is void has state 3.
 */
const stateOf = ({ isVoid, settledTime }: Income) => (isVoid ? 3 : settledTime ? 2 : 1)
const sumOf = (incomes: Income[]) => exact(incomes.reduce((sum, one) => sum + one.changeIncome, 0))

/** A void commission stands among the settled ones. */
const incomePage = (call: MemberCall, incomes: Income[], settlementStatus: unknown, isMerchant = false) =>
  paged(
    incomes
      .filter(one => Math.min(stateOf(one), 2) === Number(settlementStatus))
      .map(one => {
        // These three fields don't go out with the row. The state takes the place of the last two.
        const { customerId, settledTime: _, isVoid: __, ...income } = one
        const { nickName, icon, mobile } = customerBy(call.records, customerId) ?? {}
        const row = { ...income, tradeTypeName: names[income.tradeType], settlementStatus: stateOf(one) }
        // Only the store sees whose commission it is. A member's own list does without.
        return isMerchant ? { ...row, nickName, icon, mobile } : row
      }),
    call,
  )

function countOf(incomes: Income[]) {
  const valid = incomes.filter(({ isVoid }) => !isVoid)
  // In Unix seconds, like settledTime. Yesterday includes its own midnight and ends before
  // today's, and it goes by when a commission was settled, not by when it was earned. A pending
  // one counts as 0 and falls outside.
  const today = dayStart() / 1000
  return {
    totalIncome: sumOf(valid),
    unsettledIncome: sumOf(valid.filter(({ settledTime }) => !settledTime)),
    yesterdayIncome: sumOf(valid.filter(({ settledTime = 0 }) => settledTime >= today - day && settledTime < today)),
  }
}

type InStore = ReturnType<typeof inStore>
type Asked = { id?: unknown; storeId?: unknown; shareholderId?: unknown; settlementStatus?: unknown }

/**
 * The two conditions go out as JSON text under other names, and the members are counted anew for
 * each row.
 */
const levelRow = (records: DemoRecords, { upgradeCondition, rightsCondition, storeId: _, ...level }: Level) => ({
  ...level,
  conditionItem: JSON.stringify(upgradeCondition),
  rightsItem: JSON.stringify(rightsCondition),
  memberCount: records.shareholders.filter(({ levelId }) => levelId === level.id).length,
})

const ownLevel = ({ records, store }: InStore, id: unknown) =>
  levelsOf(records, store.storeId).find(one => String(one.id) === String(id)) ?? refuse('股东等级不存在')
/**
 * A holder has no storeId, so the store is found through the customer. The lookups by id start
 * from this list and thus refuse the holders of other stores.
 */
const ownHolders = ({ records, store }: InStore) =>
  records.shareholders.filter(({ customerId }) => customerBy(records, customerId)?.storeId === store.storeId)
const ownHolder = (call: InStore, id: unknown) =>
  ownHolders(call).find(one => String(one.id) === String(id)) ?? refuse('股东不存在')
const ownIncomes = ({ records, store }: InStore) =>
  records.shareholderIncomes.filter(({ storeId }) => storeId === store.storeId)

/** Everybody whom the customer has brought, and whom those have. */
function below(records: DemoRecords, customer?: StoreCustomer) {
  // Without the test for a customer, undefined would equal undefined, and everybody whom nobody
  // brought would be counted.
  const direct = records.storeCustomers.filter(one => customer && broughtBy(records, one) === customer)
  const indirect = records.storeCustomers.filter(one => direct.includes(broughtBy(records, one) as StoreCustomer))
  return direct.length + indirect.length
}

function holderRow(records: DemoRecords, { id, customerId, createdTime }: Holder) {
  const customer = customerBy(records, customerId)
  const { icon, nickName, mobile } = customer ?? {}
  // Pending commissions are included here, void ones are not.
  const earned = records.shareholderIncomes.filter(one => one.customerId === customerId && !one.isVoid)
  const account = records.accounts.find(one => mobile && one.mobile === mobile)
  return {
    id,
    storeMemberId: customerId,
    icon,
    nickName,
    mobile,
    memberCode: account?.member.memberCode ?? `M${customerId}`,
    createdTime,
    totalCount: below(records, customer),
    totalIncome: sumOf(earned),
  }
}

const fees = (call: InStore) =>
  ownHolders(call)
    .flatMap(holder => {
      const { records } = call
      const customer = customerBy(records, holder.customerId)
      const level = records.shareholderLevels.find(({ id }) => id === holder.levelId)
      // Gives a row for each recharge, so a holder can appear several times or not at all. The
      // time of the recharge replaces that of the shares, which is why holderRow is spread first.
      return (customer ? rechargesOf(records, customer) : []).map(({ movement, rechargeAmount }) => ({
        ...holderRow(records, holder),
        createdTime: movement.createdTime,
        shareholderName: level?.name,
        rechargeAmount,
      }))
    })
    .sort((a, b) => b.createdTime - a.createdTime)

function readLevel(call: InStore, form: Level) {
  const { name, directRatio, indirectRatio, upgradeCondition, rightsCondition } = form
  const grade = Number(form.grade)
  // A grade of 0 or one that isn't a number is refused along with an empty name.
  if (!name || !grade) refuse('请填写完整')
  const same = levelsOf(call.records, call.store.storeId).find(one => one.grade === grade)
  // A level may keep its own grade when it is updated. Grades that differ within a store leave
  // raise a single highest level.
  if (same && String(same.id) !== String(form.id)) refuse('该等级权重已存在')
  // Leaves out id and storeId, so an update can't move a level to another store.
  return {
    name,
    grade,
    directRatio: Number(directRatio),
    indirectRatio: Number(indirectRatio),
    upgradeCondition,
    rightsCondition,
  }
}

const shares = <Data>(path: string, answer: (call: InStore, data: Data) => unknown) =>
  service(`mall-portal-api/api/store/shareholder/${path}`, inStore, answer)
const center = inBase('mall-portal-api/api/member/center/')

const ownCommissions = ({ records, member }: MemberCall, { storeId }: Asked) => {
  // One member can be a customer of several stores, and the mobile number links them. Without a
  // storeId in the request the commissions of all of them are listed.
  const own = records.storeCustomers.filter(({ mobile }) => mobile && mobile === member.mobile).map(({ id }) => id)
  return records.shareholderIncomes.filter(
    one => own.includes(one.customerId) && (!storeId || String(one.storeId) === String(storeId)),
  )
}

/** Customers who hold shares of a store: they earn by those whom they bring, and by its takings. */
export const area: Area = {
  // turnoverSharedAt starts 60 days back, so seed has these days to share. A gold holder then has
  // 30 of the 90 days left, while the level still says 90.
  records: () => ({
    shareholderLevels: [
      seededLevel(61, '银牌股东', 1, [3, 1], 500, rights(9.5)),
      seededLevel(62, '金牌股东', 3, [5, 2], 1000, rights(9, { days: 90, discount: 2, minMoney: 100 })),
      seededLevel(63, '合伙股东', 6, [8, 3], 5000, rights(8.8, { days: 365, discount: 5, minMoney: 500 })),
    ],
    shareholders: [],
    shareholderIncomes: [],
    shareholderCovers: {},
    storeReferrals: new Map(),
    turnoverSharedAt: dayStart() / 1000 - 60 * day,
  }),
  seed,
  follow,
  services: [
    shares('getStoreShareholderList', ({ records, store }) =>
      levelsOf(records, store.storeId).map(level => levelRow(records, level)),
    ),
    shares('getItem', (call, { id }: Asked) => ownLevel(call, id)),
    shares('create', (call, form: Level) => {
      const { records } = call
      records.shareholderLevels.push({ ...readLevel(call, form), id: nextNumber(records), storeId: call.store.storeId })
    }),
    shares('update', (call, form: Level) => {
      // Existing holders keep the ratios and the discount they were appointed with. Only the
      // percentage of the takings is read from the level each day.
      Object.assign(ownLevel(call, form.id), readLevel(call, form))
    }),
    shares('getPoster', ({ records, store }) => ({ imgUrl: records.shareholderCovers[store.storeId] ?? '' })),
    shares('savePoster', ({ records, store }, { imgUrl = '' }: { imgUrl?: string }) => {
      records.shareholderCovers[store.storeId] = imgUrl
    }),

    shares('member/getShareholderCount', call => ({
      totalAmount: exact(fees(call).reduce((sum, { rechargeAmount }) => sum + rechargeAmount, 0)),
      incomeAmount: sumOf(ownIncomes(call).filter(one => stateOf(one) === 2)),
    })),
    shares('member/list', (call, { shareholderId }: Asked) =>
      paged(
        ownHolders(call)
          .filter(({ levelId }) => String(levelId) === String(shareholderId))
          .map(one => holderRow(call.records, one)),
        call,
      ),
    ),
    shares('member/listShareholderMemberRecord', call => paged(fees(call), call)),
    shares('member/create', (call, asked: Asked & { mobile?: string; scanCode?: string }) => {
      const { records, store } = call
      const level = ownLevel(call, asked.shareholderId)
      // A scanCode that was sent decides alone, even if a mobile came with it. An unknown code
      // gives no mobile, and the request ends as an unknown customer.
      const mobile = asked.scanCode === undefined ? asked.mobile : records.memberQrCodes.get(asked.scanCode)
      const account = records.accounts.find(one => mobile && one.mobile === mobile)
      // Somebody with an account who isn't a customer here becomes one on the way. Without an
      // account there is nothing to make a customer from.
      const customer =
        findCustomer(records, store.storeId, { mobile }) ??
        (account ? customerOf(records, store.storeId, account.member) : refuse('客户不存在'))
      if (holderOf(records, customer)) refuse('该客户已是股东')
      appoint(records, customer, level)
    }),
    shares('member/getItem', (call, { id }: Asked) => {
      const { customerId: storeMemberId, levelId: shareholderId, ...holder } = ownHolder(call, id)
      const { grade } = ownLevel(call, shareholderId)
      return { ...holder, storeMemberId, shareholderId, grade }
    }),
    shares('member/update', (call, { id, directRatio, indirectRatio, rightsCondition }: Holder) => {
      const ratios = { directRatio: Number(directRatio), indirectRatio: Number(indirectRatio) }
      // Replaces the rights as a whole, including the days that are left of the daily takings.
      Object.assign(ownHolder(call, id), { ...ratios, rightsCondition })
    }),
    shares('member/delete', (call, { id }: Asked) => {
      const { shareholders } = call.records
      // ownHolder refuses an unknown id first. Otherwise indexOf would give -1, and splice would
      // remove the last shareholder. Commissions already earned stay in their list.
      shareholders.splice(shareholders.indexOf(ownHolder(call, id)), 1)
    }),
    shares('member/income/getShareholderIncomeCount', call => countOf(ownIncomes(call))),
    shares('member/income/list', (call, { settlementStatus }: Asked) =>
      incomePage(call, ownIncomes(call), settlementStatus, true),
    ),

    center('getShareholderMember', ({ records, member }, { storeId }: Asked) => {
      const store = records.stores.find(one => String(one.storeId) === String(storeId)) ?? refuse('门店不存在')
      // Somebody without shares gets the store and its levels all the same; the fields about a
      // holding are then left out.
      const holder = holderOf(records, findCustomer(records, store.storeId, member))
      const level = records.shareholderLevels.find(({ id }) => id === holder?.levelId)
      return {
        store: { name: store.name, icon: store.icon },
        shareholderList: levelsOf(records, store.storeId).map(one => levelRow(records, one)),
        ...(holder && {
          rightsItem: JSON.stringify(holder.rightsCondition),
          createdTime: holder.createdTime,
          shareholderName: level?.name,
          directRatio: holder.directRatio,
          indirectRatio: holder.indirectRatio,
        }),
      }
    }),
    center('getShareholderIncomeCount', (call, asked: Asked) => countOf(ownCommissions(call, asked))),
    center('listShareholderIncome', (call, asked: Asked) =>
      incomePage(call, ownCommissions(call, asked), asked.settlementStatus),
    ),
    service(
      'mall-portal-api/api/home/store/getActivityByIds',
      anyone,
      ({ records }, { storeId, activityIds = [] }: { storeId?: unknown; activityIds?: unknown[] }) =>
        records.storeCampaigns
          .filter(one => String(one.storeId) === String(storeId) && activityIds.map(String).includes(String(one.id)))
          .map(({ id, activityTitle }) => ({ id, activityTitle })),
    ),
  ],
}
