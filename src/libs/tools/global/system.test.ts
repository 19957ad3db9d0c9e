// @vitest-environment happy-dom
import { beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { notices } from '@/runtime/notices'
import type { PageRecord, WindowSettings } from '@/runtime/route'
import { pushPage, relaunch, startStack, topPage } from '@/runtime/stack'
import type { Side } from '../../facade'
import { storage } from '../../storage'
import { aSide } from '../../testing'
import { createSystemTools } from './system'

const goHome = vi.fn()
const toLink = vi.fn()
const getUserInfo = vi.fn()
const tools = createSystemTools(
  aSide<Side>({
    Tools: {
      goHome,
      toLink,
      getUserInfo,
      getUrlString: () => '/shop/index?id=7&note=a=b',
      getSid: () => '1001',
      getAppExtConfig: () => ({ platformId: '1001', domain_url: '', mobileUrl: 'https://mall.example' }),
      getShopInfo: ((_: string) => '好物商城') as Side['Tools']['getShopInfo'],
    },
  }),
)

beforeAll(() => {
  const records: Record<string, PageRecord> = { first: {}, second: {}, third: {}, 'packSub/bindForce/index': {} }
  startStack({
    records,
    loadPage: async () => ({}),
    windowDefaults: { navigationBarTitleText: '' } as WindowSettings,
    entryPage: 'first',
    goHome() {},
    launch() {},
  })
})

beforeEach(() => {
  vi.clearAllMocks()
  notices.questions = []
  relaunch('first')
})

const answer = async (isConfirmed: boolean) => {
  notices.questions[0]?.answer(isConfirmed)
  await Promise.resolve()
}

it('goes one page back, and home from the only page', () => {
  pushPage('second')
  tools.goBack()
  expect(topPage()?.route).toBe('first')
  expect(goHome).not.toHaveBeenCalled()

  tools.goBack({ content: '' })
  expect(goHome).toHaveBeenCalledTimes(1)
})

it('goes back once the member has read why, and leaves a page alone that opened meanwhile', async () => {
  pushPage('second')
  tools.goBack({ content: '提交成功' })
  expect(notices.questions[0]).toMatchObject({ title: '提示', content: '提交成功', showCancel: false })
  expect(topPage()?.route).toBe('second')
  await answer(true)
  expect(topPage()?.route).toBe('first')

  pushPage('second')
  tools.goBack({ content: '提交成功' })
  pushPage('third')
  await answer(true)
  expect(topPage()?.route).toBe('third')
})

it('returns to the page that a login interrupted', () => {
  const target = { path: '/shop/index', query: { id: '7', note: 'a=b' } }
  tools.setHistoryRedirectInfo()

  tools.goFrom({ type: 'redirect', isClear: false })
  tools.goFrom()
  expect(toLink.mock.calls).toEqual([[{ ...target, type: 'redirect' }], [{ ...target, type: 'reLaunch' }]])
  expect(storage.get('historyRedirectInfo')).toBe('')

  tools.goFrom()
  expect(toLink).toHaveBeenCalledTimes(2)
  expect(goHome).toHaveBeenCalledTimes(1)
})

it('leads no other member to the page that a login was taken away from', () => {
  Object.assign(topPage()?.self ?? {}, { pageMember: 'M1' })
  tools.setHistoryRedirectInfo()
  getUserInfo.mockReturnValue('M2')
  tools.goFrom({ isClear: false })
  expect(toLink).not.toHaveBeenCalled()

  getUserInfo.mockReturnValue('M1')
  tools.goFrom()
  expect(toLink).toHaveBeenCalledOnce()

  // Some platforms tell codes as numbers.
  Object.assign(topPage()?.self ?? {}, { pageMember: '10001' })
  tools.setHistoryRedirectInfo()
  getUserInfo.mockReturnValue(10001)
  tools.goFrom()
  expect(toLink).toHaveBeenCalledTimes(2)
})

it('opens the completion page only once', () => {
  tools.gotoBindMobile({ isBindMobile: 1 })
  expect(toLink).toHaveBeenCalledWith({ path: '/packSub/bindForce/index', query: { isBindMobile: 1 } })

  relaunch('packSub/bindForce/index')
  tools.gotoBindMobile()
  expect(toLink).toHaveBeenCalledTimes(1)
})

it('writes links as text and reads them back', () => {
  expect(tools.toUrl({ path: '/pages/mine/index', query: { x: 1, y: 'b c' } })).toBe('/pages/mine/index?x=1&y=b c')
  expect(tools.toUrl({ path: '/pages/mine/index', query: {} })).toBe('/pages/mine/index')
  expect(tools.getLocationUrl({ path: 'pages/index/index', query: { scene: 5 } })).toBe(
    'https://mall.example/1001#/pages/index/index?scene=5',
  )
  expect(tools.getLocationUrl({})).toBe('https://mall.example/1001#/')

  expect(tools.parseLink('{"path":"/a"}')).toEqual({ path: '/a' })
  for (const text of [undefined, '', '/a', 'null', '[1]']) {
    expect(tools.parseLink(text)).toEqual({ name: '', type: '', path: '', query: {} })
  }
})

it('shows the loading indicator with its own text and a mask unless told otherwise', () => {
  tools.showLoading()
  expect(topPage()?.loading).toEqual({ title: '加载中...', mask: true })
  tools.showLoading({ title: '', mask: false })
  expect(topPage()?.loading).toEqual({ title: '', mask: false })
})

it('titles a page without title like the platform', () => {
  tools.setNavigationBarTitle('购物车')
  expect(topPage()?.title).toBe('购物车')
  tools.setNavigationBarTitle('')
  expect(topPage()?.title).toBe('好物商城')
})

it('opens web addresses only', () => {
  const open = vi.spyOn(window, 'open').mockReturnValue(null)
  const assign = vi.spyOn(location, 'assign').mockReturnValue()

  tools.windowOpenUrl('javascript:alert(1)//https://a.example')
  expect([...open.mock.calls, ...assign.mock.calls]).toEqual([])
  tools.windowOpenUrl('https://a.example')
  expect(assign).toHaveBeenCalledWith('https://a.example')
})

it.each([
  [[0, 1, 2, 3, 4, 6], '周一至周五、周日'],
  [[5, 6], '周六、周日'],
  [[0, 2, 4], '周一、周三、周五'],
  [[], ''],
])('reads the opening days %o as %s', (weekList, week) => {
  const timeArr = [
    { begin: '08:00', end: '12:00' },
    { begin: '14:00', end: '18:00' },
  ]

  expect(tools.toWeekString([{ weekList, timeArr }])).toEqual([{ week, time: '08:00-12:00、14:00-18:00' }])
})
