// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest'
import { $vFN, type MemberFacade, type Side } from '../../facade'
import type { requestOptions, responseEnvelope } from '../../http/types'
import { storage } from '../../storage'
import { $store } from '../../store'
import { aSide } from '../../testing'
import { recommenderHeader } from '../../token'
import { createRecommenderTools } from './recommender'

let answer: object | Promise<object>
let sent: requestOptions[]
let own: string | undefined

const { toRecomMemberCode, getSceneCode, generateCode, isCheckBeforeAddOrderScene } = createRecommenderTools(
  aSide<Side>({ Tools: { getMyMemberCode: () => own } }),
)

beforeEach(() => {
  storage.remove('recomMemberCode')
  storage.remove('recomInApp')
  answer = { _ok: false }
  sent = []
  own = undefined
  const post = async <T>(options: requestOptions) => {
    sent.push(options)
    return (await answer) as responseEnvelope<T>
  }
  Object.assign($vFN, aSide<MemberFacade>({ Http: { post }, Tools: { getMyMemberCode: () => own } }))
})

const encodedJson = (value: unknown) => encodeURIComponent(JSON.stringify(value))
const link = encodeURIComponent('https://mall.example/pay-1001?mid=77&x=1')

it.each([
  ['a plain code', { mid: 'A' }, 'A'],
  ['a later place before an earlier one', { mid: 'A', custom_params: encodedJson({ mid: 'B' }) }, 'B'],
  ['a whole link', { q: link }, '77'],
  ['a link beside unreadable parameters', { custom_params: 'not JSON', q: link }, '77'],
  ['an earlier code beside a link that cannot be decoded', { mid: 'A', custom_params: 'null', q: '100%' }, 'A'],
  ['nothing in a query of the page itself', { id: '5', mid: '' }, ''],
])('takes the recommender from %s', async (_, query, code) => {
  await toRecomMemberCode(query)

  expect(storage.get('recomMemberCode')).toBe(code)
  expect(storage.get('recomInApp')).toBe(code ? true : '')
})

it('keeps nobody from the services by a code that no header holds', async () => {
  await toRecomMemberCode({ mid: 'A' })
  await toRecomMemberCode({ mid: 'B'.repeat(17_000) })
  expect(storage.get('recomMemberCode')).toBe('A')

  // A phone may have kept one.
  storage.set('recomMemberCode', 'B'.repeat(17_000))
  expect(recommenderHeader()).toEqual({})
})

it('lets the recommender of a share scene win once the server has answered', async () => {
  let arrive = (_: object) => {}
  answer = new Promise(resolve => {
    arrive = resolve
  })

  await toRecomMemberCode({ mid: 'A', scene: '9' })
  expect(storage.get('recomMemberCode')).toBe('A')
  expect(sent).toMatchObject([{ data: { id: '9' }, isToken: false }])

  arrive({ _ok: true, data: { qrcodeScene: '/packGoodsDetail/shop/index?id=15&mid=M2' } })
  await vi.waitFor(() => expect(storage.get('recomMemberCode')).toBe('M2'))
  expect(storage.get('recomInApp'), 'for the record of the first page').toBe(true)

  own = 'M1'
  $store.set_historyPageLog([{ origin: '', query: {}, path: '/pages/home/index' }])
  await getSceneCode('9')
  $store.set_historyPageLog([])
  expect(sent.at(-1)?.url).toContain('establish')
  expect(storage.get('recomInApp')).toBe('')
})

it('asks once for a scene, though several ask and it leads back to itself', async () => {
  answer = { _ok: true, data: { qrcodeScene: '/shop/index?mid=M2&scene=9' } }
  await Promise.all([toRecomMemberCode({ scene: '9' }), getSceneCode('9')])
  await vi.waitFor(() => expect(storage.get('recomMemberCode')).toBe('M2'))
  expect(sent).toHaveLength(1)

  await getSceneCode('9')
  expect(sent).toHaveLength(2)
})

it.each([{ qrcodeScene: '/shop/index?id=15' }, { qrcodeScene: 'mid=M2' }, {}, null])(
  'takes nobody from the scene %o',
  async data => {
    answer = { _ok: true, data }

    await getSceneCode('9')

    expect(storage.get('recomInApp')).toBe('')
  },
)

it.each([
  ['/shop/index', { id: 15 }, 'M1', '/shop/index?id=15&mid=M1'],
  ['/shop/index?x=1', undefined, 'M1', '/shop/index?x=1&mid=M1'],
  ['/shop/index', { mid: 'S5' }, 'M1', '/shop/index?mid=S5'],
  ['/shop/index', {}, undefined, '/shop/index'],
])('keeps the link %s with %o on the server', async (path, query, member, text) => {
  own = member
  answer = { _ok: true, data: { id: 'scene-1' } }

  expect(await generateCode({ path, query })).toBe('scene-1')
  expect(sent[0]?.data).toEqual({ qrcodeScene: text })

  answer = { _ok: false }
  expect(await generateCode({ path, query })).toBeUndefined()
})

it.each([
  [{ _ok: true, data: { isWxShopOrder: '1' } }, true],
  [{ _ok: true, data: { isWxShopOrder: 0 } }, false],
  [{ _ok: true, data: null }, false],
  [{ _ok: false }, false],
])('reads from %o whether orders count as shop orders', async (given, expected) => {
  answer = given

  expect(await isCheckBeforeAddOrderScene()).toBe(expected)
})
