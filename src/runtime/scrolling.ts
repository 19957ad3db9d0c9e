import { onMounted, type Ref, ref } from 'vue'
import type { Page } from './page'

const bottomDistance = 50
const refreshDistance = 64

export const isAtBottom = ({ scrollHeight, clientHeight, scrollTop }: Element) =>
  scrollHeight - clientHeight - scrollTop <= bottomDistance

/** Inner scroll areas, and controls that keep upright drags from the browser because they follow them. */
function answersDrags(element: Element) {
  const { overflowY, touchAction } = getComputedStyle(element)
  const isScrollArea = element.scrollHeight > element.clientHeight && /auto|scroll/.test(overflowY)
  return isScrollArea || /none|pan-x(?!.*pan-y)/.test(touchAction)
}

/** Popups, which carry `data-popup`, and canvases answer drags too. */
function isPagesOwn(target: EventTarget | null, page: Element): boolean {
  for (let element = target as Element | null; element && element !== page; element = element.parentElement) {
    if (element instanceof HTMLCanvasElement || element.hasAttribute('data-popup') || answersDrags(element))
      return false
  }
  return true
}

/** Tells the page of its scrolling and of reaching its bottom. */
export function useScrollEvents(page: Page, container: Ref<HTMLElement | undefined>) {
  let arrivedAt = -1

  function onScroll() {
    const element = container.value
    if (!element || !page.isTop()) return

    page.emit('scroll', element.scrollTop)
    const { scrollHeight, scrollTop } = element
    // Back at the top the member has left the bottom, however short the page is.
    const isNear = scrollTop > 0 && isAtBottom(element)
    if (isNear && arrivedAt !== scrollHeight) page.emit('reachBottom')
    arrivedAt = isNear ? scrollHeight : -1
  }

  // A page too short to scroll reaches its bottom when the member tries to go on.
  let triedAt = 0
  function tryFurther(target: EventTarget | null) {
    const element = container.value
    const isShort = element && element.scrollHeight <= element.clientHeight + 1
    if (!isShort || !page.isTop() || !isPagesOwn(target, element)) return

    const isSameMove = performance.now() - triedAt < 300
    triedAt = performance.now()
    if (!isSameMove) page.emit('reachBottom')
  }

  onMounted(() => {
    const element = container.value
    element?.addEventListener('scroll', onScroll, { passive: true })
    element?.addEventListener('wheel', event => event.deltaY > 0 && tryFurther(event.target), { passive: true })
  })
  return { tryFurther }
}

/** The pull-down gesture, by finger and by mouse. Answers how far the indicator has come, in px. */
export function usePullDown(
  page: Page,
  container: Ref<HTMLElement | undefined>,
  handlers: { refresh(): void; dragUp(target: EventTarget | null): void },
) {
  const pulled = ref(0)
  let start: { x: number; y: number; target: EventTarget | null } | undefined
  let isPulling = false

  function begin(x: number, y: number, target: EventTarget | null) {
    start = page.isTop() ? { x, y, target } : undefined
    isPulling = false
  }

  const mayPull = (element: HTMLElement, target: EventTarget | null) =>
    element.scrollTop <= 0 && page.settings.enablePullDownRefresh && isPagesOwn(target, element)

  /** Answers true while the move belongs to the gesture and not to the browser. */
  function move(x: number, y: number): boolean {
    const element = container.value
    if (!start || !element) return false

    const down = y - start.y
    const side = Math.abs(x - start.x)
    if (!isPulling) {
      if (Math.max(Math.abs(down), side) < 8) return false
      if (down < 0 && down > -30) return false

      if (down < 0) handlers.dragUp(start.target)
      else isPulling = down > side && mayPull(element, start.target)
      if (!isPulling) {
        start = undefined
        return false
      }
    }
    pulled.value = Math.max(0, Math.min(110, (down - 8) * 0.55))
    return true
  }

  function end() {
    if (isPulling && pulled.value >= refreshDistance) handlers.refresh()
    start = undefined
    isPulling = false
    pulled.value = 0
  }

  onMounted(() => {
    const element = container.value
    if (!element) return

    element.addEventListener(
      'touchstart',
      ({ touches, target }) => {
        const touch = touches[0]
        if (touch && touches.length === 1) begin(touch.clientX, touch.clientY, target)
        else end()
      },
      { passive: true },
    )
    element.addEventListener(
      'touchmove',
      event => {
        const touch = event.touches[0]
        if (touch && move(touch.clientX, touch.clientY) && event.cancelable) event.preventDefault()
      },
      { passive: false },
    )
    element.addEventListener('touchend', end)
    element.addEventListener('touchcancel', end)
    // The browser's own dragging of pictures and links would take the moves away.
    element.addEventListener('dragstart', event => event.preventDefault())
    element.addEventListener('mousedown', event => {
      // In a field the mouse marks text.
      if (event.button !== 0 || (event.target as Element).closest('input, textarea')) return
      begin(event.clientX, event.clientY, event.target)
      const onMove = (moved: MouseEvent) => {
        if (!move(moved.clientX, moved.clientY)) return
        moved.preventDefault()
        getSelection()?.removeAllRanges()
      }
      const onUp = () => {
        removeEventListener('mousemove', onMove)
        if (isPulling) dropClick()
        end()
      }
      addEventListener('mousemove', onMove)
      addEventListener('mouseup', onUp, { once: true })
    })
  })
  return pulled
}

/** A mouse draws rows along that a finger scrolls sideways, and marks text elsewhere. Neither ends in a tap. */
export function followMouse(host: HTMLElement) {
  host.addEventListener('mousedown', ({ button, clientX, target }) => {
    if (button !== 0) return

    const row = rowAround(target as HTMLElement)
    const from = row?.scrollLeft ?? 0
    let isDrag = false
    const onMove = (moved: MouseEvent) => {
      const way = moved.clientX - clientX
      isDrag ||= Math.abs(way) >= 8
      if (!isDrag || !row) return
      row.scrollLeft = from - way
      getSelection()?.removeAllRanges()
    }
    const onUp = () => {
      removeEventListener('mousemove', onMove)
      if (isDrag && (row || getSelection()?.toString())) dropClick()
    }
    addEventListener('mousemove', onMove)
    addEventListener('mouseup', onUp, { once: true })
  })
}

function rowAround(target: HTMLElement) {
  for (let element: HTMLElement | null = target; element; element = element.parentElement) {
    const isWider = element.scrollWidth > element.clientWidth
    if (isWider && /auto|scroll/.test(getComputedStyle(element).overflowX)) return element
  }
}

/** A drag with the mouse ends in a click on what lies under it. */
function dropClick() {
  addEventListener('click', swallow, { capture: true, once: true })
  setTimeout(() => removeEventListener('click', swallow, { capture: true }))
}

function swallow(event: Event) {
  event.preventDefault()
  event.stopPropagation()
}
