/*
 * Runs a mall checkout through the platform's services and compares the answers with its records.
 * begin logs in, opens a pre-order and returns helpers bound to its key. The first test commits an
 * order with a coupon and points and ends it in two ways; the second commits one pre-order twice.
 */
import { afterEach, expect, it, vi } from 'vitest'
import type { checkoutCoupon, preOrder } from '@/types/checkout'
import { held } from '../areas/ledger'
import { start } from '../testPlatform'

// Restores the real clock even when a test fails halfway, so the faked date can't leak into the
// next one.
afterEach(() => vi.useRealTimers())

/** A logged-in member with a pre-order of one goods, and the platform's services. */
async function begin(buyNum = 1) {
  const { call: send, records, logIn } = start()
  const token = await logIn()
  const call = async <Data>(path: string, data: object = {}) =>
    (await send(path, data, { token })) as { code: string; message: string; data: Data }
  const mall = <Data>(name: string, data: object) => call<Data>(`mall-portal-api/api/member/order/${name}`, data)
  const goods = records.goods.find(({ salePrice }) => salePrice > 60 && salePrice < 90)
  const orderItemLst = [{ productId: goods?.productId, productSkuId: goods?.skuStockLst[0]?.id, buyNum }]
  const { data } = await mall<{ confirmOrderKey: string }>('initConfirmOrder', { orderItemLst })
  const key = { confirmOrderKey: data.confirmOrderKey }
  const read = async () => (await mall<preOrder>('getConfirmOrder', key)).data
  const update = (updateType: number, item: object) =>
    mall('updateConfirmOrder', { ...key, updateType, orderItemLst: [item] })
  return { records, call, mall, key, read, update }
}

/**
 * Amounts may come as numbers or text, and whole cents compare without floating-point leftovers.
 */
const cents = (amount: unknown) => Math.round(Number(amount) * 100)

it.each(['cancelled', 'expired'])(
  'lets the sums follow a coupon and points, to the cent, up to an order that is %s',
  async end => {
    // Fakes the date alone, so timers that the calls may wait for still run.
    vi.useFakeTimers({ toFake: ['Date'] })
    const { mall, key, read, update, records } = await begin()
    const before = await read()
    const coupon = before.itemCacheList[0]?.couponCacheLst?.[0] as checkoutCoupon

    await update(14, { memberCouponIdLst: [coupon.memberCouponId] })
    await update(13, { integralTypeId: 1, isUseIntegral: 1 })
    const item = (await read()).itemCacheList[0]

    expect(cents(item?.promotionAmount)).toBe(cents(coupon.promotionAmount))
    expect(cents(item?.integralAmount)).toBeGreaterThan(0)
    // The points pay a share of what the coupon leaves, so both deductions are taken from the
    // first sum without counting anything twice.
    expect(cents(item?.payAmount)).toBe(
      cents(before.payAmount) - cents(coupon.promotionAmount) - cents(item?.integralAmount),
    )
    const order = await mall<{ orderNo: string; isNeedPay: number }>('commitConfirmOrder', key)
    expect(order.data.isNeedPay).toBe(1)
    expect(records.orders.M10001?.[0]).toMatchObject({
      orderNo: order.data.orderNo,
      payAmount: Number(item?.payAmount),
    })
    expect(records.orders.M10001?.[0]?.paymentTimeStr).toBeUndefined()

    const isGood = () =>
      records.memberCoupons.M10001?.find(({ id }) => id === coupon.memberCouponId)?.expireStatus === 1
    const used = Number(item?.integralTypeDeductLst?.[0]?.useIntegral)
    // Other orders run out too.
    records.orders.M10001?.splice(1)
    // Read after the commit, when the points are already spent, so the end of the order must add
    // exactly `used`.
    const points = held(records, 'M10001', 'asset1')
    expect(isGood()).toBe(false)
    // Moves the clock on by half an hour and a second. Nothing cancels the order in this case:
    // reading it has to be enough to close it and give everything back.
    if (end === 'expired') vi.setSystemTime(Date.now() + 1801_000)
    await mall(end === 'expired' ? 'getItem' : 'cancelOrder', { orderNo: order.data.orderNo })
    expect([isGood(), held(records, 'M10001', 'asset1')]).toEqual([true, points + used])
  },
)

it('makes one order of a pre-order, whoever asks again', async () => {
  const { mall, key, records } = await begin()
  const count = records.orders.M10001?.length ?? 0

  // Both calls start before either answer is awaited. Promise.all keeps the order of the calls, so
  // the first must succeed and the second be turned down, leaving one new order.
  const answers = await Promise.all([mall('commitConfirmOrder', key), mall('commitConfirmOrder', key)])

  expect(answers.map(({ code }) => code)).toEqual(['200', '501'])
  expect(records.orders.M10001).toHaveLength(count + 1)
})
