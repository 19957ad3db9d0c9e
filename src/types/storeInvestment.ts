import type { earner } from './income'
import type { Flag } from './member'

/** How the platform takes members who bring in stores. */
export interface storeInvestmentConfig {
  /** 0: members apply without a form. */
  information_status?: number | string
  /** The design of the application form. */
  form_id?: number | string
  /** 0: a direct application counts as approved. */
  merchant_condition?: number | string
  default_bg?: string
  agreement_show?: Flag
  agreement?: string
  /** Picture of the invitation that is shared. */
  share_bg?: string
}

/** Where a member stands with it. */
export interface storeInvestmentCondition {
  /** -2 not opened, -1 not applied, 0 in review, 1 approved, 2 rejected. */
  audit_status?: number | string
  /** 2: members first have to buy so many times. */
  become?: number | string
  /** The reviewer's word on a rejected application. */
  remark?: string
  member_info?: earner
  /** In percent. */
  bonus_rate?: number | string
  audit_time?: string
}
