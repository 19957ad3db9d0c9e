// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { notices } from '@/runtime/notices'
import { $vFN, type MemberFacade } from '../facade'
import { aSide } from '../testing'
import { type IsDone, useOnce } from './once'
import { isUnanswered } from './request'
import { onPage } from './testPage'

const post = vi.fn()
const isDone = vi.fn<IsDone>()
const refused = { _ok: false, _failType: true }
const noAnswer = { _ok: false, _failType: 'SystemError' }

function begin() {
  post.mockReset()
  isDone.mockReset()
  Object.assign($vFN, aSide<MemberFacade>({ Http: { post } }))
  const { once } = onPage(useOnce).self
  return (name = '小满') => once({ url: 'apply', data: { name } }, isDone)
}

it('sends anew after a lost answer only when the platform says that nothing has arrived', async () => {
  const apply = begin()
  post.mockResolvedValue(refused)
  expect(await apply()).toMatchObject({ _ok: false })
  expect(isDone).not.toHaveBeenCalled()

  post.mockResolvedValue(noAnswer)
  isDone.mockResolvedValue(undefined)
  expect(await apply()).toMatchObject({ _ok: false })
  expect(await apply()).toMatchObject({ _ok: false })
  expect(post).toHaveBeenCalledTimes(2)

  isDone.mockResolvedValueOnce(false).mockResolvedValueOnce(true)
  expect(await apply()).toMatchObject({ _ok: true })
  expect(post).toHaveBeenCalledTimes(3)
})

it('calls nothing done that was corrected after it had arrived', async () => {
  const apply = begin()
  post.mockResolvedValue(noAnswer)
  isDone.mockResolvedValueOnce(undefined)
  await apply()

  isDone.mockResolvedValue(true)
  for (const answer of [await apply('小雪'), await apply('小雪')]) {
    expect(answer).toMatchObject({ _ok: false })
    expect(isUnanswered(answer)).toBe(false)
  }
  expect(post).toHaveBeenCalledOnce()
  expect(notices.toast?.title).toContain('本次修改未提交')
})
