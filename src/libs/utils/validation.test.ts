/*
 * Runs the rules through `_validation_main`, the way forms do, so that splitting a rule into name
 * and parameter is tested along with the rule itself. The form tests then go through `validation`
 * and watch the toast, which is mocked.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { showToast } from '@/runtime/notices'
import { _validation_main, type RuleText, validation, type validationRule } from './validation'

// Vitest lifts this call above the imports, so `validation` already gets the mocked toast when it
// loads.
vi.mock('@/runtime/notices', () => ({ showToast: vi.fn() }))
beforeEach(() => {
  // Without this the toast of one form test would still be counted in the next, which expects
  // none.
  vi.clearAllMocks()
})

/**
 * Each message names its rule, so the answer tells which one failed. `other` is there for `isSame`
 * to compare with.
 */
const check = (value: unknown, ...rule: RuleText[]) =>
  _validation_main({ field: value, other: 'same' }, [{ name: 'field', rule, msg: rule.map(text => `no ${text}`) }])

// A row holds the rule, values that pass and values that fail. For "11010519491231002X" the
// weighted sum is 167, and 167 % 11 = 2 picks "X" from the check characters, so the same number
// ending in 1 fails.
describe('rules', () => {
  it.each<[RuleText, unknown[], unknown[]]>([
    ['required', [0, false, ' '], [undefined, null, '', [], {}]],
    ['isMobile', ['13812345678', '13812345***', 13812345678], ['1381234567', '12345678901', '138****5678']],
    ['isEmail', ['a.b_c@mail-1.example.com'], ['.a@bc.com', 'A@bc.com', 'a@b.com', 'a@bc']],
    ['isCarNo', ['京A12345', '粤B1234学', '沪AD12345', '沪A12345F'], ['京A1234I', '京a12345', '沪A123456', '京A1234']],
    [
      'isIdCard',
      ['11010519491231002X', '11010519491231002x', '110105491231002'],
      ['110105194912310021', '110105199002300026', '11010519491231002', '110105491331002', '1101O519491231002X'],
    ],
    ['isAmount', ['1', '.5', 0.05], ['5.', '1.234', 'a']],
    ['isDiscount', ['0', '9.5', 10], ['11', '9.55', '-1']],
    ['isNum', ['007'], ['1.5', '-1']],
    ['isChinese', ['张三', '张3'], ['Zhang', '张·三', '张😀', '张\nZhang']],
    ['isEnglish', ['Ab'], ['A b', 'A1', '张']],
    ['isEnAndNo', ['abcd1234'], ['abcdefgh', '12345678', 'abc1234', 'abcd-1234']],
    ['isEnOrNo', ['ab-1 2'], ['张', 'a!', '😀']],
    ['isSpecial', ['a-b=c\\ ’'], ['a!', 'a】', '`']],
    ['isEmoji', ['a!'], ['🌹']],
    [
      'isDate',
      ['2024-02-29', '2000-02-29', '0001-01-01'],
      ['2023-02-29', '1900-02-29', '2024-13-01', '0000-01-01', '2024-1-1'],
    ],
    ['isUrl', ['https://a.example.com/B c/d.e/', 'example.com'], ['gopher://a.com', 'localhost', 'a.com?b=c']],
    ['isSame:other', ['same'], ['Same', 0]],
    ['range:[0,100]', [0, 100, '55.5'], [-1, 100.01, 'abc']],
    ['range:[null,5]', [-9], [6]],
    ['minLength:2', ['ab', [1, 2]], ['a', 12]],
    ['maxLength:6', ['123456'], ['1234567', 1]],
    ['npLength:2', ['12.34', 12], ['12.345']],
    ['npLength:0', [1], [1.5]],
  ])('%s', (rule, right, wrong) => {
    // Filtering leaves just the offending values, so a failure lists them. With "required" in
    // front no value can slip through as an optional empty one.
    expect(right.filter(value => check(value, 'required', rule))).toEqual([])
    // A wrong value has to fail by the rule of its row: the message of "required" or of an
    // unreadable range would count as an offender.
    expect(wrong.filter(value => check(value, 'required', rule) !== `no ${rule}`)).toEqual([])
  })

  it('reports a range that cannot be read in place of the value', () => {
    const salePrice = ''

    expect(check(5, `range:[${salePrice},999]`)).toBe('range值传入有误！')
    // This one is valid JSON, but `readRange` wants two bounds. The text that the test answers
    // goes before the rule's own message.
    expect(check(5, 'range:[1]')).toBe('range值传入有误！')
  })

  it('asks nothing of an optional field that was left empty', () => {
    expect(check('', 'isMobile', 'minLength:2')).toBe('')
    // "1" breaks both rules; the one listed first is reported.
    expect(check('1', 'isMobile', 'minLength:2')).toBe('no isMobile')
  })
})

describe('forms', () => {
  const rules: validationRule[] = [
    { name: 'owner.name', rule: ['required', 'isChinese'], msg: ['请输入姓名', '姓名必须全部为中文'] },
    { name: 'mobile', rule: ['required', 'isMobile'], msg: ['请输入手机号', '请输入正确的手机号'] },
  ]

  it('tells the member only the first thing that is wrong', () => {
    // "Zhang" passes "required" and fails "isChinese", which ends the check before `mobile` is
    // looked at. The dotted name leads into `owner`.
    expect(validation({ owner: { name: 'Zhang' }, mobile: '' }, rules)).toBe(false)
    expect(showToast).toHaveBeenCalledExactlyOnceWith({ title: '姓名必须全部为中文', icon: 'none' })
  })

  it('answers a copy of a correct form', () => {
    const form = { owner: { name: '张三' }, mobile: '13812345678' }
    const copy = validation(form, rules)

    expect(copy).toEqual(form)
    // Only the outer object is compared by identity here, not the nested `owner`.
    expect(copy).not.toBe(form)
    expect(showToast).not.toHaveBeenCalled()
  })
})
