import { behaviour, type Own } from '@/runtime/behaviour'
import { currentPage } from '@/runtime/page'
import { maskAnswer } from '../http/log'
import type { pagedList, requestOptions, responseEnvelope } from '../http/types'
import { cloneLoop, deepMerge } from '../utils'
import { isUnanswered, reasonOf, sendFor } from './request'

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
  /** Why, where another try won't help. */
  mixinList_reason: string
  mixinList_listData: Row[]
  /** There was nothing to ask for, such as a search without a word. */
  mixinList_isIdle: boolean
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
  /** The same, but when no answer comes the rows that were there are back. For those that nothing is known to have changed. */
  mixinList_refresh(): Promise<void>
  /** Loads the rows that are there anew. They stay until the new ones have come, and the page stays where it is. */
  mixinList_renew(): Promise<void>
  /** For behaviours built on this one: the list has just been emptied. */
  mixinList_emptied?: () => void
}

type Answer<Row> = Extract<responseEnvelope<pagedList<Row> | Row[]>, { _ok: true }>

function usePaging<Row>(side: 'member' | 'merchant', layers: Own<PagedList<Row>>[]): PagedList<Row> {
  const page = currentPage()
  const isMember = side === 'member'
  /** A run lasts from one `mixinList_initList` to the next; what an older one still brings counts for nothing. */
  let run: {
    options?: requestOptions
    loading?: Promise<void>
    loadedAt?: number
    lastRows?: string
    isLost?: boolean
  } = {}

  const self: PagedList<Row> = behaviour<PagedList<Row>>(
    {
      mixinList_loadStatus: true,
      mixinList_hasFailed: false,
      mixinList_reason: '',
      mixinList_listData: [],
      mixinList_isIdle: false,
      mixinList_noPage: false,
      mixinList_pageData: { pageNum: 0, pageSize: 20, totalPage: 0, total: 0 },
      isContinueLoad: true,
      mixinList_restTime: 0,

      mixinList_extendList: rows => rows,
      mixinList_extendData: answer => answer,

      mixinList_toTop: () => page.scrollTo(0),

      mixinList_initList() {
        run = {}
        clear()
        self.mixinList_toTop()
      },

      mixinList_getList: () => during(load),

      mixinList_reload() {
        self.mixinList_initList()
        return self.mixinList_getList()
      },

      async mixinList_refresh() {
        const { options } = run
        const { mixinList_listData: rows, isContinueLoad } = self
        const pageData = { ...self.mixinList_pageData }
        self.mixinList_initList()
        const mine = run
        await self.mixinList_getList()
        const isSame = JSON.stringify(mine.options) === JSON.stringify(options)
        if (mine !== run || !mine.isLost || !isSame || !rows.length) return

        Object.assign(self.mixinList_pageData, pageData)
        Object.assign(self, { mixinList_listData: rows, isContinueLoad })
        self.mixinList_loadStatus = self.mixinList_hasFailed = false
      },

      mixinList_renew() {
        if (!self.mixinList_listData.length) return self.mixinList_reload()
        run = {}
        return during(renew)
      },
    },
    ...layers,
  )

  /** One request of a run at a time. */
  function during(work: (mine: typeof run) => Promise<void>) {
    const mine = run
    mine.loading ??= work(mine)
      .catch(error => {
        // An answer that can't be read is as good as none.
        console.error(page.route, error)
        if (mine === run) self.mixinList_hasFailed = true
      })
      .finally(() => {
        mine.loading = undefined
      })
    return mine.loading
  }

  async function load(mine: typeof run) {
    if (!self.mixinList_configList) return

    self.mixinList_loadStatus = true
    self.mixinList_hasFailed = false
    const answer = await ask(mine, self.mixinList_pageData.pageNum + 1)
    if (mine !== run) return
    if (answer) append(answer)
    else self.mixinList_loadStatus = self.mixinList_hasFailed
  }

  /** Puts new rows in the place of those that show. Old ones may be wrong by now: without new ones they go. */
  async function renew(mine: typeof run) {
    self.mixinList_hasFailed = false
    const pages: Answer<Row>[] = []
    for (let pageNum = 1; pageNum <= Math.max(1, self.mixinList_pageData.pageNum); pageNum += 1) {
      const answer = await ask(mine, pageNum)
      if (mine !== run) return
      if (!answer) {
        clear()
        self.mixinList_loadStatus = self.mixinList_hasFailed
        return
      }
      pages.push(answer)
    }
    clear()
    for (const answer of pages) append(answer)
  }

  function clear() {
    self.mixinList_pageData.pageNum = 0
    self.mixinList_listData = []
    self.isContinueLoad = true
    self.mixinList_emptied?.()
  }

  /** Nothing when the page of rows didn't come, or when there is nothing to ask for. */
  async function ask(mine: typeof run, pageNum: number): Promise<Answer<Row> | undefined> {
    mine.options ??= cloneLoop(await self.mixinList_configList?.())
    if (mine !== run) return undefined
    self.mixinList_isIdle = !mine.options
    if (!mine.options) return undefined

    const { bodyPageSize } = mine.options
    const paging = bodyPageSize
      ? { data: { pageNum, pageSize: bodyPageSize } }
      : { params: { pageNum, pageSize: self.mixinList_pageData.pageSize } }
    const answer = await sendFor<pagedList<Row> | Row[]>(
      page,
      deepMerge([{ side }, mine.options, self.mixinList_noPage ? {} : paging]),
    )
    if (mine !== run) return undefined
    mine.isLost = isUnanswered(answer)
    self.mixinList_hasFailed = !answer._ok
    self.mixinList_reason = answer._ok ? '' : reasonOf(answer)
    if (!answer._ok) return undefined
    mine.loadedAt = Date.now()
    return (isMember ? await self.mixinList_extendData(answer as ListAnswer<Row>) : answer) as Answer<Row>
  }

  function append({ data }: Answer<Row>) {
    const paged = Array.isArray(data) ? undefined : data
    // Rows without pages come as they are, or under a list's name.
    const rows = paged?.list ?? (self.mixinList_noPage ? data : [])
    let received = Array.isArray(rows) ? rows : []
    // Some services answer their last page again to whoever asks beyond it.
    const text = JSON.stringify(received)
    if (!self.mixinList_noPage && text === run.lastRows) received = []
    run.lastRows = text
    self.mixinList_listData = [...self.mixinList_listData, ...self.mixinList_extendList(received)]
    if (!self.mixinList_noPage) {
      if (received.length) self.mixinList_pageData.pageNum += 1
      else self.isContinueLoad = false
      self.mixinList_pageData.totalPage = paged?.totalPage ?? 0
      self.mixinList_pageData.total = paged?.total ?? 0
      const { pageNum, totalPage } = self.mixinList_pageData
      if (run.options?.bodyPageSize && totalPage && pageNum >= totalPage) self.isContinueLoad = false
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
