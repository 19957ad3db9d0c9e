import type { authApp } from '@/types/platform'
import type { Side } from '../../facade'

export interface domainEntry {
  label: string
  /** Code of the programme that opens the domain to the app. */
  appCode?: string
  /** A developer's own base address. */
  value: string
  /** True: reached through the gateway, with the key as a path segment. False: `value` is the service's own base. */
  proxy: boolean
  default: string
}

export type domainOverrides = Record<string, { value?: string | null; proxy?: boolean | null }>

export type DomainKey = 'APP_MAIN_DOMAIN'

export interface DomainTools {
  /** The service domains by key. */
  domainConfig: Record<DomainKey, domainEntry>
  initDomain(): void
  /** Base address of a domain, to which a service's path is appended. A text that is no key comes back unchanged. */
  getApiDomain(key: string): string
  isAuthDomainApp(key: string): boolean
  /** Is the programme enabled for the tenant? */
  isAuthApp(appCode: string | undefined): boolean
  getAuthAppItemInfo(appCode: string | undefined): authApp | null
  /** The tenant's name for the programme, or "平台". */
  getAuthAppItemName(appCode: string | undefined): string
  getApiDomainUrl(): string
  getApiDomainName(): string
}

export declare function createDomainTools(fn: Side): DomainTools
