// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { $vFN, type MemberFacade } from '@/libs/facade'
import { aSide } from '@/libs/testing'
import vSearchBox from './index.vue'

it.each([
  ['shop', [[{ path: '/packShop/goodsSearch/index' }]]],
  ['store', [[{ path: '/packStore/multipleSearch/index' }]]],
  ['constructor', []],
])('opens the search of type "%s"', async (type, opened) => {
  const toLink = vi.fn()
  Object.assign($vFN, aSide<MemberFacade>({ Tools: { toLink } }))
  const desData = { layoutValue: 'content_default', showContent: { type: { value: type as 'shop' } } }

  await mount(vSearchBox, { props: { desData } }).trigger('click')

  expect(toLink.mock.calls).toEqual(opened)
})
