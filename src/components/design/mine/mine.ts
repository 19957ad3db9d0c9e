import { $vFN } from '@/libs/facade'
import { $store } from '@/libs/store'
import { isEmpty } from '@/libs/utils'
import { listOf } from '@/libs/utils/values'
import type { memberInfo } from '@/types/member'
import { jump } from '../designBox'

/** Whose orders a menu counts: also the type of their list. */
export const orderKinds = [
  'shop',
  'store',
  'lucklyBuying',
  'groupBooking',
  'groupBookingRole',
  'roseConversion',
  'discountReward',
  'freeGiving',
  'cashierDesk',
  'dealer',
  'groupBuyingLevel',
] as const
export type OrderKind = (typeof orderKinds)[number]

/** How many orders stand in each status, under "state_" and the status. */
export type OrderCounts = Record<string, { count: number }>

/** What the mine page hands to its boxes. */
export interface MineData {
  /** Null for a guest. */
  userInfo: memberInfo | null
  orderCount: Record<OrderKind, OrderCounts>
}

export interface MineMenu {
  isShow?: boolean
  image?: string
  title?: string
  desc?: string
  /** A link record as JSON text. */
  linkPath?: string
}

/** A card of menus below a title. */
export interface MenuContent {
  title: string
  moreText: string
  moreIcon: string
  rowNum: number
  menus: MineMenu[]
}

/** Opens what a member taps; a guest is asked to log in. */
export function forMember(open: () => void) {
  if ($store.get_userInfo) open()
  else $vFN.Tools.showLoginBox()
}

export function openMenu({ linkPath }: MineMenu) {
  if (linkPath) forMember(() => jump(linkPath))
}

export const shownMenus = (menus?: MineMenu[] | null) => listOf(menus).filter(({ isShow }) => isShow)

/** The member's orders in the status that the entry leads to. */
export function orderNumber(entry: MineMenu, kind: OrderKind, data?: MineData | null): number {
  const { query } = $vFN.Tools.parseLink(entry.linkPath)
  if (!$store.get_userInfo || isEmpty(query)) return 0
  return data?.orderCount[kind]?.[`state_${query?.status}`]?.count || 0
}
