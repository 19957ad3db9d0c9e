// @vitest-environment happy-dom
import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { $vFN, type MemberFacade } from '@/libs/facade'
import { onPage } from '@/libs/mixins/testPage'
import { aSide } from '@/libs/testing'
import { useFiling } from './sentForm'

it('files a form once, though the member leaves and comes back before the answer', async () => {
  const post = vi.fn(() => new Promise(() => {}))
  const getCustomFormSubmitState = () => ({ submitId: 7, decorationId: 1 })
  const Tools = { getCustomFormSubmitState, setCustomFormSubmitState() {} }
  Object.assign($vFN, aSide<MemberFacade>({ Http: { post: post as never }, Tools }))
  const file = () => onPage(useFiling).self.file(1, false, () => ({ url: 'apply' }))

  file()
  await flushPromises()
  file()
  await flushPromises()

  expect(post).toHaveBeenCalledOnce()
})
