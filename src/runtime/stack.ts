import { type Component, nextTick, shallowReactive } from 'vue'
import { createAddress, readAddress, type Slot } from './address'
import { showToast } from './notices'
import { closeLatest, isCovered, isInSystemDialog } from './overlays'
import { createPage, type Page, type PageMoves } from './page'
import { type PageRecord, type Query, type QueryInput, toQuery, type WindowSettings } from './route'

export interface StackOptions {
  /** The pages that are built. Any other route opens nothing and says nothing. */
  records: Record<string, PageRecord>
  loadPage(route: string): Promise<Component>
  windowDefaults: WindowSettings
  entryPage: string
  firstPageDrawn?(): void
  firstPageFailed?(): void
  /** Opens what a step back from the only page leads to. */
  goHome(from: Page): void
  /** The app starts: gets the query it was entered with, before the first page opens. */
  launch(query: Query): void
  /** The app comes to the front, the first time included, or is put away. */
  show?(): void
  hide?(): void
  /** Reads addresses that name their page before the "#". */
  readEntry?(location: Location): { route: string; query: QueryInput } | undefined
}

/** Every page that is drawn, covered ones too. */
export const live = shallowReactive<Page[]>([])

let options: StackOptions
let address: ReturnType<typeof createAddress>

/** Lowest first, as asked for: its top counts from the call on, though its code may still be on the way. */
let stack: Page[] = []
/** As the member sees it. Comes back when the code of a new top can't be fetched. */
let shown: Page[] = []
/** Tab pages that end with the next change although they would last. */
const leaving = new Set<Page>()
const code = new Map<string, Component>()
const fetching = new WeakSet<Page>()

/** Laid under a first page that is no root, so that the browser's back leads home instead of out of the app. */
const underFirst: Slot = { id: 'home', route: '', query: {} }

const moves: PageMoves = {
  isTop: page => stack.at(-1) === page,
  back: page => moves.isTop(page) && back(),
  replace: (page, route, query) => moves.isTop(page) && replacePage(route, query),
}

const isTabPage = (route: string) => options.records[route]?.meta?.isTabBar === true
const isBuilt = (route: string) => Object.hasOwn(options.records, route)
const sameQuery = (one: Query, other: Query) => JSON.stringify(one) === JSON.stringify(other)

function makePage(route: string, query: QueryInput = {}): Page {
  const record = options.records[route] ?? {}
  const settings = { ...options.windowDefaults, ...record.window }
  return createPage(route, toQuery(query), record.meta ?? {}, settings, moves)
}

export const topPage = () => stack.at(-1)

/** How many steps back there are, this page included; pages from before a reload count as one. */
export const stackLength = () => stack.length + (address.hasEarlier() ? 1 : 0)

export function pushPage(route: string, query?: QueryInput) {
  if (!isBuilt(route) || isTabPage(route)) return

  const top = topPage()
  const isDoubleTap = top && !top.drawn && top.route === route && sameQuery(top.query, toQuery(query))
  if (!isDoubleTap) change([...stack, makePage(route, query)])
}

export function replacePage(route: string, query?: QueryInput) {
  if (!isBuilt(route) || isTabPage(route)) return

  const top = topPage()
  if (top) leaving.add(top)
  change([...stack.slice(0, -1), makePage(route, query)])
}

/** Ends every page, tab pages too, and opens this one. */
export function relaunch(route: string, query?: QueryInput) {
  if (!isBuilt(route)) return

  address.forgetEarlier()
  openAlone(route, query)
}

function openAlone(route: string, query?: QueryInput) {
  for (const page of [...live, ...stack]) leaving.add(page)
  change([makePage(route, query)])
}

export function switchTab(route: string) {
  if (!isBuilt(route) || !isTabPage(route)) return

  const page = [...stack, ...live].find(other => other.route === route && !leaving.has(other)) ?? makePage(route)
  if (stack.length === 1 && page === topPage()) return
  address.forgetEarlier()
  change([page])
}

/** One page back. From the only page it leads to an older entry of the browser, or home. */
export function back() {
  const top = topPage()
  if (stack.length > 1) change(stack.slice(0, -1))
  else if (address.hasEarlier()) address.back()
  else if (top) options.goHome(top)
}

function change(next: Page[]) {
  stack = next
  settle()
  address.follow()
}

/** Brings what the member sees in line with the stack, once the code of its top is there. */
function settle() {
  for (const page of stack) if (!page.component) fetchCode(page)
  const top = topPage()
  if (!top?.component) return

  const before = shown.at(-1)
  shown = stack
  const gone = live.filter(page => !stack.includes(page) && (!page.flags.isTabBar || leaving.has(page)))
  leaving.clear()
  for (const page of gone.reverse()) {
    page.emit('unload')
    page.end()
    live.splice(live.indexOf(page), 1)
  }
  if (before && before !== top && live.includes(before)) before.emit('hide')

  for (const page of stack) if (page.component && !live.includes(page)) live.push(page)
  for (const page of live) page.place = page === top ? 'top' : page === stack.at(-2) ? 'next' : 'away'
  if (before !== top && top.drawn) top.emit('show')
}

function fetchCode(page: Page) {
  page.component = code.get(page.route)
  if (page.component || fetching.has(page)) return

  fetching.add(page)
  options
    .loadPage(page.route)
    .then(component => {
      code.set(page.route, component)
      if (stack.includes(page)) settle()
    })
    .catch(error => {
      console.error(`page ${page.route}`, error)
      giveUp(page)
    })
}

function giveUp(page: Page) {
  if (!stack.includes(page)) return

  showToast({ title: '网络不正常，请稍后重试！' })
  const others = stack.filter(other => other !== page)
  const keepsOthers = others.length > 0 && leaving.size === 0
  leaving.clear()
  if (keepsOthers || shown.length) change(keepsOthers ? others : shown)
  else options.firstPageFailed?.()
}

/** Called by the page's view as soon as the page stands in the document. */
export function pageDrawn(page: Page) {
  page.drawn = true
  options.firstPageDrawn?.()
  page.emit('load', page.query)
  if (moves.isTop(page)) page.emit('show')
  nextTick().then(() => page.emit('ready'))
}

function slots(): Slot[] {
  const first = stack[0]
  if (!first) return []
  const needsHome = !first.flags.isQuit && !address.hasEarlier()
  return needsHome ? [underFirst, ...stack] : stack
}

/** Opens the first page and follows the browser from then on. */
export function startStack(given: StackOptions) {
  options = given
  address = createAddress({
    slots,
    returnTo(id) {
      if (id === underFirst.id) {
        const only = topPage()
        if (only) options.goHome(only)
        return true
      }
      const at = stack.findIndex(page => page.id === id)
      if (at < 0) return false
      if (at < stack.length - 1) change(stack.slice(0, at + 1))
      return true
    },
    reopen(slot, above) {
      if (!isBuilt(slot.route)) return options.goHome(topPage() ?? makePage(slot.route))
      if (above) change([...stack, makePage(slot.route, slot.query)])
      else openAlone(slot.route, slot.query)
    },
    typed({ route, query }) {
      if (isBuilt(route)) openAlone(route, query)
      return isBuilt(route)
    },
    taken: () => isCovered() && closeLatest(),
  })

  addEventListener('keydown', event => {
    if (event.key === 'Escape' && closeLatest()) event.preventDefault()
  })
  followVisibility()

  const kept = address.kept()
  const entry = kept ?? (location.hash.length > 2 ? readAddress(location.hash) : options.readEntry?.(location))
  options.launch(toQuery(entry?.query))
  options.show?.()
  if (!entry || !isBuilt(entry.route)) openAlone(options.entryPage)
  else if (!kept || !options.records[entry.route]?.meta?.notRestored) openAlone(entry.route, entry.query)
  else if (address.hasEarlier()) address.back()
  else openAlone(options.entryPage)
}

/** Leaving the app and coming back are hide and show of the page on top. */
function followVisibility() {
  let away = false
  const update = (isVisible: boolean) => {
    const isBusy = isInSystemDialog() || isCovered()
    if (isVisible === !away || (!away && isBusy)) return
    away = !isVisible
    if (away) options.hide?.()
    else options.show?.()
    const top = topPage()
    if (top?.drawn) top.emit(away ? 'hide' : 'show')
  }
  document.addEventListener('visibilitychange', () => update(document.visibilityState === 'visible'))
  addEventListener('pagehide', () => update(false))
  addEventListener('pageshow', () => update(document.visibilityState === 'visible'))
}
