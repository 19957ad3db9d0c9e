import { expect, it } from 'vitest'
import { rowAt } from '../../demo/rows'
import { openApp } from './support'

const picture = {
  name: 'card.svg',
  mimeType: 'image/svg+xml',
  buffer: Buffer.from('<svg xmlns="http://www.w3.org/2000/svg" width="90" height="60"/>'),
}

it('changes the nickname, and keeps to the server’s word about a switch, also a lost one', async () => {
  const { page, goTo, records } = await openApp({ path: '#/packSub/personalInformation/index', member: 'M10001' })
  const top = page.locator('.page.top')
  const consignment = top.getByRole('switch', { name: 'Brindlo商品是否自动寄售' })
  await consignment.tap()
  await expect.poll(() => consignment.isChecked()).toBe(true)

  const refusal = { code: '400', message: '暂不能修改', data: null }
  await page.route('**/mine/auto*', call => call.fulfill({ json: refusal }))
  records.isConsignedAlone = {}
  await consignment.tap()
  await expect.poll(() => consignment.isChecked()).toBe(false)
  expect(await page.getByText('暂不能修改').isVisible()).toBe(true)

  await page.unroute('**/mine/auto*')
  await page.route('**/mine/status*', call => call.abort())
  await consignment.tap()
  await top.getByText('加载失败，点击重试').waitFor()
  await page.unroute('**/mine/status*')
  await top.getByText('加载失败，点击重试').tap()
  await expect.poll(() => consignment.isChecked()).toBe(true)

  await top.getByText('昵称', { exact: true }).tap()
  await top.getByPlaceholder('请输入昵称').fill('大满')
  await top.getByRole('button', { name: '提交' }).tap()
  await page.getByText('修改成功').waitFor()
  await page.getByText('确定', { exact: true }).tap()
  await top.getByText('大满').waitFor()

  await goTo('#/pages/mine/index')
  await top.getByText('大满').waitFor()
})

it('asks a member whose name is known for the photos of the card alone', async () => {
  const { page, goTo, records } = await openApp({ path: '#/dev/runtime/index', member: 'M10001' })
  const member = rowAt(records.accounts, 0).member
  Object.assign(member, { realName: '林小满', cardNo: '11010519491231002X' })
  const top = page.locator('.page.top')
  await goTo('#/packSub/authIdCard/index?isPhoto=1')
  await page.reload()

  for (const side of ['正面照', '背面照']) {
    const choice = page.waitForEvent('filechooser')
    await top.getByRole('button', { name: `添加身份证${side}` }).tap()
    await (await choice).setFiles(picture)
    await top.getByRole('button', { name: `身份证${side}1，上传成功` }).waitFor()
  }
  const sent = page.waitForRequest('**/verifyIdCard*')
  await top.getByRole('button', { name: '保存' }).tap()
  const { cardFrontUrl, cardBackUrl, ...others } = (await sent).postDataJSON()
  expect(cardFrontUrl && cardBackUrl).toContain('/media/upload/')
  expect(others).not.toHaveProperty('realName')
  expect(others).not.toHaveProperty('cardNo')

  await page.getByText('认证成功！').waitFor()
  await page.getByText('确定', { exact: true }).tap()
  await goTo('#/packSub/authIdCard/index?isPhoto=1')
  await expect.poll(() => top.locator('input:disabled').count()).toBe(4)
  expect(await top.getByRole('button', { name: '保存' }).count()).toBe(0)
})
