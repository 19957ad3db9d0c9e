import type { Page } from '@/runtime/page'
import { stopPullDownRefresh } from '@/runtime/refresh'
import { request, upload } from '@/runtime/request'
import { topPage } from '@/runtime/stack'
import type { MemberFacade, MerchantFacade } from '../facade'
import { readJson } from '../json'
import { asSending, isSending } from '../pageWork'
import { recommenderHeader } from '../token'
import { isEmpty } from '../utils/check'
import { isPlainRecord, textOf } from '../utils/values'
import { toQuery } from './query'
import type { FailType, HttpClient, requestOptions, responseEnvelope } from './types'

/** A call as it goes out. */
export interface Call {
  url: string
  method?: 'POST' | 'GET'
  header: Record<string, string | number>
  /** An upload has none. */
  data?: Record<string, unknown>
}

type Body = Record<string, unknown>
type Failure = Extract<responseEnvelope, { _ok: false }>

/** In what the two sides differ. `page` has made the call; no other one may be left on its account. */
export interface SideRules {
  /** Writes into the call who asks. False when nobody is logged in who could: the call is not sent then. */
  identify(call: Call, options: requestOptions, page?: Page): boolean | Promise<boolean>
  fail(type: FailType, message: string): Failure
  /** The service refused the login. Answers whether to send the call once more. */
  onLoginRefused(call: Call, options: requestOptions, page?: Page): boolean
  /** What the member reads when the platform closed this channel. */
  closedChannel: string
  onNoAnswer(options: requestOptions, page?: Page): void
  log(url: string, call: Call, answer: unknown): void
}

const defaults = {
  domain: 'APP_MAIN_DOMAIN',
  isToken: true,
  isForceLogin: true,
  isErrorAlert: true,
  isErrorHandle: true,
  isShowLoad: false,
  delayTime: 0,
  requestType: 'request',
}

/** Some lists come with empty rows. No reader has a use for them, so none has to look out for them. */
function dropEmptyRows(value: unknown) {
  if (typeof value !== 'object' || value === null) return
  if (Array.isArray(value)) {
    for (let at = value.length - 1; at >= 0; at -= 1) if (value[at] === null) value.splice(at, 1)
  }
  for (const field of Object.values(value)) dropEmptyRows(field)
}

const unexplained = '未知服务错误'

/** What was only read is of no interest on another page. What became of something that was sent is. */
export const isHeard = (page?: Page) => topPage() === page || isSending(page)

export function createClient(fn: MemberFacade | MerchantFacade, rules: SideRules): Omit<HttpClient, 'static'> {
  const showToast = (text?: string) => fn.Tools.showToast({ title: text || unexplained })
  const setLoad = (isShown: boolean, page?: Page) =>
    isShown ? fn.Tools.showLoading({}, page) : fn.Tools.hideLoading(page)

  function toCall(options: requestOptions, domain: string): Call {
    const asker = { platformId: fn.Tools.getSid(), channelType: fn.Tools.getChannelType() }
    const call: Call = {
      url: fn.Tools.getApiDomain(domain) + options.url,
      method: options.method,
      header: { opSiteId: asker.platformId, channelType: asker.channelType },
    }
    Object.assign(call.header, recommenderHeader())
    if (options.params) call.url += (call.url.includes('?') ? '&' : '?') + toQuery(options.params)
    if (options.requestType !== 'uploadFile') {
      call.data = Object.assign(isEmpty(options.data) ? {} : (options.data as Body), asker)
    }
    return call
  }

  /** Answers nothing when no answer came. */
  async function exchange(call: Call, options: requestOptions) {
    const { delayTime, requestType, filePath = '', name, formData, onProgressUpdate: onProgress } = options
    if (delayTime) await new Promise(resolve => setTimeout(resolve, delayTime))

    const isUpload = requestType === 'uploadFile'
    const sent = isUpload ? upload({ ...call, filePath, name: name || undefined, formData, onProgress }) : request(call)
    const answer = await sent.catch(() => undefined)
    if (!answer) return undefined

    const { statusCode, data } = answer
    const body = readJson(data)
    rules.log(options.url, call, { statusCode, data: body ?? data })
    if (isPlainRecord(body)) {
      dropEmptyRows(body)
      return { statusCode, body }
    }

    console.error('返回结果转换对象失败')
    return { statusCode, body: { strContent: data } as Body }
  }

  /** The page that asked is on its way to the login. */
  function refuseLogin(page?: Page): Failure {
    const text = '请重新登录'
    if (topPage() !== page && isSending(page)) showToast(text)
    return rules.fail('NotLogin', text)
  }

  /** Tells the member what the service refused, and the caller too. */
  function explain(code: string, text: unknown, options: requestOptions, page?: Page): Failure {
    const isTold = isHeard(page) && options.isErrorAlert
    if (code === '401') return refuseLogin(page)
    if (code === '403') {
      if (isHeard(page)) showToast(rules.closedChannel)
      return rules.fail('NotOpenedChannel', '未开通的渠道')
    }

    const message = textOf(text)
    if (isTold && code === '501' && topPage() === page) {
      fn.Tools.showModal({
        title: '提示',
        content: message || unexplained,
        showCancel: false,
        confirmText: '知道了',
      }).then(({ confirm }) => confirm && fn.Tools.goBack({ page }))
    } else if (isTold) showToast(message)
    return rules.fail(true, message)
  }

  async function send<T>(options: requestOptions, page?: Page, isRepeated = false): Promise<responseEnvelope<T>> {
    for (const [name, value] of Object.entries(defaults)) (options as unknown as Body)[name] ??= value

    const domain = options.domain || defaults.domain
    if (!fn.Tools.isAuthDomainApp(domain)) {
      console.error('无权限的插件请求,', domain)
      return rules.fail('NotAccess', '无插件访问权限')
    }

    if (options.isShowLoad) setLoad(true, page)
    const call = toCall(options, domain)
    const isSent = await rules.identify(call, options, page)
    const answer = isSent ? await exchange(call, options) : undefined
    stopPullDownRefresh(page)
    if (options.isShowLoad) setLoad(false, page)

    if (!isSent) return refuseLogin(page)
    if (!answer) {
      rules.onNoAnswer(options, page)
      return { _ok: false, _failType: 'SystemError', _failMessage: '系统异常' }
    }

    const { statusCode, body } = answer
    const code = String(body.code)
    const isServed = statusCode === 200 || !options.isErrorHandle
    if (!options.isErrorHandle) body._status = statusCode
    if (isServed && code === '200') return Object.assign(body, { _ok: true }) as responseEnvelope<T>

    if (!isServed || !options.isErrorHandle) {
      if (options.isErrorAlert && isHeard(page)) showToast('系统异常 500')
      return Object.assign(body, rules.fail('SystemError', '系统异常'))
    }
    if (code === '401' && rules.onLoginRefused(call, options, page) && !isRepeated) return send(options, page, true)
    return Object.assign(body, explain(code, body.message, options, page))
  }

  return {
    post: (options, page = topPage()) => send(Object.assign(options, { method: 'POST' }), page),
    get: (options, page = topPage()) => send(Object.assign(options, { method: 'GET' }), page),
    uploadFile: (options, page = topPage()) =>
      asSending(page, () => send(Object.assign(options, { method: 'POST', requestType: 'uploadFile' }), page)),
    async jsonp(options) {
      if (!options.url) throw new Error('url is necessary')
      return (await import('./jsonp')).jsonp(options)
    },
    showToast,
    setLoad,
  }
}

/** Fetches a JSON file. */
export async function getFile(url: string, timeout?: number) {
  const answer = await request({ url, method: 'GET', timeout, cached: true }).catch(() => undefined)
  const body = answer?.statusCode === 200 ? readJson<object>(answer.data) : undefined
  return { answer, body: typeof body === 'object' ? Object.assign(body, { _ok: true as const }) : undefined }
}
