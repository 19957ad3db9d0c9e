import { expect, it, onTestFinished } from 'vitest'
import { type ServerOptions, settingsFrom, startServer } from './server'

async function serve(options?: ServerOptions) {
  const { url, records, close } = await startServer(options)
  onTestFinished(close)
  return {
    records,
    visit: (path: string) => fetch(url + path, { headers: { Accept: 'text/html' } }),
    ask: (path: string) => fetch(url + path, { headers: { opSiteId: '1001' } }),
  }
}

const platform = '/APP_MAIN_DOMAIN/mall-portal-api/api/login/getPlatform'

it('answers the app at its addresses, and nothing in place of a missing file', async () => {
  const { visit, ask } = await serve()

  for (const path of ['/', '/1001', '/pay-cashier-1001?storeId=5']) {
    expect(await (await visit(path)).text(), path).toContain('<div id="app">')
  }
  expect((await ask('/')).status, 'for whoever waits for the start').toBe(200)
  expect((await ask('/assets/gone.js')).status).toBe(404)
  expect((await ask('/assets/%2e%2e/%2e%2e/package.json')).status).toBe(404)
})

it('hands the page what the environment sets, and that alone', async () => {
  const settings = settingsFrom({ PLATFORM_ID: '7</script>', MOBILE_URL: '', HOME: '/home' })
  const secret = settingsFrom({ OSS_ACCESS_KEY_SECRET: 'hush' })
  const { visit } = await serve({ settings: { ...settings, ...secret } })

  expect(settings).toEqual({ platformId: '7</script>' })
  expect(await (await visit('/7')).text()).toContain(
    '<script>window.appSettings = { ...{"platformId":"7\\u003c/script>"},',
  )
})

it('runs the demo platform unless the app talks to another one', async () => {
  const demo = await serve()
  expect(await (await demo.ask(platform)).json()).toMatchObject({ data: { platformId: '1001' } })

  const other = await serve({ settings: { domain_url: 'https://mall.example' } })
  expect((await other.ask(platform)).status).toBe(404)
  expect(other.records).toBeUndefined()
})
