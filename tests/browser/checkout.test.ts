import { expect, it } from 'vitest'
import { addPreOrder } from '../../demo/areas/checkout'
import { billOf } from '../../demo/checkout/bills'
import { rowAt } from '../../demo/rows'
import type { MemberCall } from '../../demo/service'
import { handsOn, openApp } from './support'

/** A member on the confirm page of one goods, whose price is between the two. */
async function openConfirmPage(from: number, to: number) {
  const app = await openApp({ member: 'M10001', path: '#/dev/runtime/index' })
  const { records } = app
  const goods = records.goods.find(({ salePrice }) => salePrice >= from && salePrice < to)
  const call = { records, member: { memberCode: 'M10001' } } as MemberCall
  const key = addPreOrder(call, 'shop', goods ? [{ goods, sku: goods.skuStockLst[0], buyNum: 1 }] : [])
  await app.goTo(`#/packOrder/shop/confirm/index?key=${key}`)
  return { ...app, top: app.page.locator('.page.top'), price: goods?.salePrice ?? 0 }
}

it('leads from the pre-order through coupon and note to the paid order', async () => {
  const { page, top, route, records, price } = await openConfirmPage(200, 300)
  const sum = (amount: number) => top.getByRole('button', { name: '提交订单' }).locator('..').getByText(`${amount}.00`)
  await sum(price).waitFor()

  await top.getByRole('button', { name: '优惠券 未选择' }).tap()
  await top.locator('.coupon', { hasText: '换季上新满减券' }).getByRole('button', { name: '使用', exact: true }).tap()
  await sum(price - 30).waitFor()

  await top.getByText('填写订单备注信息').tap()
  await top.getByLabel('订单备注').fill('满100&减10，放门口 #3')
  await top.getByRole('button', { name: '确定' }).tap()
  await top.getByText('放门口').waitFor()

  await top.getByRole('button', { name: '提交订单' }).tap()
  await top.getByText('支付剩余时间').waitFor()
  await top.getByText('余额支付').tap()
  await top.getByRole('button', { name: '确定支付' }).tap()
  await top.getByText('支付成功').first().waitFor()

  const [order] = records.orders.M10001 ?? []
  expect(order).toMatchObject({ payAmount: price - 30, customerNote: '满100&减10，放门口 #3', payTypeStr: '余额支付' })
  await top.getByRole('button', { name: '查看订单' }).tap()
  await expect.poll(route).toContain('packOrder/mergeList/index')
  await top.getByText(`订单编号：${order?.orderNo}`).locator('..').getByText('待发货').waitFor()

  await page.goBack()
  await expect.poll(route).toBe('dev/runtime/index')
})

it('knows after a visit to an outside cashier, and after a reload, whether the order is paid', async () => {
  const { page, top, route, records } = await openConfirmPage(20, 60)
  const cashier = page.frameLocator('iframe')
  const payOutside = async (button: string) => {
    await top.getByText('支付宝').tap()
    await top.getByRole('button', { name: '确定支付' }).tap()
    await cashier.getByRole('button', { name: button }).tap()
    await cashier.getByText('请点左上角返回商城').waitFor()
    await top.getByRole('button', { name: '返回' }).tap()
  }
  await top.getByRole('button', { name: '提交订单' }).tap()
  await top.getByText('支付剩余时间').waitFor()
  const payPage = await route()

  await payOutside('付款失败')
  await top.getByText('支付剩余时间').waitFor()
  await page.reload()
  await top.getByText('支付剩余时间').waitFor()
  await payOutside('确认付款')
  await expect.poll(route).toContain('packOrder/paySuccess/index')

  await page.goto(`${page.url().split('#')[0]}#/${payPage}`)
  await top.getByText('订单已支付', { exact: true }).waitFor()
  expect(records.orders.M10001?.[0]?.payTypeStr).toBe('支付宝')
})

it('places no second top-up, nor a second gift, while nobody knows of the first', async () => {
  const { page, errors, goTo, records, route } = await openApp({
    member: 'M10001',
    path: '#/packOrder/rechargePage/index',
  })
  const { top, press } = handsOn(page)
  const orders = () => records.orders.M10001 ?? []
  const before = orders().length
  const lost = /\/(payOrder|getPayType|getItem)$/
  await page.route(lost, call => call.abort())

  /** The app has asked in vain what became of the order. */
  const inVain = async (step: () => Promise<unknown>) => {
    const asked = page.waitForEvent('requestfailed', request => request.url().endsWith('getItem'))
    await step()
    await asked
  }
  await press('￥100')
  await inVain(() => press('充值'))
  await page.getByText('网络不正常，请稍后重试！').waitFor()
  await inVain(() => press('充值'))
  expect(orders().length - before).toBe(1)

  // The payment had come about.
  billOf(records, 'M10001', rowAt(orders(), 0).orderNo).settle('支付宝')
  await page.unroute(lost)
  await page.reload()
  await expect.poll(route).toContain(`packOrder/paySuccess/index?id=${rowAt(orders(), 0).orderNo}`)
  expect(orders().length - before).toBe(1)
  await press('查看订单')
  await top.getByText('充值订单').waitFor()

  const gift = `#/packGoodsDetail/free-giving-exchange/index?id=${rowAt(records.goods, 6).productId}`
  await goTo(gift)
  await page.route('**/initConfirmOrder', async call => {
    await call.fetch()
    await call.abort()
  })
  await top.getByRole('button', { name: /兑换/ }).tap()
  await press('确定')
  await top.getByText('没有收到提交结果，订单可能已经提交').waitFor()
  await page.reload()
  await top.getByRole('button', { name: /兑换/ }).tap()
  await page.unroute('**/initConfirmOrder')
  expect(orders().length - before).toBe(2)
  await press('重新提交')
  await page.getByRole('button', { name: '继续提交' }).tap()
  await expect.poll(route).toContain('packOrder/paySuccess/index?type=freeGiving')
  expect(orders().length - before).toBe(3)
  errors.length = 0
})

it('pays once at the cashier desk, though no answer came and the pre-order can still be read', async () => {
  const { page, errors, goTo, records } = await openApp({ member: 'M10001', path: '#/dev/runtime/index' })
  const { top, press } = handsOn(page)
  const orders = () => records.orders.M10001 ?? []
  const before = orders().length
  const call = { records, member: { memberCode: 'M10001' } } as MemberCall
  const key = addPreOrder(call, 'cashierDesk', [], { amount: 12.5 })
  let preOrder = ''
  await page.route('**/getConfirmOrder', async asked => {
    preOrder ||= await (await asked.fetch()).text()
    await asked.fulfill({ body: preOrder, contentType: 'application/json' })
  })
  const commit = '**/commitConfirmOrder'
  await page.route(commit, async asked => {
    await asked.fetch()
    await asked.abort()
  })

  await goTo(`#/packOrder/cashierPayment/index?key=${key}`)
  await press('确定支付')
  const notice = top.getByText('没有收到提交结果，订单可能已经提交')
  await notice.waitFor()
  await page.reload()
  await notice.waitFor()
  // The sum was typed anew.
  await goTo(`#/packOrder/cashierPayment/index?key=${addPreOrder(call, 'cashierDesk', [], { amount: 12.5 })}`)
  await notice.waitFor()
  await page.goBack()
  await notice.waitFor()
  expect(orders().length - before).toBe(1)

  await page.unroute(commit)
  await press('重新提交')
  await page.getByRole('button', { name: '继续提交' }).tap()
  await page.getByText('订单已提交，可在订单列表中查看').first().waitFor()
  expect(orders().length - before).toBe(1)
  errors.length = 0
})

it('tells a clerk whether the cash in their hand counts, also when the answer is lost', async () => {
  const { page, errors, records } = await openApp({
    member: 'M10002',
    path: '#/packOrder/cashierDesk/verificationIdentity/index',
  })
  const { top, press, fill } = handsOn(page)
  const order = records.orders.M10001?.find(
    ({ programme, orderFlow }) => programme === 'cashierDesk' && orderFlow.stateValue === 1,
  )
  await fill({ 请输入核销码: order?.orderNo ?? '' })
  await page.route('**/writeOffOrder', asked => asked.abort(), { times: 1 })
  await press('核销')
  await page.getByText('没有收到核销结果，请先确认是否已成功，以免重复核销').waitFor()
  await page.getByText('知道了', { exact: true }).tap()

  await page.route('**/writeOffOrder', async asked => {
    await asked.fetch()
    await asked.abort()
  })
  await press('核销')
  await page.getByText('核销成功').waitFor()
  await top.getByText('1 笔').waitFor()
  expect(order?.payTypeStr).toBe('到店现金支付')
  errors.length = 0
})
