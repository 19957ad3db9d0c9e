import type { ShareContent } from '@/runtime/page'
import type { designComponentRecord, templateContext } from '@/types/design'
import type { linkRecord } from '@/types/link'
import type { posterContext } from '@/types/poster'
import type { MemberFacade } from '../../facade'

export interface ShopSystemTools {
  /** Opens a link: a page, an outside address, the customer service. Asks for a login where the page needs one. */
  toLink(link: linkRecord): void
  navigateToMiniProgram(appid?: string, type?: string, url?: string): void
  isTabbarPage(url?: string): boolean
  goHome(): void
  /** Is the design box to be drawn where a renderer offers the box name `name`? */
  isShowDesignComponents(box: designComponentRecord, name: string, options?: { typeInMode?: string }): boolean
  pageDesignShareInitConfig(template?: templateContext | null): Promise<ShareContent | undefined>
  /** Never answers when the member reads no code. */
  scanCode(): Promise<{ value: string; result: unknown }>
  scanCodeOther(): Promise<{ value: string; result: unknown }>
  scanCodeWxweb(): Promise<{ value: string; result: unknown }>
  /** The crossed-out price, or null. */
  getOriginalPrice<T>(price: unknown, salePrice?: T, costPrice?: T): T | null
  toMoneyFormatShow(value: unknown): string
  createMobileCode(): { createTime: number; code: string }
  getPosterTemplate(options: { type: number }): Promise<posterContext>
}

export declare function createShopSystemTools(fn: MemberFacade): ShopSystemTools
