import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import type { Page } from 'playwright-core'
import QRCode from 'qrcode'
import { expect, it } from 'vitest'
import { prepareZXingModule, writeBarcode } from 'zxing-wasm/writer'
import { openApp } from './support'

async function openServices(options: Parameters<typeof openApp>[0] = {}) {
  const app = await openApp({ path: '#/dev/services/index', ...options })
  const top = app.page.locator('.page.top')
  const tap = (text: string) => app.page.getByRole('button', { name: text, exact: true }).tap()
  const answer = () => top.locator('[data-test=answer]').innerText()
  return { ...app, top, tap, answer }
}

/** A camera that looks at this picture. Answers whether it is still running. */
async function aimCamera(page: Page, picture: string) {
  await page.evaluate(async source => {
    const image = new Image()
    image.src = source
    await image.decode()
    const canvas = document.createElement('canvas')
    Object.assign(canvas, { width: 1280, height: 720 })
    const context = canvas.getContext('2d') as CanvasRenderingContext2D
    const draw = () => {
      context.fillStyle = '#fff'
      context.fillRect(0, 0, 1280, 720)
      context.drawImage(image, 440, 160, 400, 400)
    }
    setInterval(draw, 50)
    const stream = canvas.captureStream()
    Object.assign(window, { camera: stream.getVideoTracks()[0] })
    navigator.mediaDevices.getUserMedia = async () => stream
  }, picture)
  return () => page.evaluate(() => (window as unknown as { camera: MediaStreamTrack }).camera.readyState === 'live')
}

async function barCode(text: string) {
  const file = createRequire(import.meta.url).resolve('zxing-wasm/writer/zxing_writer.wasm')
  prepareZXingModule({ overrides: { wasmBinary: readFileSync(file).buffer as ArrayBuffer } })
  const { svg } = await writeBarcode(text, { format: 'Code128' })
  return `data:image/svg+xml,${encodeURIComponent(svg)}`
}

it.each([
  ['a QR code', 'type=blind-box&storeId=5&name=3栋#2 100%', QRCode.toDataURL],
  ['a bar code', 'TV-2024 0098', barCode],
])('answers the text of %s unchanged and frees the camera', async (_, text, draw) => {
  const { page, tap, answer } = await openServices()
  const isLive = await aimCamera(page, await draw(text))

  await tap('扫码')

  await expect.poll(answer).toBe(JSON.stringify(text))
  expect(await isLive()).toBe(false)
  expect(await page.locator('.scanner').count()).toBe(0)
})

it('frees the camera when the member steps back, and gives the page back to them', async () => {
  const { page, tap, answer, route } = await openServices()
  const isLive = await aimCamera(page, 'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg"/>')
  await tap('扫码')
  await page.getByText('放入框内').waitFor()
  expect(await page.locator('.pages').getAttribute('inert')).not.toBeNull()

  await page.goBack()

  await expect.poll(isLive).toBe(false)
  expect(await route()).toBe('dev/services/index')
  await tap('网络')
  await expect.poll(answer).not.toBe('—')
})

it('opens one dialog for two taps, and none for a member who has gone on before its code arrived', async () => {
  const { page, top, tap, route } = await openServices({ path: '#/dev/runtime/index' })
  await top.getByText('提示与服务').tap()
  await page.route(/\/(scanner|places)-/, async call => {
    await new Promise(resolve => setTimeout(resolve, 500))
    await call.continue()
  })
  await page.getByRole('button', { name: '扫码', exact: true }).dblclick()
  await page.getByText('无法使用相机').waitFor()
  expect(await page.locator('.scanner').count()).toBe(1)
  await tap('关闭')

  await tap('地图')
  await page.goBack()
  await page.waitForTimeout(1000)
  expect(await route()).toBe('dev/runtime/index')
  expect(await page.getByText('人民广场店').count()).toBe(0)
})

it('reads a photograph where there is no camera', async () => {
  const { page, tap, answer } = await openServices()
  await page.evaluate(() => Object.defineProperty(navigator, 'mediaDevices', { value: undefined }))
  await tap('扫码')

  for (const [text, reply] of [
    ['', '没有找到'],
    ['S5', ''],
  ]) {
    const chooser = page.waitForEvent('filechooser')
    await tap('选择照片')
    const buffer = text ? await QRCode.toBuffer(text) : await page.screenshot()
    await (await chooser).setFiles({ name: 'code.png', mimeType: 'image/png', buffer })
    if (reply) await page.getByText(reply).waitFor()
  }

  await expect.poll(answer).toBe('"S5"')
})

it('answers the place under the pin, by the name that the member gives it', async () => {
  const { page, tap, answer, drag } = await openServices({
    services: { getLocation: async () => ({ latitude: 31.2304, longitude: 121.4737 }) },
  })
  await tap('选位置')
  const nearest = page.getByRole('button', { name: /^人民大道/ })
  await expect.poll(() => nearest.innerText()).toContain('人民大道230号')

  await drag({ x: 180, y: 300 }, { y: -150 })
  await expect.poll(() => nearest.innerText()).not.toContain('人民大道230号')
  await page.getByLabel('位置名称').fill('东门')
  await tap('确定')

  const place = JSON.parse(await answer())
  expect(place).toMatchObject({ name: '东门', address: '上海市黄浦区南京东路街道' })
  expect(place.latitude).toBeLessThan(31.2304)
  expect(place.latitude).toBeGreaterThan(31.22)
  expect(place.longitude).toBeCloseTo(121.4737, 3)
})

it('shows a place on the map and goes back to the page', async () => {
  const { page, tap, route } = await openServices()
  await tap('地图')
  await page.getByText('人民广场店').waitFor()

  await tap('返回')

  await page.getByText('人民广场店').waitFor({ state: 'detached' })
  expect(await route()).toBe('dev/services/index')
})

it('goes round the pictures of a preview; a tap closes it, on a broken one too', async () => {
  const { page, top, tap, drag } = await openServices()
  await tap('看图')
  await page.getByText('2 / 3').waitFor()

  for (const [x, by, count] of [
    [300, -220, '3 / 3'],
    [300, -220, '1 / 3'],
    [80, 220, '3 / 3'],
  ] as const) {
    await drag({ x, y: 400 }, { x: by })
    await page.getByText(count).waitFor()
  }
  expect((await page.getByText('图片加载失败').boundingBox())?.x).toBeGreaterThan(0)
  await page.touchscreen.tap(180, 400)
  await expect.poll(() => page.locator('.preview').count()).toBe(0)

  await top.getByText('看图').dblclick()
  await page.waitForTimeout(700)
  expect(await page.getByText('2 / 3').isVisible(), 'after a double tap in the page').toBe(true)
})

it('zooms a picture by a double tap', async () => {
  const { page, tap } = await openServices()
  await tap('看图')
  const width = async () => (await page.locator('.pswp__item[aria-hidden=false] img').boundingBox())?.width ?? 0
  await expect.poll(width).toBe(375)

  await page.touchscreen.tap(180, 400)
  await page.touchscreen.tap(180, 400)

  await expect.poll(width).toBeGreaterThan(500)
})
