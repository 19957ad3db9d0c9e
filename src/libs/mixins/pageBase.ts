import { behaviour, type Own } from '@/runtime/behaviour'
import { currentPage, type ShareContent } from '@/runtime/page'
import { stopPullDownRefresh } from '@/runtime/refresh'
import type { userInfo } from '@/types/member'
import { $vFN } from '../facade'
import { $store } from '../store'
import type { shareOverride } from '../tools/global/share'
import type { sensorsEvent } from '../tools/shop/init'
import { cloneLoop, isEmpty } from '../utils'
import { isOn } from '../utils/values'
import { drivePage, type PageCore, pageCore } from './pageCore'

/** The member's page base: what every page of the member app is built on. */
export interface PageBase extends PageCore {
  /** Added to the page-view record. */
  sensorsStoreId: string | number
  pageWxwebJSSDKConfigData: { state?: unknown } | null
  /** The page-view record of this page was sent. */
  isSensors: boolean
  /** The member as the last show saw them. */
  cacheUserInfo: userInfo | null

  wxwebJSSDKConfig(): unknown
  /** The page's own say on its page-view record. */
  updateSensorsData(record: { data: sensorsEvent; sensorsType: 'page' | 'share' }): sensorsEvent | Promise<sensorsEvent>
  /** Builds what is shared; runs at the end of a cycle while a member is logged in. */
  pageShareInitConfig(): unknown
  setPageShare(): Promise<void>
  setSharePageConfig(own?: shareOverride): Promise<ShareContent>
  initSensorsData(): void
  shareSensorsData(): void
  /** Sends a member on who still has to give a mobile, an invitation code or their WeChat. */
  bindMobile(): boolean
}

export function usePageBase(own: Own<PageBase> = {}): PageBase {
  const page = currentPage()
  const sensorsOptions = (sensorsType: 'page' | 'share') => ({
    sensorsType,
    update: self.updateSensorsData,
    storeId: self.sensorsStoreId,
  })

  const self: PageBase = behaviour<PageBase>(
    {
      ...pageCore(page, () => self),
      sensorsStoreId: '',
      pageWxwebJSSDKConfigData: null,
      isSensors: false,
      cacheUserInfo: null,

      wxwebJSSDKConfig() {},
      updateSensorsData: ({ data }) => data,
      async pageShareInitConfig() {
        self.pageShareWxappData = await self.setSharePageConfig()
      },
      async onBeforeInitPromise() {
        if (isEmpty(self.pageWxwebJSSDKConfigData?.state)) await self.wxwebJSSDKConfig()
      },
      async setPageShare() {
        const isMember = self.isUserInfo !== null
        $vFN.Tools.setPageShare(isMember)
        if (isMember) await self.pageShareInitConfig()
      },
      setSharePageConfig: shared => $vFN.Tools.setShareConfig(shared),
      initSensorsData() {
        if (self.isSensors) return

        $vFN.Tools.setHistoryPageLog(self.pageNavigatorTitle)
        $vFN.Tools.initSensorsData(sensorsOptions('page'))
        self.isSensors = true
      },
      shareSensorsData() {
        $vFN.Tools.initSensorsData(sensorsOptions('share'))
      },
      bindMobile() {
        const mode = String($vFN.Tools.getShopInfo('registerMode'))
        const member = $vFN.Tools.getUserInfo()
        if (mode === '1' && (isOn(member?.isBindMobile) || isOn(member?.isOpenInvite))) $vFN.Tools.gotoBindMobile()
        else if (mode === '2' && isOn(member?.isBindWechat)) $vFN.Tools.jumpAuth()
        else return false
        return true
      },
    },
    own,
  )

  const cycles = drivePage(page, self, {
    toRecomMemberCode: query => $vFN.Tools.toRecomMemberCode(query),

    beforeRefresh() {
      self.showPageLoad()
      self.pageWxwebJSSDKConfigData = null
    },

    async cycle(isInit, step) {
      await step($vFN.Tools.initConfigApp({ isInit }))
      // Its failure has told the member and leads away from here.
      if (!$store.get_platformConfig) return

      if (cycles.givesWay()) return

      const isOther = String(self.cacheUserInfo?.memberCode) !== String(self.isUserInfo?.memberCode)
      if (!isEmpty(self.isUserInfo) && (isEmpty(self.cacheUserInfo) || isOther)) cycles.beginAnew()
      self.cacheUserInfo = cloneLoop(self.isUserInfo)
      self.pageShareEnable = isOn($vFN.Tools.getShopInfo('shareSetting.isOpenShare'))

      await cycles.runHooks(step)
      await step(self.setPageShare())
      self.hidePageLoad()
      stopPullDownRefresh(page)
      // The rest is about the page on top. One that was covered meanwhile does it when it shows again.
      if (!page.isTop()) return
      self.initSensorsData()
      self.bindMobile()
    },
  })
  return self
}
