import { type MaybeRefOrGetter, onScopeDispose, type Ref, readonly, ref, toValue, watch } from 'vue'

/**
 * The seconds that are left, rounded up; 0 once the time is over. Starts anew when `seconds` changes, and calls `end`
 * after the full time, never for a time of 0 or less.
 */
export function useCountdown(seconds: MaybeRefOrGetter<number>, end?: () => void): Readonly<Ref<number>> {
  const left = ref(0)
  let timer: ReturnType<typeof setTimeout> | undefined
  let endsAt = 0
  let rest = 0

  // Counted by the clock, since timers come late while the window is in the background.
  function tick() {
    // A clock that is set back brings no time back.
    const ms = Math.min(rest, endsAt - Date.now())
    rest = ms
    endsAt = Date.now() + ms
    left.value = Math.max(0, Math.ceil(ms / 1000))
    if (ms > 0) timer = setTimeout(tick, ms % 1000 || 1000)
    else end?.()
  }

  watch(
    () => toValue(seconds),
    given => {
      clearTimeout(timer)
      left.value = 0
      if (!(given > 0)) return
      rest = given * 1000
      endsAt = Date.now() + rest
      tick()
    },
    { immediate: true },
  )
  onScopeDispose(() => clearTimeout(timer))
  return readonly(left)
}

/** A time in which something may not be done again, such as sending a code. */
export function usePause(seconds = 60) {
  const given = ref(0)
  const stop = () => {
    given.value = 0
  }
  const left = useCountdown(given, stop)
  return {
    left,
    stop,
    start() {
      given.value = seconds
    },
  }
}
