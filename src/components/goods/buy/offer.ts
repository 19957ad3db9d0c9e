import type { quotaText } from '@/libs/tools/shop/get'
import { isEmpty, toMoneyCount } from '@/libs/utils'
import { unknownSum } from '@/libs/utils/sumText'
import type { Entry } from '@/libs/utils/values'

/** What can be bought now. All of an option sheet says the same of it. */
export interface Offer {
  /** As the member reads it; "--" where the service left it out. */
  price: string
  /** How many there are. */
  stock: number
  /** How many can be bought at once: 0 where nothing can. */
  least: number
  most: number
  /** Why nothing can be bought. */
  reason?: string
}

interface Choice {
  price?: Entry
  stock?: Entry
  limit: Pick<quotaText, 'min' | 'max'>
  /** An option has no value yet: price and stock are those of all variants. */
  isOpen?: boolean
  /** Sold by the piece alone. */
  isSingle?: boolean
}

/** Prices in points are words. */
function priceText(price: Entry) {
  if (isEmpty(price)) return unknownSum
  return Number.isNaN(Number(price)) ? String(price) : toMoneyCount(price)
}

export function offerOf({ price: asked, stock: given, limit, isOpen, isSingle }: Choice): Offer {
  const stock = Math.max(0, Number(given) || 0)
  const least = Math.max(1, limit.min)
  const price = priceText(asked)

  function whyNot() {
    if (!isOpen && stock < 1) return '库存不足'
    if (limit.max < least) return '超过最大购买数量'
    if (isSingle && least > 1) return `限${least}件起购`
    if (isOpen) return undefined
    if (stock < least) return '库存不足'
    return price === unknownSum ? '暂无价格' : undefined
  }

  const reason = whyNot()
  const most = reason ? 0 : Math.min(limit.max, stock, isSingle ? 1 : stock)
  return {
    price,
    stock,
    least: Math.min(least, most),
    most,
    reason,
  }
}
