import type { TeamProgramme } from '../areas/teamGoods'

interface OrderServices {
  domain: string
  list: string
  /** Left out, the mall's own service answers the programme's orders. */
  info?: string
  /** Counts the orders for the mine page. */
  counts?: string
}

/** Where each sales programme keeps its orders. */
const orderServices = {
  shop: {
    domain: 'APP_MAIN_DOMAIN',
    list: 'mall-portal-api/api/member/order/list',
    info: 'mall-portal-api/api/member/order/getItem',
  },
  groupBuyingLevel: {
    domain: 'CUSTOM_GROUP_BUYING_LEVEL_DOMAIN',
    list: 'plugin/CustomGroupBuyingLevel/frontend/members/orders/index',
  },
  store: {
    domain: 'STORE_MAIN_DOMAIN',
    list: 'api/order/pageOrder',
    info: 'api/order/getOrderItem',
    counts: 'api/order',
  },
  cashierDesk: {
    domain: 'CASHIER_DESK_DOMAIN',
    list: 'plugin/cashier-desk/api/order/pageOrder',
    info: 'plugin/cashier-desk/api/order/getOrderItem',
    counts: 'plugin/cashier-desk/api/order',
  },
  integralShop: {
    domain: 'INTEGRAL_SHOP_DOMAIN',
    list: 'plugin/integral-shop/api/order/pageOrder',
    info: 'plugin/integral-shop/api/order/getOrderItem',
  },
  dealer: {
    domain: 'DEALER_DOMAIN',
    list: 'plugin/dealer/api/order/pageOrder',
    info: 'plugin/dealer/api/order/getOrderItem',
  },
  groupBooking: {
    domain: 'GROUP_BOOKING_DOMAIN',
    list: 'plugin/group-booking/api/active/pageOrder',
    info: 'plugin/group-booking/api/active/getApiOrderItem',
    counts: 'plugin/group-booking/api/active',
  },
  lucklyBuying: {
    domain: 'LUCKLY_BUYING_DOMAIN',
    list: 'group/active/pageOrder',
    info: 'group/active/getApiOrderItem',
    counts: 'group/active',
  },
  groupBookingRole: {
    domain: 'GROUP_BOOKING_ROLE_DOMAIN',
    list: 'plugin/group-booking-role/group/active/pageOrder',
    info: 'plugin/group-booking-role/group/active/getApiOrderItem',
    counts: 'plugin/group-booking-role/group/active',
  },
  roseConversion: {
    domain: 'ROSE_CONVERSION_DOMAIN',
    list: 'plugin/rose-conversion/api/order/pageOrder',
    info: 'plugin/rose-conversion/api/order/getOrderItem',
    counts: 'plugin/rose-conversion/api/mine',
  },
  freeGiving: {
    domain: 'FREE_GIVING_DOMAIN',
    list: 'plugin/free-giving/api/order/pageOrder',
    info: 'plugin/free-giving/api/order/getOrderItem',
    counts: 'plugin/free-giving/api/mine',
  },
  discountReward: {
    domain: 'DISCOUNT_REWARD_DOMAIN',
    list: 'plugin/discount-reward/api/order/pageOrder',
    counts: 'plugin/discount-reward/api/mine',
  },
  doctorStore: {
    domain: 'DOCTOR_STORE_DOMAIN',
    list: 'plugin/doctor-store/frontend/member/pageOrder',
    info: 'plugin/doctor-store/frontend/member/getOrderItem',
  },
  periodization: {
    domain: 'PERIODIZATION_DOMAIN',
    list: 'plugin/periodization/frontend/order/index',
    info: 'plugin/periodization/frontend/order/getItem',
  },
  discountArea: { domain: 'DISCOUNT_AREA_DOMAIN', list: 'plugin/discount-area/api/mine/pageOrder' },
} satisfies Record<string, OrderServices>

export type DemoProgramme = keyof typeof orderServices

export const demoProgrammes = Object.keys(orderServices) as DemoProgramme[]

export const servicesOf = (programme: DemoProgramme): OrderServices => orderServices[programme]

export const isTeamProgramme = (programme: DemoProgramme): programme is TeamProgramme =>
  ['groupBooking', 'lucklyBuying', 'groupBookingRole'].includes(programme)
