import { assetText } from '@/components/wallet/assetText'
import type { pointsPrice } from '@/types/integralShop'

/** What something costs in the points shop, as the member reads it. */
export function pointsPriceText({ integral_num, integral_id, integral, money }: pointsPrice) {
  const points = `${assetText(integral_id, integral_num)}${integral?.name || '积分'}`
  return Number(money) ? `${points}+${money}元` : points
}
