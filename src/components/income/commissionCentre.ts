import { reactive, ref } from 'vue'
import type { requestOptions } from '@/libs/http/types'
import { type PagedList, useList } from '@/libs/mixins/list'
import { type PageBase, usePageBase } from '@/libs/mixins/pageBase'
import { currentPage } from '@/runtime/page'
import type { commissionRecord } from '@/types/income'

interface Centre {
  /** In the page log, and of the bar unless that has its own. `enter` may set another one on the base. */
  title: string
  /**
   * Asked on every show, and loads what the head shows. The page stays for whoever takes part; a route takes its place.
   * False leaves it as it is.
   */
  enter(base: PageBase): Promise<string | boolean>
  /** Asked on the first show, a refresh and a fresh login alone. */
  isAskedOnce?: boolean
  /** The records of a tab. */
  request(tab: number): requestOptions
}

export interface CommissionCentre<Row> {
  tab: number
  list: PagedList<Row>
  /** Whoever takes part is in. */
  isInside: boolean
}

/** The page of a programme that members earn by. `CommissionCentre.vue` draws it. */
export function useCommissionCentre<Row = commissionRecord>({ title, enter, isAskedOnce, request }: Centre) {
  const page = currentPage()
  const tab = ref(0)
  const isInside = ref(false)
  const list = useList<Row>({ mixinList_configList: () => request(tab.value) })

  async function begin() {
    const answer = await enter(base)
    if (typeof answer === 'string') page.replace(answer)
    else if (answer) {
      isInside.value = true
      list.mixinList_renew()
    }
  }

  const base = usePageBase({ pageNavigatorTitle: title, [isAskedOnce ? '_onBeforeCreate' : '_onBeforeMount']: begin })
  return reactive({ tab, list, isInside }) as CommissionCentre<Row>
}
