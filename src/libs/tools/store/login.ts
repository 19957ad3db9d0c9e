import type { token } from '@/types/member'
import type { w_storeInfoStorage } from '@/types/store'
import type { MerchantFacade } from '../../facade'

/** What a merchant must have before a page works. Both are asked for unless a flag is false. */
export interface storeChecks {
  verifiyLogin?: boolean
  verifiyStore?: boolean
}

export interface StoreLoginTools {
  login(): Promise<token | undefined>
  /** Sends the merchant to the page that mends what is missing. */
  verifiyStoreInfo(checks?: storeChecks): boolean
  getStoreData(): Promise<w_storeInfoStorage | null>
  clearStoreInfoStorage(): Promise<void>
  getStoreInfoStorageInit(checks?: storeChecks): Promise<w_storeInfoStorage | null>
  getStoreInfoStorage(checks?: storeChecks): Promise<w_storeInfoStorage | null>
  getToken(): Promise<token | undefined>
  setToken(text: string): Promise<void>
  getStoreId(): string | number
  setStoreId(storeId: string | number): void
  getCode_wxapp(): Promise<string | undefined>
}

export declare function createStoreLoginTools(fn: MerchantFacade): StoreLoginTools
