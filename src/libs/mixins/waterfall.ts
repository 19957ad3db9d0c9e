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

const idOf = (row: object) => String((row as { id?: unknown }).id)

const placed = <Row>(row: Row): Placed<Row> => ({ ...row, _waterfall: { id: `waterfallID${getUuid()}` } })

export function useWaterfall<Row extends object>(own: Own<Waterfall<Row>> = {}): Waterfall<Row> {
  const { measure } = useMeasure()
  /** Batches are placed one after another. A reset or the end of the control ends them. */
  let queue = Promise.resolve()
  let feed = {}
  /** Rows that have their place before the list adds them. */
  let standing = new Set<Row>()
  let isGone = false
  onScopeDispose(() => {
    isGone = true
  })

  const layer: Own<Waterfall<Row>> = {
    waterfallSideBox: 'waterfall-side-',
    mixinList_waterfallData: { left: [], right: [] },
    mixinList_pageData: { pageSize: 10 },

    mixinList_extendList(rows) {
      self.waterfallInit(rows.filter(row => !standing.has(row)))
      return rows
    },

    /** What still is there stays where it is, so that the member keeps their place. New things join it at either end. */
    mixinList_begunAnew(next) {
      feed = {}
      const { left, right } = self.mixinList_waterfallData as Record<Side, Placed<Row>[]>
      // What has no id of its own can't be found again, and is placed anew.
      const before = new Set([...left, ...right].filter(row => 'id' in row).map(idOf))
      const known = next.filter(row => before.has(idOf(row)))
      const ahead = known[0] ? next.slice(0, next.indexOf(known[0])) : []
      // Those that have come twice, too: pages of rows may overlap.
      standing = new Set([...ahead, ...known])
      const now = new Map(known.map(row => [idOf(row), row]))
      const kept = (column: Placed<Row>[]) =>
        column.flatMap(old => {
          const row = now.get(idOf(old))
          now.delete(idOf(old))
          return row ? { ...row, _waterfall: old._waterfall } : []
        })
      self.mixinList_waterfallData = {
        left: [...ahead.filter((_, at) => at % 2 === 0).map(placed), ...kept(left)],
        right: [...ahead.filter((_, at) => at % 2 === 1).map(placed), ...kept(right)],
      }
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

      const item = placed(row)
      const side = heights.left <= heights.right ? 'left' : 'right'
      console.log(side, heights.left, heights.right)
      self.mixinList_waterfallData[side].push(item)
      return self.isItem(item._waterfall.id)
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
