import type { ModalAnswer, ModalOptions, ToastOptions } from '@/runtime/notices'
import type { linkRecord } from '@/types/link'
import type { operateTime } from '@/types/store'
import type { Side } from '../../facade'

export interface SystemTools {
  /** One page back, or home from the only one. With a text the member reads it first. */
  goBack(options?: { content?: string | null }): void
  /** Opens the page that a login interrupted, else goes back. */
  goFrom(options?: { type?: linkRecord['type']; isClear?: boolean | null }): void
  /** Remembers the current page for `goFrom`. */
  setHistoryRedirectInfo(): void
  /** Opens the page where a member completes what the platform asks for. */
  gotoBindMobile(query?: Record<string, unknown>): void
  /** Path and query as one text; values stand as they are. */
  toUrl(link: { path?: string; query?: Record<string, unknown> }): string
  /** The link record in a JSON text, an empty one where there is none. */
  parseLink(text: unknown): linkRecord
  showToast(options?: ToastOptions): void
  showLoading(options?: { title?: string | null; mask?: boolean | null }): void
  hideLoading(): void
  showModal(options: ModalOptions): Promise<ModalAnswer>
  setClipboardData(text: string): Promise<unknown>
  openConfirm(): void
  openSetting(): void
  isAuthorize(scope: string): Promise<boolean>
  openLocation(options: { latitude: number; longitude: number; name?: string; address?: string; scale?: number }): void
  makePhoneCall(number: string | number): void
  /** An empty title shows the platform's name. */
  setNavigationBarTitle(title?: string | null): void
  /** `<mobileUrl>/<platformId>#/` */
  getLocationOrigin(): string
  getLocationUrl(link: { path?: string; query?: Record<string, unknown> }): string
  windowOpenUrl(url: string): void
  /** Opening hours as the member reads them: "周一至周五" and "08:00-12:00". */
  toWeekString(times: operateTime[]): { week: string; time: string }[]
  toIndexRange(numbers: number[]): { start: number; end: number }[]
  openWxappDebug(): void
  updateApp(): Promise<void>
}

export declare function createSystemTools(fn: Side): SystemTools
