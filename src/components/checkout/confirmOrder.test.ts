// @vitest-environment happy-dom
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { $vFN, type MemberFacade } from '@/libs/facade'
import type { requestOptions } from '@/libs/http/types'
import { onPage } from '@/libs/mixins/testPage'
import { storage } from '@/libs/storage'
import { $store } from '@/libs/store'
import { aSide } from '@/libs/testing'
import { notices } from '@/runtime/notices'
import type { preOrder } from '@/types/checkout'
import { type ConfirmOptions, useConfirmOrder } from './confirmOrder'

vi.mock('@/libs/mixins/pageBase', () => ({ usePageBase: (own: object) => own }))

const address = { id: 1, province: '浙江省' }
const aPreOrder = (own: Partial<preOrder> = {}): preOrder => ({
  deliveryType: 2,
  productType: 1,
  memberReceiveAddress: address,
  isSupportReceiveAddress: 1,
  payAmount: '9.90',
  itemCacheList: [{ orderItemKey: 'item-1' }],
  ...own,
})

const post = vi.fn()
const toLink = vi.fn()
let answers: Record<string, object>

beforeEach(() => {
  storage.remove('sent')
  $store.set_selfDeliveryContact({ name: '', mobile: '13800000000' })
  answers = { commitConfirmOrder: { _ok: true, data: { orderNo: 'A1', isNeedPay: 1 } }, updateOrderFreight: {} }
  post.mockReset().mockImplementation(async ({ url }: requestOptions) => answers[url.split('/').at(-1) ?? ''])
  toLink.mockReset()
  const getAuthAppItemName = () => '平台'
  Object.assign($vFN, aSide<MemberFacade>({ Http: { post }, Tools: { toLink, getAuthAppItemName } }))
})

/** The confirm page of a pre-order, as it stands once it has shown. */
async function open(found: Partial<preOrder> = {}, options: ConfirmOptions = { type: 'shop' }, query = {}) {
  answers.getConfirmOrder = { _ok: true, data: aPreOrder(found) }
  const { page, self } = onPage(() => useConfirmOrder(options), query)
  const replace = vi.spyOn(page, 'replace')
  await self.base._onMounted()
  return { ...self, replace }
}
const calls = (service: string) => post.mock.calls.map(([{ url }]) => url).filter(url => url.endsWith(service))

it.each<[fault: string, found: Partial<preOrder>, looksAt?: number, mobile?: string]>([
  ['请选择收货地址', { memberReceiveAddress: null }],
  ['当前收货地址不支持配送', { isSupportReceiveAddress: 0 }],
  ['请选择自提地址', { deliveryType: 3 }],
  ['请选择自提地址', { deliveryType: 3, offlineAddress: { id: 0, province: '', detailAddress: '' } }],
  ['自提预留手机号不能为空', { deliveryType: 3, offlineAddress: address }, 3, ''],
  ['自提预留手机号格式不正确', { deliveryType: 3, offlineAddress: address }, 3, '10800000000'],
  // A tab was tapped, and nothing chosen under it.
  ['请选择自提地址', {}, 3],
  ['请选择收货地址', { deliveryType: 3, offlineAddress: address }, 2],
])('asks to mend what is missing: %s', async (fault, found, looksAt, mobile = '13800000000') => {
  const { submitOrder, deliveryType } = await open(found)
  if (looksAt) deliveryType.value = looksAt
  $store.set_selfDeliveryContact({ name: '', mobile })

  await submitOrder()

  expect(notices.toast?.title).toBe(fault)
  expect(calls('commitConfirmOrder')).toEqual([])
})

it('places one order, whatever the member taps, and leads back to it', async () => {
  const { submitOrder, isUnsure, base, replace } = await open({}, { type: 'freeGiving', payAs: 'freeGivingReceive' })

  let answer = (_: object) => {}
  answers.commitConfirmOrder = new Promise(resolve => {
    answer = resolve
  })
  const first = submitOrder()
  await vi.waitFor(() => expect(calls('commitConfirmOrder')).toHaveLength(1))
  await submitOrder()
  expect(isUnsure.value).toBe(false)
  answer({ _ok: true, data: { orderNo: 'A1', isNeedPay: 1 } })
  await first
  await submitOrder()

  expect(calls('commitConfirmOrder')).toEqual(['plugin/free-giving/api/give/commitConfirmOrder'])
  const query = { id: 'A1', type: 'freeGivingReceive', isNeedPay: 1 }
  expect(toLink.mock.calls).toEqual([[{ path: '/packOrder/pay/index', query }]])
  await base._onMounted()
  expect(replace).toHaveBeenCalledWith('packOrder/mergeList/index', { type: 'freeGivingReceive' })
})

it('tells of a refusal on a page of its own', async () => {
  const { submitOrder, replace } = await open()
  answers.commitConfirmOrder = { _ok: false, _failType: true, message: '满100&减10 已抢完' }

  await submitOrder()

  const [, query] = replace.mock.calls[0] ?? []
  expect(decodeURIComponent(String(query?.msg))).toBe('满100&减10 已抢完')
  expect(query?.msg).not.toContain('&')
})

const silence = { _ok: false, _failType: 'SystemError' }
const refusal = { _ok: false, _failType: true, message: '订单已提交' }

describe.each([
  ['nothing', silence],
  ['the page of a proxy', { _ok: false, _failType: true, strContent: '<html>' }],
  ['no number', { _ok: true, data: null }],
])('an order that was answered with %s', (_, answer) => {
  it('is placed a second time on purpose only, whatever the pre-order says, and in all windows', async () => {
    const { submitOrder, isUnsure, replace } = await open()
    const otherWindow = await open()
    answers.commitConfirmOrder = answer
    await submitOrder()
    await submitOrder()
    await otherWindow.submitOrder()
    const reloaded = await open()
    await reloaded.submitOrder()
    expect([isUnsure.value, otherWindow.isUnsure.value, reloaded.isUnsure.value]).toEqual([true, true, true])
    expect(calls('commitConfirmOrder')).toHaveLength(1)

    // Of the first one, a refusal says nothing.
    answers.commitConfirmOrder = refusal
    await reloaded.submitOrder(true)
    expect([reloaded.isUnsure.value, replace.mock.calls.length]).toEqual([true, 0])

    answers.commitConfirmOrder = { _ok: true, data: { orderNo: 'A2' } }
    await submitOrder(true)
    await otherWindow.submitOrder(true)
    expect(calls('commitConfirmOrder')).toHaveLength(3)
    expect(otherWindow.replace.mock.calls).toEqual([['packOrder/mergeList/index', { type: 'shop' }]])
  })

  it('is looked for among the orders once its pre-order is gone', async () => {
    const { submitOrder, replace } = await open()
    answers.commitConfirmOrder = answer
    answers.getConfirmOrder = refusal

    await submitOrder()

    expect(replace.mock.calls).toEqual([['packOrder/mergeList/index', { type: 'shop' }]])
  })
})

it('reads the sum again when a change was not answered', async () => {
  const { submitOrder, change, order } = await open()
  answers.updateConfirmOrder = silence
  answers.getConfirmOrder = silence
  await change('coupon', {})
  await vi.waitFor(() => expect(calls('getConfirmOrder')).toHaveLength(2))

  answers.getConfirmOrder = { _ok: true, data: aPreOrder({ payAmount: '4.90' }) }
  await submitOrder()

  expect(order.value?.payAmount).toBe('4.90')
  expect(calls('commitConfirmOrder')).toEqual([])
})

it('places no order while a supplier has not said what the freight is', async () => {
  answers.updateOrderFreight = silence
  const goods = { isScm: 1, scmType: 1 }
  const { submitOrder } = await open({ itemCacheList: [{ orderItemKey: '1', orderProductLst: [goods as never] }] })
  await submitOrder()
  expect(calls('commitConfirmOrder')).toEqual([])

  answers.updateOrderFreight = refusal
  await submitOrder()
  expect(calls('commitConfirmOrder')).toHaveLength(1)
})

it('places an order for the sum that shows, and no other', async () => {
  const { submitOrder, change, isReading } = await open()
  let answer = (_: object) => {}
  answers.updateConfirmOrder = { _ok: true }
  answers.getConfirmOrder = new Promise(resolve => {
    answer = resolve
  })
  await change('coupon', {})
  await submitOrder()

  answer(silence)
  await vi.waitFor(() => expect(isReading.value).toBe(false))
  answers.getConfirmOrder = { _ok: true, data: aPreOrder({ payAmount: '4.90' }) }
  await submitOrder()
  expect(calls('commitConfirmOrder')).toEqual([])

  await submitOrder()
  expect(calls('commitConfirmOrder')).toHaveLength(1)
})

it('has supplied goods priced for freight before the member sees them', async () => {
  const supplied = (isScm: number, scmType: number) => ({
    orderItemKey: `${isScm}${scmType}`,
    orderProductLst: [{ isScm, scmType }] as never,
  })
  await open({ itemCacheList: [supplied(1, 1), supplied(1, 2), supplied(0, 1)] })

  expect(post.mock.calls.map(([{ url }]) => url.split('/').at(-1))).toEqual([
    'getConfirmOrder',
    'updateOrderFreight',
    'getConfirmOrder',
  ])
})

it('takes points once, though the member comes back with another pre-order', async () => {
  const exchange = (key: string, payAmount = 0) => open({ payAmount }, undefined, { key })
  const otherWindow = await exchange('0')
  answers.commitConfirmOrder = silence
  await (await exchange('1')).submitOrder()
  await (await exchange('2')).submitOrder()
  await otherWindow.submitOrder()
  expect(calls('commitConfirmOrder')).toHaveLength(1)
  await (await exchange('3', 9.9)).submitOrder()
  expect(calls('commitConfirmOrder')).toHaveLength(2)
})

it('orders nothing while the sum of a later choice is still on its way', async () => {
  const { submitOrder, change, isReading } = await open()
  answers.updateConfirmOrder = { _ok: true }
  answers.getConfirmOrder = silence
  await change('coupon', {})
  await vi.waitFor(() => expect(isReading.value).toBe(false))
  let answer = (_: object) => {}
  answers.getConfirmOrder = new Promise(resolve => {
    answer = resolve
  })
  const submitted = submitOrder()
  await vi.waitFor(() => expect(calls('getConfirmOrder')).toHaveLength(3))
  answers.getConfirmOrder = new Promise(() => {})
  await change('coupon', {})
  answer({ _ok: true, data: aPreOrder() })
  await submitted
  expect(calls('commitConfirmOrder')).toEqual([])
})
