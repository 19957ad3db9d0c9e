import type { platformStoreConfig } from '@/types/platform'
import type { w_storeInfoStorage } from '@/types/store'
import type { MerchantFacade } from '../../facade'
import type { storeChecks } from './login'

export interface StoreInitTools {
  /** Brings a merchant page to a working state. Answers the store record, or null when a check failed. */
  initConfigApp(options?: storeChecks & { isInit?: boolean }): Promise<w_storeInfoStorage | null>
  initConfigStore(isInit?: boolean): Promise<void>
  initConfigStoreApp(options?: storeChecks): Promise<w_storeInfoStorage | null>
  /** Reports a recommender once. */
  initSensorsData(): Promise<void>
  getStoreInfo(): platformStoreConfig | null
  getStoreInfo<T = unknown>(path: string): T | undefined
}

export declare function createStoreInitTools(fn: MerchantFacade): StoreInitTools
