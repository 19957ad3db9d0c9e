import { expect, it } from 'vitest'
import { handsOn, openApp } from './support'

it('registers a newcomer on an invitation, who then recovers the password and changes it', async () => {
  const { page, route, records, goTo } = await openApp({ path: '#/dev/runtime/index' })
  Object.assign(records.platform, { isOpenImage: 0, isRegisterInvite: 1 })
  await page.goto('about:blank')
  await goTo('#/packSub/login/index')
  const { top, press, fill } = handsOn(page)
  const toast = (text: string) => page.locator('.toast').getByText(text, { exact: true }).waitFor()
  const kept = () => page.evaluate(() => localStorage.getItem('recomMemberCode'))

  await press('注册')
  await top.getByRole('heading', { name: '注册账号' }).waitFor()
  await fill({
    请输入手机号: '13900000000',
    请输入验证码: records.smsCode,
    请输入密码: 'first-1',
    请再次输入密码: 'First-1',
    请输入邀请码: 'M0',
  })
  await press('注册')
  await toast('两次输入的密码不一致')
  await fill({ 请再次输入密码: ' first-1 ' })
  await press('注册')
  await toast('邀请码不正确')
  expect(await kept()).toBeNull()
  await fill({ 请输入邀请码: 'M10001' })
  await press('注册')
  await toast('请勾选阅读并接受登录协议')
  await top.getByRole('checkbox', { name: '阅读并已接受' }).tap()
  await press('注册')
  await expect.poll(route).toBe('packSub/login/index')
  const newcomer = records.accounts.at(-1)
  expect(newcomer).toMatchObject({ mobile: '13900000000', password: 'first-1', recommenderCode: 'M10001' })

  await press('忘记密码?')
  await top.getByRole('heading', { name: '忘记密码' }).waitFor()
  await fill({
    请输入手机号: '13900000000',
    请输入验证码: records.smsCode,
    请输入密码: 'second-2',
    请再次输入密码: 'second-2',
  })
  await press('提交')
  await expect.poll(route).toBe('packSub/login/index')

  await top.getByRole('checkbox', { name: '阅读并已接受' }).tap()
  await fill({ 请输入手机号: '13900000000', 请输入密码: 'second-2' })
  await top.getByRole('checkbox', { name: '记住登录手机号与密码' }).tap()
  await press('登录')
  await expect.poll(route).toBe('pages/home/index')
  await goTo('#/packSub/updatePwd/index')
  await fill({ 请输入原密码: 'first-1', 请输入新密码: 'third-3' })
  await press('提交')
  await toast('原密码不正确')
  await fill({ 请输入原密码: 'second-2' })
  await press('提交')
  await expect.poll(route).toBe('pages/mine/index')
  expect(newcomer?.password).toBe('third-3')
  expect(await page.evaluate(() => localStorage.getItem('token'))).toBeNull()

  await goTo('#/packSub/login/index')
  const password = () => top.getByPlaceholder('请输入密码').inputValue()
  await expect.poll(password).toBe('third-3')
  await press('忘记密码?')
  await top.getByRole('heading', { name: '忘记密码' }).waitFor()
  await fill({
    请输入手机号: '13900000000',
    请输入验证码: records.smsCode,
    请输入密码: 'fourth-4',
    请再次输入密码: 'fourth-4',
  })
  await press('提交')
  await expect.poll(route).toBe('packSub/login/index')
  await expect.poll(password).toBe('fourth-4')
})
