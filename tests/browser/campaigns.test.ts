import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { handsOn, openApp } from './support'

const picture = {
  name: 'box.svg',
  mimeType: 'image/svg+xml',
  buffer: Buffer.from(
    '<svg xmlns="http://www.w3.org/2000/svg" width="600" height="600"><path d="M0 0h600v600H0z"/></svg>',
  ),
}

type Records = Awaited<ReturnType<typeof openApp>>['records']

const toast = (page: Page, text: string) => page.locator('.toast').getByText(text, { exact: true }).waitFor()

/** The phone is somebody else's now. */
function as(page: Page, { logins }: Records, member: string) {
  logins.set(member, member)
  return page.evaluate(token => localStorage.setItem('token', JSON.stringify(JSON.stringify(token))), {
    token: member,
    tokenHead: 'Bearer ',
  })
}

/** Codes that the camera sees, one after another. */
const services = { scanCode: async () => (window as unknown as { seen: string }).seen }

it('takes a blind box from the merchant who creates it to the customer who wins, and hands the prize over once', async () => {
  const { page, records, goTo } = await openApp({
    member: 'M10002',
    path: '#/store-market/blind-box/home/index',
    services,
  })
  const merchant = handsOn(page)

  await merchant.press(/创建盲盒/)
  await merchant.press(/马上新建/)
  await merchant.press('保存')
  await merchant.top.getByText('请输入活动标题', { exact: true }).waitFor()
  await merchant.fill({
    '请输入活动标题(必填)': '周年庆盲盒',
    '奖品名称(例:红苹果)': '牛肉面',
    '请输入奖品价值,单位元': '32',
  })
  const choice = page.waitForEvent('filechooser')
  await merchant.press('活动封面')
  await (await choice).setFiles(picture)
  await merchant.press('完成')
  await merchant.top.getByRole('button', { name: '更换活动封面' }).waitFor()
  await merchant.fill({ 请输入销售价格: '19.9' })
  await merchant.press('保存')
  await merchant.top.getByText('周年庆盲盒').waitFor()
  const campaign = records.storeCampaigns[0]
  expect(campaign).toMatchObject({ activityTitle: '周年庆盲盒', salePrice: '19.9', blindBoxSpecs: 12, quantity: 100 })
  expect([campaign.activityCover, campaign.shareCover].map(address => address?.includes('/media/upload/'))).toEqual([
    true,
    true,
  ])

  await as(page, records, 'M10001')
  await goTo(`#/store-app/activity/blind-box/detail/index?storeId=501&activityId=${campaign.id}`)
  const customer = handsOn(page)
  await customer.press('创建盲盒 (￥19.90 + 积分40个)')
  await customer.top.getByText(/^余额支付/).tap()
  await customer.top.getByText('邀请你一起开盲盒').waitFor()
  const set = records.boxSets.find(({ campaignId }) => campaignId === campaign.id)
  const box = set?.boxes.find(({ prize }) => prize)
  const number = String(box?.boxNumber).padStart(2, '0')
  await customer.press(new RegExp(`^${number}`))
  await page.getByText('去支付', { exact: true }).tap()
  await customer.top.getByText(/^余额支付/).tap()
  await customer.press('领取商品')
  await customer.press('到店领取')
  await customer.top.getByAltText('领奖码').waitFor()
  expect(campaign).toMatchObject({ orderCount: 2, orderAmount: 21.89, surplusQuantity: 99 })

  await as(page, records, 'M10002')
  const scan = async (storeId: number) => {
    await goTo('#/store-app/menu/index')
    await page.evaluate(
      text => Object.assign(window, { seen: text }),
      `storeId=${storeId}&type=blind-box&id=${box?.blindBoxId}`,
    )
    await merchant.press('扫码')
  }
  await scan(502)
  await toast(page, '核销内容不属于您的门店')
  await scan(501)
  await merchant.press('确认核销')
  // The colleague at the next counter is quicker.
  if (box) box.receiveTime = 1_700_000_000
  await page.getByText('确定', { exact: true }).tap()
  await toast(page, '奖品已核销，请勿重复操作')
  expect(await merchant.top.getByRole('button', { name: '已核销' }).isDisabled()).toBe(true)
  if (box) box.receiveTime = undefined
  await scan(501)
  await merchant.press('确认核销')
  await page.getByText('确定', { exact: true }).tap()
  await merchant.top.getByRole('button', { name: '已核销' }).waitFor()
  expect(box?.receiveTime).toBeGreaterThan(1_700_000_000)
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
      await call.fetch()
      await call.abort()
    })

  await lose('helpInvitePrize')
  await goTo(`#/store-app/activity/invite-prize/detail/index?storeId=501&inviteId=${invitation?.id}`)
  await press('帮好友助力')
  await top.getByRole('button', { name: '邀请好友助力' }).waitFor()
  expect(invitation?.helpers.map(({ memberCode }) => memberCode)).toEqual(['M10001', '', ''])

  await lose('receiveRedPacket')
  const link = `#/store-app/activity/consume-red-packet/detail/index?storeId=501&activityId=${lucky?.id}`
  await goTo(link)
  await top.getByText('领取记录').waitFor()
  expect(await top.getByRole('button', { name: '立即领取' }).count()).toBe(0)
  await goTo(`${link}&mid=M10002`)
  await press('拆红包')
  await top.getByText('已存入红包账户，去看看 >').waitFor()
  const [claim] = records.redPacketClaims
  expect(await top.getByText(`￥${claim.amount.toFixed(2)}`, { exact: true }).isVisible()).toBe(true)
  expect(lucky?.surplusQuantity).toBe(56)
})
