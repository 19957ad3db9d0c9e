import type { popularizeMember, popularizeSummary } from '@/types/customer'
import { dayStart, dayText, seconds, whileOpen } from '../clock'
import { nickNames } from '../nickNames'
import { isPurchase } from '../orders/bought'
import { photo } from '../pictures/photo'
import type { DemoRecords } from '../records'
import { rowAt } from '../rows'
import { type Area, type MemberCall, paged, service, signedIn } from '../service'
import { exact } from '../sums'

/** Level 1 was brought in by the member, level 2 by one of those. */
interface Customer extends Pick<popularizeMember, 'icon' | 'nickName' | 'mobile'> {
  memberCode: string
  level: 1 | 2
  /** Unix seconds. */
  createdTime: number
}

declare module '../records' {
  interface DemoRecords {
    /** Customers from before the demo began, newest first, by the code of the member who has them. */
    customers: Record<string, Customer[]>
  }
}

const faces = ['woman', 'man', 'girl', 'person'] as const

const seeded = (length: number): Customer[] =>
  Array.from({ length }, (_, index) => ({
    level: index % 4 === 3 ? 2 : 1,
    icon: photo(rowAt(faces, index), index % 2 ? 'mint' : 'sky', 'face'),
    nickName: rowAt(nickNames, index),
    memberCode: `M${30100 + index * 13}`,
    mobile: `139${String(10002000 + index * 7919).slice(0, 8)}`,
    createdTime: seconds(whileOpen(Date.now() - (index + 1) * 47 * 36e5)),
  }))

/** What members have paid for goods, by their codes and by order: what the income pages list of it, and their own orders. */
function purchases({ commissions, orders }: DemoRecords) {
  const found: Record<string, Record<string, { amount: number; at: number }>> = {}
  const add = (memberCode: string, orderNo: string, amount: number, at: number) => {
    const own = found[memberCode] ?? {}
    own[orderNo] = { amount, at }
    found[memberCode] = own
  }
  for (const { buyer, orderNo, base, state, createdTime } of commissions) {
    if (buyer?.memberCode && state !== 4) add(buyer.memberCode, orderNo, base, createdTime)
  }
  for (const [memberCode, own] of Object.entries(orders)) {
    for (const { orderNo, payAmount, createdAt } of own.filter(isPurchase)) {
      add(memberCode, orderNo, Number(payAmount), seconds(createdAt))
    }
  }
  return found
}

/** What members have paid for goods today, by their codes. */
export function spentToday(records: DemoRecords): Record<string, number> {
  const start = dayStart() / 1000
  const sumOfDay = (own: { amount: number; at: number }[]) =>
    exact(own.reduce((sum, { amount, at }) => (at >= start ? sum + amount : sum), 0))
  return Object.fromEntries(
    Object.entries(purchases(records)).map(([memberCode, own]) => [memberCode, sumOfDay(Object.values(own))]),
  )
}

/** Whoever registered with the member's code comes first. */
export function customersOf({ records, member }: MemberCall, ...levels: (1 | 2)[]) {
  const brought = records.accounts.filter(({ recommenderCode }) => recommenderCode === member.memberCode)
  const arrived = brought.map(({ recommendedAt = 0, member: { icon, nickName, memberCode, mobile } }): Customer => {
    return { level: 1, icon, nickName, memberCode, mobile, createdTime: seconds(recommendedAt) }
  })
  const bought = purchases(records)
  const monthStart = dayStart(`${dayText().slice(0, 8)}1`) / 1000
  return [...arrived, ...(records.customers[member.memberCode] ?? [])]
    .filter(({ level }) => levels.includes(level))
    .map(({ level: _, ...customer }) => {
      const all = Object.values(bought[customer.memberCode] ?? {})
      const ofMonth = all.filter(({ at }) => at >= monthStart)
      const total = (rows: typeof all) => exact(rows.reduce((sum, { amount }) => sum + amount, 0))
      return {
        ...customer,
        referrerTime: customer.createdTime,
        orderAmount: total(ofMonth),
        orderCount: ofMonth.length,
        totalAmount: total(all),
        totalCount: all.length,
      }
    })
}

/** The names of levels with the turnover that each begins at, the lowest first. */
export type Levels = readonly (readonly [name: string, from: number])[]

export const levelAt = (levels: Levels, turnover: number) => levels.findLast(([, from]) => turnover >= from)?.[0] ?? ''

/** What all customers of a member have bought. */
export const turnoverOf = (call: MemberCall) => sumOf(customersOf(call, 1, 2), 'totalAmount')

const sumOf = (rows: popularizeMember[], field: 'orderAmount' | 'orderCount' | 'totalAmount' | 'totalCount') =>
  exact(rows.reduce((sum, row) => sum + Number(row[field]), 0))

function summary(call: MemberCall): popularizeSummary {
  const direct = customersOf(call, 1)
  const indirect = customersOf(call, 2)
  const all = [...direct, ...indirect]
  return {
    customerType: 2,
    isShowMobile: 1,
    directCount: direct.length,
    indirectCount: indirect.length,
    isShowTotalAmount: 1,
    totalAmountDesc: '累计消费',
    totalAmount: sumOf(all, 'totalAmount'),
    isShowTotalCount: 1,
    totalCountDesc: '累计订单',
    totalCount: sumOf(all, 'totalCount'),
    isShowMonthlyOrderAmount: 1,
    monthlyOrderAmountDesc: '本月消费',
    monthlyOrderAmount: sumOf(all, 'orderAmount'),
    orderAmountDesc: '本月消费',
    orderCountDesc: '本月订单',
  }
}

const popularize = <Data>(path: string, answer: (call: MemberCall, data: Data) => unknown) =>
  service(`mall-portal-api/api/member/popularize/${path}`, signedIn, answer)

const levelOf = (level: unknown) => (Number(level) === 2 ? 2 : 1)

export const area: Area = {
  ways: [{ on: 'mine', title: '我的客户', picture: 'people', path: '/packAssets/clientPage/index' }],
  records: () => ({ customers: { M10001: seeded(46) } }),
  services: [
    popularize('getRealTimePopularize', ({ account, records }) => ({
      isShowMobile: 1,
      isShowPresumeChain: 1,
      isShowReferrer: 1,
      customerType: 2,
      referrerMember: records.accounts.find(one => one.member.memberCode === account.recommenderCode)?.member ?? null,
      tempReferrerMember: null,
    })),
    popularize('listRealTimePopularize', (call, { level }: { level: number }) =>
      paged(customersOf(call, levelOf(level)), call),
    ),
    popularize('listTempPopularize', call => paged(customersOf(call, 1).slice(-3), call)),
    popularize('getMemberPopularize', summary),
    popularize('list', (call, { memberInfo, refType }: { memberInfo: string | null; refType: number }) => {
      const fits = ({ nickName, mobile, memberCode }: popularizeMember) =>
        [nickName, mobile, memberCode].some(text => text?.includes(memberInfo ?? ''))
      return paged(customersOf(call, levelOf(refType)).filter(fits), call)
    }),
  ],
}
