import { expect, it } from 'vitest'
import { openApp } from './support'

async function openShowcase(name: string) {
  const app = await openApp({ path: `#/dev/${name}/index` })
  const part = (test: string) => app.page.locator(`.page.top [data-test=${test}]`)
  return { ...app, part }
}

it('draws HTML that can neither run, nor ask for a password, nor leave its box', async () => {
  const { page, part, route } = await openShowcase('content')
  const html = part('html')
  await html.getByRole('table').waitFor()

  await html.getByText('盖不住页面').tap()
  expect(await page.title()).not.toBe('脚本')
  expect(await html.locator('input, button, form, [onclick], [onerror]').count()).toBe(0)

  const box = await html.boundingBox()
  const picture = await html.locator('img').first().boundingBox()
  const fixed = await html.getByText('盖不住页面').boundingBox()
  expect(picture?.width).toBe(box?.width)
  expect(fixed?.y).toBe(box?.y)

  await html.getByText('了解更多').tap()
  await expect.poll(route).toBe('packSource/webview/index?url=https://example.com/cotton')
})

it('keeps the mark behind the chosen tab and brings the tab to the middle', async () => {
  const { page, part } = await openShowcase('tabs')
  const strip = part('strip')
  /** How far the middle of the mark, and that of the strip, are from the middle of the tab. */
  const offsets = (tab: string) =>
    strip.evaluate((area, text) => {
      const middle = (element: Element) => {
        const { left, width } = element.getBoundingClientRect()
        return left + width / 2
      }
      const chosen = [...area.querySelectorAll('.tab')].find(element => element.textContent?.trim() === text)
      return [area.querySelector('.pill'), area].map(element =>
        Math.round(Math.abs(middle(element as Element) - middle(chosen as Element))),
      )
    }, tab)

  await strip.getByText('新年快乐').tap()
  await expect.poll(() => offsets('新年快乐')).toEqual([0, 0])
  expect(await part('first').innerText()).toBe('tabsSelectIndex:3')

  await page.setViewportSize({ width: 320, height: 700 })
  await expect.poll(() => offsets('新年快乐')).toEqual([0, 0])
})

it('lights the stars up to the finger, whatever the width of the screen', async () => {
  const { page, part, drag } = await openShowcase('rate')
  await page.setViewportSize({ width: 430, height: 812 })
  const { x, y, width, height } = (await part('rate').boundingBox()) as NonNullable<
    Awaited<ReturnType<ReturnType<typeof part>['boundingBox']>>
  >

  await page.touchscreen.tap(x + width * 0.7, y + height / 2)
  expect(await part('rate').getAttribute('aria-label')).toBe('4 星')
  await drag({ x: x + width * 0.7, y: y + height / 2 }, { x: -width * 0.4 })
  expect(await part('rate').getAttribute('aria-label')).toBe('2 星')
})

it('draws of a long list what is near, and keeps the place while another page covers it', async () => {
  const { page, route } = await openShowcase('longList')
  const top = page.locator('.page.top')
  const card = (number: number) => top.getByText(`${number} 号`, { exact: false }).and(top.locator('.name')).last()
  const scrollTo = (offset: number) => top.evaluate((list, top) => list.scrollTo({ top }), offset)
  const place = () => card(200).evaluate(element => element.getBoundingClientRect().top)
  await card(1).waitFor()
  // Pictures come a screen before their cards.
  const hasPicture = (at: number) =>
    top
      .locator('.card img')
      .nth(at)
      .evaluate((picture: HTMLImageElement) => picture.naturalWidth > 0)
  await expect.poll(() => hasPicture(8)).toBe(true)
  expect(await hasPicture(18)).toBe(false)
  const height = await top.evaluate(list => list.scrollHeight)

  await scrollTo((height * 2) / 3)
  await card(200).waitFor()
  await expect.poll(() => top.locator('.card').count()).toBeLessThan(150)
  const before = await place()
  await top.getByText('说明').tap()
  await expect.poll(route).toBe('dev/runtime/index')
  await page.goBack()
  await expect.poll(place).toBe(before)

  await scrollTo(0)
  await card(1).waitFor()
})
