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

interface Entry {
  depth: number
  slot: Slot
}

export interface AddressEvents {
  /** The pages as they stand now, lowest first. */
  slots(): Slot[]
  /** The member went to an entry of this run: the page there is the new top. Answers false when it is not live. */
  returnTo(id: string): boolean
  /** An entry whose page is gone, from before a reload or ahead of the top. `above`: on top of what is there. */
  reopen(slot: Slot, above: boolean): void
  /** An address typed by hand. Answers false when it names no page. */
  typed(slot: Omit<Slot, 'id'>): boolean
  /** Answers true when something over the pages took the step back for itself. */
  taken(): boolean
}

// What the browser escapes by itself behind "#"; all else stands there as it was written.
const escapedByBrowser = /(?:%[89a-f][0-9a-f])+|%20|%22|%3c|%3e|%60/gi

export function readAddress(hash: string): Omit<Slot, 'id'> {
  const text = hash.replace(escapedByBrowser, part => {
    try {
      return decodeURIComponent(part)
    } catch {
      return part
    }
  })
  return parseRoute(text.replace(/^#?\/?/, ''))
}

const entryNow = () => history.state as Entry | null

export function createAddress(events: AddressEvents) {
  /** Depth of the browser's current entry, counted from this app's first one. */
  let position = entryNow()?.depth ?? 0
  /** Entries below belong to an earlier run of the app; their pages are opened anew on the way back. */
  let base = position
  const written: string[] = []
  let travelling = false

  function write(depth: number, slot: Slot) {
    const entry: Entry = { depth, slot: { id: slot.id, route: slot.route, query: { ...slot.query } } }
    const url = `${location.pathname}${location.search}#/${routeText(slot.route, slot.query)}`
    if (depth === position) history.replaceState(entry, '', url)
    else {
      history.pushState(entry, '', url)
      written.length = depth
    }
    written[depth] = slot.id
    position = depth
  }

  function follow() {
    if (travelling) return
    const slots = events.slots()
    const last = base + slots.length - 1
    let differs = base
    while (differs <= last && written[differs] === slots[differs - base]?.id) differs += 1

    const stand = differs > last ? last : Math.min(Math.max(position, differs - 1), differs)
    if (stand !== position) {
      travelling = true
      history.go(stand - position)
      return
    }
    slots.forEach((slot, at) => {
      if (base + at >= differs) write(base + at, slot)
    })
  }

  addEventListener('popstate', ({ state }) => {
    const entry = state as Entry | null
    if (!entry?.slot) return

    const ahead = entry.depth > position
    position = entry.depth
    if (travelling) travelling = false
    else if (!events.taken() && !events.returnTo(entry.slot.id)) {
      const above = ahead && entry.depth === base + events.slots().length
      if (!above) base = entry.depth
      events.reopen(entry.slot, above)
    }
    follow()
  })

  addEventListener('hashchange', () => {
    if (entryNow()?.slot) return
    position += 1
    written.length = position
    const before = base
    base = position
    // Without a page to open, the address goes back to the one that is still there.
    if (!events.typed(readAddress(location.hash))) base = before
    follow()
  })

  return {
    follow,
    /** The record that a reload finds, exact where the address is not. */
    kept: () => entryNow()?.slot,
    /** Entries of an earlier run lie below, so that a step back has somewhere to go. */
    hasEarlier: () => base > 0,
    /** A new beginning: earlier entries are left behind. */
    forgetEarlier() {
      base = 0
    },
    back: () => history.back(),
  }
}
