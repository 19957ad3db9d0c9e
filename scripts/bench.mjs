// npm run bench: measures the production build on a slow phone and prints each figure beside what it has to reach.
import { readFileSync } from 'node:fs'
import { browserOptions, buildWhenChanged, install } from './steps.mjs'

install()
buildWhenChanged()
const { chromium } = await import('playwright-core')
const { startServer } = await import('../dist-server/server.js')

const home = 'pages/home/index'
const smallPage = 'dev/home/index'
const listPage = 'dev/imageBox/index'

/** On this phone an empty Vue app paints after 580 ms; the platform's configuration is one more round trip. */
const homeTabYardstick = 580 + 150

/** `measure` gets a phone that has never seen the app, and answers one number. The median of the runs counts. */
const figures = [
  {
    name: 'first contentful paint',
    atMost: 500,
    unit: 'ms',
    async measure(phone) {
      const page = await phone.open(smallPage)
      return page.evaluate(() => performance.getEntriesByName('first-contentful-paint')[0].startTime)
    },
  },
  {
    name: 'compressed scripts of the page runtime, Vue included',
    atMost: 45,
    unit: 'kB',
    async measure(phone) {
      const page = await phone.open(smallPage)
      return page.evaluate(() => window.scriptsSoFar('/runtime-'))
    },
  },
  {
    name: 'back from a small page to a list of 300 goods',
    atMost: 60,
    unit: 'ms',
    async measure(phone) {
      const page = await phone.openLoaded(smallPage)
      await tap(page, 'open-list')
      const scrolled = await page.evaluate(() => {
        const list = document.querySelector('.page.top')
        list.scrollTop = 4000
        return list.scrollTop
      })
      // The member looks at the goods there before going on.
      await page.waitForTimeout(1000)
      await tap(page, 'open-small')

      const { time, position } = await page.evaluate(async () => {
        const start = performance.now()
        const left = new Promise(resolve => addEventListener('popstate', resolve, { once: true }))
        history.back()
        await left
        await window.nextFrame()
        return { time: performance.now() - start, position: document.querySelector('.page.top').scrollTop }
      })
      if (scrolled === 0 || position !== scrolled) {
        throw new Error(`the list was scrolled to ${scrolled} px and came back at ${position} px`)
      }
      return time
    },
  },
  {
    name: 'opening a page whose code is loaded',
    atMost: 100,
    unit: 'ms',
    async measure(phone) {
      const page = await phone.openLoaded(smallPage)
      await tap(page, 'open-list')
      return tap(page, 'open-small')
    },
  },
  {
    name: 'memory with ten such lists open',
    atMost: 90,
    unit: 'MB',
    async measure(phone) {
      const page = await phone.openLoaded(smallPage)
      for (let lists = 1; lists <= 10; lists += 1) {
        await tap(page, 'open-list')
        if (lists < 10) await tap(page, 'open-small')
      }
      const alive = await page.locator(`[data-route="${listPage}"]`).count()
      if (alive !== 10) throw new Error(`${alive} lists are alive`)
      return phone.privateMemory()
    },
  },
  {
    name: 'home tab shown, from cold',
    atMost: homeTabYardstick + 400,
    unit: 'ms',
    async measure(phone) {
      const page = await openHome(phone)
      return page.evaluate(() => window.homeTabShown)
    },
  },
  {
    name: 'home: largest contentful paint',
    atMost: 2000,
    unit: 'ms',
    async measure(phone) {
      const page = await openHome(phone)
      await page.waitForLoadState('networkidle')
      return page.evaluate(() => window.largestPaint)
    },
  },
  {
    name: 'home: compressed scripts until it is drawn',
    atMost: 90,
    unit: 'kB',
    async measure(phone) {
      const page = await openHome(phone)
      return page.evaluate(() => window.scriptsUntilHome)
    },
  },
  {
    name: 'home: longest frame while scrolling for 3 s',
    atMost: 50,
    unit: 'ms',
    async measure(phone) {
      const page = await openHome(phone)
      await page.waitForLoadState('networkidle')
      return page.evaluate(scrollForThreeSeconds)
    },
  },
]

async function openHome(phone) {
  await phone.page.addInitScript(watchHome)
  const page = await phone.open(home)
  await page.waitForFunction(() => window.homeShown)
  return page
}

/** Runs in the page: notes when the home tab and its design stand, what had been loaded by then, the largest paint. */
function watchHome() {
  new PerformanceObserver(list => {
    window.largestPaint = list.getEntries().at(-1).startTime
  }).observe({ type: 'largest-contentful-paint', buffered: true })

  const look = () => {
    if (!window.homeTabShown && document.querySelector('.page.top[data-route="pages/home/index"]')) {
      window.homeTabShown = performance.now()
    }
    if (!document.querySelector('.page.top .DesignArenaBox-view > *')) return requestAnimationFrame(look)
    window.homeShown = performance.now()
    window.scriptsUntilHome = window.scriptsSoFar('')
  }
  requestAnimationFrame(look)
}

/** Runs in the page: scrolls on as a finger does and answers the longest time between two frames. */
async function scrollForThreeSeconds() {
  const list = document.querySelector('.page.top')
  const start = performance.now()
  let longest = 0
  for (let before = start; before - start < 3000; ) {
    list.scrollTop += 12
    const now = await new Promise(requestAnimationFrame)
    longest = Math.max(longest, now - before)
    before = now
  }
  return longest
}

/** Taps what a page marks with `data-bench`; answers the ms until the page it opens is drawn. */
async function tap(page, mark) {
  const before = await page.evaluate(() => location.hash)
  const time = await page.evaluate(async mark => {
    const start = performance.now()
    document.querySelector(`.page.top [data-bench="${mark}"]`).click()
    await window.nextFrame()
    return performance.now() - start
  }, mark)
  await page.waitForFunction(before => location.hash !== before, before)
  await page.waitForLoadState('networkidle')
  return time
}

/** A phone with an empty cache, a processor four times slower than this one, and a slow network. */
async function takePhone(url) {
  const browser = await chromium.launch(await browserOptions())
  const context = await browser.newContext({
    viewport: { width: 375, height: 812 },
    locale: 'zh-CN',
    hasTouch: true,
    isMobile: true,
  })
  const page = await context.newPage()
  const session = await context.newCDPSession(page)
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  await session.send('Network.enable')
  /** Round trip in ms and bytes a second; -1 is as fast as it goes. */
  const setNetwork = (latency, throughput) =>
    session.send('Network.emulateNetworkConditions', {
      offline: false,
      latency,
      downloadThroughput: throughput,
      uploadThroughput: throughput,
    })
  await setNetwork(150, 1_600_000 / 8)
  await page.addInitScript(() => {
    /** Ends when the next frame is laid out and painted. */
    window.nextFrame = () =>
      new Promise(resolve => {
        const { port1, port2 } = new MessageChannel()
        port1.onmessage = resolve
        requestAnimationFrame(() => port2.postMessage(null))
      })
    /** The kB of the compressed scripts loaded by now whose address holds the text. */
    window.scriptsSoFar = text => {
      const files = performance.getEntriesByType('resource')
      const scripts = files.filter(({ name }) => name.endsWith('.js') && name.includes(text))
      return scripts.reduce((sum, script) => sum + script.encodedBodySize, 0) / 1000
    }
  })

  async function open(route) {
    await page.goto(`${url}/1001#/${route}`)
    await page.locator('#cover').waitFor({ state: 'detached' })
    return page
  }

  return {
    page,
    /** Opens the app there and waits until the page stands. */
    open,
    /** The same without the slow network, for figures that begin once everything is loaded. */
    async openLoaded(route) {
      await setNetwork(0, -1)
      return open(route)
    },
    /** MB that the page's process has to itself, after a garbage collection. */
    async privateMemory() {
      await session.send('HeapProfiler.collectGarbage')
      const { processInfo } = await (await browser.newBrowserCDPSession()).send('SystemInfo.getProcessInfo')
      const renderers = processInfo.filter(({ type }) => type === 'renderer')
      // Chromium has renderers for purposes of its own; the page's is the one that has worked most.
      const [own] = renderers.sort((a, b) => b.cpuTime - a.cpuTime)
      return privateMemoryOf(own.id)
    },
    close: () => browser.close(),
  }
}

function privateMemoryOf(processId) {
  const lines = readFileSync(`/proc/${processId}/smaps_rollup`, 'utf8').matchAll(
    /^Private_(?:Clean|Dirty): +(\d+) kB/gm,
  )
  return [...lines].reduce((sum, [, kB]) => sum + Number(kB), 0) / 1024
}

async function medianOf(runs, measure) {
  const values = []
  for (let run = 0; run < runs; run += 1) {
    const phone = await takePhone(server.url)
    try {
      values.push(await measure(phone))
    } finally {
      await phone.close()
    }
  }
  return values.sort((a, b) => a - b)[Math.floor(runs / 2)]
}

// The newcomers' popup would cover the page that is measured.
const server = await startServer({ records: { newcomerReward: undefined } })
const width = Math.max(...figures.map(({ name }) => name.length))
const wanted = process.argv[2] ?? ''
for (const { name, atMost, unit, measure } of figures.filter(figure => figure.name.includes(wanted))) {
  try {
    const value = await medianOf(5, measure)
    const figure = `${value.toFixed(value < 100 ? 1 : 0)} ${unit}`.padStart(9)
    console.log(`${name.padEnd(width)} ${figure}   at most ${atMost} ${unit}${value > atMost ? '   MISSED' : ''}`)
  } catch (error) {
    console.log(`${name.padEnd(width)}   not measured: ${error.message}`)
    process.exitCode = 1
  }
}
await server.close()
