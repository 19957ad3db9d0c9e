import type { userInfo } from '@/types/member'
import type { MemberFacade } from '../../facade'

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
  toMoneyCount(value: unknown, options?: Record<string, unknown>): string
  getQuotaText(limit: quota | false): quotaText
  isFirstDay(): 0 | 1
}

export declare function createShopGetTools(fn: MemberFacade): ShopGetTools
