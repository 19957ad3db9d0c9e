// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { $vFN, type MemberFacade } from '@/libs/facade'
import { onPage } from '@/libs/mixins/testPage'
import { addReading, noteChange } from '@/libs/pageWork'
import { storage } from '@/libs/storage'
import { aSide } from '@/libs/testing'
import { notices } from '@/runtime/notices'
import { currentPage } from '@/runtime/page'
import type { orderData } from '@/types/order'
import { type ActionRecord, useOrderActions } from './actions'
import OrderSheet from './OrderSheet.vue'
import { hasMoved } from './orderMove'
import type { OrderProgrammeKey } from './programmes'
import { useOrder } from './useOrder'

const post = vi.fn()
const toLink = vi.fn()
beforeEach(() => {
  post.mockReset().mockResolvedValue({ _ok: true })
  toLink.mockReset()
  storage.remove('changedAt')
  const Tools = {
    toLink,
    toMoneyFormatShow: (value: unknown) => Number(value).toFixed(2),
    assetsTransformShow: ({ value }: { value: unknown }) => Number(value) / 100,
    getOriginalPrice: () => null,
  }
  Object.assign($vFN, aSide<MemberFacade>({ Http: { post }, Tools: Tools as never }))
})

/** The actions on a page that shows something, and the reading of that. */
function actions(options?: { isDetail: boolean }) {
  const renew = vi.fn()
  return {
    ...onPage(() => {
      addReading(currentPage(), { isOld: () => true, renew })
      return useOrderActions(options)
    }),
    renew,
  }
}

const course = '{"type":"knowledge-payment","id":7}'
const opens: [string, ActionRecord, OrderProgrammeKey, string | undefined, object?][] = [
  ['C_PAY', {}, 'groupBuyingLevel', '/packOrder/pay/index', { type: 'groupBuyingLevel', id: 'A1' }],
  ['C_PAY', {}, 'periodization', '/packOrder/periodization/pay/index', { type: 'periodization', id: 'A1' }],
  ['C_COMMENT', {}, 'shop', '/packOrder/comment/index', { orderId: 'A1' }],
  [
    'C_COMMENT',
    { extendInfo: course, orderItemLst: [{ orderItemId: 3 }] as never },
    'shop',
    '/plugins/knowledge-payment/evaluation-detail/index',
    { id: 7, orderNo: 'A1', orderItemId: 3 },
  ],
  ['C_COMMENT', { extendInfo: 'knowledge-payment {' }, 'shop', '/packOrder/comment/index', { orderId: 'A1' }],
  ['C_NEW', {}, 'shop', undefined],
  ['toString', {}, 'shop', undefined],
]
it.each(opens)('%s of %o in %s opens %s', async (code, record, type, path, query) => {
  const { self: act } = actions()

  await act(code, { orderNo: 'A1', ...record }, type)

  expect(toLink.mock.calls).toEqual(path ? [[{ path, query }]] : [])
  expect(post).not.toHaveBeenCalled()
})

it.each([
  ['C_CANCEL', { orderNo: 'A1' }, true, false],
  // What is left isn't read again.
  ['C_R_CANCEL', { rightNo: 'R1' }, false, true],
  ['C_DEL', { orderNo: 'A1' }, false, true],
])('%s sends %o once it is confirmed, and only then', async (code, data, isReadAgain, isLeft) => {
  vi.useFakeTimers()
  const { self: act, page, renew } = actions({ isDetail: true })
  const back = vi.spyOn(page, 'back')
  const run = async (confirm: boolean) => {
    act(code, { orderNo: 'A1', rightNo: 'R1' }, 'dealer')
    await vi.advanceTimersByTimeAsync(0)
    notices.questions[0]?.answer(confirm)
    await vi.advanceTimersByTimeAsync(0)
  }

  await run(false)
  expect(post).not.toHaveBeenCalled()

  await run(true)
  expect(post.mock.calls.map(([sent]) => sent.data)).toEqual([data])
  expect(renew).toHaveBeenCalledTimes(isReadAgain ? 1 : 0)
  expect(storage.get('changedAt')).toBeTruthy()
  await vi.advanceTimersByTimeAsync(1000)
  expect(back).toHaveBeenCalledTimes(isLeft ? 1 : 0)
  vi.useRealTimers()
})

it('reads an order again after a call without an answer, which may have been obeyed', async () => {
  const { self: act, renew } = actions()
  const confirm = async () => {
    const done = act('C_CANCEL', { orderNo: 'A1' }, 'shop')
    await vi.waitFor(() => notices.questions[0]?.answer(true))
    await done
  }

  post.mockResolvedValue({ _ok: false, _failType: true, message: '订单已发货' })
  await confirm()
  expect(renew).not.toHaveBeenCalled()

  post.mockResolvedValue({ _ok: false, _failType: 'SystemError' })
  await confirm()
  expect(renew).toHaveBeenCalledOnce()
  expect(storage.get('changedAt')).toBeTruthy()
})

const inState = (stateValue: number, more = {}) => ({ orderFlow: { stateValue }, ...more }) as orderData
it.each([
  ['handOut', 'is cancelled', inState(2), inState(6), false],
  ['handOut', 'waits for its comment', inState(3), inState(4), true],
  ['handOut', 'of a team still waits at the counter', inState(4), inState(4), false],
  ['handOut', 'of a team was received', inState(4), inState(6, { receiveTimeStr: '2026-12-23 10:00:00' }), true],
  ['comment', 'is complete', inState(4), inState(5), true],
  ['comment', 'is refunded', inState(4), inState(6), false],
  ['comment', 'of a team still waits for it', inState(5), inState(5), false],
  ['comment', 'of a team is complete', inState(5), inState(6), true],
] as const)(
  'without an answer to %s an order that %s tells whether it is done',
  async (name, _, before, now, isDone) => {
    let order = before
    const load = async () => {
      order = now
      return true
    }

    expect(await hasMoved(name, () => order, load)()).toBe(isDone)
  },
)

const draw = (order: Partial<orderData>) =>
  mount(OrderSheet, { props: { order: order as orderData, isRightStatus: true }, global: { mocks: { $vFN } } })

it('draws what is known of an order, however little or odd that is', () => {
  const odd = { orderNo: 'A1', orderItemLst: [{ specsType: 2, spData: '{', rightStatus: 9, discountCacheLst: null }] }
  expect(draw(odd as never).text()).toContain('A1')
  expect(draw({}).text()).toContain('消费明细')
})

it.each([
  [{ payAmount: 0, freightAmount: 0 }, ['实收金额'], ['运费金额']],
  [
    { useIntegral: 300, integralAmount: 3, deductDetailLst: [{ useIntegral: 300, integralTypeId: 2 }] },
    ['积分抵扣3.00(3积分)'],
    ['实收金额'],
  ],
  [{ useIntegral: 300, integralAmount: 3 }, ['积分抵扣3.00'], ['(']],
  [{ deliveryType: 1, deliveryTypeStr: '无需配送', orderType: 2 }, ['订单类型充值订单'], ['收货地址']],
  [
    { deliveryType: 3, deliveryTypeStr: '自提', orderOfflineAddressRes: { city: '杭州', name: '总店', mobile: '1' } },
    ['自提信息杭州总店'],
    ['预留手机号'],
  ],
])('shows of %o %o, but not %o', (order, shown, hidden) => {
  const text = draw(order).text().replace(/\s/g, '')
  for (const part of shown) expect(text).toContain(part)
  for (const part of hidden) expect(text).not.toContain(part)
})

const noAnswer = { _ok: false, _failType: 'SystemError' }
it.each([
  ['keeps it without a network', noAnswer, false, 'A1'],
  ['drops it without a network after a change elsewhere', noAnswer, true, undefined],
  ['drops it when the platform refuses it', { _ok: false, _failType: true, message: '订单不存在' }, false, undefined],
])('an order that is read again: %s', async (_case, answer, hasChanged, shown) => {
  post.mockResolvedValueOnce({ _ok: true, data: { orderNo: 'A1' } }).mockResolvedValueOnce(answer)
  const { self } = onPage(() => useOrder('shop'))
  await self.load()
  if (hasChanged) noteChange()
  await self.load()

  expect(self.order.value?.orderNo).toBe(shown)
})
