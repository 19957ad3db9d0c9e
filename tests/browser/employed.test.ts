import { expect, it } from 'vitest'
import { handsOn, openApp } from './support'

it('certifies a member so that the withdrawal goes through, and registers a business for a larger one', async () => {
  const { page, records, drag } = await openApp({
    member: 'M10002',
    path: '#/packAssets/withdrawPage/index',
    services: { chooseImages: async () => [{ path: '/licence.svg' }] },
  })
  const { top, press, fill } = handsOn(page)
  const answer = (name: string) => page.getByRole('button', { name, exact: true }).last().tap()
  const pick = async (...names: string[]) => {
    for (const name of names) await top.getByLabel(name).tap()
  }
  await page.route('**/licence.svg', call =>
    call.fulfill({ contentType: 'image/svg+xml', body: '<svg xmlns="http://www.w3.org/2000/svg"/>' }),
  )
  async function withdraw(amount: string) {
    await top.getByText('提现方式', { exact: true }).tap()
    await top.getByRole('dialog').getByText('提现到微信').tap()
    for (const key of amount) await top.getByRole('textbox', { name: '金额' }).press(key)
    await top.getByRole('button', { name: '去提现' }).last().tap()
  }

  await page.getByText('提现需进行灵活用工平台认证').waitFor()
  await answer('前往')
  await pick('身份证正面照', '身份证背面照')
  await fill({ 请填写真实姓名: '周大勇', 请填写手机号: '13800000001', 请填写身份证号: '11010519491231002X' })
  await top.getByRole('checkbox').tap()
  await press('提交认证')
  await top.getByText('恭喜您，已完成灵活用工平台认证！').waitFor()
  await top.getByRole('button', { name: '返回' }).last().tap()
  await withdraw('100')
  await page.getByText('提现100.00元么？').waitFor()
  await answer('确定')
  await page.getByText('提现成功').waitFor()
  await answer('确定')
  expect(records.withdrawals.M10002).toHaveLength(1)

  await top.getByText('提现', { exact: true }).first().tap()
  await withdraw('900')
  await page.getByText('需升级为个体认证后才可提现').waitFor()
  await answer('前往')
  await fill({ 请填写银行卡号: '6222000012345678', 请填写银行开户行地址: '宁波中山西路支行', 请填写邮政编码: '315000' })
  await pick('银行卡图片', '个人寸照图片')
  for (const [label, option] of Object.entries({ 职业状况: '其他', 政治面貌: '群众', 文化程度: '大专' }))
    await top.getByLabel(label).selectOption(option)
  await press('提交')
  await top.getByText('请签写 个人签名').waitFor()
  await pick('个人签名')
  const canvas = top.locator('canvas')
  await canvas.click({ trial: true })
  const { x = 0, y = 0 } = (await canvas.boundingBox()) ?? {}
  await drag({ x: x + 40, y: y + 40 }, { x: 200, y: 100 })
  const done = top.getByRole('button', { name: '完成签字' })
  await done.click()
  await done.waitFor({ state: 'hidden' })

  // The answer gets lost, but the registration has arrived.
  await page.route('**/individualRegister', async call => {
    await call.fetch()
    await call.abort()
  })
  await top.getByRole('button', { name: '提交' }).press('Enter')
  await top.getByText('资料审核中，请耐心等待').waitFor()
  Object.assign(records.employments.M10002 ?? {}, { registeredAt: 1 })
  await press('刷新办理进度')
  await press('签订合同')
  const opened = page.waitForEvent('popup')
  // A second tap at the same place would count as one with the first.
  await top.getByRole('button', { name: '去签约' }).press('Enter')
  const contract = await opened
  await contract.getByRole('button', { name: '同意并签署' }).click()
  await contract.getByText('恭喜您，已完成签约流程！').waitFor()
  await contract.getByRole('button', { name: '确定' }).click()
  await handsOn(contract).top.getByText('提现', { exact: true }).first().waitFor()
})
