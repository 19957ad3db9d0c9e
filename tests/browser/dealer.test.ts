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
  await top.getByText('礼包内商品').tap()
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

it('keeps what was corrected in a refused application until it has arrived, once', async () => {
  const { page, records, route } = await openApp({ member: 'M10002', path: '#/packAssets/balance/index' })
  const { top, press } = handsOn(page)
  await top.getByText('经销商申请被驳回').tap()
  await top.getByText('驳回原因：营业执照照片不清晰').waitFor()
  await top.getByLabel('手机号').fill('10800000000')
  await press('提交')
  await top.getByText('手机号格式不正确').waitFor()
  await top.getByLabel('手机号').fill('13900000000')

  await top.getByRole('img', { name: '功能直达' }).tap()
  await page.getByText('搜索', { exact: true }).tap()
  await expect.poll(route).toContain('goodsSearch')
  const answered = page.waitForResponse('**/TeamLevelAudit/detail')
  await page.goBack()
  await answered
  await page.route('**/TeamLevelAudit/update', async call => {
    await call.fetch()
    await call.abort()
  })
  await press('提交')
  await top.getByText('请耐心等候').waitFor()
  expect(records.teamLevelAudits.M10002).toMatchObject({ id: 71, mobile: '13900000000' })
  expect(records.standings['M10002/dealer']).toMatchObject({ state: 'review' })
})
