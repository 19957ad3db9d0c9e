import type { orderEvent } from './order'

/** An order at a store, as the store and its customer see it. Amounts are in yuan. */
export interface storeOrder {
  orderNo: string
  storeId?: number | string
  storeName?: string
  storeIcon?: string
  storeMobile?: string
  /** 1 is to be paid, 5 is done, 6 is cancelled. */
  orderStatus?: number | string
  orderFlow?: { stateDesc?: string }
  /** 1 an ordinary order, 2 a recharge. */
  orderType?: number | string
  payType?: number | string
  /** What was sold, such as "W_STORE_CASHIER_ORDER". */
  extendInfo?: string
  totalAmount?: number | string
  promotionAmount?: number | string
  /** What is to be paid, or was. */
  payAmount?: number | string
  /** What took something off the price. */
  detailLst?: { appName?: string; promotionAmount?: number | string }[] | null
  orderItemLst?: unknown[] | null
  /** The buyer. */
  nickName?: string
  icon?: string
  mobile?: string
  createdTimeStr?: string
  updatedTimeStr?: string
  paymentTimeStr?: string
  cancelTimeStr?: string
  /** For the merchant the moment at which an unpaid order closes, in Unix seconds; for the customer the seconds left. */
  orderAutoCloseTime?: number | string
  eventList?: orderEvent[] | null
}
