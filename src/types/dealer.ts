import type { memberReceiveAddress } from './address'
import type { amount } from './amount'

export interface dealerGiftGoods {
  goods_id: number | string
  /** Of one piece inside the pack. */
  activityPrice?: amount
  /** Pieces in a fixed pack. */
  num?: amount
  product?: { id: number | string; name: string; albumUrl: string; stock?: amount; salePrice: amount }
}

/** Goods that dealers sell together. */
export interface dealerGift {
  id: number | string
  name: string
  subTitle?: string
  url: string
  /** Before the activity. */
  price?: amount
  activityPrice: amount
  sale_num?: amount
  /** HTML. */
  detailHtml?: string
  /** 2: the member chooses how many pieces of each goods; else the pack is bought as it is. */
  gift_type?: amount
  /** Least pieces and least amount of a choice; 0 or less is no rule. */
  goods_num?: amount
  goods_price?: amount
  list?: dealerGiftGoods[]
}

/** A goods that the platform keeps for a dealer. */
export interface dealerCloudGoods {
  id: number
  goods_id: number | string
  number?: number
  product?: { productName: string; albumUrl: string }
}

/** A dealer has goods sent from there. */
export interface dealerPickup {
  id: number
  number: number
  /** 0 in review, 1 sent, 2 refused. */
  status?: number
  /** Unix seconds. */
  created_at: number
  product?: { productName: string; albumUrl: string; salePrice: amount }
  address?: memberReceiveAddress
  /** Once it is sent. */
  delivery_no?: string
  company_name?: string
}

export interface dealerSaleRank {
  product?: { name: string; albumUrl: string }
  sale_num: amount
}

export interface dealerRecommendRank {
  info?: { icon?: string; nickName?: string }
  recommend_num: amount
}
