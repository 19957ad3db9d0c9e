import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { rowAt } from '../../demo/rows'
import { handsOn, openApp } from './support'

const picture = {
  name: 'licence.svg',
  mimeType: 'image/svg+xml',
  buffer: Buffer.from('<svg xmlns="http://www.w3.org/2000/svg" width="90" height="60"/>'),
}

/** Nothing there asks who the member is before a test has changed them. */
const start = '#/dev/runtime/index'
const toast = (page: Page, text: string) => page.locator('.toast').getByText(text, { exact: true }).waitFor()
const services = {
  chooseLocation: async () => ({
    name: '湖滨北路61号',
    address: '厦门市思明区',
    latitude: 24.4798,
    longitude: 118.0894,
  }),
}

it('takes a member without a mobile from the menu to a store that is open and asks to be certified', async () => {
  const { page, records, route, goTo } = await openApp({ path: start, member: 'M10001', services })
  const account = rowAt(records.accounts, 0)
  Object.assign(account, { mobile: '', password: '' })
  account.member.mobile = ''
  records.platform.isOpenImage = 0
  const { top, press, fill } = handsOn(page)

  await goTo('#/store-app/home/index')
  await top.getByRole('link', { name: '店铺管理' }).tap()
  await expect.poll(route).toContain('store-app/login/index')
  await press('授权手机号快捷登录')
  await expect.poll(route).toBe('packSub/bindMobile/index')
  await top.getByLabel('手机号').fill('13900000000')
  await top.getByLabel('验证码').fill(records.smsCode)
  await top.getByLabel('登录密码').fill('abcdef12345')
  await top.getByLabel('确认密码').fill('abcdef12345')
  await press('提交')
  await page.getByText('确定', { exact: true }).tap()

  await page.getByText('您未开通店铺').waitFor()
  await page.getByText('开通店铺', { exact: true }).tap()
  await expect.poll(() => top.getByLabel('店铺名称').inputValue()).toBe('林小满的店')
  await press('立即创建')
  await top.getByText('请定位您店铺所在的位置').waitFor()
  await top.getByRole('button', { name: /位置定位/ }).tap()
  await fill({ 详细地址: '湖滨北路61号二楼' })
  await press('立即创建')
  await toast(page, '创建成功')
  expect(records.stores.at(-1)).toMatchObject({
    name: '林小满的店',
    locationName: '湖滨北路61号二楼',
    regionCode: '350203',
  })

  await expect.poll(route).toBe('store-app/home/index')
  await top.getByRole('link', { name: '店铺管理' }).tap()
  await press('客户')
  await page.getByText('您还没有店铺认证').waitFor()
  await page.getByText('立即前往').tap()
  await fill({ 请输入您的真实姓名: '林小满', 请输入您的真实身份证号: '11010519491231002X' })
  await press('保存')
  await top.getByText('请上传营业执照！').waitFor()
  const choice = page.waitForEvent('filechooser')
  await top.getByText('点击上传图片').tap()
  await (await choice).setFiles(picture)
  await top.getByRole('button', { name: '更换营业执照' }).waitFor()
  await press('保存')
  await expect.poll(route).toBe('store-app/menu/index')
  await press('客户')
  await page.getByText('店铺认证中').waitFor()
})

it('takes number and name from a phone that hands them out', async () => {
  const { page, records, goTo } = await openApp({
    path: start,
    member: 'M10001',
    services: {
      getPhoneNumber: async () => ({ code: '13900000000', encryptedData: 'x', iv: 'y' }),
      getProfile: async () => ({ nickName: '阿满', avatarUrl: '/media/photo/girl.mint.face.svg' }),
    },
  })
  const { member } = rowAt(records.accounts, 0)
  member.mobile = ''
  const { top, press } = handsOn(page)

  await goTo('#/store-app/menu/index')
  const sent = page.waitForRequest('**/getMaPhoneNumber*')
  await press('授权手机号快捷登录')
  expect((await sent).postDataJSON()).not.toHaveProperty('encryptedData')
  await page.getByText('开通店铺', { exact: true }).tap()
  await expect.poll(() => top.getByLabel('店铺名称').inputValue()).toBe('阿满的店')
  expect(member).toMatchObject({ mobile: '13900000000', nickName: '阿满' })
})

it('keeps what owners change, in the list of settings and for customers', async () => {
  const { page, records, goTo, route } = await openApp({
    member: 'M10002',
    path: '#/store-manage/set-up/base/index',
    services,
  })
  const { top, press, fill } = handsOn(page)
  const store = rowAt(records.stores, 0)

  await press(/^名称/)
  await fill({ 请输入店铺名称: '周记面馆' })
  await press('保存')
  await toast(page, '保存成功')
  await top.getByText('周记面馆').waitFor()
  expect(store.shareCover).toContain('/media/upload/')

  await press(/^店铺地址/)
  await top.getByRole('button', { name: /位置定位/ }).tap()
  const refusal = { code: '400', message: '无法识别该位置', data: null }
  await page.route('**/lbs/location*', call => call.fulfill({ json: refusal }))
  await press('保存')
  await toast(page, '无法识别该位置')
  expect(store.locationAddress).toContain('杭州')
  await page.unroute('**/lbs/location*')
  await press('保存')
  await top.getByText('湖滨北路61号').waitFor()
  expect(store).toMatchObject({ city: '厦门市', lat: 24.4798 })

  await press(/^营业时间/)
  await press('删除周六、周日')
  await top.getByText('添加营业时间').tap()
  await page.route('**/updateOperate*', call => call.fulfill({ json: { ...refusal, message: '稍后再试' } }))
  await top.getByRole('checkbox', { name: /星期日/ }).tap()
  await press('保存')
  await toast(page, '稍后再试')
  await page.unroute('**/updateOperate*')
  // The answer is lost on its way: the day is stored, and isn't chosen any more.
  await page.route('**/updateOperate*', async call => {
    await call.fetch()
    await call.abort()
  })
  await press('保存')
  await top.getByText('周日', { exact: true }).waitFor()
  await press('保存')
  await toast(page, '请选择营业周期')
  await press('取消')
  expect(JSON.parse(store.operateList ?? '').map(({ weekList }: { weekList: number[] }) => weekList)).toEqual([
    [0, 1, 2, 3, 4],
    [6],
  ])

  await goTo('#/store-app/info/index?storeId=501')
  await top.getByText('周日 09:00-18:00').waitFor()
  expect(await top.getByRole('heading', { name: '周记面馆' }).isVisible()).toBe(true)
  expect(await route()).toContain('storeId=501')
})

it('shows employees neither money nor staff nor settings, and leads them back from those pages', async () => {
  const { page, records, goTo, route } = await openApp({ path: start, member: 'M10001' })
  rowAt(records.storeStaff, 2).mobile = '13800000000'
  const { top } = handsOn(page)

  await goTo('#/store-app/menu/index')
  await top.getByRole('button', { name: '收款码' }).waitFor()
  for (const name of ['资产', '员工', '设置']) {
    expect(await top.getByRole('button', { name, exact: true }).count(), name).toBe(0)
  }
  await goTo('#/store-manage/staff/home/index')
  await expect.poll(route).not.toContain('staff')
  expect(await page.getByText('您没有该操作的权限').count()).toBe(0)
})
