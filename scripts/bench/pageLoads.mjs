// Pages opened from cold, beside a page of one line and an empty Vue app that are built on the spot.
import { mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { createServer } from 'node:http'
import { join } from 'node:path'
import { brotliCompressSync } from 'node:zlib'
import { build } from 'vite'
import { takePhone } from './phone.mjs'

const folder = join(import.meta.dirname, '../../.cache/yardsticks')

/** Serves them at "/line" and "/vue". */
export async function serveYardsticks() {
  const head = '<!doctype html><meta name="viewport" content="width=device-width">'
  const vue = "import { createApp, h } from 'vue'\ncreateApp({ render: () => h('p', 'Hello') }).mount('#app')"
  mkdirSync(folder, { recursive: true })
  writeFileSync(join(folder, 'index.html'), `${head}<div id="app"></div><script type="module" src="main.js"></script>`)
  writeFileSync(join(folder, 'main.js'), vue)
  await build({ root: folder, base: '/vue/', configFile: false, logLevel: 'warn' })

  const files = new Map([['/line', brotliCompressSync(`${head}<p>Hello`)]])
  const built = join(folder, 'dist')
  for (const file of readdirSync(built, { recursive: true, withFileTypes: true }).filter(file => file.isFile())) {
    const path = join(file.parentPath, file.name)
    files.set(path.replace(built, '/vue').replace('/index.html', ''), brotliCompressSync(readFileSync(path)))
  }
  rmSync(folder, { recursive: true })

  const server = createServer(({ url }, answer) => {
    const type = url.endsWith('.js') ? 'text/javascript' : 'text/html'
    answer.writeHead(files.has(url) ? 200 : 404, { 'Content-Type': type, 'Content-Encoding': 'br' })
    answer.end(files.get(url))
  })
  await new Promise(started => server.listen(0, 'localhost', started))
  return { url: `http://localhost:${server.address().port}`, close: () => server.close() }
}

/** Runs in the page: `window.signTimes` tells when each selector first matched something drawn. */
export function watchSigns(signs) {
  const times = {}
  window.signTimes = new Promise(resolve => {
    const look = () => {
      for (const [name, selector] of Object.entries(signs)) {
        if (!times[name] && document.querySelector(selector)) times[name] = performance.now()
      }
      if (Object.keys(signs).every(name => times[name])) resolve(times)
      else requestAnimationFrame(look)
    }
    requestAnimationFrame(look)
  })
  new PerformanceObserver(list => {
    window.largestPaint = list.getEntries().at(-1).startTime
  }).observe({ type: 'largest-contentful-paint', buffered: true })
}

/**
 * Opens the address on a new phone, once that is prepared; answers the ms until its first and its largest paint and until
 * each sign stood.
 */
export async function loadPage(url, signs = {}, prepare = () => {}) {
  const phone = await takePhone()
  try {
    await prepare(phone)
    await phone.page.addInitScript(watchSigns, signs)
    await phone.page.goto(url)
    const times = await phone.page.evaluate(() => window.signTimes)
    await phone.page.waitForLoadState('networkidle')
    return await phone.page.evaluate(
      times => ({
        ...times,
        firstPaint: performance.getEntriesByName('first-contentful-paint')[0].startTime,
        largestPaint: window.largestPaint,
      }),
      times,
    )
  } finally {
    await phone.close()
  }
}
