import { watch } from 'vue'
import { latestPopup } from './focus'
import { latestLayer } from './overlays'
import type { Page } from './page'
import { inStack, live, topPage } from './stack'

/** How long a finger has to pause in ms where something has come, such as another page, a popup or a way to pay. */
const unread = 500
/** The same where something has only gone from the page: a tap that comes sooner is the other half of a double tap. */
const quick = 300
/** Two taps that are less than so many px apart are in the same place. */
const near = 24

/** What takes the taps: the latest layer over all pages, or else the latest popup of the page on top, or that page. */
function onTop() {
  // A popup may stay open on a page that another one covers.
  const page = live.find(({ place }) => place === 'top')
  return latestLayer() ?? latestPopup() ?? page
}

/** What is on top, if it was new there. */
let opened: object | undefined
/** The pause that is due before the next tap in the place of the latest one. */
let pause = 0
/** The member has seen before what shows there now. */
let isKnown = false
/** Since when that place shows what it shows. A slow phone takes a while to draw something new. */
let changedAt = 0
/** The latest tap that counted. While the finger taps on without the pause, `time` goes along. */
let last = { time: 0, x: 0, y: 0, hitCover: false }
const isNearLast = (x: number, y: number) => Math.hypot(x - last.x, y - last.y) < near

function noteNew() {
  isKnown = false
  pause = unread
  changedAt = Number.POSITIVE_INFINITY
  requestAnimationFrame(() => {
    changedAt = performance.now()
  })
}

/** For a tap that takes something away, such as a row. Call the answer once the next one stands under the finger. */
export function noteGoing() {
  const { x, y } = last
  return () => {
    if (isNearLast(x, y)) noteNew()
  }
}

/** What a page has to show takes the place of its loading sign. */
export function noteContent(page: Page) {
  if (page === opened) noteNew()
}

/** The finger taps on in one place, and can't have seen yet what has changed there. */
function isTooSoon({ timeStamp, clientX, clientY }: MouseEvent) {
  // A page may still be on its way.
  const due = topPage()?.place === 'top' ? pause : unread
  return due > 0 && isNearLast(clientX, clientY) && timeStamp - Math.max(last.time, changedAt) < due
}

/**
 * Keys, steppers and ways back (`data-quick`) are tapped quickly on purpose, and so is what opens and closes something. They
 * need no pause where the member knows what shows, nor where a tap has already hit the cover that lies over a popup while
 * it opens.
 */
const isOnPurpose = ({ target }: Event) =>
  (isKnown || last.hitCover) && target instanceof Element && target.closest('[data-quick], [aria-expanded]') !== null

/** Has taps hit nothing that come too soon after a change in their place. */
export function dropSecondTaps() {
  const known = new WeakSet<object>()
  watch(
    onTop,
    (now, before) => {
      opened = undefined
      // Popups and layers have no place among the pages.
      if (before) pause = 'place' in before ? unread : quick
      changedAt = performance.now()
      isKnown = true
      if (!now || known.has(now)) return
      opened = now
      // After a reload the pages below open only when a step back leads to them.
      for (const one of [now, ...inStack()]) known.add(one)
      noteNew()
    },
    { flush: 'post', immediate: true },
  )

  // A button that is switched off hears of no click, but of this.
  const press = (event: PointerEvent) => {
    if (isTooSoon(event)) last.time = event.timeStamp
  }
  const drop = (event: MouseEvent) => {
    // Keys press buttons too, and have no place.
    if (!event.isTrusted || !event.detail) return
    if (isTooSoon(event) && !isOnPurpose(event)) {
      event.preventDefault()
      event.stopImmediatePropagation()
    } else if (event.type === 'click') {
      const { timeStamp: time, clientX: x, clientY: y, target } = event
      // The cover is drawn by the popup itself.
      const hitCover = target instanceof Element && target.matches('.fresh')
      last = { time, x, y, hitCover }
      if (!hitCover) pause = 0
    }
  }
  addEventListener('pointerdown', press, { capture: true })
  // The focus comes with the press, the rest with the click.
  addEventListener('mousedown', drop, { capture: true })
  addEventListener('click', drop, { capture: true })
}
