import type { userInfo } from '@/types/member'
import type { platformConfig } from '@/types/platform'

/** Somebody who can log in. Only `member` ever leaves the platform. */
export interface Account {
  mobile: string
  password: string
  /** Who the account is for WeChat. */
  wechatCode?: string
  recommenderCode?: string
  member: userInfo & { memberCode: string }
}

/**
 * The live state of the demo tenant. These are the records that every service depends on; an area adds its own by
 * declaring them here from its file and seeding them there.
 */
export interface DemoRecords {
  platform: platformConfig
  accounts: Account[]
  /** Who is logged in: member codes by token. */
  logins: Map<string, string>
}
