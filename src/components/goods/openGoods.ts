import { $vFN } from '@/libs/facade'
import { isEmpty } from '@/libs/utils'
import type { AppPath } from '@/types/link'

/** What a card shows of a goods. */
export interface KnownGoods {
  productName?: string
  albumUrl?: string
  salePrice?: number | string
  activityPrice?: number | string
}

declare global {
  interface Window {
    /** The goods whose page opened last, with what the member had seen of it by then. */
    openedGoods?: { path: string; id: string; goods: KnownGoods }
  }
}

/** Opens the page of a goods, which begins with what the card has shown. One without an id has none. */
export function openGoods(path: AppPath, id: number | string | undefined, goods: KnownGoods = {}) {
  if (isEmpty(id)) return
  window.openedGoods = { path, id: String(id), goods }
  $vFN.Tools.toLink({ path, query: { id } })
}

/** What the card has shown that a page was opened from, or the cover before it. */
export function knownGoods(route: string, id = '') {
  const opened = window.openedGoods
  return opened?.path === `/${route}` && opened.id === id ? opened.goods : undefined
}
