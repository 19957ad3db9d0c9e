import { expect, it } from 'vitest'
import { handsOn, openApp } from './support'

it('sells a course, opens what was locked, and takes a review of it once', async () => {
  const { page, records, goTo, route } = await openApp({
    member: 'M10002',
    path: '#/plugins/knowledge-payment/course-list/index',
  })
  const { top, press } = handsOn(page)
  await top.getByText('零失败家庭蛋糕课').tap()
  await top.getByRole('tab', { name: '目录' }).tap()
  await top.getByText('5. 六款配方汇总').tap()
  await page.getByText('请先购买').waitFor()
  await top.getByText('3. 戚风不塌的三个关键').tap()
  await expect.poll(route).toMatch(/video-play.*maximumview=3/)
  await page.goBack()

  // The address of a paid chapter opens no more than its row does.
  await goTo('#/plugins/knowledge-payment/course-detail-rich-text/index?id=2&chapterId=205')
  await page.getByText('请先购买').waitFor()
  expect(await page.getByText('低筋面粉').count()).toBe(0)
  await page.getByRole('button', { name: '确定' }).tap()
  await expect.poll(route).not.toContain('rich-text')

  await goTo('#/plugins/knowledge-payment/course-detail/index?id=2')
  await press('课程订阅(￥99.00)')
  await press('提交订单')
  await top.getByText('余额支付').tap()
  await press('确定支付')
  await top.getByText('支付成功').first().waitFor()
  const [order] = records.orders.M10002 ?? []
  expect(order).toMatchObject({ extendInfo: '{"appCode":"knowledge-payment","id":"2"}', deliveryType: 1 })

  await goTo(`#/packOrder/shop/info/index?orderNo=${order?.orderNo}`)
  await top.getByText('零失败家庭蛋糕课').tap()
  await top.getByRole('button', { name: '以订阅' }).waitFor()
  await top.getByRole('tab', { name: '目录' }).tap()
  await top.getByText('5. 六款配方汇总').tap()
  await top.getByText('低筋面粉').waitFor()
  await page.goBack()
  await page.goBack()

  await press('去评价')
  await top.getByRole('slider').press('ArrowLeft')
  await top.getByPlaceholder('发表你的感想').fill('跟着做，第一次就成功了')
  // The order has the comment, the course not yet: another try sends only what is missing.
  await page.route('**/evaluate-add', call => call.fulfill({ json: { code: '400', message: '稍后再试' } }), {
    times: 1,
  })
  await press('提交评价')
  await page.getByText('稍后再试').waitFor()
  await press('提交评价')
  await page.getByText('提交成功').waitFor()
  expect(records.courses[1]?.evaluate[0]).toMatchObject({ score: 4, content: '跟着做，第一次就成功了' })
})
