// @vitest-environment happy-dom
import { flushPromises, shallowMount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import tTabbarBase from '@/components/tools/t-tabbar-base/index.vue'
import { $vFN, type MemberFacade } from '@/libs/facade'
import { aSide } from '@/libs/testing'
import pageTabbarBase from './index.vue'

const own = { list: [] }

it.each([
  ['no bar', { isOpen: false, isUseSystemDefault: false, tabbarTemplateId: '7' }, undefined],
  ['the app’s bar', { isOpen: true, isUseSystemDefault: true, tabbarTemplateId: '7' }, null],
  ['the app’s bar for want of an id', { isOpen: true, isUseSystemDefault: false, tabbarTemplateId: '' }, null],
  [
    'the app’s bar when its own can’t be had',
    { isOpen: true, isUseSystemDefault: false, tabbarTemplateId: 'gone' },
    null,
  ],
  ['a bar of its own', { isOpen: true, isUseSystemDefault: false, tabbarTemplateId: '7' }, own],
])('draws %s', async (_, desData, expected) => {
  const getDesignTemplate = vi.fn(async ({ id }) => ({ _ok: id === '7', templateContext: id === '7' ? own : null }))
  Object.assign($vFN, aSide<MemberFacade>({ Tools: { getDesignTemplate: getDesignTemplate as never } }))

  const box = shallowMount(pageTabbarBase, { props: { desData } })
  await flushPromises()

  const bar = box.findComponent(tTabbarBase)
  expect(bar.exists() ? bar.props('tabbarConfig') : undefined).toEqual(expected)
  const isAsked = desData.isOpen && !desData.isUseSystemDefault && desData.tabbarTemplateId !== ''
  expect(getDesignTemplate).toHaveBeenCalledTimes(isAsked ? 1 : 0)
})
