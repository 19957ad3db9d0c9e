import { expect, it } from 'vitest'
import { openApp } from './support'

async function openTab(path: string, member?: string) {
  const app = await openApp({ path, member })
  const top = app.page.locator('.page.top')
  /** What stands with the label, such as its number. */
  const beside = (label: string) => top.getByText(label, { exact: true }).first().locator('..').innerText()
  return { ...app, top, beside }
}

it('leads a guest from the mine page through the login back to their own things', async () => {
  const { route, top, beside } = await openTab('#/pages/mine/index')
  await top.getByText('登录/注册').tap()
  await expect.poll(route).toBe('packSub/login/index')

  await top.getByPlaceholder('请输入手机号').fill('13800000000')
  await top.getByPlaceholder('请输入密码').fill('123456')
  await top.getByText('阅读并已接受').tap()
  await top.getByRole('button', { name: '登录', exact: true }).tap()

  await expect.poll(route).toBe('pages/mine/index')
  await top.getByText('林小满').waitFor()
  await expect.poll(() => beside('余额')).toMatch(/[1-9]/)
  await expect.poll(() => beside('待评价')).toMatch(/[1-9]/)

  await top.getByRole('tab', { name: '拼团订单' }).tap()
  await expect.poll(() => beside('拼团中')).toContain('1')
  await top.getByText('拼团中').tap()
  await expect.poll(route).toContain('packOrder/mergeList/index')
})

it('leaves the place of a picture empty that the platform doesn’t have', async () => {
  const { page, top, goTo } = await openTab('#/dev/runtime/index')
  await page.route('**/static-resource/**', call => call.fulfill({ status: 404 }))
  await goTo('#/pages/mine/index')

  const face = top.locator('img[src*="image-default-face"]')
  await face.waitFor({ state: 'attached' })
  await face.waitFor({ state: 'hidden' })
})

it('hides the last member’s things once the server refuses their login', async () => {
  const { page, records, top, beside } = await openTab('#/pages/mine/index', 'M10001')
  await expect.poll(() => beside('余额')).toMatch(/[1-9]/)
  await page.waitForLoadState('networkidle')

  records.logins.clear()
  await top.getByText('分类', { exact: true }).tap()
  await top.getByText('商品分类').waitFor()
  await top.getByText('我的', { exact: true }).tap()

  await top.getByText('您还没有登录').waitFor()
  await expect.poll(() => beside('余额')).not.toMatch(/[1-9]/)
})

it('says why it doesn’t know the member’s assets after a change', async () => {
  const { page, top, beside } = await openTab('#/pages/mine/index', 'M10001')
  await expect.poll(() => beside('余额')).toMatch(/[1-9]/)
  await top.getByText('待付款', { exact: true }).first().tap()
  await top.getByText('取消订单', { exact: true }).first().tap()
  await page.getByText('确定', { exact: true }).tap()
  await page.getByText('订单已取消').waitFor()

  await page.route('**/getMemberInfo*', call => call.fulfill({ json: { code: '500', message: '系统繁忙' } }))
  await page.goBack()
  await page.getByText('系统繁忙').waitFor()
  expect(await beside('余额')).not.toMatch(/[1-9]/)
})

it('keeps a member logged in whom a troubled platform can’t check', async () => {
  const { page, top, goTo, route } = await openTab('#/dev/runtime/index', 'M10001')
  const trouble = { status: 503, json: { code: '401', message: '请重新登录' } }
  await page.route('**/member/**', call => call.fulfill(trouble))
  await page.goto('about:blank')
  await goTo('#/pages/mine/index')
  await top.getByLabel('个人信息').waitFor()
  expect(await top.getByText('登录/注册').count()).toBe(0)
  expect(await route()).toBe('pages/mine/index')

  await page.unroute('**/member/**')
  await top.getByText('分类', { exact: true }).tap()
  await top.getByText('商品分类').waitFor()
  await top.getByText('我的', { exact: true }).tap()
  await top.getByText('林小满').waitFor()
})

it('goes on with whoever logs in or out in another window', async () => {
  const { page, records, top } = await openTab('#/pages/mine/index', 'M10001')
  await top.getByText('林小满').waitFor()
  records.logins.set('other', 'M10002')

  const second = await page.context().newPage()
  await second.goto(page.url().replace(/\/\w+#.*/, '/favicon'))
  const setToken = (token?: object) =>
    second.evaluate(text => {
      if (text) localStorage.setItem('token', JSON.stringify(text))
      else localStorage.removeItem('token')
    }, token && JSON.stringify(token))
  await setToken({ token: 'other', tokenHead: 'Bearer ' })
  await top.getByText('周掌柜').waitFor()

  await setToken()
  await top.getByText('您还没有登录').waitFor()
})

it('shows the goods groups and changes between them', async () => {
  const { top } = await openTab('#/pages/classify/index')
  await top.getByText('运动鞋').waitFor()

  await top.getByRole('tab', { name: '新鲜水果' }).tap()

  await expect.poll(() => top.getByText('运动鞋').count()).toBe(0)
  await expect.poll(() => top.locator('.cell').count()).toBeGreaterThan(0)
})
