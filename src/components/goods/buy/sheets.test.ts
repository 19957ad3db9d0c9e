// @vitest-environment happy-dom
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { $vFN, type MemberFacade } from '@/libs/facade'
import { storage } from '@/libs/storage'
import { aSide } from '@/libs/testing'
import { createShopGetTools } from '@/libs/tools/shop/get'
import { createPage, pageKey } from '@/runtime/page'
import * as programmes from '../programmes'
import type { SaleProgramme } from '../saleProgramme'
import ExchangeConfirm from './ExchangeConfirm.vue'
import GoodsBuy from './GoodsBuy.vue'
import TeamBuy from './TeamBuy.vue'

const { authorisedSale, freeGivingExchange, instalmentSale, luckySale, mallSale, storeSale } = programmes
const page = createPage('pages/test/index', {}, {}, {} as never, { isTop: () => true, back() {}, replace() {} })
const sku = { id: 1, stock: 5, salePrice: 399, activityPrice: 299 }
const goods = { productType: 1, stock: 5, salePrice: 399, skuStockLst: [sku] }
const ofTeam = (record: object) => ({ product: { ...goods, skuStockLst: { 2: [sku] }, ...record } })

async function openSheet(programme: SaleProgramme, answer: object, only?: 'cart' | 'buy') {
  const post = vi.fn(async () => ({ _ok: true, data: answer }))
  const { getQuotaText } = createShopGetTools($vFN)
  const Tools = { getQuotaText, parseLink: () => ({}) } as never
  Object.assign($vFN, aSide<MemberFacade>({ Http: { post } as never, Tools }))
  const popup = { template: '<div><slot /></div>' }
  const { team } = programme
  const sheet = mount(team ? TeamBuy : programme === freeGivingExchange ? ExchangeConfirm : GoodsBuy, {
    props: { programme },
    global: {
      provide: { [pageKey as symbol]: page },
      stubs: { TPopup: popup, TImageBox: true, OpenTeams: true },
      mocks: { $vFN },
    },
  })
  await (sheet.vm as unknown as { open(request: object): Promise<void> }).open({ id: 7, only })
  await flushPromises()
  return sheet
}

/** The words of the buttons at the foot. */
const foot = (sheet: Awaited<ReturnType<typeof openSheet>>) =>
  sheet.findAll('button.t-button, .theme-button').map(button => button.text())

it.each<[string, SaleProgramme, 'cart' | 'buy' | undefined, object, string[]]>([
  ['goods', mallSale, undefined, goods, ['添加购物车', '立即购买']],
  ['goods from abroad for the cart', mallSale, 'cart', { ...goods, isCrossBorder: 1 }, ['立即购买']],
  ['a store’s goods from abroad for the cart', storeSale, 'cart', { ...goods, isCrossBorder: 1 }, ['添加购物车']],
  ['a team', luckySale, 'cart', ofTeam({ can_visit: 1, can_start: 1 }), ['参与拼团']],
  ['a team that can’t be joined', luckySale, 'cart', ofTeam({ can_visit: 0, can_start: 1 }), ['暂时不能参团']],
])('never opens a sheet without a button: %s', async (_case, programme, only, answer, buttons) => {
  expect(foot(await openSheet(programme, answer, only))).toEqual(buttons)
})

const limited = (own: object) => ({ ...goods, isQuota: 1, baseQuota: 1, surplusQuota: -1, ...own })
const ofOne = (own: object) => ({ ...goods, skuStockLst: [{ ...sku, ...own }] })
const gift = { product: goods, stock: 5, member_pay_money: 6 }

it.each<[string, SaleProgramme, object, string, string[]]>([
  ['all is well', instalmentSale, goods, '￥399.00', ['添加购物车', '立即购买']],
  ['the limit is used up', mallSale, limited({ baseQuota: 0, surplusQuota: 0 }), '￥399.00', ['超过最大购买数量']],
  ['the member has no power left', authorisedSale, { ...goods, usable: 0 }, '￥399.00', ['超过最大购买数量']],
  ['less is there than the least number', mallSale, limited({ baseQuota: 9 }), '￥399.00', ['库存不足']],
  ['one alone can’t be had', instalmentSale, limited({ baseQuota: 3 }), '￥399.00', ['限3件起购']],
  ['nobody knows the price', mallSale, ofOne({ salePrice: undefined }), '--', ['暂无价格']],
  ['nobody knows the points', programmes.pointsSale, { ...gift, type: 1 }, '--', ['暂无价格']],
  ['there is no variant', mallSale, { ...goods, skuStockLst: [] }, '--', ['库存不足']],
  ['a gift is there', freeGivingExchange, gift, '￥6.00', ['确定']],
  ['a gift costs nobody knows what', freeGivingExchange, { ...gift, member_pay_money: '' }, '--', ['暂无价格']],
])('sells only what can be bought: %s', async (_case, programme, answer, price, buttons) => {
  const sheet = await openSheet(programme, answer)

  expect(sheet.text()).toContain(price)
  expect(foot(sheet)).toEqual(buttons)
})

it('leads to no confirm page without a pre-order, and says so', async () => {
  const sheet = await openSheet(mallSale, goods, 'buy')
  const showToast = vi.fn()
  const toLink = vi.fn()
  Object.assign($vFN.Http, { post: async () => ({ _ok: true, data: null }), showToast })
  Object.assign($vFN.Tools, { toLink })
  await sheet.get('.theme-button').trigger('click')
  await flushPromises()

  expect([showToast.mock.calls.length, toLink.mock.calls.length]).toEqual([1, 0])
})

it('offers a team the least price of its size', async () => {
  const size = { specsId: 1, specsName: '规格', specsValueLst: [10, 11].map(id => ({ id, specsValueId: id })) }
  const skuStockLst = { 3: [{ ...sku, activityPrice: 319 }, sku], 5: [{ ...sku, activityPrice: 199 }] }
  const found = ofTeam({ can_visit: 1, activityPrice: 199, productSpecsTreeLst: [size], skuStockLst })

  expect((await openSheet(luckySale, found)).text()).toContain('￥299.00起')
})

it('says so where no variant has the chosen options', async () => {
  const colour = {
    specsId: 1,
    specsName: '颜色',
    specsValueLst: [{ id: 1, specsValueId: 10, specsValue: '红', specsId: 1 }],
  }
  const sheet = await openSheet(mallSale, { ...goods, productSpecsTreeLst: [colour] })

  expect(sheet.text()).toContain('剩余 0 件您所选择商品没有库存')
  expect(foot(sheet)).toEqual(['库存不足'])
})

it('asks about an order without an answer under its own programme alone', async () => {
  const sheet = await openSheet(programmes.roseWholesale, { product: goods })
  Object.assign($vFN.Http, { post: async () => ({ _ok: false, _failType: 'SystemError' }) })
  await sheet.get('.theme-button').trigger('click')
  await flushPromises()

  expect(sheet.text()).toContain('没有收到提交结果')
  expect(foot(await openSheet(programmes.roseExchange, goods))).toEqual(['立即兑换'])
  // The orders that the member was led to haven't come.
  Object.assign($vFN.Tools, { toLink: vi.fn() })
  const look = sheet.findAll('button').find(button => button.text() === '查看订单')
  await look?.trigger('click')
  expect($vFN.Tools.toLink).toHaveBeenCalledOnce()
  expect(storage.get('sent')).toHaveLength(1)
  storage.remove('sent')
})
