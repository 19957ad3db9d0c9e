import { exact } from './areas/ledger'

/** What is named like a sum, and is a yes or no, a rate, the value of a coupon, or may be points. */
const others = /^(is[A-Z_]|amount$|withdrawFee$|discountAmount$|useOrderAmount$|asset_)/
const sums = /(price|amount|money|income?|award|bonus|fee|estimate|settle|settlement)(Total|_\d)?$/i

/** Areas reckon with numbers. A sum leaves the platform as a text with two decimals, such as "77.90". */
export const sumsAsTexts = (name: string, value: unknown) =>
  typeof value === 'number' && sums.test(name) && !others.test(name) ? exact(value).toFixed(2) : value
