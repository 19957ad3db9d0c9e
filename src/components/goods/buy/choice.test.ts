import { expect, it } from 'vitest'
import type { productSpecs, skuStock } from '@/types/goods'
import { firstChoice, matchOf, readVariants, valuesLeft } from './choice'

const option = (specsId: number, specsName: string, ...values: string[]): productSpecs => ({
  specsId,
  specsName,
  specsValueLst: values.map((specsValue, at) => ({ id: at, specsValueId: specsId * 10 + at, specsValue, specsId })),
})
const colour = option(1, '颜色', '红', '蓝')
const size = option(2, '尺码', 'S', 'M')

const sku = (id: number, stock: number, colourId: number, sizeId: number): skuStock => ({
  id,
  stock,
  // In an order of its own.
  spData: JSON.stringify({ keyIds: [2, 1], idArray: [sizeId, colourId], textString: '' }),
  albumUrl: '',
  salePrice: 9,
})
const skus = [sku(1, 0, 10, 20), sku(2, 5, 10, 21), sku(3, 2, 11, 20), sku(4, 0, 11, 21)]
const options = [colour, size]
const variants = readVariants(options, skus)

it('finds the variant of a whole choice, and none for an open or impossible one', () => {
  expect(matchOf(options, variants, [11, 20])?.id).toBe(3)
  expect(matchOf(options, variants, ['11', '20'])?.id).toBe(3)
  expect(matchOf(options, variants, [11, undefined])).toBeUndefined()
  expect(matchOf(options, readVariants(options, skus.slice(0, 2)), [11, 20])).toBeUndefined()
  expect(readVariants(options, [{ ...sku(1, 0, 10, 20), spData: 'null' }])).toEqual([])
})

it.each([
  [
    [undefined, undefined],
    [5, 2, 2, 5],
    [true, true, true, true],
  ],
  [
    [undefined, 20],
    [7, 2, 2, 5],
    [false, true, true, true],
  ],
])('tells of the choice %j what is left of each value', (chosen, stocks, there) => {
  const left = valuesLeft(options, variants, chosen).flat()
  expect(left.map(one => one.stock)).toEqual(stocks)
  expect(left.map(one => one.isThere)).toEqual(there)
})

it('begins with the only value of an option, or with the earlier choice alone', () => {
  const single = option(3, '包装', '礼盒')
  expect(firstChoice([single, size])).toEqual([30, undefined])
  expect(firstChoice([single, size], [{ specsId: 3 }, { specsId: 2, selectValue: '21' }])).toEqual([undefined, 21])
})
