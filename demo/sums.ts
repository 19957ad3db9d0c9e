/** In whole cents, which numbers hold exactly. */
export const exact = (amount: number) => Math.round(amount * 100) / 100

export const sumText = (sum: number | string) => exact(Number(sum)).toFixed(2)

/** What is named like a sum, and is a yes or no, a rate, the value of a coupon, or may be points. */
const others = /^(is[A-Z_]|amount$|withdrawFee$|discountAmount$|useOrderAmount$|asset_)/
const sums = /(price|amount|money|income?|award|bonus|fee|estimate|settle|settlement|achievement)(Total|_\d)?$/i

/** Areas reckon with numbers. A sum leaves the platform as a text with two decimals, such as "77.90": by its name. */
export const sumsAsTexts = (name: string, value: unknown) =>
  typeof value === 'number' && sums.test(name) && !others.test(name) ? sumText(value) : value
