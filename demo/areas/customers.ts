import type { popularizeMember, popularizeSummary } from '@/types/customer'
import { seconds } from '../clock'
import { isPurchase } from '../orders/bought'
import { photo } from '../pictures/photo'
import { type Area, type MemberCall, paged, service, signedIn } from '../service'
import { exact } from '../sums'

/** Level 1 was brought in by the member, level 2 by one of those. */
interface Customer extends Required<popularizeMember> {
  level: 1 | 2
}

declare module '../records' {
  interface DemoRecords {
    /** Customers from before the demo began, by the code of the member who has them. */
    customers: Record<string, Customer[]>
  }
}

const names = [
  '阿橘',
  '南风知意',
  '小鹿',
  '老陈',
  '糖糖妈妈',
  '青禾',
  'Momo',
  '一颗柠檬',
  '北北',
  '周末去爬山',
  '桃子',
  '阿喵',
]
const endings = ['', '呀', '本人', '在杭州', '不加糖']
const faces = ['woman', 'man', 'girl', 'person'] as const

const seeded = (length: number): Customer[] =>
  Array.from({ length }, (_, index) => {
    const createdTime = seconds() - (index + 1) * 31 * 3600
    const orderCount = (index * 7) % 6
    const orderAmount = exact(orderCount * (39.9 + (index % 4) * 12.5))
    return {
      level: index % 4 === 3 ? 2 : 1,
      icon: photo(faces[index % faces.length] ?? 'person', index % 2 ? 'mint' : 'sky', 'face'),
      nickName: `${names[index % names.length]}${endings[Math.floor(index / names.length) % endings.length]}`,
      memberCode: `M${30100 + index * 13}`,
      mobile: `139${String(10002000 + index * 7919).slice(0, 8)}`,
      createdTime,
      referrerTime: createdTime,
      orderAmount,
      orderCount,
      totalAmount: exact(orderAmount * 1.5),
      totalCount: orderCount + 1,
    }
  })

/** Whoever registered with the member's code comes first. */
export function customersOf({ records, member }: MemberCall, level: 1 | 2): popularizeMember[] {
  const brought = records.accounts.filter(({ recommenderCode }) => recommenderCode === member.memberCode)
  const arrived = brought.map(({ recommendedAt = 0, member: { icon, nickName, memberCode, mobile } }) => {
    const since = seconds(recommendedAt)
    const orders = (records.orders[memberCode] ?? []).filter(isPurchase)
    const orderAmount = exact(orders.reduce((sum, { payAmount }) => sum + Number(payAmount), 0))
    const counts = { orderAmount, orderCount: orders.length, totalAmount: orderAmount, totalCount: orders.length }
    return { icon, nickName, memberCode, mobile, createdTime: since, referrerTime: since, ...counts }
  })
  const known = (records.customers[member.memberCode] ?? []).filter(one => one.level === level)
  return level === 1 ? [...arrived, ...known] : known
}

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
