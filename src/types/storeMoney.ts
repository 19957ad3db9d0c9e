import type { Flag } from './member'

/** What a store has earned, in yuan. */
export interface storeMoney {
  usableAmount?: number | string
  /** Under way out. */
  freezeAmount?: number | string
  /** Of orders that aren't completed yet. */
  settledAmount?: number | string
}

/** How a store takes its money out. Amounts without a limit are empty. */
export interface storeWithdrawSetting {
  isOpenWithdraw?: Flag
  /** 1 to WeChat, 2 to a bank card. */
  withdrawList?: { withdrawType: number | string; isOpen?: Flag }[]
  minWithdrawAmount?: number | string
  /** In percent, and its bounds in yuan. */
  withdrawFee?: number | string
  minFee?: number | string
  maxFee?: number | string
}

/** What a withdrawal would cost. */
export interface withdrawQuote {
  withdrawAmount?: number | string
  withdrawFee?: number | string
  withdrawFeeAmount?: number | string
  paymentAmount?: number | string
}
