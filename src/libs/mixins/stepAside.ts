import { ref } from 'vue'
import { currentPage } from '@/runtime/page'

/** So much scrolling is meant, in px. */
const step = 24

/** What floats over a page is out of the way from when the member scrolls down until they scroll up again. */
export function useStepAside() {
  const page = currentPage()
  const isAside = ref(false)
  /** How far the page has come the way it goes now. */
  let reached = 0

  page.on('scroll', scrollTop => {
    const { scrollHeight = 0, clientHeight = 0 } = page.element ?? {}
    // Beyond its ends a page only springs back.
    const top = Math.max(0, Math.min(scrollTop, scrollHeight - clientHeight))
    const onward = isAside.value ? top - reached : reached - top
    if (onward >= 0) reached = top
    else if (onward < -step) {
      isAside.value = !isAside.value
      reached = top
    }
  })
  return isAside
}
