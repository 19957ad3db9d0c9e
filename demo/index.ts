import { type Context, Hono } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import { cors } from 'hono/cors'
import { demoSettings } from '@/settings'
import { withAddresses } from './addresses'
import { domains, isOpenDomain } from './programmes'
import type { DemoRecords } from './records'
import { type Area, type Call, Refusal, refuse } from './service'
import { findFile, megabyte, type StoredFile } from './storage'
import { sumsAsTexts } from './sums'

export type { DemoRecords } from './records'

export interface DemoPlatform {
  /** Answers the platform's services, static resources and object storage, and nothing else. */
  app: Hono
  /** The live state. */
  records: DemoRecords
}

/** Every file under `areas` and its folders counts by being there. */
const areas = Object.values(import.meta.glob<Area>('./areas/**/*.ts', { eager: true, import: 'area' }))
const services = new Map(areas.flatMap(area => area.services).map(one => [`/${one.domain}/${one.path}`, one]))

/** The records of all areas. Whoever reads another area's has that one seeded first. */
function seed(own: Partial<DemoRecords>) {
  const ways = areas.flatMap(area => area.ways ?? [])
  const earning = areas.flatMap(area => area.earns ?? [])
  const records = { ways, earning, lastNumber: 10000, ...own } as DemoRecords
  const waiting = new Set(areas)
  const seen = new Proxy(records, {
    get(_, name) {
      for (const area of waiting) {
        if (name in records) break
        add(area)
      }
      return Reflect.get(records, name)
    },
  })
  const add = (area: Area) => {
    waiting.delete(area)
    Object.assign(records, area.records?.(seen), own)
  }
  for (const area of waiting) add(area)
  for (const area of areas) area.seed?.(records)
  return records
}

/** The demo tenant's platform. It keeps everything in memory; `own` records take the place of the seeded ones. */
export function createDemoPlatform(own: Partial<DemoRecords> = {}, platformId = demoSettings.platformId): DemoPlatform {
  const records = seed(own)
  records.platform.platformId = platformId
  const app = new Hono()

  for (const folder of ['media', 'static-resource', 'static/images']) {
    app.use(`/${folder}/*`, cors())
    app.get(`/${folder}/*`, c => {
      const file = findFile(c.req.path, records)
      return file ? sendFile(c, file) : missing(c)
    })
  }
  for (const domain of domains) {
    app.use(`/${domain}/*`, cors(), bodyLimit({ maxSize: 20 * megabyte, onError: tooLarge }))
    app.on(['GET', 'POST'], `/${domain}/*`, c => answer(c, domain, records))
  }
  for (const area of areas) area.site?.(app, records)
  app.notFound(missing)

  return { app, records }
}

const tooLarge = (c: Context) => c.json({ code: '400', message: '文件不能超过 20 MB', data: null })

/** Says aloud what the demo can't answer yet. */
function missing(c: Context) {
  console.warn(`Demo platform: nothing answers ${c.req.method} ${c.req.path}`)
  return c.json({ code: '404', message: '接口不存在', data: null }, 404)
}

/** What the app's client adds to the body of every call. */
const clientFields = ['authToken', 'platformId', 'channelType']

async function answer(c: Context, domain: string, records: DemoRecords) {
  const envelope: { code: string; message: string; data: unknown } = { code: '200', message: '操作成功', data: null }
  try {
    if (c.req.header('opSiteId') !== records.platform.platformId) refuse('商城不存在', '403')
    if (!isOpenDomain(domain, records.platform.authAppLst)) refuse('商城未开通该应用', '403')

    const service = services.get(c.req.path)
    if (!service) return missing(c)
    const data = await readBody(c)
    for (const area of areas) area.follow?.(records)
    const call = readCall(c, records, data)
    for (const name of clientFields) delete data[name]
    envelope.data = (await service.answer(call, data)) ?? null
  } catch (thrown) {
    if (!(thrown instanceof Refusal)) throw thrown
    envelope.code = thrown.code
    envelope.message = thrown.message
  }
  // The device server tells in words of its own what became of a call.
  const told = domain === 'TEST_SERVER' && { msg: envelope.data ?? envelope.message }
  // The planting programme counts herbs.
  const asSent = domain === 'CROWD_FUNDING_DOMAIN' ? undefined : sumsAsTexts
  return sendFile(c, { type: 'application/json', body: JSON.stringify({ ...envelope, ...told }, asSent) })
}

function readCall(c: Context, records: DemoRecords, data: Record<string, unknown>): Call {
  const header = (name: string) => c.req.header(name) ?? ''
  const accountOf = (token: unknown) => {
    const memberCode = records.logins.get(String(token))
    return records.accounts.find(({ member }) => member.memberCode === memberCode)
  }
  const account = accountOf(header('Authorization').replace(/^Bearer /, ''))
  return {
    records,
    query: c.req.query(),
    origin: new URL(c.req.url).origin,
    header,
    account,
    visitor: account ?? accountOf(data.authToken),
  }
}

async function readBody(c: Context): Promise<Record<string, unknown>> {
  if (c.req.method === 'GET') return c.req.query()
  if (c.req.header('Content-Type')?.startsWith('multipart/form-data')) return c.req.parseBody()

  const text = await c.req.text()
  try {
    return Object(text ? JSON.parse(text) : {})
  } catch {
    refuse('请求参数格式不正确')
  }
}

/** Whole, or the part that a player seeks to. Nothing in a file may run in the mall's name. */
function sendFile(c: Context, { type, body }: StoredFile) {
  const text = type === 'application/json' ? withAddresses(String(body), new URL(c.req.url).origin) : body
  const bytes = typeof text === 'string' ? new TextEncoder().encode(text) : text
  const headers = {
    'Content-Type': type,
    'Accept-Ranges': 'bytes',
    'Content-Security-Policy': "default-src 'none'; img-src data:; style-src 'unsafe-inline'; sandbox",
    'X-Content-Type-Options': 'nosniff',
    'Cache-Control': type === 'application/json' ? 'no-store' : 'public, max-age=600',
  }
  const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(c.req.header('Range') ?? '') ?? []
  if (!from || Number(from) >= bytes.length) return c.body(bytes, 200, headers)

  const end = Math.min(Number(to || bytes.length), bytes.length - 1)
  const range = `bytes ${from}-${end}/${bytes.length}`
  return c.body(bytes.slice(Number(from), end + 1), 206, { ...headers, 'Content-Range': range })
}
