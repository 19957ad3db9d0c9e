import type { Page } from '@/runtime/page'
import type { userInfo } from '@/types/member'
import type { platformConfig } from '@/types/platform'
import type { posterContext, posterOption } from '@/types/poster'
import type { Side } from '../../facade'
import type { systemInfo } from './init'

export type ChannelType = 'IOS' | 'ANDROID' | 'H5' | 'JSAPI' | 'MINIAPP'

export interface currentPageParams {
  /** Empty: the app has no web origin of its own. */
  origin: string
  /** Without "sid". */
  query: Record<string, string>
  /** "/" and the route. */
  path: string
  info?: Page
}

export interface qrcodeOptions {
  text: string
  width?: number
  isLoad?: boolean
  scaleRatio?: number
  reType?: 'local' | 'online'
}

export interface posterOptions {
  poster?: posterContext
  config?: posterContext
  option?: posterOption | null
  isLoad?: boolean
  scaleRatio?: number
  reType?: 'local' | 'online'
}

export interface amountOptions {
  title?: string
  value?: number | string
  unit?: string
  precision?: number
  showModel?: string
}

export interface amountAnswer {
  value: number
  valueOld?: number | string
}

/** The frame around a page, which holds the hidden generators. */
export interface PageFrame {
  tCanvasCreatedQrcode?: {
    init(options: qrcodeOptions & { callback(result?: { tempFilePath?: string }): void }): void
  }
  tCanvasCreatedPoster?: {
    init(options: posterOptions & { callback(image?: string | false): void }): void
  }
  tDigitalKeyboardPopup?: {
    init(options: amountOptions & { callback(answer: amountAnswer): void }): void
  }
}

export interface mobileCode {
  /** The code may be sent now. */
  state: boolean
  code: string
  /** Seconds until it may be sent again. */
  time: number
}

export interface GetTools {
  /** The logged-in member, or the value at a path in it. Null while nobody is logged in. */
  getUserInfo(): userInfo | null
  getUserInfo<T = unknown>(path: string): T | null | undefined
  /** Lays the record's filled fields over the member; nothing logs the member out of the app's state. */
  setUserInfo(member?: userInfo | null): Promise<void>
  getShopInfo(): platformConfig | null
  getShopInfo<T = unknown>(path: string): T | undefined
  setShopInfo(fields: Partial<platformConfig>): void
  getSystemInfo(): systemInfo | null
  getSystemInfo<T = unknown>(path: string): T | undefined
  getAppExtConfig(): { platformId: string; domain_url: string; mobileUrl: string }
  /** The platform id. */
  getSid(): string
  getSystemType(): 'ios' | 'android' | ''
  getChannelType(): ChannelType
  getDeviceType(): 'ios' | 'android' | undefined
  getCurrentPageParams(): currentPageParams
  /** "/", the current route and its query; values stand as they are. */
  getUrlString(): string
  getPageHost(): string
  getPageOrigin(): string
  urlQuery(text: string): Record<string, string>
  urlEncode(parts: { origin?: string; path?: string; query?: Record<string, unknown> }): string
  getQuery(url: string, name: string): string | null
  toDesignCodeCookKey(text?: string): { keys: string[]; options: { type: 'text' | 'key'; value: string }[] } | ''
  /** An amount as the member sees it. */
  assetsTransformShow<T>(amount: { typeId: number | string; value: T }): T | string
  /** An amount as the server takes it. */
  assetsTransformInput<T>(amount: { typeId: number | string; value: T }): T | string
  getNetworkType(): Promise<string>
  getClipboardData(): Promise<string>
  getImageItemInfo(path: string): Promise<{ width: number; height: number; path: string } | null>
  getQrcodeBase64(options: qrcodeOptions, frame: PageFrame): Promise<string | undefined>
  getPosterBase64(options: posterOptions, frame: PageFrame): Promise<string | false | undefined>
  openDigitalKeyboardPopup(options: amountOptions, frame: PageFrame): Promise<amountAnswer>
  /** Throttles SMS codes on this device. */
  getMobileCode(key: string): mobileCode
}

export declare function createGetTools(fn: Side): GetTools
