import { watch } from 'vue'
import { latestPopup } from './focus'
import { latestLayer } from './overlays'
import type { Page } from './page'
import { inStack, live, topPage } from './stack'

/** How long something new has to show in ms before it takes another tap in the same place. */
const unread = 500
/** Two taps that are less than so many px apart are in the same place. */
const near = 24

/** What takes the taps: the latest layer over all pages, or else the latest popup of the page on top, or that page. */
function onTop() {
  // A popup may stay open on a page that another one covers.
  const page = live.find(({ place }) => place === 'top')
  return latestLayer() ?? latestPopup() ?? page
}

/** Since when something new shows that no tap has hit yet, or 0. A slow phone takes a while to draw it. */
let shownAt = 0
/** What is on top, if it was new there. */
let opened: object | undefined

/** The latest tap that wasn't dropped. */
let last = { time: 0, x: 0, y: 0 }
const isNearLast = (x: number, y: number) => Math.hypot(x - last.x, y - last.y) < near

function noteNew() {
  shownAt = Number.POSITIVE_INFINITY
  requestAnimationFrame(() => {
    if (shownAt) shownAt = performance.now()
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
 * Whoever taps on has not seen yet what the first tap has opened, such as a way to pay under the finger: their taps hit
 * nothing there before they have paused. What closing something uncovers takes taps at once.
 */
export function dropSecondTaps() {
  /** The latest press, and the first one of those that have followed each other without a pause. */
  let pressedAt = 0
  let tapsOnSince = 0
  const known = new WeakSet<object>()
  watch(
    onTop,
    now => {
      shownAt = 0
      opened = undefined
      if (!now || known.has(now)) return
      opened = now
      // After a reload the pages below open only when a step back leads to them.
      for (const one of [now, ...inStack()]) known.add(one)
      noteNew()
    },
    { flush: 'post', immediate: true },
  )

  // A button that is switched off hears of no click, but of this.
  const press = ({ timeStamp: time }: PointerEvent) => {
    if (time - pressedAt > unread) tapsOnSince = time
    pressedAt = time
  }
  const drop = (event: MouseEvent) => {
    // Keys press buttons too, and have no place.
    if (!event.isTrusted || !event.detail) return
    const { timeStamp: time, clientX: x, clientY: y } = event
    // A page may still be on its way.
    const isNew = shownAt > 0 || topPage()?.place !== 'top'
    const isUnread = isNew && (tapsOnSince <= last.time || time - shownAt < unread)
    if (isUnread && isNearLast(x, y)) {
      event.preventDefault()
      event.stopImmediatePropagation()
    } else if (event.type === 'click') {
      last = { time, x, y }
      const isCovered = event.target instanceof Element && event.target.matches('.fresh')
      if (!isCovered) shownAt = 0
    }
  }
  addEventListener('pointerdown', press, { capture: true })
  // The focus comes with the press, the rest with the click.
  addEventListener('mousedown', drop, { capture: true })
  addEventListener('click', drop, { capture: true })
}
