// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest'
import { createStorage } from './storage'

const storage = createStorage<{ value: unknown; other: string }>()

beforeEach(() => storage.clear())

it('brings every kind of value back as a copy', () => {
  for (const value of [0, false, null, '', '012', 'null', [1, [2]], { b: 1, a: { c: false } }]) {
    storage.set('value', value)
    expect(JSON.stringify(storage.get('value'))).toBe(JSON.stringify(value))
  }
  expect(storage.get('value')).not.toBe(storage.get('value'))
})

it('reads what is on the device now, a foreign text too', () => {
  expect(storage.get('other')).toBe('')

  localStorage.setItem('other', 'not {json')
  expect(storage.get('other')).toBe('not {json')
})

it('reports a value that does not fit and keeps it for this run', () => {
  storage.set('value', 'before')
  const report = vi.spyOn(console, 'error').mockImplementation(() => {})
  const device = localStorage
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => device.getItem(key),
    removeItem: (key: string) => device.removeItem(key),
    setItem() {
      throw new DOMException('full', 'QuotaExceededError')
    },
  })

  expect(storage.set('value', 'secret')).toBe(false)
  expect(report).toHaveBeenCalledOnce()
  expect(JSON.stringify(report.mock.calls)).not.toContain('secret')
  expect(storage.get('value')).toBe('secret')
  expect(device.getItem('value')).toBeNull()

  vi.unstubAllGlobals()
  report.mockRestore()
  storage.set('value', 'after')
  expect(storage.get('value')).toBe('after')
  storage.remove('value')
  expect(storage.get('value')).toBe('')
})
