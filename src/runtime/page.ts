import { type Component, getCurrentScope, type InjectionKey, inject, onScopeDispose, shallowReactive } from 'vue'
import type { LoadingOptions } from './notices'
import type { PageFlags, Query, QueryInput, WindowSettings } from './route'

/** Page events and what they carry. */
export interface PageEvents {
  /** Once, with the page's query. */
  load: Query
  /** Right after load, then each time the page comes to the front. */
  show: undefined
  /** Once, when elements can be measured. */
  ready: undefined
  hide: undefined
  unload: undefined
  /** The offset from the top in px. */
  scroll: number
  reachBottom: undefined
  pullDownRefresh: undefined
}

type Handler<E extends keyof PageEvents> = (carried: PageEvents[E]) => unknown

export interface ShareContent {
  title?: string
  path?: string
  imageUrl?: string
}

/** One opened page. Its controls get it from `currentPage()`, tools are handed it or take `topPage()`. */
export interface Page {
  readonly id: string
  readonly route: string
  readonly query: Query
  readonly flags: PageFlags
  readonly settings: WindowSettings
  /** The page's code, once it has arrived. */
  component?: Component
  /** "next": the step back shows it; "away": not laid out. */
  place: 'top' | 'next' | 'away'
  drawn: boolean
  refreshing: boolean
  /** What it waits for; set by `showLoading`. */
  loading?: LoadingOptions
  title: string
  /** The page's own record of data and methods, for controls and tools that need one by name. */
  self: Record<string, unknown>
  /** The page's frame control, which carries popups, posters and the share menu. */
  tAppRef?: unknown
  /** The scroll container that holds the page. */
  element?: HTMLElement
  /** Answers what is shared when the page is. */
  shareContent?: () => ShareContent | null | undefined

  /** Ends with the page or control that is being set up, or by the function it answers. */
  on<E extends keyof PageEvents>(event: E, handler: Handler<E>): () => void
  emit<E extends keyof PageEvents>(event: E, ...carried: PageEvents[E] extends undefined ? [] : [PageEvents[E]]): void
  has(event: keyof PageEvents): boolean
  isTop(): boolean
  /** Back, replace and scroll touch this page alone: they do nothing once another one is on top. */
  back(): void
  replace(route: string, query?: QueryInput): void
  scrollTop(): number
  /** In px from the top. On a covered page the wish is kept until the page shows. */
  scrollTo(top: number, duration?: number): void
  /** Called by the page's view once the page is laid out on top. */
  uncovered(): void
  /** Runs the step after so many ms, unless the page is gone by then. */
  later(ms: number, step: () => void): void
  /** Runs when the page is unloaded. */
  onEnd(step: () => void): void
  end(): void
}

export const pageKey: InjectionKey<Page> = Symbol('page')

/** The page that is being set up, or that the control being set up stands on. */
export function currentPage(): Page {
  const page = inject(pageKey, undefined)
  if (!page) throw new Error('currentPage() belongs into the setup of a page or of one of its controls')
  return page
}

export interface PageMoves {
  isTop(page: Page): boolean
  back(page: Page): void
  replace(page: Page, route: string, query?: QueryInput): void
}

const run = Date.now().toString(36)
let opened = 0
const newId = () => `${run}-${++opened}`

export function createPage(
  route: string,
  query: Query,
  flags: PageFlags,
  settings: WindowSettings,
  moves: PageMoves,
  id = newId(),
): Page {
  const handlers: { [E in keyof PageEvents]?: Handler<E>[] } = {}
  const endings = new Set<() => void>()
  let wish: number | undefined
  let stopGliding = () => {}
  let ended = false

  /** One failing handler must not keep the others from their turn. */
  async function attempt(what: string, step: () => unknown) {
    try {
      await step()
    } catch (error) {
      console.error(`${route} ${what}`, error)
    }
  }

  const page: Page = shallowReactive<Page>({
    id,
    route,
    query,
    flags,
    settings,
    place: 'away',
    drawn: false,
    refreshing: false,
    title: settings.navigationBarTitleText,
    self: {},

    on(event, handler) {
      handlers[event] ??= []
      const list = handlers[event] as (typeof handler)[]
      list.push(handler)
      const stop = () => {
        const at = list.indexOf(handler)
        if (at >= 0) list.splice(at, 1)
      }
      if (getCurrentScope()) onScopeDispose(stop)
      return stop
    },

    emit(event, ...[carried]) {
      if (ended) return
      for (const handler of [...(handlers[event] ?? [])] as ((carried: unknown) => unknown)[]) {
        attempt(event, () => handler(carried))
      }
    },

    has: event => (handlers[event]?.length ?? 0) > 0,
    isTop: () => moves.isTop(page),
    back: () => moves.back(page),
    replace: (to, toQuery) => moves.replace(page, to, toQuery),
    scrollTop: () => wish ?? page.element?.scrollTop ?? 0,

    scrollTo(top, duration = 0) {
      const element = page.element
      const to = Math.max(0, top)
      stopGliding()
      // The browser forgets an offset that is set on a hidden page, and brings the old one back. The page on top is
      // hidden until its next drawing.
      if (!element || element.inert || page.place !== 'top') wish = to
      else if (duration > 0) stopGliding = glide(page, element, to, duration)
      else element.scrollTop = to
    },

    uncovered() {
      if (wish === undefined) return
      const to = wish
      wish = undefined
      page.scrollTo(to)
    },

    later(ms, step) {
      if (ended) return
      const stop = () => clearTimeout(timer)
      const timer = setTimeout(() => {
        endings.delete(stop)
        step()
      }, ms)
      endings.add(stop)
    },

    onEnd(step) {
      if (ended) step()
      else endings.add(step)
    },

    end() {
      ended = true
      for (const step of endings) attempt('end', step)
      endings.clear()
    },
  })
  return page
}

/** Answers the function that ends it. */
function glide(page: Page, element: HTMLElement, to: number, duration: number) {
  const from = element.scrollTop
  const start = performance.now()
  let set = from
  let frame = 0
  const step = () => {
    if (page.place !== 'top') return page.scrollTo(to)
    // The member's own scrolling wins.
    if (Math.abs(element.scrollTop - set) > 2) return

    const part = Math.min(1, (performance.now() - start) / duration)
    element.scrollTop = from + (to - from) * part * (2 - part)
    set = element.scrollTop
    if (part < 1) frame = requestAnimationFrame(step)
  }
  step()
  return () => cancelAnimationFrame(frame)
}
