import type { amount } from './amount'
import type { orderAddress, orderEvent, orderItem } from './order'

/** A member's request to have a goods line refunded. */
export interface rightsInfo {
  id: number | string
  rightNo: string
  orderNo: string
  rightTypeStr?: string
  orderRightsReason?: { rightReason?: string; rightNote?: string } | null
  orderRightsPicLst?: { imageUrl: string }[] | null
  refundChannelStr?: string
  returnAmount?: amount
  /** Where the goods go back to. */
  orderRightsAddress?: orderAddress | null
  /** How the member sent them. */
  orderRightsLogistics?: { companyName?: string; deliveryNo?: string } | null
  orderItemLst?: orderItem[]
  eventList?: orderEvent[]
  omsOrderRightsFlow?: { stateDesc?: string }
  /** Of a request that was refused. */
  refuseReason?: string
}

/** What a member may ask for on a goods line: 1 the money back, 2 for goods that go back. */
export interface rightTypes {
  orderItemLst?: orderItem[]
  isOnlyRefund?: number
  isOnlyRefundProduct?: number
}

/** What a refund would come to, and the reasons to choose from. */
export interface rightReasons {
  orderItemLst?: orderItem[]
  productAmount?: amount
  productIntegralAmount?: amount
  freightAmount?: amount
  freightIntegralAmount?: amount
  taxAmount?: amount
  returnIntegralAmount?: amount
  returnAmount?: amount
  rightsReasonLst?: { id: number | string; reason: string }[]
}

export interface logisticsCompany {
  companyId: number | string
  companyName: string
}

/** A parcel of an order. */
export interface parcel {
  deliveryNo?: string
  companyName?: string
}

/** Where a parcel has been, the latest first. */
export interface logisticsInfo {
  data?: { context: string; time: string }[]
}
