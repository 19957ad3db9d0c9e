/** Flags come as 1 or 0, the number or its text: `isOn` reads them. */
export type Flag = 0 | 1 | '0' | '1' | boolean

/** The logged-in member, as the member services answer it. */
export interface userInfo {
  memberCode?: string
  /** Empty while none is bound. */
  mobile?: string
  nickName?: string
  icon?: string
  memberLevelId?: number
  memberLevelName?: string
  registerMode?: number | string
  /** 1: the member still has to give a mobile. */
  isBindMobile?: Flag
  /** 1: the member still has to give an invitation code. */
  isOpenInvite?: Flag
  /** 1: the member still has to authorise WeChat. */
  isBindWechat?: Flag
  isOpenPoster?: Flag
  isPopularize?: Flag
  realName?: string
  cardNo?: string
  cardFrontUrl?: string
  cardBackUrl?: string
  isCompleteIdCard?: Flag
  isCompleteIdPhoto?: Flag
  /** Hands out pick-up orders of the mall. */
  isOffline?: Flag
  /** The record is the server's and is kept whole. */
  [field: string]: unknown
}

/** The answer of a login. Kept whole, as JSON text, under the stored key `token`. */
export interface token {
  token: string
  /** Stands directly before the token in the header. */
  tokenHead?: string
  [field: string]: unknown
}

/** What a login page asks consent for. The texts are HTML. */
export interface loginTreaty {
  /** 0: no consent is asked for. */
  isOpenTreaty: Flag
  registerTitle?: string
  registerContent?: string
  privacyTitle?: string
  privacyContent?: string
}

/** What a member holds of one asset kind. */
export interface memberIntegral {
  typeId: number
  integralName?: string
  usableIntegral?: number | string
  /** Held back. Answered for the mall's own assets only. */
  freezeIntegral?: number | string
}

export interface orderCount {
  stateValue: number
  orderCount: number
}

/** The member as the mine page shows them, from `member/info/getMemberInfo`. */
export interface memberInfo extends userInfo {
  collectCount?: number
  memberMoneyRes?: { usableAmount: number | string }
  memberCouponRes?: { unusedCount: number }
  memberIntegralLst?: memberIntegral[]
  orderCountLst?: orderCount[]
}
