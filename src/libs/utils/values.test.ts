import { expect, it } from 'vitest'
import { labelled } from './labelled'
import { asTold } from './sumText'
import { textOf } from './values'

it('finds no text in a record that stands where a text should', () => {
  const odd = { name: '积分' } as never
  expect([textOf(odd), labelled('备注：', odd), asTold(odd)]).toEqual(['', '', '￥--'])
  expect([0, '0', false, null, ['甲', '乙']].map(textOf)).toEqual(['0', '0', 'false', '', '甲,乙'])
})
