// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest'
import { $vFN, type MemberFacade, type MerchantFacade } from '../../facade'
import { storage } from '../../storage'
import { $store } from '../../store'
import { aSide } from '../../testing'
import { createStoreInitTools } from './init'

const post = vi.fn()
const steps: unknown[][] = []
const step =
  (name: string, answer?: unknown) =>
  async (...given: unknown[]) => {
    steps.push([name, ...given])
    return answer as never
  }

const fn = aSide<MerchantFacade>({ Http: { post } })
const tools = createStoreInitTools(fn)
fn.Tools = aSide<MerchantFacade>({
  Tools: {
    ...tools,
    initConfigShop: step('platform'),
    initSystemInfo: step('system'),
    initStyleProperty: step('theme'),
    getStoreInfoStorage: step('store', { mobile: '138' }),
  },
}).Tools

const initMember = vi.fn()
$vFN.Tools = aSide<MemberFacade>({ Tools: { initMember } }).Tools

beforeEach(() => {
  localStorage.clear()
  vi.resetAllMocks()
  steps.length = 0
  $store.set_platformStoreConfig(null)
})

it('brings a merchant page up in order, and asks for no more than the page wants', async () => {
  post.mockResolvedValue({ _ok: true, data: {} })
  expect(await tools.initConfigApp()).toEqual({ mobile: '138' })
  expect(steps.map(([name]) => name)).toEqual(['platform', 'system', 'theme', 'store'])
  expect(steps.at(-1)).toEqual(['store', { verifiyLogin: false, verifiyStore: false }])

  await tools.initConfigApp({ verifiyLogin: true })
  expect(steps.at(-1)).toEqual(['store', { verifiyLogin: true, verifiyStore: false }])
  expect(post).toHaveBeenCalledTimes(1)

  await tools.initConfigApp({ isInit: true })
  expect(steps).toContainEqual(['platform', true])
  expect(post).toHaveBeenCalledTimes(2)
})

it('knows the merchant as a member too, and waits but a little for what it can do without', async () => {
  vi.useFakeTimers()
  post.mockReturnValue(new Promise(() => {}))
  const started = tools.initConfigApp()
  await vi.advanceTimersByTimeAsync(5000)
  expect(await started).toEqual({ mobile: '138' })
  expect(initMember).toHaveBeenCalledTimes(1)

  post.mockResolvedValue({ _ok: false })
  $store.set_userInfo({ memberCode: 'M1' })
  await tools.initConfigApp()
  expect(initMember).toHaveBeenCalledTimes(1)
  vi.useRealTimers()
})

it('reads the merchant configuration, and keeps it when the next load fails', async () => {
  expect(tools.getStoreInfo('extendInfo.menu1Img')).toBeUndefined()

  post.mockResolvedValueOnce({ _ok: true, data: { extendInfo: '{"menu1Img":"a.png"}', appExtendInfo: 'b.png' } })
  await tools.initConfigStore()
  post.mockResolvedValueOnce({ _ok: false })
  await tools.initConfigStore(true)
  post.mockResolvedValueOnce({ _ok: true, data: null })
  await tools.initConfigStore(true)
  expect(tools.getStoreInfo('extendInfo.menu1Img')).toBe('a.png')
  expect(tools.getStoreInfo()).toMatchObject({ appExtendInfo: 'b.png' })

  post.mockResolvedValueOnce({ _ok: true, data: { extendInfo: '' } })
  await tools.initConfigStore(true)
  expect(tools.getStoreInfo()).toEqual({ extendInfo: '' })
})

it('reports a recommender once', async () => {
  storage.set('recomMemberCode', 'M1')
  await tools.initSensorsData()
  expect(post).not.toHaveBeenCalled()

  storage.set('recomInApp', true)
  await tools.initSensorsData()
  await tools.initSensorsData()
  expect(post).toHaveBeenCalledExactlyOnceWith({ url: 'mall-portal-api/api/member/info/establish' })
  expect(storage.get('recomMemberCode')).toBe('M1')
})
