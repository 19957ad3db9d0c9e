import { servicesAt } from '@/libs/http/services'

/** What members ask about themselves, and change. */
export const memberService = servicesAt('APP_MAIN_DOMAIN', 'mall-portal-api/api/member/info/')
/** What they have at the stores, and earn there. */
export const memberCentre = servicesAt('APP_MAIN_DOMAIN', 'mall-portal-api/api/member/center/')
