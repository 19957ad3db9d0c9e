import { expect, it, vi } from 'vitest'
import { briefly } from './patience'

it('waits a little, once while the work hangs, and again after it has come', async () => {
  vi.useFakeTimers()
  let come = (_: unknown) => {}
  const hanging = () =>
    new Promise(resolve => {
      come = resolve
    })
  const passed = async (work: Promise<unknown>) => {
    const start = Date.now()
    const waited = briefly('theme', work).then(() => Date.now() - start)
    await vi.advanceTimersByTimeAsync(5000)
    return waited
  }

  expect(await passed(hanging())).toBe(3000)
  expect(await passed(hanging())).toBe(0)
  come(undefined)
  await vi.advanceTimersByTimeAsync(0)
  expect(await passed(hanging())).toBe(3000)
  vi.useRealTimers()
})
