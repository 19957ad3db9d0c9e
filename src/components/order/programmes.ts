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
  /** Where the programme commits its pre-orders, and reads and updates them if it says so. The mall does the rest. */
  confirm?: { base: string; isRead?: boolean; isUpdated?: boolean }
  /** The confirm page takes one note for the whole pre-order. */
  isSingleNote?: boolean
  payPath?: AppPath
  /** Tells how an order can be paid; pays it. Left out, the mall's own service does. */
  payTypes?: string
  pay?: string
  /** Paid at a cashier's desk: whoever cancels may go back to it. */
  isPaidAtDesk?: boolean
  /** Picked up where it is sold. Elsewhere the member chooses a point. */
  isPickedUpAtStore?: boolean
  /** Answer one order, one after-sale request. Left out, the mall's own service does. */
  info?: string
  rightsInfo?: string
  /** Friends buy together: the order comes with its team, which the second service answers alone. */
  invitation?: string
  /** What a goods line opens, with the goods' id. */
  goodsPath?: AppPath
  /** Shows one after-sale request. */
  rightsPath?: AppPath
  /** Shows one order. Left out, the programme has a page of its own for that. */
  infoPath?: AppPath
  /** The orders are placed with a local store, and name it. */
  hasStore?: boolean
  /** What an order without goods lines says, given the tenant's name for the programme. */
  standIn?(name: string): string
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
    goodsPath: '/packGoodsDetail/shop/index',
    rightsPath: '/packOrder/shop/rightsInfo/index',
  },
  groupBuyingLevel: {
    appOrderCode: 'custom_group_buying_level',
    domain: 'CUSTOM_GROUP_BUYING_LEVEL_DOMAIN',
    list: 'plugin/CustomGroupBuyingLevel/frontend/members/orders/index',
    tabs: ordinary,
    rightsList: 'plugin/CustomGroupBuyingLevel/frontend/members/orders/pageOrderRights',
    goodsPath: '/packGoodsDetail/shop/index',
    rightsPath: '/packOrder/shop/rightsInfo/index',
    infoPath: '/packOrder/shop/info/index',
  },
  store: {
    appOrderCode: 'o2o-store',
    domain: 'STORE_MAIN_DOMAIN',
    hasStore: true,
    list: 'api/order/pageOrder',
    tabs: ordinary,
    confirm: { base: 'api/order', isRead: true, isUpdated: true },
    isPickedUpAtStore: true,
    rightsList: 'api/order/pageOrderRights',
    isSingleNote: true,
    info: 'api/order/getOrderItem',
    rightsInfo: 'api/order/getOrderRights',
    goodsPath: '/packGoodsDetail/store/index',
    rightsPath: '/packOrder/store/rightsInfo/index',
  },
  cashierDesk: {
    appOrderCode: 'cashier-desk',
    domain: 'CASHIER_DESK_DOMAIN',
    hasStore: true,
    list: 'plugin/cashier-desk/api/order/pageOrder',
    tabs: only(0, 1, 5, 6),
    confirm: { base: 'plugin/cashier-desk/api/order', isRead: true, isUpdated: true },
    payTypes: 'plugin/cashier-desk/api/order/getPayType',
    pay: 'plugin/cashier-desk/api/order/payOrder',
    isPaidAtDesk: true,
    info: 'plugin/cashier-desk/api/order/getOrderItem',
  },
  integralShop: {
    appOrderCode: 'integral-shop',
    domain: 'INTEGRAL_SHOP_DOMAIN',
    list: 'plugin/integral-shop/api/order/pageOrder',
    tabs: only(0, 1, 2, 3, 5, 6),
    confirm: { base: 'plugin/integral-shop/api/order', isRead: true },
    info: 'plugin/integral-shop/api/order/getOrderItem',
    rightsPath: '/packOrder/shop/rightsInfo/index',
  },
  dealer: {
    appOrderCode: 'dealer',
    domain: 'DEALER_DOMAIN',
    list: 'plugin/dealer/api/order/pageOrder',
    tabs: ordinary,
    confirm: { base: 'plugin/dealer/api/order', isRead: true, isUpdated: true },
    rightsList: 'plugin/dealer/api/order/pageOrderRights',
    info: 'plugin/dealer/api/order/getOrderItem',
    rightsPath: '/packOrder/dealer/rightsInfo/index',
  },
  groupBooking: {
    appOrderCode: 'group-buying',
    domain: 'GROUP_BOOKING_DOMAIN',
    list: 'plugin/group-booking/api/active/pageOrder',
    tabs: team,
    confirm: { base: 'plugin/group-booking/api/active' },
    rightsList: 'plugin/group-booking/api/active/pageOrderRights',
    isSingleNote: true,
    info: 'plugin/group-booking/api/active/getApiOrderItem',
    rightsInfo: 'plugin/group-booking/api/active/getOrderRights',
    invitation: 'plugin/group-booking/api/active/teamDetail',
    goodsPath: '/packGoodsDetail/groupBooking/index',
    rightsPath: '/packOrder/groupBooking/rightsInfo/index',
  },
  lucklyBuying: {
    appOrderCode: 'luckly-buying',
    domain: 'LUCKLY_BUYING_DOMAIN',
    list: 'group/active/pageOrder',
    tabs: team,
    confirm: { base: 'group/active', isRead: true, isUpdated: true },
    rightsList: 'group/active/pageOrderRights',
    isSingleNote: true,
    info: 'group/active/getApiOrderItem',
    rightsInfo: 'group/active/getOrderRights',
    invitation: 'group/active/teamDetail',
    goodsPath: '/packGoodsDetail/lucklyBuying/index',
    rightsPath: '/packOrder/lucklyBuying/rightsInfo/index',
  },
  groupBookingRole: {
    appOrderCode: 'group-booking-role',
    domain: 'GROUP_BOOKING_ROLE_DOMAIN',
    list: 'plugin/group-booking-role/group/active/pageOrder',
    tabs: team,
    confirm: { base: 'plugin/group-booking-role/group/active', isRead: true, isUpdated: true },
    payTypes: 'plugin/group-booking-role/group/active/getPayType',
    rightsList: 'plugin/group-booking-role/group/active/pageOrderRights',
    isSingleNote: true,
    info: 'plugin/group-booking-role/group/active/getApiOrderItem',
    rightsInfo: 'plugin/group-booking-role/group/active/getOrderRights',
    invitation: 'plugin/group-booking-role/group/active/teamDetail',
    goodsPath: '/packGoodsDetail/groupBookingRole/index',
    rightsPath: '/packOrder/groupBookingRole/rightsInfo/index',
  },
  roseConversion: {
    appOrderCode: 'rose-conversion',
    domain: 'ROSE_CONVERSION_DOMAIN',
    list: 'plugin/rose-conversion/api/order/pageOrder',
    tabs: ordinary,
    rightsList: 'plugin/rose-conversion/api/order/pageOrderRights',
    info: 'plugin/rose-conversion/api/order/getOrderItem',
    rightsPath: '/packOrder/shop/rightsInfo/index',
    standIn: () => '批发专区商品',
  },
  freeGiving: {
    appOrderCode: 'free-giving',
    domain: 'FREE_GIVING_DOMAIN',
    list: 'plugin/free-giving/api/order/pageOrder',
    tabs: only(0, 1, 2, 3, 4, 5),
    confirm: { base: 'plugin/free-giving/api/give' },
    info: 'plugin/free-giving/api/order/getOrderItem',
    rightsPath: '/packOrder/shop/rightsInfo/index',
    standIn: name => name,
  },
  discountReward: {
    appOrderCode: 'discount-reward',
    domain: 'DISCOUNT_REWARD_DOMAIN',
    list: 'plugin/discount-reward/api/order/pageOrder',
    tabs: ordinary,
    rightsList: 'plugin/discount-reward/api/order/pageOrderRights',
    rightsPath: '/packOrder/discountReward/rightsInfo/index',
  },
  doctorStore: {
    appOrderCode: 'doctor-store',
    domain: 'DOCTOR_STORE_DOMAIN',
    list: 'plugin/doctor-store/frontend/member/pageOrder',
    tabs: ordinary,
    confirm: { base: 'plugin/doctor-store/frontend/order', isRead: true },
    info: 'plugin/doctor-store/frontend/member/getOrderItem',
    rightsPath: '/packOrder/shop/rightsInfo/index',
  },
  periodization: {
    appOrderCode: 'periodization',
    domain: 'PERIODIZATION_DOMAIN',
    list: 'plugin/periodization/frontend/order/index',
    tabs: ordinary,
    confirm: { base: 'plugin/periodization/frontend/order' },
    payPath: '/packOrder/periodization/pay/index',
    info: 'plugin/periodization/frontend/order/getItem',
    goodsPath: '/packGoodsDetail/periodization/index',
    rightsPath: '/packOrder/shop/rightsInfo/index',
  },
  discountArea: {
    appOrderCode: 'discount-area',
    domain: 'DISCOUNT_AREA_DOMAIN',
    list: 'plugin/discount-area/api/mine/pageOrder',
    tabs: ordinary,
    confirm: { base: 'plugin/discount-area/api/mine' },
    goodsPath: '/packGoodsDetail/discountArea/index',
    rightsPath: '/packOrder/shop/rightsInfo/index',
  },
} satisfies Record<string, OrderProgramme>

export type OrderProgrammeKey = keyof typeof orderProgrammes

export const isOrderProgramme = (key: unknown): key is OrderProgrammeKey => Object.hasOwn(orderProgrammes, String(key))

/** Whose orders a page's `type` names; other names stand for ways of the mall's own. */
export const programmeNamed = (type: string): OrderProgrammeKey => (isOrderProgramme(type) ? type : 'shop')

/** With the fields that only some programmes have. */
export const orderProgramme = (key: OrderProgrammeKey): OrderProgramme => orderProgrammes[key]

/** Where the member checks a pre-order of the programme. */
export const confirmPath = (key: OrderProgrammeKey) => `/packOrder/${key}/confirm/index` as AppPath
