import { services } from '@/runtime/services'
import { showAnew, topPage } from '@/runtime/stack'
import type { linkRecord } from '@/types/link'
import { events } from '../../events'
import type { MemberFacade } from '../../facade'
import { onFirstUse } from '../../firstUse'
import { isInUse } from '../../pageWork'
import { storage } from '../../storage'
import { $store } from '../../store'
import { sameLogin } from '../../token'

export interface authPrompt {
  content?: string
  confirm?: () => void
  cancel?: () => void
}

export interface ShopLoginTools {
  authIdCard(options?: authPrompt): void
  toAuthIdCard(): void
  authIdCardPhoto(options?: authPrompt): void
  toAuthIdCardPhoto(): void
  /** Stores a login's answer, as JSON text, and reads the member. */
  setToken(text: string): Promise<void>
  /** Opens the login page that fits. */
  jumpLogin(options?: { type?: linkRecord['type'] }): void
  /** Asks a logged-in member to authorise WeChat. */
  jumpAuth(): void
  /** Forced: the login page. Else the prompt over the page. */
  showLoginBox(options?: { isForce?: boolean }): void
  login_wxweb(type?: 'login' | 'auth'): Promise<void>
  login_appwx(): Promise<void>
  login_auth_wxapp(): Promise<void>
  /** Never answers when the runtime has no code, which the member is told. */
  getCode_wxapp(): Promise<string>
  login_iphone(options?: { type?: linkRecord['type'] }): void
  logoutLogin(): Promise<void>
  /** Whoever logs in or out in another window of the browser does so here too. */
  followOtherWindows(): void
  cancelAccount(): Promise<void>
}

const loginPages = {
  H5: '/packSub/login/index',
  JSAPI: '/packSub/login-wxweb/index',
  MINIAPP: '/packSub/login-wxapp/index',
} as const

const bindPage = '/packSub/authorBindWechat/index'
const idCardPage = '/packSub/authIdCard/index'

export function createShopLoginTools(fn: MemberFacade): ShopLoginTools {
  const isOn = (...pages: string[]) => pages.includes(fn.Tools.getCurrentPageParams().path)

  let isFetching = false

  /** Nothing for a further tap while the code of the first one is on its way. */
  async function flows() {
    if (isFetching) return undefined

    isFetching = true
    const code = await onFirstUse(() => import('./loginFlows'), topPage())
    isFetching = false
    return code?.createLoginFlows(fn)
  }

  async function prompt(content: string, open: () => void, given: authPrompt = {}) {
    const { confirm, cancel } = await fn.Tools.showModal({
      title: '提示',
      content: given.content || content,
      confirmText: '前往',
      cancelText: '再看看',
    })
    if (confirm) {
      given.confirm?.()
      open()
    } else if (cancel) given.cancel?.()
  }

  async function askForWechat(authorise: () => Promise<void>) {
    const { confirm, cancel } = await fn.Tools.showModal({
      title: '提示',
      content: '为了提供更好的服务需要授权您的微信昵称、头像等',
      confirmText: '前往授权',
      cancelText: '退出登录',
    })
    if (cancel) return fn.Tools.logoutLogin()
    if (!confirm) return

    fn.Tools.setHistoryRedirectInfo()
    return authorise()
  }

  return {
    authIdCard: given => prompt('此操作需要实名认证', fn.Tools.toAuthIdCard, given),
    toAuthIdCard: () => fn.Tools.toLink({ path: idCardPage }),
    authIdCardPhoto: given => prompt('此操作需要完善实名认证', fn.Tools.toAuthIdCardPhoto, given),
    toAuthIdCardPhoto: () => fn.Tools.toLink({ path: idCardPage, query: { isPhoto: 1 } }),

    async setToken(text) {
      storage.set('token', text)
      // An authorisation that was left unfinished is over.
      storage.remove('wxwebAuthType')
      const isSame = sameLogin()
      const member = await fn.Tools.getMemberInfo()
      if (!isSame()) return
      await fn.Tools.setUserInfo(member)
      if (!member) $store.set_userInfo({})
    },

    jumpLogin({ type } = {}) {
      $store.set_isLoginBox(false)
      // A refusal may arrive while the member is already logging in: their half-filled form stays.
      if (isOn(...Object.values(loginPages))) return

      const channel = fn.Tools.getChannelType()
      // WeChat's login leaves the app, and no page outlives that.
      const isKept = (type === 'navigate' || isInUse(topPage())) && channel !== 'JSAPI'
      // What an earlier login was to lead back to is over.
      if (isKept) storage.remove('historyRedirectInfo')
      else fn.Tools.setHistoryRedirectInfo()

      const isByMobile = String(fn.Tools.getShopInfo('registerMode')) === '2'
      const page = isByMobile || channel === 'IOS' || channel === 'ANDROID' ? 'H5' : channel
      fn.Tools.toLink({ path: loginPages[page], type: isKept ? 'navigate' : type || 'redirectTo' })
    },

    jumpAuth() {
      const channel = fn.Tools.getChannelType()
      if (channel === 'H5') console.log('jumpAuth', channel)
      else if (channel === 'JSAPI') askForWechat(() => fn.Tools.login_wxweb('auth'))
      else if (channel === 'MINIAPP') askForWechat(fn.Tools.login_auth_wxapp)
      // The page's own show asks for the authorisation again.
      else if (!isOn(bindPage)) fn.Tools.toLink({ path: bindPage, type: 'reLaunch' })
    },

    showLoginBox({ isForce } = {}) {
      if (isForce) fn.Tools.jumpLogin()
      else $store.set_isLoginBox(true)
    },

    login_wxweb: async type => (await flows())?.login_wxweb(type),
    login_appwx: async () => (await flows())?.login_appwx(),
    login_auth_wxapp: async () => (await flows())?.login_auth_wxapp(),
    getCode_wxapp: () =>
      services.getLoginCode().catch(() => {
        fn.Tools.showToast({ title: '当前设备不支持微信登录' })
        return new Promise<never>(() => {})
      }),
    login_iphone: ({ type } = {}) => fn.Tools.toLink({ path: loginPages.H5, type: type || 'redirectTo' }),

    async logoutLogin() {
      await fn.Tools.setUserInfo()
      storage.remove('tokenOwner')
      storage.remove('token')
      storage.remove('recomMemberCode')
      fn.Tools.toLink({ path: '/pages/mine/index', type: 'reLaunch' })
    },

    followOtherWindows() {
      storage.onOtherWindow('token', async () => {
        // A login that only lapses leaves its owner known, and what they are filling in.
        const isLapsed = storage.get('tokenOwner') && isInUse(topPage())
        if (!storage.get('token') && !isLapsed) return location.reload()
        // The show reads the member whom the new token belongs to.
        await fn.Tools.setUserInfo()
        events.emit('onRefreshPage')
        showAnew()
      })
    },

    cancelAccount: async () => (await flows())?.cancelAccount(),
  }
}
