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
  productName: string
  albumUrl: string
  buyNum: number
  /** 2: `spData` names the option. */
  specsType: number
  /** A `spData` as JSON text. */
  spData: string
  activityPrice: number | string
  salePrice: number | string
  costPrice: number | string
  discountCacheLst?: orderDiscount[]
  /** After-sale state: 1 may ask for it, 2 under way, 3 done, 4 closed. */
  rightStatus?: number
}

/** An order as lists show it. */
export interface orderData {
  id: number | string
  orderNo: string
  orderFlow: { stateValue: number; stateDesc: string }
  eventList?: orderEvent[]
  orderItemLst?: orderItem[]
  totalAmount?: number | string
  promotionAmount?: number | string
  integralAmount?: number | string
  payAmount?: number | string
  /** JSON text of orders placed from a plugin. */
  extendInfo?: string
  store_id?: number | string
  store_logo?: string
  store_name?: string
}
