import { expect, it } from 'vitest'
import { handsOn, openApp } from './support'

it('leads from the stores nearby through one store’s cart to the paid order', async () => {
  const { page, records, route } = await openApp({ member: 'M10001', path: '#/packStore/storeList/index' })
  const { top, press } = handsOn(page)
  await top.getByRole('tab', { name: '咖啡茶饮' }).tap()
  await top.getByRole('link', { name: '拾光咖啡武林店' }).tap()

  const sheet = top.getByRole('dialog').filter({ hasText: '立即购买' })
  for (const goods of ['手绘陶瓷茶壶', '黑糖珍珠奶茶']) {
    await top.getByRole('link', { name: goods }).getByRole('button').tap()
    await sheet.getByRole('button', { name: '添加购物车' }).tap()
    await page.getByText('加入购物车成功').waitFor()
    await sheet.waitFor({ state: 'hidden' })
  }
  await top.getByRole('button', { name: '选好了 (2)' }).waitFor()

  const sent: unknown[] = []
  page.on('request', request => {
    if (/api\/cart\/(edit|del)/.test(request.url())) sent.push(request.postDataJSON())
  })
  await press(/^购物车/)
  const cart = top.getByRole('dialog', { name: '购物车' })
  const number = cart.getByLabel('数量').first()
  // An emptied field keeps what there was.
  await number.fill('')
  await number.blur()
  await expect.poll(() => number.inputValue()).toBe('1')
  await cart.getByRole('button', { name: '增加' }).first().dblclick()
  await expect.poll(() => number.inputValue()).toBe('2')
  await cart.getByRole('button', { name: '减少' }).last().dblclick()
  await expect.poll(() => cart.getByLabel('数量').count()).toBe(1)
  expect(sent).toMatchObject([{ buyNum: 2 }, { delItemReqLst: [{}] }])

  await cart.getByRole('button', { name: '选好了 (1)' }).tap()
  // The page still settles.
  await page.waitForTimeout(300)
  await press('提交订单')
  await top.getByText('余额支付').tap()
  await press('确定支付')
  await top.getByText('支付成功').first().waitFor()
  expect(records.orders.M10001?.[0]).toMatchObject({ programme: 'store', store_id: 503, payAmount: 90 })
  expect(records.storeCarts.M10001).toEqual([])
  expect(await route()).toContain('packOrder')
})

const picture = {
  name: 'licence.svg',
  mimeType: 'image/svg+xml',
  buffer: Buffer.from('<svg xmlns="http://www.w3.org/2000/svg" width="90" height="60"/>'),
}

it('takes a member from the application over a refusal to a store that they run', async () => {
  const services = {
    chooseLocation: async () => ({ name: '湖滨北路61号', address: '杭州市', latitude: 30.27, longitude: 120.15 }),
  }
  const path = '#/packStore/merchantApply/index?code=M10002'
  const { page, records, route, goTo } = await openApp({ member: 'M10001', path, services })
  const { top, press, fill } = handsOn(page)
  /** Half a minute later. */
  const review = () => {
    const standing = records.standings['M10001/own-store']
    if (standing) standing.since -= 60_000
    return page.reload()
  }
  const agree = () => top.getByRole('checkbox', { name: '已阅读并同意' }).tap()

  await press(/立即开通/)
  await expect.poll(() => top.getByLabel('邀请码').inputValue()).toBe('M10002')
  await fill({ 请填写店长姓名: '林小满', 请填写手机号码: '12800000000', 请填写门店名称: '拾光咖啡武林店' })
  await fill({ '请填写后台用户名(字母与数字)': 'linxm', 请填写后台密码: 'secret-88' })
  await top.getByLabel('门店分类').selectOption('咖啡茶饮')
  await top.getByRole('button', { name: '门店定位' }).tap()
  await expect.poll(() => top.getByLabel('详细地址').inputValue()).toBe('湖滨北路61号')

  await page.route('**/member/file/upload?*', call => call.abort(), { times: 1 })
  for (const label of ['LOGO', '营业执照', '身份证正面', '身份证背面']) {
    const chooser = page.waitForEvent('filechooser')
    await press(`添加${label}`)
    await (await chooser).setFiles(picture)
    await top.getByRole('button', { name: new RegExp(`^${label}1，上传(成功|失败)`) }).waitFor()
  }
  await agree()
  await press('确定')
  await top.getByText('请输入正确的手机号').waitFor()
  await fill({ 请填写手机号码: '13800000000' })
  await press('确定')
  await page.getByText('LOGO上传失败,请删除失败图片后换一张试试！').first().waitFor()
  // What was filled in stays on the phone, but neither the password nor a picture that never arrived.
  const kept = await page.evaluate(() => localStorage.getItem('formBaseM10001') ?? '')
  expect(JSON.parse(kept)).toMatchObject({ mobile: '13800000000', logo_img: [] })
  expect(kept).not.toContain('secret-88')

  await press(/^LOGO1，上传失败/)
  await top.getByRole('button', { name: /^LOGO1，上传成功/ }).waitFor()
  await press('确定')
  await top.getByText('您的入驻申请正在审核中').waitFor()
  // Nobody applies twice.
  await goTo('#/packStore/enterApplyForm/index')
  await expect.poll(route).toContain('applyInfo')
  await review()
  await top.getByText('门店名称已被使用').waitFor()
  await press('重新提交资料')
  await expect.poll(() => top.getByLabel('店长姓名').inputValue()).toBe('林小满')
  await fill({ 请填写门店名称: '小满的面包房', 请填写后台密码: 'secret-88' })
  await agree()
  await press('确定')
  await top.getByText('您的入驻申请正在审核中').waitFor()
  await review()
  await press('进入商家管理')
  await top.getByText('小满的面包房').waitFor()
  expect(await page.evaluate(() => localStorage.getItem('formBaseM10001'))).toBeNull()
  expect(await route()).toContain('merchantManage')

  await press(/营业中/)
  await page.getByRole('button', { name: '确定', exact: true }).tap()
  await top.getByRole('button', { name: /休息中/ }).waitFor()
})

it('withdraws from a store what was asked about, and no more than there is', async () => {
  const { page, records } = await openApp({ member: 'M10002', path: '#/packStore/merchantManage/index' })
  const { top, press } = handsOn(page)
  await press(/去提现/)
  const amount = top.getByLabel('提现金额')
  await amount.fill('99999999')
  const usable = await amount.inputValue()
  await top.getByText(`￥${Number(usable).toLocaleString('en', { minimumFractionDigits: 2 })}`).waitFor()

  await amount.fill('100.559')
  await press('提现')
  await page.getByText('手续费收取0.60元').waitFor()
  await page.getByRole('button', { name: '确定提现' }).tap()
  await page.getByText('提现申请成功').waitFor()
  expect(records.shopWithdrawals[501]?.[0]).toEqual({
    amount: 100.55,
    type: 3,
    real_name: '周明',
    bank_card: '6222021202018812345',
  })
  await expect
    .poll(() => top.getByText('可提现金额').locator('..').innerText())
    .toContain((Number(usable) - 100.55).toFixed(2).slice(-6))
})
