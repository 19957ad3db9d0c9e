import { nextTick, type Ref, shallowReactive, watch } from 'vue'
import type { Page } from './page'

/** Keyboards and screen readers are served here, so that pages and most controls don't have to think of them. */

/** Whatever is marked as pressable can be reached like a button, unless its template names another role. */
export function makeReachable(element: Element, classes: unknown) {
  const isPressable = typeof classes === 'string' && classes.split(' ').includes('pressable')
  if (!isPressable || element.matches('[tabindex], a, button, input, label')) return

  element.setAttribute('tabindex', '0')
  if (!element.hasAttribute('role')) element.setAttribute('role', 'button')
}

/** Enter and the space bar press what is no button by itself. */
export function pressByKeys() {
  addEventListener('keydown', event => {
    const target = event.target
    if (!(target instanceof HTMLElement) || !['Enter', ' '].includes(event.key)) return
    if (!target.matches('[role][tabindex="0"]:not(a, button, input)')) return

    event.preventDefault()
    if (!event.repeat) target.click()
  })
}

/** The middle button of a mouse opens what a link leads to in a new window. */
export function openByMiddleClick() {
  addEventListener('auxclick', event => {
    const link = event.button === 1 && (event.target as Element).closest('[role=link]')
    if (link) link.dispatchEvent(new MouseEvent('click', { bubbles: true, ctrlKey: true }))
  })
}

/** Can't have the focus just now: its page is covered, or the button is off while it works. */
let waiting: Element | null = null

const hasNobodyFocus = () => document.activeElement === document.body

/** Leaves a field alone where the focus would bring up the phone's keyboard. */
export function returnFocus(element = waiting) {
  const opensKeyboard = element?.matches('input, textarea') && matchMedia('(pointer: coarse)').matches
  if (!(element instanceof HTMLElement) || opensKeyboard) return
  element.focus({ preventScroll: true })
  waiting = document.activeElement === element ? null : element
}

/** Takes the focus off it at once: the browser does so only with its next drawing, and a key held down is quicker. */
export function takeFocus(from: HTMLElement) {
  const focused = document.activeElement
  if (!(focused instanceof HTMLElement) || !from.contains(focused)) return
  waiting = focused
  focused.blur()
}

/** A button that is off for a moment has the focus again afterwards. */
export function keepFocus(element: Element, isOff: boolean) {
  if (isOff && element === document.activeElement) waiting = element
  if (!isOff && element === waiting && hasNobodyFocus()) returnFocus()
}

/** Call before something goes: what stands in its place then has the focus. */
export function passFocusOn(leaving: Element) {
  if (hasNobodyFocus() || !leaving.contains(document.activeElement)) return
  const { previousElementSibling: before, parentElement: parent } = leaving
  nextTick().then(() => {
    const next = (before ? before.nextElementSibling : parent?.firstElementChild) ?? parent
    if (!next || !hasNobodyFocus()) return
    if (!next.matches('[tabindex], a, button, input, textarea')) next.setAttribute('tabindex', '-1')
    returnFocus(next)
  })
}

/** The focus goes to a page that opens, and in one that is uncovered to where it was. */
export function usePageFocus(page: Page, container: Ref<HTMLElement | undefined>) {
  let last: Element | null = null
  watch(
    () => page.place,
    (_, before) => {
      if (before === 'top') last = document.activeElement
    },
    { flush: 'sync' },
  )
  watch(
    [container, () => page.place],
    ([element, place]) => {
      if (!element || place !== 'top' || element.contains(document.activeElement)) return
      returnFocus(element.contains(last) ? last : element)
    },
    { flush: 'post' },
  )
}

interface Popup {
  element: HTMLElement
  close?(): void
}

/** Open ones, the latest last. */
const popups = shallowReactive<Popup[]>([])

/** Answers the function to call once it has closed. */
function opened(popup: Popup) {
  popups.push(popup)
  return () => void popups.splice(popups.indexOf(popup), 1)
}

export const latestPopup = () => popups.filter(({ element }) => element.closest('.page.top')).at(-1)

/** The next step back belongs to a popup. */
export const isPopupOpen = () => latestPopup()?.close !== undefined

/** The latest popup of the page on top. Answers false when there is none, or none that the member may close. */
export function closePopup(): boolean {
  const popup = latestPopup()
  const close = popup?.close
  if (!popup || !close) return false

  // One that stays nevertheless doesn't hold the member a second time.
  popup.close = undefined
  close()
  return true
}

/** While a layer of the page is open, the next step back, or Escape, runs `close` and leaves the page alone. */
export function useStepBack(layer: Ref<HTMLElement | null>, shown: () => boolean, close: () => void) {
  watch(
    [layer, shown],
    ([element, isShown], _, onCleanup) => {
      if (element && isShown) onCleanup(opened({ element, close }))
    },
    { flush: 'post', immediate: true },
  )
}

/**
 * An open popup has the focus and keeps it from the rest of its page; afterwards the focus is back where it was. Its
 * element has a `tabindex` of -1 and is visible from the start. The next step back, or Escape, runs
 * `close`.
 */
export function usePopupFocus(popup: Ref<HTMLElement | null>, shown: () => boolean, close?: () => void) {
  watch(
    [popup, shown],
    ([element, isShown], _, onCleanup) => {
      if (!element || !isShown) return

      const own = { element, close }
      const before = document.activeElement
      const page = element.closest<HTMLElement>('.page')
      const hold = ({ target }: FocusEvent) => {
        const isLatest = popups.filter(other => page?.contains(other.element)).at(-1) === own
        const isBeside = page?.contains(target as Node) && !element.contains(target as Node)
        if (isLatest && isBeside) element.focus({ preventScroll: true })
      }
      const closed = opened(own)
      // On a covered page it waits until that page has the focus again.
      if (!page?.inert) element.focus({ preventScroll: true })
      document.addEventListener('focusin', hold)
      onCleanup(() => {
        closed()
        document.removeEventListener('focusin', hold)
        // A button that went away, or was switched off, left the focus to nobody.
        const { activeElement, body } = document
        if (element.contains(activeElement) || activeElement === body) returnFocus(before)
      })
    },
    { flush: 'post', immediate: true },
  )
}
