import { expect, it } from 'vitest'
import { openApp } from './support'

it('serves the keyboard alone: a popup keeps the focus, and whatever closes gives it back', async () => {
  const { page } = await openApp({ path: '#/store-manage/offline-address/home/index', member: 'M10002' })
  const focused = () => page.evaluate(() => document.activeElement?.textContent?.trim())
  const press = async (...keys: string[]) => {
    for (const key of keys) await page.keyboard.press(key)
  }
  await page.getByRole('button', { name: '总店自提柜' }).focus()
  await press('Enter')
  await page.getByRole('button', { name: '删除' }).focus()
  await press('Enter')
  await page.getByRole('alertdialog').waitFor()
  await press('Tab')
  expect(await focused()).toBe('取消')
  await press('Escape')
  expect(await focused()).toBe('删除')

  await page.goBack()
  await expect.poll(focused).toContain('总店自提柜')
})
