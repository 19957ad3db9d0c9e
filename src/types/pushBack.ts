import type { amount } from './amount'

/** What a member earned with one goods that they promote. */
export interface pushBackAward {
  id: number
  order_no: string
  /** 1 expected, 2 waiting to be settled, 3 settled, 4 failed. */
  status: number
  /** Texts. */
  created_at: string
  updated_at: string
  albumUrl: string
  productName: string
  order_count: number
  award_amount?: amount
}

export interface pushBackGoods {
  product_id: number
  albumUrl: string
  productName: string
  setting_desc: string
  award_amount: amount
  order_count_desc: string
}
