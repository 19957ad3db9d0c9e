import { expect, it } from 'vitest'
import { rowAt } from '../../demo/rows'
import { openApp } from './support'

/** A phone that has never shown the mall's own pages. `start` opens the app; `asked` lists what it then asks for. */
async function aPhone() {
  const app = await openApp({ path: '#/dev/runtime/index' })
  const { page } = app
  const asked: string[] = []
  page.on('request', request => {
    const { pathname } = new URL(request.url())
    if (/\/api\/|\/resource\/|\/plugin\//.test(pathname)) asked.push(pathname + (request.postData() ?? ''))
  })
  const home = page.locator('.page.top[data-route="pages/home/index"]')
  return {
    ...app,
    asked,
    home,
    start: () => app.goTo(''),
    /** The home page stands, in the tenant's colours and with the tenant's design. */
    async started() {
      await home.getByText('限时好价').waitFor()
      const colour = () => home.evaluate(element => getComputedStyle(element).getPropertyValue('--color-primary'))
      await expect.poll(colour).toBe('#d03223')
    },
  }
}

it('comes to the home page and asks for nothing twice', async () => {
  const { start, started, asked } = await aPhone()
  await start()
  await started()

  expect(asked[0]).toContain('getPlatform')
  expect(asked.filter((call, at) => asked.indexOf(call) < at)).toEqual([])
})

it.each(['js', 'css'])('paints its cover while the %s files hang, and offers another try', async kind => {
  const { page, url, asked, started } = await aPhone()
  await page.route(`**/*.${kind}`, () => {})
  await page.goto('about:blank')
  await page.goto(`${url}/1001`, { waitUntil: 'commit' })

  const painted = () => page.evaluate(() => performance.getEntriesByName('first-contentful-paint').length)
  await expect.poll(painted).toBe(1)
  await expect.poll(() => asked[0] ?? '').toContain('getPlatform')
  const again = page.getByRole('button', { name: '网络不正常，点击重试' })
  expect(await again.isVisible()).toBe(false)

  await again.waitFor()
  await again.tap()
  await page.unroute(`**/*.${kind}`)
  await started()
})

it('starts on phones that lack what later updates brought', async () => {
  const { page, start, started } = await aPhone()
  await page.addInitScript(() => {
    const later = [
      [Array.prototype, 'at', 'findLast', 'findLastIndex', 'toSorted', 'toReversed', 'toSpliced', 'with'],
      [Object, 'hasOwn', 'groupBy'],
      [URL, 'canParse', 'parse'],
      [Promise, 'withResolvers'],
      [AbortSignal, 'timeout', 'any'],
      [window, 'structuredClone', 'requestIdleCallback'],
    ] as const
    for (const [owner, ...names] of later) for (const name of names) Reflect.deleteProperty(owner, name)
  })
  await start()
  await started()
})

it('shows the goods that a link leads to on the cover, and asks for it once', async () => {
  const { page, url, asked, records } = await aPhone()
  const { productId, productName = '' } = rowAt(records.goods, 1)
  let release = () => {}
  const released = new Promise<void>(resolve => {
    release = resolve
  })
  await page.route('**/*.js', call => released.then(() => call.continue()))
  await page.goto('about:blank')
  await page.goto(`${url}/1001#/packGoodsDetail/shop/index?id=${productId}`, { waitUntil: 'commit' })
  const cover = page.locator('#cover')
  await cover.getByText(productName).waitFor()
  const width = () => cover.locator('img').evaluate((image: HTMLImageElement) => image.naturalWidth)
  await expect.poll(width).toBeGreaterThan(0)

  release()
  await page.locator('.page.top').getByRole('button', { name: '立即购买' }).waitFor()
  expect(asked.filter(call => call.includes('getItem'))).toHaveLength(1)
})

it('starts as a visitor when the stored login is refused or unreadable', async () => {
  const { page, start, started, route, asked } = await aPhone()
  const storedToken = () => page.evaluate(() => localStorage.getItem('token'))
  const visited: string[] = []
  page.on('framenavigated', async frame => visited.push(frame.url()))

  for (const token of ['{"token":"old","tokenHead":"Bearer "}', 'null']) {
    await page.evaluate(text => localStorage.setItem('token', JSON.stringify(text)), token)
    await start()
    await started()
    expect(await route()).toBe('pages/home/index')
    expect(await storedToken()).toBeNull()
  }
  expect(asked.filter(call => call.includes('verifyToken'))).toHaveLength(1)
  expect(visited.filter(url => url.includes('login'))).toEqual([])
})

it('asks who the member is while the scripts are still on their way, and only once', async () => {
  const { page, url, records, asked, started } = await aPhone()
  records.logins.set('given', rowAt(records.accounts, 0).member.memberCode)
  await page.evaluate(
    text => localStorage.setItem('token', text),
    JSON.stringify('{"token":"given","tokenHead":"Bearer "}'),
  )
  let release = () => {}
  const released = new Promise<void>(resolve => {
    release = resolve
  })
  await page.route('**/*.js', call => released.then(() => call.continue()))
  await page.goto('about:blank')
  await page.goto(`${url}/1001`, { waitUntil: 'commit' })
  const reads = () => asked.filter(call => call.includes('getMemberItem')).length
  await expect.poll(reads).toBe(1)

  release()
  await started()
  expect(reads()).toBe(1)
})

it('keeps a login that is being checked when the member reloads', async () => {
  const { page, start } = await aPhone()
  const login = JSON.stringify('{"token":"given","tokenHead":"Bearer "}')
  await page.evaluate(text => localStorage.setItem('token', text), login)
  await page.route('**/verifyToken', () => {})
  await Promise.all([page.waitForRequest('**/verifyToken'), start()])

  await page.reload()

  expect(await page.evaluate(() => localStorage.getItem('token'))).toBe(login)
})

it.each([
  ['there is no network', undefined, '系统错误'],
  ['the platform refuses', { status: 200, json: { code: '500', message: '维护中' } }, '维护中'],
  ['the platform is broken', { status: 502, contentType: 'text/html', body: '<h1>Bad gateway</h1>' }, '系统错误'],
])('says once that %s, and starts when all is well again', async (_, answer, text) => {
  const { page, start, started, errors } = await aPhone()
  const services = /\/(api|resource)\//
  await page.route(services, call => (answer ? call.fulfill(answer) : call.abort()))
  await start()

  await page.getByText(text, { exact: true }).waitFor()
  await page.getByRole('button', { name: '知道了' }).tap()
  const reload = page.locator('.page.top').getByText('重新加载')
  await reload.waitFor()
  await page.waitForTimeout(500)
  expect(await page.getByRole('button', { name: '知道了' }).count()).toBe(0)

  await page.unroute(services)
  await reload.tap()
  await started()
  // The log names the answers that were no JSON.
  expect(errors.splice(0).filter(error => error !== '返回结果转换对象失败')).toEqual([])
})

it('opens what a scanned poster stands for over the home page', async () => {
  const { page, goTo, route, records } = await aPhone()
  records.scenes.set('s1', '/packSub/download-app/index?mid=M10002')
  await goTo('#/pages/index/index?scene=s1')

  await expect.poll(route).toBe('packSub/download-app/index?mid=M10002')
  await expect.poll(() => page.evaluate(() => localStorage.getItem('recomMemberCode'))).toBe('"M10002"')
  await page.goBack()
  await expect.poll(route).toBe('pages/home/index')
})

it('leaves a programme alone that the platform has switched off', async () => {
  const { page, start, started, asked, records } = await aPhone()
  const isAsked = () => asked.some(call => call.includes('/newcomer_reward_domain/'))
  await start()
  await expect.poll(isAsked).toBe(true)

  records.platform.authAppLst = []
  asked.length = 0
  await start()
  await started()
  await page.waitForTimeout(2500)
  expect(isAsked()).toBe(false)
  expect(await page.locator('.toast').count()).toBe(0)
})
