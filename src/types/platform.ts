import type { Flag } from './member'

export interface authApp {
  appCode: string
  title: string
}

export interface integralSetting {
  typeId: number
  isOpenDecimal: Flag
  minDeductUnit: number
}

export interface shareSetting {
  isOpenShare: Flag
  shareTitle?: string
  shareRemark?: string
  /** What a shared page leads to: 1 the page itself, 2 `shareUrl`, anything else the root path. */
  shareType?: number | string
  /** A link record as JSON text. */
  shareUrl?: string
}

/** The tenant's configuration, from `login/getPlatform`. */
export interface platformConfig {
  name: string
  remark?: string
  logoImg?: string
  /** Base of the tenant's object storage. */
  ossDomain?: string
  /** 1 asks members for a mobile or an invitation code, 2 for their WeChat. */
  registerMode?: number | string
  authAppLst?: authApp[]
  shareSetting?: shareSetting
  integralSettingList?: integralSetting[]
  integralTypeList?: { id: number; name: string }[]
  memberSetting?: {
    showStartTime?: number
    isShowIntegralDay?: Flag
    isShowTransferDay?: Flag
    isShowMoneyDay?: Flag
  }
  customerUrl?: string
  /** 1: the login page offers to remember the login. */
  isOpenKeepPass?: Flag
  /** 1: the login page offers WeChat. */
  isOpenAppAuth?: Flag
  /** 0: SMS codes are sent without a picture check. */
  isOpenImage?: Flag
  isRegisterInvite?: Flag
  androidUrl?: string
  iosUrl?: string
  [field: string]: unknown
}

/** The platform's settings for the merchant app, from `login/getStoreConfig`. */
export interface platformStoreConfig {
  extendInfo?: {
    bannerImg?: string
    menu1Img?: string
    menu1Link?: string
    menu2Img?: string
    menu2Link?: string
    menu3Img?: string
    /** Grounds that merchants choose from for their cards. */
    secondaryCardCover?: { name?: string; url?: string }[]
  }
  serviceAgreement?: string
  exemptionAgreement?: string
  appExtendInfo?: string
  [field: string]: unknown
}
