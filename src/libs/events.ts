import { createEventBus } from '@/runtime/events'
import type { contentCard } from '@/types/content'
import type { orderEvent } from '@/types/order'
import type { storeOrder } from '@/types/storeOrder'
import type { scrollBase } from './mixins/pageScroll'
import type { chosenVideo, cutImageResult } from './tools/global/media'

/** Every app-wide event, with what it carries. */
export interface AppEvents {
  /** A page reached its bottom; `keyData` tells which one. */
  changeEmitReachBottom: { status: true; keyData: scrollBase | undefined }
  /** Merchant pages load anew. */
  onRefreshPage: undefined
  /** A short video of a feed is about to open. */
  add: contentCard
  /** The video page hands back what the member chose. */
  changeChooseVideo: chosenVideo
  /** The cropping page hands back its picture. */
  changeCutImage: cutImageResult
  /** What the member holds in the planting programme has changed. */
  updateCrowdFundingAccount: undefined
  /** The rich-content editor hands back its items, as JSON text. */
  createdFormRichTextData: string
  /** An order of the member's at a store has changed. Nothing is carried after a payment. */
  w_storeUpdateMemberOrder: { orderItem: storeOrder; eventItem: orderEvent } | null
  /** The merchant has changed an order of the store's. */
  w_storeUpdateManageOrder: { orderItem: object; eventItem: object }
}

export const events = createEventBus<AppEvents>()
