/*
 * Drives useGiftChoice through a gift held in a shallowRef and checks what it tells about the
 * choice. A table covers the message that keeps a pack from being bought, and the last test swaps
 * the whole gift to show that counts follow the goods id while prices come from the new list.
 */
import { expect, it } from 'vitest'
import { shallowRef } from 'vue'
import type { dealerGift } from '@/types/dealer'
import { useGiftChoice } from './choice'

const aGift = (own: Partial<dealerGift> = {}): dealerGift => ({
  id: 1,
  name: '自选礼包',
  url: '',
  activityPrice: 0,
  gift_type: 2,
  list: [
    { goods_id: 7, activityPrice: '0.1' },
    { goods_id: 8, activityPrice: 20 },
    { goods_id: 9, activityPrice: 99.99 },
  ],
  ...own,
})

// Money is judged before pieces: 5 pieces at 20 make 100, short of 1000, so the price message wins
// although 3 pieces would be enough.
it.each([
  ['nothing of a pack without rules', {}, {}, '最少需购买1件商品'],
  ['one piece of it', { goods_num: '', goods_price: '0' }, { 7: 1 }, ''],
  ['too little money', { goods_price: 100 }, { 9: 1 }, '最少需购买￥100.00元商品'],
  ['too little money for enough pieces', { goods_num: 3, goods_price: '1000' }, { 8: 5 }, '最少需购买￥1,000.00元商品'],
  ['enough money for too few pieces', { goods_num: '3', goods_price: 50 }, { 9: 2 }, '最少需购买3件商品'],
  ['both reached', { goods_num: 3, goods_price: 60 }, { 8: 3 }, ''],
])('tells what is missing: %s', (_, rules, taken, text) => {
  const { choose, isShowBuyButtonText } = useGiftChoice(shallowRef(aGift(rules)))
  for (const [id, count] of Object.entries(taken)) choose(id, Number(count))
  expect(isShowBuyButtonText.value).toBe(text)
})

it('keeps the choice with its goods when the pack changes, at the new price', () => {
  const gift = shallowRef(aGift())
  const { choose, taken, countGoodsPrice } = useGiftChoice(gift)
  choose(7, 3)
  choose(8, 2)
  expect(countGoodsPrice.value).toBe('40.3')

  gift.value = aGift({
    list: [
      { goods_id: 10, activityPrice: 5 },
      { goods_id: '8', activityPrice: 15 },
    ],
  })
  // Goods 7 is gone from the new list, and goods 8 is still matched although its id is now a text,
  // which leaves 2 × 15 = 30.
  expect(taken.value.map(({ goods, buyNum }) => [goods.goods_id, buyNum])).toEqual([['8', 2]])
  expect(countGoodsPrice.value).toBe('30')
})
