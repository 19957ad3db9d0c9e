import { expect, it } from 'vitest'
import { held } from '../../demo/areas/ledger'
import { handsOn, openApp } from './support'

it('exchanges points for a goods that is sent, and for a coupon that is there at once', async () => {
  const { page, records, route, goTo } = await openApp({ member: 'M10001', path: '#/plugins/integral-shop/home/index' })
  const { top, press } = handsOn(page)
  const sheet = page.getByRole('dialog', { name: '选择规格' })
  const exchange = () => sheet.getByRole('button', { name: '立即兑换' })
  const before = held(records, 'M10001', 'asset1')

  await top.getByRole('link').filter({ hasText: '790积分' }).tap()
  await press('790积分 兑换')
  await sheet.getByRole('button', { name: '晴空蓝' }).tap()
  await exchange().tap()
  await page.getByText('请选择尺码').last().waitFor()
  await sheet.getByRole('button', { name: 'M', exact: true }).tap()
  await sheet.getByRole('button', { name: '增加' }).tap()
  await exchange().dblclick()
  await top.getByText('使用1580积分').waitFor()
  expect(records.preOrders.size).toBe(1)
  await press('提交订单')
  await expect.poll(route).toContain('packOrder/paySuccess')
  expect(held(records, 'M10001', 'asset1')).toBe(before - 1580)
  expect(records.orders.M10001?.[0]).toMatchObject({ programme: 'integralShop', payAmount: 0 })

  await goTo('#/plugins/integral-shop/detail/index?id=8101')
  await press('180积分 兑换')
  await exchange().tap()
  await press('提交订单')
  await expect.poll(route).toContain('packOrder/paySuccess')
  expect(records.memberCoupons.M10001?.[0]).toMatchObject({ couponName: '手冲咖啡券', expireStatus: 1 })
  await goTo('#/plugins/integral-shop/exchange-record/index')
  await top.getByRole('link').filter({ hasText: '180积分' }).tap()
  await press('180积分 兑换')
  await sheet.getByRole('button', { name: '超过最大购买数量' }).waitFor()
})
