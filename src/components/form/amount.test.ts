import { expect, it } from 'vitest'
import { typeKey } from './amount'

it.each([
  ['', '.', '0.', undefined],
  ['1.2', '.', '1.2', undefined],
  ['1.25', '3', '1.25', '只支持小数点后两位'],
  ['123456789', '1', '123456789', '超过提现额度'],
  ['0', '5', '05', undefined],
])('after %j the key %s leaves %j', (before, key, amount, tip) =>
  expect(typeKey(before, key, '超过提现额度')).toEqual({ amount, ...(tip && { tip }) }),
)
