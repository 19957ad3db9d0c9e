import { toRaw } from 'vue'
import { behaviour, type Own } from '@/runtime/behaviour'
import { currentPage } from '@/runtime/page'
import { isAtBottom } from '@/runtime/scrolling'
import { maskAnswer } from '../http/log'
import type { pagedList, requestOptions, responseEnvelope } from '../http/types'
import { type Age, addReading, ageOn, bringBack, isChangedSince, isOldOn, noteSeen } from '../pageWork'
import { cloneLoop, deepMerge } from '../utils'
import type { ServiceRecord } from './record'
import { isUnanswered, type Refusal, reasonOf, sendFor, tellFailure } from './request'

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
  /** The service answers the whole list at once. */
  mixinList_noPage: boolean
  mixinList_pageData: pageData
  /** False once a page came back empty. */
  isContinueLoad: boolean
  /** For so many ms after a page the bottom asks for no further one: what has come may yet have to be drawn. */
  mixinList_restTime: number

  /** Records without which there is no request, such as its categories. Without them the list has failed, for their reason. */
  mixinList_needs: ServiceRecord<unknown>[]
  /** The request, if there is one. Asked once for each run of the list, so that later pages match the first. */
  mixinList_configList?: () => requestOptions | undefined | Promise<requestOptions | undefined>
  /** The rows to append for those received. */
  mixinList_extendList(rows: Row[]): Row[]
  /** The envelope to go on with. Member pages only. */
  mixinList_extendData(answer: ListAnswer<Row>): ListAnswer<Row> | Promise<ListAnswer<Row>>
  /** Empties the list; the next page asked for is the first. */
  mixinList_initList(): void
  /** Brings the first rows into view. */
  mixinList_toTop(): void
  mixinList_getList(): Promise<void>
  /** Empties the list and loads the first page. */
  mixinList_reload(): Promise<void>
  /**
   * Loads the first page anew. The rows stay until the new ones have come. When none come they stay for good, unless the
   * member has changed something since: then they may be wrong.
   */
  mixinList_refresh(): Promise<void>
  /** The same for all pages of rows that are there, and the member stays where they are. */
  mixinList_renew(): Promise<void>
  /** For behaviours built on this one: the list begins anew. What shows of the `next` rows may stay where it is. */
  mixinList_begunAnew?: (next: Row[]) => void
}

type Answer<Row> = Extract<responseEnvelope<pagedList<Row> | Row[]>, { _ok: true }>

/** From one fresh start or renewal of the list to the next. What an older run still brings counts for nothing. */
interface Run {
  options?: requestOptions
  /** When it began. */
  asked?: Age
  /** It follows a change of the member's. They are told of that, not of what this run fails to read. */
  isQuiet?: boolean
  loading?: Promise<void>
  /** By `performance.now()`. */
  loadedAt?: number
  /** Its latest page as it came, in text. */
  lastRows?: string
  refusal?: Refusal
  /** The member waits for further rows: they were on their way or lost as it began, or the bottom was reached since. */
  wantsMore?: boolean
}

function usePaging<Row>(side: 'member' | 'merchant', layers: Own<PagedList<Row>>[]): PagedList<Row> {
  const page = currentPage()
  const isMember = side === 'member'
  let run: Run = {}
  /** The run whose answer shows, be it an empty one. */
  let shown: Run | undefined
  /** When the rows were asked for. Kept when they go after a change, so that the next run knows that it follows one. */
  let age: Age | undefined
  const isChanged = () => age !== undefined && isChangedSince(age)

  const self: PagedList<Row> = behaviour<PagedList<Row>>(
    {
      mixinList_loadStatus: true,
      mixinList_hasFailed: false,
      mixinList_reason: '',
      mixinList_listData: [],
      mixinList_noPage: false,
      mixinList_pageData: { pageNum: 0, pageSize: 20, totalPage: 0, total: 0 },
      isContinueLoad: true,
      mixinList_restTime: 0,
      mixinList_needs: [],

      mixinList_extendList: rows => rows,
      mixinList_extendData: answer => answer,

      mixinList_toTop: () => page.scrollTo(0),

      mixinList_initList() {
        run = {}
        age = undefined
        clear()
        self.mixinList_toTop()
      },

      mixinList_getList() {
        const isAgain = self.mixinList_hasFailed
        const loading = during(load)
        // What has gone with the rows comes back with them.
        if (isAgain) bringBack(page)
        return loading
      },

      mixinList_reload() {
        self.mixinList_initList()
        return self.mixinList_getList()
      },

      mixinList_refresh() {
        if (!shown) return self.mixinList_reload()
        self.mixinList_toTop()
        return renewal(1)
      },

      mixinList_renew() {
        if (shown) return renewal(self.mixinList_pageData.pageNum)
        run = {}
        return during(load)
      },
    },
    ...layers,
  )

  /** One request of a run at a time. */
  function during(work: (mine: Run) => Promise<void>) {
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

  /** Adds the next page of rows. */
  async function load(mine: Run) {
    if (!self.mixinList_configList) return

    self.mixinList_loadStatus = true
    self.mixinList_hasFailed = false
    const answer = await ask(mine, self.mixinList_pageData.pageNum + 1)
    if (answer && mine === run) append(answer)
  }

  /** Puts new rows in the place of those that show. */
  function renewal(pages: number) {
    const isWhole = pages === self.mixinList_pageData.pageNum
    run = { wantsMore: isWhole && self.mixinList_listData.length > 0 && self.mixinList_loadStatus }
    return during(async mine => {
      // Why there are none stands until it is known anew.
      if (!self.mixinList_reason) self.mixinList_hasFailed = false
      // The request tells whether the rows that show are of the same tab and search. Others go at once.
      await prepare(mine)
      if (mine !== run) return
      const isSame = shown !== undefined && JSON.stringify(mine.options) === JSON.stringify(shown.options)
      if (!isSame) {
        clear()
        self.mixinList_loadStatus = true
      }

      const answers: Answer<Row>[] = []
      for (let pageNum = 1; pageNum <= Math.max(1, pages); pageNum += 1) {
        const answer = await ask(mine, pageNum)
        if (mine !== run) return
        if (!answer) return isSame && !isChanged() && isUnanswered(mine.refusal) ? stay() : clear()
        answers.push(answer)
      }
      // With fewer pages than before nothing keeps its place.
      clear(isWhole ? answers.flatMap(rowsOf) : [])
      for (const answer of answers) append(answer)
      if (mine.wantsMore && self.isContinueLoad) await load(mine)
    })
  }

  /** Nothing new has come: what was read before stands, and is as old as it was. Whoever has asked for it is told. */
  function stay() {
    run.asked = age
    self.mixinList_loadStatus = self.mixinList_hasFailed = Boolean(run.wantsMore)
    if (run.refusal && !run.isQuiet) tellFailure(run.refusal)
  }

  /** What a run asks for, unless something that it needs is missing. */
  async function prepare(mine: Run) {
    if (mine.options) return
    mine.isQuiet ||= isChanged()
    mine.asked = ageOn(page)
    const isAgain = mine.refusal !== undefined
    mine.refusal = undefined
    for (const needed of toRaw(self.mixinList_needs)) {
      // The page may just have asked for it in vain.
      if (needed.value === undefined && (isAgain || !needed.refusal.value)) await needed.load()
      if (needed.value === undefined) {
        mine.refusal = needed.refusal.value
        return
      }
    }
    mine.options = cloneLoop(await self.mixinList_configList?.())
  }

  /** Nothing when the page of rows didn't come, or when there is nothing to ask for. */
  async function ask(mine: Run, pageNum: number): Promise<Answer<Row> | undefined> {
    await prepare(mine)
    if (mine !== run) return undefined
    if (!mine.options) {
      if (mine.refusal) fail(mine.refusal)
      else self.mixinList_loadStatus = self.mixinList_hasFailed = false
      return undefined
    }

    const { bodyPageSize } = mine.options
    const paging = bodyPageSize
      ? { data: { pageNum, pageSize: bodyPageSize } }
      : { params: { pageNum, pageSize: self.mixinList_pageData.pageSize } }
    const answer = await sendFor<pagedList<Row> | Row[]>(
      page,
      deepMerge([
        { side },
        mine.options,
        self.mixinList_noPage ? {} : paging,
        mine.isQuiet ? { isErrorAlert: false } : {},
      ]),
    )
    if (mine !== run) return undefined
    if (!answer._ok) {
      fail(answer)
      return undefined
    }
    mine.refusal = undefined
    self.mixinList_hasFailed = false
    self.mixinList_reason = ''
    mine.loadedAt = performance.now()
    if (!isMember) return answer
    // Where there are no rows the service may leave out what it tells beside them, too.
    const whole = { ...answer, data: answer.data ?? {} } as ListAnswer<Row>
    return (await self.mixinList_extendData(whole)) as Answer<Row>
  }

  function fail(refusal: Refusal) {
    run.refusal = refusal
    self.mixinList_loadStatus = self.mixinList_hasFailed = true
    self.mixinList_reason = reasonOf(refusal)
  }

  /** Rows without pages come as they are, or under a list's name. */
  function rowsOf({ data }: Answer<Row>) {
    const rows = (Array.isArray(data) ? undefined : data?.list) ?? (self.mixinList_noPage ? data : [])
    return Array.isArray(rows) ? rows : []
  }

  function append(answer: Answer<Row>) {
    const paged = Array.isArray(answer.data) ? undefined : answer.data
    let received = rowsOf(answer)
    // Some services answer their last page again to whoever asks beyond it.
    const text = JSON.stringify(received)
    if (!self.mixinList_noPage && text === shown?.lastRows) received = []
    run.lastRows = text
    shown = run
    age = run.asked
    noteSeen(page, true)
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

  /** `next` are the rows that follow at once. */
  function clear(next: Row[] = []) {
    shown = undefined
    self.mixinList_pageData.pageNum = 0
    self.mixinList_listData = []
    self.isContinueLoad = true
    self.mixinList_begunAnew?.(next)
  }

  addReading(page, {
    isList: true,
    isOld(isRefresh) {
      // What was refused once may be given the next time. Without a login it would only lead to the login page.
      const mayCome = isUnanswered(run.refusal) || run.refusal?._failType === true
      const isMissing = !self.mixinList_listData.length && mayCome
      return run.asked !== undefined && (isRefresh || isOldOn(page, run.asked, isMissing))
    },
    renew() {
      const renewed = self.mixinList_reason ? renewal(self.mixinList_pageData.pageNum) : self.mixinList_renew()
      run.isQuiet = true
      return renewed
    },
  })

  function goOn() {
    if (!self.isContinueLoad || self.mixinList_noPage || !self.mixinList_configList) return
    if (run.loading) run.wantsMore = self.mixinList_loadStatus = true
    // The page itself begins the list, once it knows the platform.
    if (run.loading || !run.options) return
    const rest = (run.loadedAt ?? 0) + self.mixinList_restTime - performance.now()
    if (rest > 0) {
      // The page may not tell again of the bottom while the member stands there.
      return page.later(rest, () => !run.loading && page.element && isAtBottom(page.element) && goOn())
    }
    console.log('到底部')
    return self.mixinList_getList()
  }
  page.on('reachBottom', goOn)
  return self
}

/** List paging of member pages. A behaviour built on it passes its own layer before the page's. */
export const useList = <Row>(...layers: Own<PagedList<Row>>[]) => usePaging<Row>('member', layers)

/** List paging of merchant pages. */
export const useListStore = <Row>(...layers: Own<PagedList<Row>>[]) => usePaging<Row>('merchant', layers)
