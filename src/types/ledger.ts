/** One movement of money, of an asset or of income. Which amounts a row carries depends on its ledger. */
export interface ledgerEntry {
  /** Empty when the movement has no serial number. */
  tradeNo: string
  tradeTypeName: string
  tradeDesc: string
  /** 1: credit. Anything else: debit. */
  type: number | string
  /** Unix seconds. */
  createdTime: number
  /** How much was moved. Some platforms sign it. */
  changeAmount?: number | string
  changeIntegral?: number | string
  changeIncome?: number | string
  /** What the member held after the movement. */
  usableAmount?: number | string
  usableIntegral?: number | string
  freezeIntegral?: number | string
  freezeIncome?: number | string
  usableIncome?: number | string
  withdrawIncome?: number | string
  /** The asset kind that was moved. */
  typeId?: number | string
}
