import { parseRoute, type Query, routeText } from './route'

/**
 * Keeps the browser's history in step with the page stack: one entry a page. The stack leads and changes at once;
 * the browser goes back later, so what is still to be written waits for its arrival.
 */
export interface Slot {
  id: string
  route: string
  query: Query
}

/** The page of an entry comes last, after those below it: a reload finds the whole stack in any entry. */
interface Entry {
  slots: Slot[]
}

export interface AddressEvents {
  /** The pages as they stand now, lowest first. */
  slots(): Slot[]
  /** The member went to another entry, which wants these pages. Some may have ended, or be from before a reload. */
  went(slots: Slot[]): void
  /** An address typed by hand, which may name no page. */
  typed(slot: Omit<Slot, 'id'>): void
  /** Answers true when something over the pages took the step back for itself. */
  taken(): boolean
}

// What the browser escapes by itself behind "#"; all else stands there as it was written.
const escapedByBrowser = /(?:%[89a-f][0-9a-f])+|%20|%22|%3c|%3e|%60/gi

/** What stands behind "#". A value with an "&" would end there. */
export const addressOf = ({ route, query }: Omit<Slot, 'id'>) => {
  const values = Object.entries(query).map(([name, value]) => [name, value.replaceAll('&', '%26')])
  return `#/${routeText(route, Object.fromEntries(values))}`
}

export function readAddress(hash: string): Omit<Slot, 'id'> {
  const text = hash.replace(escapedByBrowser, part => {
    try {
      return decodeURIComponent(part)
    } catch {
      return part
    }
  })
  const { route, query } = parseRoute(text.replace(/^#?\/?/, ''))
  for (const name in query) query[name] = query[name]?.replaceAll('%26', '&') ?? ''
  return { route, query }
}

const keptSlots = () => (history.state as Partial<Entry> | null)?.slots
const idOf = ({ id }: Slot) => id

export function createAddress(events: AddressEvents) {
  const kept = keptSlots()
  /** Depth of the browser's current entry, counted from this app's first one. */
  let position = kept ? kept.length - 1 : 0
  /** The page of each entry, those ahead of the current one included. */
  let written = kept?.map(idOf) ?? []
  /** Browsers forget the oldest of very many entries. */
  let lowest = Math.max(0, position + 1 - history.length)
  let travelling = false
  /** The address as the app has written it, or as the browser has told of it. */
  let known = location.hash
  /**
   * Another address was typed, and the event that tells of it is still to come: nothing may be written over it. Of the same
   * one, typed again, no event tells.
   */
  const isTyped = () => written.length > 0 && !keptSlots() && location.hash !== known
  /**
   * WebKit steps over entries that were written before the member touched the page, and so out of the app. Until then
   * the page on top has the only entry.
   */
  let isUntouched = navigator.vendor.startsWith('Apple') && written.length < 2

  function travelTo(depth: number) {
    travelling = true
    const steps = depth - position
    // Whoever reads on inside a frame leaves entries behind at which `go` ends without a word. Only this newer way knows
    // the app's own entries.
    const own = window.navigation?.entries()[(navigation.currentEntry?.index ?? 0) + steps]
    if (own) navigation.traverseTo(own.key).committed?.catch(() => {})
    else history.go(steps)
  }

  function write(own: Slot, depth: number, slots: Slot[]) {
    const entry: Entry = {
      slots: slots.slice(0, depth + 1).map(({ id, route, query }) => ({ id, route, query: { ...query } })),
    }
    const url = addressOf(own)
    if (depth === position) history.replaceState(entry, '', url)
    else {
      history.pushState(entry, '', url)
      written.length = depth
      lowest = Math.max(0, depth + 1 - history.length)
    }
    written[depth] = own.id
    position = depth
    known = location.hash
  }

  function follow() {
    if (travelling || isTyped()) return
    const slots = events.slots().slice(isUntouched ? -1 : 0)
    const last = slots.length - 1
    let differs = 0
    while (differs <= last && written[differs] === slots[differs]?.id) differs += 1

    const stand = differs > last ? last : Math.min(Math.max(position, differs - 1), differs)
    if (stand < lowest) startAtLowest()
    else if (stand !== position) travelTo(stand)
    else for (const [depth, own] of slots.entries()) if (depth >= differs) write(own, depth, slots)
  }

  function startAtLowest() {
    if (position !== lowest) return travelTo(lowest)
    position = 0
    lowest = 0
    written = []
    follow()
  }

  const touched = () => {
    if (!isUntouched) return
    isUntouched = false
    follow()
  }
  for (const touch of ['click', 'keydown']) addEventListener(touch, touched, { capture: true, once: true })

  addEventListener('popstate', () => {
    const slots = keptSlots()
    if (!slots) return

    known = location.hash
    position = slots.length - 1
    slots.forEach(({ id }, depth) => {
      written[depth] ??= id
    })
    // An entry ahead doesn't know of the pages below it that were replaced since: it is written anew.
    if (slots.some(({ id }, depth) => written[depth] !== id)) written[position] = ''

    if (travelling) travelling = false
    else if (!events.taken()) {
      // The pages below stay as they are now.
      const now = events.slots()
      events.went([...now.slice(0, position), ...slots.slice(Math.min(now.length, position))])
    }
    follow()
  })

  addEventListener('hashchange', () => {
    if (keptSlots()) return
    travelling = false
    position += 1
    written.length = position
    known = location.hash
    // Without a page to open, the address goes back to the one that is still there.
    events.typed(readAddress(location.hash))
    follow()
  })

  return {
    follow,
    /** What a reload finds, exact where the address is not. */
    kept,
  }
}
