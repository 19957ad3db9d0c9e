// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { h, nextTick } from 'vue'
import { onPage } from '@/libs/mixins/testPage'
import { pageKey } from '@/runtime/page'
import tListBlock from './index.vue'

it('leaves out the one row that can’t be drawn', async () => {
  const { page } = onPage(() => {})
  const rows: (string | null)[] = ['第一单', '第二单', '第三单']
  const block = mount(tListBlock, {
    props: { rows, at: 0, rowHeight: '400rpx' },
    slots: { default: ({ row }: { row: unknown }) => h('p', (row as string).trim()) },
    global: { provide: { [pageKey as symbol]: page }, config: { errorHandler() {} } },
  })

  await block.setProps({ rows: ['第一单', null, '第三单'] })
  await nextTick()

  expect(block.text()).toBe('第一单第三单')
})
