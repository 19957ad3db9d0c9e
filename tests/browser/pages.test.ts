import { expect, it } from 'vitest'
import { openApp } from './support'

it('cancels an order, and shows the orders of another programme', async () => {
  const { page } = await openApp({ path: '#/packOrder/mergeList/index?status=1', member: 'M10001' })
  const top = page.locator('.page.top')
  await top.getByRole('button', { name: '取消订单' }).tap()
  await page.getByText('确定', { exact: true }).tap()
  await top.getByText('里面什么也没有').waitFor()

  await top.getByRole('button', { name: '平台订单' }).tap()
  await top.getByRole('button', { name: '拼团订单', exact: true }).tap()

  await top.locator('.card').getByText('拼团中').waitFor()
  expect(await top.getByRole('tab', { selected: true }).innerText()).toBe('全部')
})

it('saves a pick-up point once, goes back and lists it anew', async () => {
  const point = {
    id: 7,
    name: '3栋#2 小卖部',
    detailAddress: '100% 小区 A&B 座',
    realName: '陈姐',
    mobile: '',
    isOpen: 1 as const,
  }
  const { page, records, route } = await openApp({
    path: '#/store-manage/offline-address/home/index',
    member: 'M10002',
    records: { pickupPoints: [{ ...point }] },
  })
  const top = page.locator('.page.top')
  await top.getByText(point.name).tap()
  await top.getByPlaceholder('请输入自提点名称').fill('地图 https://map.example/x')
  await top.getByRole('button', { name: '保存修改' }).dblclick()

  await expect.poll(route).toBe('store-manage/offline-address/home/index')
  await top.getByText('地图 https://map.example/x').waitFor()
  expect(records.pickupPoints).toEqual([{ ...point, name: '地图 https://map.example/x', storeId: 501 }])
})
