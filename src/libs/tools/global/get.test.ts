// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest'
import type { Page } from '@/runtime/page'
import { topPage } from '@/runtime/stack'
import type { platformConfig } from '@/types/platform'
import { $vFN, type Side } from '../../facade'
import { $store } from '../../store'
import { aSide } from '../../testing'
import { createGetTools, type GetTools, type PageFrame } from './get'

vi.mock('@/runtime/services', () => ({ services: {} }))
// Answers undefined, as if no page were open, until a test supplies one.
vi.mock('@/runtime/stack', () => ({ topPage: vi.fn() }))

const aPlatform = (fields: Partial<platformConfig> = {}): platformConfig => ({ name: 'Mall', ossDomain: '', ...fields })

const shown = { showLoading: vi.fn(), hideLoading: vi.fn(), showToast: vi.fn() }
let tools: GetTools

// Member and configuration live in the shared `$store`, not in the tools, so new tools alone would
// still see those of the previous test.
beforeEach(() => {
  vi.clearAllMocks()
  localStorage.clear()
  $store.set_userInfo(null)
  $store.set_platformConfig(null)
  tools = createGetTools(aSide<Side>({ Tools: shown }))
})

// An empty text does not count as filled and leaves the old mobile in place, whereas 0 is a real
// value and replaces the 1.
it('keeps what a newer record of the same member leaves empty', async () => {
  await tools.setUserInfo({ memberCode: 'M', mobile: '138', isBindMobile: 1 })
  await tools.setUserInfo({ memberCode: 'M', mobile: '', isBindMobile: 0 })

  expect(tools.getUserInfo()).toEqual({ memberCode: 'M', mobile: '138', isBindMobile: 0 })
  expect(tools.getUserInfo('nickName')).toBeUndefined()

  // Without a record the member is cleared, and reading a path then gives null, not undefined.
  await tools.setUserInfo()
  expect([tools.getUserInfo(), tools.getUserInfo('memberCode')]).toEqual([null, null])
})

// A different `memberCode` starts from an empty record, so the card number is gone and the empty
// name has nothing to fall back on.
it('hands nothing of the last member on to another one', async () => {
  await tools.setUserInfo({ memberCode: 'M', realName: 'Li', cardNo: '110' })
  await tools.setUserInfo({ memberCode: 'N', realName: '' })

  expect(tools.getUserInfo()).toEqual({ memberCode: 'N' })
})

// A lone `registerMode` stored as the configuration would pass for a loaded one. It is therefore
// copied only if a configuration is already there.
it("takes the member's register mode over, but never for a whole configuration", async () => {
  await tools.setUserInfo({ registerMode: 2 })
  expect(tools.getShopInfo()).toBeNull()

  tools.setShopInfo(aPlatform({ registerMode: 0 }))
  await tools.setUserInfo({ registerMode: 1 })
  expect(tools.getShopInfo()).toEqual(aPlatform({ registerMode: 1 }))
})

// `getUrlString` keeps the sid and `getCurrentPageParams` drops it. Neither escapes the "&" inside
// the value.
it('tells the page on top, without its sid where a link is made of it', () => {
  expect([tools.getUrlString(), tools.getCurrentPageParams().path]).toEqual(['', ''])

  vi.mocked(topPage).mockReturnValue({ route: 'a/index', query: { sid: '9', id: 'A&B' } } as unknown as Page)
  expect(tools.getUrlString()).toBe('/a/index?sid=9&id=A&B')
  expect(tools.getCurrentPageParams()).toMatchObject({ path: '/a/index', query: { id: 'A&B' }, origin: '' })
  expect(tools.getCurrentPageParams().query).not.toHaveProperty('sid')
})

it('reads and writes addresses', () => {
  // Only pairs that split into exactly two parts at "=" are kept: "b" has one part and "c=2=3" has
  // three.
  expect(tools.urlQuery('a=1&b&c=2=3')).toEqual({ a: '1' })
  expect(tools.urlEncode({ path: '/a', query: { id: 5, mid: 'M' } })).toBe('/a?id=5&mid=M')
  expect(tools.urlEncode({ path: '/a', query: {} })).toBe('/a')
})

// Names match regardless of case, but only from the start of a pair, so "aid" is not taken for
// "id". The "%u5F20" form needs `unescape`; `decodeURIComponent` would throw on it. Without a "?"
// the search starts at the second character, which skips the leading "&" of the last case.
it.each([
  ['x?ID=5&b=2', 'id', '5'],
  ['x?aid=5', 'id', null],
  ['?name=%u5F20%20A', 'name', '张 A'],
  ['&id=7', 'id', '7'],
])('finds in %s the parameter %s: %s', (url, name, value) => {
  expect(tools.getQuery(url, name)).toBe(value)
})

it('cuts a text at its placeholders', () => {
  expect(tools.toDesignCodeCookKey('Hi {% name %}, {% city %}')).toEqual({
    keys: ['name', 'city'],
    options: [
      { type: 'text', value: 'Hi ' },
      { type: 'key', value: 'name' },
      { type: 'text', value: ', ' },
      { type: 'key', value: 'city' },
    ],
  })
  // A placeholder that is never closed takes the rest of the text as its key. The empty texts
  // around it are dropped.
  expect(tools.toDesignCodeCookKey('{% open')).toEqual({ keys: ['open'], options: [{ type: 'key', value: 'open' }] })
  expect(tools.toDesignCodeCookKey()).toBe('')
})

it('converts amounts of the kinds that the platform shows with decimals', () => {
  // Without a configuration there is no list of kinds, so the number comes back as it is.
  expect(tools.assetsTransformShow({ typeId: 3, value: 12345 })).toBe(12345)

  // Type 3 occurs twice and the later entry wins, so the unit is 100 and not 10. Type 4 has its
  // decimals switched off, which leaves its amounts untouched.
  const integralSettingList = [
    { typeId: 3, isOpenDecimal: 0, minDeductUnit: 10 },
    { typeId: 3, isOpenDecimal: '1', minDeductUnit: 100 },
    { typeId: 4, isOpenDecimal: 0, minDeductUnit: 100 },
  ] as const
  tools.setShopInfo(aPlatform({ integralSettingList: [...integralSettingList] }))
  // The text '3' finds the number 3 because ids are compared as strings. 12345 / 100 gives the
  // text '123.45', and the next line multiplies it back.
  expect(tools.assetsTransformShow({ typeId: '3', value: 12345 })).toBe('123.45')
  expect(tools.assetsTransformInput({ typeId: 3, value: '123.45' })).toBe('12345')
  expect(tools.assetsTransformShow({ typeId: 4, value: 12345 })).toBe(12345)
})

it('draws QR codes 500 px wide and lifts the loading indicator, whatever comes of it', async () => {
  // Calls back at once, as a generator does when its picture is ready; the promise waits for that
  // call.
  const init = vi.fn(({ callback }) => callback({ tempFilePath: 'blob:qr' }))
  const page = {} as Page
  const frame: PageFrame = { page, tCanvasCreatedQrcode: { init } }

  expect(await tools.getQrcodeBase64({ text: 'x', width: 300 }, frame)).toBe('blob:qr')
  // The fixed width is set after the caller's options and so overrides the 300.
  expect(init).toHaveBeenCalledWith(expect.objectContaining({ text: 'x', width: 500 }))
  expect(shown.showLoading).toHaveBeenCalledWith({ title: '加载中' }, page)

  await tools.getQrcodeBase64({ text: 'x', isLoad: false }, frame)
  expect(shown.showLoading).toHaveBeenCalledTimes(1)

  // A frame without a generator is answered with nothing at once, so the caller does not wait
  // forever.
  expect(await tools.getPosterBase64({}, {})).toBeUndefined()
  // Three calls, three times hidden: the indicator is lifted even where `isLoad` was false and it
  // was not shown.
  expect(shown.hideLoading).toHaveBeenCalledTimes(3)
})

it('releases an SMS code once a minute and makes a new one after five', () => {
  vi.useFakeTimers({ now: 1_700_000_000_000 })
  // Numbers the codes, which tells a newly made code from an old one released again.
  let made = 0
  $vFN.Tools = aSide<typeof $vFN>({
    Tools: { createMobileCode: () => ({ createTime: Date.now(), code: `00000${++made}` }) },
  }).Tools

  // Moves the clock on from the previous call, so the seconds below add up to 0, 10, 60, 61 and
  // 301.
  const after = (seconds: number) => {
    vi.advanceTimersByTime(seconds * 1000)
    return tools.getMobileCode('sms')
  }
  expect(after(0)).toEqual({ state: true, code: '000001', time: 60 })
  expect(after(10)).toEqual({ state: false, code: '000001', time: 50 })
  expect(shown.showToast).toHaveBeenCalledWith({ title: '请不要重复操作，请50秒后重试', duration: 2000 })
  // Exactly 60 seconds is still too early, as more than 60 have to pass; the remaining time is
  // already 0.
  expect(after(50)).toEqual({ state: false, code: '000001', time: 0 })
  // The same code goes out again and its minute restarts. Its age still counts from when it was
  // made.
  expect(after(1)).toEqual({ state: true, code: '000001', time: 60 })
  // 301 seconds after the first code was made it is over the limit of 300, so a new one replaces
  // it.
  expect(after(240)).toEqual({ state: true, code: '000002', time: 60 })
  vi.useRealTimers()
})
