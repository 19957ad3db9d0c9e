// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest'
import type { tabbarBaseConfig } from '@/types/design'
import type { MemberFacade, MemberTools } from '../../facade'
import { storage } from '../../storage'
import { $store } from '../../store'
import { aSide } from '../../testing'
import { createShopInitTools, type sensorsOptions } from './init'

// The device id 'D' comes back as distinctId in the records checked below.
vi.mock('@/runtime/services', () => ({ services: { getSystemInfo: async () => ({ deviceId: 'D', platform: 'ios' }) } }))

/**
 * One post serves all the tests. Clearing the mocks before each test forgets its calls but keeps
 * this successful answer.
 */
const post = vi.fn(async () => ({ _ok: true, data: null }) as never)

/**
 * Puts the real init methods onto the same Tools object they read from, so a call such as
 * fn.Tools.initMember inside them reaches the real method, while the rest stays faked. Because
 * they are assigned last, an init method passed in given would be overwritten.
 */
function memberTools(given: Partial<MemberTools> = {}) {
  const side = aSide<MemberFacade>({
    Http: { post },
    Tools: {
      getDesignTemplate: async () => ({ _ok: false, templateContext: null }),
      wxwebJSSDKConfig: async () => {},
      initSystemInfo: async () => true,
      initStyleProperty: async () => true,
      setUserInfo: vi.fn(async () => {}),
      getMyMemberCode: () => undefined,
      getNetworkType: async () => 'wifi',
      getSid: () => '1001',
      getChannelType: () => 'H5',
      isFirstDay: () => 0,
      getHistoryPageLog: () => ({ current: { path: '/a', origin: '', title: 'A' }, from: {}, data: [] }),
      ...given,
    },
  })
  return Object.assign(side.Tools, createShopInitTools(side))
}

beforeEach(() => {
  vi.clearAllMocks()
  localStorage.clear()
  // initConfigTabbar returns early when a bar is already in the store or the platform
  // configuration is absent, so both are put right for each test.
  $store.set_tabbarBaseConfig(null)
  $store.set_platformConfig({ name: 'Mall', ossDomain: 'https://oss' })
})

const pageView: sensorsOptions = { sensorsType: 'page', update: ({ data }) => data }

it('forgets a refused login, but not one made while the old one was being refused', async () => {
  const tools = memberTools({ verifyToken: async () => false })
  storage.set('token', 'old')
  await tools.initConfigShopApp()
  expect(storage.get('token')).toBe('')
  expect(tools.setUserInfo).toHaveBeenCalledExactlyOnceWith()

  const late = memberTools({
    async verifyToken() {
      // The token changes while the check is still waiting, so the refusal concerns a login that
      // is no longer the stored one.
      storage.set('token', 'new')
      return false
    },
  })
  storage.set('token', 'old')
  await late.initConfigShopApp()
  expect(storage.get('token')).toBe('new')
  expect(late.setUserInfo).not.toHaveBeenCalled()
})

it('takes whoever is logged in for a member, known or not, until the platform says otherwise', async () => {
  // initMember waits for the check only for a limited time, which the fake clock lets pass at
  // once.
  vi.useFakeTimers()
  storage.set('token', '{"token":"A"}')
  let answer = (_isMember: boolean) => {}
  const tools = memberTools({
    verifyToken: () =>
      new Promise(resolve => {
        // Keeps the promise open until the test itself gives the platform's answer.
        answer = resolve
      }),
  })
  const started = tools.initMember()
  await vi.advanceTimersByTimeAsync(5000)
  await started
  // A token is stored but no member was read, so an empty object stands for a login of which
  // nothing is known.
  expect($store.get_userInfo).toEqual({})

  // The check goes on after initMember has stopped waiting for it, so a late refusal still ends
  // the login.
  answer(false)
  await vi.advanceTimersByTimeAsync(0)
  expect(storage.get('token')).toBe('')
  expect(tools.setUserInfo).toHaveBeenCalledExactlyOnceWith()
  // The store outlives the test and beforeEach does not reset the member, so it is done by hand.
  $store.set_userInfo(null)
  vi.useRealTimers()
})

it("draws the built-in tab bar until the tenant's arrives, and asks for it once", async () => {
  let designed = { height: 60, list: [] } as unknown as tabbarBaseConfig
  const asked = vi.fn()
  const tools = memberTools({
    async getDesignTemplate<T>(request: object) {
      asked(request)
      return { _ok: true, templateContext: designed as T }
    },
  })

  const first = tools.initConfigTabbar()
  // Read before anything is awaited: the built-in bar is in the store as soon as the call returns
  // its promise.
  expect($store.get_tabbarBaseConfig?.list.map(item => JSON.parse(item.linkPath).path)).toEqual([
    '/pages/home/index',
    '/pages/classify/index',
    '/pages/cart/index',
    '/pages/mine/index',
  ])
  // The second call finds the built-in bar in the store and returns without a request of its own.
  await Promise.all([first, tools.initConfigTabbar()])
  expect($store.get_tabbarBaseConfig).toEqual(designed)
  expect(asked).toHaveBeenCalledExactlyOnceWith({ type: 2 })

  $store.set_tabbarBaseConfig(null)
  // A design without a list is not taken over, so the four built-in items stay.
  designed = { height: 60 } as tabbarBaseConfig
  await tools.initConfigTabbar()
  expect($store.get_tabbarBaseConfig?.list).toHaveLength(4)
})

it('reports a recommender with the first page view alone, and binds a logged-in member to them', async () => {
  const arrive = () => {
    storage.set('recomInApp', true)
    storage.set('recomMemberCode', 'R')
  }
  arrive()
  const guest = await memberTools().getSensorsData(pageView)
  expect(guest).toMatchObject({ userId: '', distinctId: 'D', shareAttr: { shareUserId: 'R', urlPath: '/a' } })
  expect(storage.get('recomInApp')).toBe('')
  expect(post).not.toHaveBeenCalled()

  arrive()
  const tools = memberTools({ getMyMemberCode: () => 'M' })
  await tools.getSensorsData(pageView)
  expect(post).toHaveBeenCalledExactlyOnceWith({ url: 'mall-portal-api/api/member/info/establish' })
  // The recommender's code is still stored, but the first page view used up the recomInApp mark,
  // and both are needed.
  expect((await tools.getSensorsData(pageView)).shareAttr).toEqual({ shareUserId: '', urlPath: '' })
  expect(post).toHaveBeenCalledTimes(1)

  arrive()
  // Both marks are fresh here, yet a previous page is known, so this is not the first view and
  // nobody is reported.
  const later = memberTools({
    getHistoryPageLog: () => ({ current: { path: '/b' }, from: { path: '/a', title: 'A' }, data: [] }),
  })
  expect(await later.getSensorsData(pageView)).toMatchObject({
    shareAttr: { shareUserId: '' },
    currentPage: { title: '', url: '/b', urlPath: '/b' },
    fromPage: { referrer: '/a', referrerHost: '', referrerTitle: 'A', referrerPath: '/a' },
  })
})

it("sends the page's own record, marked when it is a share", async () => {
  await memberTools().initSensorsData({
    sensorsType: 'share',
    storeId: 5,
    // The name comes from update and the ending is added afterwards, which gives 'pageGoodsShare'.
    update: async ({ data }) => ({ ...data, event: 'pageGoods' }),
  })

  expect(post).toHaveBeenCalledExactlyOnceWith({
    url: 'mall-portal-api/api/lbs/sensors',
    data: expect.objectContaining({ event: 'pageGoodsShare', storeId: 5, platformId: '1001' }),
    isToken: false,
    isErrorAlert: false,
    isErrorHandle: false,
  })
})
