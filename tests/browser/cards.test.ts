import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { rowAt } from '../../demo/rows'
import { scan } from './codes'
import { handsOn, openApp } from './support'

const toast = (page: Page, text: string) => page.locator('.toast').getByText(text, { exact: true }).waitFor()
const answer = (page: Page, text: string) => page.locator('.modal').getByText(text, { exact: true }).tap()

type Seen = { seen?: string; shared?: { url: string } }

/** What the camera sees, and what goes to a friend. */
const services = {
  scanCode: async () => (window as Seen).seen,
  share: async (shared: { url: string }) => {
    Object.assign(window, { shared })
    return true
  },
}

it('sells cards at the counter and on the phone, gives a visit to a friend, and takes each visit off once', async () => {
  const shop = await openApp({ member: 'M10002', path: '#/store-market/secondary-card/home/index', services })
  const phone = await openApp({ beside: shop, member: 'M10001', path: '#/store-app/info/index?storeId=501', services })
  const [merchant, customer] = [handsOn(shop.page), handsOn(phone.page)]
  const { memberCards, storeOrders } = shop.records

  await merchant.top.getByText('办卡', { exact: true }).tap()
  await merchant.top.getByText('请选择次卡').waitFor()
  await merchant.top.getByText('7次 豆浆早餐').tap()
  await merchant.press('确认办理')
  await merchant.top.getByText('请输入手机号', { exact: true }).waitFor()
  await merchant.fill({ 请输入客户手机号: '13800000000' })
  await merchant.press('确认办理')
  await answer(shop.page, '确定')
  await toast(shop.page, '开卡成功')
  expect(memberCards[0]).toMatchObject({ customerId: 7023, surplusQuantity: 7 })

  await customer.top.getByText('手冲咖啡').first().tap()
  await customer.press('立即办卡')
  await customer.top.getByRole('checkbox', { name: '红包' }).tap()
  await customer.top.getByText('-￥8.80').waitFor()
  await customer.press('立即支付')
  await phone.page.getByText('账户余额：￥').tap()
  await answer(phone.page, '去使用')
  await customer.top.getByText('我的次卡(7)').waitFor()
  expect(storeOrders[0]).toMatchObject({ extendInfo: 'W_STORE_CARD_ORDER', totalAmount: 99, orderStatus: 5 })
  const card = rowAt(memberCards, 0)

  await customer.top.getByText('手冲咖啡').first().tap()
  await customer.press('分享赠送')
  await customer.press('分享给好友')
  await expect.poll(() => phone.page.evaluate(() => (window as Seen).shared?.url)).toContain('receive')
  const gift = await phone.page.evaluate(() => (window as Seen).shared?.url ?? '')
  await shop.page.goto(gift)
  await merchant.press('立即领取')
  await answer(shop.page, '去使用')
  await merchant.top.getByText('我的次卡(1)').waitFor()
  await shop.page.goto(gift)
  await merchant.press('立即领取')
  await shop.page.getByText('您已领取过该次卡').waitFor()
  await answer(shop.page, '知道了')
  expect(card.surplusQuantity).toBe(4)

  const code = await scan(customer.top.getByAltText('核销码'))
  await shop.goTo('#/store-market/secondary-card/search/index?type=0')
  await shop.page.evaluate(seen => Object.assign(window, { seen }), code)
  await merchant.press('扫码')
  await merchant.top.getByText('剩余 4 次').waitFor()
  // The colleague at the next counter has just scanned the same code.
  Object.assign(card, { surplusQuantity: 3 })
  await merchant.press('确认核销')
  await answer(shop.page, '确定核销')
  await toast(shop.page, '该次卡刚刚有变动，请核对剩余次数')
  expect(card.uses).toEqual([])
  await merchant.top.getByText('剩余 3 次').waitFor()
  await merchant.press('确认核销')
  await answer(shop.page, '确定核销')
  await merchant.top.getByText('剩余 2 次').waitFor()
  expect(card.uses).toMatchObject([{ quantity: 1 }])

  await shop.goTo(`#/store-market/secondary-card/detail/index?id=${card.campaignId}`)
  await merchant.top.getByText('停售次卡').tap()
  await answer(shop.page, '停售')
  await merchant.top.getByText('上架次卡').waitFor()
  await customer.press('再买一张')
  await customer.top.getByRole('button', { name: '活动已结束' }).waitFor()
}, 60_000)

it('knows a card that was paid for after the customer had given up waiting, and sells another one on purpose', async () => {
  const { page, records, route } = await openApp({ member: 'M10001', path: '#/store-app/info/index?storeId=501' })
  const { top, press } = handsOn(page)
  const paid = () =>
    records.storeOrders.filter(({ totalAmount, orderStatus }) => totalAmount === 99 && orderStatus === 5)
  const before = paid().length
  await page.route('**/payOrder*', async call => void (await call.fetch()))

  await top.getByText('手冲咖啡').first().tap()
  await press('立即办卡')
  await press('立即支付')
  await page.getByText('账户余额：￥').tap()
  await expect.poll(() => paid().length).toBe(before + 1)
  // The sheet, then the page, once its address is back.
  await page.goBack()
  await expect.poll(route).toContain('confirm-order')
  await page.goBack()
  await press('立即办卡')
  await page.getByText('上一张次卡已支付').waitFor()
  await page.unrouteAll()
  await answer(page, '再买一张')
  await press('立即支付')
  await page.getByText('账户余额：￥').tap()
  await answer(page, '去使用')
  await top.getByText('我的次卡').waitFor()
  expect(paid().length).toBe(before + 2)
})
