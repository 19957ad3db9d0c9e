// @vitest-environment happy-dom
import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { deductions } from '@/components/store/deductions'
import { $vFN, type MemberFacade } from '@/libs/facade'
import type { requestOptions } from '@/libs/http/types'
import { onPage } from '@/libs/mixins/testPage'
import { aSide } from '@/libs/testing'
import { useQuote } from './quote'

it('has nothing to pay until the customer sees what a choice has made of the sum', async () => {
  let payAmount = '100'
  let isSlow = false
  let answer = () => {}
  const post = async ({ url }: requestOptions) => {
    const data = { confirmOrderKey: 'K', payAmount, itemCacheList: [{ orderItemKey: 'K-1' }] }
    if (isSlow && url.endsWith('getConfirmOrder')) await new Promise<void>(resolve => (answer = resolve))
    return { _ok: true, data }
  }
  Object.assign($vFN, aSide<MemberFacade>({ Http: { post: vi.fn(post) as never } }))
  const { self } = onPage(() => useQuote('501'))
  self.orderAmount.value = '100'
  self.quote()
  expect([await self.settle(), self.isCurrent.value]).toEqual([true, true])

  isSlow = true
  payAmount = '91.2'
  await self.choose(deductions[0])
  expect([await self.settle(), self.isCurrent.value]).toEqual([false, false])

  answer()
  await flushPromises()
  expect([await self.settle(), self.isCurrent.value, self.order.value?.payAmount]).toEqual([true, true, '91.2'])
})
