/** One movement of money, of an asset or of income. Which amounts a row carries depends on its ledger. */
export interface ledgerEntry {
  /** Empty when the movement has no serial number. */
  tradeNo: string
  tradeTypeName: string
  tradeDesc: string
  /** 1: credit. Anything else: debit. */
  type: number
  /** Unix seconds. */
  createdTime: number
  changeIncome?: number | string
  /** What the member held after the movement. */
  freezeIncome?: number | string
  usableIncome?: number | string
  withdrawIncome?: number | string
}
