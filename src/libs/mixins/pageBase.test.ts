// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import type { Own } from '@/runtime/behaviour'
import type { userInfo } from '@/types/member'
import { $vFN, type MemberFacade } from '../facade'
import { addReading } from '../pageWork'
import { $store } from '../store'
import { aSide } from '../testing'
import { type PageBase, usePageBase } from './pageBase'
import { onPage } from './testPage'

const settled = () => new Promise(resolve => setTimeout(resolve, 5))

function openPage(own: Own<PageBase> = {}, tools: Partial<MemberFacade['Tools']> = {}) {
  const hooks: string[] = []
  const note = (name: string) => () => {
    hooks.push(name)
  }
  const initSensorsData = vi.fn()
  const gotoBindMobile = vi.fn()
  Object.assign(
    $vFN,
    aSide<MemberFacade>({
      Tools: {
        toRecomMemberCode: async () => {},
        initConfigApp: async () => {},
        getShopInfo: ((path: string) => $store.get_platformConfig?.[path]) as MemberFacade['Tools']['getShopInfo'],
        getUserInfo: (() => $store.get_userInfo) as MemberFacade['Tools']['getUserInfo'],
        getUrlString: () => '/pages/test/index',
        setPageShare() {},
        setShareConfig: async () => ({ title: '分享' }),
        setHistoryPageLog() {},
        initSensorsData,
        gotoBindMobile,
        ...tools,
      },
    }),
  )
  const opened = onPage(() =>
    usePageBase({
      _onLoad: note('load'),
      _onBeforeCreate: note('beforeCreate'),
      _onBeforeMount: note('beforeMount'),
      _onCreated: note('created'),
      _onMounted: note('mounted'),
      _onPullDownRefresh: note('refresh'),
      ...own,
    }),
  )
  const show = async () => {
    hooks.length = 0
    opened.page.emit('show')
    await settled()
    return hooks.join(' ')
  }
  const open = async () => {
    opened.page.emit('load', {})
    return show()
  }
  return { ...opened, hooks, show, open, initSensorsData, gotoBindMobile }
}

beforeEach(() => {
  $store.set_platformConfig({ name: '商城', ossDomain: '' })
  $store.set_userInfo(null)
})

it('runs the first-show hooks once, the others on every show, and reports one page view', async () => {
  const { page, self, hooks, show, initSensorsData } = openPage()
  page.emit('load', {})
  page.emit('show')
  await settled()

  expect(hooks).toEqual(['load', 'beforeCreate', 'beforeMount', 'created', 'mounted'])
  expect(self.pageLoad).toBe(false)
  expect(await show()).toBe('beforeMount mounted')
  expect(initSensorsData).toHaveBeenCalledTimes(1)
})

it('runs the first-show hooks again once a member has appeared, not after a logout', async () => {
  const { open, show } = openPage()
  await open()

  $store.set_userInfo({ memberCode: 'M1' })
  expect(await show()).toBe('beforeCreate beforeMount created mounted')

  $store.set_userInfo(null)
  expect(await show()).toBe('beforeMount mounted')
})

it('asks again for what it has read as long as the member is there who has seen it', async () => {
  const { page, open, show } = openPage()
  const renew = vi.fn()
  effectScope().run(() => addReading(page, { isOld: () => true, renew }))
  $store.set_userInfo({ memberCode: 'M1' })
  await open()
  expect(renew).toHaveBeenCalledTimes(1)

  $store.set_userInfo(null)
  await show()
  expect(renew).toHaveBeenCalledTimes(1)
})

it('shows nothing of one member to another, and stays for the same one', async () => {
  const toLink = vi.fn()
  const { open, show, setTop } = openPage({}, { toLink })
  toLink.mockImplementation(() => setTop(false))
  $store.set_userInfo({ memberCode: '1001' })
  await open()
  // Some services tell the code as a number.
  $store.set_userInfo({ memberCode: 1001 as never, nickName: '小满' })
  expect(await show()).toBe('beforeMount mounted')
  expect(toLink).not.toHaveBeenCalled()

  $store.set_userInfo({ memberCode: '1002' })
  expect(await show()).toBe('')
  expect(toLink).toHaveBeenCalledExactlyOnceWith({ path: '/pages/home/index', type: 'reLaunch' })
})

it('shows the loading cover and runs every hook on a refresh', async () => {
  const { page, self, hooks, open } = openPage()
  await open()
  hooks.length = 0

  page.emit('pullDownRefresh')
  expect(self.pageLoad).toBe(true)
  await settled()

  expect(hooks).toEqual(['refresh', 'beforeCreate', 'beforeMount', 'created', 'mounted'])
  expect(self.pageLoad).toBe(false)
})

it('lets a refresh help a page that hangs: the old cycle runs no further hook', async () => {
  let release = () => {}
  let isFirst = true
  const created = () => {
    if (!isFirst) return undefined
    isFirst = false
    return new Promise<void>(resolve => {
      release = resolve
    })
  }
  const { page, self, hooks, open } = openPage({ _onCreated: created })
  await open()
  hooks.length = 0

  page.emit('pullDownRefresh')
  await settled()
  release()
  await settled()

  expect(hooks).toEqual(['refresh', 'beforeCreate', 'beforeMount', 'mounted'])
  expect(self.pageLoad).toBe(false)
})

it('runs no further hook once the page has ended', async () => {
  const { page, open, initSensorsData } = openPage({ _onBeforeMount: () => page.emit('unload') })

  expect(await open()).toBe('load beforeCreate')
  expect(initSensorsData).not.toHaveBeenCalled()
})

it('loads the page although its recommender can’t be read', async () => {
  const error = vi.spyOn(console, 'error').mockImplementation(() => {})
  const { page, hooks } = openPage({}, { toRecomMemberCode: () => Promise.reject(new Error('broken')) })
  page.emit('load', {})
  page.emit('show')
  await settled()

  expect(hooks).toEqual(['load', 'beforeCreate', 'beforeMount', 'created', 'mounted'])
  error.mockRestore()
})

it('ends its cover when a hook fails, and goes on with the next show', async () => {
  const error = vi.spyOn(console, 'error').mockImplementation(() => {})
  const { self, open, show } = openPage({
    _onCreated() {
      throw new Error('broken')
    },
  })
  await open()
  expect(self).toMatchObject({ pageLoad: false, pageHasFailed: true })

  expect(await show()).toBe('beforeMount mounted')
  expect(self.pageHasFailed).toBe(false)
  error.mockRestore()
})

it('keeps its cover while the platform’s configuration is missing', async () => {
  $store.set_platformConfig(null)
  const { self, open } = openPage()

  expect(await open()).toBe('load')
  expect(self.pageLoad).toBe(true)
})

it('sends a member on who owes a mobile, unless another page has opened meanwhile', async () => {
  $store.set_platformConfig({ name: '商城', ossDomain: '', registerMode: '1' })
  $store.set_userInfo({ isBindMobile: 1 } as userInfo)
  const { open, show, setTop, gotoBindMobile } = openPage()
  await open()
  expect(gotoBindMobile).toHaveBeenCalledTimes(1)

  setTop(false)
  await show()
  expect(gotoBindMobile).toHaveBeenCalledTimes(1)
})

it.each([
  [150, -50, 0, false],
  [200, 0, 0, false],
  [250, 50, 50, true],
  [420, 220, 100, true],
])('at %i px the scroll record says %i, %i, %s', async (offset, thresholdDistance, thresholdScale, thresholdStatus) => {
  const { page, self } = openPage()
  page.emit('ready')
  const before = self.pageScrollData.base?.id
  page.emit('scroll', offset)

  expect(self.pageScrollData).toMatchObject({ direction: 'down', thresholdDistance, thresholdScale, thresholdStatus })
  expect(self.pageScrollData.base?.id).not.toBe(before)
})

it('throttles a method: at once after a quiet time, then once after a burst', () => {
  vi.useFakeTimers()
  const calls: unknown[] = []
  const own = { save: (value: unknown) => calls.push(value), saving: { interval: 500 } } as Own<PageBase>
  const { self } = openPage(own)
  for (const [at, value] of [
    [0, 'a'],
    [100, 'b'],
    [200, 'c'],
  ] as const) {
    vi.advanceTimersByTime(at ? 100 : 0)
    self.fnThrottle('save', 'saving', value)
  }
  expect(calls).toEqual(['a'])
  vi.advanceTimersByTime(500)
  expect(calls).toEqual(['a', 'c'])
  vi.useRealTimers()
})
