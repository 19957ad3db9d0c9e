import type { commissionInfo, commissionRecord } from '@/types/income'
import type { orderItem } from '@/types/order'
import { book, exact, type Ledger } from '../areas/ledger'
import type { CatalogueGoods } from '../catalogue'
import type { DemoRecords } from '../records'
import { type MemberCall, paged } from '../service'

/** Where a member stands with a programme that pays them. */
interface Standing {
  state: 'none' | 'review' | 'approved'
  /** In ms. */
  since: number
}

declare module '../records' {
  interface DemoRecords {
    /** By member code and programme. */
    standings: Record<string, Standing>
    /** Orders on which somebody already earned. */
    rewarded: Set<string>
  }
}

/** Percent of an order that goes to whoever brought the buyer in. */
export const rate = 10

const dateText = (ms: number) => new Date(ms).toLocaleString('sv-SE')
const daysAgo = (days: number) => dateText(Date.now() - days * 864e5)

/** What the members whom the caller brought in have bought since the demo began. */
function ordersOfCustomers({ records, member }: MemberCall) {
  const codes = records.accounts
    .filter(one => one.recommenderCode === member.memberCode)
    .map(one => one.member.memberCode)
  return codes.flatMap(code => records.orders[code] ?? []).filter(order => order.paymentTimeStr)
}

/** Commission appears as soon as a customer has paid. */
export function reward(call: MemberCall) {
  for (const { orderNo, payAmount } of ordersOfCustomers(call)) {
    if (call.records.rewarded.has(orderNo)) continue
    call.records.rewarded.add(orderNo)
    book(call.records, call.member.memberCode, 'freezeIncome', {
      tradeTypeName: '分销佣金',
      tradeDesc: `来自订单 ${orderNo}`,
      change: exact((Number(payAmount) * rate) / 100),
    })
  }
}

/** By place: where a commission in that state is booked. */
const ledgers: (Ledger | undefined)[] = [undefined, 'freezeIncome', 'usableIncome', 'withdrawIncome']

/** By place: what a programme calls its commission. */
export const programmes = ['分销佣金', '团队分红', '区域分红', '招商佣金', '门店招商佣金'] as const
export type Programme = 0 | 1 | 2 | 3 | 4

export interface Commission extends commissionRecord {
  line: orderItem
}

/** What somebody earned by a programme before the demo began, in one state. */
function earlier(goods: CatalogueGoods[], programme: Programme, state: number): Commission[] {
  const length = [0, 9, 23, 31, 4][state] ?? 0
  const from = programme * 5 + state
  return goods.slice(from, from + length).map((one, index) => {
    const { productId, productName, albumUrl, salePrice, costPrice, skuStockLst, specsType } = one
    const buyNum = 1 + (index % 2)
    const amount = exact(Number(salePrice) * buyNum)
    return {
      line: {
        orderItemId: productId,
        productId,
        productName,
        albumUrl,
        buyNum,
        specsType,
        spData: skuStockLst[0]?.spData ?? '',
        activityPrice: salePrice,
        salePrice,
        costPrice,
      },
      order_no: `2026${String(5200000 + programme * 10000 + state * 1000 + index).padStart(10, '0')}`,
      created_at: daysAgo(index + state * 3),
      calculate_amount: amount,
      calculate_ratio: rate,
      bonus_amount: exact((amount * rate) / 100),
      income_status: state,
    }
  })
}

/** Newest first. Sales to new customers count for distribution. */
export function commissions(call: MemberCall, programme: Programme, state: number): Commission[] {
  const known = call.member.memberCode === 'M10001' ? earlier(call.records.goods, programme, state) : []
  if (programme !== 0 || state !== 1) return known

  const fresh = ordersOfCustomers(call).flatMap(({ orderNo, orderItemLst, paymentTimeStr = '', payAmount }) =>
    (orderItemLst ?? []).slice(0, 1).map(
      (line): Commission => ({
        line,
        order_no: orderNo,
        created_at: paymentTimeStr,
        calculate_amount: payAmount,
        calculate_ratio: rate,
        bonus_amount: exact((Number(payAmount) * rate) / 100),
        income_status: 1,
      }),
    ),
  )
  return [...fresh, ...known]
}

/** Each of those commissions is a movement of its own, so that ledgers, totals and rows agree. */
export function bookEarlier({ goods, ledgers: all }: DemoRecords) {
  for (const [state, ledger] of ledgers.entries()) {
    const earned = ([0, 1, 2] as const).flatMap(programme =>
      earlier(goods, programme, state).map(row => ({ ...row, programme, time: Date.parse(String(row.created_at)) })),
    )
    for (const { programme, order_no, bonus_amount, time } of earned.sort((one, other) => one.time - other.time)) {
      if (!ledger) continue
      book({ ledgers: all }, 'M10001', ledger, {
        tradeTypeName: programmes[programme],
        tradeDesc: `来自订单 ${order_no}`,
        change: Number(bonus_amount),
        createdTime: Math.floor(time / 1000),
      })
    }
  }
}

export const commissionPage = (
  call: MemberCall,
  programme: Programme,
  state: number,
  extra: (row: Commission) => object,
) =>
  paged(
    commissions(call, programme, Number(state)).map(row => ({ ...row, ...extra(row) })),
    call,
  )

export function totals(call: MemberCall, programme: Programme): Required<commissionInfo> {
  const sum = (state: number) =>
    exact(commissions(call, programme, state).reduce((all, one) => all + Number(one.bonus_amount), 0))
  return { estimate: sum(1), waitSettle: sum(2), settle: sum(3), failSettle: sum(4) }
}

/** The platform looks at applications quickly: half a minute. */
export function standingOf({ records, member }: MemberCall, programme: string): Standing {
  const standing = records.standings[`${member.memberCode}/${programme}`] ?? { state: 'none', since: 0 }
  const isReviewed = standing.state === 'review' && Date.now() - standing.since > 30_000
  return isReviewed ? { ...standing, state: 'approved' } : standing
}

export function apply({ records, member }: MemberCall, programme: string) {
  records.standings[`${member.memberCode}/${programme}`] = { state: 'review', since: Date.now() }
}

export const isIn = (call: MemberCall, programme: string) => standingOf(call, programme).state === 'approved'
export const sinceOf = (call: MemberCall, programme: string) => dateText(standingOf(call, programme).since)
