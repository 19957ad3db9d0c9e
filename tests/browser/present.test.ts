import { expect, it, onTestFinished } from 'vitest'
import { handsOn, openApp } from './support'

it('buys a present and hands the link to a friend, who claims it in a browser of their own and pays nothing', async () => {
  const { page, route, goTo, records } = await openApp({
    member: 'M10001',
    path: '#/packCustom/free-giving/exchange-list/index',
  })
  const { top, press } = handsOn(page)
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await top.getByText('夏日一字带凉拖').tap()
  await press(/兑换$/)
  await press('确定')
  await press('分享赠送商品')
  await top.getByAltText('分享海报').waitFor()
  await top.getByText('复制链接').tap()
  await page.getByText('内容已复制').waitFor()
  const link = await page.evaluate(() => navigator.clipboard.readText())

  const context = await page.context().browser()?.newContext({ hasTouch: true, isMobile: true, locale: 'zh-CN' })
  if (!context) throw new Error('There is no browser for the friend')
  onTestFinished(() => context.close())
  const phone = await context.newPage()
  const friend = handsOn(phone)
  await phone.goto(link)
  await friend.fill({ 请输入手机号: '13800000001', 请输入密码: '123456' })
  await friend.top.getByRole('checkbox', { name: '阅读并已接受' }).tap()
  await friend.press('登录')
  await friend.press('确定领取')
  await friend.press('确认领取')
  await friend.top.getByText('领取成功').first().waitFor()
  expect(records.orders.M10002?.[0]).toMatchObject({ payAmount: 0, orderItemLst: [{ productName: /夏日一字带凉拖/ }] })

  await phone.goto(link)
  await phone.getByText('来晚了，商品已被领取！').waitFor()
  await goTo('#/packCustom/free-giving/exchange-order-list/index')
  const present = top.locator('.card').filter({ hasText: '夏日一字带凉拖' }).first()
  await present.getByText('已领取').waitFor()
  await present.getByText('M10002').waitFor()
  expect(await route()).toContain('exchange-order-list')
})
