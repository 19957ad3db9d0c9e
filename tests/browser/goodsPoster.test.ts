import { expect, it } from 'vitest'
import { handsOn, openApp } from './support'

const picture = (width: number, height: number) => ({
  name: 'goods.svg',
  mimeType: 'image/svg+xml',
  buffer: Buffer.from(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><path fill="#f00" d="M0 0h9999v9999H0z"/></svg>`,
  ),
})

it('makes a goods poster of pieces that stay where they were put, and within it', async () => {
  const { page, goTo, drag } = await openApp({
    member: 'M10002',
    services: {
      async saveToAlbum(address: string) {
        document.documentElement.dataset.saved = address
      },
    },
  })
  const { top, press } = handsOn(page)
  const chooseBackground = async (button: RegExp, width: number, height: number) => {
    const choice = page.waitForEvent('filechooser')
    await press(button)
    await (await choice).setFiles(picture(width, height))
  }
  const ground = top.getByAltText('底图')
  const label = top.getByRole('button', { name: '今日特价', exact: true })
  /** How far the label ends before the poster's lower right corner, in px. */
  const rest = async () => {
    const [around, own] = [await ground.boundingBox(), await label.boundingBox()]
    if (!around || !own) return []
    return [around.x + around.width - own.x - own.width, around.y + around.height - own.y - own.height].map(Math.round)
  }

  await goTo('#/store-manage/goods-poster/edit/index')
  await chooseBackground(/选择图片/, 600, 800)
  await press(/标签$/)
  await top.getByLabel('文字内容').fill('今日特价')
  await press('确定')
  await top.getByLabel('文字内容').waitFor({ state: 'hidden' })
  const box = await label.boundingBox()
  await drag({ x: (box?.x ?? 0) + 20, y: (box?.y ?? 0) + 10 }, { x: 300, y: 380 })
  await expect.poll(rest).toEqual([0, 0])
  await label.press('ArrowLeft')
  await expect.poll(rest).toEqual([4, 0])

  await chooseBackground(/换底图$/, 800, 400)
  await expect.poll(rest).toEqual([4, 0])
  await label.tap()
  await page.getByText('编辑', { exact: true }).tap()
  await top.getByLabel('文字内容').fill('今日特价，先到先得')
  await press('确定')
  await top.getByText('今日特价，先到先得', { exact: true }).waitFor()

  await press('生成')
  await press('保存到相册')
  await page.locator('.toast').getByText('图片保存成功').waitFor()
  const seen = await page.evaluate(async () => {
    const image = new Image()
    image.src = document.documentElement.dataset.saved ?? ''
    await image.decode()
    const pen = Object.assign(document.createElement('canvas'), {
      width: image.width,
      height: image.height,
    }).getContext('2d')
    pen?.drawImage(image, 0, 0)
    const red = (x: number, y: number) => pen?.getImageData(x, y, 1, 1).data[0]
    return [image.width, image.height, red(5, 5), Number(red(image.width - 40, image.height - 6)) < 100]
  })
  expect(seen).toEqual([750, 375, 255, true])
})
