import { expect, it } from 'vitest'
import { pricesOf } from './prices'

it.each([
  [{ salePrice: 100, activitySpecs: 3 }, '￥33.33', undefined],
  [{ salePrice: 2.01, activitySpecs: 2 }, '￥1.01', undefined],
  [{ salePrice: '0.25', activitySpecs: '2', isShowOriginal: 1, originalPrice: '0.25' }, '￥0.13', '￥0.00'],
  [{ salePrice: 10, activitySpecs: 4, isShowOriginal: 0, originalPrice: 30 }, '￥2.50', undefined],
  [{ salePrice: 1000, activitySpecs: '', isShowOriginal: 1, originalPrice: 2345.6 }, undefined, '￥1,345.60'],
  [{ salePrice: 10, activitySpecs: 0 }, undefined, undefined],
] as const)('%j costs and saves to the cent', (card, oncePrice, savePrice) => {
  expect(pricesOf(card)).toEqual({ oncePrice, savePrice })
})
