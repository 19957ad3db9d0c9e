/** What the mall sells for less for a while. */
export interface discountRewardActivity {
  id: number
  name: string
  desc?: string
  thumb?: string
  /** Unix seconds. */
  start_time: number
  end_time: number
}

export interface discountRewardGoods {
  id: number
  productId: number
  productName: string
  albumUrl: string
  activityPrice: number | string
  salePrice?: number | string
  costPrice?: number | string
}

/** How often a member may still buy at an activity's price. */
export interface discountRewardPower {
  id: number
  activity_id: number
  activity?: discountRewardActivity
  number?: number
  usable?: number
}
