/*
 * Holds the text helpers to one rule: a plain record where a text belongs counts as missing, while
 * 0 and a list keep their text.
 */
import { expect, it } from 'vitest'
import { joined, labelled } from './labelled'
import { asTold } from './sumText'
import { textOf } from './values'

it('finds no text in a record that stands where a text should', () => {
  // The cast lets the record through where the types allow only an `Entry`.
  const odd = { name: '积分' } as never
  expect([textOf(odd), labelled('备注：', odd), asTold(odd)]).toEqual(['', '', '￥--'])
  expect(joined(['浙江省', odd, null, false, '', '西湖区'], ' ')).toBe('浙江省 西湖区')
  expect([0, '0', false, null, ['甲', '乙']].map(textOf)).toEqual(['0', '0', 'false', '', '甲,乙'])
})
