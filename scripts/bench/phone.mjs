// A slow phone that has never seen the app.
import { readFileSync } from 'node:fs'
import { chromium } from 'playwright-core'
import { browserOptions } from '../steps.mjs'

/** Its processor is four times slower than this one; until told otherwise it has a slow network. */
export async function takePhone() {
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
  await page.addInitScript(addTools)

  return {
    page,
    /** For figures that begin once everything is loaded. */
    loseSlowNetwork: () => setNetwork(0, -1),
    /** Before the first page opens. */
    async logIn({ records }) {
      records.logins.set('bench', records.accounts[0].member.memberCode)
      await page.addInitScript(() => {
        localStorage.setItem('token', JSON.stringify(JSON.stringify({ token: 'bench', tokenHead: 'Bearer ' })))
      })
    },
    /** A quick stroke of the finger, as one goes on to the next clip. */
    async swipeUp() {
      const touch = (type, ...touchPoints) => session.send('Input.dispatchTouchEvent', { type, touchPoints })
      await touch('touchStart', { x: 180, y: 640 })
      for (let y = 610; y >= 340; y -= 30) {
        await touch('touchMove', { x: 180, y })
        await page.waitForTimeout(10)
      }
      await touch('touchEnd')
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

/** Runs in every page before its own scripts. */
function addTools() {
  performance.setResourceTimingBufferSize(2000)

  /** Ends when the next frame is laid out and painted. */
  window.nextFrame = () =>
    new Promise(resolve => {
      const { port1, port2 } = new MessageChannel()
      port1.onmessage = resolve
      requestAnimationFrame(() => port2.postMessage(null))
    })

  const files = () => performance.getEntriesByType('resource')
  /** The kB of the compressed scripts loaded by that time, else by now, whose address holds the text. */
  window.scriptsSoFar = (text, time = Number.POSITIVE_INFINITY) => {
    const scripts = files().filter(
      ({ name, responseEnd }) => name.endsWith('.js') && name.includes(text) && responseEnd <= time,
    )
    return scripts.reduce((sum, script) => sum + script.encodedBodySize, 0) / 1000
  }
  /** How many scripts and style sheets have been fetched by now. */
  window.codeFilesSoFar = () => files().filter(({ name }) => /\.(js|css)$/.test(name)).length
}
