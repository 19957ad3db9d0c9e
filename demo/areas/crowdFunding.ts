import type {
  couponKind,
  crowdActivity,
  crowdFundingAccount,
  crowdPhase,
  crowdTeamMember,
  exchangeSetting,
  herbDividend,
  herbPlanting,
  herbProfit,
  herbWithdrawRecord,
  herbWithdrawSetting,
  movement,
  poolInvestment,
  poolPutRecord,
  propEntry,
  teamSummary,
} from '@/types/crowdFunding'
import { dayStart, dayText, seconds } from '../clock'
import type { DemoRecords } from '../records'
import { rowAt } from '../rows'
import { type Area, inBase, inDomain, type MemberCall, paged, refuse } from '../service'
import { exact, sumText } from '../sums'
import { spentToday } from './customers'
import { book, held } from './ledger'

/** A field where members plant in phases, an hour each: closed, grab orders, rush, closed. */
interface HerbField extends Pick<crowdActivity, 'name'> {
  id: number
  min_put: number
  max_put: number
  /** When its first phase began, in Unix seconds. */
  startedAt: number
  /** Percent that other members have planted by the end of a phase; more than 100 is sooner. */
  others: number
}

interface Planting extends Omit<Required<herbPlanting>, 'amount' | 'coupon_num'> {
  owner: string
  phase: number
  amount: number
  coupon_num: number
  /** The herbs came from the booking pool. */
  isPooled?: boolean
  ripeAt: number
  /** Once it is ripe: herbs that came on top, and those that no room was left for. */
  gain?: number
  waste?: number
}

interface Owned {
  owner: string
}

declare module '../records' {
  interface DemoRecords {
    herbFields: HerbField[]
    /** Newest first, like all that follows. */
    plantings: Planting[]
    herbDividends: (herbDividend & Owned)[]
    herbWithdrawals: (herbWithdrawRecord & Owned)[]
    poolInvestments: (poolInvestment & Owned)[]
  }
}

const minute = 60
const hour = 60 * minute
const day = 24 * hour

const setting = {
  purchase_coupon: 100,
  profit_coupon: 2,
  booking_coupon_rate: 100,
  withdrawal_instructions: '提现金额即时转入账户余额，手续费以艾草收取，可用抵扣劵抵扣。',
} satisfies exchangeSetting
const withdrawal = { exchange_rate: 0.5, fee_rate: 6, fee_coupon_rate: 2 } satisfies herbWithdrawSetting
/** Percent of a planting: what it brings, and the room it makes in the warehouse. */
const yields = { profit: 8, room: 8 }

const names = {
  money: '艾草',
  point: '艾苗',
  product: '产品劵',
  booking_coupon: '预约劵',
  fee_coupon: '抵扣劵',
  purchase_coupon: '抢单劵',
  profit_coupon: '加速包',
  pool_amount: '预约艾草',
  left_profit: '仓库额度',
}
type Holding = keyof typeof names
const props = ['booking_coupon', 'fee_coupon', 'purchase_coupon', 'profit_coupon'] as const
/** Coupons for one seedling. */
const rates = { fee: 10, profit: 2, booking: 5 }

const inHand = (records: DemoRecords, owner: string, what: Holding) => held(records, owner, `planted-${what}`)

type Change = [what: Holding, change: number, why: string]

/** All of it or nothing. */
function move(records: DemoRecords, owner: string, changes: Change[], createdTime = seconds()) {
  const lacking = changes.find(([what, change]) => inHand(records, owner, what) + change < -0.001)
  if (lacking) refuse(`${names[lacking[0]]}不足`)
  for (const [what, change, tradeTypeName] of changes)
    if (change) book(records, owner, `planted-${what}`, { change, tradeTypeName, createdTime })
}

function amountOf(value: unknown, what: string) {
  const amount = exact(Number(value))
  return amount > 0 ? amount : refuse(`请输入${what}`)
}

function phaseOf({ startedAt }: HerbField, at = seconds()): (crowdPhase & { stage: number; phase: number }) | null {
  const turn = Math.floor((at - startedAt) / hour)
  if (turn < 0) return null
  const opens = startedAt + turn * hour + 10 * minute
  return {
    stage: 12 + Math.floor(turn / 3),
    phase: 1 + (turn % 3),
    purchase_coupon_begin: opens,
    buy_begin: opens + 20 * minute,
    buy_end: opens + 40 * minute,
  }
}

const isIn =
  ({ name }: HerbField, phase: crowdPhase) =>
  (one: Planting) =>
    one.activity_name === name && one.stage === phase.stage && one.phase === phase.phase

function progressOf({ plantings }: DemoRecords, field: HerbField) {
  const phase = phaseOf(field)
  if (!phase) return 0
  const passed = (seconds() - phase.purchase_coupon_begin) / (phase.buy_end - phase.purchase_coupon_begin)
  const own = plantings.filter(isIn(field, phase)).reduce((sum, { amount }) => sum + amount, 0)
  return Math.min(100, Math.round(field.others * Math.min(1, Math.max(0, passed)) + own / 200))
}

/** Puts herbs into the ground. */
function sow(records: DemoRecords, planting: Planting) {
  const { owner, amount, isPooled, coupon_name, coupon_num, created_at } = planting
  const coupon = props.find(prop => names[prop] === coupon_name)
  move(
    records,
    owner,
    [
      [isPooled ? 'pool_amount' : 'money', -amount, '种植投入'],
      ...(coupon && !isPooled ? [[coupon, -coupon_num, '种植消耗'] satisfies Change] : []),
      ['left_profit', (amount * yields.room) / 100, '投入艾草'],
    ],
    created_at,
  )
  records.plantings.push(planting)
  records.plantings.sort((one, other) => other.created_at - one.created_at)
}

const profitOf = ({ amount, coupon_name, coupon_num }: Planting) => {
  const boost = coupon_name === names.profit_coupon ? coupon_num * setting.profit_coupon : 0
  return exact((amount * (yields.profit + boost)) / 100)
}

/** The herbs come back with what they brought, as far as the warehouse has room for that. */
function reap(records: DemoRecords, planting: Planting) {
  const { owner, amount, ripeAt } = planting
  const profit = profitOf(planting)
  planting.gain = Math.min(profit, inHand(records, owner, 'left_profit'))
  planting.waste = exact(profit - planting.gain)
  const changes: Change[] = [
    ['money', amount, '种植返还'],
    ['money', planting.gain, '种植收益'],
    ['left_profit', -planting.gain, '收益返还'],
    ['point', Math.floor(amount / 50), '种植奖励'],
    ['purchase_coupon', 1, '种植奖励'],
  ]
  move(records, owner, changes, ripeAt)
}

/** What is booked goes out by itself, a hundred herbs to each rush. */
function plantPool(records: DemoRecords) {
  const owners = new Set(records.poolInvestments.map(({ owner }) => owner))
  for (const field of records.herbFields) {
    const phase = phaseOf(field)
    if (!phase || seconds() < phase.buy_begin || seconds() >= phase.buy_end) continue
    for (const owner of owners) {
      const amount = Math.min(100, inHand(records, owner, 'pool_amount'))
      const isDone = records.plantings.filter(isIn(field, phase)).some(one => one.isPooled && one.owner === owner)
      if (!amount || isDone) continue
      const { name: activity_name } = field
      const { stage, phase: number, buy_end: ripeAt } = phase
      const place = { activity_name, stage, phase: number, created_at: phase.buy_begin, ripeAt }
      sow(records, { owner, ...place, amount, isPooled: true, coupon_name: '', coupon_num: 0 })
    }
  }
}

function follow(records: DemoRecords) {
  for (const one of records.plantings.filter(({ gain }) => gain === undefined).reverse())
    if (one.ripeAt <= seconds()) reap(records, one)
  plantPool(records)
}

function invest(records: DemoRecords, owner: string, amount: number, created_at = seconds()) {
  const booking_coupon = exact(amount / setting.booking_coupon_rate)
  const changes: Change[] = [
    ['money', -amount, '预约投入'],
    ['booking_coupon', -booking_coupon, '预约艾草'],
    ['pool_amount', amount, '预约投入'],
  ]
  move(records, owner, changes, created_at)
  records.poolInvestments.unshift({ owner, amount, booking_coupon, created_at })
}

function feeOf(records: DemoRecords, owner: string, amount: number, hasCoupons: boolean) {
  const fee = Math.round(exact((amount * withdrawal.fee_rate) / 100))
  const coupons = Math.floor(inHand(records, owner, 'fee_coupon'))
  const deduct_fee = hasCoupons ? Math.min(fee, coupons * withdrawal.fee_coupon_rate) : 0
  return { fee, deduct_fee, coupon: Math.ceil(deduct_fee / withdrawal.fee_coupon_rate) }
}

function withdraw(records: DemoRecords, owner: string, amount: number, hasCoupons: boolean, created_at = seconds()) {
  const { fee, deduct_fee, coupon } = feeOf(records, owner, amount, hasCoupons)
  const actual_fee = fee - deduct_fee
  const money = exact((amount - actual_fee) * withdrawal.exchange_rate)
  const changes: Change[] = [
    ['money', -amount, '艾草提现'],
    ['fee_coupon', -coupon, '提现抵扣'],
  ]
  move(records, owner, changes, created_at)
  book(records, owner, 'money', { change: money, tradeTypeName: '艾草提现', createdTime: created_at })
  records.herbWithdrawals.unshift({ owner, amount, actual_fee, coupon, money, created_at })
}

/** The first demo member has planted for two months. */
function seed(records: DemoRecords) {
  const owner = 'M10001'
  const start = seconds() - 62 * day
  const presents: Change[] = [
    ['money', 3200, '购物赠送'],
    ['left_profit', 40, '会员赠送'],
    ['booking_coupon', 20, '购物赠送'],
    ['fee_coupon', 24, '购物赠送'],
    ['purchase_coupon', 12, '购物赠送'],
    ['profit_coupon', 18, '购物赠送'],
  ]
  move(records, owner, presents, start)
  for (let round = 0; round < 20; round += 1) {
    const at = start + (round * 3 + 1) * day + round * 7 * minute
    const isRush = round % 3 === 1
    const isPooled = round % 6 === 5
    const amount = isPooled ? 100 : 100 + (round % 5) * 50
    const planting: Planting = {
      owner,
      activity_name: rowAt(records.herbFields, round % 4).name,
      stage: 4 + Math.floor(round / 3),
      phase: 1 + (round % 3),
      amount,
      isPooled,
      coupon_name: isRush ? names.profit_coupon : names.purchase_coupon,
      coupon_num: isRush ? 2 : amount / setting.purchase_coupon,
      created_at: at,
      ripeAt: at + 26 * hour,
    }
    if (!isRush) move(records, owner, [['purchase_coupon', 1, '购物赠送']], at)
    sow(records, planting)
    reap(records, planting)
    if (round % 5 === 2) {
      withdraw(records, owner, amount, round > 5, at + 30 * hour)
      const spent = { tradeTypeName: '订单支付', tradeDesc: '商城订单', createdTime: at + 31 * hour }
      book(records, owner, 'money', { change: -rowAt(records.herbWithdrawals, 0).money, ...spent })
    }
    if (round % 6 === 4) invest(records, owner, 200, at + 32 * hour)
    if (round % 4 === 3) {
      const dividend = { dividend_amount: 6 + round, dividend_securitized: 1, other: round % 8 === 3 ? 0 : 2 }
      const changes: Change[] = [
        ['money', dividend.dividend_amount, '分红'],
        ['product', dividend.dividend_securitized, '分红'],
      ]
      const dividend_time = at + 40 * hour
      move(records, owner, changes, dividend_time)
      const dividend_source = round % 8 === 3 ? '团队种植分红' : '平台种植分红'
      records.herbDividends.unshift({ owner, dividend_source, ...dividend, dividend_time })
    }
  }
}

/** On a day such as "2024-3-5", where the mall is. */
function isOn(date: string, seconds: number) {
  const start = dayStart(date) / 1000
  return seconds >= start && seconds < start + day
}

const sum = (amounts: number[]) => exact(amounts.reduce((all, one) => all + one, 0))

const ownOf = <Row extends Owned>({ member }: MemberCall, rows: Row[]) =>
  rows.filter(({ owner }) => owner === member.memberCode)

const movementsOf = ({ records, member }: MemberCall, what: Holding): (movement & { coupon_name: string })[] =>
  (records.ledgers[`${member.memberCode}/planted-${what}`] ?? []).map(({ tradeTypeName, createdTime, change }) => ({
    coupon_name: names[what],
    type_name: tradeTypeName ?? '',
    created_at: createdTime,
    status: change > 0 ? 1 : 2,
    amount: Math.abs(change),
  }))

/** Newest first, the same for everybody who asks. */
function team({ records, member }: MemberCall): (crowdTeamMember & { people: number; herbs: number })[] {
  const spent = spentToday(records)
  return (records.customers[member.memberCode] ?? []).slice(0, 26).map(({ memberCode, icon, nickName }, index) => ({
    member_id: memberCode,
    member: { id: memberCode, icon, nickName },
    is_active: index % 3 !== 2,
    partner: index === 4 ? '合伙人' : null,
    range: index % 5 === 0 ? { name: '片区代表' } : null,
    share: index % 4 === 1 ? { name: '分享达人' } : null,
    shopkeeper: index % 7 === 3 ? { name: '店主' } : null,
    total_revenue: (index * 37) % 210,
    sub_group_total_today_put: ((index * 3) % 5) * 50,
    sub_group_total_today_order_amount: sumText(spent[memberCode] ?? 0),
    people: (index * 3) % 7,
    herbs: 200 + ((index * 7) % 11) * 60,
  }))
}

function summaryOf(members: ReturnType<typeof team>, group_num: number): teamSummary {
  const herbs = sum(members.map(one => one.herbs))
  return {
    group_num,
    group_total_today_put: sum(members.map(one => Number(one.sub_group_total_today_put))),
    group_wormwood: herbs,
    group_total_put: herbs * 3,
    group_sprout: Math.floor(herbs / 50),
    group_total_today_order_amount: sumText(sum(members.map(one => Number(one.sub_group_total_today_order_amount)))),
  }
}

interface Joining {
  activity_id: unknown
  stage: unknown
  phase: unknown
  amount: unknown
  profit_coupon: unknown
}

function join({ records, member }: MemberCall, given: Joining, isRush: boolean) {
  const owner = member.memberCode
  const field = records.herbFields.find(({ id }) => id === Number(given.activity_id)) ?? refuse('活动不存在')
  const phase = phaseOf(field)
  if (!phase || phase.stage !== Number(given.stage) || phase.phase !== Number(given.phase)) refuse('本阶段已结束')
  const [from, to] = isRush ? [phase.buy_begin, phase.buy_end] : [phase.purchase_coupon_begin, phase.buy_begin]
  if (seconds() < from || seconds() >= to) refuse(isRush ? '不在抢购时间内' : '不在抢单时间内')
  if (progressOf(records, field) >= 100) refuse('本阶段已种植完成')

  const amount = amountOf(given.amount, '艾草数量')
  const packs = Number(given.profit_coupon) || 0
  const before = records.plantings.filter(isIn(field, phase)).filter(one => one.owner === owner && !one.isPooled)
  if (amount < field.min_put) refuse(`最少参与${field.min_put}艾草`)
  if (sum(before.map(one => one.amount)) + amount > field.max_put) refuse(`最多参与${field.max_put}艾草`)
  if (packs && !isRush) refuse('加速包在抢购时使用')
  sow(records, {
    owner,
    activity_name: field.name,
    stage: phase.stage,
    phase: phase.phase,
    amount,
    coupon_name: isRush ? names.profit_coupon : names.purchase_coupon,
    coupon_num: isRush ? packs : exact(amount / setting.purchase_coupon),
    created_at: seconds(),
    ripeAt: phase.buy_end,
  })
}

const crowd = inBase('plugin/crowd-funding/frontend/')
/** Two of its paths are asked for with a further slash. */
const slashed = inBase('/plugin/crowd-funding/frontend/')

/** Records that may be asked for by the day. */
const ledger = <Row>(path: string, rowsOf: (call: MemberCall) => Row[], timeOf: (row: Row) => number, base = crowd) =>
  base(path, (call, { date }: { date?: string }) =>
    paged(
      rowsOf(call).filter(row => !date || isOn(date, timeOf(row))),
      call,
    ),
  )
const createdAt = ({ created_at = 0 }: { created_at?: number }) => created_at

const exchange = (key: keyof typeof rates) =>
  crowd(`coupon/${key}`, ({ records, member }, given: { amount: unknown }) => {
    const amount = amountOf(given.amount, '兑换数量')
    const changes: Change[] = [
      ['point', -exact(amount / rates[key]), '兑换'],
      [`${key}_coupon`, amount, '艾苗兑换'],
    ]
    move(records, member.memberCode, changes)
  })

export const area: Area = {
  records: () => {
    const field = (id: number, name: string, minutes: number, others: number): HerbField => ({
      id,
      name,
      min_put: 50,
      max_put: 500 * id,
      startedAt: seconds() - minutes * minute,
      others,
    })
    return {
      herbFields: [
        field(1, '端阳艾园', 12, 80),
        field(2, '河谷艾田', 95, 85),
        field(3, '南山艾坡', 7, 70),
        field(4, '古法艾绒基地', 160, 250),
        field(5, '云顶艾谷', 53, 88),
        field(6, '湖畔新垦艾地', -day, 0),
      ],
      plantings: [],
      herbDividends: [],
      herbWithdrawals: [],
      poolInvestments: [],
    }
  },
  seed,
  follow,
  ways: [
    {
      on: 'buy',
      title: '艾草种植',
      describe: '种一片得收成',
      picture: 'herb',
      path: '/plugins/crowd-funding/activity-area/home/index',
    },
    { on: 'mine', title: '我的艾草', picture: 'herb', path: '/plugins/crowd-funding/my-aimiao/home/index' },
  ],
  services: inDomain('CROWD_FUNDING_DOMAIN', [
    crowd('member/exchangeSetting', () => setting),
    crowd('member/center', ({ records, member }): crowdFundingAccount => {
      const { memberCode, icon, nickName } = member
      const holdings = Object.fromEntries(
        Object.keys(names).map(what => [what, inHand(records, memberCode, what as Holding)]),
      ) as Record<Holding, number>
      const hasPlanted = records.plantings.some(({ owner }) => owner === memberCode)
      return {
        member: { memberCode, icon, nickName },
        ...holdings,
        range: '',
        share: hasPlanted ? '分享达人' : '',
        shopkeeper: '',
        is_active: hasPlanted,
      }
    }),

    crowd('activity/activityLog', call =>
      paged(
        call.records.herbFields.map((field): crowdActivity => {
          const { id, name, min_put, max_put } = field
          return { id, name, min_put, max_put, progress: progressOf(call.records, field), phase: phaseOf(field) }
        }),
        call,
      ),
    ),
    crowd('activity/purchase', (call, given: Joining) => join(call, given, false)),
    crowd('activity/join', (call, given: Joining) => join(call, given, true)),
    ledger(
      'activity/putLog',
      (call): herbPlanting[] => ownOf(call, call.records.plantings).filter(({ isPooled }) => !isPooled),
      createdAt,
      slashed,
    ),

    ledger(
      'profit/list',
      (call): herbProfit[] =>
        ownOf(call, call.records.plantings)
          .filter(({ gain }) => gain !== undefined)
          .sort((one, other) => other.ripeAt - one.ripeAt)
          .map(({ activity_name, stage, isPooled, gain = 0, waste = 0, ripeAt }) => ({
            activity_name,
            stage,
            from_title: isPooled ? '预约艾草' : '参与活动',
            amount: gain,
            money_name: names.money,
            waste_amount: waste,
            created_at: ripeAt,
          })),
      createdAt,
      slashed,
    ),
    crowd('profit/data', call => {
      const plantings = ownOf(call, call.records.plantings)
      const ripe = plantings.filter(({ gain }) => gain !== undefined)
      return {
        total_money: sum(ripe.map(({ gain = 0 }) => gain)),
        estimate: sum(plantings.filter(one => !ripe.includes(one)).map(profitOf)),
        today_money: sum(ripe.filter(({ ripeAt }) => isOn(dayText(), ripeAt)).map(({ gain = 0 }) => gain)),
        money: inHand(call.records, call.member.memberCode, 'money'),
      }
    }),
    ledger(
      'dividend-log/lists',
      call => ownOf(call, call.records.herbDividends),
      ({ dividend_time = 0 }) => dividend_time,
    ),
    ledger('left-profit/list', call => movementsOf(call, 'left_profit'), createdAt),

    crowd('coupon/list', ({ records, member }): couponKind[] =>
      (['fee', 'profit', 'booking'] as const).map(key => ({
        key,
        name: names[`${key}_coupon`],
        amount: inHand(records, member.memberCode, `${key}_coupon`),
        rate: rates[key],
      })),
    ),
    exchange('fee'),
    exchange('profit'),
    exchange('booking'),
    ledger(
      'coupon/log',
      (call): propEntry[] =>
        props.flatMap(prop => movementsOf(call, prop)).sort((one, other) => createdAt(other) - createdAt(one)),
      createdAt,
    ),

    crowd('member/withdraw-setting', () => withdrawal),
    crowd('member/withdrawFee', ({ records, member }, given: { amount: unknown; fee_coupon: unknown }) => {
      const { deduct_fee } = feeOf(
        records,
        member.memberCode,
        Number(given.amount) || 0,
        Number(given.fee_coupon) === 1,
      )
      return { deduct_fee }
    }),
    crowd('member/withdraw', ({ records, member }, given: { amount: unknown; fee_coupon: unknown }) =>
      withdraw(records, member.memberCode, amountOf(given.amount, '艾草数量'), Number(given.fee_coupon) === 1),
    ),
    ledger('member/withdraw-log', call => ownOf(call, call.records.herbWithdrawals), createdAt),

    crowd('pool/data', ({ records, member }) => ({ amount: inHand(records, member.memberCode, 'pool_amount') })),
    crowd('pool/putLog', call =>
      paged(ownOf(call, call.records.plantings).filter(({ isPooled }) => isPooled) satisfies poolPutRecord[], call),
    ),
    crowd('pool/investment', ({ records, member }, given: { amount: unknown }) =>
      invest(records, member.memberCode, amountOf(given.amount, '放入艾草数量')),
    ),
    ledger('pool/investmentLog', call => ownOf(call, call.records.poolInvestments), createdAt),

    crowd('group/lists-show', call => paged(team(call), call)),
    crowd('group/lists', call => {
      const members = team(call)
      return summaryOf(members, members.length)
    }),
    crowd('group/detail', (call, { id }: { id: unknown }) => {
      const members = team(call).filter(({ member_id }) => member_id === id)
      return members[0] ? summaryOf(members, members[0].people) : refuse('团队成员不存在')
    }),
  ]),
}
