import { expect, it } from 'vitest'
import { type AppOptions, openApp } from './support'

async function openHome(options: AppOptions = {}) {
  const app = await openApp(options)
  const top = app.page.locator('.page.top')
  const home = app.page.locator('.page[data-route="pages/home/index"]')
  await expect.poll(app.route).toBe('pages/home/index')
  const scrollTo = (px: number) => top.evaluate((element, px) => element.scrollTo(0, px), px)
  return { ...app, top, home, scrollTo }
}

it('starts on the home page, whose banner turns and whose title changes on the way down', async () => {
  const { home, scrollTo } = await openHome()
  const banner = home.locator('img[src*="banner/outfit"]')
  const place = home.getByRole('button', { name: '选择位置' })
  const name = home.getByText('拾光好物', { exact: true })
  await expect.poll(async () => (await banner.boundingBox())?.x).toBeLessThan(-100)
  expect(await place.isVisible()).toBe(true)
  expect(await name.isVisible()).toBe(false)

  await scrollTo(101)
  await name.waitFor()
  expect(await place.isVisible()).toBe(false)

  await scrollTo(100)
  await place.waitFor()
  expect(await name.isVisible()).toBe(false)
})

it('asks a visitor to log in for what needs a member', async () => {
  const { home, route } = await openHome()
  await home.getByText('我的资产').tap()

  await home.getByText('您还没有登录').waitFor()
  expect(await route()).toBe('pages/home/index')
})

it('shows the goods of the chosen tab below the title', async () => {
  const { home } = await openHome()
  await home.getByText('云感轻跑鞋').waitFor()

  await home.getByRole('tab', { name: '穿搭 换季上新' }).tap()

  await home.getByText('羊毛混纺围巾').waitFor()
  expect(await home.getByText('云感轻跑鞋').count()).toBe(0)
  const tabs = await home.getByRole('tablist').first().boundingBox()
  expect(tabs?.y).toBeGreaterThanOrEqual(44)
  expect(tabs?.y).toBeLessThan(60)
})

it('keeps the page over a change of tabs and reads its template anew on a refresh', async () => {
  const { home, top, route, records, drag } = await openHome()
  await home.getByText('限时好价').waitFor()
  records.designs['1/default'] = JSON.parse(
    JSON.stringify(records.designs['1/default']).replaceAll('限时好价', '今晚特价'),
  )

  await home.getByRole('button', { name: '分类' }).tap()
  await top.getByText('商品分类').waitFor()
  await top.getByRole('button', { name: '首页' }).tap()
  await expect.poll(route).toBe('pages/home/index')
  expect(await home.getByText('限时好价').count()).toBe(1)

  await drag({ x: 180, y: 300 }, { y: 260 })
  await home.getByText('今晚特价').waitFor()
  await top.locator('.refresh').waitFor({ state: 'detached' })
})

it('asks again for a design that could not be fetched, and has a way out of a blank one', async () => {
  const { page, records, top, route, goTo, drag } = await openHome()
  const design = records.designs['1/default']
  // Until then the design that the start has asked for is still to be used.
  await top.getByText('限时好价').waitFor()
  async function showAgain() {
    await top.getByRole('button', { name: '分类' }).tap()
    await expect.poll(route).toBe('pages/classify/index')
    await top.getByRole('button', { name: '首页' }).tap()
  }
  for (const ask of [showAgain, () => drag({ x: 180, y: 200 }, { y: 260 })]) {
    await page.route('**/1/default.json*', call => call.abort())
    await goTo('#/pages/classify/index')
    await top.getByRole('button', { name: '首页' }).tap()
    await top.getByText('加载失败了').waitFor()

    await page.unroute('**/1/default.json*')
    await ask()
    await top.getByText('限时好价').waitFor()
  }

  records.designs['1/default'] = { ...design, view: [], tabbar: [] }
  await goTo('#/pages/home/index')
  await page.reload()
  await top.getByText('首页维护中').waitFor()
  expect(await top.getByRole('button', { name: '分类' }).isVisible()).toBe(true)
})

it('tells that the network is gone at the start, and starts in the tenant’s colours when it is back', async () => {
  const { page, home, goTo, route } = await openHome()
  await page.route('**/api/**', call => call.abort())
  await goTo('')

  await page.getByRole('button', { name: '知道了' }).tap()
  await page.unroute('**/api/**')
  await page.getByText('重新加载').tap()

  await expect.poll(route).toBe('pages/home/index')
  await home.getByText('限时好价').waitFor()
  const colour = () => home.evaluate(element => getComputedStyle(element).getPropertyValue('--color-primary'))
  await expect.poll(colour).toBe('#d03223')
})

it('opens a page once the network is back that could not be fetched before', async () => {
  const { page, home, route, errors } = await openHome()
  // A busy browser pauses between the page and its boxes.
  await home.getByText('限时好价').waitFor()
  await page.waitForLoadState('networkidle')
  const service = home.getByText('客服', { exact: true })
  await page.context().setOffline(true)
  await service.tap()
  await page.getByText('网络不正常，请稍后重试！').waitFor()
  await expect.poll(route).toBe('pages/home/index')

  await page.context().setOffline(false)
  // A busy browser sees it late.
  await page.waitForFunction(() => fetch(location.href).then(Boolean, () => false))
  await service.tap()

  await page.locator('.page.top[data-route="packSource/webview/index"] iframe').waitFor()
  // Either its script or its style sheet failed first.
  expect(errors.splice(0).filter(error => !/dynamically imported|preload CSS/.test(error))).toEqual([])
})
