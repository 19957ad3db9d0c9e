import { nextTick, onScopeDispose } from 'vue'
import type { Own } from '@/runtime/behaviour'
import { useMeasure } from '@/runtime/measure'
import { getUuid } from '../utils'
import { type PagedList, useList } from './list'

export type Placed<Row> = Row & { _waterfall: { id: string } }

type Side = 'left' | 'right'

/** Lays a paged list out in two columns, each row under the one that is shorter at that moment. */
export interface Waterfall<Row> extends PagedList<Row> {
  /** Ids of the column elements are this prefix and "left" or "right". */
  waterfallSideBox: string
  mixinList_waterfallData: Record<Side, Placed<Row>[]>
  waterfallInit(rows: Row[]): Promise<void>
  /** Places one row. Answers false when the columns or the row's element can't be found. */
  render(row: Row): Promise<boolean>
  getContainerHeight(): Promise<Record<Side, number> | undefined>
  /** Waits until the element of a placed row stands. */
  isItem(id: string): Promise<boolean>
}

const longestWait = 2000

export function useWaterfall<Row extends object>(own: Own<Waterfall<Row>> = {}): Waterfall<Row> {
  const { measure } = useMeasure()
  /** Batches are placed one after another. A reset or the end of the control ends them. */
  let queue = Promise.resolve()
  let feed = {}
  let isGone = false
  onScopeDispose(() => {
    isGone = true
  })

  const layer: Own<Waterfall<Row>> = {
    waterfallSideBox: 'waterfall-side-',
    mixinList_waterfallData: { left: [], right: [] },
    mixinList_pageData: { pageSize: 10 },

    mixinList_extendList(rows) {
      self.waterfallInit(rows)
      return rows
    },

    mixinList_emptied() {
      feed = {}
      self.mixinList_waterfallData = { left: [], right: [] }
    },

    /** The same things in the same order stay where they are. */
    mixinList_renewed(rows) {
      const ids = (list: object[]) => JSON.stringify(list.map(row => (row as { id?: unknown }).id))
      if (ids(rows) !== ids(self.mixinList_listData)) return false
      const byId = new Map(rows.map(row => [(row as { id?: unknown }).id, row]))
      const renewed = (placed: Placed<Row>[]) =>
        placed.map(row => ({ ...(byId.get((row as { id?: unknown }).id) ?? row), _waterfall: row._waterfall }))
      const { left, right } = self.mixinList_waterfallData
      self.mixinList_waterfallData = { left: renewed(left as Placed<Row>[]), right: renewed(right as Placed<Row>[]) }
      return true
    },

    waterfallInit(rows) {
      const mine = feed
      queue = queue.then(async () => {
        let since = performance.now()
        for (const row of JSON.parse(JSON.stringify(rows)) as Row[]) {
          // Each one is drawn and measured. The member may be scrolling meanwhile.
          if (performance.now() - since > 6) {
            await new Promise(requestAnimationFrame)
            since = performance.now()
          }
          if (mine !== feed || isGone || !(await self.render(row))) return
        }
      })
      return queue
    },

    async render(row) {
      const mine = feed
      const heights = await self.getContainerHeight()
      if (!heights || mine !== feed) return false

      const id = `waterfallID${getUuid()}`
      const side = heights.left <= heights.right ? 'left' : 'right'
      console.log(side, heights.left, heights.right)
      self.mixinList_waterfallData[side].push({ ...row, _waterfall: { id } })
      return self.isItem(id)
    },

    async getContainerHeight() {
      const [left, right] = await Promise.all(
        (['left', 'right'] as const).map(side => measure(`#${self.waterfallSideBox}${side}`)),
      )
      return left && right && { left: left.height, right: right.height }
    },

    async isItem(id) {
      const until = Date.now() + longestWait
      while (!isGone && Date.now() < until) {
        if (await measure(`#${id}`)) return true
        await new Promise(resolve => setTimeout(resolve, 10))
        await nextTick()
      }
      return false
    },
  }

  const self = useList<Row>(layer as Own<PagedList<Row>>, own as Own<PagedList<Row>>) as Waterfall<Row>
  return self
}
