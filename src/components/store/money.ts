import type { requestOptions } from '@/libs/http/types'
import { useRecord } from '@/libs/mixins/record'
import type { storeMoney, storeWithdrawSetting } from '@/types/storeMoney'

export const storeService = (path: string, data?: object): requestOptions => ({
  url: `mall-portal-api/api/store/${path}`,
  data,
})

/** A store's money, and how it may be taken out. */
export const useStoreMoney = () => ({
  money: useRecord<storeMoney>(() => storeService('money/getStoreMoney')),
  setting: useRecord<storeWithdrawSetting>(() => storeService('banks/getStoreSetting')),
})
