// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest'
import { $vFN, type MemberFacade } from '@/libs/facade'
import { onPage } from '@/libs/mixins/testPage'
import { aSide } from '@/libs/testing'
import type { templateContext } from '@/types/design'
import * as programmes from '../programmes'
import type { SaleProgramme } from '../saleProgramme'
import { useGoods } from './useGoods'

/**
 * Stands in for every call to a service. The tests tell the calls apart by their `url`.
 */
const post = vi.fn()
const goBack = vi.fn()
/**
 * Hands back the default it was given, so the tests see the built-in template after `useGoods` has
 * filtered it.
 */
const getDesignTemplate = vi.fn()
const tools = { goBack, getDesignTemplate, setNavigationBarTitle() {} }

// The mocks are shared by all tests, so recorded calls and answers have to go before each one.
// Otherwise a `goBack` from one row would count in the next.
beforeEach(() => {
  post.mockReset()
  goBack.mockReset()
  getDesignTemplate.mockImplementation(async request => ({ _ok: true, templateContext: request.default }))
  Object.assign($vFN, aSide<MemberFacade>({ Http: { post }, Tools: tools }))
})

/** The goods page of a programme whose service answers so. */
async function open(programme: SaleProgramme, answer: object, query: Record<string, string> = {}) {
  // Only the request for the goods is answered. Any other, such as the one for open teams, fails,
  // which must not keep the goods from showing.
  post.mockImplementation(async ({ url }) => (url === programme.detail.url ? answer : { _ok: false }))
  const { self, setTop } = onPage(() => useGoods(programme), { id: '7', ...query })
  await self.load()
  // The spread copies references, so `data` and the refs also show what later loads bring.
  return { ...self, setTop }
}

const goods = { productId: 7, productName: '草莓', productType: 1, isCrossBorder: 0 }
/**
 * Pairs are in the order of `minorText` and `primaryText`; `undefined` means that the button is
 * missing.
 */
const both = ['添加购物车', '立即购买']
const buyOnly = [undefined, '立即购买']

// The store row keeps its cart button for goods from abroad, because `'delivered'` skips the check
// that the mall row fails. In the team row `can_start` is 0, so only joining is left.
it.each<[string, SaleProgramme, object, (string | undefined)[]]>([
  ['mall goods', programmes.mallSale, goods, both],
  ['goods from abroad', programmes.mallSale, { ...goods, isCrossBorder: 1 }, buyOnly],
  ['vouchers', programmes.mallSale, { ...goods, productType: 2 }, buyOnly],
  ['store goods from abroad', programmes.storeSale, { ...goods, isCrossBorder: 1 }, both],
  ['instalments', programmes.instalmentSale, goods, buyOnly],
  ['an exchange', programmes.roseExchange, goods, [undefined, '立即兑换']],
  [
    'a gift',
    programmes.freeGivingExchange,
    { product: goods, exchange_num: 2, setting: { fee: 6 } },
    [undefined, '2张赠送券+6云仓服务费兑换'],
  ],
  [
    'a gift without a fee',
    programmes.freeGivingExchange,
    { product: goods, exchange_num: 2 },
    [undefined, '2张赠送券兑换'],
  ],
  [
    'a team that can only be joined',
    programmes.luckySale,
    { product: { ...goods, can_visit: 1, can_start: 0 } },
    ['参与拼团', undefined],
  ],
])('offers for %s the buttons that lead somewhere', async (_case, programme, data, buttons) => {
  const page = await open(programme, { _ok: true, data })

  expect([page.data.minorText, page.data.primaryText]).toEqual(buttons)
})

// Same goods as in the first row above; only `useType` in the page's query takes the cart button
// away.
it('sells no goods from a short video by the cart', async () => {
  const { data } = await open(programmes.mallSale, { _ok: true, data: goods }, { useType: 'shortVideo' })

  expect([data.minorText, data.primaryText]).toEqual(buyOnly)
})

// The spec box names no modes, so only `hasNoSpecBox` can remove it. The store box is for
// `'store'` alone and drops out in the mall, which counts as `'base'`.
it('leaves the boxes of other sales out of its own copy of the template', async () => {
  const names = async (programme: SaleProgramme, data: object) => {
    const { template } = await open(programme, { _ok: true, data })
    return Object.values(template.value as templateContext).flatMap(area => area?.map(({ name }) => name))
  }

  expect(await names(programmes.roseExchange, goods)).not.toContain('VGoodsDetailSpecBox')
  const inMall = await names(programmes.mallSale, goods)
  expect(inMall).toContain('VGoodsDetailSpecBox')
  expect(inMall).not.toContain('VGoodsDetailStoreInfo')
  expect(await names(programmes.luckySale, { product: goods })).toEqual(
    expect.arrayContaining(['VGoodsdetailPriceBoxLucklyBuying', 'VGoodsDetailJoinGroupList']),
  )
})

/**
 * With `_failType` true the service itself refused, in `message`. The other two carry a named
 * failure and `_failMessage`, and only the last counts as no answer.
 */
const refusal = { _ok: false, _failType: true, message: '商品已下架' }
const closed = { _ok: false, _failType: 'NotAccess', _failMessage: '无插件访问权限' }
const silence = { _ok: false, _failType: 'SystemError', _failMessage: '网络不正常' }

// After the answer come the text that stays on the page and the text given to `goBack`, where
// `undefined` means that the page isn't left. The two gift rows show that such a programme still
// goes back on a refusal, but not when it is switched off.
it.each<[string, SaleProgramme, object, string, string | undefined]>([
  ['a refusal', programmes.mallSale, refusal, '商品已下架', '商品已下架'],
  ['a programme that is switched off', programmes.levelSale, closed, '无插件访问权限', '无插件访问权限'],
  ['a missing network', programmes.mallSale, silence, '网络不正常', undefined],
  ['a missing login', programmes.doctorStoreSale, { _ok: false, _failType: 'NotLogin' }, '', undefined],
  ['a gift that is refused', programmes.freeGivingExchange, refusal, '商品已下架', '商品已下架'],
  ['gifts that are switched off', programmes.freeGivingExchange, closed, '无插件访问权限', undefined],
])('tells of %s and leads back where that helps', async (_case, programme, answer, shown, told) => {
  const { errorMessage, isLost } = await open(programme, answer)

  expect([errorMessage.value, isLost.value]).toEqual([shown, answer === silence])
  expect(goBack.mock.calls.map(([{ content }]) => content)).toEqual(told ? [told] : [])
})

it('keeps the goods on show when a later call brings no answer', async () => {
  const { load, template, errorMessage } = await open(programmes.mallSale, { _ok: true, data: goods })
  post.mockResolvedValue(silence)
  await load()

  expect(template.value).toBeDefined()
  expect([errorMessage.value, goBack.mock.calls]).toEqual(['', []])
})

// Opening was load 1, so the call under way is load 2 and the favourite is noted with 2. As 2 >=
// 2, it outlives that answer. The last load is number 3, began after the tap, and its 0 counts
// again.
it('keeps a favourite that a call under way knows nothing of', async () => {
  const answer = { _ok: true, data: { ...goods, isCollect: 0 } }
  const { load, setCollect, data } = await open(programmes.mallSale, answer)
  // Gets its real value when the promise is built, since the executor runs at once. The answer can
  // then be held back until after `setCollect`.
  let bring = (_answer: object) => {}
  post.mockReturnValue(new Promise(resolve => (bring = resolve)))
  const loaded = load()
  setCollect(1)
  bring(answer)
  await loaded
  expect(data.goodsDetail?.isCollect).toBe(1)

  post.mockResolvedValue(answer)
  await load()
  expect(data.goodsDetail?.isCollect).toBe(0)
})

it('shows a dealer what the goods earns', async () => {
  const product = { ...goods, activityPrice: 199 }
  const tags = async (own: object) =>
    (await open(programmes.dealerSale, { _ok: true, data: { product, pv: 10, ...own } })).data.priceTags

  // 10 percent of 199 is 19.9, expected as text with two decimals. Without a `dealer` in the
  // answer there is no tag at all.
  expect(await tags({ dealer: { id: 1 } })).toEqual([{ label: 'PV', value: '19.90' }])
  expect(await tags({})).toEqual([])
})

// The mall expects a plain list of stock, so the keyed object counts as empty. The team sale keeps
// the keys, drops the `null` under 3 and turns the text under 5 into an empty list.
it('takes lists that are none, or have holes, for what they hold', async () => {
  const skus = { id: 1, stock: 2 }
  const odd = {
    ...goods,
    imageUrlLst: '',
    commentLst: [null, { imageUrlLst: {} }],
    skuStockLst: { 3: [null, skus], 5: '' },
  }
  const read = async (programme: SaleProgramme, data: object) =>
    (await open(programme, { _ok: true, data })).data.goodsDetail

  const known = { imageUrlLst: [], commentLst: [{ imageUrlLst: [] }] }
  expect(await read(programmes.mallSale, odd)).toMatchObject({ ...known, skuStockLst: [] })
  expect(await read(programmes.luckySale, { product: odd })).toMatchObject({
    ...known,
    skuStockLst: { 3: [skus], 5: [] },
  })
})
