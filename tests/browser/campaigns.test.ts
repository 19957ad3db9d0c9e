/*
 * Plays a store's campaigns from both sides: the merchant who sets up a blind box and redeems its
 * prize, and the customers who pay, help and claim. The first test runs two apps over the same
 * records, with a scanned code and a copied link passing between them. The other two cut off
 * answers at chosen moments and check that the page finds its way back without doing the thing
 * twice. The records show what really happened, the page what the person was told.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { rowAt } from '../../demo/rows'
import { scan } from './codes'
import { handsOn, openApp } from './support'

const picture = {
  name: 'box.svg',
  mimeType: 'image/svg+xml',
  buffer: Buffer.from(
    '<svg xmlns="http://www.w3.org/2000/svg" width="600" height="600"><path d="M0 0h600v600H0z"/></svg>',
  ),
}

const toast = (page: Page, text: string) => page.locator('.toast').getByText(text, { exact: true }).waitFor()

/** What the phone's camera sees, and what it copies. */
const services = {
  // Both sides use the page's session storage: a test puts a code under `seen` before it scans,
  // and reads `copied` after sharing. As `share` answers false, the invitation ends up as copied
  // text.
  scanCode: async () => String(sessionStorage.getItem('seen')),
  copyText: async (text: string) => sessionStorage.setItem('copied', text),
  share: async () => false,
}

it('takes a blind box from the merchant who creates it to the customer who wins, and hands the prize over once', async () => {
  const owner = await openApp({ member: 'M10002', path: '#/store-market/blind-box/home/index', services })
  const { page, records, goTo } = owner
  const merchant = handsOn(page)

  await merchant.press(/创建盲盒/)
  await merchant.press(/马上新建/)
  // Saving the empty form comes first, to see that it names the missing title and stays open.
  await merchant.press('保存')
  await merchant.top.getByText('请输入活动标题', { exact: true }).waitFor()
  await merchant.fill({
    '请输入活动标题(必填)': '周年庆盲盒',
    '奖品名称(例:红苹果)': '牛肉面',
    '请输入奖品价值,单位元': '32',
    请输入销售价格: '19.9',
  })
  // The wait starts before the press and is awaited only afterwards, otherwise the event could
  // pass unnoticed.
  const choice = page.waitForEvent('filechooser')
  await merchant.press('活动封面')
  await (await choice).setFiles(picture)
  await merchant.press('完成')
  await merchant.top.getByRole('button', { name: '更换活动封面' }).waitFor()
  await merchant.press('保存')
  await merchant.top.getByText('周年庆盲盒').waitFor()
  const campaign = rowAt(records.storeCampaigns, 0)
  // Nobody typed 12 boxes or a quantity of 100; they are what the form starts with.
  expect(campaign).toMatchObject({ activityTitle: '周年庆盲盒', salePrice: '19.9', blindBoxSpecs: 12, quantity: 100 })
  // One picture was chosen, yet the cover and the shared picture must both be uploaded addresses.
  expect([campaign.activityCover, campaign.shareCover].map(address => address?.includes('/media/upload/'))).toEqual([
    true,
    true,
  ])

  await merchant.top
    .getByRole('link', { name: /周年庆盲盒/ })
    .getByRole('button')
    .tap()
  await merchant.press('分享给顾客')
  const copied = () => page.evaluate(() => sessionStorage.getItem('copied'))
  await expect.poll(copied).toMatch(/^快！一起参与开盲盒 http/)
  // Drops the words and the host, up to the `#`, so the customer's app opens the route that the
  // merchant really shared.
  const link = String(await copied()).replace(/.*(?=#)/, '')

  // Until now the store doesn't know them.
  records.storeCustomers = records.storeCustomers.filter(({ mobile }) => mobile !== '13800000000')
  const phone = await openApp({ beside: owner, member: 'M10001', path: link })
  const customer = handsOn(phone.page)
  await customer.press('创建盲盒 (￥19.90 + 积分40个)')
  await customer.top.getByText(/^余额支付/).tap()
  await customer.top.getByText('邀请你一起开盲盒').waitFor()
  const set = records.boxSets.find(({ campaignId }) => campaignId === campaign.id)
  // Looks up the winning box in the records, so the customer wins for certain.
  const box = set?.boxes.find(({ prize }) => prize)
  // The buttons begin with the number in two digits: box 3 is found by "03".
  await customer.press(new RegExp(`^${String(box?.boxNumber).padStart(2, '0')}`))
  await phone.page.getByText('去支付', { exact: true }).tap()
  await customer.top.getByText(/^余额支付/).tap()
  await customer.press('领取商品')
  await customer.press('到店领取')
  await customer.top.getByAltText('领奖码').waitFor()
  // The message has to be gone first, so that it can't lie over the code when the picture is
  // scanned.
  await phone.page.getByText('领奖成功').waitFor({ state: 'hidden' })
  const code = String(await scan(customer.top.getByAltText('领奖码')))
  expect(code).toBe(`storeId=501&type=blind-box&id=${box?.blindBoxId}`)
  // Two orders were paid, 19.90 for the set and 1.99 for the box, which makes 21.89. One set out
  // of 100 is taken, which leaves 99.
  expect(campaign).toMatchObject({ orderCount: 2, orderAmount: 21.89, surplusQuantity: 99 })

  // Each scan starts from the menu again, because the one before may have led to another page.
  const see = async (text: string) => {
    await goTo('#/store-app/menu/index')
    await page.evaluate(seen => sessionStorage.setItem('seen', seen), text)
    await merchant.press('扫码')
  }
  // `replace` changes the first match, the store's number at the front, which makes it a code of
  // another store.
  await see(code.replace('501', '502'))
  await toast(page, '核销内容不属于您的门店')
  await see(code)
  // The merchant's question stays open while the customer confirms on their own phone. The
  // merchant's answer then comes second and must be refused.
  await merchant.press('确认核销')
  // The customer says at the same moment that they have it.
  await customer.press('我已到店并领取')
  await phone.page.getByText('我已领取', { exact: true }).tap()
  await customer.top.getByText('刚刚 领取').waitFor()
  await page.getByText('确定', { exact: true }).tap()
  await toast(page, '奖品已核销，请勿重复操作')
  expect(await merchant.top.getByRole('button', { name: '已核销' }).isDisabled()).toBe(true)

  // Taking the time away makes the prize open again, so that this time the merchant can be the one
  // who hands it over.
  if (box) box.receiveTime = undefined
  await see(code)
  await merchant.press('确认核销')
  await page.getByText('确定', { exact: true }).tap()
  await merchant.top.getByRole('button', { name: '已核销' }).waitFor()
  await see(code)
  await merchant.top.getByRole('button', { name: '已核销' }).waitFor()
  expect(box?.receiveTime).toBeGreaterThan(0)

  await goTo(`#/store-market/blind-box/detail/index?id=${campaign.id}`)
  await merchant.top.getByText('得奖的顾客（1）').waitFor()
  // The customer counts as new because they were taken out of the store's customers before they
  // opened the link.
  await merchant.top.getByText('查看新客(1)').tap()
  await merchant.top.getByText('林小满').waitFor()
}, 60_000)

it('lets friends help and customers claim once, also when the answer is lost', async () => {
  const { page, records, goTo } = await openApp({ member: 'M10001' })
  const { top, press } = handsOn(page)
  const [tea, lucky] = ['邀请5人得下午茶双人份', '承蒙厚爱，红包送来'].map(title =>
    records.storeCampaigns.find(({ activityTitle }) => activityTitle === title),
  )
  const invitation = records.invitations.find(({ campaignId }) => campaignId === tea?.id)
  /** The service does its work, and the phone never hears of it. */
  const lose = (name: string) =>
    page.route(`**/${name}*`, async call => {
      // `fetch` reaches the service, `abort` hides the answer. The route has no limit, so it holds
      // for the rest of the test.
      await call.fetch()
      await call.abort()
    })

  const friendsLink = `#/store-app/activity/invite-prize/detail/index?storeId=501&inviteId=${invitation?.id}`
  await goTo('#/store-app/info/index?storeId=501')
  await goTo(friendsLink)
  await top.getByRole('button', { name: '帮好友助力' }).waitFor()
  await page.goBack()
  await top.getByText('周记暖食铺').first().waitFor()

  await goTo(friendsLink)
  // This first request never reaches the service. The pattern doesn't match `getHelpInvitePrize`,
  // so the page can still ask how things stand.
  await page.route('**/helpInvitePrize*', call => call.abort(), { times: 1 })
  // Waiting for that question to be answered keeps the second press from overtaking it.
  const asked = page.waitForResponse('**/getHelpInvitePrize*')
  await press('帮好友助力')
  await asked
  await lose('helpInvitePrize')
  await press('帮好友助力')
  await top.getByRole('button', { name: '邀请好友助力' }).waitFor()
  // Two presses and a lost answer fill one of the three places.
  expect(invitation?.helpers.map(({ memberCode }) => memberCode)).toEqual(['M10001', '', ''])

  const link = `#/store-app/activity/consume-red-packet/detail/index?storeId=501&activityId=${lucky?.id}`
  await goTo(link)
  await top.getByText('领取记录').waitFor()
  expect(await top.getByRole('button', { name: '立即领取' }).count()).toBe(0)
  // Without `mid` the link showed the records and no way to claim; with it there is a packet to
  // open.
  await goTo(`${link}&mid=M10002`)
  await top.getByRole('button', { name: '拆红包' }).waitFor()
  // The campaign ends while the page is already open, so the page learns of it only on the press.
  Object.assign(lucky ?? {}, { activityStatus: 3 })
  await press('拆红包')
  await top.getByText('红包已过期').waitFor()
  expect(await top.getByRole('button', { name: '立即领取' }).count()).toBe(0)

  Object.assign(lucky ?? {}, { activityStatus: 2 })
  await lose('receiveRedPacket')
  await page.getByText('确定', { exact: true }).tap()
  await goTo(`${link}&mid=M10002`)
  await press('拆红包')
  await top.getByText('已存入红包账户，去看看 >').waitFor()
  const claim = rowAt(records.redPacketClaims, 0)
  // The page shows two decimals, so an amount of 8.5 would read "￥8.50".
  expect(await top.getByText(`￥${claim.amount.toFixed(2)}`, { exact: true }).isVisible()).toBe(true)
  // A fixed number that depends on the demo's starting stock and changes along with it.
  expect(lucky?.surplusQuantity).toBe(56)
})

it('sells a set of boxes once, also when the page hears nothing after it was paid', async () => {
  const { page, records, goTo } = await openApp({ member: 'M10001' })
  const { top, press } = handsOn(page)
  const campaign = records.storeCampaigns.find(({ activityTitle }) => activityTitle === '下午茶惊喜盲盒')
  await goTo(`#/store-app/activity/blind-box/detail/index?storeId=501&activityId=${campaign?.id}`)
  await press(/^创建盲盒 \(/)
  await top.getByText(/^余额支付/).waitFor()
  // Set up once the ways to pay are shown, so that the payment goes through and only the question
  // for the bought set fails.
  await page.route('**/obtainBlindBoxItem*', call => call.abort())
  await top.getByText(/^余额支付/).tap()

  await top.getByText('重新加载', { exact: true }).waitFor()
  // While the outcome is unknown the page must offer a reload and not a second purchase.
  expect(await top.getByRole('button', { name: /^创建盲盒/ }).count()).toBe(0)
  await page.unroute('**/obtainBlindBoxItem*')
  await press('重新加载')
  await press('参与我创建的盲盒')
  await top.getByText('邀请你一起开盲盒').waitFor()
  expect(records.boxSets.filter(({ campaignId }) => campaignId === campaign?.id)).toHaveLength(1)
})
