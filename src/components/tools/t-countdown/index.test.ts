// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import tCountdown from './index.vue'

it.each([
  [{ time: 3661 }, '01:01:01'],
  [{ time: 90061, days: true, isColon: false }, '1天01时01分01秒'],
  [{ time: 90061 }, '25:01:01'],
  [{ time: 59, hours: false, isColon: false, unitEn: true }, '00分59s'],
  [{ time: -5 }, '00:00:00'],
])('shows %o as %s', (props, text) => {
  expect(mount(tCountdown, { props }).text()).toBe(text)
})

it('tells once that the time is over, also of a time that comes later', async () => {
  vi.useFakeTimers()
  const countdown = mount(tCountdown, { props: { time: 0 } })
  await vi.advanceTimersByTimeAsync(2000)
  expect(countdown.emitted('end')).toBeUndefined()

  await countdown.setProps({ time: 2 })
  await vi.advanceTimersByTimeAsync(5000)
  expect(countdown.emitted('end')).toHaveLength(1)
  vi.useRealTimers()
})
