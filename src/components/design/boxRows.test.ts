// @vitest-environment happy-dom
import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { $vFN, type MemberFacade } from '@/libs/facade'
import { onPage } from '@/libs/mixins/testPage'
import { aSide } from '@/libs/testing'
import { type Choice, useBoxRows } from './boxRows'

const post = vi.fn()
// The tests share one mock and look at its calls, so each must begin with none.
beforeEach(() => {
  post.mockReset()
  Object.assign($vFN, aSide<MemberFacade>({ Http: { post } }))
})

const rows = [{ id: 2 }, { id: 5 }, { id: 7 }]
/**
 * In the first case the text '7' finds the numeric id 7, 9 has no row and drops out, and the order
 * is that of `picked`. With "auto" `picked` plays no part, and without a type nothing is asked
 * although the answer would hold rows.
 */
const cases: [Choice, data: unknown, asked: string | undefined, shown: number[]][] = [
  [{ type: 'manual', picked: ['7', 2, 9, 5] }, rows, 'by-ids', [7, 2, 5]],
  [{ type: 'manual', picked: [5] }, { list: rows }, 'by-ids', [5]],
  [{ type: 'auto', picked: [5] }, { list: rows }, 'first', [2, 5, 7]],
  [{ type: 'auto' }, null, 'first', []],
  [{ type: 'manual', picked: [] }, rows, undefined, []],
  [{}, rows, undefined, []],
]
it.each(cases)('%o with the answer %j asks %s and shows %j', async (choice, data, asked, shown) => {
  post.mockResolvedValue({ _ok: true, data })
  const { self } = onPage(() =>
    useBoxRows<{ id: number }>(choice, { manual: { url: 'by-ids' }, auto: { url: 'first' } }, 'id'),
  )
  await flushPromises()

  // Comparing the whole list also proves that no second request went out.
  expect(post.mock.calls.map(([{ url }]) => url)).toEqual(asked ? [asked] : [])
  expect(self.rows.value.map(({ id }) => id)).toEqual(shown)
})

it('offers another try when no answer came, not after a refusal', async () => {
  post.mockResolvedValue({ _ok: false, _failType: 'SystemError' })
  const { self } = onPage(() => useBoxRows({ type: 'auto' }, { manual: { url: '' }, auto: { url: 'first' } }))
  await flushPromises()
  expect(self.isLost.value).toBe(true)

  post.mockResolvedValue({ _ok: false, _failType: 'NotAccess' })
  // `retry` doesn't choose the request anew: it sends the one that the first load kept, hence the
  // same url below.
  await self.retry()
  expect(self.isLost.value).toBe(false)
  expect(post.mock.lastCall?.[0]).toMatchObject({ url: 'first' })
})
