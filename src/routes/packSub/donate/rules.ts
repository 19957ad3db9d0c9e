import { isEmpty } from '@/libs/utils'

interface Gift {
  /** As typed. */
  amount: string
  /** What the amount is called. */
  label: string
  held?: number | string
  least?: number | string | null
  /** Behind an amount. */
  unit: string
  /** Said while there is no holding to measure by. */
  unheld: string
}

/** Why so much can't be given. */
export function amountFault({ amount, label, held, least, unit, unheld }: Gift) {
  if (!(Number(amount) > 0)) return `请输入${label}`
  if (!isEmpty(least) && Number(amount) < Number(least)) return `最少转赠${least}${unit}`
  if (Number(amount) > Number(held || 0)) return isEmpty(held) ? unheld : `最多转赠${held}${unit}`
}
