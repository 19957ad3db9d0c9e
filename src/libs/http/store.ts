import type { Page } from '@/runtime/page'
import type { MerchantFacade } from '../facade'
import { storage } from '../storage'
import { authorization, storedToken } from '../token'
import { maskAnswer, maskRequest } from './log'
import { createClient, getFile, isHeard } from './send'
import type { MerchantHttp, requestOptions, staticAnswer } from './types'

/** The merchant's side: carries the store's identity, and gets itself a login where one is missing. */
export function createMerchantHttp(fn: MerchantFacade): MerchantHttp {
  const client = createClient(fn, {
    async identify({ header, data }, options, page) {
      if (options.updateStoreInfo) await fn.Tools.clearStoreInfoStorage()
      if (options.isToken) {
        const token = options.isLoginCall ? storedToken() : await fn.Tools.getToken(page)
        if (token) header.Authorization = authorization(token)
        else console.error('请重新登录', maskRequest(options))
        if (!token) return false
      }
      // Without a login nobody has a store.
      if (data && (options.statusMode ?? 'store') === 'store') {
        header.w_store_id = fn.Tools.getStoreId()
        data.storeId = fn.Tools.getStoreId()
      }
      return true
    },

    fail: (_failType, _failMessage) =>
      _failType === 'SystemError' ? { _ok: false, _failType, _failMessage } : { _ok: false },

    onLoginRefused({ header }, { isLoginCall }) {
      // The member may have logged in anew while the refused call was under way.
      const token = storedToken()
      if (token && authorization(token) === header.Authorization) storage.remove('token')
      return !isLoginCall
    },

    closedChannel: '无权限的渠道访问',

    onNoAnswer({ isErrorAlert }, page) {
      if (isErrorAlert && isHeard(page)) client.showToast('请求错误！！！！')
    },

    log: (url, call, answer) => console.log('接口成功', url, maskRequest(call), '返回值', maskAnswer(answer)),
  })

  return {
    ...client,

    async post<T>(options: requestOptions, page?: Page) {
      const answer = await client.post<T>(options, page)
      // Others may have read the record while it was being changed.
      if (options.updateStoreInfo) await fn.Tools.clearStoreInfoStorage()
      return answer
    },

    async static<T>({ domain, url }: { domain: string; url: string }) {
      console.log(domain + url)
      const { body } = await getFile(fn.Tools.getApiDomain(domain) + url)
      return (body ?? { _ok: false }) as staticAnswer<T>
    },
  }
}
