/**
 * Evaluates a condition while reading it, without building a tree first. formulaParse keeps one
 * reading position that its inner functions share and move forward; readExpression joins operands
 * by the ranks below, where a higher number binds tighter, and hands each pair to calculate.
 * Prefixes and brackets are handled while an operand is read, so they have no rank here. A syntax
 * error is thrown from any depth, then caught and logged once at the end.
 */
const precedence = {
  '||': 1,
  '&&': 2,
  '===': 6,
  '!==': 6,
  '<=': 7,
  '>=': 7,
  '<': 7,
  '>': 7,
  '+': 9,
  '-': 9,
  '*': 10,
  '/': 10,
  '%': 10,
  include: 11,
}
type Operator = keyof typeof precedence

/** Boxed, since "no value" is a value too. */
interface Operand {
  value: unknown
}

/**
 * A letter without an entry stands for itself, so an escaped quote gives the quote.
 */
const escapes: Record<string, string> = { n: '\n', r: '\r', t: '\t', b: '\b', f: '\f', v: '\v' }

/**
 * Both sides are already evaluated here, so || and && skip nothing. They answer true or false when
 * the left side decides, otherwise the right value as it is.
 */
function calculate(operator: Operator, left: unknown, right: unknown): unknown {
  // Two texts compare by character, so "10" < "9" holds; with a number on either side both become
  // numbers, so "10" > 9 holds too.
  const asTexts = typeof left === 'string' && typeof right === 'string'
  switch (operator) {
    case '||':
      return Boolean(left) || right
    case '&&':
      return Boolean(left) && right
    case '===':
      return left === right
    case '!==':
      return left !== right
    case '<':
      return asTexts ? left < right : Number(left) < Number(right)
    case '>':
      return asTexts ? left > right : Number(left) > Number(right)
    case '<=':
      return asTexts ? left <= right : Number(left) <= Number(right)
    case '>=':
      return asTexts ? left >= right : Number(left) >= Number(right)
    case '+':
      return typeof left === 'string' || typeof right === 'string'
        ? String(left) + String(right)
        : Number(left) + Number(right)
    case '-':
      return Number(left) - Number(right)
    case '*':
      return Number(left) * Number(right)
    case '/':
      return Number(left) / Number(right)
    case '%':
      return Number(left) % Number(right)
    case 'include':
      // Without the null checks, null would turn into the text "null" and seem to include "nu".
      return left != null && right != null && String(left).includes(String(right))
  }
}

/**
 * Whether a condition such as `@level >= 2 && @tag include 'vip'` holds. Names behind "@" stand for the variables.
 * Equal operators group from the right: 10 - 3 - 2 is 9.
 */
export function formulaParse(
  expression: string,
  variables: Record<string, unknown> = {},
): { result: boolean | undefined } {
  if (typeof expression !== 'string') {
    throw new Error(`[expression-parser] constructor need a string parameter, but get [${typeof expression}]`)
  }
  let at = 0

  /** Takes what matches right here. Patterns need the flag "y". */
  function take(pattern: RegExp): string | undefined {
    // A sticky pattern matches only at lastIndex, so nothing is skipped unnoticed.
    pattern.lastIndex = at
    const found = pattern.exec(expression)?.[0]
    at += found?.length ?? 0
    return found
  }

  const skipSpace = () => take(/[ \t\n\r]*/y)
  const here = () => expression.charAt(at)
  const fail = (message: string): never => {
    throw new Error(message)
  }
  const needOperand = (operand: Operand | undefined, operator: string) =>
    operand ?? fail(`"${operator}"运算符后应该为表达式`)

  function readNumber(digits: string): Operand {
    const exponent = take(/e[+-]?/iy) ?? ''
    // Without an exponent both parts stay empty and the digits are converted alone. "1e+x" fails
    // here, since a digit must follow.
    const power = exponent && (take(/\d+/y) ?? fail(`非法数字(${digits}${exponent}${here()}，缺少指数`))
    return { value: Number(digits + exponent + power) }
  }

  function readText(quote: string): Operand {
    let value = ''
    while (at < expression.length) {
      const letter = expression[at++]
      if (letter === quote) return { value }
      if (letter !== '\\') value += letter
      else if (at < expression.length) {
        const escaped = expression.charAt(at++)
        value += escapes[escaped] ?? escaped
      }
    }
    return fail(`字符"${value}"缺少闭合括号`)
  }

  function readGroup(): Operand {
    const inner = readExpression(0)
    skipSpace()
    // Empty brackets fail here, at the closing one; a group that is merely left open fails below.
    if (!inner && here()) fail(`非法字符"${here()}"`)
    return take(/\)/y) && inner ? inner : fail('括号没有闭合')
  }

  function readOperand(): Operand | undefined {
    skipSpace()
    const variable = take(/@[a-z\d]*/iy)?.slice(1)
    // A lone "@" gives an empty name, which is falsy but still a variable.
    if (variable !== undefined) {
      return { value: Object.hasOwn(variables, variable) ? variables[variable] : undefined }
    }
    const digits = take(/\d+(\.\d*)?|\.\d+/y)
    if (digits) return readNumber(digits)
    const quote = take(/["']/y)
    if (quote) return readText(quote)
    if (take(/\(/y)) return readGroup()

    const prefix = take(/[-!+]/y)
    if (!prefix) return undefined
    const { value } = needOperand(readOperand(), prefix)
    if (prefix === '!') return { value: !value }
    return { value: prefix === '-' ? -Number(value) : Number(value) }
  }

  function readExpression(lowest: number): Operand | undefined {
    let left = readOperand()
    while (left) {
      const end = at
      skipSpace()
      const operator = take(/\|\||&&|[!=]==|[<>]=?|[-+*/%]|include/y) as Operator | undefined
      // An equal rank goes on in the inner call: in 10 - 3 - 2 the right side reads 3 - 2 first,
      // which leaves 10 - 1.
      if (!operator || precedence[operator] < lowest) {
        // Gives the operator back, so that an outer call with a lower limit can read it.
        at = end
        break
      }
      const right = needOperand(readExpression(precedence[operator]), operator)
      left = { value: calculate(operator, left.value, right.value) }
    }
    return left
  }

  try {
    const whole = readExpression(0)
    skipSpace()
    // In "1 2" the expression ends after 1, and the leftover 2 is an error.
    if (here()) fail(`非法字符"${here()}"`)
    // Blank input has no operand, so the result is undefined without an error.
    return { result: whole && Boolean(whole.value) }
  } catch (error) {
    console.error((error as Error).message, { position: at, character: here() })
    return { result: undefined }
  }
}
