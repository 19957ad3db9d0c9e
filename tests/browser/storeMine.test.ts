import { expect, it } from 'vitest'
import { handsOn, openApp } from './support'

it('asks a member without a picture for their profile, on each visit until the platform has it', async () => {
  const { page, records } = await openApp({
    member: 'M10001',
    path: '#/store-mine/home/index',
    services: {
      getProfile: async () => ({ nickName: '小满', avatarUrl: '@@images/image-default-face.png', gender: 2 }),
    },
  })
  const { top } = handsOn(page)
  const account = records.accounts.find(({ member }) => member.memberCode === 'M10001')
  await top.getByText('林小满').waitFor()
  Object.assign(account?.member ?? {}, { icon: '' })

  await page.reload()
  await page.getByText('我再看看').tap()
  await top.getByText('我的资产').tap()
  await top.getByText('积分').waitFor()
  await page.goBack()
  await page.getByText('微信授权').tap()
  await page.locator('.toast').getByText('同步成功').waitFor()
  await top.getByText('小满', { exact: true }).waitFor()
  expect(await page.getByText('微信授权').count()).toBe(0)
})
