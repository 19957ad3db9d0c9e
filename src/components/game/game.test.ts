import { beforeEach, expect, it } from 'vitest'
import { $vFN, type MemberFacade } from '@/libs/facade'
import { aSide } from '@/libs/testing'
import type { gameReward } from '@/types/game'
import { isWorth, rewardText } from './game'

beforeEach(() => {
  const Tools = { assetsTransformShow: ({ value }: { value: unknown }) => Number(value) / 100 }
  Object.assign($vFN, aSide<MemberFacade>({ Tools: Tools as never }))
})

const coupons = [
  { coupon_name: '满减券', number: 1 },
  { coupon_name: '兑换券', number: 2 },
]
it.each<[text: string, reward: gameReward]>([
  ['获得 ', { balance: '0.00', integrals: [], coupons: null }],
  ['获得 余额￥1,234.56、满减券1张、兑换券2张', { balance: 1234.567, coupons }],
  [
    '获得 余额￥1.00、积分2.5个、兑换券2张',
    { balance: 1, integrals: [{ integral_id: 1, integral_name: '积分', number: 250 }], coupons: coupons.slice(1) },
  ],
])('says "%s"', (text, reward) => {
  expect(rewardText(reward)).toBe(text)
  expect(isWorth(reward)).toBe(text !== '获得 ')
})
