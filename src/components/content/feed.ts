import { computed, ref } from 'vue'
import { useRecord } from '@/libs/mixins/record'
import { useWaterfall, type Waterfall } from '@/libs/mixins/waterfall'
import { listOf } from '@/libs/utils/values'
import type { Own } from '@/runtime/behaviour'
import type { contentCard, contentCategory } from '@/types/content'
import type { ContentProgramme } from './programme'

interface FeedOptions {
  /** Guests see it too. */
  isOpen?: boolean
  list?: Own<Waterfall<contentCard>>
}

/** A programme's items by category, in two columns. */
export function useFeed(programme: ContentProgramme, { isOpen = false, list: own }: FeedOptions = {}) {
  const options = { isToken: !isOpen }
  const categories = useRecord<contentCategory[]>(() => programme.service('video/category', undefined, options))
  const tabs = computed(() => listOf(categories.value))
  /** Index of the chosen tab. */
  const tab = ref(0)
  const category = computed(() => tabs.value[tab.value]?.id ?? '')

  const list = useWaterfall<contentCard>({
    ...own,
    mixinList_needs: [categories],
    mixinList_configList: () => programme.service('video/index', { category_id: category.value }, options),
  })

  function choose(index: number) {
    tab.value = index
    return list.mixinList_reload()
  }

  /** Loads the categories and shows the first one. Answers whether there is any. */
  async function begin() {
    const hasLoaded = await categories.load()
    tab.value = 0
    // Without them the list says why.
    if (tabs.value.length || !hasLoaded) list.mixinList_refresh()
    return tabs.value.length > 0
  }

  return {
    list,
    tabs,
    tab,
    category,
    choose,
    begin,
    /** The categories could not be loaded. */
    hasFailed: computed(() => categories.refusal.value !== undefined),
  }
}
