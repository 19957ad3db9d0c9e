import { expect, it } from 'vitest'
import { rowAt } from '../../demo/rows'
import { openApp } from './support'

/** A picture of that many px, made in the page, as a file for a chooser. */
const aPicture = (name: string, width: number, height: number) => ({
  name,
  mimeType: 'image/svg+xml',
  buffer: Buffer.from(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><rect width="100%" height="100%" fill="teal"/></svg>`,
  ),
})

it('takes a member through a form of the tenant’s, with a picture that first fails to arrive', async () => {
  const { page, records, errors, route } = await openApp({ path: '#/dev/runtime/index', member: 'M10001' })
  await page.evaluate(() => {
    location.hash = '#/packSource/customForm/index?id=apply'
  })
  const top = page.locator('.page.top')
  const submit = top.getByRole('button', { name: '提交申请' })
  await submit.tap()
  await top.getByText('姓名为必填项！').waitFor()

  await top.getByLabel('姓名').fill('周小满')
  await top.getByLabel('联系电话').fill('+86 138-0000-0000')
  await top.getByLabel('身份证号').fill('11010119900307001x')
  await top.getByRole('button', { name: '所在地区' }).tap()
  for (const name of ['浙江省', '杭州市', '拱墅区']) await top.getByRole('option', { name, exact: true }).tap()
  await top.getByLabel('从事行业').selectOption('餐饮')
  await top.getByRole('radio', { name: '20 小时以上' }).tap()
  await top.getByRole('checkbox', { name: '请阅读并同意服务协议' }).tap()

  const isUpload = '**/member/file/upload?*'
  await page.route(isUpload, call => call.abort())
  const chooser = page.waitForEvent('filechooser')
  await top.getByRole('button', { name: '添加资质图片' }).tap()
  await (await chooser).setFiles([aPicture('licence.svg', 300, 200)])
  await top.getByText('上传失败', { exact: true }).waitFor()
  await submit.tap()
  await page.getByText('资质图片上传失败,请删除失败图片后换一张试试！').first().waitFor()
  expect(records.submissions).toEqual([])

  await page.unroute(isUpload)
  // The login lapses: what was filled in stands there after another one.
  await page.route(isUpload, call => call.fulfill({ json: { code: '401' } }), { times: 1 })
  const again = top.getByRole('button', { name: /重试/ })
  await again.tap()
  await expect.poll(route).toBe('packSub/login/index')
  await top.getByPlaceholder('请输入手机号').fill('13800000000')
  await top.getByPlaceholder('请输入密码').fill('123456')
  await top.getByText('阅读并已接受').tap()
  await top.getByRole('button', { name: '登录', exact: true }).tap()
  await again.tap()
  await top.getByText('上传成功', { exact: true }).waitFor()
  await submit.tap()

  await expect.poll(route).toBe('dev/runtime/index')
  const answers = JSON.parse(rowAt(records.submissions, 0).content)
  expect(answers).toContainEqual({ label: '联系电话', value: '13800000000' })
  expect(answers).toContainEqual({ label: '所在地区', value: '浙江省,杭州市,拱墅区' })
  const [picture] = answers.find(({ label }: { label: string }) => label === '资质图片').value
  expect(records.files.has(new URL(picture).pathname)).toBe(true)
  errors.length = 0
})

it('keeps a signature and a cropped picture in full sharpness', async () => {
  const { page, drag } = await openApp({ path: '#/dev/form/index', member: 'M10001' })
  const top = page.locator('.page.top')
  await top.getByRole('button', { name: /^简笔画/ }).tap()
  const canvas = top.locator('canvas')
  // A trial waits until the sheet has come to rest.
  await canvas.click({ trial: true })
  const place = await canvas.boundingBox()
  if (!place) throw new Error('nothing to write on')
  await drag({ x: place.x + 40, y: place.y + 40 }, { x: 200, y: 100 })
  // Right after a stroke a browser may keep a tap for itself.
  await top.getByRole('button', { name: '完成签字' }).tap()
  const signature = top.getByAltText('已签名')
  const width = () => signature.evaluate((image: HTMLImageElement) => image.naturalWidth)
  await expect.poll(width).toBeGreaterThanOrEqual(3 * Math.floor(place.width))

  const chooser = page.waitForEvent('filechooser')
  await top.getByRole('button', { name: /^头像/ }).tap()
  await (await chooser).setFiles([aPicture('face.svg', 1600, 1200)])
  await top.locator('.cropper-crop-box').waitFor()
  await drag({ x: 180, y: 400 }, { x: 30 })
  await top.getByRole('button', { name: '完成' }).tap()
  const face = top.getByRole('button', { name: /^头像/ }).locator('img')
  // Nearly all of the shorter side lies under the frame.
  const height = () => face.evaluate((image: HTMLImageElement) => image.naturalHeight)
  await expect.poll(height).toBeGreaterThan(1100)
  expect(await face.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBe(await height())
})
