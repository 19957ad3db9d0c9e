/*
 * Fetches the numbers of orders per state from the services in countSources and brings them into
 * one shape. fetchCounts posts to a single source, takes the list out of the answer at the
 * source's path and hands it to toCounts, which keys each count by its state. An answer that isn't
 * ok and one without a list both end as undefined, while an empty list gives an empty object, so a
 * caller can tell unknown from none.
 */
import { type OrderCounts, type OrderKind, orderKinds } from '@/components/design/mine/mine'
import { $vFN } from '@/libs/facade'
import type { DomainKey } from '@/libs/tools/global/domain'
import { optionalChain } from '@/libs/utils'
import type { orderCount } from '@/types/member'

interface Source {
  kind: OrderKind
  domain: DomainKey
  url: string
  /** Where the counts stand in the answer. */
  path?: string
}

/** The programmes that count their orders themselves. Ordinary orders come with the member. */
export const countSources: Source[] = [
  { kind: 'store', domain: 'STORE_MAIN_DOMAIN', url: 'api/order/getOrderCountList', path: 'data.list' },
  { kind: 'lucklyBuying', domain: 'LUCKLY_BUYING_DOMAIN', url: 'group/active/getOrderCountList' },
  {
    kind: 'groupBooking',
    domain: 'GROUP_BOOKING_DOMAIN',
    url: 'plugin/group-booking/api/active/getOrderCountList',
  },
  {
    kind: 'groupBookingRole',
    domain: 'GROUP_BOOKING_ROLE_DOMAIN',
    url: 'plugin/group-booking-role/group/active/getOrderCountList',
  },
  {
    kind: 'roseConversion',
    domain: 'ROSE_CONVERSION_DOMAIN',
    url: 'plugin/rose-conversion/api/mine/getOrderCountList',
  },
  {
    kind: 'discountReward',
    domain: 'DISCOUNT_REWARD_DOMAIN',
    url: 'plugin/discount-reward/api/mine/getOrderCountList',
  },
  { kind: 'freeGiving', domain: 'FREE_GIVING_DOMAIN', url: 'plugin/free-giving/api/mine/getOrderCountList' },
  { kind: 'cashierDesk', domain: 'CASHIER_DESK_DOMAIN', url: 'plugin/cashier-desk/api/order/getOrderCountList' },
]

/**
 * Gives every order kind an object of its own, so writing into one leaves the others alone.
 */
export const noCounts = () => Object.fromEntries(orderKinds.map(kind => [kind, {}])) as Record<OrderKind, OrderCounts>

/** Nothing where the server sent no list: the counts known before then stay. */
export function toCounts(list?: orderCount[] | null): OrderCounts | undefined {
  if (!Array.isArray(list)) return undefined
  // A row with stateValue 1 and orderCount 4 becomes state_1 with a count of 4; if a state comes
  // twice, the later row wins.
  return Object.fromEntries(list.map(({ stateValue, orderCount }) => [`state_${stateValue}`, { count: orderCount }]))
}

/**
 * The path starts at the whole answer, not inside its data, hence the default of data and the
 * longer data.list of the store.
 */
export async function fetchCounts({ domain, url, path = 'data' }: Source): Promise<OrderCounts | undefined> {
  const answer = await $vFN.Http.post({ domain, url, isErrorAlert: false })
  return answer._ok ? toCounts(optionalChain<orderCount[]>(answer, path)) : undefined
}
