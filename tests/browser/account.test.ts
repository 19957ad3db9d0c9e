/*
 * Walks a member through pages that send something off: an order's address, an application to
 * become a promoter, and a gift of money. Each test opens the app with `openApp`, which also hands
 * over the demo service's `records`. The tests set up a state in those records, act on the page as
 * a finger would, and then compare the route, the words on the page and the records. Where an
 * answer is to get lost, `page.route` stands between page and service.
 */
import { expect, it } from 'vitest'
import { addPreOrder } from '../../demo/areas/checkout'
import { rowAt } from '../../demo/rows'
import type { MemberCall } from '../../demo/service'
import { openApp } from './support'

it('sends an order to another address, or to where the member picks it up', async () => {
  const { page, route, records, goTo } = await openApp({ member: 'M10001', path: '#/dev/runtime/index' })
  // Only these two parts of a call are filled in, hence the cast. The pre-order goes straight into
  // the records, so the confirm page can be opened by its key without a purchase before it.
  const call = { records, member: { memberCode: 'M10001' } } as MemberCall
  const goods = rowAt(
    records.goods.filter(({ productType }) => productType === 1),
    0,
  )
  const key = addPreOrder(call, 'shop', [{ goods, sku: goods.skuStockLst[0], buyNum: 1 }])
  await goTo(`#/packOrder/shop/confirm/index?key=${key}`)
  const top = page.locator('.page.top')

  await top.getByRole('button', { name: /竞舟路/ }).tap()
  await top.getByText('收货地址', { exact: true }).waitFor()
  expect(await top.locator('[aria-current=true]').innerText()).toContain('竞舟路')
  await top.getByRole('button', { name: /江南大道/ }).tap()
  // Choosing an address has to lead back by itself; the button awaited next then shows that the
  // order took the new one.
  await expect.poll(route).toContain('confirm')
  await top.getByRole('button', { name: /江南大道/ }).waitFor()

  await top.getByText('到店自提').tap()
  await top.getByText('自提地址', { exact: true }).waitFor()
  const point = records.pickupPoints[0]?.name
  await top.getByRole('button', { name: point }).tap()
  await expect.poll(route).toContain('confirm')
  await top.getByText('门店地址：').waitFor()

  // Starting from a known page gives the refusal below a place to return to.
  await goTo('#/dev/runtime/index')
  await page.evaluate(() => {
    location.hash = '#/packSub/addressList/index?type=1'
  })
  await page.getByText('非法的收货地址信息设置').waitFor()
  await expect.poll(route).toBe('dev/runtime/index')
})

it('files the application of a promoter once, however often the network fails meanwhile', async () => {
  const { page, records, goTo } = await openApp({ member: 'M10001', path: '#/dev/runtime/index' })
  rowAt(records.accounts, 0).member.isPopularize = 0
  // The form counts as filled in already: the service holds submission 7001, and the browser's
  // storage names the same id under the member's code.
  records.submissions.push({ id: 7001, memberCode: 'M10001', decorationId: 'apply', content: '[]' })
  await page.evaluate(() => {
    const sent = { keyapply: { time: Date.now() + 60_000, submitId: 7001 } }
    localStorage.setItem('customFormSubmitStateM10001', JSON.stringify(sent))
  })
  const calls: number[] = []
  await page.route('**/info/applyPopularize', async call => {
    calls.push(call.request().postDataJSON().customFormId)
    // The second one arrives, but its answer doesn't.
    if (calls.length === 2) await call.fetch()
    // Both attempts look like a network failure to the page, though the second was carried out.
    await call.abort()
  })
  const top = page.locator('.page.top')

  await goTo('#/packSub/applyPopularize/index')
  await top.getByText('申请尚未送达').waitFor()
  await top.getByRole('button', { name: '重新提交' }).tap()
  await top.getByText('待审核').waitFor()
  // The interception outlives the reload, so a third application would show up in `calls`.
  await page.reload()
  await top.getByText('待审核').waitFor()
  expect(calls).toEqual([7001, 7001])
  expect(records.standings['M10001/promoter']?.state).toBe('review')
})

it('gives money to a member, and leads to the records when the answer gets lost', async () => {
  const { page, route, records } = await openApp({
    member: 'M10001',
    path: '#/packSub/donate/index?type=balance',
  })
  const top = page.locator('.page.top')
  // A full-width digit and a unit are typed on purpose: "1２.5元" has to arrive in the records as
  // 12.5.
  await top.getByLabel('转赠金额').fill('1２.5元')
  await top.getByText('请选择赠予人').tap()
  await page.getByPlaceholder('请输入查询内容').fill('周')
  await page.keyboard.press('Enter')
  await page.getByRole('button', { name: '选择', exact: true }).tap()

  await page.route('**/transfer/transfer', async call => {
    // `fetch` lets the service carry out the transfer, and `abort` then keeps the answer from the
    // page.
    await call.fetch()
    await call.abort()
  })
  await top.getByRole('button', { name: '立即转赠' }).tap()
  await page.getByText('确定转赠').tap()
  await page.getByText('没有收到转赠结果').waitFor()
  await top.getByLabel('转赠金额').waitFor()
  await page.getByRole('alertdialog').getByText('转赠记录', { exact: true }).tap()
  await expect.poll(route).toContain('packSub/donateList/index')
  await top.getByText('转赠人:周掌柜').first().waitFor()
  expect(records.transfers.M10001?.[0]?.amount).toBe(12.5)
})
