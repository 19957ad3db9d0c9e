// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest'
import { $vFN, type MemberFacade } from '../facade'
import { aSide } from '../testing'
import { onPage } from './testPage'
import { useWaterfall, type Waterfall } from './waterfall'

interface Post {
  id: number
  height: number
}

let self: Waterfall<Post>

vi.mock('@/runtime/measure', () => ({
  useMeasure: () => ({
    async measure(selector: string) {
      await new Promise(resolve => setTimeout(resolve))
      const side = (['left', 'right'] as const).find(name => selector.endsWith(`-${name}`))
      const posts = side ? self.mixinList_waterfallData[side] : []
      return { height: posts.reduce((sum, { height }) => sum + height, 0) }
    },
  }),
}))

const posts = (...heights: number[]): Post[] => heights.map((height, at) => ({ id: at + 1, height }))
const columns = () => {
  const { left, right } = self.mixinList_waterfallData
  return [left, right].map(column => column.map(({ id }) => id))
}

let answer: Post[] = []
const asked: unknown[] = []

beforeEach(() => {
  vi.spyOn(console, 'log').mockImplementation(() => {})
  asked.length = 0
  const post = async ({ params }: { params: unknown }) => {
    asked.push(params)
    return { _ok: true, data: { list: structuredClone(answer), total: 0, totalPage: 0 } }
  }
  Object.assign($vFN, aSide<MemberFacade>({ Http: { post } as unknown as MemberFacade['Http'] }))
  self = onPage(() => useWaterfall<Post>({ mixinList_configList: () => ({ url: 'posts' }) })).self
})

it.each([
  [
    'equal posts by turns',
    [10, 10, 10, 10, 10],
    [
      [1, 3, 5],
      [2, 4],
    ],
  ],
  [
    'short posts beside a tall one',
    [35, 10, 10, 10, 10, 10],
    [
      [1, 6],
      [2, 3, 4, 5],
    ],
  ],
])('places %s', async (_, heights, expected) => {
  await self.waterfallInit(posts(...heights))
  expect(columns()).toEqual(expected)
})

it('places one page after another, ten rows each, and nothing of a feed that was started afresh', async () => {
  answer = posts(10, 10, 10)
  await self.mixinList_getList()
  await self.mixinList_getList()
  expect(asked).toEqual([1, 2].map(pageNum => ({ pageNum, pageSize: 10 })))

  self.mixinList_initList()
  answer = posts(10)
  await self.mixinList_getList()

  await vi.waitFor(() => expect(columns()).toEqual([[1], []]))
  await new Promise(resolve => setTimeout(resolve, 50))
  expect(columns()).toEqual([[1], []])
})

it('keeps what is there in its place when it is read again', async () => {
  // The first one came again with the next page, as a newer one had pushed it there.
  answer = [...posts(10, 10, 10, 10), ...posts(10)]
  await self.mixinList_getList()
  await vi.waitFor(() =>
    expect(columns()).toEqual([
      [1, 3, 1],
      [2, 4],
    ]),
  )

  const [first, , third, fourth] = answer
  answer = [{ id: 9, height: 10 }, first, third, fourth, { id: 8, height: 10 }] as Post[]
  await self.mixinList_renew()
  await vi.waitFor(() =>
    expect(columns()).toEqual([
      [9, 1, 3],
      [4, 8],
    ]),
  )
})

it('gives each row one place, also when the service answers its last page again', async () => {
  answer = posts(10, 10, 10, 10)
  await self.mixinList_getList()
  answer = [{ id: 5, height: 10 }]
  await self.mixinList_getList()
  await vi.waitFor(() => expect(columns().flat()).toHaveLength(5))

  answer = posts(10, 10, 10, 10)
  await self.mixinList_renew()
  await new Promise(resolve => setTimeout(resolve, 50))
  expect(columns()).toEqual([
    [1, 3],
    [2, 4],
  ])
})
