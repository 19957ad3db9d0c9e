import { isEmpty } from './check'
import { isQianfen, toMoneyCount } from './data'
import { type Entry, textOf } from './values'

/** In place of a sum that the service left out or that can't be read: nobody may take it for 0. */
export const unknownSum = '--'

/** The service has told the amount. Nothing is ordered or paid without one. */
export const isSum = (value: Entry): boolean => !isEmpty(value) && Number.isFinite(Number(value))

/** How much an amount is: some platforms sign amounts whose sign the page knows already. */
export const sizeOf = (value: Entry): string => textOf(value).replace(/^[-+\s]+/, '')

/** A price with the decimals that the service writes. */
export const asTold = (value: Entry, sign = '￥'): string =>
  `${sign}${(!isEmpty(value) && textOf(value).replace(/^\d+(?=\.|$)/, isQianfen)) || unknownSum}`

/** `toMoneyCount` for a sum of the server's, which may be unknown. */
export const sumText = (value: Entry, sign?: string | null): string =>
  isSum(value) ? toMoneyCount(value, sign) : unknownSum
