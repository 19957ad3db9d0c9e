import { expect, it } from 'vitest'
import { rowAt } from '../../demo/rows'
import { handsOn, openApp } from './support'

it('takes a store’s money out to a new card, once, at the price that was shown', async () => {
  const { page, records, goTo } = await openApp({ member: 'M10002', records: { storeBanks: {} } })
  const { top, press, fill } = handsOn(page)

  await goTo('#/store-manage/assets/balance/index')
  const balance = top.locator('.main .fontNumber')
  await expect.poll(() => balance.textContent()).toMatch(/^\d/)
  const before = Number((await balance.textContent())?.replaceAll(',', ''))
  await press('提现到银行卡')
  for (const key of '100') await press(key)
  await press('去提现')
  await page.getByText('请选择提现银行卡').waitFor()
  await top.getByText('请添加').tap()
  await press('去添加')

  await press('保存')
  await top.getByRole('combobox', { name: '开户行' }).selectOption('招商银行')
  await top.getByRole('button', { name: '开户行省市' }).tap()
  for (const name of ['province', 'city']) await top.getByRole('listbox', { name }).getByRole('option').first().tap()
  await fill({
    请输入银行卡号: '6214830299998888',
    请输入真实姓名: '周明',
    请输入身份证号: '330106198807126613',
    请输入手机号: '13800000001',
  })
  await press('保存')

  await top.getByRole('dialog').getByText('招商银行(8888)').tap()
  await fill({ '提现备注(选填)': '周末进货' })
  await press('去提现')
  await top.getByRole('dialog').getByText('￥99.40').waitFor()
  await top.getByRole('button', { name: '提交' }).dblclick()

  await expect.poll(async () => Number((await balance.textContent())?.replaceAll(',', ''))).toBe(before - 100)
  expect(Object.values(records.storeWithdrawals).flat()).toHaveLength(1)
  await top.getByText('100.00', { exact: true }).waitFor()
  await press('提现记录')
  await press(/银行卡信息/)
  await top.getByText('6214830299998888').waitFor()
})

it('leaves no second withdrawal one tap away for whoever has found the first among the records', async () => {
  const { page, records } = await openApp({
    member: 'M10002',
    path: '#/store-manage/assets/withdraw/index?withdrawType=2',
  })
  const { top, press } = handsOn(page)
  const ask = async () => {
    for (const key of '100') await press(key)
    await press('去提现')
    await press('提交')
  }
  await page.route('**/money/withdraw', async call => {
    await call.fetch()
    await call.abort()
  })
  await ask()
  await page.getByText('没有收到提现结果').waitFor()
  await page.reload()
  await ask()
  await page.getByRole('alertdialog').getByText('提现记录', { exact: true }).tap()
  await top.getByText('待审核').waitFor()
  await page.goBack()
  await top.getByText('全部提现').waitFor()
  await top.getByRole('dialog').waitFor({ state: 'hidden' })
  expect(Object.values(records.storeWithdrawals).flat()).toHaveLength(1)
})

it('leads employees back from what is the owners’ alone, also by its address', async () => {
  const { page, records, goTo, route } = await openApp({ member: 'M10002' })
  Object.assign(rowAt(records.storeStaff, 0), { staffType: 2 })
  await goTo('#/store-manage/order/home/index')
  await page.getByText('联系买家').first().waitFor()

  for (const name of [
    'assets/home',
    'assets/balance',
    'assets/balance-log',
    'assets/withdraw',
    'assets/withdraw-log',
    'bank/home',
    'bank/edit',
    'staff/home',
    'set-up/home',
  ]) {
    await goTo('#/store-app/menu/index')
    await goTo(`#/store-manage/${name}/index`)
    await expect.poll(route, { message: name }).not.toContain('store-manage')
  }
})
