// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { reactive } from 'vue'
import { $vFN, type MemberFacade } from '@/libs/facade'
import { $store } from '@/libs/store'
import { aSide } from '@/libs/testing'
import type { systemInfo } from '@/libs/tools/global/init'
import { type Page, pageKey } from '@/runtime/page'
import tAppTitleMode from '../t-app-title-mode/index.vue'
import tNavBarBase from './index.vue'

const setNavigationBarTitle = vi.fn()
$vFN.Tools = aSide<MemberFacade>({ Tools: { setNavigationBarTitle, setNavigationBarColor() {} } }).Tools
$store.set_systemInfo({
  theme: { navigateColor: '#f2f2f2', navigateColorReversal: '#000000' },
  info: { statusHeight: 0 },
} as systemInfo)

function draw(props: InstanceType<typeof tNavBarBase>['$props']) {
  const page = { self: reactive({ pageScrollData: { thresholdStatus: false } }) }
  const bar = mount(tNavBarBase, {
    props,
    global: { provide: { [pageKey as symbol]: page as unknown as Page }, mocks: { $store, $vFN } },
  })
  const colours = () => {
    const { backgroundColor, frontColor } = bar.getComponent(tAppTitleMode).props()
    return [backgroundColor, frontColor]
  }
  return { bar, page, colours }
}

it.each([
  [{}, ['#f2f2f2', 'black'], ['#f2f2f2', 'black']],
  [{ backgroundColor: 'transparent', frontColor: 'White' }, ['transparent', 'white'], ['#f2f2f2', 'black']],
  [{ backgroundColor: 'effect', frontColor: 'effect' }, ['var(--color-effect)', 'white'], ['#f2f2f2', 'black']],
  [
    { backgroundColor: '#ffffff', backgroundColorThreshold: '#ffffff', frontColorThreshold: '#ffffff' },
    ['#ffffff', 'white'],
    ['#ffffff', 'white'],
  ],
  [{ frontColor: '#fff' }, ['#f2f2f2', 'black'], ['#f2f2f2', 'black']],
])('takes its colours from %o near the top and the theme further down', async (props, top, scrolled) => {
  const { page, colours } = draw(props)
  expect(colours()).toEqual(top)

  page.self.pageScrollData = { thresholdStatus: true }
  await vi.waitFor(() => expect(colours()).toEqual(scrolled))
})

it('titles its own page, whichever is on top', async () => {
  const { bar, page } = draw({ title: '订单' })
  await bar.setProps({ title: '订单详情' })

  expect(setNavigationBarTitle.mock.calls.slice(-2)).toEqual([
    ['订单', page],
    ['订单详情', page],
  ])
})
