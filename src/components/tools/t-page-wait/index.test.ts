// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { h, nextTick } from 'vue'
import { $vFN, type MemberFacade } from '@/libs/facade'
import { useForm } from '@/libs/mixins/form'
import { usePageBase } from '@/libs/mixins/pageBase'
import { useRecord } from '@/libs/mixins/record'
import { onPage } from '@/libs/mixins/testPage'
import { noteChange } from '@/libs/pageWork'
import { $store } from '@/libs/store'
import { aSide } from '@/libs/testing'
import { notices, showToast } from '@/runtime/notices'
import { pageKey } from '@/runtime/page'
import tPageWait from './index.vue'

const post = vi.fn()
const nothing = async () => {}
const Tools = {
  ...{ toRecomMemberCode: nothing, initConfigApp: nothing, setPageShare() {}, setHistoryPageLog() {} },
  ...{ initSensorsData() {}, getShopInfo: () => '', getUserInfo: () => null },
} as unknown as MemberFacade['Tools']
Object.assign($vFN, aSide<MemberFacade>({ Http: { post }, Tools }))
$store.set_platformConfig({ name: '商城', ossDomain: '' })

it('offers another try only where one may help', async () => {
  const lost = { _ok: false, _failType: 'SystemError' }
  const refused = { _ok: false, _failType: true, message: '活动已结束' }
  const none = { _ok: true, data: null }
  const textAfter = async (...answers: object[]) => {
    const { page } = onPage(() => {
      const records = answers.map(() => useRecord(() => ({ url: 'activity' })))
      usePageBase({
        async _onCreated() {
          for (const { load } of records) await load()
        },
      })
    })
    for (const answer of answers) post.mockResolvedValueOnce(answer)
    const frame = mount(tPageWait, { global: { provide: { [pageKey as symbol]: page } } })
    page.emit('load', {})
    page.emit('show')
    await vi.waitFor(() => expect(frame.text()).not.toContain('正在加载'))
    return frame.text()
  }

  expect(await textAfter(none)).toBe('这里什么也没有')
  expect(await textAfter(none, refused)).toBe('活动已结束')
  expect(await textAfter(none, refused, lost)).toContain('重新加载')
})

it('brings a form with its record, however late, and keeps what was typed into it', async () => {
  const { page, self } = onPage(() => {
    const record = useRecord<{ name: string }>(() => ({ url: 'address' }))
    const { form, fill } = useForm({ name: '', detail: '' })
    usePageBase({
      async _onCreated() {
        if (await record.load()) fill(record.value ?? {})
      },
    })
    return { record, form }
  })
  const frame = mount(() => (self.record.value ? h('p', '表单') : h(tPageWait)), {
    global: { provide: { [pageKey as symbol]: page } },
  })
  const show = async (name?: string) => {
    post.mockResolvedValue(name ? { _ok: true, data: { name } } : { _ok: false, _failType: 'SystemError' })
    page.emit('show')
    await vi.waitFor(() => expect(frame.text()).toMatch(/表单|重新加载/))
    await new Promise(resolve => setTimeout(resolve, 5))
    return frame.text()
  }

  page.emit('load', {})
  expect(await show()).toContain('重新加载')
  noteChange()
  expect(await show('林小满')).toBe('表单')
  expect(self.form.name).toBe('林小满')

  self.form.detail = '5号'
  noteChange()
  expect(await show()).toContain('重新加载')
  post.mockResolvedValue({ _ok: true, data: { name: '林大满' } })
  await frame.get('button').trigger('click')
  await vi.waitFor(() => expect(frame.text()).toBe('表单'))
  expect(self.record.value).toEqual({ name: '林大满' })
  expect(self.form).toEqual({ name: '林小满', detail: '5号' })
})

it('says once why there is nothing, however many calls are refused for it', async () => {
  const { page } = onPage(() => {})
  page.self = { pageReasons: new Map([[{}, '门店不存在']]) }
  const frame = mount(tPageWait, { global: { provide: { [pageKey as symbol]: page } } })
  expect(frame.text()).toBe('门店不存在')

  showToast({ title: '门店不存在' })
  await nextTick()
  expect(notices.toast).toBeNull()
  showToast({ title: '复制成功' })
  await nextTick()
  expect(notices.toast?.title).toBe('复制成功')
})
