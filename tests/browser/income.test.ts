import { expect, it } from 'vitest'
import { handsOn, openApp } from './support'

it("leads from a programme's awards to the member's team, where a customer is found by their code", async () => {
  const { page, route, goTo } = await openApp({ member: 'M10001', path: '#/dev/runtime/index' })
  const top = page.locator('.page.top')
  await page.route('**/boss-bonus/api/mine/index', call => call.abort(), { times: 1 })
  await goTo('#/packIncome/boss-bonus/home/index')
  await top.getByText('点击重试').tap()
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
  const { page, goTo } = await openApp({ member: 'M10001', path: '#/dev/runtime/index' })
  const errors: Error[] = []
  page.on('pageerror', error => errors.push(error))
  const strip = (value: unknown): unknown => {
    if (Array.isArray(value)) return 'x'
    if (typeof value === 'number' || /^\d+\.\d\d$/.test(String(value))) return null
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

it('never offers to send an application again that has arrived, though its answer got lost', async () => {
  const { page, goTo } = await openApp({ member: 'M10002', path: '#/dev/runtime/index' })
  const { top } = handsOn(page)
  await page.evaluate(() => {
    const sent = { keyapply: { time: Date.now() + 60_000, submitId: 7001 } }
    localStorage.setItem('customFormSubmitStateM10002', JSON.stringify(sent))
  })
  // They arrive, but their answers don't.
  await page.route(/sumbitFormId|submitNotify|distributor\/register/, async call => {
    await call.fetch()
    await call.abort()
  })
  for (const condition of ['merchantCondtion', 'teamDividendCondtion', 'distributionCondition']) {
    await goTo(`#/packIncome/${condition}/index`)
    await top.getByText('审核中,请耐心等待').waitFor()
    expect(await top.getByRole('button', { name: '重新提交' }).count()).toBe(0)
  }
})

it('keeps the settled dividends under their tab when a refresh fails', async () => {
  const { page, drag } = await openApp({ member: 'M10001', path: '#/packIncome/shareholder/home/index' })
  const { top } = handsOn(page)
  const tab = top.getByRole('tab', { name: '已结算佣金' })
  await tab.tap()
  await top.getByText('最终佣金：').first().waitFor()

  await page.route('**/settle/info', call => call.abort())
  const isAsked = page.waitForRequest('**/settle/info')
  await drag({ x: 187, y: 300 }, { y: 400 })
  await isAsked
  await top.locator('.refresh').waitFor({ state: 'detached' })
  expect(await tab.getAttribute('aria-selected')).toBe('true')
})

it('keeps saying why the platform refuses a page', async () => {
  const { page, drag } = await openApp({ member: 'M10002', path: '#/packIncome/shareholder/home/index' })
  const { top } = handsOn(page)
  await top.getByText('您还不是股东').waitFor()

  await page.route('**/settle/info', call => call.abort())
  await drag({ x: 187, y: 300 }, { y: 400 })
  await top.getByText('加载失败了').waitFor()
})

it('tells nobody that they are no doctor who has left, or whose login has lapsed', async () => {
  const { page, records, route, goTo } = await openApp({ member: 'M10002', path: '#/packIncome/home/index' })
  const denial = page.getByText('您还不是医师')
  const address = '#/packIncome/doctor-store/home/index'
  let answer = () => {}
  await page.route('**/doctor/memberInfo', async call => {
    await new Promise<void>(resolve => {
      answer = resolve
    })
    await call.continue()
  })
  const isAsked = page.waitForRequest('**/doctor/memberInfo')
  await goTo(address)
  await isAsked
  await page.goBack()
  await expect.poll(route).toBe('packIncome/home/index')
  const isAnswered = page.waitForResponse('**/doctor/memberInfo')
  answer()
  await isAnswered
  await page.waitForTimeout(300)
  expect(await denial.count()).toBe(0)

  await page.unroute('**/doctor/memberInfo')
  records.logins.clear()
  await goTo(address)
  await expect.poll(route).toContain('login')
  expect(await denial.count()).toBe(0)
})

it("narrows a programme's goods by a tab and a word, and opens them on its own page", async () => {
  const { page, route } = await openApp({ member: 'M10001', path: '#/plugins/periodization/home/index' })
  const asked: unknown[] = []
  page.on('request', call => call.url().includes('frontend/goods/list') && asked.push(call.postDataJSON()))
  const top = page.locator('.page.top')
  const cards = top.locator('.card')
  await cards.first().waitFor()

  await top.getByPlaceholder('搜索您想要的商品').fill('手表')
  await top.getByRole('tab', { name: '十二期' }).tap()
  await expect.poll(async () => (await cards.allInnerTexts()).every(text => text.includes('手表'))).toBe(true)
  expect(asked.at(-1)).toMatchObject({ periods: 12, keyword: '手表' })

  await cards.first().locator('.buy').tap()
  await expect.poll(route).toContain('packGoodsDetail/periodization/index?id=')
})

it('narrows a ledger to a range of days, and back', async () => {
  const { page } = await openApp({
    member: 'M10001',
    path: '#/plugins/orbitan/equipment-center/recharge-record/index',
  })
  const asked: { time?: unknown }[] = []
  page.on('request', call => call.url().includes('rechargeLog') && asked.push(call.postDataJSON()))
  const top = page.locator('.page.top')
  await top.getByText('起始时间 - 结束时间').tap()
  const days = page.locator('[data-month] button')
  await days.nth(0).tap()
  await days.nth(4).tap()
  await page.getByText('确定', { exact: true }).tap()

  const month = new Date().toLocaleDateString('sv-SE', { timeZone: 'Asia/Shanghai' }).slice(0, 7)
  await top.getByRole('button', { name: `${month}-01 至 ${month}-05` }).waitFor()
  expect(asked.at(-1)).toMatchObject({
    pageNum: 1,
    pageSize: 10,
    time: { start_at: `${month}-01`, end_at: `${month}-05` },
  })

  await top.getByRole('button', { name: '清空' }).tap()
  await expect.poll(() => asked.at(-1)?.time).toBe('')
})
