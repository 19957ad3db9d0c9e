import { countNumber_div, countNumber_mul, isEmpty, isSystem, urlEncode } from '@/libs/utils'
import type { Page } from '@/runtime/page'
import { routeText } from '@/runtime/route'
import { services } from '@/runtime/services'
import { topPage } from '@/runtime/stack'
import { createStorage } from '@/runtime/storage'
import type { userInfo } from '@/types/member'
import type { platformConfig } from '@/types/platform'
import type { posterOption, posterTemplate } from '@/types/poster'
import { envConfig } from '../../envConfig'
import { $vFN, type Side } from '../../facade'
import { type Reader, reader } from '../../reader'
import { setTokenOwner } from '../../storage'
import { $store } from '../../store'
import { filledFields } from '../../utils/filledFields'
import { type Entry, isOn } from '../../utils/values'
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
  /** Drawn as it is. Without it `config` is filled with the values of `option` first. */
  poster?: posterTemplate
  config?: posterTemplate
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
  page?: Page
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
  getUserInfo: Reader<userInfo, null>
  /** Lays the record's filled fields over the member; nothing logs the member out of the app's state. */
  setUserInfo(member?: userInfo | null): Promise<void>
  getShopInfo: Reader<platformConfig>
  setShopInfo(fields: Partial<platformConfig>): void
  getSystemInfo: Reader<systemInfo>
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
  assetsTransformShow<T extends Entry>(amount: { typeId: number | string; value: T }): T | string
  /** An amount as the server takes it. */
  assetsTransformInput<T extends Entry>(amount: { typeId: number | string; value: T }): T | string
  getNetworkType(): Promise<string>
  getClipboardData(): Promise<string>
  getImageItemInfo(path: string): Promise<{ width: number; height: number; path: string } | null>
  getQrcodeBase64(options: qrcodeOptions, frame: PageFrame): Promise<string | undefined>
  getPosterBase64(options: posterOptions, frame: PageFrame): Promise<string | false | undefined>
  openDigitalKeyboardPopup(options: amountOptions, frame: PageFrame): Promise<amountAnswer>
  /** Throttles SMS codes on this device. */
  getMobileCode(key: string): mobileCode
}

/** SMS codes lie under keys that their pages choose. */
const codes = createStorage<Record<string, { code: string; createTime: number; toTime: number }>>()

function getAppExtConfig() {
  const { config } = envConfig.env.app
  if (!config) console.error('APPEXT参数配置错误！')
  return config ?? { platformId: '', domain_url: '', mobileUrl: '' }
}

function getCurrentPageParams(): currentPageParams {
  const page = topPage()
  const { sid: _, ...query } = page?.query ?? {}
  return { origin: '', query, path: page ? `/${page.route}` : '', info: page }
}

function toDesignCodeCookKey(text?: string) {
  if (!text) return ''

  const [first = '', ...rest] = text.split('{% ')
  const options: { type: 'text' | 'key'; value: string }[] = [{ type: 'text', value: first }]
  const keys: string[] = []
  for (const piece of rest) {
    const [key = '', ...after] = piece.split(' %}')
    keys.push(key)
    options.push({ type: 'key', value: key }, { type: 'text', value: after.join(' %}') })
  }
  return { keys, options: options.filter(({ type, value }) => type === 'key' || value) }
}

function getQuery(url: string, name: string) {
  const pairs = url.slice(Math.max(url.indexOf('?'), 0) + 1).split('&')
  const start = `${name}=`.toLowerCase()
  const pair = pairs.find(text => text.toLowerCase().startsWith(start))
  return pair === undefined ? null : unescape(pair.slice(start.length))
}

export function createGetTools(fn: Side): GetTools {
  const getShopInfo = reader(() => $store.get_platformConfig)

  function setShopInfo(fields: Partial<platformConfig>) {
    $store.set_platformConfig(Object.assign($store.get_platformConfig ?? {}, fields) as platformConfig)
  }

  /** Converts an amount of a kind that the platform shows with decimals; any other stays as it is. */
  const convert =
    (count: (value: Entry, unit: Entry) => string) =>
    <T extends Entry>({ typeId, value }: { typeId: number | string; value: T }) => {
      const list = getShopInfo('integralSettingList')
      const setting = Array.isArray(list) && list.findLast(kind => String(kind?.typeId) === String(typeId))
      return setting && isOn(setting.isOpenDecimal) ? count(value, setting.minDeductUnit) : value
    }

  /** Lets a hidden generator of the frame draw, under the loading indicator unless the caller has its own. */
  function draw<T>(isLoad: boolean | undefined, { page }: PageFrame, start: (done: (result?: T) => void) => void) {
    if (isLoad ?? true) fn.Tools.showLoading({ title: '加载中' }, page)
    return new Promise<T | undefined>(resolve => {
      start(result => {
        fn.Tools.hideLoading(page)
        resolve(result)
      })
    })
  }

  return {
    getUserInfo: reader(() => $store.get_userInfo, null),

    async setUserInfo(member) {
      if (!member) {
        $store.set_userInfo(null)
        return
      }
      const stored = $store.get_userInfo ?? {}
      // Another member's login must not inherit the last one's mobile or identity.
      const isAnother =
        stored.memberCode && member.memberCode && String(stored.memberCode) !== String(member.memberCode)
      const merged: userInfo = Object.assign(isAnother ? {} : stored, filledFields(member))
      // Without a loaded configuration this lone field would pass for one, and it would never be loaded.
      if (!isEmpty(merged.registerMode) && getShopInfo()) setShopInfo({ registerMode: merged.registerMode })
      if (merged.memberCode) setTokenOwner(merged.memberCode)
      $store.set_userInfo(merged)
    },

    getShopInfo,
    setShopInfo,
    getSystemInfo: reader(() => $store.get_systemInfo),
    getAppExtConfig,
    getSid: () => String(getAppExtConfig().platformId),

    getSystemType: () => (({ IOS: 'ios', ANDROID: 'android', H5: '' }) as const)[envConfig.channelType],
    getChannelType: () => envConfig.channelType,
    getDeviceType() {
      const device = isSystem()
      return device === 'other' ? undefined : device
    },

    getCurrentPageParams,
    getUrlString() {
      const page = topPage()
      return page ? `/${routeText(page.route, page.query)}` : ''
    },
    getPageHost: () => '',
    getPageOrigin: () => '',
    urlQuery: text =>
      Object.fromEntries(
        text
          .split('&')
          .map(pair => pair.split('='))
          .filter(parts => parts.length === 2),
      ),
    urlEncode: ({ origin = '', path = '', query = {} }) =>
      origin + path + (isEmpty(query) ? '' : `?${urlEncode(query)}`),
    getQuery,
    toDesignCodeCookKey,

    assetsTransformShow: convert(countNumber_div),
    assetsTransformInput: convert(countNumber_mul),

    getNetworkType: () => services.getNetworkType().catch(() => ''),
    getClipboardData: () => services.readText(),
    getImageItemInfo: path => services.getImageInfo(path).catch(() => null),

    async getQrcodeBase64({ isLoad, ...request }, frame) {
      const image = await draw<{ tempFilePath?: string }>(isLoad, frame, callback =>
        frame.tCanvasCreatedQrcode ? frame.tCanvasCreatedQrcode.init({ ...request, width: 500, callback }) : callback(),
      )
      return image?.tempFilePath
    },

    getPosterBase64: ({ isLoad, ...request }, frame) =>
      draw<string | false>(isLoad, frame, callback =>
        frame.tCanvasCreatedPoster ? frame.tCanvasCreatedPoster.init({ ...request, callback }) : callback(),
      ),

    openDigitalKeyboardPopup: (options, frame) =>
      new Promise(resolve => frame.tDigitalKeyboardPopup?.init({ ...options, callback: resolve })),

    getMobileCode(key) {
      const now = Date.now()
      const since = (time: number) => Math.trunc((now - time) / 1000)
      const release = (record: { code: string; createTime: number }) => {
        codes.set(key, { ...record, toTime: now })
        return { state: true, code: record.code, time: 60 }
      }

      const stored = codes.get(key)
      if (!stored || since(stored.createTime) > 300) return release($vFN.Tools.createMobileCode())
      if (since(stored.toTime) > 60) return release(stored)

      const time = 60 - since(stored.toTime)
      fn.Tools.showToast({ title: `请不要重复操作，请${time}秒后重试`, duration: 2000 })
      return { state: false, code: stored.code, time }
    },
  }
}
