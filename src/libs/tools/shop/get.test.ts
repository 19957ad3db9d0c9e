// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest'
import type { MemberFacade } from '../../facade'
import { storage } from '../../storage'
import { $store } from '../../store'
import { aSide } from '../../testing'
import { createShopGetTools, type quota, type quotaText } from './get'

const post = vi.fn()
const getMemberInfo = vi.fn()
const setUserInfo = vi.fn(async member => $store.set_userInfo(member ?? null))
let sid = '12'

const tools = createShopGetTools(
  aSide<MemberFacade>({
    Http: { post },
    Tools: {
      getMemberInfo,
      setUserInfo,
      getSid: () => sid,
      getCurrentPageParams: () => ({ origin: '', query: { id: '7' }, path: '/packShop/goodsList/index' }),
    },
  }),
)

beforeEach(() => {
  localStorage.clear()
  vi.clearAllMocks()
  vi.useFakeTimers({ toFake: ['Date'], now: 0 })
  $store.set_userInfo(null)
  sid = '12'
})

it('remembers a login for this platform alone, and never in clear', () => {
  tools.setRememberPasswordStorageData('13812345678', 'geheim')
  expect(JSON.stringify(localStorage)).not.toMatch(/13812345678|geheim/)
  expect(tools.getRememberPasswordStorageData()).toEqual({ mobile: '13812345678', password: 'geheim' })

  sid = '13'
  expect(tools.getRememberPasswordStorageData()).toBeNull()

  tools.setRememberPasswordStorageData('13812345678', '')
  expect(tools.getRememberPasswordStorageData()).toEqual({ mobile: '13812345678' })

  storage.set('_pS_vf_fData', { s: '13', m: '139', p: 'alt' })
  expect(tools.getRememberPasswordStorageData()).toEqual({ mobile: '139', password: 'alt' })

  tools.removeRememberPasswordStorageData()
  expect(tools.getRememberPasswordStorageData()).toBeNull()
})

it('hands a sent form over once, within half an hour', () => {
  expect(tools.getCustomFormSubmitState(1)).toBe(false)

  tools.setCustomFormSubmitState(1, 'old')
  vi.setSystemTime(29 * 60 * 1000)
  tools.setCustomFormSubmitState(2, 'taken')
  tools.setCustomFormSubmitState(3, 'left')
  vi.setSystemTime(30 * 60 * 1000)

  expect(tools.getCustomFormSubmitState(1)).toBe(false)
  expect(tools.getCustomFormSubmitState(2)).toEqual({ submitId: 'taken', decorationId: 2 })
  expect(tools.getCustomFormSubmitState(2)).toBe(false)
  expect(tools.getCustomFormSubmitState(3)).toEqual({ submitId: 'left', decorationId: 3 })
})

it('logs the pages that were seen', () => {
  expect(tools.getHistoryPageLog()).toEqual({ current: {}, from: {}, data: [] })

  tools.setHistoryPageLog('商品')
  tools.setHistoryPageLog('')

  const entry = { origin: '', query: { id: '7' }, path: '/packShop/goodsList/index' }
  expect(tools.getHistoryPageLog()).toMatchObject({ current: entry, from: { ...entry, title: '商品' } })
  expect(tools.getHistoryPageLog().current).not.toHaveProperty('title')
})

it('counts the first day from the first call', () => {
  const answers = [0, 23, 25, 1].map(hour => {
    vi.setSystemTime(hour * 60 * 60 * 1000)
    return tools.isFirstDay()
  })
  expect(answers).toEqual([1, 1, 0, 0])
})

it.each<[quota | false, Partial<quotaText>]>([
  [false, {}],
  [
    { baseQuota: '2', limitWay: '2', memberQuota: 3, surplusQuota: '5' },
    { min: 2, max: 5, tip: '每人每天限购3件' },
  ],
  [{ baseQuota: 1, limitWay: 0, memberQuota: 3, surplusQuota: -1 }, {}],
  [{ limitWay: 1, memberQuota: 0 }, { tip: '每人累计限购0件' }],
  [
    { baseQuota: 2, surplusQuota: 1 },
    { min: 0, max: 0, isBuy: false, errorText: '超过最大购买数量' },
  ],
])('tells how many may be bought under %o', (limit, expected) => {
  const usual = { isBuy: true, errorText: '', tip: '', surplusTip: '', min: 1, max: 9999999 }
  expect(tools.getQuotaText(limit)).toEqual({ ...usual, isQuota: limit !== false, ...expected })
})

const logIn = (token: string) => storage.set('token', JSON.stringify({ token }))

it('reads the member of a token that still counts', async () => {
  expect(await tools.verifyToken()).toBe(false)
  storage.set('token', 'null')
  expect(await tools.verifyToken()).toBe(false)
  expect(post).not.toHaveBeenCalled()

  logIn('A')
  post.mockResolvedValue({ _ok: true })
  getMemberInfo.mockResolvedValue({ memberCode: 'M1' })
  expect(await tools.verifyToken()).toBe(true)
  expect(await tools.verifyToken()).toBe(true)
  expect(getMemberInfo).toHaveBeenCalledTimes(1)

  getMemberInfo.mockResolvedValue(undefined)
  expect(await tools.verifyToken(true)).toBe(true)
  expect($store.get_userInfo).toEqual({ memberCode: 'M1' })
})

it('forgets the member of a refused token, but not one who logged in meanwhile', async () => {
  logIn('A')
  $store.set_userInfo({ memberCode: 'M1' })
  for (const failure of [{}, { _status: 200 }, { _status: 503, code: '500' }, { _status: 429, code: 401 }]) {
    post.mockResolvedValueOnce({ _ok: false, ...failure })
    expect(await tools.verifyToken()).toBe(true)
  }
  expect($store.get_userInfo).toEqual({ memberCode: 'M1' })

  post.mockResolvedValueOnce({ _ok: false, _status: 200, code: '500' })
  expect(await tools.verifyToken()).toBe(false)
  expect($store.get_userInfo).toBeNull()

  post.mockImplementationOnce(async () => {
    logIn('B')
    $store.set_userInfo({ memberCode: 'M2' })
    return { _ok: false }
  })
  await tools.verifyToken()
  expect($store.get_userInfo).toEqual({ memberCode: 'M2' })
})
