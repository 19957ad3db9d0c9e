/*
 * Checks `filled` with stray and unclosed marks and with names that have no value.
 */
import { expect, it } from 'vitest'
import { filled } from './templateNode'

// 0 is a value and gets shown. `constructor` exists on every ordinary object by inheritance, but
// only own fields count, so it leaves nothing.
it.each([
  ['no placeholder %}', 'no placeholder %}'],
  ['{% name %} is {% age %}.', 'Lin is 0.'],
  ['a {% nobody %}b{% constructor %}', 'a b'],
  ['{% name %} x %} y', 'Lin x y'],
  ['left open {% age', 'left open 0'],
])('fills %j', (text, shown) => {
  expect(filled(text, { name: 'Lin', age: 0 })).toBe(shown)
})
