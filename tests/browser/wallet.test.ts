import { expect, it } from 'vitest'
import { openApp } from './support'

/** On the withdrawal form. */
async function openForm(records = {}) {
  const app = await openApp({ member: 'M10001', path: '#/packAssets/withdrawPage/index', records })
  const top = app.page.locator('.page.top')
  const choose = async (method: string) => {
    await top.getByText('提现方式', { exact: true }).tap()
    await top.getByRole('dialog').getByText(method).tap()
  }
  const type = async (amount: string) => {
    for (const key of amount) await top.getByRole('textbox', { name: '金额' }).press(key)
  }
  const withdraw = () => top.getByRole('button', { name: '去提现' }).last()
  return { ...app, top, choose, type, withdraw }
}

it('leads from a new card to the withdrawal, its movement of money and its state', async () => {
  const { page, top, choose, type, withdraw, records } = await openForm({ banks: {}, withdrawals: {} })
  await choose('添加新卡提现')
  await top.getByLabel('所属银行').selectOption('招商银行')
  await top.getByLabel('银行卡号').fill('6214830299998888')
  await top.getByLabel('身份证号').fill('330105199203045121')
  await top.getByLabel('手机号').fill('13800000000')
  await top.getByLabel('姓名').fill('林小满')
  await top.getByRole('button', { name: '保存' }).tap()
  await page.getByRole('button', { name: '确定' }).tap()

  await choose('招商银行(8888)')
  await type('250')
  await withdraw().dblclick()
  await page.getByText('确定提现250元么？').waitFor()
  await page.getByRole('button', { name: '确定' }).dblclick()
  await page.getByText('提现成功').waitFor()
  await page.getByRole('button', { name: '确定' }).tap()

  await top.getByText('-250.00').first().waitFor()
  await top.getByText('提现记录').tap()
  await top.getByText('待审核').last().waitFor()
  for (const text of ['250.00元', '2.50元', '247.50元', '6214830299998888']) await top.getByText(text).waitFor()
  expect(records.withdrawals.M10001).toHaveLength(1)
})

it('shows the records when no answer tells whether the money is on its way', async () => {
  const { page, top, choose, type, withdraw, records } = await openForm({ withdrawals: {} })
  await page.route('**/info/withdraw', async call => {
    await call.fetch()
    await call.abort()
  })
  await choose('提现到微信')
  await type('20')
  await withdraw().tap()
  await page.getByRole('button', { name: '确定' }).tap()
  await page.getByRole('button', { name: '提现记录' }).tap()

  await top.getByText('到账金额').waitFor()
  expect(records.withdrawals.M10001).toHaveLength(1)
})
