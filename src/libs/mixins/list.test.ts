// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import type { Own } from '@/runtime/behaviour'
import { $vFN, type MemberFacade } from '../facade'
import type { requestOptions } from '../http/types'
import { hasOld, noteChange, noteDoubt } from '../pageWork'
import { aSide } from '../testing'
import { type PagedList, useList } from './list'
import { useRows } from './record'
import { onPage } from './testPage'

interface Asked {
  params?: { pageNum?: number; pageSize?: number; [field: string]: unknown }
  data?: unknown
  answer(rows: number[], isOk?: boolean): Promise<void>
}

function openList(own: Own<PagedList<number>> = {}) {
  const asked: Asked[] = []
  const post = (options: requestOptions) =>
    new Promise(resolve => {
      asked.push({
        params: options.params as Asked['params'],
        data: options.data,
        async answer(rows, _ok = true) {
          const data = own.mixinList_noPage ? rows : { list: rows, total: 45, totalPage: 3 }
          resolve({ _ok, data })
          await new Promise(done => setTimeout(done))
        },
      })
    })
  Object.assign($vFN, aSide<MemberFacade>({ Http: { post: post as MemberFacade['Http']['post'] } }))
  vi.spyOn(console, 'log').mockImplementation(() => {})

  const { page, self } = onPage(() => useList<number>({ mixinList_configList: () => ({ url: 'list' }), ...own }))
  page.element = document.createElement('div')
  const load = async () => {
    self.mixinList_getList()
    await new Promise(done => setTimeout(done))
    return asked.at(-1) as Asked
  }
  const reachBottom = async () => {
    page.emit('reachBottom')
    await new Promise(done => setTimeout(done))
  }
  return { page, self, asked, load, reachBottom }
}

it('loads page after page at the bottom and ends on an empty one', async () => {
  const { self, asked, load, reachBottom } = openList()
  await reachBottom()
  expect(asked).toEqual([])

  await (await load()).answer([1, 2])
  await reachBottom()
  await asked[1]?.answer([3])
  await reachBottom()
  await asked[2]?.answer([])
  await reachBottom()

  expect(asked.map(({ params }) => params)).toEqual([1, 2, 3].map(pageNum => ({ pageNum, pageSize: 20 })))
  expect(self.mixinList_listData).toEqual([1, 2, 3])
  expect(self).toMatchObject({ isContinueLoad: false, mixinList_loadStatus: false })
  expect(self.mixinList_pageData).toMatchObject({ pageNum: 2, total: 45 })
})

it('asks for one page at a time, and for the same one again after a failure', async () => {
  const { self, asked, load, reachBottom } = openList()
  const first = await load()
  await reachBottom()
  expect(asked).toHaveLength(1)

  await first.answer([], false)
  expect(self).toMatchObject({ isContinueLoad: true, mixinList_loadStatus: true })
  await reachBottom()

  expect(asked[1]?.params?.pageNum).toBe(1)
})

it('rests after a page, but not after a failure', async () => {
  const { page, asked, load, reachBottom } = openList({ mixinList_restTime: 300 })
  const height = vi.spyOn(page.element as HTMLElement, 'scrollHeight', 'get')
  const clock = vi.spyOn(performance, 'now').mockReturnValue(1000)
  await (await load()).answer([1])
  await reachBottom()
  // The rows are drawn, and the member stands above them.
  height.mockReturnValue(5000)
  clock.mockReturnValue(1300)
  await new Promise(done => setTimeout(done, 310))
  expect(asked).toHaveLength(1)

  await (await load()).answer([2])
  await reachBottom()
  expect(asked).toHaveLength(2)
  // The member still stands at the bottom.
  height.mockReturnValue(0)
  clock.mockReturnValue(1600)
  await vi.waitFor(() => expect(asked).toHaveLength(3))
  await asked[2]?.answer([], false)
  await reachBottom()
  expect(asked.map(({ params }) => params?.pageNum)).toEqual([1, 2, 3, 3])
  clock.mockRestore()
})

it('drops the late answer of a list that was started afresh', async () => {
  const { self, load } = openList()
  const old = await load()
  self.mixinList_initList()
  const fresh = await load()

  await fresh.answer([7])
  await old.answer([1, 2])

  expect(self.mixinList_listData).toEqual([7])
})

it('keeps the request of the first page for the later ones', async () => {
  let text = '茶'
  const { self, asked, load, reachBottom } = openList({
    mixinList_configList: () => ({ url: 'search', params: { text } }),
  })
  await (await load()).answer([1])
  text = '咖啡'
  await reachBottom()
  expect(asked[1]?.params).toEqual({ pageNum: 2, pageSize: 20, text: '茶' })

  self.mixinList_initList()
  expect((await load()).params).toEqual({ pageNum: 1, pageSize: 20, text: '咖啡' })
})

it('takes an unpaged list whole and asks for no more', async () => {
  const { self, asked, load, reachBottom } = openList({ mixinList_noPage: true })
  await (await load()).answer([1, 2])
  await reachBottom()

  expect(asked).toHaveLength(1)
  expect(asked[0]?.params).toBeUndefined()
  expect(self.mixinList_listData).toEqual([1, 2])
})

it('says in the body which page it wants where a service reads it there, and ends with the last one', async () => {
  const { asked, load, reachBottom } = openList({
    mixinList_configList: () => ({ url: 'list', data: { no: 7 }, bodyPageSize: 10 }),
  })
  await (await load()).answer([1])
  await reachBottom()
  await asked[1]?.answer([2])
  await reachBottom()
  await asked[2]?.answer([3])
  await reachBottom()

  expect(asked.map(({ data }) => data)).toEqual([1, 2, 3].map(pageNum => ({ no: 7, pageNum, pageSize: 10 })))
  expect(asked[0]?.params).toBeUndefined()
})

it('ends where a service repeats its last page, and asks for pages also without further fields', async () => {
  const { self, asked, load, reachBottom } = openList({
    mixinList_configList: () => ({ url: 'list', data: undefined, bodyPageSize: 20 }),
  })
  await (await load()).answer([1, 2])
  await reachBottom()
  await asked[1]?.answer([1, 2])
  await reachBottom()

  expect(asked.map(({ data }) => data)).toEqual([1, 2].map(pageNum => ({ pageNum, pageSize: 20 })))
  expect(self.mixinList_listData).toEqual([1, 2])
})

it('keeps its rows while they are read anew, and none that may be wrong', async () => {
  const { self, asked, load, reachBottom } = openList()
  await (await load()).answer([1])
  await reachBottom()
  await asked[1]?.answer([2])

  self.mixinList_renew()
  await vi.waitFor(() => expect(asked).toHaveLength(3))
  await asked[2]?.answer([7])
  expect(self.mixinList_listData).toEqual([1, 2])
  await asked[3]?.answer([8])
  expect(self.mixinList_listData).toEqual([7, 8])

  self.mixinList_renew()
  await vi.waitFor(() => expect(asked).toHaveLength(5))
  await asked[4]?.answer([], false)
  expect(self).toMatchObject({ mixinList_listData: [], mixinList_hasFailed: true })
})

it.each(['on their way', 'lost', 'asked for meanwhile'])(
  'goes on after a renewal with further rows that were %s',
  async when => {
    const { self, asked, load, reachBottom } = openList()
    await (await load()).answer([1])
    if (when !== 'asked for meanwhile') await reachBottom()
    if (when === 'lost') await asked[1]?.answer([], false)

    self.mixinList_renew()
    await reachBottom()
    await asked.at(-1)?.answer([7])
    expect(self).toMatchObject({ mixinList_listData: [7], mixinList_loadStatus: true, mixinList_hasFailed: false })
    expect(asked.at(-1)?.params?.pageNum).toBe(2)

    await asked.at(-1)?.answer([8])
    expect(self).toMatchObject({ mixinList_listData: [7, 8], mixinList_loadStatus: false })
  },
)

it('asks for nothing without a request, until there is one', async () => {
  let text = ''
  const { self, asked, load } = openList({
    mixinList_configList: () => (text ? { url: 'search', params: { text } } : undefined),
  })
  await load()
  expect(asked).toEqual([])
  expect(self).toMatchObject({ mixinList_listData: [], mixinList_loadStatus: false })

  text = '茶'
  self.mixinList_reload()
  await new Promise(done => setTimeout(done))
  await asked[0]?.answer([1])
  expect(self).toMatchObject({ mixinList_listData: [1] })
})

it('says why a record that it needs is missing, and asks for that again', async () => {
  const post = vi.fn().mockResolvedValueOnce({ _ok: false, _failType: true, message: '未开通' })
  Object.assign($vFN, aSide<MemberFacade>({ Http: { post } }))
  const { self: list } = onPage(() => {
    const categories = useRows<number>(() => ({ url: 'categories' }))
    return useList<number>({
      mixinList_needs: [categories],
      mixinList_configList: () => ({ url: 'list', params: { category: categories.value?.[0] } }),
    })
  })
  await list.mixinList_getList()
  expect(list).toMatchObject({ mixinList_hasFailed: true, mixinList_reason: '未开通' })

  post.mockResolvedValueOnce({ _ok: true, data: [4] }).mockResolvedValueOnce({ _ok: true, data: { list: [1] } })
  await list.mixinList_getList()
  expect(post).toHaveBeenLastCalledWith(
    expect.objectContaining({ params: { category: 4, pageNum: 1, pageSize: 20 } }),
    expect.anything(),
  )
  expect(list).toMatchObject({ mixinList_hasFailed: false, mixinList_listData: [1] })
})

it.each([
  ['an answer', { _ok: true, data: { list: [3] } }, 'same', [3]],
  ['a refusal', { _ok: false, _failType: true, message: '已下架' }, 'same', []],
  ['no answer', { _ok: false, _failType: 'SystemError' }, 'same', [1, 2]],
  ['no answer after a change', { _ok: false, _failType: 'SystemError' }, 'changed', []],
  ['no answer for another search', { _ok: false, _failType: 'SystemError' }, 'other', []],
])('is refreshed with %s', async (_case, answer, url, rows) => {
  const post = vi.fn().mockResolvedValueOnce({ _ok: true, data: { list: [1, 2], total: 2 } })
  Object.assign($vFN, aSide<MemberFacade>({ Http: { post } }))
  let wanted = 'same'
  const { self } = onPage(() => useList<number>({ mixinList_configList: () => ({ url: wanted }) }))
  await self.mixinList_getList()
  post.mockResolvedValue(answer)
  if (url === 'changed') noteChange()
  else wanted = url
  // Pulled down once more while the first answer is on its way.
  self.mixinList_refresh()
  await self.mixinList_refresh()

  expect(self.mixinList_listData).toEqual(rows)
  expect(self.mixinList_pageData.pageNum).toBe(rows.length ? 1 : 0)
})

it('brings back what a refusal has taken, also when the member pulls down during another try', async () => {
  const rows = { _ok: true, data: { list: [1, 2] } }
  const post = vi.fn().mockResolvedValueOnce(rows).mockResolvedValueOnce({ _ok: false, _failType: true })
  Object.assign($vFN, aSide<MemberFacade>({ Http: { post } }))
  const { self } = onPage(() => useList<number>({ mixinList_configList: () => ({ url: 'list' }) }))
  await self.mixinList_getList()
  await self.mixinList_refresh()

  post.mockResolvedValue({ _ok: false, _failType: 'SystemError' })
  self.mixinList_getList()
  await self.mixinList_refresh()
  expect(self).toMatchObject({ mixinList_listData: [], mixinList_hasFailed: true })

  post.mockResolvedValue(rows)
  await self.mixinList_getList()
  expect(self.mixinList_listData).toEqual([1, 2])
})

it('is old after a change, also when the clock was set back since a doubt, until it has been read', async () => {
  const post = vi.fn(async () => ({ _ok: true, data: { list: [1] } }))
  Object.assign($vFN, aSide<MemberFacade>({ Http: { post: post as MemberFacade['Http']['post'] } }))
  const { page, self } = onPage(() => useList<number>({ mixinList_configList: () => ({ url: 'list' }) }))
  noteDoubt()
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() - 60_000 })
  await self.mixinList_getList()
  expect(hasOld(page)).toBe(false)

  noteChange()
  expect(hasOld(page)).toBe(true)
  vi.useRealTimers()

  await self.mixinList_renew()
  noteDoubt()
  post.mockResolvedValueOnce({ _ok: false, _failType: 'SystemError' } as never)
  await self.mixinList_renew()
  expect([self.mixinList_listData, hasOld(page)]).toEqual([[1], true])
})
