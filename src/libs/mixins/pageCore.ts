import { computed, shallowReactive } from 'vue'
import type { Page, ShareContent } from '@/runtime/page'
import { stopPullDownRefresh } from '@/runtime/refresh'
import type { Query } from '@/runtime/route'
import type { tabbarBaseConfig } from '@/types/design'
import type { AppPath } from '@/types/link'
import type { userInfo } from '@/types/member'
import { appValues } from '../appValues'
import { events } from '../events'
import { $oFN, $vFN } from '../facade'
import { renewOld } from '../pageWork'
import { tokenOwner } from '../storage'
import { $store } from '../store'
import type { systemInfo } from '../tools/global/init'
import { textOf } from '../utils/values'
import { newScrollBase, type pageScrollData, scrollRecord, unscrolled } from './pageScroll'

/** Hooks that a page supplies. Where they are awaited, the next one starts only when this one has finished. */
export interface PageHooks {
  /** Once, with the page's query. */
  _onLoad(query: Query): unknown
  /** First show, refresh and fresh login; awaited. */
  _onBeforeCreate(): unknown
  /** Every show; awaited. To load what others may change. */
  _onBeforeMount(): unknown
  /** First show, refresh and fresh login; awaited. To load the rest: records read themselves again after a change. */
  _onCreated(): unknown
  /** Every show; awaited. */
  _onMounted(): unknown
  /** Once, when elements can be measured. */
  _onReady(): unknown
  _onHide(): unknown
  _onUnload(): unknown
  /** Before the cycle of a refresh; awaited. */
  _onPullDownRefresh(): unknown
  /** Before the app-wide event is raised; awaited. */
  _onReachBottom(): unknown
  _onPageScroll(event: { scrollTop: number }): unknown
}

/** What the member's and the merchant's pages have in common. */
export interface PageCore extends PageHooks {
  /** Whose client makes the page's calls, and whose frame it has. All pages of stores are on the merchant's side. */
  readonly side: 'member' | 'merchant'
  /**
   * A page of the merchant's side that is for the store's customers: nobody needs a store of their own there, and calls are
   * made for the member. They name the store in their data.
   */
  readonly isCustomer: boolean
  /** Base of the app's pictures. */
  $STATIC_RESOURCE_DOMAIN: string
  /** Code of the member whom the page shows its things to, also when their login has ended. */
  pageMember: string
  /** The page's title in the page log. */
  pageNavigatorTitle: string
  /** Shows since the page was opened, refreshed or first seen by a member who has just logged in. */
  pageInShowNum: number
  pageScrollThreshold: number
  pageScrollData: pageScrollData
  /** The page's content is not there yet: the frame shows its loading cover. */
  pageLoad: boolean
  /** The hooks have begun, and with them what the page loads. Merchant pages may be stopped before that. */
  pageHasBegun: boolean
  /** A hook broke off the latest show: what the page was to load may be missing. */
  pageHasFailed: boolean
  /** Why each thing that the page asked for isn't there; empty where another try may help, `thereIsNone` where none will. */
  pageReasons: Map<object, string>
  pageShareEnable: boolean
  /** What is shared when the page is. */
  pageShareWxappData: ShareContent | null
  readonly systemInfo: systemInfo | null
  readonly isUserInfo: userInfo | null
  readonly tabbarBaseConfig: tabbarBaseConfig | null
  readonly appEditionMode: 'base' | 'senior'

  showPageLoad(): void
  hidePageLoad(): void
  showPageShare(): void
  hidePageShare(): void
  setPageScrollData(record?: pageScrollData): void
  pageScrollThresholdUpdate(threshold: number): void
  /** Calls one of the page's methods at most once an interval, and once more after a burst of calls. */
  fnThrottle(method: string, state: string, argument?: unknown): void
  /** The steps of a show cycle that run the hooks, one after another. */
  onBeforeInitPromise(): Promise<void>
  onBeforeCreatePromise(): Promise<void>
  onBeforeMountPromise(): Promise<void>
  onInitedPromise(): Promise<void>
  onCreatedPromise(): Promise<void>
  onMountedPromise(): Promise<void>
}

/** What the page's base keeps, for controls and behaviours. A page without a base has none of it. */
export const coreOf = (page: Page) => page.self as Partial<PageCore>

/** The service has answered, but with nothing. */
export const thereIsNone = '这里什么也没有'

/** Notes why something the page asked for isn't there, or that it has come. */
export function tellReason(page: Page, wanted: object, reason?: string) {
  const { pageReasons } = coreOf(page)
  if (reason === undefined) pageReasons?.delete(wanted)
  else pageReasons?.set(wanted, reason)
}

export interface throttleState {
  now?: number
  last?: number
  interval: number
  timer?: ReturnType<typeof setTimeout>
}

/** Code of the member who is known to be logged in. Some services tell it as a number. */
const memberNow = () => textOf($store.get_userInfo?.memberCode)

/** A field that follows a value elsewhere. In a reactive record it reads as that value. */
const derived = <T>(read: () => T) => computed(read) as unknown as T

export function pageCore(page: Page, self: () => PageCore): PageCore {
  return {
    side: 'member',
    isCustomer: false,
    $STATIC_RESOURCE_DOMAIN: appValues.$STATIC_RESOURCE_DOMAIN,
    pageMember: memberNow() || textOf(tokenOwner()),
    pageNavigatorTitle: '',
    pageInShowNum: 0,
    pageScrollThreshold: 200,
    pageScrollData: unscrolled(),
    pageLoad: true,
    pageHasBegun: false,
    pageHasFailed: false,
    pageReasons: shallowReactive(new Map()),
    pageShareEnable: false,
    pageShareWxappData: null,
    systemInfo: derived(() => $store.get_systemInfo),
    isUserInfo: derived(() => $store.get_userInfo),
    tabbarBaseConfig: derived(() => $store.get_tabbarBaseConfig),
    appEditionMode: derived(() => appValues.$appEditionMode),

    _onLoad() {},
    _onBeforeCreate() {},
    _onBeforeMount() {},
    _onCreated() {},
    _onMounted() {},
    _onReady() {},
    _onHide() {},
    _onUnload() {},
    _onPullDownRefresh() {},
    _onReachBottom() {},
    _onPageScroll() {},

    showPageLoad() {
      self().pageLoad = true
    },
    hidePageLoad() {
      self().pageLoad = false
    },
    showPageShare() {
      self().pageShareEnable = true
    },
    hidePageShare() {
      self().pageShareEnable = false
    },
    setPageScrollData(record) {
      const threshold = self().pageScrollThreshold
      const next = record ?? { ...unscrolled(), thresholdDistance: -threshold, threshold }
      // In place, so that bars and boxes are drawn anew only when what they read of it changes.
      Object.assign(self().pageScrollData, next, { base: next.base ?? newScrollBase() })
    },
    pageScrollThresholdUpdate(threshold) {
      self().pageScrollThreshold = threshold
    },
    fnThrottle(method, field, argument) {
      const members = self() as unknown as Record<string, unknown>
      const state = members[field] as throttleState
      const call = (given: unknown) => (members[method] as (argument: unknown) => void)(given)

      state.now = Date.now()
      if (!state.last || state.now - state.last >= state.interval) {
        state.last = state.now
        call(argument)
        return
      }
      if (state.timer === undefined) page.onEnd(() => clearTimeout(state.timer))
      clearTimeout(state.timer)
      state.timer = setTimeout(() => {
        state.last = state.now
        call(argument)
      }, state.interval)
    },

    async onBeforeInitPromise() {},
    async onBeforeCreatePromise() {
      await self()._onBeforeCreate()
    },
    async onBeforeMountPromise() {
      await self()._onBeforeMount()
    },
    async onInitedPromise() {},
    async onCreatedPromise() {
      await self()._onCreated()
    },
    async onMountedPromise() {
      await self()._onMounted()
    },
  }
}

/** Waits for the work and then goes on, unless a refresh has begun or the page is gone: that ends the cycle. */
export type Step = <T>(work: T | Promise<T>) => Promise<T>

export interface PageDrive {
  toRecomMemberCode(query: Query): Promise<void>
  /** Everything that happens on a show. */
  cycle(isInit: boolean, step: Step): Promise<void>
  /** Before the page's own part of a refresh. */
  beforeRefresh?(): void
}

export interface PageCycles {
  /** Runs the six steps that call the page's hooks. */
  runHooks(step: Step): Promise<void>
  /** The next cycle runs the hooks of a first show. */
  beginAnew(): void
  /**
   * Ends all pages when another member has come to this one, and answers whether it did: what one has seen and typed there is
   * not for the next. They begin at home, or at the tab page where they are.
   */
  givesWay(): boolean
  refresh(): Promise<void>
}

/**
 * Answers the page's events: shows run one after another, a refresh ends whatever cycle hangs and begins at once, and
 * the hooks of a first show run exactly once for each first show, refresh and fresh login.
 */
export function drivePage(page: Page, self: PageCore, drive: PageDrive): PageCycles {
  const ended = Symbol('cycle ended')
  let turn = 0
  let isRunning = false
  let isShowWaiting = false
  const due = { beforeCreate: true, created: true }

  let setLoaded = () => {}
  const loaded = new Promise<void>(resolve => {
    setLoaded = resolve
  })

  function beginAnew() {
    self.pageInShowNum = 1
    due.beforeCreate = true
    due.created = true
  }

  function givesWay() {
    if (!page.isTop()) return false
    const member = memberNow()
    const isOther = Boolean(self.pageMember && member) && self.pageMember !== member
    self.pageMember = member || self.pageMember
    if (!isOther) return false
    const isOfStore = self.side === 'merchant' && !self.isCustomer
    const home = isOfStore ? '/store-app/home/index' : '/pages/home/index'
    const path = page.flags.isTabBar ? (`/${page.route}` as AppPath) : home
    ;(isOfStore ? $oFN : $vFN).Tools.toLink({ path, type: 'reLaunch' })
    return !page.isTop()
  }

  async function runCycle(isInit: boolean, before?: () => unknown) {
    turn += 1
    const mine = turn
    isRunning = true
    self.pageHasFailed = false
    const step: Step = async work => {
      const result = await work
      if (mine !== turn) throw ended
      return result
    }
    try {
      if (before) await step(before() as Promise<unknown>)
      await step(loaded)
      await drive.cycle(isInit, step)
    } catch (error) {
      if (error !== ended) {
        console.error(page.route, error)
        self.pageHasFailed = true
        self.hidePageLoad()
        stopPullDownRefresh(page)
      }
    }
    if (mine !== turn) return
    isRunning = false
    if (isShowWaiting) show()
  }

  function show() {
    if (givesWay()) return
    isShowWaiting = isRunning
    if (isRunning) return
    self.pageInShowNum += 1
    runCycle(false)
  }

  function refresh() {
    isShowWaiting = false
    drive.beforeRefresh?.()
    beginAnew()
    return runCycle(true, () => self._onPullDownRefresh())
  }

  async function runHooks(step: Step) {
    self.pageHasBegun = true
    await step(self.onBeforeInitPromise())
    if (due.beforeCreate) {
      due.beforeCreate = false
      await step(self.onBeforeCreatePromise())
    }
    await step(self.onBeforeMountPromise())
    await step(self.onInitedPromise())
    if (due.created) {
      due.created = false
      await step(self.onCreatedPromise())
    }
    await step(self.onMountedPromise())
    // What it has read for a member who has logged out since would lead a guest to the login.
    if (!self.pageMember || memberNow() || tokenOwner()) renewOld(page)
  }

  page.self = self as unknown as Record<string, unknown>
  page.shareContent = () => self.pageShareWxappData
  page.on('load', async query => {
    self.showPageLoad()
    await drive.toRecomMemberCode(query).catch(error => console.error(page.route, error))
    try {
      return self._onLoad(query)
    } finally {
      setLoaded()
    }
  })
  page.on('show', show)
  page.on('ready', () => {
    self.setPageScrollData()
    return self._onReady()
  })
  page.on('hide', () => self._onHide())
  page.on('unload', () => {
    turn += 1
    return self._onUnload()
  })
  page.on('pullDownRefresh', refresh)
  page.on('reachBottom', async () => {
    await self._onReachBottom()
    const { base } = self.pageScrollData
    events.emit('changeEmitReachBottom', { status: true, keyData: base && { ...base } })
  })
  page.on('scroll', scrollTop => {
    self.setPageScrollData(scrollRecord(scrollTop, self.pageScrollThreshold, self.pageScrollData))
    return self._onPageScroll({ scrollTop })
  })

  return { runHooks, beginAnew, refresh, givesWay }
}
