import { beforeEach, expect, it, vi } from 'vitest'
import { pushPage, relaunch, replacePage, switchTab } from '@/runtime/stack'
import type { designComponentRecord } from '@/types/design'
import type { linkRecord } from '@/types/link'
import type { MemberFacade } from '../../facade'
import { $store } from '../../store'
import { aSide } from '../../testing'
import { createShopSystemTools } from './system'

vi.mock('@/runtime/stack', () => ({
  pushPage: vi.fn(),
  relaunch: vi.fn(),
  replacePage: vi.fn(),
  switchTab: vi.fn(),
}))

const getUrlString = vi.fn()
const customerUrl = vi.fn()
const shown = { showToast: vi.fn(), showModal: vi.fn(), showLoginBox: vi.fn() }
const side = aSide<MemberFacade>({
  Tools: {
    ...shown,
    getUrlString,
    getShopInfo: customerUrl,
    getUserInfo: (path?: string) => (path ? $store.get_userInfo?.[path] : $store.get_userInfo) as never,
    getChannelType: () => 'H5',
    parseLink: text => (text ? JSON.parse(String(text)) : { path: '' }),
    getShareUrl: async target => `${target?.path}?mid=M`,
    setShareConfig: async own => ({ title: own?.title, path: own?.link }),
  },
})
const tools = Object.assign(side.Tools, createShopSystemTools(side))

beforeEach(() => {
  vi.clearAllMocks()
  getUrlString.mockReturnValue('/pages/home/index')
  $store.set_userInfo(null)
})

const web = (url: string) => [pushPage, 'packSource/webview/index', { url: encodeURIComponent(url) }] as const

it.each<[linkRecord, readonly unknown[]]>([
  [
    { path: '/packShop/goodsList/index?categoryId=5', query: { categoryId: 7, sort: 1 } },
    [pushPage, 'packShop/goodsList/index', { categoryId: '5', sort: '1' }],
  ],
  [
    { path: '/packShop/goodsList/index', query: { name: 'A&B=100% https://a.b' } },
    [pushPage, 'packShop/goodsList/index', { name: 'A&B=100% https://a.b' }],
  ],
  [
    { url: '/packShop/goodsList/index?id=1', path: '/pages/home/index', query: { id: 2 } },
    [pushPage, 'packShop/goodsList/index', { id: '1' }],
  ],
  [{ path: '/packSub/login/index', type: 'redirect' }, [replacePage, 'packSub/login/index', {}]],
  [{ path: '/pages/mine/index', type: 'navigateTo' }, [switchTab, 'pages/mine/index']],
  [{ path: '/pages/mine/index', type: 'reLaunch' }, [relaunch, 'pages/mine/index', {}]],
  [{ url: 'https://a.b/1001#/pages/home/index?x=1&y=2' }, web('https://a.b/1001#/pages/home/index?x=1&y=2')],
  [{ path: 'https://a.b/x?y=2' as '/', query: { id: 7, y: 1 } }, web('https://a.b/x?id=7&y=2')],
  [
    { path: '/packSub/login/index?from=/pages/home/index' },
    [pushPage, 'packSub/login/index', { from: '/pages/home/index' }],
  ],
  [{ path: 'ONLINE_CUSTOMER' }, web('https://help')],
  [{ url: {} as string, path: '/packSub/login/index' }, [pushPage, 'packSub/login/index', {}]],
])('opens %j', (link, [move, ...target]) => {
  customerUrl.mockReturnValue('https://help')
  tools.toLink(link)

  expect(move).toHaveBeenCalledExactlyOnceWith(...target)
})

it('asks for a login where a page needs a member', () => {
  const order: linkRecord = { path: '/packOrder/shop/info/index', query: { id: 1 } }
  tools.toLink(order)
  tools.toLink({ path: 'packShop/goodsList/index' as '/' })
  expect(shown.showLoginBox.mock.calls).toEqual([[{ isForce: false }], [{ isForce: false }]])
  expect(pushPage).not.toHaveBeenCalled()

  getUrlString.mockReturnValue('/pages/index/index?scene=1')
  tools.toLink(order)
  getUrlString.mockReturnValue('/pages/home/index')
  $store.set_userInfo({})
  tools.toLink(order)
  expect(pushPage).toHaveBeenCalledTimes(2)
})

it('says so when there is no customer service and no mini-program to open', () => {
  customerUrl.mockReturnValue('')
  tools.toLink({ path: 'ONLINE_CUSTOMER' })
  expect(shown.showToast).toHaveBeenCalledWith({ title: '客服链接未配置，请前往管理后台进行配置' })

  tools.toLink({ path: '/pages/home/index', type: 'navigateToMiniProgram' })
  expect(shown.showModal).toHaveBeenCalledWith(expect.objectContaining({ content: '应用内暂不支持跳转小程序' }))
  expect(switchTab).not.toHaveBeenCalled()
})

type Mode = designComponentRecord['modeConfig']
it.each<[Mode, string | undefined, boolean]>([
  [undefined, undefined, false],
  [{ isShow: true, memberLevelShow: [], channelShow: [] }, undefined, true],
  [{ isShow: true, memberLevelShow: [3] }, undefined, true],
  [{ isShow: true, memberLevelShow: ['3'] }, undefined, false],
  [{ isShow: true, channelShow: ['IOS'] }, undefined, false],
  [{ isShow: false, toExclusive: { value: ['groupBooking'] } }, 'groupBooking', true],
  [{ isShow: true, toExclusive: { value: ['groupBooking'] } }, 'base', false],
  [{ isShow: true, toExclusive: { value: ['groupBooking'] } }, undefined, true],
])('draws a box with %j in mode %s: %s', (modeConfig, typeInMode, isShown) => {
  $store.set_userInfo({ memberLevelId: 3 })
  const box = { id: '1', name: 'title', config: {}, modeConfig }

  expect(tools.isShowDesignComponents(box, 'title', { typeInMode })).toBe(isShown)
  expect(tools.isShowDesignComponents(box, 'other', { typeInMode })).toBe(false)
})

it('shares a designed page as its template says', async () => {
  const page = (pageShare?: object) => ({ page: [{ id: '1', name: 'page', config: { pageShare } }] })

  expect(
    await tools.pageDesignShareInitConfig(page({ pageShareTitle: 'Sale', pageSharelinkPath: '{"path":"/sale"}' })),
  ).toEqual({ title: 'Sale', path: '/sale?mid=M' })
  expect(await tools.pageDesignShareInitConfig(page({}))).toEqual({ title: undefined, path: '' })
  expect(await tools.pageDesignShareInitConfig(page())).toBeUndefined()
  expect(await tools.pageDesignShareInitConfig(null)).toBeUndefined()
})

it('crosses out the cost price, else the sale price, unless it is the price itself', () => {
  expect(tools.getOriginalPrice(99, 120, '')).toBe(120)
  expect(tools.getOriginalPrice(99, 120, '99')).toBeNull()
  expect(tools.getOriginalPrice('99', 120, '99.00')).toBe('99.00')
  expect(tools.getOriginalPrice(99, 120, 0)).toBe(0)
  expect(tools.getOriginalPrice(99)).toBeNull()
})

it('shows money with two decimals', () => {
  expect([1.005, 0.125, 2.5, ' 12.345元', 'x'].map(tools.toMoneyFormatShow)).toEqual([
    '1.00',
    '0.13',
    '2.50',
    '12.35',
    'NaN',
  ])
})
