import { expect, it } from 'vitest'
import { openApp } from './support'

it('leads from a card on the home page over the options to the confirm page', async () => {
  const { page, route, records } = await openApp({ member: 'M10001', path: '#/pages/home/index' })
  const top = page.locator('.page.top')
  // The goods' service is slow: what the card has shown stands meanwhile.
  let answer = () => {}
  const held = new Promise<void>(resolve => {
    answer = resolve
  })
  await page.route('**/api/product/getItem', async call => {
    await held
    await call.continue()
  })

  await top.getByRole('link').filter({ hasText: '云感轻跑鞋' }).first().tap()
  await expect.poll(route).toBe('packGoodsDetail/shop/index?id=1001')
  await top.getByText('云感轻跑鞋').last().waitFor()
  await expect.poll(() => top.locator('img[src*=sneaker]').evaluate((img: HTMLImageElement) => img.complete)).toBe(true)
  answer()

  await top.getByRole('button', { name: '立即购买' }).tap()
  await page.getByRole('button', { name: '湖水蓝' }).tap()
  const buy = page.getByRole('dialog').getByRole('button', { name: '立即购买' })
  await buy.tap()
  await page.getByText('请选择尺码').last().waitFor()
  await page.getByRole('button', { name: '38' }).tap()
  await buy.dblclick()

  await top.getByRole('button', { name: '提交订单' }).waitFor()
  const [key] = [...records.preOrders.keys()]
  expect(await route()).toBe(`packOrder/shop/confirm/index?key=${key}`)
  expect(records.preOrders.size).toBe(1)

  await page.goBack()
  await top.getByRole('button', { name: '已选 1 件湖水蓝38' }).waitFor()
})

it('joins a team that is as big as the member wants it', async () => {
  const { page, route, records } = await openApp({
    member: 'M10001',
    path: '#/packGoodsDetail/groupBooking/index?id=301',
  })
  const top = page.locator('.page.top')
  await top.getByRole('button', { name: '参与拼团' }).tap()
  const sheet = page.getByRole('dialog', { name: '选择规格' })
  await sheet.getByRole('button', { name: '3 份装' }).tap()
  await sheet.getByRole('button', { name: '5人拼团' }).tap()
  await sheet.getByRole('button', { name: '参与拼团' }).tap()
  await page.getByRole('dialog', { name: '可参与的拼团' }).getByRole('button', { name: '去参团' }).first().tap()

  await expect.poll(route).toContain('packOrder/groupBooking/confirm/index')
  const [order] = [...records.preOrders.values()]
  const { size } = records.teams.find(({ id }) => id === JSON.parse(order?.extendInfo ?? '{}').team_id) ?? {}
  expect([size, order?.lines[0]?.sku?.id]).toEqual([5, 1042002])
})
