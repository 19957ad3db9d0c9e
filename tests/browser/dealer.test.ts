import { expect, it } from 'vitest'
import { handsOn, openApp } from './support'

it('puts a gift pack together, pays for it, and has goods of it sent from the cloud stock', async () => {
  const { page, records, goTo, route } = await openApp({
    member: 'M10002',
    path: '#/packCustom/dealer/giftDetail/index?id=803',
  })
  const { top, press } = handsOn(page)
  const pack = records.dealerGifts.find(({ id }) => id === 803)
  const price = Number(pack?.list[1]?.activityPrice)

  await top.getByRole('button', { name: '最少需购买5件商品' }).waitFor()
  await top.getByRole('textbox', { name: '数量' }).nth(1).fill('5')
  await top.getByText('已选').tap()
  await top
    .getByText(`已选 5 件商品，合计 ￥${(price * 5).toLocaleString('en', { minimumFractionDigits: 2 })}`)
    .waitFor()
  await press('立即购买')
  await press('提交订单')
  await top.getByText('余额支付').tap()
  await press('确定支付')
  await top.getByText('支付成功').first().waitFor()
  expect(records.orders.M10002?.[0]).toMatchObject({ programme: 'dealer', orderItemLst: [{ buyNum: 5 }] })

  await goTo('#/packCustom/dealer/cloudLib/index')
  await top.getByText('数量:5').tap()
  await press('提货')
  await page.getByText('请选择收货地址').last().waitFor()
  expect(records.pickups.M10002).toBeUndefined()
  await top.getByRole('textbox', { name: '数量' }).fill('9')
  await top.getByText('收货地址', { exact: true }).tap()
  await page.getByRole('button', { name: /中山北路/ }).tap()
  await top.getByText('周掌柜', { exact: true }).waitFor()
  await expect.poll(() => top.getByRole('textbox', { name: '数量' }).inputValue()).toBe('5')
  await press('减少')
  await press('提货')
  await page.getByText('申请成功').waitFor()
  await expect.poll(route).toContain('cloudLib')
  await top.getByText('数量:1').waitFor()
  await press('我的提货记录')
  await top.getByText('申请中').tap()
  await top.getByText('周掌柜', { exact: true }).waitFor()
})
