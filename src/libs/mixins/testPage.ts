import { mount } from '@vue/test-utils'
import { defineComponent, h } from 'vue'
import { createPage, type Page, pageKey } from '@/runtime/page'
import type { Query } from '@/runtime/route'

export interface TestPage<Self> {
  page: Page
  self: Self
  setTop(isTop: boolean): void
}

/** For tests: sets a behaviour up on a page of its own. Raise the page's events with `page.emit`. */
export function onPage<Self>(setUp: () => Self, query: Query = {}): TestPage<Self> {
  let isTop = true
  const settings = { enablePullDownRefresh: true, navigationBarTitleText: '' } as Page['settings']
  const page = createPage('pages/test/index', query, {}, settings, {
    isTop: () => isTop,
    back() {},
    replace() {},
  })
  let self: Self | undefined
  const component = defineComponent({
    setup() {
      self = setUp()
      return () => h('div')
    },
  })
  mount(component, { global: { provide: { [pageKey as symbol]: page } } })
  return {
    page,
    self: self as Self,
    setTop(value) {
      isTop = value
    },
  }
}
