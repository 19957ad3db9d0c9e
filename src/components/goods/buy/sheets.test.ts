// @vitest-environment happy-dom
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { $vFN, type MemberFacade } from '@/libs/facade'
import { aSide } from '@/libs/testing'
import { createPage, pageKey } from '@/runtime/page'
import { luckySale, mallSale, storeSale } from '../programmes'
import type { SaleProgramme } from '../saleProgramme'
import GoodsBuy from './GoodsBuy.vue'
import TeamBuy from './TeamBuy.vue'

const page = createPage('pages/test/index', {}, {}, {} as never, { isTop: () => true, back() {}, replace() {} })
const footer = { name: 'OptionSheet', emits: ['change'], template: '<div><slot name="footer" /></div>' }
const goods = { productType: 1, stock: 5, skuStockLst: [{ id: 1, stock: 5 }] }
const ofTeam = (record: object) => ({ product: { ...goods, skuStockLst: { 2: [{ id: 1, stock: 5 }] }, ...record } })

async function openSheet(
  programme: SaleProgramme,
  answer: object,
  { only, min = 1 }: { only?: 'cart' | 'buy'; min?: number } = {},
) {
  const post = vi.fn(async () => ({ _ok: true, data: answer }))
  const Tools = { getQuotaText: () => ({ isBuy: true, min, max: 9 }) }
  Object.assign($vFN, aSide<MemberFacade>({ Http: { post } as never, Tools: Tools as never }))
  const sheet = mount(programme.team ? TeamBuy : GoodsBuy, {
    props: { programme },
    global: {
      provide: { [pageKey as symbol]: page },
      stubs: { OptionSheet: footer, OpenTeams: true },
      mocks: { $vFN },
    },
  })
  await (sheet.vm as unknown as { open(request: object): Promise<void> }).open({ id: 7, only })
  await flushPromises()
  return { sheet, buttons: () => sheet.findAll('button').map(button => button.text()) }
}

it.each<[string, SaleProgramme, 'cart' | 'buy' | undefined, object, string[]]>([
  ['goods', mallSale, undefined, goods, ['添加购物车', '立即购买']],
  ['goods from abroad for the cart', mallSale, 'cart', { ...goods, isCrossBorder: 1 }, ['立即购买']],
  ['a store’s goods from abroad for the cart', storeSale, 'cart', { ...goods, isCrossBorder: 1 }, ['添加购物车']],
  ['a team', luckySale, 'cart', ofTeam({ can_visit: 1, can_start: 1 }), ['参与拼团']],
  ['a team that can’t be joined', luckySale, 'cart', ofTeam({ can_visit: 0, can_start: 1 }), ['暂时不能参团']],
])('never opens a sheet without a button: %s', async (_case, programme, only, answer, buttons) => {
  const sheet = await openSheet(programme, answer, { only })

  expect(sheet.buttons()).toEqual(buttons)
})

it('sells nothing where less is left than the least number', async () => {
  const { sheet, buttons } = await openSheet(mallSale, goods, { min: 3 })
  for (const [stock, shown] of [
    [2, ['库存不足']],
    [3, ['添加购物车', '立即购买']],
  ] as const) {
    sheet.getComponent(footer).vm.$emit('change', { buyOption: { sku: { id: 1, stock }, buyNum: 2, goodsId: 7 } })
    await flushPromises()
    expect(buttons()).toEqual(shown)
  }
})
