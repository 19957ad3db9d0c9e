import { createStorage } from '@/runtime/storage'
import type { CampaignName, storeActivity } from '@/types/campaign'
import type { invoice, preOrderUpdate } from '@/types/checkout'
import type { relatedGoodsItem } from '@/types/content'
import type { savedStoreForm } from '@/types/localStore'
import type { posterTemplate } from '@/types/poster'
import type { domainEntry, domainOverrides } from './tools/global/domain'
import type { chosenVideo } from './tools/global/media'
import type { cacheLocation } from './tools/shop/address'

interface paidOutside {
  orderNo: string
  orderType: string
}

/** A campaign on its way to the form that makes another one like it. */
type CampaignCopies = Record<`store-${CampaignName}-copy-data`, storeActivity>

/** Every key that the app keeps on the device, with what it carries. A missing key reads as "". */
export interface StoredKeys extends CampaignCopies {
  /** The login answer as JSON text; its presence is what the app takes for a login. */
  token: string
  /** The recommender's member code, exactly as it was found. */
  recomMemberCode: unknown
  /** A recommender arrived and is not yet reported. */
  recomInApp: true
  /** The page to return to after a login: its route with query. */
  historyRedirectInfo: string
  /** What the WeChat web authorisation is for. */
  wxwebAuthType: 'login' | 'auth'
  /** Developer's overrides of the service domains. */
  apiDomainConfig: domainOverrides
  /** The service-domain table as the start completed it. */
  domainConfigOptions: Record<string, domainEntry>
  /** Developer's switch of the console output. */
  configState: boolean
  /** The remembered login, enciphered. */
  _pS_vf_fData: { s: string; m: string; p: string | null }
  customFormSubmitState: Record<string, { time: number; submitId: unknown }>
  isFirstDay: { value: 0 | 1; time: number }
  cacheLocation: cacheLocation
  /** The video that goes with a short video or a post on its way to publication. */
  shortVideoReleaseRelatedVideoData: chosenVideo
  /** The goods that goes with it. */
  shortVideoReleaseRelatedGoodsItem: relatedGoodsItem
  /** The same of a material post. */
  friendsMaterialReleaseRelatedGoodsItem: relatedGoodsItem
  /** When an order has last changed, in ms: order lists that are older load anew when they show. */
  orderUpdateList: number
  /** What was sent to become an order, and its order: "" while no answer has told whether there is one. */
  sentOrders: { key: string; orderNo: string }[]
  /** A top-up that may have been paid, good until `time`, in ms. */
  openTopUp: { orderNo: string; amount: string; time: number }
  /** A payment on its way to an outside checkout, and what is known of it when the member is back. */
  alipayConfig: paidOutside & { outTrade?: string }
  alipayConfigReturn: paidOutside
  digitalPayConfig: paidOutside & { outTrade?: { payInfo?: string } }
  digitalPayConfigReturn: paidOutside
  /** What changes a pre-order, on its way to the page where the member chooses. */
  orderAddressInfoUpdateModel: preOrderUpdate
  orderSelfAddressInfoUpdateModel: preOrderUpdate
  orderInvoiceInfoUpdateModel: preOrderUpdate
  /** The invoice as it is so far. */
  orderInvoiceInfo: invoice | null
  /** Who collects orders. Kept for the next one. */
  selfDeliveryContact: { name: string; mobile: string }
  /** Notes to orders that are not placed yet, each good until `time`, in ms. */
  confirmNote: Record<string, { value: string; time: number }>
  /** Ids of the newcomer rewards that this device has shown. */
  newcomerRewardVisitActivityLog: number[]
  /** Id of a quiz attempt of which the member doesn't know yet what became. */
  quizAttempt: number | string
  /** Id of the merchant's store. */
  w_store_id: string | number
  /** Items on their way to the rich-content editor, as JSON text. */
  'store-created-form-rich-text': string
  /** A filled poster on its way to the page that saves it, with what to write beside it. */
  'store-market-save-time-line-poster-data': {
    timeLinePosterConfig: posterTemplate
    shareCopywritOptions: { text: string }[]
  }
  /** The merchant's latest goods poster, for the page that shows it, and one on its way back to the editor. */
  'w-store-goods-poster-edit-save-data': posterTemplate
  'w-store-goods-poster-edit-data': posterTemplate
  /** Programmes whose introduction the merchant has closed. */
  about: string[]
  /** An application for a local store that isn't approved yet; also under the key with its member's code. */
  formBase: savedStoreForm
  [memberForm: `formBase${string}`]: savedStoreForm
}

export const storage = createStorage<StoredKeys>()
