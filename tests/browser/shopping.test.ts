import { expect, it } from 'vitest'
import { openApp } from './support'

it('finds goods by name, group, price and order, and keeps the place in a long list', async () => {
  const { page, route } = await openApp({ path: '#/packShop/goodsList/index' })
  const top = page.locator('.page.top')
  const names = () => top.locator('.card .name').allInnerTexts()
  const prices = async () => (await top.locator('.card .price').allInnerTexts()).map(text => Number(text.slice(1)))

  await top.getByText('搜索你想要的商品').tap()
  await top.getByPlaceholder('搜索你想要的商品').fill('草莓')
  await page.keyboard.press('Enter')
  await expect.poll(names).toEqual([expect.stringContaining('草莓'), expect.stringContaining('草莓')])
  await page.goBack()

  await top.getByRole('button', { name: '综合' }).tap()
  await top.getByRole('button', { name: '价格从高到底' }).tap()
  await expect.poll(async () => (await prices())[0]).toBeGreaterThan(4000)
  await top.getByRole('button', { name: '筛选' }).tap()
  await top.getByPlaceholder('最高价').fill('300')
  await top.getByRole('button', { name: '确定' }).tap()
  await expect.poll(async () => (await prices())[0]).toBeLessThanOrEqual(300)
  const shown = await prices()
  expect(shown).toEqual(shown.toSorted((a, b) => b - a))

  const cards = top.locator('.card')
  /** Cards far from view aren't drawn, but the stretches of four that they belong to are there. The last may have less. */
  const loaded = async () => ((await top.locator('.cards').count()) - 1) * 4
  const scrollOn = () => top.evaluate(element => element.scrollTo(0, element.scrollHeight))
  await expect
    .poll(async () => {
      await scrollOn()
      return loaded()
    })
    .toBeGreaterThan(50)
  await page.waitForTimeout(300)
  const offset = () => top.evaluate(element => Math.round(element.scrollTop))
  const before = await offset()
  await top.getByRole('link', { name: '搜索你想要的商品' }).tap()
  await expect.poll(route).toBe('packShop/goodsSearch/index')
  await page.goBack()
  await expect.poll(route).toBe('packShop/goodsList/index')
  await expect.poll(offset).toBe(before)
  expect(await loaded()).toBeGreaterThan(50)

  await top.getByRole('button', { name: '全部分类' }).tap()
  await top.getByRole('button', { name: '美妆护肤' }).tap()
  await top.getByRole('button', { name: '美甲' }).tap()
  await expect.poll(() => cards.count()).toBeLessThan(5)
  await top.getByRole('button', { name: '美妆护肤/美甲' }).waitFor()
})

it('leads from the option sheet of a card through the cart to the confirm page', async () => {
  const { page, records } = await openApp({ member: 'M10002', path: '#/packShop/goodsList/index?groupsId=1' })
  const top = page.locator('.page.top')
  const sheet = top.getByRole('dialog').filter({ hasText: '立即购买' })

  for (const place of [0, 1, 3]) {
    await top.locator('.card .buy').nth(place).tap()
    const options = sheet.getByRole('group')
    await options.first().waitFor()
    for (const option of await options.all()) await option.getByRole('button').first().tap()
    await sheet.getByRole('button', { name: '添加购物车' }).tap()
    await page.getByText('加入购物车成功').waitFor()
    await sheet.waitFor({ state: 'hidden' })
  }
  const prices = (records.carts.M10002 ?? []).map(
    ({ productSkuId }) =>
      records.goods.flatMap(({ skuStockLst }) => skuStockLst).find(({ id }) => id === productSkuId)?.salePrice ?? 0,
  )
  expect(prices).toHaveLength(3)

  await top.getByRole('button', { name: '功能直达' }).tap()
  await top.getByRole('button', { name: '购物车' }).tap()
  const lines = top.getByRole('link').filter({ has: page.getByRole('checkbox') })
  const sum = (amount: number) =>
    top
      .getByText('合计')
      .getByText(`￥${amount.toFixed(2)}`)
      .waitFor()
  const [first = 0, second = 0, third = 0] = prices
  await sum(first + second + third)

  // The second tap comes while the first is under way.
  await lines.nth(0).getByRole('button', { name: '增加' }).dblclick()
  await sum(2 * first + second + third)
  await lines.nth(1).getByRole('checkbox').tap()
  await sum(2 * first + third)
  // The tap on the button ends the typing.
  await lines.nth(2).getByLabel('数量').fill('5')
  await top.getByRole('button', { name: '去结算' }).dblclick()
  await top.getByRole('button', { name: '提交订单' }).waitFor()
  const ordered = () => [...records.preOrders.values()].map(({ lines }) => lines.map(({ buyNum }) => buyNum))
  expect(ordered()).toEqual([[2, 5]])

  await page.goBack()
  // None of the taps waits for the answer to the one before.
  for (const place of [0, 1]) await lines.nth(place).getByRole('checkbox').tap()
  await top.getByRole('button', { name: '去结算' }).tap()
  await top.getByRole('button', { name: '提交订单' }).waitFor()
  expect(ordered()).toEqual([
    [2, 5],
    [1, 5],
  ])
})

it('keeps the number of a line that the platform refuses or is silent about, and removes what can no longer be bought', async () => {
  const { page } = await openApp({ member: 'M10001', path: '#/pages/cart/index' })
  const top = page.locator('.page.top')
  const line = top.getByRole('link').filter({ hasText: '甜甜圈' })
  const number = line.getByLabel('数量')

  await number.fill('99')
  await number.blur()
  await page.getByText('库存不足').waitFor()
  await expect.poll(() => number.inputValue()).toBe('2')
  await page.getByText('库存不足').waitFor({ state: 'detached' })
  await page.route('**/updateCart*', call => call.abort(), { times: 1 })
  await line.getByRole('button', { name: '增加' }).tap()
  await page.getByText('网络不正常，请稍后重试！').waitFor()
  await expect.poll(() => number.inputValue()).toBe('2')
  await page.route(/(update|delete)Cart/, async call => {
    await new Promise(resolve => setTimeout(resolve, 500))
    await call.continue()
  })
  const removals = top.getByRole('button', { name: '删除' })
  // None of the taps waits for the answer to the one before, and a line goes after its last change.
  await line.getByRole('button', { name: '增加' }).tap()
  await removals.evaluateAll(buttons => {
    for (const button of buttons) (button as HTMLElement).click()
  })
  await expect.poll(() => removals.count()).toBe(0)

  await top.getByRole('button', { name: '清空' }).tap()
  await page.getByRole('button', { name: '确定' }).tap()
  await top.getByText('失效商品').first().waitFor({ state: 'detached' })
})

it('signs in for the day and takes a coupon on a page that the tenant has designed', async () => {
  const { page, records } = await openApp({ member: 'M10002', path: '#/pages/home/index' })
  const top = page.locator('.page.top')
  await top.getByText('签到领券').tap()

  await top.getByRole('button', { name: '立即签到' }).tap()
  await top.getByText('您已连续签到 1 天').waitFor()
  expect(records.signIns.M10002).toHaveLength(1)

  const take = top.getByRole('button', { name: '领取', exact: true }).first()
  await take.scrollIntoViewIfNeeded()
  await take.dblclick()
  await page.getByText('领取成功').waitFor()
  expect(records.memberCoupons.M10002).toMatchObject([{ couponName: '换季上新满减券', expireStatus: 1 }])
})
