/** Times are Unix seconds. */

/** Who a member is in the device programme. */
export interface deviceHolder {
  icon?: string
  nick_name?: string
  member_code?: string
}

/** What a member's devices bring in. */
export interface deviceIncomeSums {
  settled_bonus?: number | string
  estimate_bonus?: number | string
  waitbonus_bonus?: number | string
}

export interface deviceRecord {
  device_no: string
  /** 1 idle, 2 in use, 3 offline, 4 broken. */
  status: number
}

/** One start of a device. */
export interface deviceStart {
  id: number | string
  log_no?: string
  /** Who started it. */
  nick_name?: string
  /** 1: the device has started. */
  status: number
  created_at: number
}

export interface deviceClerk {
  uid: number | string
  name: string
  mobile: string
  created_at: number
}

/** A movement of the money that starts are paid from. */
export interface deviceBalanceEntry {
  tradeNo?: string
  createdTimeStr: string
  /** 2: out. */
  type: number
  changeIntegral: number | string
  /** What was left after it. */
  usableIntegral?: number | string
}

/** An amount that a shop can pay in. */
export interface rechargePackage {
  id: number | string
  amount: number | string
}

/** Money that a shop has paid for its devices. */
export interface deviceRecharge {
  order_no?: string
  amount: number | string
  created_at: number
}

/** What one start has brought in. */
export interface deviceIncome {
  order_no?: string
  device_no?: string
  bonus_amount: number | string
  created_at: number
}

/** For a recharge that the member has brought about. */
export interface deviceReward {
  id?: number | string
  /** Who paid. */
  nick_name?: string
  bonus_amount?: number | string
  created_at: number
}

/** How many devices stand in a region, and how often they are used. */
export interface deviceStatistics {
  todayAddNums: number
  monthAddNums: number
  todayUseFrequency: number
  monthUseFrequency: number
  totalUseFrequency: number
  totalAddNums: number
}
