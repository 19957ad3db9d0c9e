import type { Page } from './page'
import { topPage } from './stack'

/** Reloads the page as if it had been pulled down, also where the gesture is off. */
export function startPullDownRefresh(page: Page | undefined = topPage()) {
  if (!page || page.refreshing || !page.has('pullDownRefresh')) return

  page.refreshing = true
  page.emit('pullDownRefresh')
}

export function stopPullDownRefresh(page: Page | undefined = topPage()) {
  if (page) page.refreshing = false
}
