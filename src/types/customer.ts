import type { Flag } from './member'

/** A member whom another one brought in, or who did so. */
export interface popularizeMember {
  icon?: string
  nickName?: string
  memberCode: string
  mobile?: string
  /** Unix seconds: when the relation began. The statistics call it `referrerTime`. */
  createdTime?: number
  referrerTime?: number
  orderAmount?: number | string
  orderCount?: number | string
  totalAmount?: number | string
  totalCount?: number | string
}

/** What the platform lets a member see of their relations. */
export interface popularizeSetting {
  isShowMobile?: Flag
  isShowPresumeChain?: Flag
  isShowReferrer?: Flag
  /** 1: direct customers only. */
  customerType?: number
  referrerMember?: popularizeMember | null
  /** Stands in until there is a fixed one. */
  tempReferrerMember?: popularizeMember | null
}

type Counter =
  'TotalAmount' | 'TotalCount' | 'DirectAmount' | 'DirectCount' | 'MonthlyOrderAmount' | 'PreMonthlyOrderAmount'

/** Sums over a member's customers. Each counter has its flag, label and value. */
export type popularizeSummary = {
  [Name in Counter as `isShow${Name}`]?: Flag
} & {
  [Name in Counter as `${Uncapitalize<Name>}Desc`]?: string
} & {
  [Name in Counter as Uncapitalize<Name>]?: number | string
} & Pick<popularizeSetting, 'isShowMobile' | 'customerType' | 'referrerMember'> & {
    indirectCount?: number | string
    orderAmountDesc?: string
    orderCountDesc?: string
  }
