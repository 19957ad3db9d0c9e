import { reactive } from 'vue'
import type { tabbarBaseConfig } from '@/types/design'
import type { userInfo } from '@/types/member'
import type { platformConfig, platformStoreConfig } from '@/types/platform'
import type { w_storeInfoStorage } from '@/types/store'
import type { systemInfo } from './tools/global/init'
import type { pageLogEntry } from './tools/shop/get'

/** What outlives a single page. Nothing here is kept over a restart. */
export interface State {
  test: number
  /** The tab bar that the app draws. */
  tabbarBaseConfig: tabbarBaseConfig | null
  platformConfig: platformConfig | null
  platformStoreConfig: platformStoreConfig | null
  systemInfo: systemInfo | null
  domainConfig: null
  /** Style properties that every page's root carries. */
  styleProperty: string
  pageScrollData: object
  invoiceInfo: null
  /** Null while nobody is logged in. Empty for a member of whom nothing is known, since the platform keeps silent. */
  userInfo: userInfo | null
  /** Contact of a self-pick-up order. */
  selfDeliveryContact: { name: string; mobile: string }
  isWxappGetUserProfile: boolean
  /** The login prompt of the app frame is open. */
  isLoginBox: boolean
  wxwebJSSDKConfigState: null
  historyPageLog: pageLogEntry[]
  /** The merchant's own store. */
  w_storeInfoStorage: w_storeInfoStorage | null
  w_storeAuthorPhoneLoginBoxVisible: boolean
  /** The newcomer reward was already looked up in this run. */
  newcomerRewardShow: boolean
  pretendChannelTypeH5: boolean
  forceBindMobile: boolean
}

const startState = (): State => ({
  test: 0,
  tabbarBaseConfig: null,
  platformConfig: null,
  platformStoreConfig: null,
  systemInfo: null,
  domainConfig: null,
  styleProperty: '',
  pageScrollData: { scrollTop: 0, direction: 'down', thresholdStatus: false, thresholdScale: 0, threshold: 0 },
  invoiceInfo: null,
  userInfo: null,
  selfDeliveryContact: { name: '', mobile: '' },
  isWxappGetUserProfile: false,
  isLoginBox: false,
  wxwebJSSDKConfigState: null,
  historyPageLog: [],
  w_storeInfoStorage: null,
  w_storeAuthorPhoneLoginBoxVisible: false,
  newcomerRewardShow: false,
  pretendChannelTypeH5: false,
  forceBindMobile: false,
})

type Field = keyof State
type Mutations = { [F in Field as `SET_${F}`]: (value: State[F]) => void }
type Actions = { [F in Field as `set_${F}`]: (value: State[F]) => void }
type Getters = { readonly [F in Field as `get_${F}`]: State[F] }

/** Write through `set_userInfo(member)`, read through `get_userInfo`. The records are shared, not copied. */
export type Store = Mutations & Actions & Getters

function createStore(): Store {
  const state = reactive(startState()) as Record<string, unknown>
  const store = {} as Record<string, unknown>
  for (const field of Object.keys(state)) {
    const mutate = (value: unknown) => {
      state[field] = value
    }
    store[`SET_${field}`] = mutate
    store[`set_${field}`] = (value: unknown) => mutate(value)
    Object.defineProperty(store, `get_${field}`, { get: () => state[field], enumerable: true })
  }
  return store as unknown as Store
}

export const $store = createStore()
