import { watch } from 'vue'
import { latestPopup } from './focus'
import { latestLayer } from './overlays'
import type { Page } from './page'
import { inStack, live, topPage } from './stack'

/** How long a finger has to pause where something new has come, in ms. */
const unread = 500
/** The same where something has gone: a tap that comes sooner is the other half of a double tap. */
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
/** Since when it shows, or what has come into it. A slow phone takes a while to draw that. */
let shownAt = 0
/** The pause that is due before the next tap in the place of the latest one. */
let pause = 0
/** The latest tap that wasn't dropped. While the finger taps on without the pause, `time` goes along. */
let last = { time: 0, x: 0, y: 0, isCovered: false }
const isNearLast = (x: number, y: number) => Math.hypot(x - last.x, y - last.y) < near

function noteNew() {
  pause = unread
  shownAt = Number.POSITIVE_INFINITY
  requestAnimationFrame(() => {
    shownAt = performance.now()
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

/**
 * Whoever taps on in one place has not seen yet what has changed there, such as a way to pay that the first tap has opened:
 * their taps hit nothing before they have paused. A step back is one to an earlier page, which takes taps at once.
 */
export function dropSecondTaps() {
  const known = new WeakSet<object>()
  watch(
    onTop,
    (now, before) => {
      opened = undefined
      shownAt = 0
      pause = before && !('place' in before) ? quick : 0
      if (!now || known.has(now)) return
      opened = now
      // After a reload the pages below open only when a step back leads to them.
      for (const one of [now, ...inStack()]) known.add(one)
      noteNew()
    },
    { flush: 'post', immediate: true },
  )

  // A page may still be on its way.
  const due = () => (topPage()?.place === 'top' ? pause : unread)

  // A button that is switched off hears of no click, but of this.
  const press = ({ timeStamp: time, clientX: x, clientY: y }: PointerEvent) => {
    if (isNearLast(x, y) && time - last.time < due()) last.time = time
  }
  const drop = (event: MouseEvent) => {
    // Keys press buttons too, and have no place.
    if (!event.isTrusted || !event.detail) return
    const { timeStamp: time, clientX: x, clientY: y, target } = event
    const isTypedOn = last.isCovered && target instanceof Element && target.closest('[data-typed]')
    if (isNearLast(x, y) && !isTypedOn && time - Math.max(last.time, shownAt) < due()) {
      event.preventDefault()
      event.stopImmediatePropagation()
    } else if (event.type === 'click') {
      const isCovered = target instanceof Element && target.matches('.fresh')
      last = { time, x, y, isCovered }
      if (!isCovered) pause = 0
    }
  }
  addEventListener('pointerdown', press, { capture: true })
  // The focus comes with the press, the rest with the click.
  addEventListener('mousedown', drop, { capture: true })
  addEventListener('click', drop, { capture: true })
}
