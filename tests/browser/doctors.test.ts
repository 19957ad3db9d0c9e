import { expect, it } from 'vitest'
import { handsOn, openApp } from './support'

it('lets a member consult a doctor, who writes the order off by its code', async () => {
  const patient = await openApp({ member: 'M10002', path: '#/plugins/doctor-store/home/index' })
  const { top, press } = handsOn(patient.page)
  await press('确定')
  await top.getByText('营养科').tap()
  await top.getByText('林小满').tap()
  await top.getByRole('radio', { name: /电话咨询/ }).tap()
  expect(await top.getByRole('button', { name: '请先阅读并同意服务协议' }).isDisabled()).toBe(true)
  await top.getByRole('checkbox').tap()
  await press('确定')
  await expect.poll(patient.route).toMatch(/doctor-store.*id=7102.*doctorId=1/)
  await press('立即购买')
  await patient.page.getByRole('dialog').getByRole('button', { name: '立即购买' }).tap()
  await press('提交订单')
  await top.getByText('余额支付').tap()
  await press('确定支付')
  await top.getByText('支付成功').first().waitFor()
  const [order] = patient.records.orders.M10002 ?? []
  const orderNo = String(order?.orderNo)
  await patient.goTo(`#/packOrder/doctorStore/info/index?orderNo=${orderNo}`)
  await press('查看核销码')
  const code = await patient.page.getByText(/^HX\d+$/).textContent()

  const doctor = await openApp({ member: 'M10001', beside: patient, path: '#/plugins/doctor-store/doctor-entry/index' })
  const own = handsOn(doctor.page)
  await own.top.getByText('在线', { exact: true }).waitFor()
  await own.press('切换状态')
  await own.top.getByText('离线', { exact: true }).waitFor()
  await own.top.getByPlaceholder('请输入订单号').fill(orderNo)
  await own.press('查询')
  await own.top.getByText('核销', { exact: true }).tap()
  await own.top
    .getByText(String(order?.createdTimeStr?.slice(11)))
    .first()
    .waitFor()
  await own.press('确认核销')
  const popup = doctor.page.getByRole('dialog', { name: '确认核销码' })
  await popup.getByRole('button', { name: '确认核销' }).tap()
  await doctor.page.getByText('核销码不能为空').waitFor()
  await popup.getByPlaceholder('请输入核销码').fill('HX1')
  await popup.getByRole('button', { name: '确认核销' }).tap()
  await doctor.page.getByText('核销失败：核销码不正确').waitFor()
  await popup.waitFor({ state: 'hidden' })

  // The answer is lost on its way: the order itself tells that it was written off.
  await own.press('确认核销')
  await popup.getByPlaceholder('请输入核销码').fill(String(code))
  await doctor.page.route('**/doctor/verify', async call => {
    await call.fetch()
    await call.abort()
  })
  await popup.getByRole('button', { name: '确认核销' }).tap()
  await doctor.page.getByText('核销成功').waitFor()
  await doctor.page.goBack()
  await own.top.getByRole('img', { name: '已核销' }).waitFor()
  expect(order?.orderFlow.stateDesc).toBe('待评价')

  // The code goes with the goods, and the order behind it has moved on.
  await patient.page.getByRole('dialog', { name: '核销码' }).getByRole('button', { name: '关闭' }).tap()
  await top.getByText('待评价').waitFor()
})

it('files a doctor’s application once its papers have arrived', async () => {
  const { page, records, route } = await openApp({
    member: 'M10002',
    path: '#/plugins/doctor-store/doctor-entry/index',
    services: {
      chooseLocation: async () => ({ name: '湖滨北路61号', address: '杭州市', latitude: 30.27, longitude: 120.15 }),
    },
  })
  const { top, press, fill } = handsOn(page)
  const add = async (button: RegExp | string) => {
    const chooser = page.waitForEvent('filechooser')
    await press(button)
    await (await chooser).setFiles({
      name: 'paper.svg',
      mimeType: 'image/svg+xml',
      buffer: Buffer.from('<svg xmlns="http://www.w3.org/2000/svg" width="90" height="60"/>'),
    })
  }
  await add(/头像/)
  await press('完成')
  await fill({ 请填写医生姓名: '周掌柜', 请填写医生电话: '13800000001', 请填写医生职称: '营养师' })
  await fill({ 请填写医院名称: '城北诊所', 请填写医院等级: '一级', 请填写详细地址: '2 楼' })
  await fill({ 请填写个人简介: '二十年食养经验，擅长四季汤水与体重管理。' })
  await top.getByLabel('选择科室').selectOption('营养科')
  await top.getByRole('button', { name: '所在地区' }).tap()
  await top.getByText(/浙江省/).waitFor()
  await add('添加医生执业证')
  await top.getByRole('button', { name: /^医生执业证1，上传成功/ }).waitFor()
  await page.route('**/member/file/upload?*', call => call.abort(), { times: 1 })
  await add('添加医生二维码')
  await top.getByRole('button', { name: /^医生二维码1，上传失败/ }).waitFor()
  await press('提交申请')
  await page.getByText('医生二维码上传失败,请删除失败图片后换一张试试！').first().waitFor()
  expect(records.standings['M10002/doctor-store']).toBeUndefined()

  await press(/^医生二维码1，上传失败/)
  await top.getByRole('button', { name: /^医生二维码1，上传成功/ }).waitFor()
  await press('提交申请')
  await page.getByText('申请提交成功').waitFor()
  await page.getByRole('button', { name: '确定', exact: true }).tap()
  await top.getByText('资料办理中，请耐心等待').waitFor()
  const standing = records.standings['M10002/doctor-store']
  expect(standing?.asked).toMatchObject({ department_id: 2, address: '湖滨北路61号2 楼', lat: 30.27 })

  if (standing) standing.since -= 60_000
  await press('刷新一下')
  await expect.poll(route).toContain('order-management')
  await page.goBack()
  await top.getByText('资料审核完成！').waitFor()
})
