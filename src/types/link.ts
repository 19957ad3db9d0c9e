import type { Route } from '@/libs/pageRoutes'

/** A page as links name it: "/packOrder/pay/index", with its own query or without. */
export type AppPath = `/${Route}` | `/${Route}?${string}`

export type OpenType =
  'switchTab' | 'reLaunch' | 'navigate' | 'navigateTo' | 'redirect' | 'redirectTo' | 'navigateToMiniProgram'

/** What the page is to know. Lists and records don't fit into an address; a ref has to give its `.value`. */
export type linkQuery = Record<string, string | number | boolean | null | undefined>

/** A navigation target. Templates and the platform's configuration keep it as JSON text, which `parseLink` reads. */
export interface linkRecord {
  /** Label of the link in the design tool. */
  name?: string
  /** Empty or unknown: pushed on the page stack. */
  type?: OpenType | ''
  /** "ONLINE_CUSTOMER" stands for the tenant's customer service. */
  path?: AppPath | 'ONLINE_CUSTOMER' | '/' | ''
  query?: linkQuery
  /** A full address. Wins over `path` and `query`. */
  url?: string
  /** Of a link to a mini-program. */
  config?: { appid?: string; type?: string }
  events?: Record<string, (carried: unknown) => void>
}

/** A page with its query, to be shared or written as text. */
export type pageLink = Pick<linkRecord, 'path' | 'query'>
