// @vitest-environment happy-dom
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { $oFN, $vFN, type MemberFacade, type MerchantFacade } from '@/libs/facade'
import type { requestOptions } from '@/libs/http/types'
import { storage } from '@/libs/storage'
import { aSide } from '@/libs/testing'
import type { ChannelType } from '@/libs/tools/global/get'
import { notices } from '@/runtime/notices'
import { createPage, pageKey } from '@/runtime/page'
import { services } from '@/runtime/services'
import PaymentMethod from './PaymentMethod.vue'
import type { paymentRequest, paymentResult } from './payment'

type Trouble = 'refused' | 'refused though paid' | 'unanswered' | 'unanswered though paid'

const silence = { _ok: false, _failType: 'SystemError' }
const refusal = { _ok: false, _failType: true }
const ok = (data: object = {}) => ({ _ok: true, data })
const wechat = { timeStamp: '1', nonceStr: 'n', signType: 'MD5', paySign: 's' }
const outTrades: Record<number, string> = {
  3: JSON.stringify({ ...wechat, packageValue: 'prepay_id=1' }),
  5: JSON.stringify({ ...wechat, package: 'prepay_id=1' }),
}

/** The store's platform, and how often the money for the one order was taken. */
let store: { taken: number; types: number[]; trouble?: Trouble; outTrade?: string; isDown?: boolean }

function take() {
  const { trouble } = store
  store.trouble = undefined
  if (!trouble || trouble.endsWith('though paid')) store.taken += 1
  if (!trouble) return ok()
  return trouble.startsWith('refused') ? refusal : silence
}

const post = vi.fn(async ({ url, data }: requestOptions) => {
  if (store.isDown) return silence
  const service = url.split('/').at(-1)
  if (service === 'getItem') return ok({ orderStatus: store.taken ? 5 : 1 })
  if (service === 'getPayType')
    return store.taken ? refusal : ok({ payTypeLst: store.types.map(payType => ({ payType })) })
  const { payType } = data as { payType: number }
  const outTrade = store.outTrade ?? outTrades[payType]
  return outTrade === undefined ? take() : ok({ outTrade })
})

const inChannel = (channel: ChannelType) =>
  Object.assign($vFN, aSide<MemberFacade>({ Tools: { getChannelType: () => channel } }))

beforeEach(() => {
  store = { taken: 0, types: [2, 9] }
  post.mockClear()
  notices.toast = null
  Object.assign($oFN, aSide<MerchantFacade>({ Http: { post: post as never } }))
  inChannel('MINIAPP')
  vi.spyOn(services, 'requestPayment').mockImplementation(async () => {
    if (!take()._ok) throw new Error('cancelled')
  })
})
afterEach(() => vi.restoreAllMocks())

function aSheet() {
  const page = createPage('store-app/test/index', {}, {}, {} as never, { isTop: () => true, back() {}, replace() {} })
  page.self = { side: 'merchant', isCustomer: true }
  const sheet = mount(PaymentMethod, {
    global: {
      provide: { [pageKey as symbol]: page },
      stubs: {
        TPopup: { props: ['modelValue'], template: '<div v-if="modelValue"><slot /></div>' },
        TImageBox: true,
      },
    },
  })
  const order = { orderInfo: { orderNo: 'S1' }, _payType: 'mine' }
  return {
    sheet,
    page,
    ends: () => sheet.emitted<[paymentResult]>('change')?.map(([{ closeType }]) => closeType) ?? [],
    results: () => sheet.emitted<[paymentResult]>('change') ?? [],
    async open(own: paymentRequest = order) {
      sheet.vm.open(own)
      await flushPromises()
    },
    async choose(at = 0, taps = 1) {
      for (let tap = 0; tap < taps; tap += 1) sheet.findAll('.row')[at]?.trigger('click')
      await flushPromises()
    },
    async close() {
      await sheet.get('button').trigger('click')
      await flushPromises()
    },
  }
}

describe.each([1, 2, 3, 4, 5, 9])('pay type %i', payType => {
  it.each<Trouble | undefined>([undefined, 'refused though paid', 'unanswered though paid'])(
    'takes the money once and says so: %s',
    async trouble => {
      Object.assign(store, { types: [payType, 6], trouble })
      const { open, choose, ends } = aSheet()
      await open()
      await choose(0, 3)
      expect([store.taken, ends()]).toEqual([1, ['success']])
    },
  )

  it.each<Trouble>(['refused', 'unanswered'])('can be paid by another try when it was %s', async trouble => {
    Object.assign(store, { types: [payType], trouble })
    const { open, ends } = aSheet()
    await open()
    const isOutside = payType in outTrades
    expect([store.taken, ends()]).toEqual([0, isOutside ? ['fail'] : []])
    await open()
    expect([store.taken, ends().at(-1)]).toEqual([1, 'success'])
  })
})

it('takes a late success for that of its own order, not of the one that has opened since', async () => {
  const { open, choose, ends } = aSheet()
  await open()
  let answer = () => {}
  post.mockImplementationOnce(
    () =>
      new Promise(resolve => {
        answer = () => resolve(ok())
      }),
  )
  await choose()
  await open({ orderInfo: { orderNo: 'S2' } })
  answer()
  await flushPromises()
  expect([ends(), notices.toast?.title]).toEqual([[], '上一笔付款已成功'])
})

it('hands the phone what its payment needs, and the page its own fields back', async () => {
  store.types = [5]
  const { open, results } = aSheet()
  await open()
  expect(services.requestPayment).toHaveBeenCalledWith({
    provider: 'wxpay',
    orderInfo: { ...wechat, package: 'prepay_id=1' },
  })
  expect(results()).toEqual([[{ orderInfo: { orderNo: 'S1' }, _payType: 'mine', closeType: 'success', success: true }]])
})

it("sends nothing where the store takes what browsers can't open, and the page can tell before it orders", async () => {
  inChannel('H5')
  store.types = [3]
  const { open, ends, sheet } = aSheet()
  expect(sheet.vm.fault()).toBeFalsy()
  await open()
  const sent = post.mock.calls.filter(([{ url }]) => url.endsWith('payOrder'))
  expect([notices.toast?.title, ends(), sent, sheet.vm.fault()]).toEqual(['请在微信内使用', [], [], '请在微信内使用'])

  store.types = [3, 2]
  await open()
  expect(sheet.vm.fault()).toBeFalsy()
})

it('asks nothing for an order that costs nothing', async () => {
  const { open, ends } = aSheet()
  await open({ orderInfo: { orderNo: 'S1', isNeedPay: '0' } })
  expect([ends(), post.mock.calls.length]).toEqual([['success'], 0])
})

it('finds an order paid that was paid before a reload', async () => {
  store.taken = 1
  const { open, ends } = aSheet()
  await open()
  expect([ends(), store.taken]).toEqual([['success'], 1])
})

it.each([
  [3, '', '支付失败，TutTrade返回不正确！'],
  [5, '{"pack', '支付失败，TutTrade返回不正确！'],
  [3, 'null', '支付参数错误'],
  [8, outTrades[3], '支付失败，TutTrade返回不正确！'],
])('lets the customer choose anew when type %i brings "%s"', async (payType, outTrade, text) => {
  Object.assign(store, { types: [payType, 2], outTrade })
  const { open, choose, ends, sheet } = aSheet()
  await open()
  await choose()
  expect([notices.toast?.title, ends(), sheet.findAll('.row').length]).toEqual([text, [], 2])
  expect(services.requestPayment).not.toHaveBeenCalled()
})

it('tells that it was closed, unless the order may be paid', async () => {
  const { open, choose, close, ends } = aSheet()
  await open()
  store.isDown = true
  await close()
  expect(ends()).toEqual(['close'])

  store.isDown = false
  await open()
  store.trouble = 'unanswered though paid'
  post.mockImplementationOnce(async () => {
    store.isDown = true
    return take()
  })
  await choose()
  await close()
  expect(ends()).toEqual(['close'])

  store.isDown = false
  await open()
  expect([ends(), store.taken]).toEqual([['close', 'success'], 1])
})

it('hears of cash that the clerk has taken when the customer takes up the phone again', async () => {
  Object.assign(store, { types: [4, 2], trouble: 'refused' })
  const { page, open, choose, ends } = aSheet()
  await open()
  await choose()
  page.emit('show')
  await flushPromises()
  expect(ends()).toEqual([])

  store.taken = 1
  page.emit('show')
  await flushPromises()
  expect([store.taken, ends()]).toEqual([1, ['success']])
})

it.each(['before', 'after'])('hears of cash that the clerk has taken %s the customer closes the sheet', async when => {
  Object.assign(store, { types: [4, 2], trouble: 'refused' })
  const { page, open, choose, close, ends } = aSheet()
  await open()
  await choose()
  if (when === 'before') store.taken = 1
  await close()
  expect(ends()).toEqual(when === 'before' ? ['success'] : [])

  store.taken = 1
  page.emit('show')
  await flushPromises()
  expect([store.taken, ends()]).toEqual([1, ['success']])
})

it('has an order remembered until its end is told', async () => {
  storage.set('sent', [{ key: ' mine', at: Date.now(), orderNo: 'S1', isOver: true }])
  const { open, choose, ends } = aSheet()
  await open()
  expect(storage.get('sent')).toHaveLength(1)
  await choose()
  expect([ends(), storage.get('sent')]).toEqual([['success'], []])
})

it('keeps an earlier order for as long as it may be paid, though the customer closes the sheet', async () => {
  const { open, close, ends } = aSheet()
  await open({ orderInfo: { orderNo: 'S1', isEarlier: true } })
  await close()
  expect(ends()).toEqual([])
})
