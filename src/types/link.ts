import type { Route } from '@/libs/pageRoutes'

/** A page as links name it: "/packOrder/pay/index", with its own query or without. */
export type AppPath = `/${Route}` | `/${Route}?${string}`

export type OpenType =
  'switchTab' | 'reLaunch' | 'navigate' | 'navigateTo' | 'redirect' | 'redirectTo' | 'navigateToMiniProgram'

/** A navigation target. Templates and the platform's configuration keep it as JSON text, which `parseLink` reads. */
export interface linkRecord {
  /** Label of the link in the design tool. */
  name?: string
  /** Empty or unknown: pushed on the page stack. */
  type?: OpenType | ''
  /** "ONLINE_CUSTOMER" stands for the tenant's customer service. */
  path?: AppPath | 'ONLINE_CUSTOMER' | '/' | ''
  query?: Record<string, unknown>
  /** A full address. Wins over `path` and `query`. */
  url?: string
  /** Of a link to a mini-program. */
  config?: { appid?: string; type?: string }
  events?: Record<string, (carried: unknown) => void>
}
