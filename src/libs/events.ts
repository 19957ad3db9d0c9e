import { createEventBus } from '@/runtime/events'
import type { contentCard } from '@/types/content'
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
  /** The rich-content editor hands back its items, as JSON text. */
  createdFormRichTextData: string
}

export const events = createEventBus<AppEvents>()
