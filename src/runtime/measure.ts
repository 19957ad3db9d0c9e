import { getCurrentInstance, nextTick, watch } from 'vue'
import { currentPage } from './page'

/** In px with fractions, from the box's top left corner. */
export interface Rect {
  left: number
  top: number
  width: number
  height: number
}

const literal = (selector: string) => selector.replace(/^([#.])(.+)$/s, (_, kind, name) => kind + CSS.escape(name))

/**
 * Measures elements of the page or control that is being set up, and of no other: the same ids stand on several pages.
 * `selector` is "#id", taken literally, or ".class". Answers once the last change is drawn and the page is laid out.
 */
export function useMeasure() {
  const page = currentPage()
  const instance = getCurrentInstance()

  async function measureAll(selector: string): Promise<Rect[]> {
    await nextTick()
    // A page that is not laid out measures 0 throughout.
    if (page.place === 'away') await new Promise<void>(resolve => untilLaidOut(resolve))

    const own = instance?.subTree.el
    const root = own instanceof Element ? own : page.element
    const box = page.element?.getBoundingClientRect()
    if (!root?.isConnected || !box) return []
    const found = [...root.querySelectorAll(literal(selector))]
    if (root.matches(literal(selector))) found.unshift(root)
    return found.map(element => {
      const { left, top, width, height } = element.getBoundingClientRect()
      return { left: left - box.left, top: top - box.top, width, height }
    })
  }

  function untilLaidOut(then: () => void) {
    const stop = watch(
      () => page.place,
      place => {
        if (place === 'away') return
        stop()
        then()
      },
      { flush: 'post' },
    )
    page.onEnd(stop)
  }

  return { measureAll, measure: async (selector: string) => (await measureAll(selector))[0] }
}
