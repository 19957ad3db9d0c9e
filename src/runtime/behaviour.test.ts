import { expect, it } from 'vitest'
import { behaviour } from './behaviour'

interface List {
  paging: { number: number; size: number }
  rows: string[]
  load(): string
  start(): string
}

const list = (own: Parameters<typeof behaviour<List>>[1] = {}) => {
  const self: List = behaviour<List>(
    { paging: { number: 0, size: 20 }, rows: ['old'], load: () => 'own', start: () => self.load() },
    own,
  )
  return self
}

it('merges records field by field and replaces everything else', () => {
  const page = list({ paging: { size: 10 }, rows: [] })

  expect(page.paging).toEqual({ number: 0, size: 10 })
  expect(page.rows).toEqual([])
})

it("serves the behaviour's own calls with the page's method", () => {
  expect(list({ load: () => 'page' }).start()).toBe('page')
})
