import { onScopeDispose } from 'vue'

/** What an element binds to answer a press of half a second. A finger that moves on scrolls. */
export function useLongPress(press: () => unknown) {
  let timer: ReturnType<typeof setTimeout> | undefined

  const release = () => clearTimeout(timer)
  function hold() {
    release()
    timer = setTimeout(press, 500)
  }
  onScopeDispose(release)

  return {
    onPointerdown: hold,
    onPointerup: release,
    onPointercancel: release,
    onPointerleave: release,
    onContextmenu: (event: Event) => event.preventDefault(),
  }
}
