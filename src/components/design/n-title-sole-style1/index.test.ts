// @vitest-environment happy-dom
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { $vFN, type MemberFacade } from '@/libs/facade'
import { unscrolled } from '@/libs/mixins/pageScroll'
import { $store } from '@/libs/store'
import { aSide } from '@/libs/testing'
import type { cacheLocation } from '@/libs/tools/shop/address'
import { type Page, pageKey } from '@/runtime/page'
import { startPullDownRefresh } from '@/runtime/refresh'
import nTitleSoleStyle1 from './index.vue'

vi.mock('@/runtime/refresh', () => ({ startPullDownRefresh: vi.fn() }))

const aPlace = (own: Partial<cacheLocation>) => own as cacheLocation
const later = vi.fn()
let known: (place: cacheLocation) => void
let picked: (place: cacheLocation) => void

beforeEach(() => {
  vi.clearAllMocks()
  Object.assign(
    $vFN,
    aSide<MemberFacade>({
      Tools: {
        setNavigationBarColor() {},
        getCacheLocation: () => new Promise(resolve => (known = resolve)),
        chooseLocation: () => new Promise(resolve => (picked = resolve)),
      },
    }),
  )
})

const cell = (value: string) => ({ value })
const draw = () =>
  mount(nTitleSoleStyle1, {
    props: {
      desData: { showContent: { searchText: cell('搜商品'), transform_searchText: cell('搜') } },
      pageScrollData: unscrolled(),
    },
    global: { provide: { [pageKey as symbol]: { later } as Partial<Page> }, mocks: { $vFN, $store } },
  })

it('shows where the member is, and reloads the page for a place they pick', async () => {
  const title = draw()
  const place = title.get('.address')
  expect(place.text()).toBe('获取中...')

  known(aPlace({ status: false, city: '北京市' }))
  await flushPromises()
  expect(place.text()).toBe('选择位置')

  await place.trigger('click')
  picked(aPlace({ status: true, address: '人民广场', city: '上海市' }))
  await flushPromises()
  expect(place.text()).toBe('人民广场')
  expect(startPullDownRefresh).not.toHaveBeenCalled()
  const [ms, step] = later.mock.lastCall as [number, () => void]
  step()
  expect(ms).toBe(500)
  expect(startPullDownRefresh).toHaveBeenCalledOnce()
})

it('takes its second values on a scrolled page', async () => {
  const title = draw()
  expect(title.get('.field').text()).toBe('搜商品')

  await title.setProps({ pageScrollData: { ...unscrolled(), thresholdStatus: true } })

  expect(title.get('.field').text()).toBe('搜')
})
