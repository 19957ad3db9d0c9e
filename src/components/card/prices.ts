import { BigNumber, countNumber_div, countNumber_sub } from '@/libs/utils/decimal'
import { isSum, sumText } from '@/libs/utils/sumText'
import { isOn } from '@/libs/utils/values'
import type { storeActivity } from '@/types/campaign'

/** To the cent; nothing when a part of it is missing. */
const inCents = (value: string) => (isSum(value) ? sumText(new BigNumber(value).toFixed(2)) : undefined)

/** What one visit costs with a card, and what the card saves. */
export const pricesOf = ({ salePrice, activitySpecs, isShowOriginal, originalPrice }: storeActivity) => ({
  oncePrice: inCents(countNumber_div(salePrice, activitySpecs)),
  savePrice: isOn(isShowOriginal) ? inCents(countNumber_sub(originalPrice, salePrice)) : undefined,
})
