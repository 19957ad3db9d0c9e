/** A goods that is sold on an outside short-video platform. */
export interface cpsGoods {
  id: number | string
  title?: string
  cover?: string
  price?: number | string
  /** What a purchase through the mall is expected to earn. */
  cos_fee?: number | string
  /** In a month. */
  sales?: number
}

/** With what its own page shows. */
export interface cpsGoodsDetail extends cpsGoods {
  imgs?: string[]
  shop_name?: string
  /** Its address on that platform. */
  detail_url?: string
}

/** Leads from that platform's app to a goods or a room. */
export interface cpsLink {
  dy_password?: string
  author_name?: string
  author_pic?: string
}

export interface liveRoom {
  /** The author's id on that platform; it names the room. */
  author_openid: string
  author_name?: string
  author_pic?: string
  fans_num?: number | string
}
