import { expect, it } from 'vitest'
import { scan } from './codes'
import { openApp } from './support'

async function draw(name: string) {
  const { page, url } = await openApp({ path: '#/dev/drawing/index' })
  await page.getByRole('button', { name }).tap()
  const picture = page.locator('[data-test=picture]')
  await picture.evaluate((image: HTMLImageElement) => image.decode())
  return { picture, url }
}

it('draws a QR code that reads back as the whole text, 500 px wide', async () => {
  const { picture, url } = await draw('二维码')

  expect(await scan(picture)).toBe(`${url}/#/pages/home/index?from=海报`)
  expect(await picture.evaluate((image: HTMLImageElement) => [image.naturalWidth, image.naturalHeight])).toEqual([
    500, 500,
  ])
})

it('draws a goods poster with its panel, its rounded picture, its text and a readable code', async () => {
  const { picture, url } = await draw('商品海报')

  const colours = await picture.evaluate((image: HTMLImageElement) => {
    const pen = new OffscreenCanvas(image.naturalWidth, image.naturalHeight).getContext('2d')
    if (!pen) throw new Error('no canvas')
    pen.drawImage(image, 0, 0)
    const at = (x: number, y: number) => pen.getImageData(x, y, 1, 1).data.slice(0, 3).join()
    const name = pen.getImageData(64, 900, 622, 44).data
    return {
      size: [image.naturalWidth, image.naturalHeight],
      ground: at(4, 4),
      besidePanelCorner: at(34, 34),
      panel: at(375, 40),
      besidePictureCorner: at(65, 165),
      isPictureDrawn: at(375, 500) !== at(375, 40),
      isNameWritten: name.some((value, index) => index % 4 === 0 && value < 80),
    }
  })

  expect(colours).toEqual({
    size: [750, 1264],
    ground: '255,233,225',
    besidePanelCorner: '255,233,225',
    panel: '255,255,255',
    besidePictureCorner: '255,255,255',
    isPictureDrawn: true,
    isNameWritten: true,
  })
  expect(await scan(picture)).toContain(url)
})
