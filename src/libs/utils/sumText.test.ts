/*
 * Pins how `asTold` sets commas, keeps the decimals it is given and shows `￥--` without a price.
 */
import { expect, it } from 'vitest'
import { asTold } from './sumText'

it('writes a price with commas and the decimals that it comes with', () => {
  // Handed over directly, `asTold` would get the index from `map` as its `sign`.
  const texts = ['12345.678', 1234, 999.5, '0.00', '', null].map(price => asTold(price))
  expect(texts).toEqual(['￥12,345.678', '￥1,234', '￥999.5', '￥0.00', '￥--', '￥--'])
})
