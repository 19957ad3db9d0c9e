import type { amount } from './amount'

/** An action that the server allows on an order or an after-sale request. */
export interface orderEvent {
  id: number | string
  /** The action code. */
  eventValue: string
  /** The button's text. */
  eventNote: string
}

export interface orderDiscount {
  appName: string
  /** The price after it, and before. */
  discountPrice: number | string
  originalPrice: number | string
}

/** A goods line of an order, a pre-order or an after-sale request. */
export interface orderItem {
  orderItemId: number | string
  productId: number
  productSkuId?: number
  productName: string
  subTitle?: string
  albumUrl: string
  buyNum: number
  /** 2: `spData` names the option. */
  specsType: number
  /** A `spData` as JSON text. */
  spData: string
  activityPrice?: number | string
  salePrice: number | string
  costPrice: number | string
  /** For what region agents earn on. */
  payAmount?: number | string
  discountCacheLst?: orderDiscount[]
  /** After-sale state: 1 may ask for it, 2 under way, 3 done, 4 closed. */
  rightStatus?: number
  /** Both 1: the supplier has a say on after-sale requests. */
  isScm?: number
  scmType?: number
}

/** Where an order goes, or where it is picked up. */
export interface orderAddress {
  province?: string
  city?: string
  region?: string
  street?: string
  detailAddress?: string
  name?: string
  mobile?: string
  /** The member's own, left for the pick-up. */
  offlineMobile?: string
}

/** An order. Lists leave out what only its own page shows. */
export interface orderData {
  id: number | string
  orderNo: string
  /** 1 an ordinary order, 2 a recharge. Not the sales programme. */
  orderType?: number
  orderFlow?: { stateValue?: number; stateDesc?: string }
  /** The same state, as local stores send it beside. */
  orderStatus?: number
  eventList?: orderEvent[]
  orderItemLst?: orderItem[]

  productAmount?: amount
  promotionAmount?: amount
  /** Points or other assets used, and what they come to in money. */
  useIntegral?: amount
  integralAmount?: amount
  deductDetailLst?: { useIntegral?: amount; integralTypeId: number }[]
  taxAmount?: amount
  freightAmount?: amount
  totalAmount?: amount
  payAmount?: amount
  /** Seconds until it closes unpaid. */
  orderAutoCloseTime?: number

  /** 1 nothing to deliver, 2 to an address, 3 picked up. */
  deliveryType?: number
  deliveryTypeStr?: string
  orderReceiveAddress?: orderAddress
  orderOfflineAddressRes?: orderAddress

  createdTimeStr?: string
  paymentTimeStr?: string
  receiveTimeStr?: string
  payTypeStr?: string
  customerNote?: string
  /** Instalments. */
  periods?: number
  /** JSON text of orders placed from a plugin. */
  extendInfo?: string

  /** Of gift programmes: 1 a gift, 2 received for free. Times in Unix seconds. */
  plugin_type?: number
  plugin_exchange_time?: number
  plugin_exchange_use_num?: number
  plugin_give_time?: number

  store_id?: number | string
  store_logo?: string
  store_name?: string
}

/** Somebody who buys in a team. */
export interface teamMember {
  icon?: string
  nickName?: string
  memberCode?: string
}

/** Members who buy together. Each programme reads its own fields of it. */
export interface teamData {
  id: number | string
  /** The campaign: the first of team purchases, the second of lucky and role teams. */
  activity_id?: number | string
  active_id?: number | string
  /** Size of a full team. */
  layer?: { people_num?: number }
  level_sku?: { member_number?: number }
  /** Who has joined, the leader first. */
  member?: { id: number | string; member?: teamMember }[]
  join_member?: { is_leader?: number; member?: teamMember; status?: number; status_message?: string }[]
  /** Seconds until the team closes. */
  remain_time?: number
  status_message?: string
  /** Invitations alone. */
  product?: orderItem
}

/** An order that a clerk has handed out. */
export interface writeOffRecord {
  id: number
  orderNo: string
  payAmount: amount
  createdTimeStr: string
}

/** The doctor through whom an order was placed. */
export interface orderDoctor {
  write_off_code?: string
  /** How the member reaches the doctor: 1 by phone, 2 by WeChat, whose code `qr_code` shows. */
  type?: number
  mobile?: string
  qr_code?: string
  department_name?: string
  name?: string
}
