import { expect, it } from 'vitest'
import { wrapText } from './wrapText'

/** Every letter is 10 wide, however many parts it is joined from. */
const measure = (text: string) => [...new Intl.Segmenter().segment(text)].length * 10
const wrap = (text: string, maxRow: number, width = 41) => wrapText(text, { width, fontSize: 10, maxRow }, measure)

it.each([
  ['a text that needs two rows', '一二三四五六', 2, ['一二三四', '五六']],
  ['a row too many', '一二三四五六七八九', 2, ['一二三四', '五六七...']],
  ['a single row', '一二三四五', 1, ['一二三...']],
  ['line breaks of any system', '一\r\n二\n', 3, ['一', '二', '']],
  ['a short row before one too many', '一\n二\n三', 2, ['一', '二...']],
  ['joined emoji', '👩‍🚀👍🏽🇨🇳👩‍👧四', 2, ['👩‍🚀👍🏽🇨🇳👩‍👧', '四']],
  ['no text', '', 2, []],
  ['no rows', '一', 0, []],
])('breaks %s', (_, text, maxRow, rows) => {
  expect(wrap(text, maxRow)).toEqual(rows)
})

it('gives a letter that is wider than the room a row of its own', () => {
  expect(wrap('一二三', 3, -5)).toEqual(['一', '二', '三'])
})
