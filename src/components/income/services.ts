import type { requestOptions } from '@/libs/http/types'
import type { DomainKey } from '@/libs/tools/global/domain'

const under =
  (domain: DomainKey, base: string) =>
  (service: string, data?: object): requestOptions => ({ domain, url: base + service, data })

/** Asks one of a programme's services. */
export type ProgrammeService = ReturnType<typeof under>

/** The services of each programme that members earn by. */
export const distribution = under('DISTRIBUTION_DOMAIN', 'plugin/distribution/frontend/')
export const teamDividend = under('TEAM_DIVIDNED_DOMAIN', 'plugin/team-dividend/front/')
export const regionDividend = under('REGION_DIVIDEND_DOMAIN', 'plugin/region-dividend/api/')
export const captainReward = under(
  'CUSTOM_GROUP_BUYING_LEVEL_DOMAIN',
  'plugin/CustomGroupBuyingLevel/frontend/members/infos/',
)
export const roleTeams = under('GROUP_BOOKING_ROLE_DOMAIN', 'plugin/group-booking-role/group/mine/')
export const storeInvestment = under('STORE_MAIN_DOMAIN', 'api/merchant/')
export const recruitment = under('MERCHANT_DOMAIN', 'plugin/merchant/frontend/')
export const dealer = under('DEALER_DOMAIN', 'plugin/dealer/api/')
export const shareholder = under('SHAREHOLDER_DOMAIN', 'plugin/share-holder/front/settle/')
export const freeGiving = under('FREE_GIVING_DOMAIN', 'plugin/free-giving/api/mine/')
export const roseConversion = under('ROSE_CONVERSION_DOMAIN', 'plugin/rose-conversion/api/mine/')
export const doctorStore = under('DOCTOR_STORE_DOMAIN', 'plugin/doctor-store/frontend/doctor/')
export const pushBack = under('PUSH_N_BACK_1_DOMAIN', 'plugin/push-n-back-1/api/awardRecord/')
export const storeOperation = under('STORE_OPERATION_DOMAIN', 'apps/store-operation/api/operation/')
export const storePartner = under('STORE_PARTNER_DOMAIN', 'apps/store-partner/api/partner/')
export const storeDistribution = under('STORE_DISTRIBUTION_DOMAIN', 'apps/store-distribution/api/distribution/')
export const storeBonus = under('STORE_BONUS_DOMAIN', 'apps/store-bonus/api/bonus/')
export const storeMerchants = under('STORE_MERCHANTS_DOMAIN', 'apps/store-merchants/api/merchants/')
export const memberCentre = under('APP_MAIN_DOMAIN', 'mall-portal-api/api/member/center/')
export const suppliers = under('SUPPLIERS_MAIN_DOMAIN', 'plugin/suppliers/api/mine/')
export const hoplin = under('HOPLIN_DOMAIN', 'plugin/hoplin/api/mine/')

/** How the distribution programme says yes. */
export const isDistributor = (answer: unknown) => answer === true || Number(answer) === 1
