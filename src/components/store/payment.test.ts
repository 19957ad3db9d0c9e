// @vitest-environment happy-dom
import { afterEach, expect, it, vi } from 'vitest'
import { $oFN, type MerchantFacade } from '@/libs/facade'
import type { requestOptions } from '@/libs/http/types'
import { storage } from '@/libs/storage'
import { aSide } from '@/libs/testing'
import { notices } from '@/runtime/notices'
import { createPage } from '@/runtime/page'
import { type paymentRequest, storePurchase } from './payment'

afterEach(() => storage.remove('sent'))

const aPage = (isTop = true) => {
  const page = createPage('store-app/test/index', {}, {}, {} as never, { isTop: () => isTop, back() {}, replace() {} })
  page.self = { side: 'merchant', isCustomer: true }
  return page
}

const order = (orderStatus: number) => ({ _ok: true, data: { orderStatus, payAmount: '10.00' } })
const refusal = { _ok: false }
const silence = { _ok: false, _failType: 'SystemError' }
const again = { again: '再来一次？' }
const isOther = { isOther: true }

it.each([
  ['is still to be paid', order(1), { sum: 10 }, undefined, 'S1 1'],
  [
    'is still to be paid, and the member looks at it before paying another sum',
    order(1),
    { sum: 20 },
    false,
    undefined,
  ],
  ['is still to be paid, and the member pays another sum', order(1), isOther, true, 'S2 1'],
  ['was cancelled', order(6), {}, undefined, 'S2 1'],
  ['is paid', order(5), {}, undefined, 'S1 0'],
  ['is paid, and the member types another sum', order(5), isOther, false, undefined],
  ['is paid, and the member wants no other', order(5), again, false, undefined],
  ['is paid, and the member wants another one', order(5), again, true, 'S2 1'],
  ['was deleted, and the member orders anew', refusal, {}, true, 'S2 1'],
  ["can't be asked about", silence, {}, undefined, 'S1 1'],
  ["can't be asked about, and the member looks at the orders first", silence, isOther, false, undefined],
  ['may stand, for all that the member heard', undefined, {}, false, undefined],
  ['may stand, and the member orders all the same', undefined, {}, true, 'S2 1'],
])('when the earlier order %s', async (_, earlier, options, isConfirmed, expected) => {
  const page = aPage()
  storage.set('sent', [{ key: ' mine', at: Date.now(), orderNo: earlier ? 'S1' : '' }])
  const post = async ({ url }: requestOptions) =>
    url.endsWith('getItem') ? earlier : { _ok: true, data: { orderNo: 'S2', isNeedPay: 1 } }
  Object.assign($oFN, aSide<MerchantFacade>({ Http: { post: post as never } }))

  const placed = storePurchase(page, 'mine').place({ url: 'recharge' }, options)
  if (isConfirmed !== undefined) {
    await vi.waitUntil(() => notices.questions[0])
    notices.questions[0]?.answer(isConfirmed)
  }
  const data = (await placed)?.data as paymentRequest['orderInfo']
  expect(data && `${data.orderNo} ${data.isNeedPay}`).toBe(expected)
})

it.each([
  [0, 1],
  [1, 0],
])('goes on with the order that was made last, whichever answer comes first', async (...order) => {
  const answers: ((answer: object) => void)[] = []
  const post = () => new Promise(resolve => answers.push(resolve))
  Object.assign($oFN, aSide<MerchantFacade>({ Http: { post: post as never } }))
  const buy = () => storePurchase(aPage(), 'card').place({ url: 'buy' })

  const first = buy()
  await vi.waitUntil(() => answers.length === 1)
  const second = buy()
  await vi.waitUntil(() => notices.questions[0])
  notices.questions[0]?.answer(true)
  await vi.waitUntil(() => answers.length === 2)
  for (const at of order) {
    answers[at]?.({ _ok: true, data: { orderNo: `S${at + 1}` } })
    await [first, second][at]
  }
  expect((storage.get('sent') || []).at(-1)).toMatchObject({ key: ' card', orderNo: 'S2' })
})

it('asks again as long as the orders that the customer was led to have not come', async () => {
  storage.set('sent', [{ key: ' mine', at: Date.now(), orderNo: '' }])
  const placed = storePurchase(aPage(), 'mine').place({ url: 'buy' })
  await vi.waitUntil(() => notices.questions[0])
  notices.questions[0]?.answer(false)
  await placed
  expect(storage.get('sent')).toHaveLength(1)
})

it('asks anew when the earlier order is paid while the customer is asked about it', async () => {
  storage.set('sent', [{ key: ' mine', at: Date.now(), orderNo: 'S1' }])
  const post = vi.fn(async () => order(1))
  Object.assign($oFN, aSide<MerchantFacade>({ Http: { post: post as never } }))
  const placed = storePurchase(aPage(), 'mine').place({ url: 'buy' }, isOther)
  await vi.waitUntil(() => notices.questions[0])
  post.mockResolvedValue(order(5))
  notices.questions[0]?.answer(true)
  await vi.waitUntil(() => notices.questions[0]?.content?.includes('已成功'))
  notices.questions[0]?.answer(false)
  expect(await placed).toBeUndefined()
})

it('neither asks nor forgets once the customer has left', async () => {
  storage.set('sent', [{ key: ' mine', at: Date.now(), orderNo: 'S1' }])
  const post = vi.fn(async () => order(5))
  Object.assign($oFN, aSide<MerchantFacade>({ Http: { post: post as never } }))
  expect(await storePurchase(aPage(false), 'mine').place({ url: 'buy' }, isOther)).toBeUndefined()
  expect(post).toHaveBeenCalledOnce()
  expect(notices.questions).toEqual([])
  expect(storage.get('sent')).toHaveLength(1)
})

it('calls no order unpaid whose payment is still on its way', async () => {
  const at = Date.now()
  storage.set('sent', [
    { key: ' mine', at, orderNo: 'S1', isOver: true },
    { key: ' payment S1', at: at + 1, orderNo: '' },
  ])
  Object.assign($oFN, aSide<MerchantFacade>({ Http: { post: (async () => order(1)) as never } }))
  const placed = storePurchase(aPage(), 'mine').place({ url: 'buy' }, isOther)
  await vi.waitUntil(() => notices.questions[0])
  expect(notices.questions[0]?.content).toContain('没有收到上一笔付款的结果')
  notices.questions[0]?.answer(false)
  await placed
})
