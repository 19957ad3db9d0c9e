import { tellNoNetwork } from '@/runtime/notices'
import { fetchScript } from '@/runtime/scripts'

/** Fetches code that few members ever need. Nothing when it can't be had: the member has been told then. */
export async function onFirstUse<T>(load: () => Promise<T>): Promise<T | undefined> {
  try {
    return await fetchScript(load)
  } catch (error) {
    console.error(error)
    tellNoNetwork()
    return undefined
  }
}
