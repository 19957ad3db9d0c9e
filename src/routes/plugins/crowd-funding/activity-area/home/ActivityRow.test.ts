// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import ActivityRow from './ActivityRow.vue'

it('moves from window to window at its boundaries, and then rests', async () => {
  // The clock stands at 97.6 s, 2.4 s before the opening at 100, and the row shows that rounded up
  // to 3.
  vi.useFakeTimers({ now: 97_600 })
  const phase = { stage: 3, phase: 1, purchase_coupon_begin: 100, buy_begin: 200, buy_end: 300 }
  const row = { id: 1, name: '艾园', min_put: 1, max_put: 9, progress: 40, phase }
  const shown = mount(ActivityRow, { props: { row, judgedAt: 0 } })
  const text = () => shown.text().replace(/\s/g, '')
  expect(text()).toBe('艾园剩余00:00:03开始抢单暂未开启')

  // The last millisecond carries the clock past 100 s, since no window holds at the boundary
  // itself; from there 100 s remain until 200, shown as 00:01:40.
  await vi.advanceTimersByTimeAsync(2401)
  expect(text()).toBe('艾园剩余00:01:40结束抢单种植开始')
  await vi.advanceTimersByTimeAsync(100_000)
  expect(text()).toBe('艾园剩余00:01:40结束抢购种植开始')
  await vi.advanceTimersByTimeAsync(100_000)
  expect(text()).toBe('艾园剩余00:00:00结束种植开始')
  vi.useRealTimers()
})
