import { computed, ref, shallowRef } from 'vue'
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
  const category = shallowRef<number | string>('')

  const list = useWaterfall<contentCard>({
    ...own,
    mixinList_configList: () => programme.service('video/index', { category_id: category.value }, options),
  })

  function choose(index: number) {
    tab.value = index
    category.value = tabs.value[index]?.id ?? ''
    return list.mixinList_reload()
  }

  /** Loads the categories and shows the first one. Answers whether there is any. */
  async function begin() {
    list.mixinList_hasFailed = false
    const hasLoaded = await categories.load()
    if (hasLoaded && tabs.value.length) choose(0)
    else list.mixinList_hasFailed = categories.refusal.value !== undefined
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
