import type { Page } from '@/runtime/page'
import type { pageLink } from '@/types/link'
import type { MerchantFacade } from '../../facade'
import { onFirstUse } from '../../firstUse'
import { countNumber_add, countNumber_div, countNumber_mul } from '../../utils'
import type { PageFrame } from '../global/get'
import { readRegion, type regionAddress } from '../region'
import { cachedStore } from './cache'

export interface storeAuthInfo {
  /** Certified. */
  status: boolean
  type: number
  failMsg: string
  desc: string
}

export interface coverTexts {
  storeIcon?: string
  storeName?: string
  storeAddress?: string
}

export interface coverOptions {
  isLoad?: boolean
  /** "online": the picture is uploaded and its address answered. */
  reType?: 'local' | 'online'
}

export interface StoreGetTools {
  isStoreCreatedStatus(): Promise<boolean>
  getStoreAuthStatus(): Promise<storeAuthInfo>
  /** Puts the store's member code into the link as `mid`. */
  toStoreManageShareFounderCode<Link extends pageLink>(link: Link): Link
  getStoreManageShareQrcode(link: pageLink, frame: PageFrame): Promise<string | undefined>
  getMyMemberCode(): string | undefined
  setStoreShareCover(page: Page): Promise<boolean>
  getStoreShareCover(texts: coverTexts, options: coverOptions, page: Page): Promise<string | false | undefined>
  /** A place without a region answers what to tell the merchant. */
  latAndLngToAddress(latitude: number, longitude: number): Promise<regionAddress | { message: string }>
  rechargeGiveToDiscountAmount(
    giveAmount: number | string,
    rechargeAmount: number | string,
  ): { giveAmount: number; rechargeAmount: number; discountAmount: string }
}

const noChecks = { verifiyLogin: false, verifiyStore: false }
const certified = 3
const authTexts = ['未开通门店', '门店待认证', '门店认证中', '认证已通过'] as const

export function createStoreGetTools(fn: MerchantFacade): StoreGetTools {
  return {
    async isStoreCreatedStatus() {
      const known = cachedStore()
      const record = known?.store?.storeId ? known : await fn.Tools.getStoreInfoStorageInit(noChecks)
      return Boolean(record?.store?.storeId)
    },

    async getStoreAuthStatus() {
      const known = cachedStore()
      const isKnown = Number(known?.store?.authStatus) === certified
      const record = isKnown ? known : await fn.Tools.getStoreInfoStorageInit()
      const type = Number(record?.store?.authStatus) || 0
      return {
        status: type === certified,
        type,
        failMsg: record?.store?.failMsg ?? '',
        desc: authTexts[type] ?? authTexts[0],
      }
    },

    toStoreManageShareFounderCode(link) {
      link.query ??= {}
      const mid = cachedStore()?.store?.storeMemberCode
      if (mid) link.query.mid = mid
      return link
    },

    async getStoreManageShareQrcode(link, frame) {
      // Without a code of the store the scene gets the merchant's own.
      link.query = { ...link.query, mid: cachedStore()?.store?.storeMemberCode }
      const scene = await fn.Tools.generateCode(link)
      return scene ? fn.Tools.getshareH5Qrcode(scene, frame) : undefined
    },

    getMyMemberCode: () => cachedStore()?.memberCode,

    async setStoreShareCover(page) {
      const code = await onFirstUse(() => import('./shareCover'))
      return code ? code.saveCover(fn, page) : false
    },

    async getStoreShareCover(texts, options, page) {
      const code = await onFirstUse(() => import('./shareCover'))
      return code?.drawCover(fn, texts, options, page)
    },

    async latAndLngToAddress(lat, lng) {
      const answer = await fn.Http.post({
        url: 'mall-portal-api/api/lbs/location',
        data: { lat, lng },
        isErrorAlert: false,
      })
      const region = answer._ok && readRegion(answer.data)?.region
      return region || { message: (!answer._ok && answer.message) || '系统异常' }
    },

    rechargeGiveToDiscountAmount(gift, recharge) {
      const giveAmount = Number(gift)
      const rechargeAmount = Number(recharge)
      const paid = countNumber_div(rechargeAmount, countNumber_add(rechargeAmount, giveAmount))
      const [percent] = countNumber_mul(paid, 100).split('.')
      return { giveAmount, rechargeAmount, discountAmount: countNumber_div(percent, 10) }
    },
  }
}
