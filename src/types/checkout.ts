import type { requestOptions } from '@/libs/http/types'
import type { amount } from './amount'
import type { couponItem } from './coupon'
import type { pointsPrice } from './integralShop'
import type { Flag } from './member'
import type { orderItem } from './order'

type id = number | string

/** Where goods go, or where they are picked up. */
export interface checkoutAddress {
  id?: id
  name?: string
  mobile?: string
  province?: string
  city?: string
  region?: string
  street?: string
  detailAddress?: string
  /** Opening hours of a pick-up point: a list of `operateTime` as JSON text. */
  operateList?: string
}

/** A coupon that is good for an item of a pre-order. */
export interface checkoutCoupon extends couponItem {
  id: id
  memberCouponId: id
  startTimeStr?: string
  expireTimeStr?: string
  /** 1 usable, 2 locked, 3 used, 4 expired, 5 void. */
  expireStatus: number
  isSelected: Flag
  /** What it takes off. */
  promotionAmount?: amount
}

/** An asset kind that pays a part. */
export interface checkoutAsset {
  integralTypeId: number
  integralTypeName: string
  usableIntegral: amount
  useIntegral: amount
  /** What this comes to in money. */
  integralAmount: amount
  isUseIntegral: Flag
}

export interface invoice {
  /** 1 a person, 2 a company. */
  titleType: number
  /** 1 paper, 2 electronic, 3 for value-added tax. */
  invoiceType: number
  taxRate: amount
  settingItemId: id
  receiverMobile?: string
  receiverEmail?: string
  titleName?: string
  taxNumber?: string
  companyAddress?: string
  companyTel?: string
  bankName?: string
  bankAccount?: string
}

export interface invoiceSetting {
  id: id
  invoiceType: number
  invoiceTypeDesc: string
  isOpen: Flag
  taxRate: amount
}

/** What is delivered, invoiced and discounted together. */
export interface preOrderItem {
  orderItemKey: string
  linkId?: id
  orderProductLst?: orderItem[]
  couponCacheLst?: checkoutCoupon[]
  integralTypeLst?: checkoutAsset[]
  /** Invoices are offered if this is the number 1. */
  isOpenInvoice?: unknown
  isNeedInvoice?: Flag
  invoiceCache?: invoice | null
  customerNoteTips?: string

  totalAmount?: amount
  productAmount?: amount
  freightAmount?: amount
  taxAmount?: amount
  integralAmount?: amount
  integralTypeDeductLst?: Pick<
    checkoutAsset,
    'integralTypeId' | 'integralTypeName' | 'useIntegral' | 'integralAmount'
  >[]
  promotionAmount?: amount
  promotionCacheList?: { appName: string; promotionAmount: amount }[]
  payAmount?: amount

  /** What the customer has at the store that sells, and what of it pays a part. */
  isUseStoreRedPacket?: Flag
  useStoreRedPacket?: amount
  storeRedPacket?: amount
  isUseStoreMemberMoney?: Flag
  useStoreMemberMoney?: amount
  storeMemberMoney?: amount
}

/** What a member is about to order. */
export interface preOrder {
  /** 2 to an address, 3 picked up; anything else needs neither. */
  deliveryType: number
  /** 1: goods that have to be delivered. */
  productType: number
  isStoreDelivery?: Flag
  isSelfDelivery?: Flag
  memberReceiveAddress?: checkoutAddress | null
  isSupportReceiveAddress?: Flag
  offlineAddress?: checkoutAddress | null
  extendInfo?: string
  payAmount: amount
  storeData?: { logo_img?: string; name?: string }
  /** What the points mall gives in exchange. */
  goods?: exchangeGoods
  itemCacheList: preOrderItem[]
}

/**
 * The request that changes a pre-order, complete but for what the member chooses: fields of the body, or of the one item
 * that it concerns.
 */
export interface preOrderUpdate extends requestOptions {
  data: {
    confirmOrderKey: string
    /** 11 delivery, 12 invoice, 13 an asset kind, 14 coupon, 51 stored value and 52 red packets of a store. */
    updateType: number
    extendInfo?: string
    orderItemLst?: { orderItemKey: string }[]
  }
}

export interface exchangeGoods extends pointsPrice {
  /** 1 goods of the mall, 2 a coupon. */
  type: number
  thumb: string
  buyNum: number
  product?: { couponName?: string }
}

export interface payType {
  payType: number
  payTypeDesc: string
  isDefault?: Flag
  /** Instalment plans. */
  list?: { name: string; periods: number | string }[]
}

/** What an order costs, and how it can be paid. */
export interface payDetail {
  payAmount?: amount
  /** Seconds until the order closes unpaid. */
  orderAutoCloseTime?: number
  /** The member's balance. */
  usableAmount?: amount
  /** What the customer has paid in at the store that sells. */
  storeUsableAmount?: amount
  payTypeLst?: payType[]
}

/** What a pay request answers. */
export interface payResult {
  orderNo?: string
  /** For the payment service, as text. */
  outTrade?: string
}

/** How the platform lets members top up their balance. */
export interface rechargeSetting extends payDetail {
  /** Open if this is the number 1. */
  isOpenRecharge?: unknown
  isOpenCustom?: Flag
  isOpenFixed?: Flag
  fixedAmountLst?: amount[]
  /** The limits count for amounts that the member types. */
  isLimitRecharge?: Flag
  isOpenMinAmount?: Flag
  minAmount?: amount
  isOpenMaxAmount?: Flag
  maxAmount?: amount
}
