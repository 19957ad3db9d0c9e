// @vitest-environment happy-dom
import { flushPromises } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope, nextTick, shallowRef } from 'vue'
import { $vFN } from '@/libs/facade'
import type { responseEnvelope } from '@/libs/http/types'
import { type Captcha, type SmsCodeOptions, useSmsCode } from './smsCode'

const post = vi.fn()
const showToast = vi.hoisted(() => vi.fn())
vi.mock('@/runtime/notices', async load => ({ ...(await load<object>()), showToast }))
const scope = effectScope()
afterEach(() => vi.useRealTimers())
beforeEach(() => {
  vi.useFakeTimers()
  post.mockReset()
  showToast.mockReset()
})

const picture = { _ok: true, data: { imageKey: 'k1', imageUri: '/1.svg' } }
const refused = (code: string) => ({ _ok: false, code })

/** The answers come in the order of the calls. */
function ask(
  isOpenImage: unknown,
  answers: Partial<responseEnvelope>[],
  mobile = '13800000000',
  more: Partial<SmsCodeOptions> = {},
) {
  Object.assign($vFN, { Http: { post }, Tools: { getShopInfo: () => isOpenImage } })
  for (const answer of answers) post.mockResolvedValueOnce(answer)
  const captcha = { open: vi.fn(), update: vi.fn(), hide: vi.fn(), tell: vi.fn() } satisfies Captcha
  const sms = scope.run(() => useSmsCode({ type: 2, mobile, captcha: shallowRef(captcha), ...more })) as ReturnType<
    typeof useSmsCode
  >
  const sent = () => post.mock.calls.filter(([{ url }]) => url.endsWith('getCode')).map(([{ data }]) => data)
  return { ...sms, captcha, sent }
}

it('sends one code for two quick taps, and the next after a minute', async () => {
  const { left, send, sent } = ask('0', [{ _ok: true }, { _ok: true }], 'any')

  send()
  send()
  await flushPromises()
  expect(sent()).toEqual([{ degree: 0, imageKey: '', mobile: 'any', type: 2 }])
  expect(left.value).toBe(60)

  vi.advanceTimersByTime(59_000)
  await send()
  expect(left.value).toBe(1)
  vi.advanceTimersByTime(1000)
  await nextTick()
  await send()
  await nextTick()
  expect(sent()).toHaveLength(2)
  expect(left.value).toBe(60)
})

it('asks for a new picture after a wrong turn and closes the captcha after a sent code', async () => {
  const { send, sent, captcha } = ask(undefined, [picture, refused('500'), picture, { _ok: true }])

  send()
  await send()
  await flushPromises()
  expect(post).toHaveBeenCalledOnce()
  captcha.open.mock.calls[0]?.[0].change({ rotate: 12 })
  await flushPromises()
  captcha.update.mock.calls[0]?.[0].change({ rotate: 90 })
  await flushPromises()

  expect(sent().map(({ degree, imageKey }) => [degree, imageKey])).toEqual([
    [12, 'k1'],
    [90, 'k1'],
  ])
  expect(captcha.hide).toHaveBeenCalledOnce()
})

it('asks without a picture first where the page wants it so, and pauses from the first try to a minute after the code', async () => {
  const answers = [refused('500'), picture, { _ok: true }]
  const { left, send, sent, captcha } = ask(1, answers, undefined, { isPictureLater: true })

  await send()
  expect(left.value).toBe(60)
  vi.advanceTimersByTime(50_000)
  captcha.update.mock.calls[0]?.[0].change({ rotate: 12 })
  await flushPromises()

  expect(sent().map(({ degree }) => degree)).toEqual([undefined, 12])
  vi.advanceTimersByTime(20_000)
  expect(left.value).toBe(40)
})

it('sends nothing while the page finds a fault', async () => {
  const { left, send } = ask(0, [], undefined, { check: () => '请输入手机号', isPictureLater: true })

  await send()

  expect(post).not.toHaveBeenCalled()
  expect(showToast.mock.calls).toEqual([[{ title: '请输入手机号' }]])
  expect(left.value).toBe(0)
})

it.each([
  ['a mobile that can’t be one opens nothing', [], '1380000', 0, 0],
  ['a failed picture opens nothing', [refused('400')], '13800000000', 0, 0],
  ['a refused captcha closes', [picture, refused('404')], '13800000000', 1, 1],
  ['another failure leaves it open', [picture, refused('400')], '13800000000', 1, 0],
])('%s', async (_, answers, mobile, opened, hidden) => {
  const { left, send, captcha } = ask(1, answers, mobile)

  await send()
  captcha.open.mock.calls[0]?.[0].change({ rotate: 12 })
  await flushPromises()

  expect(captcha.open).toHaveBeenCalledTimes(opened)
  expect(captcha.hide).toHaveBeenCalledTimes(hidden)
  expect(left.value).toBe(0)
})

it('says so when no answer comes, and sends again at the next tap', async () => {
  const silence = { _ok: false, _failMessage: '系统异常' } as const
  const { left, send, captcha } = ask(1, [silence, picture, silence])

  await send()
  expect(showToast.mock.calls).toEqual([[{ title: '系统异常' }]])

  await send()
  captcha.open.mock.calls[0]?.[0].change({ rotate: 12 })
  await flushPromises()
  expect(captcha.tell.mock.calls, 'a toast would lie on the picture').toEqual([['系统异常']])
  expect(showToast).toHaveBeenCalledOnce()
  expect(left.value).toBe(0)
})
