import { expect, it } from 'vitest'
import { openApp } from './support'

type Row = Record<string, unknown>

/** Opens a list whose service answers a thousand rows at once: its own ones over and over, named by `name`. */
async function openLongList(path: string, service: string, name: (text: string) => Row) {
  const app = await openApp({ member: 'M10001', path: '#/dev/runtime/index' })
  const { page, goTo } = app
  await page.route(`**/${service}*`, async call => {
    const answer = await (await call.fetch()).json()
    const own: Row[] = answer.data.list
    answer.data.list = Array.from({ length: 1000 }, (_, at) => ({ ...own[at % own.length], ...name(`第${at + 1}行`) }))
    await call.fulfill({ json: answer })
  })
  // Some browsers don't make up for what changes above the screen.
  await page.addStyleTag({ content: '* { overflow-anchor: none !important }' })
  await goTo(path)
  const top = page.locator('.page.top')
  const rows = top.getByText(/第\d+行/)
  await rows.first().waitFor()

  /** Scrolls on step by step; answers by how many px a row in view has ever moved otherwise than the page. */
  const scroll = (step: number, steps: number) =>
    top.evaluate(
      async (list, [step = 0, steps = 0]) => {
        const frame = () => new Promise(done => requestAnimationFrame(() => setTimeout(done)))
        let worst = 0
        for (let left = steps; left; left -= 1) {
          const at = (y: number) => document.elementFromPoint(100, y)?.closest('[data-stretch] > *')
          const row = (at(400) ?? at(424)) as Element
          const before = row.getBoundingClientRect().top
          list.scrollTop += step
          await frame()
          await frame()
          const moved = row.getBoundingClientRect().top - before
          worst = Math.max(worst, Math.abs(moved + step))
        }
        return worst
      },
      [step, steps],
    )
  return { ...app, top, rows, scroll }
}

const orders = [
  '#/packOrder/mergeList/index',
  'order/list',
  (text: string) => ({ orderFlow: { stateDesc: text } }),
] as const

it.each([
  ['cards', ...orders],
  ['cells of a group', '#/packAssets/balance/index', 'listMemberMoney', (text: string) => ({ tradeTypeName: text })],
] as const)('draws of a thousand %s those near, and none of them jumps', async (_, path, service, name) => {
  const { top, rows, scroll } = await openLongList(path, service, name)

  const first = top.getByText('第1行', { exact: true })

  expect(await scroll(350, 60)).toBeLessThan(1)
  expect(await rows.count()).toBeLessThan(200)
  expect(await first.count()).toBe(0)

  expect(await scroll(-350, 59)).toBeLessThan(1)
  await first.waitFor()
  expect(await rows.count()).toBeLessThan(200)
})

it('stands still after a far jump, and on the way up from there', async () => {
  const { page, top, scroll } = await openLongList(...orders)
  await top.evaluate(list => {
    list.scrollTop = 60_000
  })
  // The rows there are drawn one a frame.
  await page.waitForFunction(() =>
    [400, 424].some(y => document.elementFromPoint(100, y)?.closest('[data-stretch] > *')),
  )

  expect(await scroll(0, 20)).toBeLessThan(1)
  expect(await scroll(-350, 40)).toBeLessThan(1)
})

it('comes back to the row that was opened, which the keys go on from however far the list is scrolled', async () => {
  const { page, top, route, scroll } = await openLongList(...orders)
  await scroll(350, 40)
  const card = top.getByRole('link').filter({ hasText: '第50行' })
  await card.scrollIntoViewIfNeeded()
  const before = await card.boundingBox()
  await card.tap()
  await expect.poll(route).toContain('packOrder/shop/info/index')

  await page.goBack()
  await expect.poll(route).toBe('packOrder/mergeList/index')
  await expect.poll(() => card.boundingBox()).toEqual(before)

  await scroll(350, 40)
  expect(await card.evaluate(element => element === document.activeElement)).toBe(true)
})
