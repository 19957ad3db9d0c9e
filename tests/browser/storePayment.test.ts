import { expect, it } from 'vitest'
import { held } from '../../demo/areas/ledger'
import { tillOf } from '../../demo/areas/storeOrder'
import { rowAt } from '../../demo/rows'
import { scan } from './codes'
import { handsOn, openApp } from './support'

it('takes a customer from the code on the counter to a payment that both sides see', async () => {
  const owner = await openApp({ member: 'M10002', path: '#/store-manage/collection-code/home/index' })
  const code = owner.page.getByRole('img', { name: '收款码' })
  await owner.page.getByRole('button', { name: '保存收款码' }).waitFor()
  const link = await scan(code)
  expect(link).toBe(`${owner.url}/pay-cashier-1001?storeId=501&mid=M10002`)

  const { records } = owner
  const money = () => [held(records, tillOf(501), 'money'), held(records, 'M10001', 'money')] as const
  const [till, balance] = money()
  const path = String(link).slice(owner.url.length)
  const { page, goTo } = await openApp({ beside: owner, member: 'M10001', path })
  const { top, press } = handsOn(page)
  await top.getByText('向 周记暖食铺 付款').waitFor()

  // A shareholder pays 9 tenths. The pre-order of the first key comes last.
  await page.route('**/initCashierOrder*', async route => {
    if (route.request().postDataJSON().orderAmount === '2') await new Promise(resolve => setTimeout(resolve, 400))
    await route.continue()
  })
  for (const key of ['2', '0']) await press(key)
  await page.keyboard.press('0')
  await top.getByRole('checkbox', { name: '红包' }).tap()
  await top.getByText('-￥8.80').waitFor()
  await top.getByRole('checkbox', { name: '储值余额' }).tap()
  await press(/^付款 ￥7.70$/)
  await page.getByText('账户余额：￥').tap()
  await page.getByText('查看订单').tap()
  await top.getByText('扫码付款订单').first().waitFor()

  const order = rowAt(records.storeOrders, 0)
  expect(order).toMatchObject({ storeId: 501, totalAmount: 200, orderStatus: 5, payType: 2 })
  const [tillNow, balanceNow] = money()
  expect([tillNow - till, balance - balanceNow].map(sum => sum.toFixed(2))).toEqual(['7.70', '7.70'])

  await goTo('#/store-app/pay-cashier/index?storeId=501')
  await press('9')
  await press(/^付款 ￥8.10$/)
  await page.getByText('到店现金支付').tap()
  await page.getByText('请将现金交给店员').waitFor()
  const cash = rowAt(records.storeOrders, 0)
  expect(cash).toMatchObject({ totalAmount: 9, orderStatus: 1 })

  await owner.page.getByText('收款码记录').tap()
  const shop = handsOn(owner.page)
  await shop.top.getByRole('button', { name: order.orderNo }).waitFor()
  await owner.goTo('#/packOrder/cashierDesk/verificationIdentity/index')
  await shop.fill({ 请输入核销码: cash.orderNo })
  await shop.press('核销')
  await owner.page.getByText('核销成功').waitFor()
  expect(cash).toMatchObject({ orderStatus: 5, payType: 4 })
  expect(money()).toEqual([tillNow, balanceNow])
})

it('takes no money twice, whatever is lost on the way', async () => {
  const { page, records } = await openApp({ member: 'M10001', path: '#/store-app/pay-cashier/index?storeId=501' })
  const { top, press } = handsOn(page)
  const before = records.storeOrders.length
  const orders = () => records.storeOrders.length - before
  const taken = () => records.storeOrders.slice(0, orders()).filter(({ payType }) => payType).length
  /** The platform does what it is asked, but nobody hears of it. */
  const lose = (service: string) =>
    page.route(
      `**/${service}*`,
      async route => {
        await route.fetch()
        await route.abort()
      },
      { times: 1 },
    )
  const type = async () => {
    await press('2')
    await press('0')
  }

  const question = page.getByText('没有收到上一笔付款的结果')
  await type()
  await lose('commitCashierOrder')
  await press(/^付款/)
  await expect.poll(orders).toBe(1)
  await page.reload()
  await type()
  await press(/^付款/)
  await question.waitFor()
  await page.getByText('继续付款').tap()
  await page.getByText('账户余额：￥').waitFor()
  expect([orders(), taken()]).toEqual([2, 0])

  await page.route('**/store/order/getItem*', route => route.abort())
  await page.route('**/store/order/getPayType*', route => route.abort())
  await lose('payOrder')
  await page.getByText('账户余额：￥').tap()
  await expect.poll(taken).toBe(1)
  await page.getByText('网络不正常，请稍后重试！').or(page.getByText('请求错误！！！！')).waitFor()
  await page.reload()
  await page.unroute('**/store/order/getPayType*')
  await type()
  await press(/^付款/)
  await question.waitFor()
  await page.unroute('**/store/order/getItem*')
  await page.reload()
  await page.getByText('支付成功').waitFor()
  expect([orders(), taken()]).toEqual([2, 1])
  // Nobody is told twice.
  await page.reload()
  await top.getByText('向 周记暖食铺 付款').waitFor()
  await type()
  expect(await page.getByText('支付成功').count()).toBe(0)
})

it('takes no money from a finger that taps on where a way to pay has just opened', async () => {
  const { page, records, tapAt } = await openApp({
    member: 'M10001',
    path: '#/store-mine/card/recharge/index?storeId=501',
    width: 360,
    height: 640,
  })
  const tile = await page.getByRole('button', { name: /^充 500/ }).boundingBox()
  const finger = { x: (tile?.x ?? 0) + 70, y: (tile?.y ?? 0) + 40 }
  const state = () => rowAt(records.storeOrders, 0).orderStatus
  const first = Date.now()
  await tapAt(finger, first)
  await page.getByText('余额支付').waitFor()

  for (const later of [300, 600, 900, 1200]) {
    await page.waitForTimeout(300)
    await tapAt(finger, first + later)
  }
  await page.waitForTimeout(1000)
  expect(state()).toBe(1)
  await tapAt(finger, Date.now())
  await page.getByText('充值成功').waitFor()
  expect(state()).toBe(5)
})
