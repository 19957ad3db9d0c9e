import { expect, it } from 'vitest'
import { openApp } from './support'

const loginPage = '#/packSub/login/index'

async function openLogin(path = loginPage) {
  const app = await openApp({ path })
  const { page, url, records } = app
  const top = page.locator('.page.top')
  const tap = (text: string) => top.getByText(text, { exact: true }).tap()
  const type = (field: string, text: string) => top.getByPlaceholder(field).fill(text)
  const toast = (text: string) => page.locator('.toast').getByText(text, { exact: true }).waitFor()
  const agree = () => top.getByRole('checkbox', { name: '阅读并已接受' }).tap()
  const logIn = () => top.getByRole('button', { name: '登录', exact: true }).tap()

  /** Turns the picture so many degrees off upright. */
  async function turn(wrongBy = 0) {
    const handle = top.locator('.handle')
    await expect.poll(() => handle.getAttribute('class')).not.toContain('locked')
    await page.waitForTimeout(350)
    const tilt = [...records.tilts.values()].at(-1) ?? Number.NaN
    const [bar, box] = await Promise.all([top.locator('.bar:has(.handle)').boundingBox(), handle.boundingBox()])
    if (!bar || !box) throw new Error('The captcha is not there')
    const part = (330 - tilt + wrongBy) / 360
    await app.drag({ x: box.x + box.width / 2, y: box.y + box.height / 2 }, { x: (bar.width - box.width) * part })
  }
  return { ...app, url, top, tap, type, toast, agree, logIn, turn }
}

it('logs in by password, after saying what is wrong', async () => {
  const { page, route, records, type, toast, agree, logIn, top, goTo } = await openLogin()

  await logIn()
  await toast('请勾选阅读并接受登录协议')
  await agree()
  await type('请输入手机号', ' 1380000000 ')
  await logIn()
  await toast('手机号格式不正确')
  await type('请输入手机号', ' 138 0000 0000 ')
  await page.keyboard.press('Home')
  await page.keyboard.type('9')
  expect(await top.getByPlaceholder('请输入手机号').inputValue()).toBe('13800000000')
  await type('请输入密码', '12345')
  await logIn()
  await toast('密码至少6位')
  await type('请输入密码', '654321')
  await logIn()
  await toast('手机号或密码不正确')
  for (const answer of [{ code: '500' }, { code: '200', data: {} }]) {
    await page.route('**/loginPwd', call => call.fulfill({ json: answer }), { times: 1 })
    await logIn()
    await toast('未知服务错误')
    await page.locator('.toast').waitFor({ state: 'detached' })
  }

  await top.getByText('记住登录手机号与密码').tap()
  await type('请输入密码', '123456')
  await page.keyboard.press('Enter')
  await toast('登录成功')
  await expect.poll(route).toBe('pages/home/index')
  expect([...records.logins.values()]).toEqual(['M10001'])

  await goTo(loginPage)
  await expect.poll(() => top.getByPlaceholder('请输入手机号').inputValue()).toBe('13800000000')
  expect(await top.getByPlaceholder('请输入密码').inputValue()).toBe('123456')
})

it('logs in by an SMS code once the picture stands upright, and opens the page that asked for a member', async () => {
  const { page, route, records, tap, type, toast, agree, logIn, turn, top } = await openLogin()
  await agree()
  await tap('验证码')
  await tap('发送验证码')
  await toast('手机号格式不正确')
  await type('请输入手机号', '13900000000')
  await tap('发送验证码')

  await turn(60)
  await page.getByText('图片没有转正，请再试一次').waitFor()
  expect(await page.locator('.toast').count(), 'it would lie on the picture').toBe(0)
  await turn()
  await toast('验证码已发送')
  await top.getByText(/^\d+秒后可重新发送$/).waitFor()

  await type('请输入验证码', '123')
  await logIn()
  await toast('验证码不合法')
  await page.evaluate(() => localStorage.setItem('historyRedirectInfo', '"/dev/runtime/index?x=1"'))
  await type('请输入验证码', records.smsCode)
  await logIn()
  await expect.poll(route).toBe('dev/runtime/index?x=1')
  expect(records.accounts.at(-1)?.mobile).toBe('13900000000')
})

it('leads from the prompt to the login and back to the page', async () => {
  const { route, tap, type, agree, logIn } = await openLogin('#/dev/frame/index?from=%E8%B4%AD%E7%89%A9%E8%BD%A6')
  await tap('登录提示')
  await tap('去登录')
  await expect.poll(route).toBe('packSub/login/index')

  await agree()
  await type('请输入手机号', '13800000000')
  await type('请输入密码', '123456')
  await logIn()

  await expect.poll(route).toBe('dev/frame/index?from=购物车')
})

it('opens over a form when the login lapses as it is saved, and what was typed is still there afterwards', async () => {
  const { page, route, records, type, agree, logIn, top } = await openLogin()
  const save = () => top.getByRole('button', { name: '提交' }).tap()
  await page.route('**/getTreaty', call => call.abort(), { times: 1 })
  await page.evaluate(() => localStorage.setItem('historyRedirectInfo', '"/packSub/updateNickName/index"'))
  await page.reload()
  await top.getByText('重新加载').tap()
  await agree()
  await type('请输入手机号', '13800000000')
  await type('请输入密码', '123456')
  await logIn()
  await type('请输入昵称', '大满')
  records.logins.clear()
  await save()

  await expect.poll(route).toBe('packSub/login/index')
  await agree()
  await type('请输入手机号', '13800000000')
  await type('请输入密码', '123456')
  await logIn()
  await expect.poll(route).toBe('packSub/updateNickName/index')
  expect(await top.getByPlaceholder('请输入昵称').inputValue()).toBe('大满')
  await save()
  await page.getByText('修改成功').waitFor()
})

it('leaves nothing of one member to another who logs in from a second window, nor a question', async () => {
  const { page, url, route, records } = await openApp({ member: 'M10001', path: '#/pages/home/index' })
  await page.evaluate(() => {
    location.hash = '#/store-app/created/index'
  })
  const question = page.getByText('您未开通店铺')
  await question.waitFor()

  records.logins.set('second', 'M10002')
  const other = await page.context().newPage()
  await other.goto(`${url}/1001#/dev/runtime/index`)
  await other.evaluate(login => localStorage.setItem('token', login), JSON.stringify('{"token":"second"}'))

  await expect.poll(route).toBe('pages/home/index')
  expect(await question.count()).toBe(0)
})

it('goes on to the page that asked though the member can’t be read, and asks for no consent where none is wanted', async () => {
  const { page, route, records, goTo, top, type, logIn, toast } = await openLogin()
  Object.assign(records.treaty, { isOpenTreaty: 0 })
  await goTo('#/dev/frame/index')
  await page.evaluate(() => localStorage.setItem('historyRedirectInfo', '"/dev/runtime/index"'))
  await page.route('**/getMemberItem', call => call.abort())
  await Promise.all([page.waitForResponse('**/getTreaty'), goTo(loginPage)])

  await type('请输入手机号', '13800000000')
  await type('请输入密码', '123456')
  await logIn()

  await toast('登录成功')
  await expect.poll(route).toBe('dev/runtime/index')
  await page.waitForTimeout(300)
  expect(await top.getByText('您还没有登录').isVisible()).toBe(false)
})

it('opens web addresses in the app, and nothing that could run inside it', async () => {
  const { page, url, goTo, top } = await openLogin()
  const address = `${url}/media/page/user-agreement.html`
  const frame = top.locator('iframe')
  async function open(route: string, query: string) {
    await page.goto('about:blank')
    await goTo(`#/packSource/${route}/index?url=${query}`)
  }

  await open('webview', encodeURIComponent(address))
  await page.frameLocator('iframe').getByText('欢迎使用拾光好物').waitFor()
  await expect.poll(() => top.locator('.runtime-bar').innerText()).toBe('拾光好物')

  await open('userAgreement', `${address}?scale=100%`)
  expect(await frame.getAttribute('src')).toBe(`${address}?scale=100%`)
  expect(await top.locator('.runtime-bar').innerText()).toBe('用户协议')

  for (const text of [
    'javascript:parent.document.title=1',
    ' javascript:1//http://a.cn',
    'data:text/html,http://a.cn',
  ]) {
    await open('webview', encodeURIComponent(text))
    await top.locator('.runtime-bar').getByText('拾光好物').waitFor()
    expect(await frame.count()).toBe(0)
  }
})

it('stays when a web page wants to take its place', async () => {
  const { page, goTo, errors } = await openLogin('#/dev/runtime/index')
  const story = 'https://story.example/'
  await page.route(`${story}*`, call =>
    call.fulfill({
      contentType: 'text/html; charset=utf-8',
      body: `<a href="${story}away" target="_top">链接</a><button onclick="top.location='${story}away'">按钮</button>`,
    }),
  )
  await goTo(`#/packSource/webview/index?url=${encodeURIComponent(story)}`)
  const frame = page.frameLocator('iframe')
  await frame.getByText('链接').tap()
  await frame.getByText('按钮').tap()

  await expect.poll(() => errors.filter(error => error.includes('top-level window is sandboxed')).length).toBe(2)
  errors.length = 0
  await frame.getByText('按钮').waitFor()
})

it('leaves a web page in one step, however far the member has read on in it', async () => {
  const { page, route, top } = await openLogin('#/dev/runtime/index')
  await page.route('**/story/*', call => {
    const part = Number(call.request().url().split('/').at(-1))
    return call.fulfill({ contentType: 'text/html', body: `<title>${part}</title><a href="${part + 1}">下一章</a>` })
  })
  await page.evaluate(() => {
    location.hash = `#/packSource/webview/index?url=${encodeURIComponent(`${location.origin}/story/1`)}`
  })
  const bar = top.locator('.runtime-bar')
  for (const part of ['1', '2']) {
    await bar.getByText(part, { exact: true }).waitFor()
    await page.frameLocator('iframe').getByText('下一章').tap()
  }
  await bar.getByText('3', { exact: true }).waitFor()

  await bar.getByLabel('返回').tap()

  await expect.poll(route).toBe('dev/runtime/index')
})

it('starts anew from the network-error page', async () => {
  const { page, route, tap, goTo } = await openLogin()
  await page.route('**/getPlatform', call => call.abort())
  await page.goto('about:blank')
  await goTo(loginPage)
  await page.getByText('知道了').tap()
  await expect.poll(route).toBe('packSub/serveError/index')

  await page.unroute('**/getPlatform')
  await tap('重新加载')

  await expect.poll(route).toBe('pages/home/index')
})
