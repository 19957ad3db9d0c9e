/*
 * Checks the helpers for records, amounts, texts and conditions, largely with tables that pair an
 * input with its exact result. The table of text helpers looks its functions up by name in Utils;
 * the other tests call the data module directly. The tests of conditions spy on console.error,
 * because the parser reports a faulty expression there instead of throwing, and the spy is undone
 * after each of them.
 */
import { afterEach, describe, expect, it, vi } from 'vitest'
import * as data from './data'
import { Utils } from './index'

describe('records', () => {
  const record = { a: { b: 0, c: '', d: [5, 6], e: false, f: {} } }

  it.each([
    ['a.b', 0],
    ['a.d.1', 6],
    ['a.e', false],
    ['a.', record.a],
    ['', record],
    ['a.c', undefined],
    ['a.f', undefined],
    ['a.x.y', undefined],
    ['a.b.c', undefined],
    ['a.constructor', undefined],
    ['a.d.map', undefined],
  ])('reads the path "%s"', (path, value) => {
    // One trailing dot is dropped, so "a." reads a. 0 and false count as values, while an empty
    // text or record at the end of a path reads as undefined.
    expect(data.optionalChain(record, path)).toEqual(value)
  })

  it('merges records at every depth and leaves the merged ones as they were', () => {
    const defaults = { params: { pageNum: 2, pageSize: 20 }, tags: [1, 2] }

    // The later source wins: tags become [3] rather than [1, 2, 3], and null replaces the whole
    // params record merged so far.
    expect(data.deepMerge([defaults, { url: 'x', params: { pageSize: 10 }, tags: [3] }, { params: null }])).toEqual({
      params: null,
      tags: [3],
      url: 'x',
    })
    expect(data.deepMerge([defaults, { params: { pageSize: 10 } }])).toEqual({
      params: { pageNum: 2, pageSize: 10 },
      tags: [1, 2],
    })
    // Nested records are copied on the way in, so the 10 above landed in a copy of params.
    expect(defaults.params.pageSize).toBe(20)
  })

  it('keeps server data from changing all records of the app', () => {
    // JSON.parse makes "__proto__" an own key, whereas an object literal would set the prototype
    // and leave no such key to merge.
    const harmful = JSON.parse('{"__proto__": {"isAdmin": true}, "constructor": {"prototype": {"isAdmin": true}}}')

    data.deepMerge([{}, harmful])
    data.cloneLoop(harmful)

    // A new record would inherit isAdmin if either call had written to Object.prototype.
    expect({}).not.toHaveProperty('isAdmin')
  })

  it('copies every kind of data deeply', () => {
    const form = { at: new Date(0), match: /a/g, rows: [{ id: 1 }], none: undefined, empty: null }
    const copy = data.cloneLoop(form)

    // Strict equality also compares keys that hold undefined, so none has to survive the copy.
    expect(copy).toStrictEqual(form)
    expect(copy.at).not.toBe(form.at)
    expect(copy.rows[0]).not.toBe(form.rows[0])
  })

  it('puts the rows of the server in the order of the design', () => {
    const list = [{ id: '5' }, { id: 7, name: 'old' }, { id: 7, name: 'new' }]

    // Ids match as texts, so '7' finds the row with 7. The later of two rows with one id wins, 9
    // has no row and drops out, and the repeated '7' repeats its row.
    expect(data.listToIdsSort({ ids: ['7', 9, 5, '7'], key: 'id', list })).toEqual({
      ids: ['7', 5, '7'],
      list: [{ id: 7, name: 'new' }, { id: '5' }, { id: 7, name: 'new' }],
    })
  })
})

describe('amounts', () => {
  it.each([
    [1234.5, '1,234.50'],
    ['1234567.891', '1,234,567.89'],
    [0.1 + 0.2, '0.30'],
    [2.675, '2.67'],
    [999.999, '999.99'],
    [-1000, '-1,000.00'],
    [-0.001, '-0.00'],
    ['', '0.00'],
    [null, '0.00'],
    [0.000001, '0.00'],
    [0.0000001, 'invalid value'],
    [1e21, 'invalid value'],
    ['12元', 'invalid value'],
  ])('writes %s as %s', (value, text) => {
    // Decimals are cut, so 2.675 gives 2.67 and -0.001 keeps its sign as -0.00. A number that
    // prints with an exponent, such as 1e-7, is invalid.
    expect(data.toMoneyCount(value, '')).toBe(text)
    expect(data.toMoneyCount(value)).toBe(`￥${text}`)
  })

  it.each([
    // value, before the point, two decimals, decimals as written
    [12.5, '12', '.50', '.5'],
    ['12.500', '12', '.50', '.500'],
    [9.999, '10', '.00', '.999'],
    [1.005, '1', '.00', '.005'],
    [-1.5, '-1', '.50', '.5'],
    ['', '0', '.00', ''],
    ['abc', 'NaN', '', ''],
    [1e21, '1000000000000000000000', '.00', ''],
  ])('parts %s at its point', (value, whole, rounded, written) => {
    // The first two belong together: 9.999 rounds to 10.00 and parts into 10 and .00. With 0
    // places the written .999 comes back, which doesn't fit the rounded whole.
    expect([data.moneyToInt(value), data.moneyToOdd(value, 2), data.moneyToOdd(value, 0)]).toEqual([
      whole,
      rounded,
      written,
    ])
  })

  it.each([
    [0, '零元整'],
    [0.5, '零元伍角零分'],
    [1.05, '壹元零角伍分'],
    [100, '壹佰元整'],
    ['101', '壹佰零壹元整'],
    [1010, '壹仟零壹拾元整'],
    [10000.5, '壹万元伍角零分'],
    [20000000.3, '贰仟万元叁角零分'],
    [100000000, '壹亿元整'],
    [100000005, '壹亿零伍元整'],
    [123456789.129, '壹亿贰仟叁佰肆拾伍万陆仟柒佰捌拾玖元壹角贰分'],
  ])('writes %s in capital figures', (amount, text) => {
    // Digits line up with the units from the right: 1010 becomes 101000, whose last two digits are
    // 角 and 分. A third decimal is cut, so .129 ends in 贰分.
    expect(data.numberToChinese(amount)).toBe(text)
  })

  it('counts the decimals a value is written with', () => {
    expect(['12.50', 3.14, '12.', 1e-7, 5, '', null].map(data.toFloatPrecisionLength)).toEqual([2, 2, 0, 0, 0, 0, 0])
  })
})

describe('texts', () => {
  it('makes unique ids in groups', () => {
    expect(data.getUuid()).toMatch(/^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/)
    expect(data.getUuid('')).toMatch(/^[\da-f]{32}$/)
    expect(data.getUuid()).not.toBe(data.getUuid())
  })

  it.each([
    ['centerLineToHump', ['consume-red-packet'], 'consumeRedPacket'],
    ['formatNumber', ['13812345678'], '138****5678'],
    ['formatNumber', [13812345678], 13812345678],
    ['formatNumber', ['1381234567'], '1381234567'],
    ['removeImageBase64Header', ['data:image/png;base64,iVBO'], 'iVBO'],
    ['cleanSpace', [' a b\n'], 'ab'],
    ['replaceAll', ['a1\nb2', '^(\\w)(\\d)$', '$2$1'], '1a\n2b'],
    ['replaceStr4', ['1234567890'], '1234 5678 90'],
    ['replaceStr4', [12345678], '1234 5678 '],
    ['clearEmoji', ['好🌹的😀'], '好的'],
    ['isQianfen', [1234567], '1,234,567'],
    ['isQianfen', ['123'], '123'],
    ['splits', [['a,b;c'], [',', ';']], ['a', 'b', 'c']],
    ['splits', [['a,b;;'], [',', ';'], true], ['a', ',', 'b', ';', '', ';', '']],
    ['indexToLetter', [25], 'Z'],
    ['toTypeof', [null], 'Null'],
  ] as const)('%s of %j', (name, values, result) => {
    // The helpers take different parameters, so the cast lets one call serve every row.
    expect((Utils[name] as (...values: unknown[]) => unknown)(...values)).toEqual(result)
  })
})

describe('conditions', () => {
  const variables = { level: 3, tag: 'vip,new', none: null, zero: 0 }

  afterEach(() => {
    vi.restoreAllMocks()
  })

  it.each([
    ['10 - 3 - 2 === 9', true],
    ['6 / 3 === 2', true],
    ['2 + 3 * 2 === 8', true],
    ['(2 + 3) * 2 === 10', true],
    ['@level >= 2 && @tag include "vip"', true],
    ['@level < 2 || !@zero', true],
    ['-@level + 1 === -2', true],
    ['"10" < "9" && 10 > 9 && "10" > 9', true],
    ['1 + "1" === \'11\'', true],
    ['"a\\"\\n" === \'a"\n\'', true],
    ['1.5e1 === 15 && .5 === 0.5', true],
    ['@missing === 0', false],
    ['(@level || 0) === !0 && (@none && 1) === !1', true],
    ['@constructor', false],
    ['@none', false],
    ["'0'", true],
    ['  ', undefined],
  ])('%s is %s', (expression, result) => {
    const log = vi.spyOn(console, 'error')

    // Equal operators group from the right, so 10 - 3 - 2 is 10 - 1. Blank input has no result,
    // yet isn't logged as an error.
    expect(data.formulaParse(expression, variables)).toEqual({ result })
    expect(log).not.toHaveBeenCalled()
  })

  it.each([
    ['1 +', '"+"运算符后应该为表达式', 3],
    ['1 2', '非法字符"2"', 2],
    ['(1 + 2', '括号没有闭合', 6],
    ['1e+x', '非法数字(1e+x，缺少指数', 3],
    ['"abc', '字符"abc"缺少闭合括号', 4],
    ['alert(1)', '非法字符"a"', 0],
  ])('logs what is wrong with %s', (expression, message, position) => {
    // The empty mock keeps the expected messages out of the test output.
    const log = vi.spyOn(console, 'error').mockReturnValue()

    expect(data.formulaParse(expression)).toEqual({ result: undefined })
    expect(log).toHaveBeenCalledWith(message, { position, character: expression.charAt(position) })
  })

  it('refuses what is no text', () => {
    // The type is checked before parsing starts, so this error is thrown and not logged.
    expect(() => data.formulaParse(5 as never)).toThrow('need a string parameter, but get [number]')
  })
})
