import Big from 'big.js'
import type { Entry } from './values'

/** Decimal numbers with quotients to 20 places, a tie going away from zero. */
export const BigNumber = /* @__PURE__ */ (() => {
  const Decimal = Big()
  Decimal.DP = 20
  Decimal.RM = Decimal.roundHalfUp
  return Decimal
})()

const numeral = /^\s*[+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?\s*$/i

/** Beyond, a result written out in digits would not fit into a text. */
const greatestExponent = 1e6

const readable = (value: Entry) =>
  typeof value === 'number' || (typeof value === 'string' && numeral.test(value)) ? Number(value) : Number.NaN

/** The library takes neither blanks nor a leading "+". */
const plain = (value: Entry) => String(value).trim().replace(/^\+/, '')

type Operation = 'plus' | 'minus' | 'times' | 'div'

const infinite: Record<Operation, (a: number, b: number) => number> = {
  plus: (a, b) => a + b,
  minus: (a, b) => a - b,
  times: (a, b) => a * b,
  div: (a, b) => a / b,
}

function calculate(operation: Operation, a: Entry, b: Entry): string {
  const [x, y] = [readable(a), readable(b)]
  const isDecimal = Number.isFinite(x) && Number.isFinite(y) && !(operation === 'div' && y === 0)
  if (!isDecimal) return String(infinite[operation](x, y))

  const result = new BigNumber(plain(a))[operation](plain(b))
  if (Math.abs(result.e) > greatestExponent) return result.e < 0 ? '0' : String(Number(result))
  return result.eq(0) ? '0' : result.toFixed()
}

export const countNumber_add = (a: Entry, b: Entry): string => calculate('plus', a, b)
export const countNumber_sub = (a: Entry, b: Entry): string => calculate('minus', a, b)
export const countNumber_mul = (a: Entry, b: Entry): string => calculate('times', a, b)
/** Up to 20 decimals. */
export const countNumber_div = (a: Entry, b: Entry): string => calculate('div', a, b)
