import { BigNumber as Decimal } from 'bignumber.js'

/** Reads what is no number as NaN in place of throwing. */
export const BigNumber = /* @__PURE__ */ Decimal.clone({
  STRICT: false,
  // Larger exponents count as infinite: written out in digits they would not fit into a text.
  RANGE: 1e6,
})

const numeral = /^\s*[+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?\s*$/i

function decimal(value: unknown) {
  const readable = typeof value === 'number' || (typeof value === 'string' && numeral.test(value))
  return new BigNumber(readable ? value : Number.NaN)
}

const write = (result: Decimal): string => (result.isZero() ? '0' : result.toFixed())

export const countNumber_add = (a: unknown, b: unknown): string => write(decimal(a).plus(decimal(b)))
export const countNumber_sub = (a: unknown, b: unknown): string => write(decimal(a).minus(decimal(b)))
export const countNumber_mul = (a: unknown, b: unknown): string => write(decimal(a).times(decimal(b)))
/** Up to 20 decimals. */
export const countNumber_div = (a: unknown, b: unknown): string => write(decimal(a).div(decimal(b)))
