import { expect, it } from 'vitest'
import { openApp } from './support'

async function openShowcase() {
  const app = await openApp({ path: '#/dev/frame/index' })
  const top = app.page.locator('.page.top')
  const tap = (name: string) => top.getByRole('button', { name, exact: true }).first().tap()
  await top.getByText('立即使用').waitFor()
  return { ...app, top, tap }
}

it('keeps the first and the last line clear of the bars, also when the lower one grows', async () => {
  const { top, tap } = await openShowcase()
  const edges = () =>
    top.evaluate(page => {
      const box = (selector: string) => page.querySelector(selector)?.getBoundingClientRect() ?? new DOMRect()
      page.scrollTo(0, 0)
      const first = box('.kinds').top - box('.layoutNavigateContent').bottom
      page.scrollTo(0, page.scrollHeight)
      const last = box('.main').top - box('.list').bottom
      return { first: first >= 0, last: last >= 0 }
    })
  expect(await edges()).toEqual({ first: true, last: true })

  await tap('底栏高度')

  await expect.poll(edges).toEqual({ first: true, last: true })
})

it('asks for a login on every open page and takes one answer for all', async () => {
  const { page, route, top, tap } = await openShowcase()
  await tap('再开一页')
  await expect.poll(route).toBe('dev/frame/index?again=1')
  await tap('登录提示')
  await tap('再看看')
  await page.goBack()
  await expect.poll(route).toBe('dev/frame/index')
  expect(await top.getByText('您还没有登录').isVisible()).toBe(false)

  await tap('登录提示')
  await tap('去登录')

  await expect.poll(route).toBe('packSub/login/index')
})

it('leads to a tab from the function menu, which is closed afterwards', async () => {
  const { top, tap, route } = await openShowcase()
  await tap('功能直达')
  await tap('个人中心')

  await expect.poll(route).toBe('pages/mine/index')
  expect(await top.locator('.menu.shown').count()).toBe(0)
})

it('brings a popup up from below and holds the page still until a tap beside it', async () => {
  const { page, top, tap, drag } = await openShowcase()
  const panel = top.getByRole('dialog', { name: '选择优惠券', includeHidden: true }).locator('> .panel')
  expect(await panel.evaluate(element => element.getBoundingClientRect().top)).toBeGreaterThan(700)
  await tap('底部')
  await top.getByText('暂无可用优惠券').waitFor()
  const before = await top.evaluate(element => element.scrollTop)

  await drag({ x: 180, y: 400 }, { y: -200 })
  await drag({ x: 180, y: 780 }, { y: -200 })
  expect(await top.evaluate(element => element.scrollTop)).toBe(before)

  await page.touchscreen.tap(180, 100)
  await top.getByText('暂无可用优惠券').waitFor({ state: 'hidden' })
})

it('closes what is open over a page with the step back, and leaves the page with the next one', async () => {
  const { page, top, tap, route } = await openShowcase()
  await tap('再开一页')
  await expect.poll(route).toBe('dev/frame/index?again=1')
  for (const [opener, name] of [
    ['底部', '选择优惠券'],
    ['功能直达', '功能直达'],
  ] as const) {
    const popup = top.getByRole('dialog', { name, exact: true })
    await tap(opener)
    await popup.waitFor()
    await page.goBack()
    await popup.waitFor({ state: 'hidden' })
    await expect.poll(route).toBe('dev/frame/index?again=1')
  }

  await page.goBack()
  await expect.poll(route).toBe('dev/frame/index')
})

it('puts the keypad away with the step back, and keeps the amount', async () => {
  const { page, goTo, route } = await openApp({ path: '#/dev/runtime/index', member: 'M10001' })
  await goTo('#/packOrder/rechargePage/index')
  const amount = page.locator('.page.top').getByRole('textbox')
  const key = page.locator('.page.top').getByRole('button', { name: '7', exact: true })
  await amount.tap()
  await key.tap()

  await page.goBack()

  await key.waitFor({ state: 'hidden' })
  expect(await amount.innerText()).toContain('7')
  expect(await route()).toBe('packOrder/rechargePage/index')
})
