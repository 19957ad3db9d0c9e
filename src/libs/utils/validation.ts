import { showToast } from '@/runtime/notices'
import { isAmount, isEmpty } from './check'
import { cloneLoop, optionalChain, toFloatPrecisionLength } from './data'
import { type Entry, emoji, matches, textOf } from './values'

// Every test answers whether a value passes the rule of its name. Two of them forbid what they name: `isSpecial` passes
// texts without special characters, `isEmoji` texts without emoji.

/** A mobile number; its last three digits may be masked. */
export const _validation_isMobile = /* @__PURE__ */ matches(/^1[3-9]\d{6}(\d{3}|\*{3})$/)
export const _validation_isEmail = /* @__PURE__ */ matches(
  /^[a-z\d]+([._\\-]+[a-z\d]+)*@([a-z\d][a-z\d-]*[a-z\d]\.){1,63}[a-z\d]+$/,
)
/** A car plate, with 8 characters that of an electric car. */
export const _validation_isCarNo = /* @__PURE__ */ matches(
  /^[京津沪渝冀豫云辽黑湘皖鲁新苏浙赣鄂桂甘晋蒙陕吉闽贵粤青藏川宁琼使领A-Z][A-Z]([A-HJ-NP-Z\d]{4}[A-HJ-NP-Z\d挂学警港澳]|\d{5}[DF]|[DF][A-HJ-NP-Z\d]\d{4})$/,
)
export const _validation_isAmount = isAmount
/** 0 to 10.9 with at most one decimal. */
export const _validation_isDiscount = /* @__PURE__ */ matches(/^(\d|10)(\.\d)?$/)
export const _validation_isNum = /* @__PURE__ */ matches(/^\d+$/)
export const _validation_isEnglish = /* @__PURE__ */ matches(/^[A-Za-z]*$/)
/** 8 to 20 letters and digits, some of each. */
export const _validation_isEnAndNo = /* @__PURE__ */ matches(/^(?=.*\d)(?=.*[A-Za-z])[A-Za-z\d]{8,20}$/)
export const _validation_isUrl = /* @__PURE__ */ matches(/^((https?|ftp|file):\/\/)?[a-z\d.-]+\.[a-z.]{2,6}[/\w .-]*$/)

const specials = /[~!#$%^&*()_+<>?:{},./;'[\]|`"@·！￥（—）：；“”‘、，《。》？【】]/

export const _validation_isSpecial = (value: Entry): boolean => !specials.test(textOf(value))
export const _validation_isEmoji = (value: Entry): boolean => !emoji.test(textOf(value))

const isPlain = (value: Entry) => _validation_isSpecial(value) && _validation_isEmoji(value)

/** Letters, digits and blanks may stand beside the Chinese characters. */
export const _validation_isChinese = (value: Entry): boolean =>
  /[\u4e00-\u9fa5].*$/.test(textOf(value)) && isPlain(value)
export const _validation_isEnOrNo = (value: Entry): boolean => !/[\u4e00-\u9fa5]/.test(textOf(value)) && isPlain(value)

/** A date of the calendar, yyyy-MM-dd. */
export function _validation_isDate(value: Entry): boolean {
  const text = textOf(value)
  if (!/^\d{4}-\d\d-\d\d$/.test(text) || text.startsWith('0000')) return false
  // Some browsers turn 30 February into a day of March.
  const date = new Date(text)
  return !Number.isNaN(date.getTime()) && date.toISOString().startsWith(text)
}

const isBirthday = (digits: string) => _validation_isDate(digits.replace(/(..)(..)$/, '-$1-$2'))

export const _validation__isValidityBrithBy15IdCard = (value: Entry): boolean =>
  isBirthday(`19${textOf(value).slice(6, 12)}`)
export const _validation__isValidityBrithBy18IdCard = (value: Entry): boolean => isBirthday(textOf(value).slice(6, 14))

const weights = [7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2]

export function _validation__isTrueValidateCodeBy18IdCard(value: Entry): boolean {
  const text = textOf(value)
  if (!/^\d{17}[\dXx]$/.test(text)) return false
  const sum = weights.reduce((total, weight, at) => total + weight * Number(text[at]), 0)
  return text.charAt(17).toUpperCase() === '10X98765432'[sum % 11]
}

/** A resident identity number of the old or the new form. */
export function _validation_isIdCard(value: Entry): boolean {
  const { length } = textOf(value)
  if (length === 15) return _validation__isValidityBrithBy15IdCard(value)
  return (
    length === 18 && _validation__isValidityBrithBy18IdCard(value) && _validation__isTrueValidateCodeBy18IdCard(value)
  )
}

export const _validation_isNullOrEmpty = (value: unknown): boolean =>
  value === undefined || value === null || value === ''
export const _validation_isSame = (value: unknown, other: unknown): boolean => value === other

/** An open bound is null. */
type Range = readonly [min: number | null, max: number | null]

export const _validation_isRange = (value: Entry, [min, max]: Range): boolean =>
  (min === null || Number(value) >= min) && (max === null || Number(value) <= max)

type Measured = Entry | readonly unknown[]

/** Numbers have no length, so they fail both rules of it. */
const lengthOf = (value: Measured) => (typeof value === 'string' || Array.isArray(value) ? value.length : Number.NaN)

export const _validation_minLength = (value: Measured, length: number | string): boolean =>
  lengthOf(value) >= Number(length)
export const _validation_maxLength = (value: Measured, length: number | string): boolean =>
  lengthOf(value) <= Number(length)
/** At most so many decimals. */
export const _validation_npLength = (value: Entry, decimals: number | string): boolean =>
  toFloatPrecisionLength(value) <= Number(decimals)

function readRange(text: string): Range | undefined {
  try {
    const range = JSON.parse(text)
    return Array.isArray(range) && range.length > 1 ? (range as unknown as Range) : undefined
  } catch {
    return undefined
  }
}

/** Answers whether the value passes, or what to tell the member in place of the rule's own message. */
type Test = (value: Entry, parameter: string, data: object) => boolean | string

const tests = {
  required: value => !isEmpty(value),
  isMobile: _validation_isMobile,
  isEmail: _validation_isEmail,
  isCarNo: _validation_isCarNo,
  isIdCard: _validation_isIdCard,
  isAmount: _validation_isAmount,
  isDiscount: _validation_isDiscount,
  isNum: _validation_isNum,
  isChinese: _validation_isChinese,
  isEnglish: _validation_isEnglish,
  isEnAndNo: _validation_isEnAndNo,
  isEnOrNo: _validation_isEnOrNo,
  isSpecial: _validation_isSpecial,
  isEmoji: _validation_isEmoji,
  isDate: _validation_isDate,
  isUrl: _validation_isUrl,
  isSame: (value, field, data) => _validation_isSame(value, Reflect.get(data, field)),
  range(value, parameter) {
    const range = readRange(parameter)
    return range ? _validation_isRange(value, range) : 'range值传入有误！'
  },
  minLength: _validation_minLength,
  maxLength: _validation_maxLength,
  npLength: _validation_npLength,
} satisfies Record<string, Test>

type WithNumber = 'minLength' | 'maxLength' | 'npLength'

export type RuleText =
  | Exclude<keyof typeof tests, WithNumber | 'range' | 'isSame'>
  | `${WithNumber}:${number}`
  | `range:[${string}]`
  | `isSame:${string}`

/** What one field of a form has to fulfil; `validationRule<Form>` knows the form's fields. */
// biome-ignore lint/suspicious/noExplicitAny: a list without the form's type suits every form.
export interface validationRule<Form = any> {
  /** The field, or a dotted path into it. */
  name: (keyof Form & string) | `${keyof Form & string}.${string}`
  /** Without "required" an empty field passes. */
  rule: readonly RuleText[]
  /** One message for each rule, in the same order. */
  msg: readonly string[]
}

/** The message of the first rule that fails; empty when all pass. */
export function _validation_main<Form extends object>(data: Form, rules: readonly validationRule<Form>[]): string {
  for (const { name, rule, msg } of rules) {
    if (!name || isEmpty(rule) || isEmpty(msg)) continue
    const value = optionalChain<Entry>(data, name)
    if (!rule.includes('required') && textOf(value) === '') continue

    for (const [at, text] of rule.entries()) {
      if (!text || !msg[at]) continue
      const [title, parameter = ''] = text.split(':')
      const test: Test | undefined = tests[title as keyof typeof tests]
      const passed = test?.(value, parameter, data) ?? true
      if (passed !== true) return passed || msg[at]
    }
  }
  return ''
}

/** Answers a copy of the form's data, or false once the member has been told what is wrong. */
export function validation<Form extends object>(data: Form, rules: readonly validationRule<Form>[]): Form | false {
  const title = _validation_main(data, rules)
  if (!title) return cloneLoop(data)

  showToast({ title, icon: 'none' })
  return false
}
