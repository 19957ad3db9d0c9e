import { type Component, nextTick, ref, shallowReactive, watch } from 'vue'
import { addressOf, createAddress, readAddress, type Slot } from './address'
import { closePopup, isPopupOpen } from './focus'
import { dropQuestions, tellNoNetwork } from './notices'
import { closeAll, closeLatest, isCovered, isInSystemDialog } from './overlays'
import { createPage, type Page, type PageMoves } from './page'
import { type PageRecord, type Query, type QueryInput, toQuery, type WindowSettings } from './route'

export interface StackOptions {
  /** The pages by route. Any other route opens nothing and says nothing. */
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

/** The code of the page on top is still on the way. */
export const isOpening = ref(false)

let options: StackOptions
let address: ReturnType<typeof createAddress>

/**
 * Lowest first, as asked for: its top counts from the call on, though its code may still be on the way. Pages from
 * before a reload open when they come to the top.
 */
let stack: Page[] = []
/** As the member sees it. Comes back when the code of a new top can't be fetched. */
let shown: Page[] = []
/** The page that was told that it shows. */
let front: Page | undefined
/** The member has left it for a page whose code is still on the way. */
let isFrontLeft = false
/** Tab pages that end with the next change although they would last. */
const leaving = new Set<Page>()
const code = new Map<string, Component>()
const fetching = new WeakSet<Page>()

/**
 * Laid under a first page that is no root, so that the browser's back leads home instead of out of the app, and under a
 * root while something is open that the step back closes.
 */
const underFirst: Slot = { id: 'home', route: '', query: {} }

const moves: PageMoves = {
  isTop: page => stack.at(-1) === page,
  back: page => moves.isTop(page) && back(),
  replace: (page, route, query) => moves.isTop(page) && replacePage(route, query),
}

const isTabPage = (route: string) => options.records[route]?.meta?.isTabBar === true

/** Links come from the tenant's designs too. One that leads to no page opens nothing; whoever develops it is told. */
function hasPage(route: string) {
  const isThere = Object.hasOwn(options.records, route)
  if (!isThere && import.meta.env.DEV) console.warn(`There is no page "${route}"`)
  return isThere
}

const sameQuery = (one: Query, other: Query) => JSON.stringify(one) === JSON.stringify(other)

function makePage(route: string, query: QueryInput = {}, id?: string): Page {
  const record = options.records[route] ?? {}
  const settings = { ...options.windowDefaults, ...record.window }
  return createPage(route, toQuery(query), record.meta ?? {}, settings, moves, id)
}

export const topPage = () => stack.at(-1)

/** Lowest first, those too that open only when a step back leads to them. */
export const inStack = (): readonly Page[] => stack

/** How many steps back there are, this page included. */
export const stackLength = () => stack.length

/** As browsers do with links. */
function isForNewWindow() {
  const { event } = window
  return event instanceof MouseEvent && (event.ctrlKey || event.metaKey)
}

export function pushPage(route: string, query?: QueryInput) {
  if (!hasPage(route) || isTabPage(route)) return
  if (isForNewWindow()) return void open(addressOf({ route, query: toQuery(query) }))

  const top = topPage()
  const isDoubleTap = top && !top.drawn && top.route === route && sameQuery(top.query, toQuery(query))
  if (!isDoubleTap) change([...stack, makePage(route, query)])
}

export function replacePage(route: string, query?: QueryInput) {
  if (!hasPage(route) || isTabPage(route)) return

  const top = topPage()
  if (top) leaving.add(top)
  const next = makePage(route, query)
  const replaced = options.records[route]?.meta?.replaces
  // Else one step back would show the same page again.
  const goesToo = (page: Page) =>
    (replaced && page.route.match(replaced)) || (page.route === route && sameQuery(page.query, next.query))
  const below = stack.slice(0, -1)
  const left = below.findLastIndex(page => !goesToo(page)) + 1
  change([...below.slice(0, left), next])
}

/** Ends every page, tab pages too, and opens this one. */
export function relaunch(route: string, query?: QueryInput) {
  if (hasPage(route)) openAlone(route, query)
}

function openAlone(route: string, query?: QueryInput, below: Page[] = []) {
  for (const page of [...live, ...stack]) leaving.add(page)
  change([...below, makePage(route, query)])
}

export function switchTab(route: string) {
  if (!hasPage(route) || !isTabPage(route)) return

  const page = [...stack, ...live].find(other => other.route === route && !leaving.has(other)) ?? makePage(route)
  if (stack.length > 1 || page !== topPage()) change([page])
}

/** One page back; from the only page it leads home. */
export function back() {
  const top = topPage()
  if (stack.length > 1) change(stack.slice(0, -1))
  else if (top) options.goHome(top)
}

/** Opens what an entry of the browser's history wants. Answers false when none of its pages can be opened. */
function restore(slots: Slot[]): boolean {
  const pages = slots.flatMap(({ id, route, query }) => {
    const known = [...live, ...stack].find(page => page.id === id)
    if (known) leaving.delete(known)
    const mayOpen = hasPage(route) && !options.records[route]?.meta?.notRestored
    return known ?? (mayOpen ? makePage(route, query, id) : [])
  })
  if (pages.length) change(pages)
  return pages.length > 0
}

function change(next: Page[]) {
  stack = next
  settle()
  address.follow()
}

let isSettling = false
let isOutdated = false

/** Brings what the member sees in line with the stack. Handlers of page events may change the stack meanwhile. */
function settle() {
  isOutdated = true
  if (isSettling) return

  isSettling = true
  while (isOutdated) {
    isOutdated = false
    bringTopToFront()
  }
  isSettling = false
}

function bringTopToFront() {
  const top = topPage()
  if (top && !top.component) fetchCode(top)
  isOpening.value = !top?.component
  if (!top?.component) {
    isFrontLeft = true
    return
  }

  shown = stack
  const gone = live.filter(page => !stack.includes(page) && (!page.flags.isTabBar || leaving.has(page)))
  leaving.clear()
  if (gone.some(({ place }) => place === 'top')) dropQuestions()
  if (front && gone.includes(front)) turnTo(undefined)
  for (const page of gone.reverse()) {
    live.splice(live.indexOf(page), 1)
    page.emit('unload')
    page.end()
  }
  if (front !== top || isFrontLeft) {
    isFrontLeft = false
    turnTo(undefined)
  }

  for (const page of stack) if (page.component && !live.includes(page)) live.push(page)
  for (const page of live) page.place = page === top ? 'top' : page === stack.at(-2) ? 'next' : 'away'
  if (top.drawn && moves.isTop(top)) turnTo(top)
}

/** Lets the page that the member sees begin as if they had just come to it. They haven't left it. */
export function showAnew() {
  front?.emit('show')
}

/** Hide and show come in turns, whatever led to them. */
function turnTo(page: Page | undefined) {
  if (page === front) return

  const before = front
  front = page
  if (before && live.includes(before)) before.emit('hide')
  page?.emit('show')
}

function fetchCode(page: Page) {
  page.component = code.get(page.route)
  if (page.component || fetching.has(page)) return

  fetching.add(page)
  options
    .loadPage(page.route)
    .then(component => {
      code.set(page.route, component)
      page.component = component
      if (stack.includes(page)) settle()
    })
    .catch(error => {
      console.error(`page ${page.route}`, error)
      fetching.delete(page)
      if (stack.includes(page)) giveUp(page)
    })
}

function giveUp(page: Page) {
  tellNoNetwork()
  if (!moves.isTop(page)) return change(stack.filter(other => other !== page))

  leaving.clear()
  isFrontLeft = false
  if (shown.length) change(shown)
  else options.firstPageFailed?.()
}

/** Called by the page's view as soon as the page stands in the document. */
export function pageDrawn(page: Page) {
  // Drawn once more, because its code has changed: it begins anew.
  if (page.drawn && page === front) front = undefined
  page.drawn = true
  options.firstPageDrawn?.()
  page.emit('load', page.query)
  if (moves.isTop(page)) turnTo(page)
  nextTick().then(() => page.emit('ready'))
}

/** What lies over the pages goes first, then the popups of the page on top. */
const closeTopmost = () => (isCovered() ? closeLatest() : closePopup())
const isStepBackTaken = () => isCovered() || isPopupOpen()

/** Opens the first page and follows the browser from then on. */
export function startStack(given: StackOptions) {
  options = given
  address = createAddress({
    slots() {
      const hasMore = stack.length === 1 && isStepBackTaken()
      return stack[0] && (hasMore || !stack[0].flags.isQuit) ? [underFirst, ...stack] : stack
    },
    went(slots) {
      const top = topPage()
      if (!restore(slots) && top) options.goHome(top)
    },
    typed({ route, query }) {
      if (!hasPage(route)) return
      closeAll()
      // The pages before it end. A step back opens them anew.
      const below = stack.map(page => makePage(page.route, page.query, page.id))
      openAlone(route, query, below)
    },
    taken: closeTopmost,
  })
  watch(isStepBackTaken, address.follow, { flush: 'post' })

  addEventListener('keydown', event => {
    if (event.key === 'Escape' && closeTopmost()) event.preventDefault()
  })
  followVisibility()

  const { kept } = address
  const entry = kept?.at(-1) ?? (location.hash.length > 2 ? readAddress(location.hash) : options.readEntry?.(location))
  options.launch(toQuery(entry?.query))
  options.show?.()
  if (kept && restore(kept)) return
  if (!kept && entry && hasPage(entry.route)) openAlone(entry.route, entry.query)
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
    turnTo(away || !topPage()?.drawn ? undefined : topPage())
  }
  document.addEventListener('visibilitychange', () => update(document.visibilityState === 'visible'))
  addEventListener('pagehide', () => update(false))
  addEventListener('pageshow', () => update(document.visibilityState === 'visible'))
}
