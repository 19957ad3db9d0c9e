import type { MemberFacade } from '../../facade'

/** The page-view record. */
export interface sensorsEvent {
  distinctId?: string
  userId: string
  event: string
  currentPage: { title: string; url: string; urlPath: string }
  shareAttr: { shareUserId: unknown; urlPath: string }
  custom: Record<string, unknown>
  storeId?: string | number
  [field: string]: unknown
}

export interface sensorsOptions {
  sensorsType: 'page' | 'share'
  /** The page's own say on its record. */
  update(record: { data: sensorsEvent; sensorsType: 'page' | 'share' }): sensorsEvent | Promise<sensorsEvent>
  storeId?: string | number
}

export interface ShopInitTools {
  /** Brings a member page to a working state, on every show. */
  initConfigApp(options?: { isInit?: boolean }): Promise<void>
  initConfigShopApp(options?: { isInit?: boolean }): Promise<void>
  initConfigTabbar(): Promise<true>
  getSensorsData(options: sensorsOptions): Promise<sensorsEvent>
  initSensorsData(options: sensorsOptions): Promise<void>
}

export declare function createShopInitTools(fn: MemberFacade): ShopInitTools
