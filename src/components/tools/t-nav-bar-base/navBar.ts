import { computed, watch } from 'vue'
import type { GlobalTools } from '@/libs/facade'
import { coreOf } from '@/libs/mixins/pageCore'
import type { pageScrollData } from '@/libs/mixins/pageScroll'
import { $store } from '@/libs/store'
import { frontOn } from '@/libs/utils/colour'
import { textOf } from '@/libs/utils/values'
import { currentPage } from '@/runtime/page'

/** What all title bars take. */
export interface NavBarProps {
  /** The page starts at the top of the screen, behind the bar. */
  isCustom?: boolean
  /** Room in the page for what the slot `extend` holds, in rpx. */
  isExtendCustom?: number
  /** While the page is near its top. Empty: the theme's bar colour; "effect": the theme's effect colour. */
  backgroundColor?: string
  /** While the page is near its top. Empty: the theme's; "effect": what can be read on that colour. */
  frontColor?: string
  title?: string
  backgroundImg?: string
  titleImg?: string
  /** Left out, the bar follows its own page. */
  pageScrollData?: pageScrollData | null
}

/** Colours once the page is scrolled past its threshold. Empty: the theme's. */
export interface ThresholdColours {
  backgroundColorThreshold?: string
  frontColorThreshold?: string
}

/** The colours of a bar on its page, and the page's title. */
export function useNavBar(props: NavBarProps & ThresholdColours, tools: () => GlobalTools) {
  const page = currentPage()
  const theme = computed(() => $store.get_systemInfo?.theme)

  const isScrolled = computed(() => {
    const scroll = props.pageScrollData ?? (page.self.pageScrollData as pageScrollData | undefined)
    return scroll?.thresholdStatus === true
  })

  function colour(own: string | undefined, scrolled: string | undefined, effect: string) {
    if (isScrolled.value || !own) return scrolled ?? ''
    return own === 'effect' ? effect : own
  }

  watch(
    () => textOf(props.title).trim() || coreOf(page).pageNavigatorTitle,
    title => tools().setNavigationBarTitle(title, page),
    { immediate: true },
  )

  return {
    background: computed(() =>
      colour(
        props.backgroundColor,
        props.backgroundColorThreshold || theme.value?.navigateColor,
        'var(--color-effect)',
      ),
    ),
    /** Text is either black or white. */
    front: computed(() => {
      const scrolled = props.frontColorThreshold || theme.value?.navigateColorReversal
      const chosen = String(colour(props.frontColor, scrolled, frontOn(theme.value?.effectColor))).toUpperCase()
      return chosen === 'WHITE' || chosen === '#FFFFFF' ? 'white' : 'black'
    }),
  }
}
