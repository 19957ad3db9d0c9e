/*
 * Checks the emptiness test, text formats, device detection, address helpers and colour
 * conversions, mostly by tables of inputs and expected results. The formats are called by name
 * through `Utils`, the rest straight from their modules. Only the device tests replace a global,
 * which is put back after each of them.
 */
import { afterEach, describe, expect, it, vi } from 'vitest'
import * as check from './check'
import * as colour from './colour'
import { Utils } from './index'
import * as url from './url'

describe('isEmpty', () => {
  it.each([undefined, null, Number.NaN, '', [], {}, new Map(), new Error('')])('finds nothing in %o', value => {
    expect(check.isEmpty(value)).toBe(true)
  })

  // Zero, false and a blank text count as something, and so do dates, functions and patterns,
  // which have no content to count.
  it.each([0, -1, false, ' ', 'null', [''], new Date(), { a: null }, () => {}, /a/, new Set([1]), new Error('x')])(
    'finds something in %o',
    value => {
      expect(check.isEmpty(value)).toBe(false)
    },
  )
})

describe('formats', () => {
  // Each row holds a function name, the values it must accept and those it must refuse. The odd
  // ones are meant: `isNumber` accepts an empty text, and `isEamil` finds an address inside a
  // longer text where `isEmail` wants the whole text to be one.
  it.each([
    ['isPhone', ['12345678901', 13812345678], ['10345678901', '138123456789', null]],
    ['isNumber', ['', '012', 5], ['1.5', '-1', undefined]],
    ['isNumber_xx', ['1', '1.25'], ['', '.5', '1.', '1.255']],
    ['isAmount', ['0.05', '.5', 12], ['5.', '5.123', '', '.']],
    ['isIdCard', ['123456789012345', '12345678901234567x'], ['1234567890123456', '12345678901234567a']],
    ['isEamil', ['A.b@c-d.com', 'to: a@b.c!'], ['a@b', '@b.c', 'a@.c']],
    ['isEmail', ['a_b.c-d@mail.example.com'], ['A@b.com', 'a@b.c', 'a..b@c.com', 'to a@b.com']],
    ['isZipCode', ['100000'], ['010000', '1000000']],
    ['isHttp', ['http://a', '/pages/web?url=https://b.c'], ['HTTP://a', 'https://', 'a.com']],
    ['isBase64', ['data:image/png;base64,iVBO/+==', ' DATA:,a%20b\n'], ['iVBO', 'data:image/png;base64', 'data:,<b>']],
    ['isColorHex', ['#fff', 'FFF', '#'], ['', '##f', '#xyz', 123]],
  ] as const)('%s', (name, right, wrong) => {
    // Filtering leaves just the values that were judged wrongly, so a failure names them.
    expect(right.filter(value => !Utils[name](value))).toEqual([])
    expect(wrong.filter(value => Utils[name](value))).toEqual([])
  })
})

describe('devices', () => {
  afterEach(() => {
    vi.unstubAllGlobals()
  })

  // The Macintosh row also contains "Mac OS X", but only a device starting with "(i" counts as
  // ios.
  it.each([
    ['Mozilla/5.0 (Linux; Android 14; Pixel 8) MicroMessenger/8.0', 'android', true],
    ['Mozilla/5.0 (iPhone; CPU iPhone OS 17_0 like Mac OS X)', 'ios', false],
    ['Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7)', 'other', false],
  ])('knows %s', (userAgent, system, isWeixin) => {
    vi.stubGlobal('navigator', { userAgent })

    expect([check.isSystem(), check.isWeixin()]).toEqual([system, isWeixin])
  })
})

describe('addresses', () => {
  // Only the first "=" splits a pair, a part without one lands under the empty key, and the last
  // of two equal keys wins.
  it.each([
    ['some/page/index?id=12&mid=A7', { id: '12', mid: 'A7' }],
    ['a=1=2', { a: '1=2' }],
    ['a=1&b', { a: '1', '': 'b' }],
    ['?x=%E4%B8%AD&x=?', { x: '?' }],
    ['', { '': '' }],
  ])('reads the query of "%s"', (text, query) => {
    expect(url.urlQuery(text)).toEqual(query)
  })

  it('takes addresses apart and writes queries', () => {
    expect([url.urlPath('/a/b?c?d'), url.urlPath('/a/b')]).toEqual(['/a/b', ''])
    // Null is written as text, undefined is left out, and the blank stays unencoded.
    expect(url.urlEncode({ a: 1, b: true, c: 'a b', d: null, e: undefined })).toBe('a=1&b=true&c=a b&d=null')
  })
})

// The greys sit around the limit of `isColorHue`: its weights add up to 1000, so 192 gives exactly
// 192000 and is still white, while 128 gives 128000 and is black. Half-transparent black on white
// is 255 - 0.5 * 255 = 127.5, rounded down to 127, or 7f.
it.each([
  [colour.toColorRgba('#ABC', null), [170, 187, 204, 1]],
  [colour.toColorRgba('#aabbcc', 0), [170, 187, 204, 0]],
  [colour.toColorRgba('Red'), 'red'],
  [colour.toColorRgbaStr('#F00', 0.5), 'RGBA(255,0,0,0.5)'],
  [['#ffd21f', '#d03223', 'red'].map(colour.frontOn), ['black', 'white', 'white']],
  [colour.isColorHue([192, 192, 192]), 'white'],
  [colour.isColorHue([128, 128, 128]), 'black'],
  [colour.toColorHex('rgb(255, 10, 0)'), '#ff0a00'],
  [colour.toColorHex('red'), 'red'],
  // Reads on any page already; pale ones are darkened to 4.5 to 1; what isn't a colour code stays.
  [colour.readable('#d03223'), '#d03223'],
  [colour.readable('#6e6e6e'), '#6e6e6e'],
  [colour.readable('#fff'), '#6c6c6c'],
  [colour.readable('red'), 'red'],
  [colour.hexify('rgb(255,0,0)'), '#ff0000'],
  [colour.hexify('rgba(0, 0, 0, 0.5)'), '#7f7f7f'],
  [colour.hexify('rgba(255, 255, 255, 0.9)'), '#ffffff'],
  [colour.hexify('rgba(9, 9, 9, 0)'), '#ffffff'],
])('converts colours to %s', (result, expected) => {
  expect(result).toEqual(expected)
})
