import { expect, it } from 'vitest'
import { boxes, link } from '../../demo/templates/box'
import { type Box, cube, imageLink, imageNav, imageNavBox, search } from '../../demo/templates/boxes'
import { openApp } from './support'

const picture = '/media/photo/peach.mint.front.svg'

async function openDesign(...records: Box[]) {
  const page = boxes([['PageBase', {}]])
  const app = await openApp({
    path: '#/packSource/microPage/index?id=showcase',
    records: { designs: { '10/showcase': { page, view: boxes(records) } } },
  })
  return { ...app, view: app.page.locator('.DesignArenaBox-view') }
}

it('lays the cells of a cube out in whole units, their gap apart and flush with its edges', async () => {
  const [name, config] = cube('l1r3', [
    { at: [0, 0, 1, 3], img: picture, url: '' },
    // Some designs keep their numbers as text.
    { at: ['2', '0', '3', '1'] as never, img: '', url: '' },
    { at: [2, 2, 3, 3], img: picture, url: '' },
  ])
  const { view } = await openDesign([name, config])
  await view.locator('.cell').first().waitFor()

  const cells = await view.locator('.cell').evaluateAll(found =>
    found.map(cell => {
      const { left, top, right, bottom } = cell.getBoundingClientRect()
      return [left, top, right, bottom].map(Math.round)
    }),
  )

  // 12px at the sides, 10px above, 8px between: a square of 351px.
  expect(cells).toEqual([
    [12, 10, 184, 361],
    [192, 10, 363, 182],
    [192, 190, 363, 361],
  ])
})

it('opens the later of two hot spots that overlap, and nothing on a picture without links', async () => {
  const spot = (left: number, path: Parameters<typeof link>[0]) => ({
    dragResizeVal: { left, top: 0, width: 200, height: 100 },
    linkPath: link(path, ''),
  })
  const { page, view, route } = await openDesign(
    imageLink([
      // What is left where a picture was taken out.
      null as never,
      {
        imgUrl: picture,
        pattern: 2,
        hotspotArr: [spot(0, '/pages/mine/index'), spot(100, '/pages/classify/index')],
      },
      { imgUrl: picture, pattern: 0, linkPath: link('/pages/mine/index', '') },
    ]),
  )
  await view.locator('.picture').first().waitFor()
  const { x, y } = (await view.locator('.picture').first().boundingBox()) ?? { x: 0, y: 0 }

  await view.locator('.picture').nth(1).tap()
  expect(await route()).toBe('packSource/microPage/index?id=showcase')
  await page.touchscreen.tap(x + 150, y + 50)
  await expect.poll(route).toBe('pages/classify/index')
})

it('turns the pages of both navigation boxes, each as high as its rows', async () => {
  const entries = Array.from({ length: 9 }, (_, place) => ({
    img: picture,
    title: `入口${place + 1}`,
    describe: '说明',
  }))
  const grid = { colNum: 4, rowNum: 2 }
  const { view, drag, page } = await openDesign(
    imageNav(entries, {
      ...grid,
      imgSize: 40,
      isDescribe: true,
      itemMarginTop: 5,
      itemMarginBottom: 5,
      boxMarginTop: 0,
      boxPaddingBottom: 0,
    }),
    imageNavBox(entries, grid),
  )
  const carousels = view.locator('.carousel')
  await page.waitForLoadState('networkidle')

  // 50rpx for the dots and two rows of 20 + 120 + 60 + 40: 530rpx.
  const flat = await carousels.nth(0).boundingBox()
  expect(flat?.height).toBeCloseTo(265, 0)

  const marks = () =>
    view.locator('.marks i').evaluateAll(all => all.map(mark => getComputedStyle(mark).backgroundColor))
  const before = await marks()
  const { x = 0, y = 0, height = 0 } = (await carousels.nth(1).boundingBox()) ?? {}
  await drag({ x: x + 250, y: y + height / 2 }, { x: -180 })
  await expect.poll(marks).toEqual(before.toReversed())
  expect(new Set(before).size).toBe(2)
})

it('shows the page that the member comes back to', async () => {
  const entry = { img: picture, title: '登录', linkPath: link('/packSub/login/index', '') }
  const design = { page: boxes([['PageBase', {}]]), view: boxes([imageNav([entry])]) }
  const { page, route } = await openApp({ records: { designs: { '1/default': design } } })
  const found = page.getByText('登录')
  await found.waitFor()
  await page.waitForTimeout(500)
  const { x, y } = (await found.boundingBox()) ?? { x: 0, y: 0 }

  // Nobody looks into the page meanwhile: that alone would make the browser draw it.
  for (let times = 0; times < 3; times++) {
    await page.touchscreen.tap(x + 5, y + 5)
    await page.waitForTimeout(600)
    await page.evaluate(() => void setTimeout(() => history.back()))
    await page.waitForTimeout(600)
  }

  expect(await route()).toBe('pages/home/index')
  expect(await found.isVisible()).toBe(true)
})

it('brings the boxes that the network kept back once it is there again, and leaves the page where it is', async () => {
  const rows = Array.from({ length: 8 }, () => cube('x2y1', [{ at: [0, 0, 1, 0], img: picture, url: '' }]))
  const design = (...records: Box[]) => ({ page: boxes([['PageBase', {}]]), view: boxes(records) })
  const { page, errors, goTo } = await openApp({
    records: { designs: { '1/default': design(...rows), '10/late': design(search('迟到'), ...rows, search('迟到')) } },
  })
  await page.locator('.cube').nth(7).waitFor()
  // The template is the last thing to arrive.
  await page.route('**/10/late.json*', async call => {
    const answer = await call.fetch()
    await page.context().setOffline(true)
    await call.fulfill({ response: answer })
  })
  await goTo('#/packSource/microPage/index?id=late')
  const top = page.locator('.page.top[data-route="packSource/microPage/index"]')
  const row = top.locator('.cube').nth(2)
  await top.locator('.cube').nth(7).waitFor()
  await top.evaluate(element => element.scrollTo(0, 300))
  const place = async () => Math.round((await row.boundingBox())?.y ?? 0)
  const before = await place()

  await page.context().setOffline(false)
  await expect.poll(() => top.getByText('迟到').count()).toBe(2)

  expect(await place()).toBe(before)
  expect(errors.splice(0).filter(error => !error.includes('VSearchBox'))).toEqual([])
})

it('has a way on where a design could not be fetched, and where there is none', async () => {
  const design = { page: boxes([['PageBase', {}]]), view: boxes([search('微页面')]) }
  const { page, goTo, route } = await openApp({
    path: '#/pages/mine/index',
    records: { designs: { '3/default': null, '10/late': design, '10/none': null } },
  })
  const top = page.locator('.page.top')
  await top.getByText('请前往后台管理进行装修').waitFor()
  await top.getByRole('button', { name: '分类' }).tap()
  await expect.poll(route).toBe('pages/classify/index')

  await page.route('**/10/*.json*', call => call.abort())
  await goTo('#/packSource/microPage/index?id=late')
  const again = top.getByRole('button', { name: '重新加载' })
  await again.waitFor()
  await page.unroute('**/10/*.json*')
  await again.tap()
  await top.getByText('微页面').waitFor()

  await goTo('#/packSource/microPage/index?id=none')
  // The button lies where the last one was tapped: at once it would pass for a second tap.
  await page.waitForTimeout(300)
  await top.getByRole('button', { name: '返回首页' }).tap()
  await expect.poll(route).toBe('pages/home/index')
})
