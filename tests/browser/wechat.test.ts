import { expect, it } from 'vitest'
import { rowAt } from '../../demo/rows'
import { openApp } from './support'

it('logs in through WeChat where there is one, and says so where there is none', async () => {
  const plain = await openApp({ path: '#/packSub/login-wxapp/index' })
  const logIn = async ({ page }: typeof plain) => {
    const top = page.locator('.page.top')
    await top.getByRole('checkbox', { name: '阅读并已接受' }).tap()
    await top.getByRole('button', { name: '微信授权登录' }).tap()
  }
  await logIn(plain)
  await plain.page.getByText('当前设备不支持微信登录').waitFor()

  const inWechat = await openApp({
    path: '#/packSub/login-wxapp/index',
    services: { getLoginCode: async () => 'wx-1', getProfile: async () => ({ nickName: '小雨', avatarUrl: '' }) },
  })
  await logIn(inWechat)
  await expect.poll(inWechat.route).toBe('pages/home/index')
  expect(inWechat.records.accounts.at(-1)?.wechatCode).toBe('wx-1')
})

it('comes back from WeChat’s page with a login, or with the member’s WeChat bound', async () => {
  const { page, route, records, goTo } = await openApp({ path: '#/dev/runtime/index' })
  const begin = (type: string, end = Date.now() + 60_000) =>
    page.evaluate(
      ([text, until]) => {
        localStorage.setItem('wxwebAuthType', `"${text}"`)
        localStorage.setItem('wxwebAuthEnd', `${until}`)
      },
      [type, end],
    )
  await begin('login')
  await goTo('#/packSub/wxwebAuthor/index?code=wx-2')
  await expect.poll(route).toBe('dev/runtime/index')
  const newcomer = records.accounts.at(-1)
  expect(newcomer?.wechatCode).toBe('wx-2')

  await begin('auth')
  await goTo('#/packSub/wxwebAuthor/index')
  await page.getByText('微信授权码无效').last().waitFor()
  await page.getByText('取消', { exact: true }).tap()
  await begin('auth')
  await goTo('#/packSub/wxwebAuthor/index?code=wx-3')
  await page.getByText('授权成功').waitFor()
  expect(newcomer?.wechatCode).toBe('wx-3')

  await begin('auth', Date.now() - 1)
  await goTo('#/packSub/wxwebAuthor/index?code=of-a-stranger')
  await expect.poll(route).toBe('pages/home/index')
  await goTo('#/packSub/wxwebAuthor/index?code=of-a-stranger')
  await expect.poll(route).toBe('pages/home/index')
  expect(newcomer?.wechatCode).toBe('wx-3')
  expect(records.accounts.at(-1)).toBe(newcomer)
})

it('keeps a member on the binding page until their WeChat is bound', async () => {
  const { page, route, records, goTo } = await openApp({
    path: '#/dev/runtime/index',
    member: 'M10001',
    services: { getLoginCode: async () => 'wx-4' },
  })
  await page.route('**/appAuth', call => call.fulfill({ json: { code: '400', message: '该微信已绑定其他账号' } }), {
    times: 1,
  })
  await goTo('#/packSub/authorBindWechat/index')
  const authorise = page.locator('.page.top').getByRole('button', { name: '前往授权' })
  await authorise.tap()
  await page.getByText('授权失败：该微信已绑定其他账号').waitFor()
  await page.getByText('重试', { exact: true }).tap()
  await expect.poll(route).toBe('pages/home/index')

  await goTo('#/packSub/authorBindWechat/index')
  await authorise.tap()
  await page.getByText('返回首页', { exact: true }).tap()
  await expect.poll(route).toBe('pages/home/index')
  expect(rowAt(records.accounts, 0).wechatCode).toBe('wx-4')
})
