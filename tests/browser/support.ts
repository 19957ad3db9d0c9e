import { mkdirSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { type Browser, type CDPSession, chromium, type LaunchOptions, type Locator, type Page } from 'playwright-core'
import { afterAll, expect, inject, onTestFinished } from 'vitest'
import { type RunningServer, type ServerOptions, startServer } from '../../scripts/server'
import { demoSettings } from '../../src/settings'

declare module 'vitest' {
  interface ProvidedContext {
    browser: LaunchOptions
  }
}

export interface Point {
  x: number
  y: number
}

export interface AppOptions extends Pick<ServerOptions, 'records' | 'settings'> {
  /** "#/dev/runtime/index?x=1", or "/pay-cashier-1001?x=1" for an address of its own. */
  path?: string
  /** An app opened before: this phone then reaches the same platform. */
  beside?: { server: RunningServer }
  /** Code of the demo member who is logged in on the phone; else it is a guest's. */
  member?: string
  width?: number
  height?: number
  /**
   * Laid over `window.appServices` before the app starts. They run inside the page, so they see nothing of the test
   * around them.
   */
  services?: Record<string, (...args: never[]) => unknown>
}

let browser: Promise<Browser> | undefined
afterAll(async () => (await browser)?.close())

/**
 * Opens the app on a phone of its own, with a server of its own unless it stands `beside` another. Both end with the test.
 * Newcomers get no present unless `records` have one: its popup would open over whatever a guest does.
 */
export async function openApp({
  path = '',
  member,
  width = 375,
  height = 812,
  services = {},
  records,
  settings,
  beside,
}: AppOptions = {}) {
  browser ??= chromium.launch(inject('browser'))
  const server = beside?.server ?? (await startServer({ settings, records: { newcomerReward: undefined, ...records } }))
  if (!beside) onTestFinished(server.close)
  const context = await (await browser).newContext({
    viewport: { width, height },
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    hasTouch: true,
    isMobile: true,
    deviceScaleFactor: 2,
    storageState: {
      cookies: [],
      origins: [{ origin: server.url, localStorage: member ? [logIn(server, member)] : [] }],
    },
  })
  onTestFinished(() => context.close())
  await context.addInitScript({ content: servicesScript(services) })

  const page = await context.newPage()
  tapCalmly(page)
  /** What went wrong inside the page. It fails the test, so a test that provokes an error takes it out. */
  const errors: string[] = []
  onTestFinished(() => expect(errors, 'errors inside the page').toEqual([]))
  page.on('pageerror', error => errors.push(error.stack ?? error.message))
  page.on('console', message => {
    const isAboutAnswer = message.text().startsWith('Failed to load resource')
    if (message.type() === 'error' && !isAboutAnswer) errors.push(message.text())
  })

  /** Goes to an address as if the member typed it, and waits until a page stands. */
  async function goTo(address: string) {
    const mall = `/${settings?.platformId ?? demoSettings.platformId}`
    await page.goto(server.url + (address.startsWith('/') ? address : mall + address))
    await page.locator('#cover').waitFor({ state: 'detached' })
  }
  await goTo(path)

  return {
    page,
    errors,
    goTo,
    ...gestures(await context.newCDPSession(page)),
    server,
    url: server.url,
    records: server.records,
    /** The page on top as the address shows it: "dev/runtime/index?x=1". */
    route: () => page.evaluate(() => decodeURIComponent(location.hash.replace('#/', ''))),
    /** Keeps a picture for a person to look at; answers its path. */
    async picture(name: string) {
      const folder = join(tmpdir(), 'tovrance-pictures')
      mkdirSync(folder, { recursive: true })
      const file = join(folder, `${name}.png`)
      await page.screenshot({ path: file })
      return file
    },
  }
}

const tapped = new WeakMap<Page, Point>()
let isCalm = false

/** As people do, tests look at what a tap has opened before they tap there again: the app takes no notice until then. */
function tapCalmly(anyPage: Page) {
  if (isCalm) return
  isCalm = true
  const locator: Locator = Object.getPrototypeOf(anyPage.locator('body'))
  for (const name of ['tap', 'dblclick'] as const) {
    const act = locator[name]
    locator[name] = async function (options) {
      await act.call(this, { ...options, trial: true })
      const page = this.page()
      const box = await this.boundingBox()
      const place = { x: (box?.x ?? 0) + (box?.width ?? 0) / 2, y: (box?.y ?? 0) + (box?.height ?? 0) / 2 }
      const last = tapped.get(page)
      tapped.set(page, place)
      if (last && Math.hypot(place.x - last.x, place.y - last.y) < 24) await page.waitForTimeout(550)
      await act.call(this, options)
    }
  }
}

/** What a person does on the page on top. */
export function handsOn(page: Page) {
  const top = page.locator('.page.top')
  return {
    top,
    press: (name: string | RegExp) => top.getByRole('button', { name, exact: true }).tap(),
    /** Writes into fields that are named by their hints. */
    async fill(fields: Record<string, string>) {
      for (const [hint, text] of Object.entries(fields)) await top.getByPlaceholder(hint, { exact: true }).fill(text)
    },
  }
}

/** The login as the app keeps it. */
function logIn({ records }: RunningServer, member: string) {
  const login = { token: member, tokenHead: 'Bearer ' }
  records.logins.set(login.token, member)
  return { name: 'token', value: JSON.stringify(JSON.stringify(login)) }
}

function servicesScript(services: NonNullable<AppOptions['services']>) {
  const texts = Object.entries(services).map(([name, service]) => {
    const text = String(service)
    const isMethod = new RegExp(`^(async )?${name}\\(`).test(text)
    return isMethod ? text : `${name}: ${text}`
  })
  return `window.appServices = { ...window.appServices, ${texts.join(',\n')} }`
}

/** Real touches, which scroll and refresh the page as a finger does. */
function gestures(session: CDPSession) {
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', touchPoints: Point[] = [], timestamp?: number) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints, timestamp })

  /** A tap of that moment, in ms since 1970, also where a busy machine gets to it later. */
  async function tapAt(place: Point, moment: number) {
    await touch('touchStart', [place], moment / 1000)
    await touch('touchEnd', [], moment / 1000)
  }

  /** Moves a finger by that many px. */
  async function drag(from: Point, by: Partial<Point>, { steps = 10 } = {}) {
    await touch('touchStart', [from])
    for (let step = 1; step <= steps; step += 1) {
      const part = step / steps
      await touch('touchMove', [{ x: from.x + (by.x ?? 0) * part, y: from.y + (by.y ?? 0) * part }])
      await new Promise(resolve => setTimeout(resolve, 16))
    }
    await touch('touchEnd')
  }
  return { drag, tapAt }
}
