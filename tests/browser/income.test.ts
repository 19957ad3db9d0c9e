import { expect, it } from 'vitest'
import { openApp } from './support'

it("leads from a programme's awards to the member's team, where a customer is found by their code", async () => {
  const { page, route } = await openApp({ member: 'M10001', path: '#/packIncome/boss-bonus/home/index' })
  const top = page.locator('.page.top')
  await top.getByRole('tab', { name: '管理奖' }).tap()
  await top.getByText('订单编号：').first().waitFor()
  await top.getByText('我的客户').tap()

  await expect.poll(route).toBe('packIncome/boss-bonus/team/index')
  const rows = top.getByText(/^ID：/)
  await rows.nth(5).waitFor()
  await top.getByPlaceholder('搜索客户ID').fill('M30139')
  await top.getByRole('button', { name: '查询' }).tap()
  await expect.poll(() => rows.allInnerTexts()).toEqual(['ID：M30139'])

  await top.getByRole('button', { name: '清空' }).tap()
  await rows.nth(5).waitFor()
})

it.each([
  ['packIncome/distribution/index', '分销中心'],
  ['packIncome/boss-bonus/home/index', '老板分红收益'],
  ['packIncome/dealerCustom/home/index', '经销商收益'],
  ['packAssets/balance/index', '流水明细'],
  ['packAssets/clientPageInfo/index', '数据统计'],
])('says "--" for sums that the services leave out, and bears a text in place of a list, at %s', async (path, text) => {
  const { page, goTo } = await openApp({ member: 'M10001', path: '#/dev/home/index' })
  const errors: Error[] = []
  page.on('pageerror', error => errors.push(error))
  const strip = (value: unknown): unknown => {
    if (Array.isArray(value)) return 'x'
    if (typeof value === 'number') return null
    if (typeof value !== 'object' || value === null) return value
    return Object.fromEntries(Object.entries(value).map(([name, own]) => [name, strip(own)]))
  }
  await page.route(/\/(member\/info|member\/popularize|plugin\/[\w-]+)\//, async call => {
    const answer = await (await call.fetch()).json()
    await call.fulfill({
      json: { ...answer, data: typeof answer.data === 'object' ? strip(answer.data) : answer.data },
    })
  })
  await goTo(`#/${path}`)

  const top = page.locator('.page.top')
  await top.getByText(text).first().waitFor()
  await top.getByText('里面什么也没有').waitFor()
  expect(await top.innerText()).not.toMatch(/0\.00|NaN|undefined/)
  expect(errors).toEqual([])
})
