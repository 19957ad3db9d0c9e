/*
 * Builds the base addresses of the backend services and decides which of them the tenant may use.
 * A fixed table of services is turned into entries once per module load, and all instances share
 * them. `initDomain` has to run first: it fills the entries from the gateway and the developer's
 * overrides, then publishes them in storage. Address and permission lookups read that stored
 * table, not the one in memory, so a change to an entry counts only once it is stored. Whether a
 * programme is enabled is looked up afresh in the shop information on each call.
 */
import type { authApp } from '@/types/platform'
import { appValues } from '../../appValues'
import type { Side } from '../../facade'
import { storage } from '../../storage'

export interface domainEntry {
  label: string
  /** Code of the programme that opens the domain to the app. */
  appCode?: string
  /** A developer's own base address. */
  value: string
  /** True: reached through the gateway, with the key as a path segment. False: `value` is the service's own base. */
  proxy: boolean
  /**
   * The gateway's address, used when `value` is empty and `proxy` is true. It is empty until
   * `initDomain` has run.
   */
  default: string
}

/**
 * What a developer may store per service key. A missing or null `value` means no own address, and
 * a missing or null `proxy` means true.
 */
export type domainOverrides = Record<string, { value?: string | null; proxy?: boolean | null }>

/** Name of each service, and the code of the programme that opens it. The empty code is always open. */
const services = {
  STATIC_RESOURCE_DOMAIN: ['静态资源'],
  APP_MAIN_DOMAIN: ['主程序'],
  STORE_MAIN_DOMAIN: ['门店', 'o2o-store'],
  GROUP_BOOKING_DOMAIN: ['拼团', 'group-booking'],
  LUCKLY_BUYING_DOMAIN: ['幸运团', 'luckly-buying'],
  CHECK_IN_DOMAIN: ['签到', 'check-in'],
  TEAM_DIVIDNED_DOMAIN: ['团队分红', 'team-dividend'],
  DISTRIBUTION_DOMAIN: ['分销', 'distribution'],
  EXPRESS_ASSISTANT_DOMAIN: ['快递助手', 'express-assistant'],
  REGION_DIVIDEND_DOMAIN: ['区域分红', 'region-dividend'],
  CUSTOM_GROUP_BUYING_LEVEL_DOMAIN: ['社群团购', 'custom_group_buying_level'],
  MERCHANT_DOMAIN: ['招商', 'merchant'],
  integral_presented_domain: ['资产转增', 'integral-presented'],
  store_shareholder_domain: ['门店股东', 'store-shareholder'],
  CASHIER_DESK_DOMAIN: ['收银台', 'cashier-desk'],
  GROUP_BOOKING_ROLE_DOMAIN: ['角色拼团', 'group-booking-role'],
  DEALER_DOMAIN: ['经销商', 'dealer'],
  SHORT_VIDEO_DOMAIN: ['短视频', 'short-video'],
  ANSWER_REWARD_DOMAIN: ['答题有礼', 'answer-reward'],
  MINI_LIVE_DOMAIN: ['小程序直播'],
  STORE_DISTRIBUTION_DOMAIN: ['数字门店分销', 'store-distribution'],
  STORE_MERCHANTS_DOMAIN: ['数字门店招商', 'store-merchants'],
  STORE_BONUS_DOMAIN: ['数字团队分红', 'store-bonus'],
  STORE_OPERATION_DOMAIN: ['数字运营中心', 'store-operation'],
  STORE_PARTNER_DOMAIN: ['数字合伙人', 'store-partner'],
  ROSE_CONVERSION_DOMAIN: ['Brindlo', 'rose-conversion'],
  TEAM_LEVEL_AUDIT_DOMAIN: ['团队等级审核', 'team-level-audit'],
  newcomer_reward_domain: ['新人奖', 'newcomer-reward'],
  DISCOUNT_REWARD_DOMAIN: ['优惠奖励', 'discount-reward'],
  FREE_GIVING_DOMAIN: ['Gavvet', 'free-giving'],
  BOSS_BONUS_DOMAIN: ['老板分红', 'boss-bonus'],
  SEED_GRASS_DOMAIN: ['种草', 'seed-grass'],
  SUPPLIERS_MAIN_DOMAIN: ['供应商', 'suppliers'],
  CHAIN_MOVE_DOMAIN: ['链动', 'chain-move'],
  EVERY_SIGN_IN_DOMAIN: ['每日签到', 'every-sign-in'],
  DOCTOR_STORE_DOMAIN: ['医师门店', 'doctor-store'],
  SUDOKU_DOMAIN: ['九宫格', 'sudoku'],
  TEST_SERVER: ['测试功能服务', ''],
  SCRATCH_CARD_DOMAIN: ['刮刮卡', 'scratch-card'],
  FRIENDS_MATERIAL_DOMAIN: ['朋友圈素材', 'friends-material'],
  ORBITAN_DOMAIN: ['Orbitan设备', 'orbitan'],
  CHAIN_MOVE_Q_DOMAIN: ['链动Q', 'chain-move-q'],
  ARTICLE_MANAGE_DOMAIN: ['文章管理', 'article-manage'],
  SHAREHOLDER_DOMAIN: ['股东分红', 'shareholder'],
  INTEGRAL_SHOP_DOMAIN: ['积分商城', 'integral-shop'],
  PUSH_N_BACK_1_DOMAIN: ['推N返1', 'push-n-back-1'],
  VESKOR_DOMAIN: ['Veskor供应链', 'discount-area'],
  DISCOUNT_AREA_DOMAIN: ['折扣专区', 'discount-area'],
  PERIODIZATION_DOMAIN: ['Quentar', 'periodization'],
  CROWD_FUNDING_DOMAIN: ['众筹', 'crowd-funding'],
  DOU_DRAINAGE_DOMAIN: ['抖音CPS', 'dou-drainage'],
  KNOWLEDGE_PAYMENT_DOMAIN: ['知识付费', 'knowledge-payment'],
  HOPLIN_DOMAIN: ['Hoplin', 'hoplin'],
} satisfies Record<string, [label: string, appCode?: string]>

/**
 * Derived from the table, so a service added there is a valid key at once.
 */
export type DomainKey = keyof typeof services

export interface DomainTools {
  /** The service domains by key. */
  domainConfig: Record<DomainKey, domainEntry>
  /**
   * Has to run before addresses are asked for, and again after the overrides or the gateway
   * change.
   */
  initDomain(): void
  /** Base address of a domain, to which a service's path is appended. A text that is no key comes back unchanged. */
  getApiDomain(key: string): string
  /**
   * The main programme and the static resources are open whatever the tenant has enabled. Other
   * keys depend on their programme code, and an unknown key is closed.
   */
  isAuthDomainApp(key: string): boolean
  /** Is the programme enabled for the tenant? */
  isAuthApp(appCode: string | undefined): boolean
  /**
   * The last entry with this code, or null if the code is empty, the tenant has no list or nothing
   * matches.
   */
  getAuthAppItemInfo(appCode: string | undefined): authApp | null
  /** The tenant's name for the programme, or "平台". */
  getAuthAppItemName(appCode: string | undefined): string
  getApiDomainUrl(): string
  getApiDomainName(): string
}

/**
 * A service listed without a code keeps `appCode` undefined, which is not the same as '':
 * undefined stays closed, '' is open.
 */
const toEntry = ([label = '', appCode]: readonly string[]): domainEntry => ({
  label,
  appCode,
  value: '',
  proxy: true,
  default: '',
})

/** One table for both sides. */
const domainConfig = Object.fromEntries(
  Object.entries(services).map(([key, service]) => [key, toEntry(service)]),
) as Record<DomainKey, domainEntry>

export function createDomainTools(fn: Side): DomainTools {
  // With nothing stored yet this finds no entry, so `getApiDomain` hands keys back unchanged.
  const findEntry = (key: string) => (storage.get('domainConfigOptions') || undefined)?.[key]

  const tools: DomainTools = {
    domainConfig,

    initDomain() {
      const gateway = fn.Tools.getAppExtConfig().domain_url
      const overrides = storage.get('apiDomainConfig') || {}
      // Each entry is overwritten completely, so an override that has been removed leaves no trace
      // in the shared table.
      for (const [key, entry] of Object.entries(domainConfig)) {
        entry.value = overrides[key]?.value || ''
        // `??` and not `||`, because a stored false has to survive.
        entry.proxy = overrides[key]?.proxy ?? true
        entry.default = gateway
      }
      // Read after the loop, when the override has been applied.
      const { value } = domainConfig.STATIC_RESOURCE_DOMAIN
      appValues.$STATIC_RESOURCE_DOMAIN = `${value || gateway}/static-resource/`
      // Comes last, since the lookups see only what is stored here.
      storage.set('domainConfigOptions', domainConfig)
    },

    getApiDomain(key) {
      const entry = findEntry(key)
      if (!entry) return key
      return entry.proxy ? `${entry.value || entry.default}/${key}/` : `${entry.value}/`
    },

    isAuthDomainApp: key =>
      key === 'APP_MAIN_DOMAIN' || key === 'STATIC_RESOURCE_DOMAIN' || tools.isAuthApp(findEntry(key)?.appCode),

    // The empty code is tested first, because `getAuthAppItemInfo` answers null for it.
    isAuthApp: appCode => appCode === '' || tools.getAuthAppItemInfo(appCode) !== null,

    getAuthAppItemInfo(appCode) {
      const enabled = fn.Tools.getShopInfo('authAppLst')
      if (!appCode || !Array.isArray(enabled)) return null
      // `app?.` skips null entries in the tenant's list, and `findLast` lets a later duplicate
      // win.
      return enabled.findLast(app => app?.appCode === appCode) ?? null
    },

    // An entry with an empty title falls back to the default name too.
    getAuthAppItemName: appCode => tools.getAuthAppItemInfo(appCode)?.title || '平台',

    getApiDomainUrl: () => tools.getApiDomain('APP_MAIN_DOMAIN').replace(/(\/[^/]*){2}$/, ''),

    // The last but one of the pieces between dots; an address without a dot gives ''.
    getApiDomainName: () => tools.getApiDomainUrl().split('.').at(-2) ?? '',
  }
  return tools
}
