import type { requestOptions } from '@/libs/http/types'

/** A service of the stores near the member. */
export const localStore = (url: string, data?: object): requestOptions => ({ url, domain: 'STORE_MAIN_DOMAIN', data })

/** The same for what guests may see too. */
export const openLocalStore = (url: string, data?: object): requestOptions => ({
  ...localStore(url, data),
  isToken: false,
})
