import { servicesAt } from '@/libs/http/services'

/** What merchants ask about their store, and change. */
export const storeService = servicesAt('APP_MAIN_DOMAIN', 'mall-portal-api/api/store/')
