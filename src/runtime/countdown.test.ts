import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope, nextTick, ref } from 'vue'
import { useCountdown } from './countdown'

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

function start(seconds: number) {
  const scope = effectScope()
  const time = ref(seconds)
  const end = vi.fn()
  const left = scope.run(() => useCountdown(time, end))
  return { scope, time, end, left: () => left?.value }
}

it('ends once, after the full time with its fraction', () => {
  const { end, left } = start(2.5)
  expect(left()).toBe(3)
  vi.advanceTimersByTime(2499)
  expect([left(), end.mock.calls.length]).toEqual([1, 0])
  vi.advanceTimersByTime(5000)
  expect([left(), end.mock.calls.length]).toEqual([0, 1])
})

it('goes by the clock when ticks were late', () => {
  const { end, left } = start(60)
  vi.setSystemTime(Date.now() + 45_000)
  vi.advanceTimersByTime(1000)
  expect(left()).toBe(14)
  vi.setSystemTime(Date.now() + 45_000)
  vi.advanceTimersByTime(1000)
  expect(end).toHaveBeenCalledOnce()
})

it('goes on when the clock is set back', () => {
  const { end, left } = start(60)
  vi.advanceTimersByTime(10_000)
  vi.setSystemTime(Date.now() - 3_600_000)
  vi.advanceTimersByTime(1000)
  expect(left()).toBeLessThanOrEqual(50)
  vi.advanceTimersByTime(50_000)
  expect(end).toHaveBeenCalledOnce()
})

it('starts anew with another time, never ends without one, and stops with its control', async () => {
  const { scope, time, end, left } = start(0)
  time.value = -1
  await nextTick()
  vi.advanceTimersByTime(5000)
  time.value = 10
  await nextTick()
  vi.advanceTimersByTime(5000)
  time.value = 20
  await nextTick()
  expect(left()).toBe(20)

  scope.stop()
  vi.advanceTimersByTime(60_000)
  expect(end).not.toHaveBeenCalled()
})
