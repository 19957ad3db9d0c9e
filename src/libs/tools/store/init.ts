import { topPage } from '@/runtime/stack'
import type { platformStoreConfig } from '@/types/platform'
import type { w_storeInfoStorage } from '@/types/store'
import { $vFN, type MerchantFacade } from '../../facade'
import { readJson } from '../../json'
import { briefly } from '../../patience'
import { type Reader, reader } from '../../reader'
import { storage } from '../../storage'
import { $store } from '../../store'
import { isEmpty } from '../../utils'
import type { storeChecks } from './login'

export interface StoreInitTools {
  /** Brings a merchant page to a working state. Answers the store record, or null when a check failed. */
  initConfigApp(options?: storeChecks & { isInit?: boolean }): Promise<w_storeInfoStorage | null>
  initConfigStore(isInit?: boolean): Promise<void>
  initConfigStoreApp(options?: storeChecks): Promise<w_storeInfoStorage | null>
  /** Reports a recommender once. */
  initSensorsData(): Promise<void>
  getStoreInfo: Reader<platformStoreConfig>
}

export function createStoreInitTools(fn: MerchantFacade): StoreInitTools {
  return {
    async initConfigApp(options = {}) {
      const page = topPage()
      const { isInit } = options
      await fn.Tools.initConfigShop(isInit)
      // Member pages, codes to share and uploads ask who the merchant is as a member.
      const isKnown = !isInit && $store.get_userInfo?.memberCode
      const beside = [
        briefly('store settings', fn.Tools.initConfigStore(isInit)),
        isKnown || $vFN.Tools.initMember(isInit),
      ]
      const store = await fn.Tools.initConfigStoreApp({ page, ...options })
      await Promise.all(beside)
      return store
    },

    async initConfigStore(isInit) {
      if (!isInit && $store.get_platformStoreConfig) return

      const answer = await fn.Http.post<platformStoreConfig | null>({
        url: 'mall-portal-api/api/login/getStoreConfig',
        isToken: false,
        statusMode: 'user',
      })
      if (!answer._ok || !answer.data) return

      const { extendInfo } = answer.data
      $store.set_platformStoreConfig({ ...answer.data, extendInfo: extendInfo && readJson(extendInfo) })
    },

    async initConfigStoreApp(options) {
      await fn.Tools.initSystemInfo()
      await briefly('theme', fn.Tools.initStyleProperty())
      return fn.Tools.getStoreInfoStorage({ verifiyLogin: false, verifiyStore: false, ...options })
    },

    async initSensorsData() {
      if (!storage.get('recomInApp') || isEmpty(storage.get('recomMemberCode'))) return

      storage.remove('recomInApp')
      fn.Http.post({ url: 'mall-portal-api/api/member/info/establish' })
    },

    getStoreInfo: reader(() => $store.get_platformStoreConfig),
  }
}
