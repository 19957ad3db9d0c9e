/*
 * Checks decimal arithmetic on numbers and numeric texts, with each result expected as plain
 * digits without an exponent, or as the text of NaN or an infinity.
 */
import { expect, it } from 'vitest'
import { countNumber_add, countNumber_div, countNumber_mul, countNumber_sub } from './decimal'

it.each([
  [countNumber_add(0.1, 0.2), '0.3'],
  [countNumber_add('1e3', ' +1 '), '1001'],
  [countNumber_add('12345678901234567890.123', 1), '12345678901234567891.123'],
  [countNumber_sub('10', '10.50'), '-0.5'],
  [countNumber_sub(5, 5), '0'],
  [countNumber_mul('19.9', 3), '59.7'],
  [countNumber_mul(-1, 0), '0'],
  [countNumber_mul(1e-7, 1), '0.0000001'],
  [countNumber_mul(1e21, 10), '10000000000000000000000'],
  [countNumber_div(10, 4), '2.5'],
  [countNumber_div(1, 3), '0.33333333333333333333'],
  [countNumber_div(-2, 3), '-0.66666666666666666667'],
  [countNumber_div(-5, 0), '-Infinity'],
  [countNumber_div(0, 0), 'NaN'],
  [countNumber_add('1e999999999', 1), 'Infinity'],
])('calculates %s', (result, expected) => {
  // The 21st decimal of -2 / 3 is a 6, so the 20th rounds away from zero to 7.
  expect(result).toBe(expected)
})

it.each(['', null, undefined, '1,000', '12元', '0x10', true, []])('answers NaN for %j', value => {
  // Number() alone would turn the empty text, null and [] into 0 and true into 1.
  expect(countNumber_add(value as string, 1)).toBe('NaN')
  expect(countNumber_sub(1, value as string)).toBe('NaN')
})
