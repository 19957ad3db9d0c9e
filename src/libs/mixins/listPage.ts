import type { Own } from '@/runtime/behaviour'
import { type AppEvents, events } from '../events'
import type { requestOptions } from '../http/types'
import { storage } from '../storage'
import { type PagedList, useList, useListStore } from './list'
import { type PageBase, usePageBase } from './pageBase'
import type { PageCore } from './pageCore'
import { type PageStoreBase, usePageStoreBase } from './pageStoreBase'

export interface ListPage<Row, Base extends PageCore> {
  title: string
  /** Asked anew by each reload. The list adds the page of rows that it wants. Without a request it stays empty. */
  request(): requestOptions | undefined | Promise<requestOptions | undefined>
  /** Other pages note here that they have changed the rows: each list loads anew when it shows again. */
  staleKey?: 'orderUpdateList'
  /** An app-wide event after which everything loads as on the first show, at once and also below other pages. */
  reloadOn?: keyof AppEvents
  /** The rows change by themselves: the list loads anew whenever the page shows. */
  isFreshOnShow?: boolean
  /** What else the page does with its events. Its `_onBeforeCreate` comes before the list's first request. */
  base?: Own<Base>
  list?: Own<PagedList<Row>>
}

/** First show, refresh and fresh login load the list from the top. */
const listPage =
  <Base extends PageCore>(useBase: (own: Own<Base>) => Base, useRows: typeof useList) =>
  <Row>({ title, request, staleKey, reloadOn, isFreshOnShow, base: own = {}, list: ownList }: ListPage<Row, Base>) => {
    const { _onBeforeCreate, _onMounted } = own as Partial<PageCore>

    /** The change that the rows are as old as. */
    let age: unknown
    const change = () => staleKey && storage.get(staleKey)
    const list = useRows<Row>({
      ...ownList,
      mixinList_configList() {
        age = change()
        return request()
      },
    })
    let hasBegun = false
    async function load(isRefresh = false) {
      await _onBeforeCreate?.()
      hasBegun = true
      // The list shows how far it is. What the page loads beside it doesn't wait.
      if (isRefresh && change() === age) list.mixinList_refresh()
      else list.mixinList_reload()
    }
    const reload = () => load()
    if (reloadOn) events.on(reloadOn, reload)

    const base = useBase({
      pageNavigatorTitle: title,
      ...own,
      _onBeforeCreate: () => load(true),
      async _onMounted() {
        const isStale = !hasBegun && (isFreshOnShow || change() !== age)
        hasBegun = false
        if (isStale) await list.mixinList_renew()
        await _onMounted?.()
      },
    } as Own<Base>)
    return { base, list, reload }
  }

/** A member page around a paged list. */
export const useListPage = listPage<PageBase>(usePageBase, useList)

/** A merchant page around a paged list. */
export const useListPageStore = listPage<PageStoreBase>(usePageStoreBase, useListStore)
