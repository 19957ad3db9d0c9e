/** Money that a shop has paid for its devices. */
export interface deviceRecharge {
  order_no: string
  amount: number | string
  /** Unix seconds. */
  created_at: number
}
