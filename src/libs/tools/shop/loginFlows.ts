/*
 * Carries out the WeChat logins, the WeChat authorisation and the cancelling of an account. Each
 * flow asks the member or the runtime first, then the server, and acts on the answer through
 * fn.Tools, where setToken and logoutLogin do the storing and clearing. Flows that wait note the
 * page on top at the start, since the member may have moved on by the time the answer arrives.
 */
import { startPullDownRefresh } from '@/runtime/refresh'
import { services } from '@/runtime/services'
import { topPage } from '@/runtime/stack'
import type { token } from '@/types/member'
import type { MemberFacade } from '../../facade'
import { isUnanswered, tellFailure } from '../../mixins/request'
import { storage } from '../../storage'
import type { ShopLoginTools } from './login'

/**
 * In milliseconds, as it is added to Date.now().
 */
const tenMinutes = 600_000

type LoginFlows = Pick<ShopLoginTools, 'login_wxweb' | 'login_appwx' | 'login_auth_wxapp' | 'cancelAccount'>

/** Flows that a plain browser never takes, or a member once at most. */
export function createLoginFlows(fn: MemberFacade): LoginFlows {
  const notify = (content: string) =>
    fn.Tools.showModal({ title: '提示', content, showCancel: false, confirmText: '确定' })

  return {
    async login_wxweb(type = 'login') {
      // Stored before the request, because opening the answer's address leaves the page and
      // nothing in memory can be relied on afterwards.
      storage.set('wxwebAuthType', type)
      storage.set('wxwebAuthEnd', Date.now() + tenMinutes)
      const answer = await fn.Http.post<string>({
        url: 'mall-portal-api/api/login/getMpOauth2Service',
        data: { redirectUri: location.origin + location.pathname },
        isToken: false,
        isShowLoad: true,
      })
      if (answer._ok) fn.Tools.windowOpenUrl(answer.data)
    },

    async login_appwx() {
      const page = topPage()
      // Without a code this never settles, so nothing below runs and the tool itself has told the
      // member.
      const code = await fn.Tools.getCode_wxapp()
      const answer = await fn.Http.post<token>({
        url: 'mall-portal-api/api/login/getAppOauth2',
        data: { code },
        isToken: false,
        isShowLoad: true,
      })
      if (!answer._ok) {
        await notify(`授权登录失败:${answer.message ?? answer._failMessage}`)
        // Leads home only if the member is still on the page they started from. With no page
        // known, the comparison with false lets it go ahead.
        if (page?.isTop() !== false) fn.Tools.goHome()
        return
      }
      // Awaited, so the token is stored and the member read before the way back is taken.
      await fn.Tools.setToken(JSON.stringify(answer.data))
      fn.Tools.showToast({ title: '登录成功', icon: 'success', mask: false })
      if (page?.isTop() !== false) fn.Tools.goFrom()
    },

    async login_auth_wxapp() {
      const page = topPage()
      const code = await fn.Tools.getCode_wxapp()
      const profile = await services.getProfile().catch(() => undefined)
      // A member who gives no profile ends the flow quietly, before the server is asked.
      if (!profile) return

      const answer = await fn.Http.post({
        url: 'mall-portal-api/api/member/info/maAuth',
        data: { code },
        isErrorHandle: false,
        isShowLoad: true,
      })
      if (answer._ok) {
        // Passing isInit makes initMember wait for its check, even straight after a confirmed
        // login.
        await fn.Tools.initConfigApp({ isInit: true })
        fn.Tools.showToast({ title: '授权成功', icon: 'success', mask: false })
        page?.later(1000, () => startPullDownRefresh(page))
        return
      }
      const { confirm } = await fn.Tools.showModal({ title: '提示', content: answer.message ?? answer._failMessage })
      if (confirm) startPullDownRefresh(page)
    },

    async cancelAccount() {
      const { confirm } = await fn.Tools.showModal({
        title: '注销账号',
        content:
          '账号注销具有不可逆转和不可撤销性，账号一旦注销将无法恢复，账号内的全部数据将被清空（包括但不限于余额、资产等），是否继续！',
        confirmText: '确认注销账号',
        cancelText: '取消',
      })
      if (!confirm) return

      // Reached only after the member has confirmed.
      const answer = await fn.Http.post({ url: 'mall-portal-api/api/member/info/cancelAccount', isShowLoad: true })
      // Without an answer the account may be gone all the same: its login then counts no more.
      const isGone = answer._ok || (isUnanswered(answer) && !(await fn.Tools.verifyToken()))
      // A plain refusal keeps the login and is told. The token is checked only when no answer
      // came, and if it still counts, the account is taken to exist.
      if (!answer._ok && !isGone) return tellFailure(answer)

      // Awaited, so the logout and its jump to another page follow once the message is answered.
      await notify('注销成功')
      await fn.Tools.logoutLogin()
    },
  }
}
