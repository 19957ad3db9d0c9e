import type { Page } from './page'
import { topPage } from './stack'

/**
 * Reloads the page as if it had been pulled down, also where the gesture is off. A refresh that hangs or has failed
 * doesn't stand in the way of the next one.
 */
export function startPullDownRefresh(page: Page | undefined = topPage()) {
  if (!page?.has('pullDownRefresh')) return

  page.refreshing = true
  page.emit('pullDownRefresh')
}

export function stopPullDownRefresh(page: Page | undefined = topPage()) {
  if (page) page.refreshing = false
}
