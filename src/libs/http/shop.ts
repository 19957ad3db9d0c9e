import { topPage } from '@/runtime/stack'
import type { MemberFacade } from '../facade'
import { authorization, storedToken } from '../token'
import { toDataFormat } from '../utils/date'
import { maskAnswer, maskRequest } from './log'
import { createClient, getFile } from './send'
import type { MemberHttp, staticAnswer } from './types'

const log = (...parts: unknown[]) => console.log(toDataFormat('HH:mm:ss S', Date.now()), ...parts)

/** The member's side: asks for a login where one is missing, and gives every failure its kind. */
export function createMemberHttp(fn: MemberFacade): MemberHttp {
  let isLoggingIn = false

  /** Once a second at most: a page makes many calls, and all of them find the login gone. */
  function logIn(isForce?: boolean) {
    if (isLoggingIn) {
      console.log('已阻止短期多次重复登录')
      return
    }
    isLoggingIn = true
    setTimeout(() => {
      isLoggingIn = false
    }, 1000)
    fn.Tools.showLoginBox({ isForce })
  }

  function toServeError() {
    const path = '/packSub/serveError/index'
    if (`/${topPage()?.route}` !== path) fn.Tools.toLink({ path, type: 'redirectTo' })
  }

  const client = createClient(fn, {
    identify({ header, data }, { isToken, isForceLogin }, page) {
      const token = storedToken()
      if (token && data) data.authToken = token.token
      if (!isToken) return true

      if (token) header.Authorization = authorization(token)
      else {
        client.setLoad(false, page)
        if (topPage() === page) logIn(isForceLogin)
      }
      return Boolean(token)
    },

    fail: (_failType, _failMessage) => ({ _ok: false, _failType, _failMessage }),

    onLoginRefused({ header }, { isForceLogin }, page) {
      // The member may have logged in anew while the refused call was under way.
      const token = storedToken()
      if (token && header.Authorization && header.Authorization !== authorization(token)) return false

      // The login takes the place of the page that asked or lies over it, never over one that the member opened since.
      if (topPage() === page) logIn(isForceLogin)
      return false
    },

    closedChannel: '未开通的渠道',

    onNoAnswer({ toErrorPage }, page) {
      if (toErrorPage && topPage() === page) toServeError()
    },

    log(url, call, answer) {
      log(`接口成功 ==${url}==`, maskRequest(call))
      log(`返回参数 ==${url}==`, maskAnswer(answer))
    },
  })

  return {
    ...client,

    post(options, page) {
      log('post 请求', options.url)
      return client.post(options, page)
    },

    async static<T>({ domain, url }: { domain: string; url: string }) {
      log('post 请求', url)
      const { answer, body } = await getFile(fn.Tools.getApiDomain(domain) + url, 300_000)
      log('资源成功', url, '返回值', answer)
      const failure = { _ok: false, _failType: 'StaticError', _failMessage: '静态资源请求错误' }
      return (body ?? { ...failure, _status: answer?.statusCode }) as staticAnswer<T>
    },

    toServeError,
  }
}
