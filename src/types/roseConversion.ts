/** A goods of the rose programme's lists. */
export interface roseConversionGoods {
  id: number
  product: { productId: number; productName: string; albumUrl: string; activityPrice: number | string }
  /** How much of the asset one exchange costs. */
  conversion_num?: number | string
  integral?: { name?: string }
}
