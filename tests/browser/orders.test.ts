import type { Locator } from 'playwright-core'
import { expect, it } from 'vitest'
import { type DemoOrder, describe, received } from '../../demo/orders/states'
import { openApp } from './support'

const openOrder = async (path: string) => {
  const app = await openApp({ path: `#/${path}`, member: 'M10001' })
  const top = app.page.locator('.page.top')
  return { ...app, top, tap: (text: string) => top.getByText(text, { exact: true }).first().tap() }
}

it('asks for a refund with a picture that is still uploading, then sends the goods back', async () => {
  const { page, top, tap, route, records } = await openOrder('packOrder/shop/info/index?orderNo=20260000008996')
  await tap('申请售后')
  await tap('退货退款')
  await top.getByLabel('申请原因').selectOption({ label: '质量问题' })
  await top.getByLabel('申请说明').fill('袖口开线')
  const chooser = page.waitForEvent('filechooser')
  await top.getByLabel('添加退款凭证').tap()
  await page.route('**/member/file/upload*', async call => {
    await new Promise(resolve => setTimeout(resolve, 600))
    await call.continue()
  })
  await (await chooser).setFiles({ name: 'a.png', mimeType: 'image/png', buffer: await page.screenshot() })
  await top.getByText('上传中').waitFor()
  await top.getByRole('button', { name: '提交申请' }).dblclick()

  await tap('售后中')
  await top.getByText('袖口开线').waitFor()
  const [rights] = records.rights.M10001 ?? []
  expect(rights?.orderRightsPicLst?.map(({ imageUrl }) => imageUrl)).toEqual([
    expect.stringContaining('/media/upload/'),
  ])
  expect(records.rights.M10001?.filter(({ orderNo }) => orderNo === '20260000008996')).toHaveLength(1)

  // The platform takes a while to agree.
  Object.assign(rights ?? {}, { changedAt: Date.now() - 16_000 })
  await page.reload()
  await tap('填写物流')
  await top.getByLabel('物流公司').selectOption({ label: '中通快递' })
  await top.getByLabel('快递单号').fill('ZT123456')
  await top.getByRole('button', { name: '提交申请' }).tap()

  await expect.poll(route).toContain('packOrder/shop/rightsInfo/index')
  await top.getByText('ZT123456').waitFor()
})

/** Of the first order in a list. */
const firstNumber = (top: Locator) =>
  top
    .getByText(/^订单编号/)
    .first()
    .innerText()

it('shows what became of an order when the answer comes after a step back, or never', async () => {
  const { page, top, tap, goTo } = await openOrder('packOrder/mergeList/index?status=3')
  const order = top.getByText('订单编号：20260000008996')
  await order.tap()
  await top.getByText('消费明细').waitFor()
  await tap('确认收货')
  await page.route('**/confirmReceipt*', async call => {
    await new Promise(resolve => setTimeout(resolve, 800))
    await call.continue()
  })
  await page.getByRole('button', { name: '确定' }).tap()
  await page.goBack()
  await top.getByText('全部').first().waitFor()
  await expect.poll(() => order.count()).toBe(0)

  await goTo('#/packOrder/mergeList/index?status=4')
  const commented = await firstNumber(top)
  await tap('去评价')
  await page.route('**/commentOrder*', async call => {
    await call.fetch()
    await call.abort()
  })
  await top.getByRole('button', { name: '提交' }).tap()
  await page.getByText('提交成功').waitFor()
  await expect.poll(() => firstNumber(top)).not.toBe(commented)
})

it('knows once its code was shown that a clerk has handed the goods over', async () => {
  const { page, top, tap, route, goTo, records } = await openOrder('dev/runtime/index')
  const order = records.orders.M10001?.find(({ orderNo }) => orderNo === '20260000008996') as DemoOrder
  order.deliveryType = 3
  describe(order, order.orderFlow.stateValue)
  await goTo('#/packOrder/mergeList/index?status=3')
  await tap('提货码')
  await expect.poll(route).toContain('packSub/pickUpQR/index')
  await top.getByText('复制提货码').waitFor()

  describe(order, received(order))
  await page.goBack()
  await expect.poll(() => top.getByText(`订单编号：${order.orderNo}`).count()).toBe(0)
})

it('comments an order once, back to a list that knows it', async () => {
  const { top, tap, route, records } = await openOrder('packOrder/mergeList/index?status=4')
  const commented = await firstNumber(top)
  await tap('去评价')
  await top.getByRole('slider').first().press('ArrowLeft')
  await top.getByText('好', { exact: true }).waitFor()
  await top.getByPlaceholder('从多个角度评价宝贝').first().fill('很合身')
  await top.getByRole('button', { name: '提交' }).dblclick()

  await expect.poll(route).toContain('packOrder/mergeList/index')
  await expect.poll(() => firstNumber(top)).not.toBe(commented)
  expect(
    records.goods.flatMap(({ commentLst }) => commentLst).filter(({ content }) => content === '很合身'),
  ).toHaveLength(1)
})

it('shows an order again that could not be fetched', async () => {
  const { page, top, tap, goTo } = await openOrder('packOrder/mergeList/index')
  await top.locator('.card').first().waitFor()
  await page.route('**/order/getItem', call => call.abort(), { times: 1 })
  await goTo('#/packOrder/shop/info/index?orderNo=20260000008996')

  await tap('重新加载')

  await top.getByText('竞舟路').waitFor()
})

it('invites friends into a forming team, whose link guests can open', async () => {
  const { page, top, tap, goTo } = await openOrder('packOrder/groupBooking/info/index?orderNo=20260000008924')
  await top.getByText('距离成团还差').waitFor()
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await tap('邀请好友参团')
  await tap('复制链接')
  await page.getByText('内容已复制').waitFor()
  const link = await page.evaluate(() => navigator.clipboard.readText())
  expect(link).toMatch(/#\/packOrder\/groupBooking\/invitation\/index\?id=8924&mid=M10001$/)

  await goTo(new URL(link).hash)
  await page.evaluate(() => localStorage.removeItem('token'))
  await page.reload()
  await top.getByText('您的好友正在参与3人拼团活动').waitFor()
  await top.getByText('我要参团').waitFor()
})
