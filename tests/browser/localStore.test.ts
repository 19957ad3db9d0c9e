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

  await page.keyboard.press('Escape')
  await press('选好了 (1)')
  await press('提交订单')
  await top.getByText('余额支付').tap()
  await press('确定支付')
  await top.getByText('支付成功').first().waitFor()
  expect(records.orders.M10001?.[0]).toMatchObject({ programme: 'store', store_name: '拾光咖啡武林店', payAmount: 90 })
  expect(records.storeCarts.M10001).toEqual([])
  expect(await route()).toContain('packOrder')
})
