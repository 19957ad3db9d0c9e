import { expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { createEventBus } from './events'

interface Events {
  said: string
  left: undefined
}

it('runs the handlers in order before it returns, though one fails', () => {
  const report = vi.spyOn(console, 'error').mockImplementation(() => {})
  const bus = createEventBus<Events>()
  const heard: string[] = []
  bus.on('said', text => heard.push(`1 ${text}`))
  bus.on('said', () => {
    throw new Error('broken')
  })
  bus.on('said', text => heard.push(`3 ${text}`))
  bus.emit('said', 'hello')
  bus.emit('left')

  expect(heard).toEqual(['1 hello', '3 hello'])
  expect(report).toHaveBeenCalledOnce()
  report.mockRestore()
})

it('lets handlers leave and come back during a call', () => {
  const bus = createEventBus<Events>()
  const heard: string[] = []
  const sentAway = () => heard.push('sent away')
  const again = () => {
    heard.push('again')
    bus.off('left', sentAway)
    bus.off('left', again)
    bus.once('left', again)
  }
  bus.once('left', again)
  bus.on('left', sentAway)
  bus.on('left', () => heard.push('last'))
  bus.emit('left')
  expect(heard).toEqual(['again', 'last'])

  bus.off('left')
  bus.emit('left')
  expect(heard).toHaveLength(2)
})

it('counts the same handler once, until the last page that gave it has gone', () => {
  const bus = createEventBus<Events>()
  const handler = vi.fn()
  const pages = [effectScope(), effectScope()]
  for (const page of pages) page.run(() => bus.on('said', handler))
  bus.emit('said', 'both')
  pages[0]?.stop()
  bus.emit('said', 'one')
  pages[1]?.stop()
  bus.emit('said', 'none')

  expect(handler.mock.calls).toEqual([['both'], ['one']])
})
