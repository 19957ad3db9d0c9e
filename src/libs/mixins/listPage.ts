import type { Own } from '@/runtime/behaviour'
import type { requestOptions } from '../http/types'
import { type PagedList, useList, useListStore } from './list'
import { type PageBase, usePageBase } from './pageBase'
import type { PageCore } from './pageCore'
import { type PageStoreBase, usePageStoreBase } from './pageStoreBase'
import type { ServiceRecord } from './record'

export interface ListPage<Row, Base extends PageCore> {
  title: string
  /** Asked anew by each reload. The list adds the page of rows that it wants. Without a request it stays empty. */
  request(): requestOptions | undefined | Promise<requestOptions | undefined>
  /** Records without which there is no request, such as its categories. */
  needs?: ServiceRecord<unknown>[]
  /** The rows change without the member's doing: the list loads anew whenever the page shows. */
  isFreshOnShow?: boolean
  /** All else that the page's base takes. Its `_onBeforeCreate` comes before the list's first request. */
  base?: Own<Base>
  list?: Own<PagedList<Row>>
}

/** First show, refresh and fresh login load the list from the top. */
const listPage =
  <Base extends PageCore>(useBase: (own: Own<Base>) => Base, useRows: typeof useList) =>
  <Row>({ title, request, needs, isFreshOnShow, base: own = {}, list: ownList }: ListPage<Row, Base>) => {
    const { _onBeforeCreate, _onMounted } = own as Partial<PageCore>

    const list = useRows<Row>({ ...ownList, mixinList_configList: request, mixinList_needs: needs ?? [] })
    let hasBegun = false
    async function load() {
      await _onBeforeCreate?.()
      hasBegun = true
      // The list shows how far it is. What the page loads beside it doesn't wait.
      list.mixinList_refresh()
    }

    const base = useBase({
      pageNavigatorTitle: title,
      ...own,
      _onBeforeCreate: load,
      async _onMounted() {
        const isFresh = hasBegun
        hasBegun = false
        if (isFreshOnShow && !isFresh) await list.mixinList_renew()
        await _onMounted?.()
      },
    } as Own<Base>)
    return {
      base,
      list,
      /** As if the member pulled the page down: its `_onBeforeCreate`, then `mixinList_refresh`. */
      refresh: load,
    }
  }

/** A member page around a paged list. */
export const useListPage = listPage<PageBase>(usePageBase, useList)

/** A merchant page around a paged list. */
export const useListPageStore = listPage<PageStoreBase>(usePageStoreBase, useListStore)
