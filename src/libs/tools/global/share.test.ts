import { beforeEach, expect, it, vi } from 'vitest'
import type { Page } from '@/runtime/page'
import { topPage } from '@/runtime/stack'
import type { linkRecord, pageLink } from '@/types/link'
import type { Side } from '../../facade'
import { $store } from '../../store'
import { aSide } from '../../testing'
import { createGetTools } from './get'
import { createShareTools, type shareTarget } from './share'

vi.mock('@/runtime/services', () => ({ services: {} }))
vi.mock('@/runtime/stack', () => ({ topPage: vi.fn() }))

const getTools = createGetTools(aSide<Side>())
const side = aSide<Side>({
  Tools: {
    ...getTools,
    getMyMemberCode: () => getTools.getUserInfo('memberCode') ?? undefined,
    parseLink: text => JSON.parse(String(text)) as linkRecord,
    getLocationUrl: ({ path, query }) => `https://mall/1001#/${path}?scene=${query?.scene}`,
    generateCode: vi.fn(async () => 'S1'),
    getshareWxappQrcodeCopy: async scene => `mini-program code of ${scene}`,
    getQrcodeBase64: async ({ text }) => `QR code of ${text}`,
  },
})
const tools = Object.assign(side.Tools, createShareTools(side))

const opened = (query: Record<string, string>) =>
  vi.mocked(topPage).mockReturnValue({ route: 'packGoodsDetail/shop/index', query } as unknown as Page)

beforeEach(() => {
  $store.set_userInfo({ memberCode: 'M' })
  opened({ id: '5', sid: '9' })
})

it.each<[pageLink | undefined, string]>([
  [undefined, '/packGoodsDetail/shop/index?id=5&mid=M'],
  [{ path: '/' }, '/?id=5&mid=M'],
  [{ path: '/packStore/home/index', query: {} }, '/packStore/home/index?id=5&mid=M'],
  [{ path: '/packStore/home/index', query: { id: 7, mid: 'S' } }, '/packStore/home/index?id=7&mid=S'],
])('shares %j as %s', async (target, link) => {
  expect(await tools.getShareUrl(target)).toBe(link)
})

it('leaves the recommender of the page in a link that nobody else shares', async () => {
  opened({ id: '5', mid: 'S' })
  expect(await tools.getShareUrl()).toBe('/packGoodsDetail/shop/index?id=5&mid=M')

  $store.set_userInfo(null)
  expect(await tools.getShareUrl()).toBe('/packGoodsDetail/shop/index?id=5&mid=S')
})

it.each([
  [undefined, '/?id=5&mid=M'],
  [{ shareType: '1' }, '/packGoodsDetail/shop/index?id=5&mid=M'],
  [{ shareType: 2, shareUrl: '{"path":"/p","query":{"id":3}}' }, '/p?id=3&mid=M'],
  [{ shareType: 2, shareUrl: '{"path":"/p","query":{}}' }, '/p?id=5&mid=M'],
  [{ shareType: 2, shareUrl: '{"path":"","query":{"id":3}}' }, '/?id=5&mid=M'],
])('leads a shared page where the setting %j says', async (shareSetting, path) => {
  $store.set_platformConfig({
    name: 'Mall',
    ossDomain: '',
    shareSetting: shareSetting && { isOpenShare: 1, ...shareSetting },
  })

  expect(await tools.setShareConfig({ title: '', imageUrl: 'cover.png' })).toEqual({
    title: 'Mall',
    path,
    imageUrl: 'cover.png',
  })
})

it('makes the code of a share scene, and none without a scene', async () => {
  const target: shareTarget = { path: '/packStore/home/index', query: { id: 1 } }
  expect(await tools.getShareQrcode(target, {})).toBe('QR code of https://mall/1001#/pages/index/index?scene=S1')
  expect(await tools.getShareQrcode({ ...target, type: 1 }, {})).toBe('mini-program code of S1')

  vi.mocked(tools.generateCode).mockResolvedValue(undefined)
  expect(await tools.getShareQrcode(target, {})).toBeUndefined()
})
