import type { Flag } from './member'

export interface memberCart {
  productLst: cartProduct[]
  /** What can no longer be bought. */
  invalidProductLst: cartProduct[]
  /** What the chosen lines come to. */
  productAmount: number | string
}

/** One variant of a goods. */
export interface cartProduct {
  productId: number
  productSkuId: number
  productName: string
  albumUrl: string
  /** 2: `spData` names the option. */
  specsType: number
  /** A `spData` as JSON text. */
  spData: string
  /** Of all its pieces. */
  specTotalAmount: number | string
  buyNum: number
  isSelected: Flag
}
