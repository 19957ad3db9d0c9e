import { expect, it } from 'vitest'
import { openAccount } from '../../demo/accounts'
import { book, held } from '../../demo/areas/ledger'
import { rowAt } from '../../demo/rows'
import { handsOn, openApp } from './support'

it('pays a shareholder for what a friend spends at the store, red packet aside, and both sides see as much', async () => {
  const owner = await openApp({
    member: 'M10002',
    path: '#/store-market/consumer-shareholder/home/index',
    settings: { appEditionMode: 'senior' },
  })
  const { records } = owner
  const merchant = handsOn(owner.page)
  /** By key: a second tap in the same place right after the page has changed is nobody's. */
  const confirm = (name: string) => merchant.top.getByRole('button', { name, exact: true }).press('Enter')

  await merchant.top.getByText('等级管理').tap()
  await merchant.press('添加等级')
  await merchant.fill({ 请输入等级名称: '街坊股东', 请输入金额: '300', 请输入直推比例: '10.555', 请输入间推比例: '0' })
  await merchant.top.getByLabel('等级', { exact: true }).selectOption('2级')
  await confirm('保存')
  await merchant.top.getByText('直推比例 只允许保留两位小数').waitFor()
  await merchant.fill({ 请输入直推比例: '10' })
  await merchant.top.getByRole('switch', { name: '赠送次卡' }).tap()
  await confirm('保存')
  await merchant.top.getByText('请选择股东权益-赠送次卡-次卡配置').waitFor()
  await merchant.top.getByText('添加次卡').tap()
  await merchant.top.getByRole('checkbox', { name: /招牌牛肉面/ }).tap()
  await merchant.press(/选择次卡/)
  await merchant.top.getByLabel('赠送周期').selectOption('单次')
  await confirm('保存')
  await merchant.top.getByText('街坊股东').waitFor()
  await owner.page.goBack()

  // Whoever has a level gives it up before they get another one.
  await merchant.top.getByRole('tab', { name: '金牌股东(1)' }).tap()
  await merchant.top.getByText('林小满').tap()
  await owner.page.getByText('删除', { exact: true }).tap()
  await owner.page.getByText('确定', { exact: true }).tap()
  await merchant.top.getByRole('tab', { name: '金牌股东(0)' }).waitFor()
  await merchant.press('添加股东')
  await merchant.top.getByLabel('股东等级').selectOption('街坊股东')
  await merchant.fill({ 请输入客户手机号或扫会员码: '13800000000' })
  await confirm('确定')
  await merchant.top.getByRole('tab', { name: '街坊股东(1)' }).waitFor()

  const { memberCode } = openAccount(records, { mobile: '13900000000' }, 'M10001').member
  book(records, memberCode, 'money', { tradeTypeName: '余额充值', change: 100 })
  const campaign = records.storeCampaigns.find(({ activityTitle }) => activityTitle === '阳光普照，雨露均沾')
  const friend = await openApp({
    beside: owner,
    member: memberCode,
    path: `#/store-app/activity/consume-red-packet/detail/index?storeId=501&activityId=${campaign?.id}&mid=M10001`,
  })
  const buyer = handsOn(friend.page)
  await buyer.press('拆红包')
  await buyer.top.getByText('已存入红包账户，去看看 >').tap()
  await buyer.top.getByText('进入').tap()
  await buyer.top.getByText('￥8.80元').tap()
  await buyer.top.getByText('+ 8.80').tap()
  await buyer.top.getByText('普通红包').waitFor()

  await friend.goTo('#/store-app/pay-cashier/index?storeId=501')
  for (const key of ['5', '0']) await buyer.press(key)
  await buyer.top.getByRole('checkbox', { name: '红包' }).tap()
  await buyer.press(/^付款 ￥41.20$/)
  await friend.page.getByText('账户余额：￥').tap()
  await friend.page.getByText('查看订单').tap()
  await buyer.top.getByText('扫码付款订单').waitFor()
  expect(held(records, memberCode, 'money')).toBe(58.8)
  await friend.goTo('#/store-mine/card/consume-red-packet/home/index?storeId=501')
  await buyer.top.getByText('- 8.80').tap()
  await buyer.top.getByText('关联订单').tap()
  await buyer.top.getByText(rowAt(records.storeOrders, 0).orderNo).waitFor()

  const customer = await openApp({
    beside: owner,
    member: 'M10001',
    path: '#/store-mine/card/info/index?storeId=501',
  })
  const holder = handsOn(customer.page)
  await holder.top.getByText('消费股东').tap()
  await holder.top.getByText('招牌牛肉面').first().waitFor()
  await holder.top.getByText('收益记录').tap()
  await merchant.top.getByText('佣金明细').tap()
  for (const { top } of [holder, merchant]) {
    const commission = top.locator('section, .card').filter({ hasText: rowAt(records.storeOrders, 0).orderNo })
    await commission.getByText('4.12', { exact: true }).waitFor()
    await commission.getByText('41.20', { exact: true }).waitFor()
  }
}, 60_000)
