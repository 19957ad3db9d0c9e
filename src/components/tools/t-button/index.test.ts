// @vitest-environment happy-dom
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { services } from '@/runtime/services'
import tButton from './index.vue'

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

it.each([
  ['guarded, 150 ms apart', { preventClick: true }, 150, 1],
  ['guarded, 250 ms apart', { preventClick: true }, 250, 2],
  ['unguarded', {}, 0, 2],
  ['disabled', { disabled: true }, 250, 0],
  ['loading', { loading: true }, 250, 0],
])('counts two taps: %s', async (_, props, pause, expected) => {
  vi.useFakeTimers()
  const button = mount(tButton, { props: { ...props, index: '3' } })

  await button.trigger('click')
  vi.advanceTimersByTime(pause)
  await button.trigger('click')

  expect(button.emitted('click') ?? []).toEqual(Array(expected).fill([{ index: 3 }]))
})

it('hands on the phone number, or that there is none, also while it is loading', async () => {
  const ask = vi.spyOn(services, 'getPhoneNumber').mockResolvedValueOnce({ code: 'a1' })
  ask.mockRejectedValueOnce(new Error('refused'))
  const button = mount(tButton, { props: { openType: 'getPhoneNumber', loading: true } })

  await button.trigger('click')
  await button.trigger('click')
  await flushPromises()

  expect(button.emitted('getphonenumber')).toEqual([[{ code: 'a1' }]])
  expect(button.emitted('error')).toEqual([[{ errMsg: 'refused' }]])
})
