// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { isInSystemDialog } from '../overlays'
import { chooseImages } from './picker'

it('sees the member leave the app again after a choice that was cancelled without a word', () => {
  vi.useFakeTimers()
  chooseImages({ count: 1 })
  vi.advanceTimersByTime(5000)
  expect(isInSystemDialog()).toBe(true)

  dispatchEvent(new Event('focus'))
  vi.advanceTimersByTime(500)

  expect(isInSystemDialog()).toBe(false)
})
