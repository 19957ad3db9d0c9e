import { readdirSync, readFileSync } from 'node:fs'
import type { AddressInfo } from 'node:net'
import { join, relative, resolve } from 'node:path'
import { createAdaptorServer } from '@hono/node-server'
import { type Context, Hono } from 'hono'
import { compress } from 'hono/compress'
import { getMimeType } from 'hono/utils/mime'
import { createDemoPlatform, type DemoPlatform, type DemoRecords } from '../demo'
import { type AppSettings, demoSettings, environmentName } from '../src/settings'

export { createDemoPlatform }

export interface ServerOptions {
  /** 0 takes a free one. */
  port?: number
  /** Who may reach it: this machine alone, unless another address is named. */
  host?: string
  /** With a `domain_url` the app talks to that platform, and no demo platform runs. */
  settings?: Partial<AppSettings>
  /** Take the place of the demo platform's own records. */
  records?: Partial<DemoRecords>
}

export interface RunningServer {
  url: string
  /** The demo platform's live state; absent when the app talks to another platform. */
  records: DemoRecords
  close(): Promise<void>
}

/** The settings that the environment names, such as `platformId` by PLATFORM_ID. */
export function settingsFrom(environment: Record<string, string | undefined>): Partial<AppSettings> {
  const named = Object.keys(demoSettings).map(name => [name, environment[environmentName(name)]])
  return Object.fromEntries(named.filter(([, value]) => value))
}

/** The app's page with the settings in it. Whoever opens it can read them, so the secret comes from a native shell alone. */
export function withSettings(html: string, settings: Partial<AppSettings>) {
  const text = JSON.stringify({ ...settings, ossAccessKeySecret: undefined }).replaceAll('<', '\\u003c')
  return html.replace(
    '<!--settings-->',
    () => `<script>window.appSettings = { ...${text}, ...window.appSettings }</script>`,
  )
}

/** The built files by address. They are kept in memory, so a new build can't take them from a page that is open. */
function readBuilt(folder: string) {
  const files = readdirSync(folder, { recursive: true, withFileTypes: true }).filter(file => file.isFile())
  const paths = files.map(file => join(file.parentPath, file.name))
  return new Map(paths.map(path => [`/${relative(folder, path)}`, readFileSync(path)]))
}

let built: ReturnType<typeof readBuilt> | undefined

function createApp(settings: Partial<AppSettings>, platform?: DemoPlatform) {
  built ??= readBuilt(resolve(import.meta.dirname, '../dist'))
  const files = built
  const page = withSettings(String(files.get('/index.html')), settings)
  const servePage = (c: Context) => c.html(page, 200, { 'Cache-Control': 'no-cache' })
  const isNavigation = (c: Context) => c.req.method === 'GET' && c.req.header('Accept')?.includes('text/html')

  const app = new Hono()
  app.use(compress())
  // Whoever only waits for the server doesn't say that a page would be welcome.
  app.get('/', servePage)
  app.get('*', (c, next) => {
    const { path } = c.req
    const file = path === '/index.html' ? undefined : files.get(path)
    if (!file) return next()
    const type = getMimeType(path) ?? 'application/octet-stream'
    // The names under "assets" change with what is in them.
    const caching = path.startsWith('/assets/') ? 'public, max-age=31536000, immutable' : 'public, max-age=86400'
    const headers = { 'Content-Type': type, 'Cache-Control': caching }
    const compressed = c.req.header('Accept-Encoding')?.includes('br') ? files.get(`${path}.br`) : undefined
    return compressed
      ? c.body(compressed, 200, { ...headers, 'Content-Encoding': 'br', Vary: 'Accept-Encoding' })
      : c.body(file, 200, headers)
  })
  if (platform) app.route('/', platform.app)
  app.notFound(c => {
    if (isNavigation(c)) return servePage(c)
    return platform ? platform.app.fetch(c.req.raw) : c.body(null, 404)
  })
  return app
}

/** Serves the built app and the demo platform on one address. */
export async function startServer({
  port = 0,
  host = 'localhost',
  settings = {},
  records,
}: ServerOptions = {}): Promise<RunningServer> {
  const platform = settings.domain_url ? undefined : createDemoPlatform(records, settings.platformId)
  const server = createAdaptorServer(createApp(settings, platform))
  await new Promise<void>((started, failed) => {
    server.once('error', failed)
    server.listen(port, host, started)
  })
  return {
    url: `http://localhost:${(server.address() as AddressInfo).port}`,
    records: platform?.records as DemoRecords,
    close: () =>
      new Promise(closed => {
        server.close(() => closed())
        if ('closeAllConnections' in server) server.closeAllConnections()
      }),
  }
}
