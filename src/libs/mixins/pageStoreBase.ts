import { behaviour, type Own } from '@/runtime/behaviour'
import { currentPage } from '@/runtime/page'
import { stopPullDownRefresh } from '@/runtime/refresh'
import { events } from '../events'
import { $oFN } from '../facade'
import { drivePage, type PageCore, pageCore } from './pageCore'

/** The page base of the merchant app and of a store's customers. */
export interface PageStoreBase extends PageCore {
  /** The page needs a merchant with a mobile. */
  pageVerifiyLogin: boolean
  /** The page needs a merchant who has created a store. */
  pageVerifiyStore: boolean
  /** Money, staff and settings: employees are led back. */
  isForOwners: boolean
  /** Builds what is shared; runs at the end of a cycle while sharing is on. */
  pageShareInitConfig(): unknown
  setPageShare(): Promise<void>
}

/** 0 is the founder of a store, 1 a boss, 2 an employee. Without a role nobody is kept out. */
const lastOwner = 1

export function usePageStoreBase(own: Own<PageStoreBase> = {}): PageStoreBase {
  const page = currentPage()
  const self: PageStoreBase = behaviour<PageStoreBase>(
    {
      ...pageCore(page, () => self),
      side: 'merchant',
      pageVerifiyLogin: true,
      pageVerifiyStore: true,
      isForOwners: false,
      async pageShareInitConfig() {
        self.pageShareWxappData = await $oFN.Tools.setShareConfig()
      },
      async setPageShare() {
        $oFN.Tools.setPageShare(self.pageShareEnable)
        if (self.pageShareEnable) await self.pageShareInitConfig()
      },
    },
    own,
  )

  const cycles = drivePage(page, self, {
    toRecomMemberCode: query => $oFN.Tools.toRecomMemberCode(query),

    async cycle(isInit, step) {
      const verifiyStore = self.pageVerifiyStore && !self.isCustomer
      const checks = { verifiyLogin: self.pageVerifiyLogin, verifiyStore }
      const store = await step($oFN.Tools.initConfigApp({ isInit, page, ...checks }))
      if (cycles.givesWay()) return
      if (self.isForOwners && Number(store?.staffType) > lastOwner) {
        $oFN.Tools.goBack({ page })
        return
      }
      if (store) {
        await cycles.runHooks(step)
        await step(self.setPageShare())
      }
      self.hidePageLoad()
      $oFN.Tools.initSensorsData()
      stopPullDownRefresh(page)
    },
  })

  page.on('ready', () => {
    const stop = events.on('onRefreshPage', () => {
      console.log('刷新页面 onRefreshPage')
      cycles.refresh()
    })
    page.onEnd(stop)
  })
  return self
}
