/*
 * Checks which message amountFault gives for an amount, with the least and the held amount
 * themselves allowed.
 */
import { expect, test } from 'vitest'
import { amountFault } from './rules'

const gift = { label: '转赠金额', unit: '元', unheld: '请先选择资产' }

test.each([
  ['', '请输入转赠金额'],
  ['0', '请输入转赠金额'],
  ['-5', '请输入转赠金额'],
  ['9.99', '最少转赠10元'],
  ['10', undefined],
  ['100.5', undefined],
  ['100.51', '最多转赠100.5元'],
  ['1.2.3', '请输入转赠金额'],
])('judges an amount of "%s"', (amount, fault) => {
  expect(amountFault({ ...gift, amount, held: '100.5', least: 10 })).toBe(fault)
})

// The amount alone is valid, so the missing holding is what gets told; a known holding of 0 is
// named as the maximum instead.
test('gives nothing away while the holding is unknown', () => {
  expect(amountFault({ ...gift, amount: '1' })).toBe('请先选择资产')
  expect(amountFault({ ...gift, amount: '1', held: 0 })).toBe('最多转赠0元')
})
