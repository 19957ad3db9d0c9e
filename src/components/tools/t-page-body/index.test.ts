// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { h, nextTick, reactive } from 'vue'
import { onPage } from '@/libs/mixins/testPage'
import { pageKey } from '@/runtime/page'
import tPageBody from './index.vue'

function draw(content: () => unknown, missing = false) {
  const core = reactive({ pageLoad: false, pageHasFailed: false })
  const { page } = onPage(() => {})
  page.self = core
  const body = mount(tPageBody, {
    props: { missing },
    slots: { default: content as () => ReturnType<typeof h> },
    global: { provide: { [pageKey as symbol]: page }, config: { errorHandler() {} } },
  })
  return { body, core }
}

it('offers another try for content that can’t be drawn, until other data have mended it', async () => {
  const order = reactive({ goods: { name: '茶杯' } as { name: string } | null })
  const { body } = draw(() => h('p', (order.goods as { name: string }).name))
  const textWith = async (goods: typeof order.goods) => {
    order.goods = goods
    await nextTick()
    await nextTick()
    return body.text()
  }

  expect(await textWith(null)).toContain('重新加载')
  expect(await textWith({ name: '茶壶' })).toBe('茶壶')
})

it('ends the wait for content when the page breaks off before it is there', async () => {
  const { body, core } = draw(() => h('p', '订单'), true)
  core.pageHasFailed = true
  await body.setProps({ missing: false })
  expect(body.text()).toContain('重新加载')

  core.pageHasFailed = false
  await nextTick()
  expect(body.text()).toBe('订单')
})

it('tells what is on its way from what there is none of', async () => {
  const { body } = draw(() => h('p', '订单'))
  await body.setProps({ needs: [undefined, null] })
  expect(body.text()).toContain('重新加载')
  await body.setProps({ needs: [{}, null] })
  expect(body.text()).toBe('这里什么也没有')
  await body.setProps({ needs: [{}, []] })
  expect(body.text()).toBe('订单')
})
