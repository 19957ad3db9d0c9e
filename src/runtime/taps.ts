import { watch } from 'vue'
import { latestPopup } from './focus'
import { latestLayer } from './overlays'
import { live, topPage } from './stack'

/** How long something new has to show in ms before it takes another tap in the same place, and how far that reaches in px. */
const unread = 500
const near = 24

/** What takes the taps: the latest layer over all pages, or else the latest popup of the page on top, or that page. */
const onTop = () => latestLayer() ?? latestPopup() ?? live.find(({ place }) => place === 'top')

/**
 * Whoever taps on has not seen yet what the first tap has opened, such as a way to pay under the finger: their taps hit
 * nothing there. What closing something uncovers takes them at once.
 */
export function dropSecondTaps() {
  /** The latest tap that has hit something, and when there was one at all. */
  let last = { time: 0, x: 0, y: 0 }
  let tappedAt = 0
  /** Since when the latest new thing can be seen. A slow phone takes a while to draw it. */
  let shownAt = 0
  const known = new WeakSet<object>()
  watch(
    onTop,
    now => {
      if (!now || known.has(now)) return
      known.add(now)
      shownAt = Number.POSITIVE_INFINITY
      requestAnimationFrame(() => {
        shownAt = performance.now()
      })
    },
    { flush: 'sync', immediate: true },
  )

  const drop = (event: MouseEvent) => {
    // Keys press buttons too, and have no place.
    if (!event.isTrusted || !event.detail) return
    const { timeStamp: time, clientX: x, clientY: y } = event
    // A page may still be on its way.
    const isNew = shownAt > last.time || topPage()?.place !== 'top'
    const isUnread = isNew && time - Math.max(shownAt, tappedAt) < unread
    if (isUnread && Math.hypot(x - last.x, y - last.y) < near) {
      event.preventDefault()
      event.stopImmediatePropagation()
    } else if (event.type === 'click') last = { time, x, y }
    if (event.type === 'click') tappedAt = time
  }
  // The focus comes with the press, the rest with the click.
  addEventListener('mousedown', drop, { capture: true })
  addEventListener('click', drop, { capture: true })
}
