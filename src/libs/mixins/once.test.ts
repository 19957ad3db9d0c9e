// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { $vFN, type MemberFacade } from '../facade'
import { aSide } from '../testing'
import { useOnce } from './once'
import { onPage } from './testPage'

it('sends anew after a lost answer only when the platform says that nothing has arrived', async () => {
  const post = vi.fn()
  Object.assign($vFN, aSide<MemberFacade>({ Http: { post } }))
  const isDone = vi.fn<() => Promise<boolean | undefined>>()
  const { self: send } = onPage(() => useOnce(isDone))
  const apply = () => send({ url: 'apply' })

  post.mockResolvedValue({ _ok: false, _failType: true })
  expect(await apply()).toMatchObject({ _ok: false })
  expect(isDone).not.toHaveBeenCalled()

  post.mockResolvedValue({ _ok: false, _failType: 'SystemError' })
  isDone.mockResolvedValue(undefined)
  expect(await apply()).toMatchObject({ _ok: false })
  expect(await apply()).toMatchObject({ _ok: false })
  expect(post).toHaveBeenCalledTimes(2)

  isDone.mockResolvedValueOnce(false).mockResolvedValueOnce(true)
  expect(await apply()).toMatchObject({ _ok: true })
  expect(post).toHaveBeenCalledTimes(3)
})
