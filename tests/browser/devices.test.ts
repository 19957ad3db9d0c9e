import { expect, it } from 'vitest'
import { handsOn, openApp } from './support'

it('starts a device by its code, and every role sees the same start', async () => {
  const centre = '#/plugins/orbitan/equipment-center/home/index'
  const scan = { scanCode: async () => 'SB880101' }
  const shopkeeper = await openApp({ member: 'M10001', path: centre, services: scan })
  const { page } = shopkeeper
  const { top, press } = handsOn(page)
  const balance = top.locator('dl', { hasText: '设备余额' }).locator('dd')
  const before = Number(await balance.textContent())

  await top.getByText('扫码启动', { exact: true }).tap()
  await page.getByText('操作成功').waitFor()
  await expect.poll(async () => Number(await balance.textContent())).toBe(before - 5)
  const [start] = shopkeeper.records.deviceStarts
  expect(start).toMatchObject({ device_no: 'SB880101', nick_name: '林小满' })

  for (const [way, row] of [
    ['余额记录', '- 5'],
    ['设备收益', 'SB880101'],
  ]) {
    await top.getByText(way as string, { exact: true }).tap()
    await top
      .locator('.record', { hasText: start?.log_no })
      .getByText(row as string)
      .waitFor()
    await page.goBack()
  }

  // Whoever works in the shop finds it in use, and so does a guest.
  const clerk = await openApp({ beside: shopkeeper, member: 'M10002', path: centre, services: scan })
  await handsOn(clerk.page).top.getByText('扫码启动', { exact: true }).tap()
  await clerk.page.getByText('设备使用中，请稍后再试').waitFor()

  const guest = await openApp({ beside: shopkeeper, path: '#/plugins/device-scan/home/index', services: scan })
  await handsOn(guest.page).press('扫码识别')
  await guest.page.getByText('设备使用中，请稍后再试').waitFor()
  if (start) start.until = 0
  await guest.page.getByRole('button', { name: '确定', exact: true }).tap()
  await handsOn(guest.page).top.getByLabel('数量').fill('45.5')
  await handsOn(guest.page).press('扫码识别')
  await guest.page.getByText('设备SB880101已启动45分钟').waitFor()

  // A report of the shopkeeper takes the device out of use.
  await top.getByText('我的设备', { exact: true }).tap()
  await top.getByText('设备:SB880101').tap()
  await top.getByText('启动人: 林小满').first().waitFor()
  await top.getByRole('button', { name: '报修' }).first().tap()
  await page.getByPlaceholder('请输入报修描述').fill('无法出水')
  await press('确定')
  await page.getByText('操作成功').waitFor()
  expect(shopkeeper.records.devices[0]?.reportedAt).toBeGreaterThan(0)
})
