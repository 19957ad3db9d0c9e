import type { amount } from './amount'
import type { storeActivity } from './campaign'

/** Something that shareholders may get. What was set stays while it is off. */
interface right<Value> {
  isSelect: number
  conditionValue: Value
}

/** What a store's shareholders get besides their commissions. */
export interface rightsCondition {
  /** Cards that pay several visits, once (`choiceType` 1) or every `cycleDays` days (2). */
  cardCondition: right<{ cardIdList: (number | string)[]; choiceType: amount; cycleDays?: amount }>
  /** In tenths of the price. */
  discountCondition: right<amount>
  /** `discount` percent of the takings of so many `days`, for those with at least `minMoney` of stored value. */
  flowRevenueCondition: right<{ days?: amount; discount?: amount; minMoney?: amount }>
}

export interface upgradeCondition {
  /** Who pays in so much at once rises to the level. */
  rechargeAmount?: right<amount>
}

/** A rank among a store's shareholders. */
export interface shareholderLevel {
  id: number | string
  name?: string
  /** 1 to 10. */
  grade?: amount
  /** In percent of what those spend whom a shareholder brought, and of those whom these brought. */
  directRatio?: amount
  indirectRatio?: amount
  memberCount?: number
  upgradeCondition?: upgradeCondition
  rightsCondition?: Partial<rightsCondition>
  /** Lists have both conditions as JSON text. */
  conditionItem?: string
  rightsItem?: string
  /** The cards that the rights name. */
  cardIdListText?: storeActivity[]
}

/** A customer who is shareholder of a store. */
export interface shareholderMember {
  id: number | string
  storeMemberId?: number | string
  icon?: string
  nickName?: string
  memberCode?: string
  mobile?: string
  /** Unix seconds. */
  createdTime?: number
  /** Customers below. */
  totalCount?: number
  totalIncome?: amount
}

/** A commission. */
export interface shareholderIncome {
  /** -11 and -12: on the order of somebody brought along. -13: a share of the takings. */
  tradeType?: amount
  tradeTypeName?: string
  tradeDesc?: string
  /** 1 pending, 2 settled, 3 void. */
  settlementStatus?: amount
  /** What it was reckoned on. */
  orderPayAmount?: amount
  /** In percent. */
  calcRatio?: amount
  changeIncome?: amount
  /** Unix seconds. */
  createdTime?: number
  /** Only the merchant sees whose it is. */
  nickName?: string
  icon?: string
  mobile?: string
}

export interface shareholderIncomeCount {
  totalIncome?: amount
  unsettledIncome?: amount
  yesterdayIncome?: amount
}

/** Where a customer stands at a store, and what it offers its shareholders. */
export interface shareholderInfo {
  store?: { name?: string; icon?: string }
  /** Only of shareholders. */
  rightsItem?: string
  createdTime?: number
  shareholderName?: string
  directRatio?: amount
  indirectRatio?: amount
  shareholderList?: shareholderLevel[]
}

/** What a shareholder has paid in. */
export interface shareholderRecharge
  extends Pick<shareholderMember, 'icon' | 'nickName' | 'memberCode' | 'mobile' | 'createdTime'> {
  shareholderName?: string
  rechargeAmount?: amount
}
