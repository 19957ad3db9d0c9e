import type { AppPath } from '@/types/link'

/** Where members see what they earn by a programme, by its code. */
export const incomePages: Record<string, AppPath> = {
  distribution: '/packIncome/distribution/index',
  'team-dividend': '/packIncome/teamDividend/index',
  shareholder: '/packIncome/shareholder/home/index',
  'region-dividend': '/packIncome/regionDividend/index',
  custom_group_buying_level: '/packIncome/customGroupBuyingLevel/index',
  'group-booking-role': '/packIncome/groupBookingRole/myGroupBuyingList/index',
  dealer: '/packIncome/dealerCustom/home/index',
  'w-store': '/packIncome/w-store/home/index',
  'store-distribution': '/packIncome/w-store-distribution/home/index',
  'store-merchants': '/packIncome/w-store-merchants/home/index',
  'store-bonus': '/packIncome/w-store-bonus/home/index',
  'store-operation': '/packIncome/w-store-operation/home/index',
  'store-partner': '/packIncome/w-store-partner/home/index',
  'rose-conversion': '/packIncome/rose-conversion/home/index',
  'free-giving': '/packIncome/free-giving/home/index',
  'boss-bonus': '/packIncome/boss-bonus/home/index',
  'chain-move': '/packIncome/chain-move/home/index',
  'doctor-store': '/packIncome/doctor-store/home/index',
  'chain-move-q': '/packIncome/chain-move-q/home/index',
  'push-n-back-1': '/packIncome/push-n-back-1/home/index',
}
