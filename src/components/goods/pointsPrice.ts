import { assetText } from '@/components/wallet/assetText'
import { unknownSum } from '@/libs/utils/sumText'
import { textOf } from '@/libs/utils/values'
import type { pointsPrice } from '@/types/integralShop'

/** What something costs in the points shop, as the member reads it. */
export function pointsPriceText({ integral_num, integral_id, integral, money }: pointsPrice) {
  const sum = assetText(integral_id, integral_num)
  if (sum === unknownSum) return unknownSum
  const points = `${sum}${textOf(integral?.name) || '积分'}`
  return Number(money) ? `${points}+${money}元` : points
}
