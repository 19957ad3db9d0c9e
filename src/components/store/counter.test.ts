// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { $vFN, type MemberFacade } from '@/libs/facade'
import { onPage } from '@/libs/mixins/testPage'
import { aSide } from '@/libs/testing'
import { notices } from '@/runtime/notices'
import { useCounter } from './counter'

it('reads the customer again after a change, and after silence sends the clerk to the records', async () => {
  const post = vi.fn().mockResolvedValue({ _ok: true })
  Object.assign($vFN, aSide<MemberFacade>({ Http: { post } }))
  const customer = { load: vi.fn(async () => true) }
  const openRecords = vi.fn()
  const { self } = onPage(() => useCounter(customer))
  const consume = () => self.act('扣款', openRecords, { request: { url: 'consume' } })

  expect(await consume()).toBe(true)
  expect(customer.load).toHaveBeenCalledTimes(1)

  post.mockResolvedValue({ _ok: false, _failType: true })
  expect(await consume()).toBe(false)
  expect(customer.load).toHaveBeenCalledTimes(1)

  post.mockResolvedValue({ _ok: false, _failType: 'SystemError' })
  const silent = consume()
  await vi.waitFor(() => expect(notices.questions[0]?.content).toContain('以免重复扣款'))
  notices.questions[0]?.answer(true)
  expect(await silent).toBe(false)
  expect(customer.load).toHaveBeenCalledTimes(2)
  expect(openRecords).toHaveBeenCalledOnce()
})
