// @vitest-environment happy-dom
import { beforeEach, describe, expect, it, vi } from 'vitest'
import type { MemberFacade } from '../../facade'
import { storage } from '../../storage'
import { $store } from '../../store'
import { aSide } from '../../testing'
import type { ChannelType } from '../global/get'
import { createShopLoginTools } from './login'

/**
 * Each test decides whether the runtime has a login code to give.
 */
const getLoginCode = vi.fn()
window.appServices = { getLoginCode, getProfile: async () => ({ nickName: '', avatarUrl: '' }) }

const post = vi.fn()
const toLink = vi.fn()
const showModal = vi.fn()
const setHistoryRedirectInfo = vi.fn()
const setUserInfo = vi.fn()
const getMemberInfo = vi.fn()
const showToast = vi.fn()
const goFrom = vi.fn()
const goHome = vi.fn()
const windowOpenUrl = vi.fn()
/**
 * These three are read at the moment of the call, so a test can change them although the tools
 * were built long before.
 */
let channel: ChannelType
let path: string
let registerMode: unknown

const fn = aSide<MemberFacade>({ Http: { post } })
/**
 * The tools need fn before the full set of Tools exists. That works because they look up fn.Tools
 * when they are called, by which time the object below has taken its place.
 */
const tools = createShopLoginTools(fn)
const given = { toLink, showModal, setHistoryRedirectInfo, setUserInfo, getMemberInfo, showToast, goFrom, goHome }
// The real login tools come first and the mocks after them, so jumpLogin, logoutLogin and the like
// run for real while links, modals and member reads are only recorded.
fn.Tools = aSide<MemberFacade>({
  Tools: {
    ...tools,
    ...given,
    windowOpenUrl,
    getChannelType: () => channel,
    getCurrentPageParams: () => ({ origin: '', query: {}, path }),
    getShopInfo: (() => registerMode) as MemberFacade['Tools']['getShopInfo'],
  },
}).Tools

beforeEach(() => {
  localStorage.clear()
  // Resetting drops the prepared answers as well as the calls, so each test has to set up the
  // answers it needs.
  vi.resetAllMocks()
  $store.set_isLoginBox(false)
  channel = 'H5'
  // Neither a login page nor the binding page, both of which would keep a link from being opened.
  path = '/packOrder/pay/index'
  registerMode = 1
})

describe('the login page', () => {
  const [phone, web, mini] = ['/packSub/login/index', '/packSub/login-wxweb/index', '/packSub/login-wxapp/index']

  // Each row gives the channel, the register mode, the type asked for, the page expected, the type
  // it opens with and whether the way back is noted. On JSAPI the way back is noted even for
  // 'navigate', as that login leaves the app. Register mode '2' leads to the phone page even
  // there.
  it.each([
    ['H5', 1, undefined, phone, 'redirectTo', true],
    ['IOS', 1, 'navigate', phone, 'navigate', false],
    ['JSAPI', 1, 'navigate', web, 'navigate', true],
    ['MINIAPP', undefined, undefined, mini, 'redirectTo', true],
    ['JSAPI', '2', undefined, phone, 'redirectTo', true],
  ] as const)('on %s with register mode %s, opened by %s', (on, mode, type, page, opened, isRemembered) => {
    channel = on
    registerMode = mode
    // The prompt is open beforehand, to show that going to the login page closes it.
    $store.set_isLoginBox(true)
    tools.jumpLogin(type && { type })

    expect(toLink).toHaveBeenCalledExactlyOnceWith({ path: page, type: opened })
    expect(setHistoryRedirectInfo).toHaveBeenCalledTimes(isRemembered ? 1 : 0)
    expect($store.get_isLoginBox).toBe(false)
  })

  it('is not opened over itself', () => {
    // With a login page already on top, the call ends before it touches the link or the noted way
    // back.
    path = phone
    tools.jumpLogin()

    expect(toLink).not.toHaveBeenCalled()
    expect(setHistoryRedirectInfo).not.toHaveBeenCalled()
  })

  it('opens by force, else the member is asked first', () => {
    tools.showLoginBox({})
    expect($store.get_isLoginBox).toBe(true)
    expect(toLink).not.toHaveBeenCalled()

    tools.showLoginBox({ isForce: true })
    expect($store.get_isLoginBox).toBe(false)
    expect(toLink).toHaveBeenCalledOnce()
  })
})

it('sends a member to the page that binds WeChat, but not from that page', () => {
  // The channel is H5, where there is no WeChat to authorise and nothing is opened.
  tools.jumpAuth()
  expect(toLink).not.toHaveBeenCalled()

  channel = 'ANDROID'
  tools.jumpAuth()
  expect(toLink).toHaveBeenCalledExactlyOnceWith({ path: '/packSub/authorBindWechat/index', type: 'reLaunch' })

  // The count stays at one: already on the binding page, the member is not sent there again.
  path = '/packSub/authorBindWechat/index'
  tools.jumpAuth()
  expect(toLink).toHaveBeenCalledTimes(1)
})

it('asks for a real name, and lets the caller follow the answer', async () => {
  const confirm = vi.fn()
  const cancel = vi.fn()

  showModal.mockResolvedValue({ confirm: true })
  // The tool returns nothing to await, hence the waiting for the link below.
  tools.authIdCardPhoto({ content: '', confirm, cancel })
  await vi.waitFor(() => expect(toLink).toHaveBeenCalledOnce())
  expect(showModal.mock.lastCall?.[0].content).toBe('此操作需要完善实名认证')
  expect(toLink).toHaveBeenCalledWith({ path: '/packSub/authIdCard/index', query: { isPhoto: 1 } })
  // Confirming runs the caller's confirm as well as opening the page, and leaves cancel alone.
  expect([confirm, cancel].map(call => call.mock.calls.length)).toEqual([1, 0])

  showModal.mockResolvedValue({ cancel: true })
  tools.authIdCard({ content: '提现需要实名', cancel })
  await vi.waitFor(() => expect(cancel).toHaveBeenCalledOnce())
  expect(showModal.mock.lastCall?.[0].content).toBe('提现需要实名')
  // Still the one link from the confirmed prompt, since cancelling opens nothing.
  expect(toLink).toHaveBeenCalledOnce()
})

it('keeps a login although the member could not be read', async () => {
  // Reading the member fails, which must not cost them the token that has just been stored.
  getMemberInfo.mockResolvedValue(undefined)
  await tools.setToken('{"token":"T"}')

  expect(storage.get('token')).toBe('{"token":"T"}')
  expect(setUserInfo).toHaveBeenCalledExactlyOnceWith(undefined)
})

it('ends a login, and with it the recommender', async () => {
  storage.set('token', 'T')
  storage.set('recomMemberCode', 'M1')
  storage.set('historyRedirectInfo', '/pages/home/index')
  await tools.logoutLogin()

  // The token and the recommender's code are gone. The noted way back is not part of the login and
  // survives.
  expect(Object.keys(localStorage)).toEqual(['historyRedirectInfo'])
  expect(setUserInfo).toHaveBeenCalledWith()
  expect(toLink).toHaveBeenCalledWith({ path: '/pages/mine/index', type: 'reLaunch' })
})

it('cancels an account only when member and server agree', async () => {
  storage.set('token', 'T')
  showModal.mockResolvedValueOnce({ confirm: false })
  // The second call comes while the code of the first is still loading, so it does nothing and the
  // member is asked once.
  await Promise.all([tools.cancelAccount(), tools.cancelAccount()])
  expect(showModal).toHaveBeenCalledOnce()
  expect(post).not.toHaveBeenCalled()

  showModal.mockResolvedValue({ confirm: true })
  // The member agrees but the server refuses, so the token stays and no further modal is shown
  // beyond the question.
  post.mockResolvedValueOnce({ _ok: false })
  await tools.cancelAccount()
  expect(showModal).toHaveBeenCalledTimes(2)
  expect(storage.get('token')).toBe('T')

  post.mockResolvedValueOnce({ _ok: true })
  await tools.cancelAccount()
  // The last modal is the message of success, shown before the logout that removes the token.
  expect(showModal.mock.lastCall?.[0].content).toBe('注销成功')
  expect(storage.get('token')).toBe('')
})

it('logs in by a WeChat code, where there is one', async () => {
  getLoginCode.mockRejectedValueOnce(new Error('none'))
  // Not awaited, because without a code the flow never settles and the test would hang.
  tools.login_appwx()
  await vi.waitFor(() => expect(getLoginCode).toHaveBeenCalledOnce())
  expect(post).not.toHaveBeenCalled()

  getLoginCode.mockResolvedValue('C')
  post.mockResolvedValueOnce({ _ok: true, data: { token: 'T', tokenHead: 'Bearer ' } })
  await tools.login_appwx()
  // The whole answer is stored as JSON text, not just the token inside it.
  expect(storage.get('token')).toBe('{"token":"T","tokenHead":"Bearer "}')
  expect(goFrom).toHaveBeenCalledOnce()

  post.mockResolvedValueOnce({ _ok: false, message: '未绑定' })
  await tools.login_appwx()
  expect(showModal.mock.lastCall?.[0].content).toBe('授权登录失败:未绑定')
  // A refused login first tells the reason and then leads home. The one goFrom belongs to the
  // successful login before it.
  expect(goHome).toHaveBeenCalledOnce()
})

it('leaves for the web authorisation with its purpose noted', async () => {
  post.mockResolvedValue({ _ok: true, data: 'https://open.example/auth' })
  await tools.login_wxweb('auth')

  expect(storage.get('wxwebAuthType')).toBe('auth')
  // The address to come back to is the current one without its query and hash.
  expect(post.mock.lastCall?.[0].data.redirectUri).toBe(location.href.split(/[?#]/)[0])
  expect(windowOpenUrl).toHaveBeenCalledWith('https://open.example/auth')
})
