import type { OrderKind } from './mine'

/** The order menus that a template may name, each with the sales programme whose orders it counts. */
export const orderMenus: Record<string, OrderKind | undefined> = {
  VMineMenuOrderShopBox: 'shop',
  VMineMenuOrderStoreBox: 'store',
  VMineMenuOrderDealerBox: 'dealer',
  VMineMenuOrderGroupBuyingBox: 'groupBooking',
  VMineMenuOrderGroupBuyingLevelBox: 'groupBuyingLevel',
  VMineMenuOrderLucklyBuyingBox: 'lucklyBuying',
  VMineMenuOrderRoseConversionBox: 'roseConversion',
  VMineMenuOrderFreeGivingBox: 'freeGiving',
  VMineMenuOrderDiscountRewardBox: 'discountReward',
  VMineMenuOrderGroupBookingRoleBox: 'groupBookingRole',
  VMineMenuOrderCashierDeskBox: 'cashierDesk',
}
