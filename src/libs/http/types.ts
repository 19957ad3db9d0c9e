import type { Page } from '@/runtime/page'
import type { DomainKey } from '../tools/global/domain'

/** What a call to the platform's services asks for. A missing or null option takes its default. */
export interface requestOptions {
  /** Path of the service, without a leading "/". */
  url: string
  /** Service domain, the mall itself when absent or empty. */
  domain?: DomainKey | ''
  /** The body. The client writes its own fields into this very record. */
  data?: object | null
  /** Query fields appended to the address. */
  params?: object
  /** Where a list reads in the body, not in the address, which page of rows is wanted: how many rows each has. */
  bodyPageSize?: number
  method?: 'POST' | 'GET'
  /** The call needs the member's token and is not sent without one. Default true. */
  isToken?: boolean
  /** How a missing login is asked for: true opens the login page, false the prompt over the page. Default true. */
  isForceLogin?: boolean
  /** The client itself tells the member of errors. Default true. */
  isErrorAlert?: boolean
  /** The client reads the HTTP status and acts on the codes "401", "403" and "501". Default true. */
  isErrorHandle?: boolean
  isShowLoad?: boolean
  /** Waits so many ms before sending. */
  delayTime?: number
  requestType?: 'request' | 'uploadFile'
  /** A transport failure replaces the page with the network-error page. Member client only. */
  toErrorPage?: boolean
  /** "store": made for the merchant's store, whose identity travels along; "user": made for the member. Merchant client only. */
  statusMode?: 'store' | 'user'
  /** Which client a page's behaviours send it through, where it isn't that of the page's own side. */
  side?: 'member' | 'merchant'
  /** Forgets the merchant's store record, so that its next reader loads it anew. Merchant client only. */
  updateStoreInfo?: boolean
  /**
   * The merchant login makes this call itself: it goes out once, with the token stored by then, and never starts another
   * login. Merchant client only.
   */
  isLoginCall?: boolean
  /** Form field of an uploaded file. */
  name?: string
  filePath?: string
  formData?: Record<string, string>
  onProgressUpdate?: (percent: number) => void
}

/** True stands for a refusal by the service itself, with its own message. */
export type FailType = 'NotLogin' | 'NotAccess' | 'NotOpenedChannel' | 'SystemError' | 'StaticError' | true

interface Answered {
  code?: string | number
  message?: string
  /** The raw body when it was not JSON. */
  strContent?: string
  /** The HTTP status, where `isErrorHandle` is off and so nobody but the caller reads it. */
  _status?: number
}

/** Every call answers one, whatever happened: test `_ok`, then read `data`. */
export type responseEnvelope<T = unknown> =
  | (Answered & { _ok: true; data: T; _failType?: undefined; _failMessage?: undefined })
  | (Answered & { _ok: false; data?: unknown; _failType?: FailType; _failMessage?: string })

/** A static JSON file with `_ok` laid over it. */
export type staticAnswer<T> =
  (T & { _ok: true }) | { _ok: false; _failType?: 'StaticError'; _failMessage?: string; _status?: number }

/**
 * What the member and the merchant client have in common. `page` is the one that asks, the one on top when absent: what a
 * call has to tell is told there and nowhere else, unless the member has sent something by it.
 */
export interface HttpClient {
  post<T = unknown>(options: requestOptions, page?: Page): Promise<responseEnvelope<T>>
  get<T = unknown>(options: requestOptions, page?: Page): Promise<responseEnvelope<T>>
  uploadFile<T = unknown>(options: requestOptions & { filePath: string }, page?: Page): Promise<responseEnvelope<T>>
  static<T = unknown>(options: { domain: string; url: string }): Promise<staticAnswer<T>>
  /** Calls a service that answers by script. Stays unanswered when the script never comes; fails without `url`. */
  jsonp<T = unknown>(options: { url: string; params?: string | object | null }): Promise<T>
  /** Shows the text, or "未知服务错误" for an empty one. */
  showToast(text?: string): void
  setLoad(isShown: boolean, page?: Page): void
}

export interface MemberHttp extends HttpClient {
  /** Replaces the page by the network-error page. */
  toServeError(): void
}

export type MerchantHttp = HttpClient

/** A paged list as the services answer it. */
export interface pagedList<Row> {
  list: Row[]
  total: number
  totalPage: number
}
