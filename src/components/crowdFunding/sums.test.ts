/*
 * Checks the herb sums as exact decimal texts, and what they answer while an amount or a rate is
 * missing.
 */
import { expect, it } from 'vitest'
import { feeOf, proceedsOf, spentFor } from './sums'

// 33 / 1.1 must give 30, where binary floating point gives 29.999999999999996.
it.each([
  ['250', 100, '2.5'],
  ['99', '100', '0.99'],
  ['33', 1.1, '30'],
  ['', 100, '0'],
  ['250', 0, '0'],
  ['250', undefined, '0'],
])('counts what %s takes at a rate of %s', (amount, rate, spent) => {
  expect(spentFor(amount, rate)).toBe(spent)
})

// 150 at 3 % is 4.5 and becomes 5; 10 at 3 % is 0.3 and becomes 0.
it.each([
  ['150', 3, '5'],
  ['10', 3, '0'],
  ['375', '9.2', '35'],
  ['', 3, '0'],
  ['150', undefined, undefined],
])('takes a fee in whole herbs, halves upward: %s at %s %%', (amount, rate, fee) => {
  expect(feeOf(amount, rate)).toBe(fee)
})

it('pays for the herbs that are left after the fee, less what coupons pay of it', () => {
  const setting = { exchange_rate: 0.7, fee_rate: 3 }
  // 150 less the fee of 5 plus 4 is 149, times 0.7.
  expect(proceedsOf('150', 4, setting)).toBe('104.3')
  expect(proceedsOf('150', 0, { ...setting, exchange_rate: 2 })).toBe('290')
  expect(proceedsOf('150', undefined, setting)).toBeUndefined()
  expect(proceedsOf('150', 4)).toBeUndefined()
})
