// @vitest-environment happy-dom
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { $vFN, type MemberFacade } from '@/libs/facade'
import { onPage } from '@/libs/mixins/testPage'
import { aSide } from '@/libs/testing'
import { pageKey } from '@/runtime/page'
import vGoodsGroupBox from './index.vue'

const post = vi.fn()
const toLink = vi.fn()
beforeEach(() => {
  post.mockReset()
  toLink.mockReset()
  vi.spyOn(console, 'log').mockReturnValue()
  const Tools = { toLink, getOriginalPrice: () => null, isAuthDomainApp: () => true }
  Object.assign($vFN, aSide<MemberFacade>({ Http: { post }, Tools }))
})

const aGoods = (productId: number) => ({ productId, productName: `商品${productId}`, activityPrice: 9 })

async function draw(show: Record<string, unknown>, { route = 'packSource/microPage/index', useIn = '' } = {}) {
  const { page } = onPage(() => {})
  Object.assign(page, { route })
  const showContent = Object.fromEntries(Object.entries(show).map(([name, value]) => [name, { value }]))
  const box = mount(vGoodsGroupBox, {
    props: { desData: { layoutValue: 'content_colB', useIn, showContent } },
    global: { provide: { [pageKey as symbol]: page } },
  })
  await flushPromises()
  return {
    box,
    names: () => box.findAll('.name').map(name => name.text()),
    async reachBottom() {
      page.emit('reachBottom')
      await flushPromises()
    },
  }
}

/** A mall that holds so many goods. */
const sell = (total: number) =>
  post.mockImplementation(async ({ params: { pageNum, pageSize } }) => {
    const all = Array.from({ length: total }, (_, index) => aGoods(index + 1))
    return { _ok: true, data: { list: all.slice((pageNum - 1) * pageSize, pageNum * pageSize) } }
  })
const pages = () => post.mock.calls.map(([{ params }]) => [params.pageNum, params.pageSize])

it.each([
  ['the wanted number', 25, 100, 25, 3],
  ['a number that ends with a page', 20, 100, 20, 2],
  ['less than a page', 8, 100, 8, 1],
  ['all that there is', 25, 13, 13, 2],
  ['no limit for 1', 1, 32, 32, 4],
])('shows %s on a micro page', async (_case, goodsNum, total, shown, requests) => {
  sell(total)
  const { names, reachBottom } = await draw({ addGoodsType: 'group', group: [3], goodsNum })
  for (let times = 0; times < 6; times += 1) await reachBottom()

  expect(names()).toEqual(Array.from({ length: shown }, (_, index) => `商品${index + 1}`))
  expect(pages()).toEqual(Array.from({ length: requests }, (_, index) => [index + 1, 10]))
  expect(post.mock.calls[0]?.[0].data).toEqual({ groupsId: 3, subGroupsId: '' })
})

it('asks once for the whole number on any other page', async () => {
  sell(100)
  const { names, reachBottom } = await draw(
    { addGoodsType: 'label', label: [2], goodsNum: 30 },
    { route: 'pages/home/index' },
  )
  await reachBottom()

  expect(names()).toHaveLength(30)
  expect(pages()).toEqual([[1, 30]])
})

it('offers the same page again after a failure', async () => {
  post.mockResolvedValue({ _ok: false })
  const { box, names } = await draw({ addGoodsType: 'label', label: [2], goodsNum: 30 })
  expect(box.text()).toBe('加载失败，点击重试')

  sell(100)
  await box.find('button').trigger('click')
  await flushPromises()
  expect(names()).toHaveLength(10)
  expect(pages()).toEqual([
    [1, 10],
    [1, 10],
  ])
})

it('shows picked goods in the order of their ids, and opens dealers’ goods by their own', async () => {
  const product = (id: number) => ({ id, product: aGoods(id + 100) })
  post.mockResolvedValue({ _ok: true, data: { list: [product(1), product(2), product(3)] } })
  const { box, names } = await draw({ addGoodsType: 'manual', goods: [3, 9, 1] }, { useIn: 'dealerGoods' })

  expect(names()).toEqual(['商品103', '商品101'])
  expect(post).toHaveBeenCalledOnce()
  expect(post.mock.lastCall?.[0]).not.toHaveProperty('params')
  await box.find('.goods').trigger('click')
  expect(toLink).toHaveBeenCalledWith({ path: '/packGoodsDetail/dealerGoods/index', query: { id: 3 } })
})

it.each([{ addGoodsType: 'manual', goods: [] }, { addGoodsType: 'group' }, {}])(
  'asks for nothing and shows nothing with %o',
  async show => {
    const { box } = await draw(show)
    expect(box.text()).toBe('')
    expect(post).not.toHaveBeenCalled()
  },
)
