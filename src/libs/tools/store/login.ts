import type { Page } from '@/runtime/page'
import { startPullDownRefresh } from '@/runtime/refresh'
import { services } from '@/runtime/services'
import { topPage } from '@/runtime/stack'
import type { AppPath, linkQuery } from '@/types/link'
import type { token } from '@/types/member'
import type { operateTime, w_storeInfoStorage } from '@/types/store'
import { $vFN, type MerchantFacade } from '../../facade'
import { readJson } from '../../json'
import { storage } from '../../storage'
import { storedToken } from '../../token'
import { cachedStore, cacheStore, storeDrops } from './cache'

/** What a merchant must have before a page works. Both are asked for unless a flag is false. */
export interface storeChecks {
  verifiyLogin?: boolean
  verifiyStore?: boolean
  /** The page that asks; the page on top when absent. No other page is replaced. */
  page?: Page
}

export interface StoreLoginTools {
  /** For `page`, the one on top when absent: no other one gives way to the login page. */
  login(page?: Page): Promise<token | undefined>
  /** Sends the merchant to the page that mends what is missing. */
  verifiyStoreInfo(checks?: storeChecks): boolean
  getStoreData(page?: Page): Promise<w_storeInfoStorage | null>
  clearStoreInfoStorage(): Promise<void>
  getStoreInfoStorageInit(checks?: storeChecks): Promise<w_storeInfoStorage | null>
  getStoreInfoStorage(checks?: storeChecks): Promise<w_storeInfoStorage | null>
  getToken(page?: Page): Promise<token | undefined>
  setToken(text: string): Promise<void>
  getStoreId(): string | number
  setStoreId(storeId: string | number): void
  getCode_wxapp(): Promise<string | undefined>
}

const loginPage = '/store-app/login/index'
const createPage = '/store-app/created/index'

export function createStoreLoginTools(fn: MerchantFacade): StoreLoginTools {
  async function load(isLoginCall: boolean, page?: Page): Promise<w_storeInfoStorage | null> {
    const sent = storage.get('token')
    const drops = storeDrops
    const answer = await fn.Http.post<w_storeInfoStorage>(
      {
        url: 'mall-portal-api/api/member/center/getMemberStore',
        statusMode: 'user',
        isShowLoad: true,
        isLoginCall,
      },
      page,
    )
    if (!answer._ok || !answer.data) return null

    // After a login or logout meanwhile the record may be another member's.
    const now = storage.get('token')
    if (sent && now !== sent) return now ? load(isLoginCall, page) : null
    if (drops !== storeDrops) return cachedStore() ?? load(isLoginCall, page)

    const record = answer.data
    const times = readJson<operateTime[]>(record.store?.operateList)
    if (record.store && Array.isArray(times)) record.store.operateListParse = fn.Tools.toWeekString(times)
    fn.Tools.setStoreId(record.store?.storeId ?? '')
    cacheStore(record)
    return record
  }

  return {
    async login(page = topPage()) {
      const code = await fn.Tools.getCode_wxapp()
      if (!code) {
        // Without a login service the member logs in by hand. Once that page is on top, further calls open no other.
        if (page?.isTop() !== false) $vFN.Tools.jumpLogin()
        return undefined
      }
      const profile = await services.getProfile().catch(() => undefined)
      if (!profile) return undefined

      const answer = await fn.Http.post<token>(
        {
          url: 'mall-portal-api/api/login/getMaSessionInfo',
          data: { code },
          isToken: false,
          isLoginCall: true,
        },
        page,
      )
      if (answer._ok) {
        await fn.Tools.setToken(JSON.stringify(answer.data))
        await fn.Tools.clearStoreInfoStorage()
        await Promise.all([load(true, page), $vFN.Tools.initMember(true)])
        return answer.data
      }
      if (page?.isTop() === false) return undefined
      // Whoever needed the token doesn't wait for the member to read this.
      const content = answer.message ?? answer._failMessage
      fn.Tools.showModal({ title: '提示', content }).then(({ confirm }) => confirm && startPullDownRefresh(page))
      return undefined
    },

    verifiyStoreInfo({ verifiyLogin = true, verifiyStore = true, page = topPage() } = {}) {
      const record = cachedStore()
      const open = (path: AppPath, query?: linkQuery) => {
        if (page && !page.isTop()) return
        if (fn.Tools.getCurrentPageParams().path === path) return
        if (query) fn.Tools.setHistoryRedirectInfo()
        fn.Tools.toLink({ path, query, type: 'redirectTo' })
      }

      if (verifiyLogin && !record?.mobile) open(loginPage, { verifiyStore, verifiyLogin })
      else if (verifiyStore && !record?.store?.storeId) open(createPage)
      else return true
      return false
    },

    getStoreData: page => load(false, page),

    async clearStoreInfoStorage() {
      cacheStore(null)
    },

    async getStoreInfoStorageInit(checks) {
      await fn.Tools.clearStoreInfoStorage()
      return fn.Tools.getStoreInfoStorage(checks)
    },

    async getStoreInfoStorage({ page = topPage(), ...checks } = {}) {
      const record = cachedStore() ?? (await fn.Tools.getStoreData(page))
      return record && fn.Tools.verifiyStoreInfo({ page, ...checks }) ? record : null
    },

    getToken: async page => storedToken() ?? fn.Tools.login(page),

    async setToken(text) {
      storage.set('token', text)
    },

    async getCode_wxapp() {
      try {
        const code = await services.getLoginCode()
        console.log('getCode_wxapp success', { code: '***' })
        return code
      } catch (error) {
        console.log('getCode_wxapp fail', error)
        return undefined
      }
    },

    getStoreId: () => storage.get('w_store_id'),
    setStoreId: storeId => storage.set('w_store_id', storeId),
  }
}
