import { expect, it } from 'vitest'
import { handsOn, openApp } from './support'

it('takes a newcomer from the registration to an order that goes to their default address', async () => {
  const { page, route, records, goTo } = await openApp({ path: '#/pages/mine/index', width: 320, height: 640 })
  const { top, press, fill } = handsOn(page)

  await top.getByText('登录').first().tap()
  await press('注册')
  await top.getByRole('heading', { name: '注册账号' }).waitFor()
  await fill({
    请输入手机号: '13900000000',
    请输入验证码: records.smsCode,
    请输入密码: 'first-1',
    请再次输入密码: 'first-1',
  })
  await top.getByRole('checkbox', { name: '阅读并已接受' }).tap()
  await press('注册')
  await expect.poll(route).toBe('packSub/login/index')
  await fill({ 请输入手机号: '13900000000', 请输入密码: 'first-1' })
  await top.getByRole('checkbox', { name: '阅读并已接受' }).tap()
  await press('登录')
  await expect.poll(route).toBe('pages/mine/index')

  await top.getByText('个人设置').tap()
  await top.getByRole('button', { name: '昵称' }).tap()
  await fill({ 请输入昵称: '大满' })
  await press('提交')
  await page.getByText('修改成功').waitFor()
  await page.getByText('确定', { exact: true }).tap()
  await top.getByText('大满').waitFor()

  async function addAddress(street: string, detail: string) {
    await press('添加地址')
    await fill({ 请填写收货人姓名: '林大满', 请填写收货人手机号: '13900000000', '街道、楼牌号等': detail })
    await press(/省市区县/)
    for (const name of ['浙江省', '杭州市', '拱墅区', street]) {
      await top.getByRole('option', { name, exact: true }).tap()
    }
    await press('保存')
    await top.getByRole('button', { name: detail }).waitFor()
  }
  await top.getByText('我的地址').tap()
  await addAddress('米市巷街道', '湖墅南路 1 号')
  await addAddress('其他街道', '丽水路 2 号')
  const card = (detail: string) => top.locator('.card').filter({ hasText: detail })
  await card('丽水路').getByRole('button', { name: '编辑' }).tap()
  await top.getByRole('switch', { name: '设置默认地址' }).tap()
  await press('保存')
  await card('丽水路').getByText('默认', { exact: true }).waitFor()
  expect(await card('湖墅南路').getByText('默认', { exact: true }).count()).toBe(0)

  const goods = records.goods.find(({ productType, skuStockLst }) => productType === 1 && skuStockLst.length === 1)
  await goTo(`#/packGoodsDetail/shop/index?id=${goods?.productId}`)
  await press('立即购买')
  await page.getByRole('dialog').getByRole('button', { name: '立即购买' }).tap()
  await top.getByRole('button', { name: '提交订单' }).waitFor()
  await top.getByRole('button', { name: /其他街道.*丽水路 2 号.*林大满/s }).waitFor()
})
