import { expect, it } from 'vitest'
import { held } from '../../demo/areas/ledger'
import { findCustomer, storedValueOf } from '../../demo/areas/storeCustomer'
import { tillOf } from '../../demo/areas/storeOrder'
import { handsOn, openApp } from './support'

it('follows stored value from the rule over both ways to pay in to a purchase and a refund', async () => {
  const owner = await openApp({ member: 'M10002', path: '#/store-market/recharge/home/index' })
  const { page, records } = owner
  const { top, press, fill } = handsOn(page)
  const open = (name: string | RegExp) => top.getByRole('link', { name, exact: true }).tap()
  const confirm = () => page.getByText('确定', { exact: true }).filter({ visible: true }).tap()
  const regular = findCustomer(records, 501, { mobile: '13800000000' })
  /** What the customer has, and how much of it is the store's gift. */
  const value = () => {
    const { usableAmount, giveAmount } = storedValueOf(records, regular as NonNullable<typeof regular>)
    return [usableAmount, giveAmount]
  }
  const till = () => held(records, tillOf(501), 'money')
  const tillBefore = till()
  expect(value()).toEqual([163.5, 20])

  await open(/修改/)
  await press(/添加规则/)
  await page.keyboard.type('200.0')
  await press('确定')
  await page.getByText('已存在相同充值金额').waitFor()
  await press('取消')
  await press(/添加规则/)
  for (const key of '30.055') await press(key)
  await press(/^赠送金额/)
  await page.keyboard.type('4.5')
  await press('确定')
  await top.getByText('相当于 8.6 折优惠').waitFor()
  await press('发布')
  await press('推广储值活动')
  expect(records.rechargeCovers[501]).toContain('/media/upload/')
  await page.goBack()

  await open(/充值$/)
  await fill({ 请输入客户手机号或扫会员码: '13800000000' })
  await press('查询')
  await press(/^充 30.05/)
  await confirm()
  await top.getByText('198.05', { exact: true }).waitFor()
  expect(value()).toEqual([198.05, 24.5])

  const phone = await openApp({ beside: owner, member: 'M10001', path: '#/store-mine/card/recharge/index?storeId=501' })
  const customer = handsOn(phone.page)
  // The platform takes the money, but nobody hears of it.
  await phone.page.route('**/store/order/getItem*', route => route.abort())
  await phone.page.route('**/payOrder*', async route => {
    await route.fetch()
    await route.abort()
  })
  await customer.press(/^充 30.05/)
  await phone.page.getByText('余额支付').tap()
  await expect.poll(value).toEqual([232.6, 29])
  await phone.page.reload()
  await phone.page.unrouteAll()
  await customer.press(/^充 30.05/)
  await phone.page.getByText('上一笔充值已到账，是否再充值一次？').waitFor()
  await phone.page.getByText('取消', { exact: true }).tap()
  await customer.top.getByText('余额：￥232.60').waitFor()
  expect(value()).toEqual([232.6, 29])
  expect((till() - tillBefore).toFixed(2)).toBe('30.05')

  await phone.goTo('#/store-app/pay-cashier/index?storeId=501')
  // A shareholder pays 210.
  for (const key of '233.33') await customer.press(key)
  await customer.top.getByRole('checkbox', { name: '储值余额' }).tap()
  await customer.press(/^付款 ￥0/)
  await phone.page.getByText('查看订单').tap()
  // What the customer has paid in goes first.
  expect(value()).toEqual([22.6, 22.6])

  await press('退款')
  const gift = top.getByLabel('退赠送金额')
  await gift.fill('22.61')
  await press('确定退款')
  await top.getByText('退款的赠送金额不能超过剩余赠送余额').waitFor()
  await gift.fill('22.6')
  await page.route('**/rechargeRefund*', async route => {
    await route.fetch()
    await route.abort()
  })
  await press('确定退款')
  await page.getByText('退充值金额：0.00元，退赠送金额：22.60元').waitFor()
  await confirm()
  await page.getByText('退款记录', { exact: true }).tap()
  const log = ['充值退款', '到店消费', '充值', '充值', '到店消费', '充值']
  await expect.poll(() => top.locator('.record b').allInnerTexts()).toEqual(log)
  await top.getByText('-22.60', { exact: true }).waitFor()
  expect(value()).toEqual([0, 0])

  await phone.goTo('#/store-mine/card/recharge/index?storeId=501')
  await customer.top.getByText('明细').tap()
  await expect.poll(() => customer.top.locator('.record b').allInnerTexts()).toEqual(log)
}, 60_000)
