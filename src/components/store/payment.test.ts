// @vitest-environment happy-dom
import { afterEach, expect, it, vi } from 'vitest'
import { $oFN, type MerchantFacade } from '@/libs/facade'
import type { requestOptions } from '@/libs/http/types'
import { storage } from '@/libs/storage'
import { aSide } from '@/libs/testing'
import { notices } from '@/runtime/notices'
import { createPage } from '@/runtime/page'
import { placeStoreOrder } from './payment'

afterEach(() => storage.remove('sentOrders'))

const order = (orderStatus: number) => ({ _ok: true, data: { orderStatus } })
const refusal = { _ok: false }
const silence = { _ok: false, _failType: 'SystemError' }

it.each([
  ['is still to be paid', order(1), undefined, 'S1'],
  ['was cancelled', order(6), undefined, 'S2'],
  ['is paid, and the member wants no other', order(5), false, undefined],
  ['is paid, and the member wants another one', order(5), true, 'S2'],
  ['was deleted, and the member orders anew', refusal, true, 'S2'],
  ["can't be asked about", silence, undefined, 'S1'],
])('when the earlier order %s', async (_, earlier, isConfirmed, expected) => {
  const page = createPage('store-app/test/index', {}, {}, {} as never, { isTop: () => true, back() {}, replace() {} })
  page.self = { isMerchant: true, isCustomer: true }
  storage.set('sentOrders', [{ key: 'mine', orderNo: 'S1' }])
  const post = async ({ url }: requestOptions) =>
    url.endsWith('getItem') ? earlier : { _ok: true, data: { orderNo: 'S2', isNeedPay: 1 } }
  Object.assign($oFN, aSide<MerchantFacade>({ Http: { post: post as never } }))

  const placed = placeStoreOrder(page, 'mine', { url: 'recharge' }, '再来一次？')
  if (isConfirmed !== undefined) {
    await vi.waitUntil(() => notices.questions[0])
    notices.questions[0].answer(isConfirmed)
  }
  expect((await placed)?.data).toEqual(expected && { orderNo: expected, isNeedPay: 1 })
})
