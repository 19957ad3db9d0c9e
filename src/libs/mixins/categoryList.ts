import { ref } from 'vue'
import type { requestOptions } from '../http/types'
import { type ListPage, useListPage } from './listPage'
import type { PageBase } from './pageBase'
import { useRows } from './record'

interface Category {
  id: number | string
  name: string
}

interface CategoryList<Row> extends Omit<ListPage<Row, PageBase>, 'request' | 'needs'> {
  categories(): requestOptions
  request(category: Category): requestOptions
  /** Where the service has no categories. The list is empty then, unless this asks for all there is. */
  whole?(): requestOptions
}

/**
 * A member page around a paged list with a tab for each category that a service names. `t-list-page` takes them with
 * `tab-field="name"`.
 */
export function useCategoryList<Row>({ categories: ask, request, whole, base: own, ...given }: CategoryList<Row>) {
  const categories = useRows<Category>(ask)
  const tab = ref(0)

  const { base, list, refresh } = useListPage<Row>({
    ...given,
    needs: [categories],
    request() {
      const category = categories.value?.[tab.value]
      return category ? request(category) : whole?.()
    },
    base: {
      ...own,
      async _onBeforeCreate() {
        await own?._onBeforeCreate?.()
        tab.value = 0
        await categories.load()
      },
    },
  })
  return { base, list, categories, tab, refresh }
}
