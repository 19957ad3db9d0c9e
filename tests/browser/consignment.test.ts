import { expect, it } from 'vitest'
import { handsOn, openApp } from './support'

it('puts goods on consignment once the terms are agreed to, and has others sent', async () => {
  const { page, records, goTo } = await openApp({
    member: 'M10001',
    path: '#/packCustom/rose-conversion/order-list/index',
  })
  const { top, press } = handsOn(page)
  const dialog = page.locator('[data-popup].shown')
  const held = () => records.storedGoods.filter(({ status }) => status === 0).length
  const before = held()

  await top.getByRole('button', { name: '寄售', exact: true }).first().tap()
  await dialog.getByRole('checkbox', { name: '已阅读并同意' }).tap()
  await dialog.getByRole('button', { name: '确定寄售' }).tap()
  await page.getByText('请先阅读并同意协议').waitFor()
  expect(held()).toBe(before)
  await dialog.getByRole('checkbox', { name: '已阅读并同意' }).tap()
  await dialog.getByRole('button', { name: '确定寄售' }).tap()
  await page.getByText('寄售成功').waitFor()
  expect(held()).toBe(before - 1)

  await top.getByRole('tab', { name: '寄售失败' }).tap()
  await press('提货')
  expect(await dialog.getByRole('button', { name: '提交' }).isDisabled()).toBe(true)
  await dialog.getByText('点击选择提货地址').tap()
  await dialog.getByRole('button', { name: /竞舟路/ }).tap()
  await dialog.getByRole('button', { name: '提交' }).tap()
  await page.getByText('提货申请成功').waitFor()
  await top.getByText('里面什么也没有').waitFor()
  expect(records.orders.M10001?.[0]).toMatchObject({ programme: 'roseConversion', payAmount: 0 })

  await goTo('#/packCustom/rose-conversion/coupon-list/index')
  await top.getByText('刚刚').first().waitFor()
})
