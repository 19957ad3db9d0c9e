import type { DomainKey } from '@/libs/tools/global/domain'
import type { AppPath } from '@/types/link'

/** The statuses of orders. A tab's place in a list is not its value. */
interface OrderTab {
  label: string
  value: number
}

/** What happens to an order of one sales programme, from the confirm page on. What is as in the mall stays out. */
export interface OrderProgramme {
  /** Under this code the platform lists the programme and its name; the mall itself has none. */
  appOrderCode: string
  /** Of the services below. */
  domain: DomainKey
  list: string
  tabs: readonly OrderTab[]
  /** Lists after-sale requests. */
  rightsList?: string
  /** Read, change and commit the pre-order. */
  confirm?: { detail?: string; update?: string; create?: string }
  /** The confirm page takes one note for the whole pre-order. */
  isSingleNote?: boolean
  payPath?: AppPath
  /** Answer one order, one after-sale request, one team. */
  info?: string
  rightsInfo?: string
  invitation?: string
}

const tabsOf = (...labels: string[]): OrderTab[] => labels.map((label, value) => ({ label, value }))

const ordinary = tabsOf('全部', '待付款', '待发货', '待收货', '待评价', '已完成', '已取消')
const team = tabsOf('全部', '待支付', '拼团中', '待发货', '待收货', '待评价', '已完成', '已取消')
const only = (...values: number[]) => ordinary.filter(({ value }) => values.includes(value))

/** In the order of the order lists' switcher. */
export const orderProgrammes = {
  shop: {
    appOrderCode: '',
    domain: 'APP_MAIN_DOMAIN',
    list: 'mall-portal-api/api/member/order/list',
    tabs: ordinary,
    rightsList: 'mall-portal-api/api/member/order-rights/list',
  },
  groupBuyingLevel: {
    appOrderCode: 'custom_group_buying_level',
    domain: 'CUSTOM_GROUP_BUYING_LEVEL_DOMAIN',
    list: 'plugin/CustomGroupBuyingLevel/frontend/members/orders/index',
    tabs: ordinary,
    rightsList: 'plugin/CustomGroupBuyingLevel/frontend/members/orders/pageOrderRights',
  },
  store: {
    appOrderCode: 'o2o-store',
    domain: 'STORE_MAIN_DOMAIN',
    list: 'api/order/pageOrder',
    tabs: ordinary,
    rightsList: 'api/order/pageOrderRights',
    isSingleNote: true,
  },
  cashierDesk: {
    appOrderCode: 'cashier-desk',
    domain: 'CASHIER_DESK_DOMAIN',
    list: 'plugin/cashier-desk/api/order/pageOrder',
    tabs: only(0, 1, 5, 6),
  },
  integralShop: {
    appOrderCode: 'integral-shop',
    domain: 'INTEGRAL_SHOP_DOMAIN',
    list: 'plugin/integral-shop/api/order/pageOrder',
    tabs: only(0, 1, 2, 3, 5, 6),
  },
  dealer: {
    appOrderCode: 'dealer',
    domain: 'DEALER_DOMAIN',
    list: 'plugin/dealer/api/order/pageOrder',
    tabs: ordinary,
    rightsList: 'plugin/dealer/api/order/pageOrderRights',
  },
  groupBooking: {
    appOrderCode: 'group-buying',
    domain: 'GROUP_BOOKING_DOMAIN',
    list: 'plugin/group-booking/api/active/pageOrder',
    tabs: team,
    rightsList: 'plugin/group-booking/api/active/pageOrderRights',
    isSingleNote: true,
  },
  lucklyBuying: {
    appOrderCode: 'luckly-buying',
    domain: 'LUCKLY_BUYING_DOMAIN',
    list: 'group/active/pageOrder',
    tabs: team,
    rightsList: 'group/active/pageOrderRights',
    isSingleNote: true,
  },
  groupBookingRole: {
    appOrderCode: 'group-booking-role',
    domain: 'GROUP_BOOKING_ROLE_DOMAIN',
    list: 'plugin/group-booking-role/group/active/pageOrder',
    tabs: team,
    rightsList: 'plugin/group-booking-role/group/active/pageOrderRights',
    isSingleNote: true,
  },
  roseConversion: {
    appOrderCode: 'rose-conversion',
    domain: 'ROSE_CONVERSION_DOMAIN',
    list: 'plugin/rose-conversion/api/order/pageOrder',
    tabs: ordinary,
    rightsList: 'plugin/rose-conversion/api/order/pageOrderRights',
  },
  freeGiving: {
    appOrderCode: 'free-giving',
    domain: 'FREE_GIVING_DOMAIN',
    list: 'plugin/free-giving/api/order/pageOrder',
    tabs: only(0, 1, 2, 3, 4, 5),
  },
  discountReward: {
    appOrderCode: 'discount-reward',
    domain: 'DISCOUNT_REWARD_DOMAIN',
    list: 'plugin/discount-reward/api/order/pageOrder',
    tabs: ordinary,
    rightsList: 'plugin/discount-reward/api/order/pageOrderRights',
  },
  doctorStore: {
    appOrderCode: 'doctor-store',
    domain: 'DOCTOR_STORE_DOMAIN',
    list: 'plugin/doctor-store/frontend/member/pageOrder',
    tabs: ordinary,
  },
  periodization: {
    appOrderCode: 'periodization',
    domain: 'PERIODIZATION_DOMAIN',
    list: 'plugin/periodization/frontend/order/index',
    tabs: ordinary,
    payPath: '/packOrder/periodization/pay/index',
  },
  discountArea: {
    appOrderCode: 'discount-area',
    domain: 'DISCOUNT_AREA_DOMAIN',
    list: 'plugin/discount-area/api/mine/pageOrder',
    tabs: ordinary,
  },
} satisfies Record<string, OrderProgramme>

export type OrderProgrammeKey = keyof typeof orderProgrammes

export const isOrderProgramme = (key: unknown): key is OrderProgrammeKey => Object.hasOwn(orderProgrammes, String(key))

/** With the fields that only some programmes have. */
export const orderProgramme = (key: OrderProgrammeKey): OrderProgramme => orderProgrammes[key]
