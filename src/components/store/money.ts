import { servicesAt } from '@/libs/http/services'
import { useRecord } from '@/libs/mixins/record'
import type { storeMoney, storeWithdrawSetting } from '@/types/storeMoney'

export const storeService = servicesAt('APP_MAIN_DOMAIN', 'mall-portal-api/api/store/')

/** A store's money, and how it may be taken out. */
export const useStoreMoney = () => ({
  money: useRecord<storeMoney>(() => storeService('money/getStoreMoney')),
  setting: useRecord<storeWithdrawSetting>(() => storeService('banks/getStoreSetting')),
})
