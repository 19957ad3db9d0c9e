/*
 * Prepares the shop for a member page and builds the records of page views and shares. Preparation
 * starts the tab bar and styles without waiting, then settles the login, then goes on to the
 * WeChat and system steps. The methods call one another through fn.Tools, so a replaced tool takes
 * effect here too. The store carries the tab bar and the member, storage carries the token and the
 * recommender marks, and a flag private to each created set lets one login check go unawaited.
 */
import { isEmpty } from '@/libs/utils'
import { services } from '@/runtime/services'
import { topPage } from '@/runtime/stack'
import { designTemplateType, type tabbarBaseConfig } from '@/types/design'
import { envConfig } from '../../envConfig'
import type { MemberFacade } from '../../facade'
import { briefly } from '../../patience'
import { storage } from '../../storage'
import { $store } from '../../store'
import { sameLogin, storedToken } from '../../token'

/** The page-view record. */
export interface sensorsEvent {
  distinctId?: string
  userId: string
  /**
   * Starts as 'pageView'. The page's update may rename it, and a share gets 'Share' appended.
   */
  event: string
  currentPage: { title: string; url: string; urlPath: string }
  shareAttr: { shareUserId: unknown; urlPath: string }
  custom: Record<string, unknown>
  /**
   * Present only when the options carry a store id that is not empty.
   */
  storeId?: string | number
  [field: string]: unknown
}

export interface sensorsOptions {
  sensorsType: 'page' | 'share'
  /** The page's own say on its record. */
  update(record: { data: sensorsEvent; sensorsType: 'page' | 'share' }): sensorsEvent | Promise<sensorsEvent>
  storeId?: string | number
}

export interface ShopInitTools {
  /** Brings a member page to a working state, on every show. */
  initConfigApp(options?: { isInit?: boolean }): Promise<void>
  /**
   * The login is settled before the WeChat and system steps run. The tab bar and styles load
   * alongside and may still be on their way when this resolves.
   */
  initConfigShopApp(options?: { isInit?: boolean }): Promise<void>
  /** Finds out who is logged in. Without an answer the member stays, though nothing may be known of them. */
  initMember(isInit?: boolean): Promise<void>
  /**
   * True says only that the call is over, not that a tenant's design was found.
   */
  initConfigTabbar(): Promise<true>
  getSensorsData(options: sensorsOptions): Promise<sensorsEvent>
  initSensorsData(options: sensorsOptions): Promise<void>
}

/**
 * Builds one entry of the bar. For 'home' the icons end in '-home.png' and '-home-in.png', and the
 * link leads to '/pages/home/index'. The link is JSON text rather than an object, so whoever reads
 * linkPath has to parse it.
 */
const tabItem = (text: string, page: string) => {
  const icon = `${envConfig.staticImageHost}/static/images/default-icon-shop-${page}`
  return {
    iconPath: `${icon}.png`,
    selectedIconPath: `${icon}-in.png`,
    text,
    linkPath: JSON.stringify({ path: `/pages/${page}/index`, type: 'switchTab', name: text, query: {} }),
  }
}

/** Shows until the tenant's own tab bar has arrived, and for good where there is none. */
const builtInTabbar = (): tabbarBaseConfig => ({
  height: 50,
  iconSize: 20,
  iconDirection: 'top',
  backgroundColor: 'rgba(255,255,255,0.97)',
  borderTopColor: 'rgba(0, 0, 0, 0.02)',
  borderTopWidth: 0.5,
  isShowType: 0,
  dividerColor: '#FFFFFF',
  dividerImg: '',
  dividerWidth: 0,
  dividerHeight: 0,
  textHeight: 20,
  boxPaddingTop: 0,
  boxPaddingBottom: 0,
  boxPaddingLeft: 0,
  boxPaddingRight: 0,
  itemMarginTop: 0,
  itemMarginBottom: 0,
  itemMarginLeft: 0,
  itemMarginRight: 0,
  textPaddingTop: 0,
  textPaddingBottom: 0,
  textPaddingLeft: 0,
  textPaddingRight: 0,
  iconMarginTop: 0,
  iconMarginBottom: 0,
  iconMarginLeft: 0,
  iconMarginRight: 0,
  fontWeight: 'normal',
  fontColor: '#999999',
  bgColor: 'rgba(255,255,255,0)',
  fontSize: 10,
  selectedFontWeight: 'bold',
  selectedFontColor: '#333',
  selectedBgColor: 'rgba(255,255,255,0)',
  selectedFontSize: 10,
  list: [tabItem('首页', 'home'), tabItem('分类', 'classify'), tabItem('购物车', 'cart'), tabItem('我的', 'mine')],
})

export function createShopInitTools(fn: MemberFacade): ShopInitTools {
  /** The launch page has just had the login confirmed. */
  let isFresh = false

  // Asks the platform about the stored token and, on a refusal, drops the token and clears the
  // member. It runs to its end even when initMember no longer waits for it.
  async function checkLogin(isInit?: boolean) {
    // Taken before the request, so that it can tell afterwards whether the stored login is still
    // the one that was asked about.
    const isSame = sameLogin()
    const isMember = await fn.Tools.verifyToken(isInit)
    // The member may have logged in while the old token was being refused.
    if (isMember || !isSame()) return
    storage.remove('token')
    fn.Tools.setUserInfo()
  }

  return {
    async initConfigApp(options) {
      const isInit = Boolean(options?.isInit)
      // Must come before the second step: the tab bar started there gives up at once when the
      // store has no platform configuration.
      await fn.Tools.initConfigShop(isInit)
      await fn.Tools.initConfigShopApp({ isInit })
    },

    async initConfigShopApp(options) {
      // Not awaited, so a slow design does not hold up the login. The built-in bar is set within
      // this very call if none is there yet.
      fn.Tools.initConfigTabbar()
      fn.Tools.initStyleProperty()
      await fn.Tools.initMember(Boolean(options?.isInit))
      await fn.Tools.wxwebJSSDKConfig()
      await fn.Tools.initSystemInfo()
    },

    async initMember(isInit) {
      // An init call never takes the shortcut, even straight after a confirmed login.
      const isConfirmed = isFresh && !isInit
      // Used up before the first wait, so one confirmation spares just one later call the waiting.
      isFresh = false
      // Limits how long the page waits, not the check itself, which may still end the login later.
      const check = briefly('login', checkLogin(isInit))
      // Home asks again, but has no need to wait for the same answer.
      if (isConfirmed) return
      await check
      // Set only when the launch page is on top and the member's code is known. The next call
      // without isInit then starts its check but returns straight away.
      isFresh = topPage()?.route === 'pages/index/index' && Boolean($store.get_userInfo?.memberCode)
      // A stored token without a member may mean that the answer is late or failed. The empty
      // object keeps the member logged in, whereas null would read as nobody.
      if (storedToken() && !$store.get_userInfo) $store.set_userInfo({})
    },

    async initConfigTabbar() {
      // The platform's configuration tells where the tenant's designs lie. Without it the built-in bar would stay.
      if ($store.get_tabbarBaseConfig || !$store.get_platformConfig) return true

      // Set before the request, so there is a bar to draw meanwhile. It also makes a second call
      // return early, which keeps the design from being fetched twice.
      $store.set_tabbarBaseConfig(builtInTabbar())
      const template = await fn.Tools.getDesignTemplate<tabbarBaseConfig>({ type: designTemplateType.tabbar })
      // The answer may be plain false as well as a failed one. Both end as null, and the built-in
      // bar stays.
      const own = template !== false && template._ok ? template.templateContext : null
      // A bar without items would leave the member on the page where they are.
      if (Array.isArray(own?.list)) $store.set_tabbarBaseConfig(own)
      return true
    },

    async getSensorsData({ sensorsType, update, storeId }) {
      const { current, from } = fn.Tools.getHistoryPageLog()
      const userId = fn.Tools.getMyMemberCode() ?? ''
      // Both are asked at the same time. Missing system information merely leaves the device
      // fields undefined, while a failing network type would reject the whole record.
      const [system, networkType] = await Promise.all([
        services.getSystemInfo().catch(() => undefined),
        fn.Tools.getNetworkType(),
      ])
      // The defaults keep the word "undefined" out of the address: a page with only the path '/b'
      // gives '/b'.
      const address = ({ origin = '', path = '' }) => origin + path
      const data: sensorsEvent = {
        distinctId: system?.deviceId,
        userId,
        appVersion: '1.0.0',
        appName: 'QUELD_APP_SHOP',
        platformId: fn.Tools.getSid(),
        channelType: fn.Tools.getChannelType(),
        device: {
          model: system?.model,
          os: system?.platform,
          osVersion: system?.system,
          windowWidth: system?.windowWidth,
          windowHeight: system?.windowHeight,
          pixelRatio: system?.pixelRatio,
          screenWidth: system?.screenWidth,
          screenHeight: system?.screenHeight,
          brand: system?.brand,
          deviceId: system?.deviceId,
          networkType,
          SDKVersion: system?.SDKVersion,
          fontSizeSetting: system?.fontSizeSetting,
          language: system?.language,
          version: system?.version,
        },
        sdk: { sdkType: 'QUELD_APP', sdkVersion: '1.0', sdkMode: 0 },
        event: 'pageView',
        isFirstDay: fn.Tools.isFirstDay(),
        eventTime: Date.now(),
        currentPage: { title: current.title ?? '', url: address(current), urlPath: current.path ?? '' },
        fromPage: {
          referrer: address(from),
          referrerHost: from.origin ?? '',
          referrerTitle: from.title ?? '',
          referrerPath: from.path ?? '',
        },
        shareAttr: { shareUserId: '', urlPath: '' },
        custom: {},
        browserUserAgent: '',
        ...(!isEmpty(storeId) && { storeId }),
      }

      const recommender = storage.get('recomMemberCode')
      // No previous path means this is the first page. The mark must also be set and a code
      // stored, otherwise the record names nobody and the mark stays for a later call.
      if (!from.path && storage.get('recomInApp') && !isEmpty(recommender)) {
        data.shareAttr = { shareUserId: recommender, urlPath: data.currentPage.urlPath }
        // The recommender travels in the client's own header.
        if (userId) fn.Http.post({ url: 'mall-portal-api/api/member/info/establish' })
        // Only the mark goes. The recommender's code stays in storage, and without the mark the
        // next record no longer reports it.
        storage.remove('recomInApp')
      }

      // What update returns is what counts, so a page that builds a new object has to carry over
      // the fields it wants kept.
      const record = await update({ data, sensorsType })
      // Comes after update, so the ending lands on the page's own name: 'pageGoods' becomes
      // 'pageGoodsShare'. It changes the returned object itself, so update should not hand out one
      // it uses again.
      if (sensorsType === 'share') record.event += 'Share'
      return record
    },

    async initSensorsData(options) {
      await fn.Http.post({
        url: 'mall-portal-api/api/lbs/sensors',
        data: await fn.Tools.getSensorsData(options),
        isToken: false,
        isErrorAlert: false,
        isErrorHandle: false,
      })
    },
  }
}
