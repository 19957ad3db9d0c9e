import type { commissionInfo, commissionRecord } from '@/types/income'
import type { orderItem } from '@/types/order'
import { book, type Ledger } from '../areas/ledger'
import { day, seconds, timeText, whileOpen } from '../clock'
import type { DemoRecords } from '../records'
import { rowAt } from '../rows'
import { type MemberCall, paged } from '../service'
import { exact } from '../sums'

/** 1 expected, 2 waiting to be settled, 3 settled, 4 failed. */
export type CommissionState = 1 | 2 | 3 | 4

/** What a programme pays a member for one line of an order. */
export interface Commission {
  /** Code of the programme. */
  programme: string
  /** Code of the member who earns. */
  earner: string
  orderNo: string
  line: orderItem
  /** Who bought. */
  buyer?: { icon?: string; nickName?: string; memberCode?: string; mobile?: string }
  /** `ratio` percent of `base` make the `award`. */
  base: number
  ratio: number
  award: number
  /** The asset that is paid in place of money. */
  asset?: number
  state: CommissionState
  /** Which of the programme's own awards it is. */
  kind: number
  /** Unix seconds. */
  createdTime: number
}

declare module '../records' {
  interface DemoRecords {
    /** What members earn, by all programmes, newest first. Cards, totals and ledgers are made of it. */
    commissions: Commission[]
    /** Where members stand with programmes that one applies for, by member code and programme. */
    standings: Record<string, Standing>
  }
}

/** Percent of an order that goes to whoever brought the buyer in. */
export const rate = 10

const ledgers = { 1: 'freezeIncome', 2: 'usableIncome', 3: 'withdrawIncome', 4: undefined } as const

/** An asset is there once it is settled. */
const ledgerOf = ({ state, asset }: Commission): Ledger | undefined =>
  asset ? (state === 3 ? `asset${asset}` : undefined) : ledgers[state]

/** Moves a commission into the ledger of its state, or out of it. Programmes of stores are paid by the stores. */
function enter(records: DemoRecords, commission: Commission, step: '收益' | '结算' | '失效', createdTime: number) {
  const ledger = ledgerOf(commission)
  if (!ledger || !records.earning.includes(commission.programme)) return
  book(records, commission.earner, ledger, {
    tradeTypeName: titleOf(records, commission.programme) + step,
    tradeDesc: `来自订单 ${commission.orderNo}`,
    change: step === '收益' ? commission.award : -commission.award,
    createdTime,
    programme: commission.programme,
  })
}

/** The mall's name of a programme. */
export const titleOf = ({ platform }: DemoRecords, programme: string) =>
  platform.authAppLst?.find(({ appCode }) => appCode === programme)?.title ?? programme

type Earned = Pick<Commission, 'programme' | 'earner' | 'orderNo' | 'line' | 'base'> & Partial<Commission>

/** A member earns. The programme's pages, the income centre and the ledgers then show it. */
export function earn(records: DemoRecords, earned: Earned) {
  const { ratio = rate, base, asset } = earned
  const award = (base * ratio) / 100
  const commission: Commission = {
    ratio,
    award: asset ? Math.round(award) : exact(award),
    state: 1,
    kind: 0,
    createdTime: seconds(),
    ...earned,
  }
  const place = records.commissions.findIndex(({ createdTime }) => createdTime <= commission.createdTime)
  records.commissions.splice(place < 0 ? records.commissions.length : place, 0, commission)
  enter(records, commission, '收益', commission.createdTime)
  return commission
}

/** What a programme has paid the member for a line of an order already. */
export const earnedBy = (
  { commissions }: DemoRecords,
  { programme, earner, orderNo, line }: Pick<Commission, 'programme' | 'earner' | 'orderNo' | 'line'>,
) =>
  commissions.find(
    one =>
      one.programme === programme &&
      one.earner === earner &&
      one.orderNo === orderNo &&
      one.line.orderItemId === line.orderItemId,
  )

/** Goes on to another state, and in the ledgers with it. */
export function settle(records: DemoRecords, commission: Commission, state: CommissionState) {
  if (commission.state === state) return
  const now = seconds()
  enter(records, commission, state === 4 ? '失效' : '结算', now)
  commission.state = state
  enter(records, commission, '收益', now)
}

interface Earlier extends Pick<Partial<Commission>, 'ratio' | 'asset'> {
  /** How many there are in the states 1 to 4. */
  counts: number[]
  /** The programme's own awards, which come in turn. */
  kinds?: number[]
}

/** Sets one programme apart from another. */
const seedOf = (programme: string) => [...programme].reduce((sum, letter) => sum + letter.charCodeAt(0), 0)

/** What customers had bought before the demo began, by state: how many orders, and the days since the last and between two. */
const sales: Record<CommissionState, [count: number, since: number, between: number]> = {
  1: [10, 0.6, 0.43],
  2: [26, 5, 0.52],
  3: [52, 18, 1.31],
  4: [5, 7, 8.7],
}

/** One of them. Several programmes may pay for it. */
function saleOf({ customers, goods }: DemoRecords, state: CommissionState, at: number) {
  const [, since, between] = sales[state]
  const createdTime = seconds(whileOpen(Date.now() - (since + at * between) * day * 1000))
  const sold = rowAt(
    goods.filter(({ salePrice }) => salePrice < 300),
    state * 31 + at,
  )
  const buyNum = 1 + (at % 2)
  const known = customers.M10001?.filter(one => one.createdTime < createdTime) ?? []
  return {
    orderNo: `2026${String(5500000 + state * 1000 + at * 7).padStart(10, '0')}`,
    line: {
      orderItemId: sold.productId,
      productId: sold.productId,
      productName: sold.productName,
      albumUrl: sold.albumUrl,
      buyNum,
      specsType: sold.specsType,
      spData: sold.skuStockLst[0]?.spData ?? '',
      activityPrice: sold.salePrice,
      salePrice: sold.salePrice,
      costPrice: sold.costPrice,
    },
    buyer: rowAt(known, at * 7),
    base: exact(sold.salePrice * buyNum),
    state,
    createdTime,
  }
}

/** What the first demo member has earned by a programme in the weeks before. */
export function earnEarlier(records: DemoRecords, programme: string, { counts, kinds = [0], ...own }: Earlier) {
  const part = (seedOf(programme) % 10) / 10
  for (const [place, count] of counts.entries()) {
    const state = (place + 1) as CommissionState
    for (let index = 0; index < count; index += 1) {
      const sale = saleOf(records, state, Math.floor(((index + part) * sales[state][0]) / count))
      earn(records, { ...own, ...sale, programme, earner: 'M10001', kind: kinds[index % kinds.length] })
    }
  }
}

/** The caller's commissions of a programme, of one state or all. */
export const commissionsOf = ({ records, member }: MemberCall, programme: string, state?: unknown) =>
  records.commissions.filter(
    one =>
      one.earner === member.memberCode &&
      one.programme === programme &&
      (!Number(state) || one.state === Number(state)),
  )

/** A programme's level is for those who have earned by it. */
export const levelOf = (call: MemberCall, programme: string, name: string) =>
  commissionsOf(call, programme).length ? { name } : null

export const awardOf = (commissions: Commission[]) =>
  exact(commissions.reduce((sum, { award, asset }) => sum + (asset ? 0 : award), 0))

/** What a programme's own pages call its sums. */
export function totals(call: MemberCall, programme: string): Required<commissionInfo> {
  const sum = (state: CommissionState) => awardOf(commissionsOf(call, programme, state))
  return { estimate: sum(1), waitSettle: sum(2), settle: sum(3), failSettle: sum(4) }
}

/** A page of them in the fields that most programmes use. `extra` adds what the programme names in its own way. */
export const commissionPage = (
  call: MemberCall,
  programme: string,
  state: unknown,
  extra: (commission: Commission) => object,
  fits: (commission: Commission) => boolean = () => true,
) =>
  paged(
    commissionsOf(call, programme, state)
      .filter(fits)
      .map(
        (one): commissionRecord => ({
          order_no: one.orderNo,
          created_at: timeText(one.createdTime * 1000),
          calculate_amount: one.base,
          calculate_ratio: one.ratio,
          bonus_amount: one.award,
          income_status: one.state,
          ...extra(one),
        }),
      ),
    call,
  )

/** Where a member stands with a programme that one applies for. */
interface Standing {
  state: 'none' | 'review' | 'approved'
  /** In ms. */
  since: number
  /** What was applied for. */
  asked?: unknown
}

interface Applicant {
  records: Pick<DemoRecords, 'standings'>
  member: { memberCode: string }
}

/** The platform looks at applications quickly: half a minute. */
export function standingOf({ records, member }: Applicant, programme: string): Standing {
  const standing = records.standings[`${member.memberCode}/${programme}`] ?? { state: 'none', since: 0 }
  const isReviewed = standing.state === 'review' && Date.now() - standing.since > 30_000
  return isReviewed ? { ...standing, state: 'approved' } : standing
}

export function apply({ records, member }: MemberCall, programme: string, asked?: unknown) {
  records.standings[`${member.memberCode}/${programme}`] = { state: 'review', since: Date.now(), asked }
}

/** The first demo member has been in the programme for three months. */
export function admitEarlier({ standings }: DemoRecords, programme: string, asked?: unknown) {
  const since = Date.now() - 90 * 864e5 - seedOf(programme) * 97_000
  standings[`M10001/${programme}`] = { state: 'approved', since, asked }
}

export const isIn = (call: Applicant, programme: string) => standingOf(call, programme).state === 'approved'

export function sinceOf(call: MemberCall, programme: string) {
  const { since } = standingOf(call, programme)
  return since ? timeText(since) : ''
}
