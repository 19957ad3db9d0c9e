/*
 * Takes a member through the pages that bind a mobile number, once by way of the password page and
 * once where binding is forced. The account is changed in the service's records first, and the
 * page is opened or reloaded afterwards so that it meets the new state. `hands` holds the steps
 * that both tests share, and the account in the records has the last word on what was saved.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { rowAt } from '../../demo/rows'
import { openApp } from './support'

function hands(page: Page) {
  const top = page.locator('.page.top')
  // Locators look anew at each use, so these hands keep working when another page comes on top.
  return {
    top,
    type: (label: string, text: string) => top.getByLabel(label).fill(text),
    submit: () => top.getByRole('button', { name: '提交' }).tap(),
    /** Beside the field that it is about, or in a toast. */
    said: (text: string) => page.getByText(text, { exact: true }).first().waitFor(),
  }
}

it('binds a first mobile together with the password of the login', async () => {
  const { page, records, route, goTo } = await openApp({ member: 'M10002' })
  const account = rowAt(records.accounts, 1)
  // The number is kept on the account and on its member, so both are emptied here and both are
  // compared at the end.
  Object.assign(account, { mobile: '', password: '' })
  account.member.mobile = ''
  records.platform.isOpenImage = 0
  await goTo('#/packSub/updatePwd/index')
  await expect.poll(route).toBe('packSub/bindMobile/index')
  // Whoever doesn't want to isn't sent there again.
  await page.goBack()
  await expect.poll(route).toBe('pages/home/index')

  await goTo('#/packSub/bindMobile/index')
  const { top, type, submit, said } = hands(page)
  await top.getByText('设置密码').waitFor()
  // Nothing is typed yet, and the old number is empty too, which is why the two count as equal.
  await submit()
  await said('新旧手机号不能相同')
  await type('手机号', '12000000000')
  await top.getByText('发送验证码').tap()
  await said('请输入正确的手机号')
  // The spaces have to go: 13900000000 is what gets stored.
  await type('手机号', '139 0000 0000')
  await top.getByText('发送验证码').tap()
  await said('验证码已发送')
  await type('验证码', records.smsCode)
  // What is stored in the end is "abcdef12345": the spaces around it and everything after the
  // eleventh character are dropped.
  await type('登录密码', ' abcdef1234567 ')
  await type('确认密码', 'abcdef')
  await submit()
  await said('密码和确认密码必须相同')
  await type('确认密码', 'abcdef12345')
  // The code is good for one try, so a lost answer can't ask for another.
  await page.route(
    '**/bindMobile',
    async call => {
      await call.fetch()
      await call.abort()
    },
    { times: 1 },
  )
  await submit()
  await page.getByText('修改成功').waitFor()
  await page.getByText('确定', { exact: true }).tap()

  await expect.poll(route).toBe('pages/home/index')
  expect(account).toMatchObject({ mobile: '13900000000', password: 'abcdef12345', member: { mobile: '13900000000' } })
})

it('lets a member go on once the mobile and the invite code are given', async () => {
  const { page, records, route } = await openApp({ member: 'M10002' })
  const account = rowAt(records.accounts, 1)
  Object.assign(account.member, { isBindMobile: 1, isOpenInvite: 1 })
  Object.assign(records.platform, { registerMode: 1, isOpenImage: 0 })
  // The app was opened before these settings changed, so it has to load again to act on them.
  await page.reload()
  const { type, submit, said } = hands(page)

  await expect.poll(route).toBe('packSub/bindForce/index')
  await type('手机号', '13900000000')
  await type('验证码', records.smsCode)
  await type('登录密码', 'abcdef')
  await submit()
  await said('请输入邀请码')
  await type('邀请码', 'nobody')
  await submit()
  await said('邀请码不正确')
  // A wrong invite code stops the whole submission, so the old number is still in place.
  expect(account.mobile).toBe('13800000001')
  await type('邀请码', 'M10001')
  await submit()
  await page.getByText('操作成功').waitFor()
  await page.getByText('确定', { exact: true }).tap()

  await expect.poll(route).toBe('pages/home/index')
  // The poll above is content with the first match; a second later the member must still be there
  // and not have been sent back to binding.
  await page.waitForTimeout(1000)
  expect(await route()).toBe('pages/home/index')
  expect(account).toMatchObject({ mobile: '13900000000', password: 'abcdef', recommenderCode: 'M10001' })
})
