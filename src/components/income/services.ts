import { servicesAt } from '@/libs/http/services'

/** The services of each programme that members earn by. */
export const distribution = servicesAt('DISTRIBUTION_DOMAIN', 'plugin/distribution/frontend/')
export const teamDividend = servicesAt('TEAM_DIVIDNED_DOMAIN', 'plugin/team-dividend/front/')
export const regionDividend = servicesAt('REGION_DIVIDEND_DOMAIN', 'plugin/region-dividend/api/')
export const captainReward = servicesAt(
  'CUSTOM_GROUP_BUYING_LEVEL_DOMAIN',
  'plugin/CustomGroupBuyingLevel/frontend/members/infos/',
)
export const roleTeams = servicesAt('GROUP_BOOKING_ROLE_DOMAIN', 'plugin/group-booking-role/group/mine/')
export const storeInvestment = servicesAt('STORE_MAIN_DOMAIN', 'api/merchant/')
export const recruitment = servicesAt('MERCHANT_DOMAIN', 'plugin/merchant/frontend/')
export const dealer = servicesAt('DEALER_DOMAIN', 'plugin/dealer/api/')
export const shareholder = servicesAt('SHAREHOLDER_DOMAIN', 'plugin/share-holder/front/settle/')
export const freeGiving = servicesAt('FREE_GIVING_DOMAIN', 'plugin/free-giving/api/mine/')
export const roseConversion = servicesAt('ROSE_CONVERSION_DOMAIN', 'plugin/rose-conversion/api/mine/')
export const doctorStore = servicesAt('DOCTOR_STORE_DOMAIN', 'plugin/doctor-store/frontend/doctor/')
export const pushBack = servicesAt('PUSH_N_BACK_1_DOMAIN', 'plugin/push-n-back-1/api/awardRecord/')
export const storeOperation = servicesAt('STORE_OPERATION_DOMAIN', 'apps/store-operation/api/operation/')
export const storePartner = servicesAt('STORE_PARTNER_DOMAIN', 'apps/store-partner/api/partner/')
export const storeDistribution = servicesAt('STORE_DISTRIBUTION_DOMAIN', 'apps/store-distribution/api/distribution/')
export const storeBonus = servicesAt('STORE_BONUS_DOMAIN', 'apps/store-bonus/api/bonus/')
export const storeMerchants = servicesAt('STORE_MERCHANTS_DOMAIN', 'apps/store-merchants/api/merchants/')
export const suppliers = servicesAt('SUPPLIERS_MAIN_DOMAIN', 'plugin/suppliers/api/mine/')
export const hoplin = servicesAt('HOPLIN_DOMAIN', 'plugin/hoplin/api/mine/')

/** How the distribution programme says yes. */
export const isDistributor = (answer: unknown) => answer === true || Number(answer) === 1
