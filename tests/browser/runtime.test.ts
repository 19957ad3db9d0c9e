import { expect, it } from 'vitest'
import type { App } from 'vue'
import type { Page } from '../../src/runtime/page'
import { openApp } from './support'

const awkward = '3栋#2 100%&a=b'

async function openShowcase(query = '') {
  const app = await openApp({ path: `#/dev/runtime/index${query}` })
  const top = app.page.locator('.page.top')
  const button = (text: string) => top.getByRole('button', { name: text, exact: true })
  const tap = (text: string) => button(text).tap()
  /** Presses what each new page has at the same place, quicker than a finger may. */
  const press = (text: string) => button(text).evaluate((button: HTMLElement) => button.click())
  const read = (name: string) => top.locator(`[data-test=${name}]`).innerText()
  return { ...app, top, tap, press, read }
}

it('keeps a covered page as it was and comes back to it by the browser', async () => {
  const { page, route, tap, top, read } = await openShowcase()
  await top.locator('[data-test=typed]').fill('半句话')

  await tap('再开一页')
  expect(JSON.parse(await read('query'))).toEqual({ from: awkward })
  await page.goBack()

  await expect.poll(() => top.locator('[data-test=typed]').inputValue()).toBe('半句话')
  expect(await read('log')).toBe('load show ready hide show')
  expect(await route()).toBe('dev/runtime/index')
})

it('replaces a page without leaving a step back to it', async () => {
  const { page, route, tap } = await openShowcase()
  await tap('再开一页')
  await tap('替换本页')
  await expect.poll(route).toBe('dev/services/index')

  await page.goBack()

  await expect.poll(route).toBe('dev/runtime/index')
})

it('opens one page for a double tap, though the next one has the same button there', async () => {
  const { page, route, top, read } = await openShowcase()
  await top.getByRole('button', { name: '再开一页', exact: true }).dblclick()
  await expect.poll(() => read('query')).toContain('from')

  await page.goBack()

  await expect.poll(route).toBe('dev/runtime/index')
})

it('counts as left and seen again when the member steps back before the next page’s code is there', async () => {
  const { page, route, tap, read } = await openShowcase()
  await page.route('**/assets/*', () => {})
  await tap('图片列表')
  await expect.poll(route).toBe('dev/longList/index')

  await page.goBack()

  await expect.poll(() => read('log')).toBe('load show ready hide show')
})

it('leaves the way back, and another try, where a page can’t be drawn at all', async () => {
  const { page, route, tap, top, errors } = await openShowcase()
  const code = `export default {
    setup() {
      if (!window.tries) throw new Error(\`odd \${(window.tries = 1)}\`)
      return () => '又好了'
    },
  }`
  await page.route('**/assets/*.js', call => call.fulfill({ contentType: 'text/javascript', body: code }))
  await tap('图片列表')
  await tap('重新加载')
  await top.getByText('又好了').waitFor()
  expect(errors.splice(0)).toEqual([expect.stringContaining('odd')])

  await page.goBack()
  await expect.poll(route).toBe('dev/runtime/index')
})

it('goes forward again over a page that was replaced meanwhile', async () => {
  const { page, route, tap } = await openShowcase()
  await tap('再开一页')
  await tap('图片列表')
  await page.goBack()
  await tap('替换本页')
  await page.goForward()
  await expect.poll(route).toBe('dev/longList/index')

  await page.reload()
  await page.goBack()

  await expect.poll(route).toBe('dev/services/index')
})

it('offers to try again when the start script can’t be fetched, and not before', async () => {
  const { page } = await openShowcase()
  const again = page.getByRole('button', { name: '点击重试' })
  let answer = () => {}
  const asked = new Promise<void>(resolve => {
    answer = resolve
  })
  await page.route('**/assets/index-*.js', async call => {
    await asked
    await call.abort()
  })
  await page.reload({ waitUntil: 'commit' })
  await page.getByText('正在加载').waitFor()
  expect(await again.isVisible()).toBe(false)

  answer()
  await again.waitFor()
  await page.unroute('**/assets/index-*.js')
  await again.tap()

  await page.locator('.page.top').waitFor()
})

it('ends every page on relaunch; the step back from the only one leads home', async () => {
  const { page, route, tap } = await openShowcase()
  await tap('再开一页')
  await tap('重新打开')
  await expect.poll(() => page.locator('.page').count()).toBe(1)
  expect(await route()).toBe('dev/runtime/index')

  await page.goBack()

  await expect.poll(route).toBe('pages/home/index')
})

it('lays home under the first page with a touch, where entries from before it are stepped over', async () => {
  const { page, route, goTo, top } = await openShowcase()
  await page.addInitScript(() => Object.defineProperty(navigator, 'vendor', { value: 'Apple Computer, Inc.' }))
  await page.goto('about:blank')
  await goTo('#/dev/runtime/index')
  const before = await page.evaluate(() => history.length)

  await top.locator('[data-test=typed]').tap()
  expect(await page.evaluate(() => history.length)).toBe(before + 1)
  await page.goBack()

  await expect.poll(route).toBe('pages/home/index')
})

it('keeps one instance of a tab page and ends what was open above', async () => {
  const { page, route, tap } = await openShowcase()
  await tap('切到“我的”')
  await expect.poll(route).toBe('pages/mine/index')

  await expect.poll(() => page.locator('.page[data-route="dev/runtime/index"]').count()).toBe(0)
})

it.each([
  ['typed by hand', '?v=3栋#2&w=a+b=c%2F%26 "d"', { v: '3栋#2', w: 'a+b=c%2F& "d"' }],
  ['with a lone percent sign', '?v=100%', { v: '100%' }],
])('takes query values as they were written: %s', async (_, query, expected) => {
  const { page, read } = await openShowcase(query)
  expect(JSON.parse(await read('query'))).toEqual(expected)

  await page.reload()

  expect(JSON.parse(await read('query'))).toEqual(expected)
})

it('brings back the exact query after a reload, though the address is ambiguous, and older pages behind it', async () => {
  const { page, route, tap, read } = await openShowcase()
  await tap('再开一页')
  await page.reload()
  expect(JSON.parse(await read('query'))).toEqual({ from: awkward })

  await tap('返回')

  await expect.poll(route).toBe('dev/runtime/index')
  expect(JSON.parse(await read('query'))).toEqual({})
})

it('takes steps in the order they were asked for, also back to pages from before a reload', async () => {
  const { page, route, press, top } = await openShowcase()
  for (const _ of '123') await press('再开一页')
  await page.reload()
  await top.getByText('返回', { exact: true }).evaluate((button: HTMLElement) => {
    button.click()
    button.click()
  })
  await expect.poll(route).toBe('dev/runtime/index?from=')
  expect(await top.getByText('第 3 层').isVisible()).toBe(true)

  await page.goForward()
  await expect.poll(() => top.getByText('第 4 层').isVisible()).toBe(true)
})

it('follows the member on, however many pages were open', async () => {
  const { route, tap, press } = await openShowcase()
  for (let opened = 0; opened < 55; opened += 1) await press('再开一页')
  await tap('切到“我的”')
  await expect.poll(route).toBe('pages/mine/index')
})

it('gives a covered page the offset it was sent to once it shows', async () => {
  const { page, tap, top } = await openShowcase()
  await tap('图片列表')
  await top.locator('.card').first().waitFor()
  const list = await page.evaluateHandle(() => {
    const { __vue_app__: app } = document.getElementById('app') as HTMLElement & { __vue_app__: App }
    return app.config.globalProperties.$vFN.Tools.getCurrentPageParams().info as Page
  })
  await list.evaluate(covered => covered.scrollTo(3000))
  await tap('说明')
  await list.evaluate(covered => covered.scrollTo(500))

  await page.goBack()

  await expect.poll(() => top.evaluate(element => element.scrollTop)).toBe(500)
})

it('opens an address changed by hand as the only page and ignores one that names no page', async () => {
  const { page, route, read, tap } = await openShowcase()
  await tap('提示与服务')
  await tap('对话框')
  await page.getByText('删除后不能恢复').waitFor()
  await page.evaluate(() => {
    location.hash = '#/dev/runtime/index?x=1'
  })
  await expect.poll(() => read('query')).toBe('{"x":"1"}')
  expect(await page.locator('.page').count()).toBe(1)
  expect(await page.getByText('删除后不能恢复').count()).toBe(0)

  await page.evaluate(() => {
    location.hash = '#/no/such/page'
  })

  await expect.poll(route).toBe('dev/runtime/index?x=1')
})

it('follows an address changed by hand while another page is opening', async () => {
  const { page, route, top } = await openShowcase()
  // The browser tells of the new address only after the tap has done its work.
  await top.getByRole('button', { name: '提示与服务' }).evaluate((button: HTMLElement) => {
    location.hash = '#/dev/countdown/index'
    button.click()
  })

  await page.locator('.page.top[data-route="dev/countdown/index"]').waitFor()
  expect(await route()).toBe('dev/countdown/index')
})

it('goes on writing addresses after the one that shows was typed again', async () => {
  const { page, route, top, url } = await openShowcase()
  await page.goto(`${url}/1001#/dev/runtime/index`)
  await top.getByRole('button', { name: '提示与服务' }).tap()

  await expect.poll(route).toBe('dev/services/index')
})

it('refreshes by the gesture and by code, and not from the middle of the page', async () => {
  const { drag, tap, read, top } = await openShowcase()
  const refreshes = async () => (await read('log')).split('pullDownRefresh').length - 1

  await drag({ x: 180, y: 300 }, { y: 260 })
  await expect.poll(refreshes).toBe(1)
  await top.locator('.refresh').waitFor({ state: 'detached' })

  await tap('开始刷新')
  await expect.poll(refreshes).toBe(2)
  await top.locator('.refresh').waitFor({ state: 'detached' })

  await drag({ x: 180, y: 500 }, { y: -200 })
  expect(await refreshes()).toBe(2)
})

it('answers an open dialog by the browser’s back and leaves the page alone', async () => {
  const { page, route, tap, read } = await openShowcase()
  await tap('提示与服务')
  await tap('对话框')
  await page.getByText('删除后不能恢复').waitFor()

  await page.goBack()

  await expect.poll(() => read('answer')).toBe('{"confirm":false,"cancel":true}')
  expect(await route()).toBe('dev/services/index')
  await page.goBack()
  await expect.poll(route).toBe('dev/runtime/index')
})

it('closes what is open over a tab page by the browser’s back, and only then leaves the app', async () => {
  const { page, route } = await openApp({ path: '#/pages/mine/index', member: 'M10001' })
  const ask = () =>
    page.evaluate(() => {
      const { __vue_app__: app } = document.getElementById('app') as HTMLElement & { __vue_app__: App }
      app.config.globalProperties.$vFN.Tools.showModal({ content: '确定吗' })
    })
  const question = page.getByText('确定吗')
  await ask()
  await question.waitFor()
  await page.goBack()
  await question.waitFor({ state: 'detached' })
  expect(await route()).toBe('pages/mine/index')

  await ask()
  await page.getByText('确定', { exact: true }).tap()
  await question.waitFor({ state: 'detached' })
  await page.goBack()
  await expect.poll(() => page.url()).toBe('about:blank')
})

it('shows a toast on after its page has gone', async () => {
  const { page, route, tap } = await openShowcase()
  await tap('提示与服务')
  await tap('提示后返回')

  await expect.poll(route).toBe('dev/runtime/index')
  expect(await page.getByText('保存成功').isVisible()).toBe(true)
})

it('tells the page on top when the member leaves the app and comes back', async () => {
  const { page, read } = await openShowcase()
  for (const state of ['hidden', 'visible']) {
    await page.evaluate(visibility => {
      Object.defineProperty(document, 'visibilityState', { value: visibility, configurable: true })
      document.dispatchEvent(new Event('visibilitychange'))
    }, state)
  }

  expect(await read('log')).toBe('load show ready hide show')
})

it('reaches the bottom once an arrival and again after the list has grown', async () => {
  const { page, tap, top } = await openShowcase()
  await tap('图片列表')
  const last = () => top.locator('.name').last().textContent()
  const toEnd = () => top.evaluate(element => element.scrollTo(0, element.scrollHeight))
  await top.locator('.card').first().waitFor()

  await toEnd()
  await expect.poll(last).toContain(' 320 号')
  await page.waitForTimeout(200)
  expect(await last()).toContain(' 320 号')

  await toEnd()
  await expect.poll(last).toContain(' 340 号')
})

it('draws sizes in rpx from style sheets and inline styles alike', async () => {
  const { tap, top } = await openShowcase()
  await tap('提示与服务')

  expect((await top.locator('[data-test=half]').boundingBox())?.width).toBeCloseTo(187.5, 1)
  expect((await top.locator('[data-test=inline]').boundingBox())?.width).toBeCloseTo(50, 1)
})
