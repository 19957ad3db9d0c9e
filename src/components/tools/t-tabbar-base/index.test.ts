// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { afterEach, expect, it } from 'vitest'
import { nextTick } from 'vue'
import { $vFN, type MemberFacade } from '@/libs/facade'
import { $store } from '@/libs/store'
import { aSide } from '@/libs/testing'
import { createSystemTools } from '@/libs/tools/global/system'
import { type Page, pageKey } from '@/runtime/page'
import type { tabbarBaseConfig } from '@/types/design'
import tTabbarBase from './index.vue'

const { parseLink, toUrl } = createSystemTools($vFN)
$vFN.Tools = aSide<MemberFacade>({ Tools: { parseLink, toUrl } }).Tools
afterEach(() => $store.set_tabbarBaseConfig(null))

const aBar = (...links: unknown[]) =>
  ({
    isShowType: 0,
    list: links.map((link, at) => ({
      text: `${at}`,
      iconPath: 'plain',
      selectedIconPath: 'chosen',
      linkPath: typeof link === 'string' ? link : JSON.stringify(link),
    })),
  }) as tabbarBaseConfig

const draw = (query: Page['query'] = {}, tabbarConfig?: tabbarBaseConfig) =>
  mount(tTabbarBase, {
    props: { tabbarConfig },
    global: {
      provide: { [pageKey as symbol]: { route: 'packSource/microPage/index', query } as Page },
      mocks: { $store, $vFN },
    },
  })

it.each([
  ['without query', {}, '0'],
  ['with the query of a link', { id: '5' }, '1'],
  ['with another query', { id: '6' }, ''],
  ['by a shared link', { mid: 'M10001' }, '0'],
])('marks the item that leads to this very page: %s', (_, query, expected) => {
  const path = '/packSource/microPage/index'
  $store.set_tabbarBaseConfig(aBar({ path, query: {} }, { path, query: { id: 5 } }, '{not a link'))

  const current = draw(query).findAll('[aria-current=page]')

  expect(current.map(item => item.text()).join()).toBe(expected)
  for (const item of current) expect(item.get('img').attributes('src')).toBe('chosen')
})

it('draws whichever record changed last, and nothing for an empty one', async () => {
  $store.set_tabbarBaseConfig(aBar({}, {}))
  const bar = draw({}, aBar({}))
  const count = async () => {
    await nextTick()
    return bar.findAll('button').length
  }
  expect(await count()).toBe(2)

  await bar.setProps({ tabbarConfig: aBar({}, {}, {}) })
  expect(await count()).toBe(3)

  $store.set_tabbarBaseConfig(aBar({}))
  expect(await count()).toBe(1)

  $store.set_tabbarBaseConfig({} as tabbarBaseConfig)
  expect(await count()).toBe(0)
})
