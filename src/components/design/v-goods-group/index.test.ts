// @vitest-environment happy-dom
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import tGoodsItem from '@/components/tools/t-goods-item/index.vue'
import { $vFN, type MemberFacade } from '@/libs/facade'
import { aSide } from '@/libs/testing'
import { pageKey } from '@/runtime/page'
import type { goodsItem } from '@/types/goods'
import vGoodsGroup from './index.vue'

const aGoods = (productId: number): goodsItem => ({
  productId,
  productName: `商品 ${productId}`,
  albumUrl: '',
  orderSales: 1,
  productLabelLst: [],
  salePrice: 9,
  activityPrice: 9,
  costPrice: '',
})

const post = vi.fn()
const toLink = vi.fn()

beforeEach(() => {
  post.mockReset()
  toLink.mockReset()
  Object.assign($vFN, aSide<MemberFacade>({ Http: { post }, Tools: { toLink, getOriginalPrice: () => null } }))
})

const draw = (goodsIds: number[]) =>
  mount(vGoodsGroup, {
    props: { desData: { goodsIds } },
    global: { provide: { [pageKey as symbol]: { self: {} } }, mocks: { $vFN } },
  })

it('asks again when the ids change, and shows the newest answer alone', async () => {
  const answers: ((goods: goodsItem[]) => void)[] = []
  post.mockImplementation(() => new Promise(resolve => answers.push(data => resolve({ _ok: true, data }))))
  const box = draw([1, 2])
  await box.setProps({ desData: { goodsIds: [2, 1] } })
  expect(post.mock.calls.map(([{ data, isToken }]) => [data.productIdLst, isToken])).toEqual([
    [[1, 2], false],
    [[2, 1], false],
  ])

  answers[1]?.([aGoods(2)])
  await flushPromises()
  answers[0]?.([aGoods(1)])
  await flushPromises()

  expect(box.findAllComponents(tGoodsItem).map(card => card.props('name'))).toEqual(['商品 2'])
  box.findComponent(tGoodsItem).vm.$emit('onInfo', { id: 2, appCode: '' })
  expect(toLink).toHaveBeenCalledWith({ path: '/packGoodsDetail/shop/index', query: { id: 2 } })
})

it('keeps its place while the goods are on their way, and leaves it when they fail to come', async () => {
  post.mockResolvedValue({ _ok: false })
  const box = draw([1, 2, 3])
  expect(box.findAll('.waiting')).toHaveLength(3)

  await flushPromises()

  expect(box.text()).toBe('')
  expect(draw([]).text()).toBe('')
  expect(post).toHaveBeenCalledTimes(1)
})
