import { behaviour, type Own } from '@/runtime/behaviour'
import { currentPage } from '@/runtime/page'
import { maskAnswer } from '../http/log'
import type { pagedList, requestOptions, responseEnvelope } from '../http/types'
import { cloneLoop, deepMerge } from '../utils'
import { sendFor } from './request'

export interface pageData {
  /** Pages loaded so far. */
  pageNum: number
  pageSize: number
  /** As the latest answer told them, for the page to show. */
  totalPage: number
  total: number
}

/** A page of rows as its service answers it, often with further fields beside them. */
type ListAnswer<Row> = Extract<responseEnvelope<pagedList<Row> & Record<string, unknown>>, { _ok: true }>

/** Loads a server list page by page, the next one whenever the page reaches its bottom. */
export interface PagedList<Row> {
  /** A request is under way, or the last one failed. */
  mixinList_loadStatus: boolean
  /** The last request failed; `mixinList_getList` asks for the same page again. */
  mixinList_hasFailed: boolean
  mixinList_listData: Row[]
  /** There was nothing to ask for, such as a search without a word. */
  mixinList_isIdle: boolean
  /** Where the request says which page of rows it wants: in its address, or among the fields of its body. */
  mixinList_pagingIn: 'params' | 'data'
  /** The service answers the whole list at once. */
  mixinList_noPage: boolean
  mixinList_pageData: pageData
  /** False once a page came back empty. */
  isContinueLoad: boolean
  /** For so many ms after a page the bottom asks for no further one: what has come may yet have to be drawn. */
  mixinList_restTime: number

  /** The request, if there is one. Asked once for each run of the list, so that later pages match the first. */
  mixinList_configList?: () => requestOptions | undefined | Promise<requestOptions | undefined>
  /** The rows to append for those received. */
  mixinList_extendList(rows: Row[]): Row[]
  /** The envelope to go on with. Member pages only. */
  mixinList_extendData(answer: ListAnswer<Row>): ListAnswer<Row> | Promise<ListAnswer<Row>>
  /** Starts the list afresh; the next page asked for is the first. */
  mixinList_initList(): void
  /** Where a list that starts afresh is seen from. */
  mixinList_toTop(): void
  mixinList_getList(): Promise<void>
  /** Starts it afresh and loads the first page. */
  mixinList_reload(): Promise<void>
  /** For behaviours built on this one: the list has just been emptied. */
  mixinList_emptied?: () => void
}

type Answer<Row> = Extract<responseEnvelope<pagedList<Row> | Row[]>, { _ok: true }>

function usePaging<Row>(side: 'member' | 'merchant', layers: Own<PagedList<Row>>[]): PagedList<Row> {
  const page = currentPage()
  const isMember = side === 'member'
  /** A run lasts from one `mixinList_initList` to the next; what an older one still brings counts for nothing. */
  let run: { options?: requestOptions; loading?: Promise<void>; loadedAt?: number } = {}

  const self: PagedList<Row> = behaviour<PagedList<Row>>(
    {
      mixinList_loadStatus: true,
      mixinList_hasFailed: false,
      mixinList_listData: [],
      mixinList_isIdle: false,
      mixinList_pagingIn: 'params',
      mixinList_noPage: false,
      mixinList_pageData: { pageNum: 0, pageSize: 20, totalPage: 0, total: 0 },
      isContinueLoad: true,
      mixinList_restTime: 0,

      mixinList_extendList: rows => rows,
      mixinList_extendData: answer => answer,

      mixinList_toTop: () => page.scrollTo(0),

      mixinList_initList() {
        run = {}
        self.mixinList_pageData.pageNum = 0
        self.mixinList_listData = []
        self.isContinueLoad = true
        self.mixinList_toTop()
        self.mixinList_emptied?.()
      },

      mixinList_getList() {
        const mine = run
        mine.loading ??= load(mine)
          .catch(error => {
            // An answer that can't be read is as good as none.
            console.error(page.route, error)
            if (mine === run) self.mixinList_hasFailed = true
          })
          .finally(() => {
            mine.loading = undefined
          })
        return mine.loading
      },

      mixinList_reload() {
        self.mixinList_initList()
        return self.mixinList_getList()
      },
    },
    ...layers,
  )

  async function load(mine: typeof run) {
    if (!self.mixinList_configList) return

    self.mixinList_loadStatus = true
    self.mixinList_hasFailed = false
    mine.options ??= cloneLoop(await self.mixinList_configList())
    if (mine !== run) return
    self.mixinList_isIdle = !mine.options
    if (!mine.options) {
      self.mixinList_loadStatus = false
      return
    }
    const { pageNum, pageSize } = self.mixinList_pageData
    const paging = self.mixinList_noPage ? {} : { [self.mixinList_pagingIn]: { pageNum: pageNum + 1, pageSize } }
    const options = deepMerge<requestOptions>([{ side }, paging, mine.options])

    const answer = await sendFor<pagedList<Row> | Row[]>(page, options)
    if (mine !== run) return
    self.mixinList_hasFailed = !answer._ok
    if (!answer._ok) return
    const extended = isMember ? await self.mixinList_extendData(answer as ListAnswer<Row>) : answer
    if (mine !== run) return
    append(extended as Answer<Row>)
    mine.loadedAt = Date.now()
  }

  function append({ data }: Answer<Row>) {
    const paged = Array.isArray(data) ? undefined : data
    const rows = (self.mixinList_noPage ? data : paged?.list) ?? []
    const received = Array.isArray(rows) ? rows : []
    self.mixinList_listData = [...self.mixinList_listData, ...self.mixinList_extendList(received)]
    if (!self.mixinList_noPage) {
      if (received.length) self.mixinList_pageData.pageNum += 1
      else self.isContinueLoad = false
      self.mixinList_pageData.totalPage = paged?.totalPage ?? 0
      self.mixinList_pageData.total = paged?.total ?? 0
      // Those services may answer their last page again to whoever asks beyond it.
      const { pageNum, totalPage } = self.mixinList_pageData
      if (self.mixinList_pagingIn === 'data' && totalPage && pageNum >= totalPage) self.isContinueLoad = false
    }
    if (!isMember) console.log('list', maskAnswer(self.mixinList_listData))
    self.mixinList_loadStatus = false
  }

  page.on('reachBottom', () => {
    // The page itself begins the list, once it knows the platform.
    if (!run.options || !self.isContinueLoad || self.mixinList_noPage || !self.mixinList_configList) return
    if (Date.now() - (run.loadedAt ?? 0) < self.mixinList_restTime) return
    console.log('到底部')
    return self.mixinList_getList()
  })
  return self
}

/** List paging of member pages. A behaviour built on it passes its own layer before the page's. */
export const useList = <Row>(...layers: Own<PagedList<Row>>[]) => usePaging<Row>('member', layers)

/** List paging of merchant pages. */
export const useListStore = <Row>(...layers: Own<PagedList<Row>>[]) => usePaging<Row>('merchant', layers)
