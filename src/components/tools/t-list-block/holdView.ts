import type { Page } from '@/runtime/page'

const holders = new WeakMap<HTMLElement, ResizeObserver>()

/**
 * What the member looks at stays in place when a stretch above it changes, also in browsers that don't see to it
 * themselves. Answers the function that ends it.
 */
export function holdView(page: Page, stretch: HTMLElement) {
  const scroller = page.element
  if (!scroller || stretch.closest('[data-popup]')) return () => {}
  if (getComputedStyle(scroller).getPropertyValue('overflow-anchor') === 'auto') return () => {}

  const holder = holders.get(scroller) ?? createHolder(page, scroller)
  holders.set(scroller, holder)
  // The whole page too: what stands above the list may grow as well.
  for (const element of scroller.children) if (element.contains(stretch)) holder.observe(element)
  holder.observe(stretch)
  return () => holder.unobserve(stretch)
}

function createHolder(page: Page, scroller: HTMLElement) {
  /** The first row below the bars, and where it was at which offset of the page. */
  let seen: { row: Element; top: number; offset: number } | undefined

  function look() {
    seen = undefined
    // At its top the page grows downwards.
    if (scroller.scrollTop <= 0) return

    const { left, top, width, height } = scroller.getBoundingClientRect()
    // A list in a popup scrolls there.
    const rowAt = (y: number) =>
      document
        .elementsFromPoint(left + width / 4, y)
        .map(element => !element.closest('[data-popup]') && element.closest('[data-stretch] > *'))
        .find(Boolean)
    // That very point may lie between two rows.
    const row = rowAt(top + height / 5) ?? rowAt(top + height / 5 + 24)
    if (row) seen = { row, top: row.getBoundingClientRect().top, offset: scroller.scrollTop }
  }

  function hold() {
    if (!page.isTop()) return
    if (seen?.row.isConnected) {
      const moved = seen.row.getBoundingClientRect().top + scroller.scrollTop - seen.top - seen.offset
      if (Math.abs(moved) >= 1) scroller.scrollTop += moved
    }
    look()
  }

  scroller.addEventListener('scroll', hold, { passive: true })
  return new ResizeObserver(hold)
}
