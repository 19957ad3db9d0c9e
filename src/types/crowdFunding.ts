/** A movement of the herbs that a member keeps. */
export interface warehouseEntry {
  type_name: string
  /** Unix seconds. */
  created_at: number
  /** 1: came in. Anything else: went out. */
  status: number
  amount: number | string
}
