import { afterEach, expect, it, vi } from 'vitest'
import type { preOrder } from '@/types/checkout'
import type { freeGivingSummary } from '@/types/freeGiving'
import type { token } from '@/types/member'
import type { roseConversionCoupon, roseConversionStockItem } from '@/types/roseConversion'
import { held } from './areas/ledger'
import { billOf } from './checkout/bills'
import { rowAt } from './rows'
import { start } from './testPlatform'

afterEach(() => vi.useRealTimers())

type Award = Record<'wait_settle_award' | 'yet_settle_award', string>

function open() {
  const { call, records, logIn } = start()
  const at =
    (domain: string, base: string) =>
    async <Data>(path: string, data: object = {}, token?: token) =>
      (await call(base + path, data, { domain, token })) as { code: string; message: string; data: Data }
  return { records, logIn, at }
}

it('gives a present to the first friend who claims it, and the giver what it brings', async () => {
  const { records, logIn, at } = open()
  const giving = at('FREE_GIVING_DOMAIN', 'plugin/free-giving/api/')
  const giver = await logIn()
  const friend = await logIn('13800000001')
  const summary = async () => (await giving<freeGivingSummary>('mine/index', {}, giver)).data
  const before = await summary()
  const [goods] = (await giving<{ productId: number; exchange_num: number }[]>('goods/index', {}, giver)).data

  const { data: order } = await giving<{ orderNo: string }>('order/initConfirmOrder', { orderItemLst: [goods] }, giver)
  const look = async (who: token) => (await giving<object>('give/detail', { order_no: order.orderNo }, who)).data
  expect([await look(giver), await look(friend)]).toMatchObject([{ self: 1 }, { self: 0, status: 1 }])

  const claim = async () =>
    (await giving<{ confirmOrderKey: string }>('give/initConfirmOrder', { id: order.orderNo }, friend)).data
  const keys = [await claim(), await claim()]
  const answers = []
  for (const key of keys) answers.push(await giving<{ isNeedPay: number }>('give/commitConfirmOrder', key, friend))
  expect(answers).toMatchObject([{ data: { isNeedPay: 0 } }, { message: '来晚了，商品已被领取！' }])
  expect(records.orders.M10002?.[0]).toMatchObject({ payAmount: 0, plugin_type: 2 })

  const after = await summary()
  const grown = (read: (of: freeGivingSummary) => unknown) => Number(read(after)) - Number(read(before))
  expect([
    grown(of => of.exchange_num),
    grown(of => of.give_success),
    grown(of => of.use),
    grown(of => of.money?.usable),
  ]).toEqual([1, 1, goods?.exchange_num, -6])
  expect(grown(of => of.total_yet_award)).toBeGreaterThan(0)
  const { list } = (await giving<{ list: Award[] }>('mine/record', {}, giver)).data
  const total = (field: keyof Award) => list.reduce((sum, one) => sum + Number(one[field]), 0)
  expect(total('yet_settle_award')).toBeCloseTo(Number(after.total_award))
  expect(total('wait_settle_award')).toBeCloseTo(Number(after.total_yet_award))
})

it('sells goods on, pays what the terms say, and takes the coupon for it off the next purchase', async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  const { records, logIn, at } = open()
  const rose = at('ROSE_CONVERSION_DOMAIN', 'plugin/rose-conversion/api/')
  const token = await logIn()
  const stock = async (status: number) =>
    (await rose<{ list: roseConversionStockItem[] }>('mine/goods-list', { status }, token)).data.list
  const income = async () => Number((await rose<{ incomeTotal: number }>('mine/index', {}, token)).data.incomeTotal)
  const buy = async () => {
    const orderItemLst = [{ productId: rowAt(records.goods, 31).productId }]
    const { data } = await rose<{ orderNo: string }>('order/initConfirmOrder', { orderItemLst }, token)
    const { amount, settle } = billOf(records, 'M10001', data.orderNo)
    settle('余额支付')
    return amount
  }
  const before = await income()

  const price = await buy()
  const { id, status } = rowAt(await stock(99), 0)
  expect(status).toBe(0)
  const terms = (await rose<{ amount: string }>('mine/get-sale-message', { id }, token)).data
  await rose('mine/sale', { id }, token)
  expect((await stock(1))[0]?.id).toBe(id)
  expect((await rose('mine/sale', { id }, token)).code).not.toBe('200')

  vi.setSystemTime(Date.now() + 61_000)
  expect((await stock(2))[0]?.id).toBe(id)
  expect(await income()).toBeCloseTo(before + Number(terms.amount))

  expect(await buy()).toBeCloseTo(price * 0.9)
  const coupons = (await rose<{ list: roseConversionCoupon[]; have_total: number }>('mine/coupon', {}, token)).data
  expect(coupons.list[0]).toMatchObject({ status: 2, use_order_no: records.orders.M10001?.[0]?.orderNo })
})

it('exchanges goods for the points that the list names, and for no money', async () => {
  const { records, logIn, at } = open()
  const rose = at('ROSE_CONVERSION_DOMAIN', 'plugin/rose-conversion/api/')
  const mall = at('APP_MAIN_DOMAIN', 'mall-portal-api/api/member/order/')
  const token = await logIn()
  type Offered = { id: number; conversion_num: number }
  const { id, conversion_num } = rowAt((await rose<{ list: Offered[] }>('exchange/goods', {}, token)).data.list, 2)
  const before = held(records, 'M10001', 'asset1')

  const sale = { orderItemLst: [{ productId: id }] }
  const { data: key } = await rose<{ confirmOrderKey: string }>('exchange/initConfirmOrder', sale, token)
  expect((await mall('commitConfirmOrder', key, token)).data).toMatchObject({ isNeedPay: 0 })
  expect(held(records, 'M10001', 'asset1')).toBe(before - conversion_num)
})

it.each([
  ['DISCOUNT_AREA_DOMAIN', 'plugin/discount-area/api/mine/', 'goods', 'goodsDetail', 'initConfirmOrder'],
  ['ROSE_CONVERSION_DOMAIN', 'plugin/rose-conversion/api/', 'goods/index', 'goods/detail', 'order/createConfirmOrder'],
])('sells at %s cheaper than the mall, at the price that the list names', async (domain, base, list, detail, begin) => {
  const { records, logIn, at } = open()
  const token = await logIn()
  type Product = { productId: number; salePrice: string; product?: Product }
  const { product } = rowAt((await at(domain, base)<{ list: Product[] }>(list, {}, token)).data.list, 3)
  const productId = Number(product?.productId)
  const opened = (await at(domain, base)<Product>(detail, { productId, product_id: productId }, token)).data
  const { data: key } = await at(domain, base)<object>(begin, { orderItemLst: [{ productId }] }, token)
  const order = await at('APP_MAIN_DOMAIN', 'mall-portal-api/api/member/order/')<preOrder>(
    'getConfirmOrder',
    key,
    token,
  )

  const price = product?.salePrice
  expect([(opened.product ?? opened).salePrice, order.data.itemCacheList[0]?.productAmount]).toEqual([price, price])
  expect(Number(price)).toBeLessThan(Number(records.goods.find(one => one.productId === productId)?.salePrice))
})
