import { expect, it } from 'vitest'
import { openApp, type Point } from './support'

declare global {
  interface Window {
    placesInFront: typeof placesInFront
  }
}

/** What is seen of the slides, by their places. */
function placesInFront(carousel: Element) {
  const view = carousel.getBoundingClientRect()
  return [...carousel.querySelectorAll('.row > *')].flatMap((slide, place) => {
    const { left, right, top, bottom } = slide.getBoundingClientRect()
    const isSeen = left < view.right - 1 && right > view.left + 1 && top < view.bottom - 1 && bottom > view.top + 1
    return isSeen ? [place] : []
  })
}

async function openCarousels() {
  const app = await openApp({ path: '#/dev/carousel/index' })
  const top = app.page.locator('.page.top')
  const carousel = (name: string) => top.locator(`[data-test=${name}]`)
  const middle = async (name: string): Promise<Point> => {
    const { x, y, width, height } = (await carousel(name).boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 }
    return { x: x + width / 2, y: y + height / 2 }
  }
  const inFront = (name: string) => carousel(name).evaluate(placesInFront)
  /**
   * Answers how the slides have stood since, oldest first, `count` of them in view. The page keeps it, because a busy test
   * would look away too long.
   */
  async function follow(name: string, count: number) {
    await app.page.evaluate(`window.placesInFront = ${placesInFront}`)
    const stands = await carousel(name).evaluateHandle((root, count) => {
      const stands: string[] = []
      const look = () => {
        const places = window.placesInFront(root)
        if (places.length === count && String(places) !== stands.at(-1)) stands.push(String(places))
        requestAnimationFrame(look)
      }
      look()
      return stands
    }, count)
    return () => stands.jsonValue()
  }
  const tap = (text: string) => top.getByRole('button', { name: text, exact: true }).tap()
  return { ...app, top, middle, inFront, follow, tap, log: () => top.locator('[data-test=log]').innerText() }
}

it('follows finger, mouse and code, and takes no drag for a tap', async () => {
  const { page, drag, middle, inFront, tap, log } = await openCarousels()
  expect(await inFront('wide')).toEqual([2])
  // The script that moves the slides arrives after they are drawn.
  await page.waitForLoadState('networkidle')
  const at = await middle('wide')

  // Over more than half a slide, so that it turns however slowly the finger came.
  await drag({ ...at, x: at.x + 110 }, { x: -220 })
  await expect.poll(() => inFront('wide')).toEqual([3])
  await expect.poll(log).toBe('change 3 settled 3')
  await page.touchscreen.tap(at.x, at.y)
  await expect.poll(log).toMatch(/tap 3$/)

  await tap('第一张')
  await expect.poll(log).toMatch(/change 0 settled 0$/)
  await page.mouse.move(at.x - 110, at.y)
  await page.mouse.down()
  await page.mouse.move(at.x + 110, at.y, { steps: 10 })
  await page.mouse.up()
  await expect.poll(log).toMatch(/settled 0 change 4 settled 4$/)
  expect(await inFront('wide')).toEqual([4])
})

it('turns two slides for ever, but not while another page covers them', async () => {
  const { page, follow, tap } = await openCarousels()
  const turns = await follow('two', 1)
  await expect.poll(async () => (await turns()).length).toBeGreaterThan(3)

  await tap('打开另一页')
  const place = () => page.locator('[data-test=two] .row').evaluate(row => row.style.transform)
  await page.waitForTimeout(1000)
  const rest = await place()
  await page.waitForTimeout(1500)
  expect(await place()).toBe(rest)

  await page.goBack()
  const furtherTurns = await follow('two', 1)
  await expect.poll(async () => (await furtherTurns()).length).toBeGreaterThan(2)
})

it('turns rows that come late, and stands still with one', async () => {
  const { inFront, follow, tap, drag, middle } = await openCarousels()
  const turns = await follow('rows', 3)

  await tap('数据到了')
  await expect.poll(async () => (await turns()).slice(0, 4)).toEqual(['0,1,2', '1,2,3', '2,3,4', '0,3,4'])

  await tap('只剩一行')
  await expect.poll(() => inFront('rows')).toEqual([0])
  await drag(await middle('rows'), { y: -60 })
  expect(await inFront('rows')).toEqual([0])
})
