import type { amount } from './amount'
import type { orderItem } from './order'

/** What a member earns by one programme, or by all. */
export interface incomeSums {
  /** Expected, waiting to be settled, settled. */
  freezeIncome: amount
  usableIncome: amount
  withdrawIncome: amount
}

export interface incomeApp extends incomeSums {
  appId: number | string
  appCode: string
  appName: string
}

export interface memberIncomeRes extends incomeSums {
  memberIncomeLst?: incomeApp[]
}

/** Commission by its state. */
export interface commissionInfo {
  estimate?: amount
  waitSettle?: amount
  settle?: amount
  failSettle?: amount
}

/** Commission on one order. Programmes send the goods and the rate in fields of their own. */
export interface commissionRecord {
  order_no: string
  /** A date as text, in some programmes Unix seconds. */
  created_at: string | number
  order_item_detail?: { orderItemList?: orderItem | orderItem[] } | orderItem | orderItem[]
  orders_list?: storeOrderItem[]
  calculate_amount?: amount
  calculate_ratio?: amount
  bonus_rate?: amount
  bonus_amount?: amount
  income_status?: number
  /** Of region agents: the level that earned it. */
  agent_type?: number
  app_code?: string
  handing_fee_record?: { handing_fee?: amount; actual_amount?: amount } | null
}

/** A goods line as the local stores name its fields. */
export interface storeOrderItem {
  album_url: string
  goods_name: string
  buy_num: number
  pay_amount: amount
  sale_price?: amount
  promotion_amount?: amount
  specsType?: number
  spData?: string
}

/** Who earns. */
export interface earner {
  icon?: string
  nickName?: string
  memberCode?: string
}
