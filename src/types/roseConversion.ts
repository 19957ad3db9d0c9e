/** A goods of the rose programme's lists. */
export interface roseConversionGoods {
  id: number
  product?: { productId: number; productName: string; albumUrl: string; activityPrice: number | string }
  /** How much of the asset one exchange costs. */
  conversion_num?: number | string
  integral?: { name?: string }
}

/** A goods of the member's that the mall keeps, until it is sold on or sent. */
export interface roseConversionStockItem {
  id: number | string
  order_no: string
  /** 0 held, 1 on consignment, 2 sold, 3 picked up, -1 not sold. */
  status: number | string
  /** What it has cost. */
  amount?: number | string
  product?: { albumUrl?: string; productName?: string; activityPrice?: number | string }
}

/** On what terms the mall sells a goods on. */
export interface roseConversionSaleMessage {
  sale_amount?: number | string
  /** What the mall keeps, in percent. */
  ratio?: number | string
  /** What the member gets. */
  amount?: number | string
  /** Days. */
  cycle?: number | string
  /** HTML. */
  remark?: string
  /** Title of the agreement, and its link as JSON text. */
  agree?: string
  agree_url?: string
}

export interface roseConversionCoupon {
  id: number | string
  /** -1 expired, 0 unused, 1 in use, 2 used. */
  status: number | string
  /** Percent. */
  ratio?: number | string
  product?: { productId: number; productName: string }
  /** The orders that brought it, and that used it; "0": none. */
  get_order_no?: string
  use_order_no?: string
  /** Unix seconds; 0: never. */
  get_time?: number | string
  use_time?: number | string
}
