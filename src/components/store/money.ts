import { useRecord } from '@/libs/mixins/record'
import type { storeMoney, storeWithdrawSetting } from '@/types/storeMoney'
import { storeService } from './services'

/** A store's money, and how it may be taken out. */
export const useStoreMoney = () => ({
  money: useRecord<storeMoney>(() => storeService('money/getStoreMoney')),
  setting: useRecord<storeWithdrawSetting>(() => storeService('banks/getStoreSetting')),
})
