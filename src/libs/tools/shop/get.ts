import type { userInfo } from '@/types/member'
import { envConfig } from '../../envConfig'
import type { MemberFacade } from '../../facade'
import { storage } from '../../storage'
import { $store } from '../../store'
import { sameLogin, storedToken } from '../../token'
import { isEmpty, toMoneyCount, vDefend } from '../../utils'

export interface pageLogEntry {
  origin: string
  query: Record<string, string>
  path: string
  title?: string
}

/** How many pieces of a goods a member may buy. */
export interface quota {
  baseQuota?: number | string
  /** 1 in total, 2 a day, 3 a week, 4 a month. */
  limitWay?: number | string
  memberQuota?: number | string
  surplusQuota?: number | string
}

export interface quotaText {
  isBuy: boolean
  isQuota: boolean
  errorText: string
  tip: string
  surplusTip: string
  min: number
  max: number
}

export interface ShopGetTools {
  getMyMemberCode(): string | undefined
  getRememberPasswordStorageData(): { mobile: string; password?: string } | null
  setRememberPasswordStorageData(mobile: string, password?: string): void
  removeRememberPasswordStorageData(): void
  setCustomFormSubmitState(decorationId: string | number, submitId: unknown): void
  /** Takes the hand-over of a sent form; a second call finds none. */
  getCustomFormSubmitState(decorationId: string | number): { submitId: unknown; decorationId: string | number } | false
  setHistoryPageLog(title?: string): void
  getHistoryPageLog(): { current: Partial<pageLogEntry>; from: Partial<pageLogEntry>; data: pageLogEntry[] }
  /** Asks the server whether the stored token still counts, and reads the member when it does. */
  verifyToken(isInit?: boolean): Promise<boolean>
  getMemberInfo(): Promise<userInfo | undefined>
  toMoneyCount: typeof toMoneyCount
  getQuotaText(limit?: quota | false | null): quotaText
  isFirstDay(): 0 | 1
}

const { encryptToBase64, decryptFromBase64 } = vDefend
const halfAnHour = 30 * 60 * 1000
const aDay = 24 * 60 * 60 * 1000
const periods = ['', '累计', '每天', '每周', '每月']

function getQuotaText(limit?: quota | false | null): quotaText {
  const text = { isBuy: true, isQuota: false, errorText: '', tip: '', surplusTip: '', min: 1, max: 9999999 }
  if (!limit) return text

  const { baseQuota, limitWay, memberQuota, surplusQuota } = limit
  text.isQuota = true
  if (!isEmpty(baseQuota)) text.min = Number(baseQuota)

  const period = periods[Number(limitWay)]
  if (period && !isEmpty(memberQuota)) text.tip = `每人${period}限购${memberQuota}件`

  if (isEmpty(surplusQuota) || Number(surplusQuota) < 0) return text
  text.max = Number(surplusQuota)
  return text.max < text.min ? { ...text, errorText: '超过最大购买数量', min: 0, max: 0, isBuy: false } : text
}

function isFirstDay(): 0 | 1 {
  const flag = storage.get('isFirstDay') || { value: 1, time: Date.now() + aDay }
  if (flag.time <= Date.now()) flag.value = 0
  storage.set('isFirstDay', flag)
  return flag.value
}

export function createShopGetTools(fn: MemberFacade): ShopGetTools {
  return {
    getMyMemberCode: () => $store.get_userInfo?.memberCode,

    // Each text is the key of the next, so a record copied from another platform's app can't be read.
    setRememberPasswordStorageData(mobile, password) {
      const s = encryptToBase64(fn.Tools.getSid(), envConfig.rememberLoginKey)
      const m = encryptToBase64(mobile, s)
      storage.set('_pS_vf_fData', { s, m, p: password ? encryptToBase64(password, m) : null })
    },

    getRememberPasswordStorageData() {
      const kept = storage.get('_pS_vf_fData')
      if (!kept) return null

      const { s, m, p } = kept
      const sid = fn.Tools.getSid()
      // Records of earlier versions stand in clear.
      const isPlain = String(s) === sid
      if (!isPlain && decryptFromBase64(s, envConfig.rememberLoginKey) !== sid) return null

      const mobile = isPlain ? m : decryptFromBase64(m, s)
      const password = isPlain || !p ? p : decryptFromBase64(p, m)
      if (mobile === undefined) return null
      return password ? { mobile, password } : { mobile }
    },

    removeRememberPasswordStorageData: () => storage.remove('_pS_vf_fData'),

    setCustomFormSubmitState(decorationId, submitId) {
      const sent = storage.get('customFormSubmitState') || {}
      sent[`key${decorationId}`] = { time: Date.now() + halfAnHour, submitId }
      storage.set('customFormSubmitState', sent)
    },

    getCustomFormSubmitState(decorationId) {
      const sent = storage.get('customFormSubmitState')
      if (isEmpty(sent)) return false

      const fresh = Object.entries(sent).filter(([, { time }]) => time > Date.now())
      const { [`key${decorationId}`]: mine, ...others } = Object.fromEntries(fresh)
      storage.set('customFormSubmitState', others)
      return mine ? { submitId: mine.submitId, decorationId } : false
    },

    setHistoryPageLog(title) {
      const { origin, query, path } = fn.Tools.getCurrentPageParams()
      $store.set_historyPageLog([...$store.get_historyPageLog, { origin, query, path, ...(title && { title }) }])
    },

    getHistoryPageLog() {
      const data = $store.get_historyPageLog
      return { current: data.at(-1) ?? {}, from: data.at(-2) ?? {}, data }
    },

    async verifyToken(isInit) {
      // Without a readable one the client would open the login page.
      if (!storedToken()) return false

      // The member may log in or out while the old token is being checked: then the answer is no longer about them.
      const isCurrent = sameLogin()
      const { _ok, _status, code } = await fn.Http.post({
        url: 'mall-portal-api/api/member/info/verifyToken',
        isErrorAlert: false,
        isErrorHandle: false,
      })
      // Only the platform's own word ends a login. After silence or a failure on the way the next show asks again.
      if (!_ok && (_status !== 200 || code === undefined)) return true
      if (!isCurrent()) return _ok

      if (!_ok) await fn.Tools.setUserInfo()
      else if (isInit || !$store.get_userInfo?.memberCode) {
        const member = await fn.Tools.getMemberInfo()
        if (member && isCurrent()) await fn.Tools.setUserInfo(member)
      }
      return _ok
    },

    async getMemberInfo() {
      const answer = await fn.Http.post<userInfo>({ url: 'mall-portal-api/api/member/info/getMemberItem' })
      return answer._ok ? answer.data : undefined
    },

    toMoneyCount,
    getQuotaText,
    isFirstDay,
  }
}
