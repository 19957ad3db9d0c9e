import { computed, type Ref, reactive } from 'vue'
import { countNumber_add, countNumber_mul, toMoneyCount } from '@/libs/utils'
import { isSum } from '@/libs/utils/sumText'
import { listOf } from '@/libs/utils/values'
import type { dealerGift } from '@/types/dealer'

/** A rule of 0 or less, or one that can't be read, is none. */
const least = (value: unknown) => Math.max(0, Number(value) || 0)

/** What the member takes out of a pack. It keeps to the goods, whatever a later answer makes of the pack. */
export function useGiftChoice(gift: Ref<dealerGift | null | undefined>) {
  const chosen = reactive(new Map<string, number>())

  const lines = computed(() =>
    listOf(gift.value?.list).map(goods => {
      const buyNum = chosen.get(String(goods.goods_id)) ?? 0
      const isPriced = isSum(goods.activityPrice)
      return { goods, buyNum, count: isPriced ? countNumber_mul(goods.activityPrice, buyNum) : undefined }
    }),
  )
  const taken = computed(() => lines.value.filter(({ buyNum }) => buyNum > 0))
  const countGoodsNumber = computed(() => taken.value.reduce((sum, { buyNum }) => countNumber_add(sum, buyNum), '0'))
  /** Unknown as long as one of the prices is. */
  const countGoodsPrice = computed(() =>
    taken.value.reduce<string | undefined>(
      (sum, { count }) => (sum === undefined || count === undefined ? undefined : countNumber_add(sum, count)),
      '0',
    ),
  )

  /** What keeps the pack from being bought; empty when nothing does. */
  const isShowBuyButtonText = computed(() => {
    const amount = least(gift.value?.goods_price)
    const number = least(gift.value?.goods_num) || (amount ? 0 : 1)
    if (Number(countGoodsPrice.value) < amount) return `最少需购买${toMoneyCount(amount)}元商品`
    return Number(countGoodsNumber.value) < number ? `最少需购买${number}件商品` : ''
  })

  return {
    lines,
    taken,
    countGoodsNumber,
    countGoodsPrice,
    isShowBuyButtonText,
    choose: (id: number | string, buyNum: number) => chosen.set(String(id), buyNum),
  }
}
