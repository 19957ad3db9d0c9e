import type { couponItem } from './coupon'

import type { Flag } from './member'

/** How the platform lets members move their balance. */
export interface memberMoneySetting {
  isOpenRecharge: Flag
  isOpenWithdraw: Flag
  /** Names of the banks that take withdrawals. */
  supportBankLst?: string[]
}

/** A bank card of the member's. */
export interface memberBank {
  id: number | string
  bankName: string
  bankCard?: string
  /** Of the branch that keeps the account. */
  bankProvince: string
  provinceCode: string
  bankCity: string
  cityCode: string
  bankOpening: string
  idCard: string
  mobile: string
  realName?: string
  isDefault: Flag
  /** Certified with the Huiju payment service. */
  isHj?: Flag
  /** Signed for quick pay. */
  isKf?: Flag
}

/** Where withdrawals to Alipay go. */
export interface memberAlipay {
  alipayAccount: string
  realName: string
}

/** By place: the code of the method that the member's money leaves by. */
export const withdrawTypes = ['', '微信', '银行卡', '支付宝']

/** By place: the state of a withdrawal. 0 stands for all of them. */
export const withdrawStatuses = ['全部', '待审核', '待打款', '打款中', '已放款', '已驳回', '无效提现']

export interface withdrawRecord {
  withdrawNo: string
  withdrawStatus: number
  /** Why it was rejected. */
  refuseReason?: string
  /** Unix seconds. */
  createdTime: number
  withdrawType: number
  bankName?: string
  bankCard?: string
  withdrawAmount: number | string
  /** The rate in percent, and what it came to. */
  withdrawFee: number | string
  withdrawFeeAmount: number | string
  paymentAmount: number | string
}

/** The rules of a withdrawal. Amounts and counts without a limit are empty. */
export interface withdrawSetting {
  isOpenWithdraw: number
  isVerifyIdCard?: Flag
  /** The papers' photos belong to the identity check. */
  isIdPhoto?: Flag
  /** Paid out through the flexible-employment platform, on which the member may have to be certified. */
  isOpenEmployed?: Flag
  isEmployedAccount?: Flag
  employedChannel?: number
  moneySettingItemLst?: { withdrawType: number; withdrawTypeDesc: string }[]
  memberBanksLst?: memberBank[]
  supportBankLst?: string[]
  memberAlipay?: memberAlipay | null
  memberMoneyRes: { usableAmount: number | string; moneyName: string }
  withdrawFee?: number | string
  /** 1: free by the size of the fee, 2: by the amount. */
  exemptType?: number
  minExemptFee?: number | string
  maxExemptFee?: number | string
  minExemptAmount?: number | string
  maxExemptAmount?: number | string
  minWithdrawAmount?: number | string
  maxWithdrawAmount?: number | string
  dayLimitNum?: number | string
  radixAmount?: number | string
  /** Days of the month. */
  withdrawDateLst?: number[]
}

/** What a member has given to another one. */
export interface transferRecord {
  id: number | string
  no?: string | null
  /** Who received it. */
  new_member?: { nickName?: string } | null
  /** Unix seconds. */
  created_at: number
  /** 1 balance, 2 asset, 3 coupon. */
  type: number | string
  amount?: number | string
  /** Of the asset kind. */
  type_id?: number | string | null
  fee_amount?: number | string | null
  integral?: { name?: string } | null
  coupon?: Pick<couponItem, 'couponType' | 'couponName'> | null
}
