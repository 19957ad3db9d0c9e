import type { Page } from '@/runtime/page'
import type { linkRecord } from '@/types/link'
import type { MerchantFacade } from '../../facade'
import type { PageFrame } from '../global/get'

export interface storeAuthInfo {
  /** Certified. */
  status: boolean
  type: number
  failMsg: string
  desc: string
}

export interface regionAddress {
  province: string
  provinceCode: string
  city: string
  cityCode: string
  region: string
  regionCode: string
  street: string
  streetCode: string
}

export interface StoreGetTools {
  isStoreCreatedStatus(): Promise<boolean>
  getStoreAuthStatus(): Promise<storeAuthInfo>
  /** Puts the store's member code into the link as `mid`. */
  toStoreManageShareFounderCode(link: linkRecord): linkRecord
  getStoreManageShareQrcode(link: linkRecord, frame: PageFrame): Promise<string | undefined>
  getMyMemberCode(): string | undefined
  setStoreShareCover(page: Page): Promise<boolean>
  getStoreShareCover(
    texts: { storeIcon?: string; storeName?: string; storeAddress?: string },
    options: { isLoad?: boolean; reType?: 'local' | 'online' },
    page: Page,
  ): Promise<string | false | undefined>
  latAndLngToAddress(latitude: number, longitude: number): Promise<regionAddress | { message?: string }>
  rechargeGiveToDiscountAmount(
    giveAmount: number | string,
    rechargeAmount: number | string,
  ): { giveAmount: number; rechargeAmount: number; discountAmount: string }
}

export declare function createStoreGetTools(fn: MerchantFacade): StoreGetTools
