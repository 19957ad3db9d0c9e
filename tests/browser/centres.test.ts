import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { photo } from '../../demo/pictures/photo'
import { handsOn, openApp } from './support'

/** The member looks at something else on the phone, and comes back. */
const lookAway = (page: Page) =>
  page.evaluate(() => {
    for (const value of ['hidden', 'visible']) {
      Object.defineProperty(document, 'visibilityState', { value, configurable: true })
      document.dispatchEvent(new Event('visibilitychange'))
    }
  })

it('takes an operation centre from its application, whose answer gets lost, over the contract to its income', async () => {
  const { page, records, route, url, goTo } = await openApp({
    member: 'M10002',
    path: '#/packIncome/w-store-operation/home/index',
    services: { chooseImages: async () => [{ path: '/licence.svg' }] },
  })
  const { top, press } = handsOn(page)
  await expect.poll(route).toBe('packIncome/w-store-operation/apply/index')
  await page.route('**/licence.svg', async call =>
    call.fulfill({ response: await page.request.get(url + photo('card')) }),
  )

  await top.getByLabel('代理等级').selectOption({ label: '市级运营中心' })
  await top.getByLabel('代理区域').tap()
  for (const name of ['浙江省', '宁波市']) await page.getByRole('option', { name }).tap()
  for (const [label, text] of Object.entries({
    法人姓名: '周掌柜',
    法人电话: '13800000001',
    法人身份证: '11010519491231002X',
    企业名称: '周记商贸',
    信用代码: '91330200MA2AB12C1A',
    对公账户: '6222000012345678',
    企业地址: '中山西路 8 号',
  }))
    await top.getByLabel(label).fill(text)
  await press('提交')
  await top.getByText('请上传 营业执照').waitFor()
  await top.getByLabel('营业执照').tap()

  const sent: object[] = []
  await page.route('**/operation/apply', async call => {
    sent.push(call.request().postDataJSON())
    await call.fetch()
    await call.abort()
  })
  await press('提交')
  await top.getByText('请耐心等候').waitFor()
  expect(sent).toEqual([
    expect.objectContaining({ level_id: 32, province: '浙江省', city: '宁波市', region: '', regionCode: '' }),
  ])

  Object.assign(records.standings['M10002/store-operation'] ?? {}, { since: 0 })
  await lookAway(page)
  const opened = page.waitForEvent('popup')
  await press('去签约')
  const contract = await opened
  await contract.getByRole('button', { name: '同意并签署' }).tap()
  await contract.getByText('签约成功').waitFor()
  await contract.close()
  await lookAway(page)
  await top.getByText('您的申请已成功').waitFor()

  await goTo('#/packIncome/w-store-operation/home/index')
  await top.getByText('代理区域:浙江省宁波市').waitFor()
})

it('applies for the level that the form names, whatever the platform lists by then', async () => {
  const { page } = await openApp({ member: 'M10002', path: '#/packIncome/w-store-partner/apply/index' })
  const { top, press } = handsOn(page)
  await press('去申请')
  await top.getByLabel('真实姓名').fill('周掌柜')
  await top.getByLabel('身份证号').fill('11010519491231002X')

  const isAsked = page.waitForResponse('**/partner/status')
  await page.route('**/partner/status', async call => {
    const answer = await (await call.fetch()).json()
    await call.fulfill({
      json: { ...answer, data: { ...answer.data, applyList: [{ level: { id: 99, name: '其他' } }] } },
    })
  })
  await lookAway(page)
  await isAsked
  await top.getByLabel('代理区域').tap()
  for (const name of ['浙江省', '宁波市', '海曙区']) await page.getByRole('option', { name }).tap()
  const request = page.waitForRequest('**/partner/apply')
  await press('提交')
  expect((await request).postDataJSON()).toMatchObject({ level_id: 41, name: '周掌柜', region: '海曙区' })
  await top.getByText('请耐心等候').waitFor()
})
