/** A store's campaign, as the feeds of stores list it. */
export interface storeActivity {
  id: number | string
  storeId?: number | string
  storeName?: string
  storeIcon?: string
  activityType?: number
  activityTitle?: string
  activityCover?: string
  shareCover?: string
  /** Unix seconds. */
  createdTime?: number
  /** Views. */
  pvCount?: number
}
