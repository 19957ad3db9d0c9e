interface Typed {
  amount: string
  /** What the member is told. */
  tip?: string
}

/** The amount after a key of the keypad: nine characters at most, two of them behind the point. */
export function typeKey(amount: string, key: string, tooLong?: string): Typed {
  if (key === '.' && amount.includes('.')) return { amount }
  if (amount.length >= 9) return { amount, tip: tooLong }

  const typed = key === '.' && !amount ? '0.' : amount + key
  const [whole, decimals] = typed.split('.')
  return decimals && decimals.length > 2
    ? { amount: `${whole}.${decimals.slice(0, 2)}`, tip: '只支持小数点后两位' }
    : { amount: typed }
}
