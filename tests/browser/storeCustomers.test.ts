import { expect, it } from 'vitest'
import { rowAt } from '../../demo/rows'
import { handsOn, openApp } from './support'

it('keeps what a merchant knows of a customer, with pictures that have arrived', async () => {
  const { page, records, goTo } = await openApp({ member: 'M10002' })
  const { top, press, fill } = handsOn(page)
  const toast = (text: string) => page.locator('.toast').getByText(text, { exact: true }).waitFor()

  await goTo('#/store-manage/member/home/index')
  await top.getByRole('tab', { name: /储值客户/ }).tap()
  await fill({ 请输入客户昵称或完整手机号搜索: '13800000000' })
  await top.getByPlaceholder('请输入客户昵称或完整手机号搜索').press('Enter')
  await top.getByRole('tab', { name: '全部(1)', selected: true }).waitFor()
  await top.getByText('林小满').tap()

  await top.getByRole('button', { name: '星标', pressed: true }).tap()
  await top.getByRole('button', { name: '星标', pressed: false }).waitFor()
  const customer = records.storeCustomers.find(({ mobile }) => mobile === '13800000000')
  expect(customer?.isStarMark).toBe(0)

  await top.getByText('林小满').tap()
  await press('清空性别')
  await fill({ '请输入备注信息(限200字)': '不吃葱' })
  await press('保存修改')
  await top.getByText('备注：不吃葱').waitFor()
  expect(customer).toMatchObject({ gender: 0, birthday: '1992-03-04', nickName: '林小满' })

  await press('添加客户笔记')
  await press('填写客户笔记')
  await page.keyboard.type('靠窗的位置')
  const choice = page.waitForEvent('filechooser')
  await press(/图片$/)
  const buffer = Buffer.from('<svg xmlns="http://www.w3.org/2000/svg" width="90" height="60"/>')
  await (await choice).setFiles({ name: 'seat.svg', mimeType: 'image/svg+xml', buffer })
  await top.locator('img').waitFor()
  await page.route('**/upload*', call => call.abort())
  await press('保存')
  await toast('图片上传失败！')
  expect(records.storeNotes).toHaveLength(1)

  // The note arrives, its answer doesn't: the next tap finds it.
  await page.unroute('**/upload*')
  const lost: string[] = []
  await page.route('**/member-note/*', async call => {
    const url = call.request().url()
    if (url.includes('/create')) await call.fetch()
    await call.abort()
    lost.push(url)
  })
  await press('保存')
  await expect.poll(() => lost.length).toBe(2)
  expect(records.storeNotes).toHaveLength(2)
  await page.unroute('**/member-note/*')
  await press('保存')
  await top.getByText('靠窗的位置').waitFor()
  expect(records.storeNotes).toHaveLength(2)
  expect(rowAt(records.storeNotes, 0).note).not.toContain('blob:')

  const renewed = page.waitForResponse('**/member/list*')
  await page.goBack()
  await renewed
  await top.getByRole('tab', { name: '全部(1)' }).waitFor()
  await top.getByText('备注：不吃葱').waitFor()
})

it('shows a merchant what a customer has ordered, until the order is cancelled', async () => {
  const { page, records, goTo } = await openApp({ member: 'M10002' })
  const { top, press } = handsOn(page)
  const order = records.storeOrders.find(({ orderStatus }) => orderStatus === 1)
  const mobile = records.storeCustomers.find(({ id }) => id === order?.customerId)?.mobile

  await goTo(`#/store-manage/order/home/index?type=mobile&keyword=${mobile}&orderStatus=1`)
  await top.getByRole('tab', { name: '待付款', selected: true }).waitFor()
  await expect.poll(() => top.getByRole('button', { name: '取消订单' }).count()).toBe(1)
  await top.getByText('扫码收款订单').tap()
  await top.getByRole('timer').waitFor()
  await press('取消订单')
  await page.getByText('确定', { exact: true }).tap()
  await top.getByText('取消时间').waitFor()
  expect(order?.orderStatus).toBe(6)
  await press('返回')
  await top.getByText('里面什么也没有').waitFor()
})
