import { expect, it } from 'vitest'
import { addressOf, readAddress } from './address'
import { parseRoute, toQuery } from './route'

it('cuts a route at the first "?", each "&" and the first "=" of a pair', () => {
  expect(parseRoute('/pages/a/index?x=1&y=a=b?c&z&&w=')).toEqual({
    route: 'pages/a/index',
    query: { x: '1', y: 'a=b?c', z: '', w: '' },
  })
})

it('turns query values into texts and leaves out undefined ones', () => {
  expect(toQuery({ id: 5, none: null, left: undefined, empty: '', yes: true })).toEqual({
    id: '5',
    none: 'null',
    empty: '',
    yes: 'true',
  })
})

it.each([
  ['3栋#2', '#/a/index?v=3%E6%A0%8B#2'],
  ['a b"<c>`', '#/a/index?v=a%20b%22%3Cc%3E%60'],
  ['100%+1=x', '#/a/index?v=100%+1=x'],
  ['https%3A%2F%2Fa.b', '#/a/index?v=https%3A%2F%2Fa.b'],
  ['50%&co', '#/a/index?v=50%%26co'],
])('reads %s out of a typed address as it was written', (value, hash) => {
  const place = { route: 'a/index', query: { v: value } }
  expect(readAddress(hash)).toEqual(place)
  expect(readAddress(addressOf(place))).toEqual(place)
})
