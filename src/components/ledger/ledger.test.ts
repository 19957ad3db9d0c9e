// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import LedgerAmount from './LedgerAmount.vue'

it.each([
  [1, 1234.5, '+1234.50'],
  [1, '+1234.5', '+1234.50'],
  [2, -1234.5, '-1234.50'],
  ['2', '1234.5', '-1234.50'],
  // Without a type only the platform's own sign tells the way.
  [undefined, -5, '-5.00'],
  [undefined, 5, '5.00'],
  [1, undefined, '--'],
])('shows type %s with the amount %s as %s, whether or not the platform signs it', (type, value, text) => {
  expect(mount(LedgerAmount, { props: { type, value } }).text()).toBe(text)
})
