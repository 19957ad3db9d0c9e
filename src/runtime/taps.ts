import type { Page } from './page'
import { live, topPage } from './stack'

/** How long a second tap may follow in ms, and how far beside the first in px. */
const quick = 300
const near = 24

/**
 * Whoever taps a link twice meant the link: the second tap hits nothing on the page that the first one has just opened.
 * A page that a step back uncovers takes its taps at once.
 */
export function dropSecondTaps() {
  let first: { time: number; x: number; y: number; pages: readonly Page[] } | undefined

  const isSecond = ({ timeStamp, clientX, clientY }: MouseEvent) => {
    const page = topPage()
    if (!first || !page || first.pages.includes(page) || timeStamp - first.time > quick) return false
    return Math.hypot(clientX - first.x, clientY - first.y) < near
  }
  const drop = (event: MouseEvent) => {
    // Keys press buttons too, and have no place.
    const isTap = event.isTrusted && event.detail > 0
    if (isTap && isSecond(event)) {
      event.preventDefault()
      event.stopImmediatePropagation()
    } else if (isTap && event.type === 'click') {
      first = { time: event.timeStamp, x: event.clientX, y: event.clientY, pages: [...live] }
    }
  }
  // The focus comes with the press, the rest with the click.
  addEventListener('mousedown', drop, { capture: true })
  addEventListener('click', drop, { capture: true })
}
