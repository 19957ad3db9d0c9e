// @vitest-environment happy-dom
import { flushPromises, mount } from '@vue/test-utils'
import { beforeAll, expect, it, vi } from 'vitest'
import { h } from 'vue'
import { hideLoading, showLoading, showModal, showToast } from './notices'
import type { WindowSettings } from './route'
import Screen from './Screen.vue'
import { back, pushPage, startStack, topPage } from './stack'

vi.mock('./address', () => ({ createAddress: () => ({ follow() {} }) }))

const pictureCame = vi.fn()
const screen = mount(Screen)
beforeAll(async () => {
  vi.useFakeTimers()
  startStack({
    records: { list: {}, form: {} },
    loadPage: async () => ({ render: () => h('img', { onLoad: pictureCame }) }),
    windowDefaults: {} as WindowSettings,
    entryPage: 'list',
    goHome() {},
    launch() {},
  })
  await flushPromises()
})

it('shows a loading indicator with the page that waits, and only once the member has read what was told', async () => {
  const told = async () => {
    await flushPromises()
    const note = screen.find('.toast')
    return [note.exists() && note.text(), screen.get('.pages').attributes('inert') !== undefined]
  }
  const list = topPage()
  pushPage('form')
  await flushPromises()
  showLoading(list, { title: '正在生成海报', mask: true })
  expect(await told()).toEqual([false, false])

  showToast({ title: '保存成功' })
  back()
  expect(await told()).toEqual(['保存成功', true])
  vi.advanceTimersByTime(2000)
  expect(await told()).toEqual(['正在生成海报', true])

  const answer = showModal({ content: '再来一次？' })
  expect(await told()).toEqual([false, true])
  await screen.get('.confirm').trigger('click')
  expect((await answer).confirm).toBe(true)
  hideLoading(list)
  expect(await told()).toEqual([false, false])
})

it('leaves a picture its own listener, also when it is there in the very moment it is asked for', async () => {
  pushPage('form')
  await flushPromises()

  screen.get('.top img').element.dispatchEvent(new Event('load'))

  expect(pictureCame).toHaveBeenCalledTimes(1)
})
