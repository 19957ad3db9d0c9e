import {
  hideLoading,
  type ModalAnswer,
  type ModalOptions,
  showLoading,
  showModal,
  showToast,
  type ToastOptions,
} from '@/runtime/notices'
import type { Page } from '@/runtime/page'
import { parseRoute } from '@/runtime/route'
import { services } from '@/runtime/services'
import { stackLength, topPage } from '@/runtime/stack'
import type { AppPath, linkQuery, linkRecord, pageLink } from '@/types/link'
import type { operateTime } from '@/types/store'
import type { Side } from '../../facade'
import { onFirstUse } from '../../firstUse'
import { readJson } from '../../json'
import type { Route } from '../../pageRoutes'
import { storage } from '../../storage'
import { isEmpty, urlEncode } from '../../utils'
import { isPlainRecord, listOf, textOf } from '../../utils/values'

export interface SystemTools {
  /**
   * One page back, or home from the only one. With a text the member reads it first. `page` is the one to leave, the one on
   * top when absent: nothing happens once the member has gone on to another.
   */
  goBack(options?: { content?: string | null; page?: Page }): void
  /** Opens the page that a login interrupted, unless that was another member's; else goes back. */
  goFrom(options?: { type?: linkRecord['type']; isClear?: boolean | null }): void
  /** Remembers the current page for `goFrom`. */
  setHistoryRedirectInfo(): void
  /**
   * Opens the page where a member completes what the platform asks for. It takes the place of the page that `from` names, if
   * any, and leads back there.
   */
  gotoBindMobile(query?: linkQuery): void
  /** Path and query as one text; values stand as they are. */
  toUrl(link: pageLink): string
  /** The link record in a JSON text, an empty one where there is none. */
  parseLink(text: unknown): linkRecord
  showToast(options?: ToastOptions): void
  /** Belongs to the page that asks: the one on top when absent. */
  showLoading(options?: { title?: string | null; mask?: boolean | null }, page?: Page): void
  hideLoading(page?: Page): void
  showModal(options: ModalOptions): Promise<ModalAnswer>
  setClipboardData(text: string): Promise<unknown>
  openConfirm(): void
  openSetting(): void
  isAuthorize(scope: string): Promise<boolean>
  openLocation(options: { latitude: number; longitude: number; name?: string; address?: string; scale?: number }): void
  makePhoneCall(number: string | number): void
  /** An empty title shows the platform's name. */
  setNavigationBarTitle(title?: string | null, page?: Page): void
  /** `<mobileUrl>/<platformId>#/` */
  getLocationOrigin(): string
  /** The web address of a page, whose path has no leading "/" here. */
  getLocationUrl(link: { path?: Route; query?: linkQuery }): string
  windowOpenUrl(url: string): void
  /** Opening hours as the member reads them: "周一至周五" and "08:00-12:00". */
  toWeekString(times: operateTime[]): { week: string; time: string }[]
  toIndexRange(numbers: number[]): { start: number; end: number }[]
  openWxappDebug(): void
  updateApp(): Promise<void>
}

const days = ['周一', '周二', '周三', '周四', '周五', '周六', '周日']

function toUrl({ path = '', query }: { path?: string; query?: linkQuery }) {
  const pairs = urlEncode(query ?? {})
  return pairs ? `${path}?${pairs}` : path
}

function toIndexRange(numbers: number[]) {
  const ranges: { start: number; end: number }[] = []
  for (const number of numbers) {
    const last = ranges.at(-1)
    if (last && number === last.end + 1) last.end = number
    else ranges.push({ start: number, end: number })
  }
  return ranges
}

function daysText({ start, end }: { start: number; end: number }) {
  if (start === end) return days[start]
  return days[start] + (end === start + 1 ? '、' : '至') + days[end]
}

export function createSystemTools(fn: Side): SystemTools {
  const getLocationOrigin = () => `${fn.Tools.getAppExtConfig().mobileUrl}/${fn.Tools.getSid()}#/`

  function goBack({ content, page = topPage() }: { content?: string | null; page?: Page } = {}) {
    const leave = () => {
      if (page?.isTop() === false) return
      if (page && stackLength() > 1) page.back()
      else fn.Tools.goHome()
    }
    if (isEmpty(content)) leave()
    else if (page?.isTop() !== false)
      showModal({ title: '提示', content: content as string, showCancel: false }).then(leave)
  }

  return {
    goBack,

    goFrom({ type, isClear } = {}) {
      const from = storage.get('historyRedirectInfo')
      const sentAway = storage.get('historyRedirectMember')
      const member = fn.Tools.getUserInfo('memberCode')
      if (isClear !== false) storage.remove('historyRedirectInfo')
      const isOther = sentAway && member && textOf(member) !== sentAway
      if (!from || isOther) return goBack()

      const { route, query } = parseRoute(from)
      fn.Tools.toLink({ type: type || 'reLaunch', path: `/${route}` as AppPath, query })
    },

    setHistoryRedirectInfo() {
      storage.set('historyRedirectInfo', fn.Tools.getUrlString())
      storage.set('historyRedirectMember', String(topPage()?.self.pageMember ?? ''))
    },

    gotoBindMobile(query = {}) {
      const path = '/packSub/bindForce/index'
      if (`/${topPage()?.route}` !== path) fn.Tools.toLink({ path, query, type: query.from ? 'redirectTo' : undefined })
    },

    toUrl,

    parseLink(text) {
      const link = readJson<linkRecord>(text)
      return isPlainRecord(link) ? link : { name: '', type: '', path: '', query: {} }
    },

    showToast,
    showLoading: ({ title, mask } = {}, page = topPage()) =>
      showLoading(page, { title: title ?? '加载中...', mask: mask ?? true }),
    hideLoading: (page = topPage()) => hideLoading(page),
    showModal,

    setClipboardData: text => services.copyText(text),

    async openConfirm() {
      const { confirm, cancel } = await showModal({
        title: '操作提醒',
        content: '执行此操作需要您的授权，请确认授权',
      })
      if (confirm) services.openSetting()
      else if (cancel) showToast({ title: '您拒绝了授权，此操作失败！', duration: 1000 })
    },

    openSetting: () => services.openSetting(),
    isAuthorize: scope => services.isAuthorized(scope),
    openLocation: place => {
      services.openLocation({ scale: 18, ...place }).catch(error => console.error('openLocation fail', error))
    },
    makePhoneCall: number => services.makePhoneCall(String(number)),

    setNavigationBarTitle(title, page = topPage()) {
      if (page) page.title = textOf(title) || fn.Tools.getShopInfo('name') || ''
    },

    getLocationOrigin,
    getLocationUrl: ({ path, query }) => getLocationOrigin() + (path ? toUrl({ path, query }) : ''),

    windowOpenUrl: url => services.openWindow(url),

    toWeekString: times =>
      listOf(times).map(({ weekList, timeArr }) => ({
        week: toIndexRange(listOf(weekList)).map(daysText).join('、'),
        time: listOf(timeArr)
          .map(({ begin, end }) => `${begin}-${end}`)
          .join('、'),
      })),

    toIndexRange,

    async openWxappDebug() {
      const { confirm, cancel } = await showModal({
        title: '提示',
        content: '！！！',
        confirmText: '是',
        cancelText: '否',
      })
      if (confirm || cancel) services.setDebugConsole(confirm)
    },

    async updateApp() {
      const code = await onFirstUse(() => import('../updateApp'))
      await code?.updateApp(fn)
    },
  }
}
