import { onScopeDispose, readonly, ref } from 'vue'
import { currentPage } from '@/runtime/page'

/**
 * The clock of an attempt: counts down from a limit, or up where there is none. It begins once the page shows and ends for
 * good when the page is put away. `end` is called when the time is over.
 */
export function useAttemptClock(end: () => void) {
  const page = currentPage()
  const time = ref(0)
  /** The page was put away while the clock ran. */
  const isHalted = ref(false)
  let timer: ReturnType<typeof setInterval> | undefined
  let isShown = false
  let due: (() => void) | undefined

  function stop() {
    clearInterval(timer)
    timer = undefined
    due = undefined
  }
  function begin() {
    if (!isShown || !due) return
    timer = setInterval(due, 1000)
    due = undefined
  }

  page.on('show', () => {
    isShown = true
    begin()
  })
  page.on('hide', () => {
    isShown = false
    if (!timer) return
    isHalted.value = true
    stop()
  })
  onScopeDispose(stop)

  return {
    time: readonly(time),
    isHalted: readonly(isHalted),
    stop,
    /** With a limit of 0 or less it counts up. */
    start(limit: number) {
      const step = limit > 0 ? -1 : 1
      time.value = Math.max(0, limit)
      due = () => {
        time.value = Math.max(0, time.value + step)
        if (time.value > 0) return
        stop()
        end()
      }
      begin()
    },
  }
}
