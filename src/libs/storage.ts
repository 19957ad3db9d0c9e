import { createStorage, type Storage } from '@/runtime/storage'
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

/** Something that was sent and must not happen twice. */
export interface sending {
  /** Names it, and who has sent it. */
  key: string
  /** When, in ms. Tells it from others of the same name. */
  at: number
  /** Stands for `at` once the clock was set back. */
  since?: number
  /** The order that it has become. Empty while no answer has told. */
  orderNo: string
  /** No answer will come any more. */
  isOver?: boolean
}

/** A campaign on its way to the form that makes another one like it. */
type CampaignCopies = Record<`store-${CampaignName}-copy-data`, storeActivity>

/** What the phone keeps, whoever holds it, with what each key carries. A missing key reads as "". */
interface PhoneKeys {
  /** The login answer as JSON text; its presence is what the app takes for a login. */
  token: string
  /** Whose login it is. `login` is its `markOf`: under another one nobody is known yet. */
  tokenOwner: { memberCode: string; login: string }
  /** The recommender's member code, exactly as it was found. */
  recomMemberCode: unknown
  /** A recommender arrived and is not yet reported. */
  recomInApp: true
  /** The page to return to after a login: its route with query. */
  historyRedirectInfo: string
  /** Code of the member who was sent away from there: for another one it isn't meant. */
  historyRedirectMember: string
  /** What the WeChat web authorisation is for. */
  wxwebAuthType: 'login' | 'auth'
  /** Until when its return is waited for, in ms. */
  wxwebAuthEnd: number
  /** Developer's overrides of the service domains. */
  apiDomainConfig: domainOverrides
  /** The service-domain table as the start completed it. */
  domainConfigOptions: Record<string, domainEntry>
  /** Developer's switch of the console output. */
  configState: boolean
  /** What must not happen twice, of all members: a login may end before the answer comes. */
  sent: sending[]
  /** The remembered login, enciphered. */
  _pS_vf_fData: { s: string; m: string; p: string | null }
  isFirstDay: { value: 0 | 1; time: number }
  /** Where the phone is. */
  cacheLocation: cacheLocation
  /** Ids of the newcomer rewards that guests have seen here. */
  newcomerRewardVisitActivityLog: number[]
  /** A payment on its way to an outside checkout, whose pages know it by these names, and what is known of it afterwards. */
  alipayConfig: paidOutside & { outTrade?: string }
  alipayConfigReturn: paidOutside
  digitalPayConfig: paidOutside & { outTrade?: { payInfo?: string } }
  digitalPayConfigReturn: paidOutside
}

/**
 * What belongs to the member who is logged in: they find it again after a logout, and nobody else on the same phone does.
 * What a guest leaves here stays the guests'.
 */
interface MemberKeys extends CampaignCopies {
  /** Custom forms that were sent, for the applications that they belong to. */
  customFormSubmitState: Record<string, { time: number; submitId: unknown }>
  /** The video that goes with a short video or a post on its way to publication. */
  shortVideoReleaseRelatedVideoData: chosenVideo
  /** The goods that goes with it. */
  shortVideoReleaseRelatedGoodsItem: relatedGoodsItem
  /** The same of a material post. */
  friendsMaterialReleaseRelatedGoodsItem: relatedGoodsItem
  /** When they have last changed something, in ms. What was read before that is read again. */
  changedAt: number
  /** A top-up that may have been paid, good until `time`, in ms. */
  openTopUp: { orderNo: string; amount: string; time: number }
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
  /** An application for a local store that isn't approved yet. */
  formBase: savedStoreForm
}

export type StoredKeys = PhoneKeys & MemberKeys

const ofPhone: Record<keyof PhoneKeys, true> = {
  token: true,
  tokenOwner: true,
  recomMemberCode: true,
  recomInApp: true,
  historyRedirectInfo: true,
  historyRedirectMember: true,
  wxwebAuthType: true,
  wxwebAuthEnd: true,
  apiDomainConfig: true,
  domainConfigOptions: true,
  configState: true,
  sent: true,
  _pS_vf_fData: true,
  isFirstDay: true,
  cacheLocation: true,
  newcomerRewardVisitActivityLog: true,
  alipayConfig: true,
  alipayConfigReturn: true,
  digitalPayConfig: true,
  digitalPayConfigReturn: true,
}

const device = createStorage<StoredKeys>()

/** Tells a login from others, but gives nothing of it away. */
function markOf(token: string) {
  let mark = 0
  for (const letter of token) mark = (mark * 31 + letter.charCodeAt(0)) | 0
  return `?${mark}`
}

/** Code of the member whose the login on the phone is, also while the platform has yet to confirm it. */
export function tokenOwner() {
  const owner = device.get('tokenOwner')
  return owner && owner.login === markOf(device.get('token')) ? owner.memberCode : ''
}

/**
 * The names that a key can have on the device, the one to write under last. A member's things carry their code; until the
 * platform has told it, the mark of the login.
 */
function namesOf<Key extends keyof StoredKeys>(key: Key): Key[] {
  const token = key in ofPhone ? '' : device.get('token')
  if (!token) return [key]
  const owner = tokenOwner()
  return [markOf(token), ...(owner ? [owner] : [])].map(mark => `${key}${mark}` as Key)
}

export const storage: Storage<StoredKeys> = {
  ...device,

  get(key) {
    const values = namesOf(key).map(name => device.get(name))
    return values.find(value => value !== '') ?? ''
  },

  set(key, value) {
    const names = namesOf(key)
    const name = names.pop() as typeof key
    for (const other of names) device.remove(other)
    return device.set(name, value)
  },

  remove(key) {
    for (const name of namesOf(key)) device.remove(name)
  },
}

/** The platform has told whose the present login is. */
export const setTokenOwner = (memberCode: string) =>
  device.set('tokenOwner', { memberCode, login: markOf(device.get('token')) })
