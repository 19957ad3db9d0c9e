import { computed, onMounted, onScopeDispose, type Ref, ref, watch } from 'vue'
import { currentPage } from '@/runtime/page'

/** Up to this a movement of the finger is a tap, in px. */
const tapDistance = 5
/** Further than this a slow movement counts too, in px. */
const farDistance = 120
/** A finger that is quicker than this when it lifts goes on, however short its way, in px a ms. */
const swipeSpeed = 0.3

const glide = 'transform 260ms cubic-bezier(0.2, 0.8, 0.3, 1)'

/**
 * A column of screens of which one shows. A finger, the mouse, the wheel and the arrow keys move it by one. `past` is told
 * of who wants to go on beyond an end.
 */
export function usePager(
  surface: Ref<HTMLElement | null>,
  column: Ref<HTMLElement | null>,
  { count, past }: { count(): number; past(step: number): void },
) {
  const page = currentPage()
  const index = ref(0)
  /** The screen that is at rest, or was last: the ones around it stay drawn while the column moves. */
  const centre = ref(0)
  let held: { x: number; y: number; offset: number; isDrag: boolean } | undefined
  /** Where the finger was in the last tenth of a second. */
  let track: { y: number; time: number }[] = []
  let hasDragged = false
  let timer: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(timer))

  const height = () => surface.value?.clientHeight || 1
  const isStill = () => matchMedia('(prefers-reduced-motion: reduce)').matches

  /** Where the screen at rest is the origin: a column that grew with every swipe would fill the phone's memory. */
  const placeOf = (at: number) => at - centre.value

  /** Lays the column so many px below the place of the shown screen. */
  function lay(offset: number, transition = '') {
    if (!column.value) return
    column.value.style.transition = transition
    column.value.style.transform = `translate3d(0, calc(${-placeOf(index.value) * 100}% + ${offset}px), 0)`
  }

  function settle() {
    clearTimeout(timer)
    centre.value = index.value
  }
  // With the screens, which are laid anew in the same turn.
  watch(centre, () => held?.isDrag || lay(0), { flush: 'post' })

  function move(step: number) {
    const to = index.value + step
    if (step && (to < 0 || to >= count())) past(step)
    else index.value = to
    lay(0, isStill() ? '' : glide)
    clearTimeout(timer)
    // A busy phone begins late, and a page that is covered meanwhile never tells the end.
    timer = setTimeout(settle, isStill() ? 0 : 600)
  }

  /** How far the column is from its rest while it still glides. */
  function gliding() {
    if (!column.value) return 0
    return new DOMMatrix(getComputedStyle(column.value).transform).m42 + placeOf(index.value) * height()
  }

  function begin({ isPrimary, button, clientX: x, clientY: y, timeStamp: time }: PointerEvent) {
    hasDragged = false
    if (!isPrimary || button !== 0) return
    held = { x, y, offset: 0, isDrag: false }
    track = [{ y, time }]
  }

  function follow({ isPrimary, clientX, clientY, pointerId, timeStamp }: PointerEvent) {
    if (!held || !isPrimary) return
    const way = clientY - held.y
    if (!held.isDrag) {
      if (Math.hypot(way, clientX - held.x) <= tapDistance) return
      // What goes sideways is none.
      if (Math.abs(clientX - held.x) > Math.abs(way)) {
        held = undefined
        return
      }
      held.isDrag = true
      held.offset = gliding()
      settle()
      surface.value?.setPointerCapture(pointerId)
    }
    track = [...track.filter(({ time }) => timeStamp - time < 100), { y: clientY, time: timeStamp }]
    const offset = way + held.offset
    const isPast = offset > 0 ? index.value === 0 : index.value === count() - 1
    lay(isPast ? offset / 3 : offset)
  }

  function end({ clientY, timeStamp, type }: PointerEvent) {
    if (!held) return
    const { y, isDrag } = held
    held = undefined
    if (!isDrag) return

    hasDragged = true
    const way = clientY - y
    const from = track.find(({ time }) => timeStamp - time < 100) ?? { y: clientY, time: timeStamp - 1 }
    const speed = (clientY - from.y) / Math.max(1, timeStamp - from.time)
    const isFar = Math.abs(way) > Math.min(farDistance, height() / 5)
    // Who turns round at the last moment stays.
    const goesOn = Math.abs(speed) > swipeSpeed ? speed * way > 0 : isFar
    move(type === 'pointerup' && goesOn ? -Math.sign(way) : 0)
  }

  let wheeledAt = 0
  /** A turn of the wheel, or a stroke on a touchpad, is one long row of events. */
  function turn(event: WheelEvent) {
    const isSame = event.timeStamp - wheeledAt < 200
    wheeledAt = event.timeStamp
    if (!isSame && Math.abs(event.deltaY) > 3) move(Math.sign(event.deltaY))
  }

  function press(event: KeyboardEvent) {
    const step = { ArrowDown: 1, PageDown: 1, ArrowUp: -1, PageUp: -1 }[event.key]
    if (!step) return
    event.preventDefault()
    move(step)
    // What had the focus leaves the screen with it.
    page.element?.focus({ preventScroll: true })
  }

  /** What ends a drag is no tap on what lies under it. */
  function dropClick(event: MouseEvent) {
    if (!hasDragged || !event.detail) return
    hasDragged = false
    event.stopPropagation()
    event.preventDefault()
  }

  onMounted(() => {
    const element = surface.value
    element?.addEventListener('pointerdown', begin)
    element?.addEventListener('pointermove', follow)
    element?.addEventListener('pointerup', end)
    element?.addEventListener('pointercancel', end)
    // After a quick swipe the browser would keep the next tap for itself.
    element?.addEventListener('touchmove', event => event.preventDefault(), { passive: false })
    element?.addEventListener('wheel', turn, { passive: true })
    page.element?.addEventListener('keydown', press)
    element?.addEventListener('click', dropClick, { capture: true })
    column.value?.addEventListener('transitionend', ({ target }) => target === column.value && settle())
    lay(0)
  })

  return {
    index,
    placeOf,
    move,
    /** Positions of the screens to draw: the one in front and its neighbours. */
    near: computed(() => [centre.value - 1, centre.value, centre.value + 1].filter(at => at >= 0 && at < count())),
  }
}
