import { onMounted, onScopeDispose, type Ref, ref, watch } from 'vue'

interface TabRow {
  /** What scrolls when the tabs are wider. */
  area: Readonly<Ref<HTMLElement | null>>
  items: Readonly<Ref<HTMLElement[] | null>>
  chosen: () => number
  tabs: () => unknown
}

/** Tells where the chosen tab of a row stands, for its mark, and keeps it in the middle of a row that scrolls. */
export function useChosenTab({ area, items, chosen, tabs }: TabRow) {
  /** In px; none before the row is laid out. */
  const place = ref<{ left: number; width: number }>()

  // Also tells when a tab grows with its type, and when a covered page is laid out again.
  const observer = new ResizeObserver(follow)
  onMounted(observe)
  // Two levels deep: tabs may also be added to the list that is there.
  watch([chosen, tabs], observe, { flush: 'post', deep: 2 })
  onScopeDispose(() => observer.disconnect())

  /** Each new observation reports once by itself. */
  function observe() {
    observer.disconnect()
    for (const element of [area.value, ...(items.value ?? [])]) if (element) observer.observe(element)
  }

  function follow() {
    const tab = items.value?.[chosen()]
    if (!tab) place.value = undefined
    if (!tab?.offsetWidth || !area.value) return

    const isFirst = !place.value
    place.value = { left: tab.offsetLeft, width: tab.offsetWidth }
    const left = tab.offsetLeft + tab.offsetWidth / 2 - area.value.clientWidth / 2
    area.value.scrollTo({ left, behavior: isFirst ? 'instant' : 'smooth' })
  }

  return { place }
}
