import type { linkRecord } from '@/types/link'
import type { userInfo } from '@/types/member'
import type { platformConfig } from '@/types/platform'
import type { Thing } from './pictures/things'

/** Somebody who can log in. Only `member` ever leaves the platform. */
export interface Account {
  mobile: string
  password: string
  /** In ms. */
  joinedAt: number
  /** Who the account is for WeChat. */
  wechatCode?: string
  /** Who brought the member in, and when, in ms. */
  recommenderCode?: string
  recommendedAt?: number
  member: userInfo & { memberCode: string }
}

/** An entry on one of the mall's own pages. */
export interface Way {
  /**
   * Under the channels of the home page, among the ways to buy, or with the services of the mine page, where "work" is
   * for members who do some of the mall's work.
   */
  on: 'home' | 'buy' | 'mine' | 'work'
  title: string
  describe?: string
  picture: Thing
  path: linkRecord['path']
  query?: linkRecord['query']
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
  /** What the areas say of themselves. */
  ways: Way[]
  earning: string[]
}
