import { isEmpty, toMoneyCount } from '@/libs/utils'

/** The platform has told the amount. Nothing is ordered or paid without one. */
export const isSum = (amount?: number | string | null) => !isEmpty(amount) && Number.isFinite(Number(amount))

export const sumText = (amount?: number | string | null) => (isSum(amount) ? toMoneyCount(amount) : '--')
