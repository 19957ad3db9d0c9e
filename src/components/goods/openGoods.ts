import { $vFN } from '@/libs/facade'
import type { AppPath } from '@/types/link'

/** What a card shows of a goods. */
export interface KnownGoods {
  productName?: string
  albumUrl?: string
  salePrice?: number | string
  activityPrice?: number | string
}

let opened: { path: string; id: string; goods: KnownGoods } | undefined

/** Opens the page of a goods, which begins with what the card has shown. */
export function openGoods(path: AppPath, id: number | string | undefined, goods: KnownGoods = {}) {
  opened = { path, id: String(id), goods }
  $vFN.Tools.toLink({ path, query: { id } })
}

/** What the card has shown that a page was opened from. */
export const knownGoods = (route: string, id = '') =>
  opened?.path === `/${route}` && opened.id === id ? opened.goods : undefined
