// @vitest-environment happy-dom
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { $vFN, type MemberFacade } from '@/libs/facade'
import { onPage } from '@/libs/mixins/testPage'
import { aSide } from '@/libs/testing'
import { pageKey } from '@/runtime/page'
import SavedAddressPicker from './SavedAddressPicker.vue'

it('loads the addresses at each opening, keeps them when that fails, and hands out the chosen one as it is now', async () => {
  const post = vi.fn()
  Object.assign($vFN, aSide<MemberFacade>({ Http: { post } }))
  const { page } = onPage(() => {})
  const drawn = mount(SavedAddressPicker, {
    props: { modelValue: '2' },
    slots: { default: '<i class="choice">选择地址</i>' },
    global: { provide: { [pageKey as symbol]: page } },
  })
  const open = async () => {
    await drawn.get('.choice').trigger('click')
    await flushPromises()
  }
  const cards = () => drawn.findAll('.address')
  expect(post).not.toHaveBeenCalled()

  post.mockResolvedValueOnce({ _ok: false })
  await open()
  expect(drawn.text()).toContain('加载失败')
  expect(drawn.text()).not.toContain('添加地址')

  const rows = [
    { id: 1, name: '小满', province: '浙江省', city: '杭州市', defaultStatus: 1 },
    { id: 2, name: '周掌柜', province: '浙江省', city: '宁波市', defaultStatus: 0 },
  ]
  post.mockResolvedValueOnce({ _ok: true, data: rows }).mockResolvedValueOnce({ _ok: false })
  await open()
  await open()
  expect(cards().map(card => card.attributes('aria-pressed'))).toEqual(['false', 'true'])
  expect(cards()[0]?.text()).toContain('默认')

  await cards()[0]?.trigger('click')
  expect(drawn.emitted('change')).toEqual([[rows[0]]])
  expect(drawn.emitted('update:modelValue')).toEqual([[1]])

  const corrected = { ...rows[0], city: '绍兴市' }
  post.mockResolvedValueOnce({ _ok: true, data: [corrected] }).mockResolvedValueOnce({ _ok: true, data: [] })
  await drawn.setProps({ modelValue: 1 })
  await open()
  await open()
  expect(drawn.emitted('change')).toEqual([[rows[0]], [corrected], [undefined]])
  expect(drawn.emitted('update:modelValue')).toEqual([[1], [undefined]])
})
