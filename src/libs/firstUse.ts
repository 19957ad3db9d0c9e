import { hideLoading, showLoading, tellNoNetwork } from '@/runtime/notices'
import type { Page } from '@/runtime/page'
import { fetchScript } from '@/runtime/scripts'

/**
 * Fetches code that few members ever need. Nothing when it can't be had: the member has been told then. `tapped` is the page
 * where they wait for it.
 */
export async function onFirstUse<T>(load: () => Promise<T>, tapped?: Page): Promise<T | undefined> {
  if (tapped) showLoading(tapped, { title: '加载中...', mask: true })
  try {
    return await fetchScript(load)
  } catch (error) {
    console.error(error)
    tellNoNetwork()
    return undefined
  } finally {
    hideLoading(tapped)
  }
}
