import { expect, it } from 'vitest'
import { navPages } from './navPages'

const entries = Array.from({ length: 9 }, (_, place) => ({ title: `${place + 1}` }))

it.each([
  ['all that fit on one page', 8, 4, 2, [8]],
  ['the rest on another page', 9, 4, 2, [8, 1]],
  ['everything on one page when the design names no grid', 9, undefined, undefined, [9]],
  ['no page for no entries', 0, 4, 2, []],
])('puts %s', (_, count, columns, rows, pages) => {
  expect(navPages(entries.slice(0, count), columns, rows).map(page => page.length)).toEqual(pages)
})
