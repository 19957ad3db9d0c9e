import { fetchOnce } from './ahead'
import { type HeaderFields, toHeaders } from './headers'
import { fileOf, localFile } from './localFile'

export interface RequestOptions {
  url: string
  /** "POST" unless given. */
  method?: 'GET' | 'POST' | 'PUT' | 'DELETE'
  header?: HeaderFields
  /** The JSON body; with GET the fields go into the query. */
  data?: object
  /** In ms; 60 s unless given. */
  timeout?: number
  /** For static files: the browser may answer from its cache. */
  cached?: boolean
}

export interface RequestAnswer {
  statusCode: number
  /** The whole body as text. */
  data: string
  header: Record<string, string>
}

export interface UploadOptions {
  url: string
  /** A local address. */
  filePath: string
  /** The file's field, "file" unless given. */
  name?: string
  /** Sent before the file. */
  formData?: Record<string, string | number>
  header?: HeaderFields
  /** In ms; half an hour unless given. */
  timeout?: number
  onProgress?(percent: number): void
}

export interface DownloadAnswer {
  statusCode: number
  /** A local address. */
  filePath: string
}

export async function request(options: RequestOptions): Promise<RequestAnswer> {
  const { url, method = 'POST', header, data, timeout = 60_000, cached } = options
  const hasBody = method !== 'GET' && data !== undefined
  const headers = toHeaders(header)
  if (hasBody && !headers.has('content-type')) headers.set('content-type', 'application/json')

  return answerOf(url, timeout, async signal => {
    const answer = await fetchOnce(method === 'GET' ? withQuery(url, data) : url, {
      method,
      headers,
      body: hasBody ? JSON.stringify(data) : undefined,
      cache: cached ? 'default' : 'no-store',
      signal,
    })
    return { statusCode: answer.status, data: await answer.text(), header: Object.fromEntries(answer.headers) }
  })
}

/** The file follows the fields, as form uploads to object storage ask for. */
export async function upload(options: UploadOptions): Promise<RequestAnswer> {
  const { url, filePath, name = 'file', formData = {}, header, timeout = 1_800_000, onProgress } = options
  const file = await fileOf(filePath)
  const form = new FormData()
  for (const [field, value] of Object.entries(formData)) form.append(field, String(value))
  form.append(name, file, file.name)

  return new Promise((resolve, reject) => {
    // fetch tells nothing of an upload's progress.
    const call = new XMLHttpRequest()
    call.open('POST', url)
    call.timeout = timeout
    for (const [field, value] of toHeaders(header)) call.setRequestHeader(field, value)
    call.upload.onprogress = ({ loaded, total }) => onProgress?.(total ? Math.round((loaded / total) * 100) : 0)
    call.onload = () => resolve({ statusCode: call.status, data: call.responseText, header: readHeaders(call) })
    call.onerror = () => reject(new Error(`no answer from ${withoutQuery(url)}`))
    call.ontimeout = () => reject(new Error(`no answer from ${withoutQuery(url)} within ${timeout} ms`))
    call.send(form)
  })
}

/** Fails also where the other site's rules keep its files from the app. */
export function download({ url, timeout = 60_000 }: { url: string; timeout?: number }): Promise<DownloadAnswer> {
  return answerOf(url, timeout, async signal => {
    // A copy that an <img> left in the cache may lack the headers that allow reading it.
    const answer = await fetch(url, { cache: 'no-store', signal })
    return { statusCode: answer.status, filePath: localFile(await answer.blob(), nameIn(url)) }
  })
}

/** The time runs until the whole body is there. */
async function answerOf<T>(url: string, timeout: number, call: (signal: AbortSignal) => Promise<T>): Promise<T> {
  const control = new AbortController()
  const timer = setTimeout(() => control.abort(), timeout)
  try {
    return await call(control.signal)
  } catch (cause) {
    // At a reload the calls under way fail just before the page ends. Nobody may act on that, or the member's login
    // would be lost with its check.
    await new Promise(resolve => setTimeout(resolve))
    const limit = control.signal.aborted ? ` within ${timeout} ms` : ''
    throw new Error(`no answer from ${withoutQuery(url)}${limit}`, { cause })
  } finally {
    clearTimeout(timer)
  }
}

function readHeaders(call: XMLHttpRequest): Record<string, string> {
  const lines = call.getAllResponseHeaders().matchAll(/^([^:\r\n]+): *(.*?)\r?$/gm)
  return Object.fromEntries(Array.from(lines, ([, name, value]) => [name, value]))
}

function withQuery(url: string, data: object = {}) {
  const fields = Object.entries(data).filter(([, value]) => value !== undefined)
  const query = fields.map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(toText(value))}`)
  return query.length ? `${url}${url.includes('?') ? '&' : '?'}${query.join('&')}` : url
}

const toText = (value: unknown) => (typeof value === 'object' && value ? JSON.stringify(value) : String(value ?? ''))

/** Queries may carry a member's token, which has no place in a log. */
const withoutQuery = (url: string) => url.split('?')[0]

function nameIn(url: string) {
  const name = new URL(url, location.href).pathname.split('/').at(-1) ?? ''
  if (!name.includes('.')) return undefined
  try {
    return decodeURIComponent(name)
  } catch {
    return name
  }
}
