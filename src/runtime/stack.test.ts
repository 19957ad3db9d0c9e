// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest'
import { notices, showModal } from './notices'
import type { Page } from './page'
import type { WindowSettings } from './route'
import { back, live, pageDrawn, pushPage, relaunch, replacePage, showAnew, startStack, topPage } from './stack'

vi.mock('./address', () => ({ createAddress: () => ({ follow() {} }) }))

const log: string[] = []

/** Draws what the stack wants to see drawn, and notes each page's events. */
async function settled() {
  for (let turn = 0; turn < 5; turn += 1) {
    await new Promise(resolve => setTimeout(resolve))
    for (const page of live) if (!page.drawn) pageDrawn(page)
  }
}

function open(step: (route: string) => void, route: string): Page {
  step(route)
  const page = topPage() as Page
  for (const event of ['load', 'show', 'hide', 'unload'] as const) page.on(event, () => log.push(`${route} ${event}`))
  return page
}

const loadPage = async (route: string) => {
  if (route === 'unreachable') throw new Error('offline')
  return {}
}
startStack({
  records: { list: { meta: { replaces: '^(list|goods)' } }, goods: {}, pay: {}, cart: {}, unreachable: {} },
  loadPage,
  windowDefaults: {} as WindowSettings,
  entryPage: 'list',
  goHome() {},
  launch() {},
})

beforeEach(async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  relaunch('list')
  await settled()
  log.length = 0
})

const events = () => log.splice(0).join(', ')

it('ends a page before the one below shows', async () => {
  open(pushPage, 'goods')
  await settled()
  open(pushPage, 'pay')
  await settled()
  expect(events()).toBe('goods load, goods show, goods hide, pay load, pay show')

  back()

  expect(events()).toBe('pay hide, pay unload, goods show')
})

it('opens the page that an ending page asks for, and ends it once', async () => {
  open(pushPage, 'goods').on('unload', () => pushPage('cart'))
  await settled()
  events()

  back()
  await settled()

  expect(events()).toBe('goods hide, goods unload')
  expect(live.map(({ route }) => route)).toEqual(['list', 'cart'])
})

it.each([
  ['pushed', pushPage],
  ['put in its place', replacePage],
])('keeps the page whole when one that was %s can’t be fetched', async (_, step) => {
  const goods = open(pushPage, 'goods')
  await settled()
  step('unreachable')
  expect(topPage()?.route).toBe('unreachable')
  await settled()

  expect(topPage()).toBe(goods)
  expect(events()).toBe('goods load, goods show')
  expect(notices.toast?.title).toBe('网络不正常，请稍后重试！')
})

it('leads back past the pages that one which replaces another takes with it', async () => {
  for (const route of ['cart', 'list', 'goods', 'pay']) pushPage(route)
  replacePage('list')
  await settled()
  expect(live.map(({ route }) => route)).toEqual(['list', 'cart', 'list'])
})

it.each([
  ['the same', '1', ['list', 'goods']],
  ['another one of its kind', '2', ['list', 'goods', 'goods']],
])('leads back past the page below that is %s', async (_, id, expected) => {
  pushPage('goods', { id: '1' })
  pushPage('pay')
  replacePage('goods', { id })
  await settled()
  expect(live.map(({ route }) => route)).toEqual(expected)
})

it('takes what a page asks away with the page, and leaves what it tells', async () => {
  open(pushPage, 'goods')
  await settled()
  const answers = [showModal({ content: '确定转赠？' }), showModal({ content: '提交成功', showCancel: false })]

  replacePage('cart')
  await settled()

  expect(await answers[0]).toEqual({ confirm: false, cancel: false })
  expect(notices.questions.map(({ content }) => content)).toEqual(['提交成功'])
  notices.questions[0]?.answer(true)
  expect(await answers[1]).toEqual({ confirm: true, cancel: false })
})

it('lets a page begin anew without telling it that it was left', async () => {
  open(pushPage, 'goods')
  await settled()
  events()

  showAnew()

  expect(events()).toBe('goods show')
})

it('shows a page whose first act was to open one that can’t be fetched', async () => {
  open(pushPage, 'goods').on('load', () => pushPage('unreachable'))
  await settled()

  expect(events()).toBe('goods load, goods show')
})

it('tells of hiding and showing in turns, also when a page opens while the member is away', async () => {
  const turn = (state: string) => {
    Object.defineProperty(document, 'visibilityState', { value: state, configurable: true })
    document.dispatchEvent(new Event('visibilitychange'))
  }
  open(pushPage, 'goods')
  await settled()
  turn('hidden')
  turn('visible')
  expect(events()).toBe('goods load, goods show, goods hide, goods show')

  turn('hidden')
  open(pushPage, 'pay')
  await settled()
  turn('visible')

  expect(events()).toBe('goods hide, pay load, pay show')
})
