import { servicesAt } from '@/libs/http/services'

/** A service of the stores near the member. */
export const localStore = servicesAt('STORE_MAIN_DOMAIN', 'api/')

/** The same for what guests may see too. */
export const openLocalStore = servicesAt('STORE_MAIN_DOMAIN', 'api/', { isToken: false })
