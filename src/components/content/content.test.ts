// @vitest-environment happy-dom
import { beforeEach, expect, it } from 'vitest'
import { ref } from 'vue'
import { $vFN, type MemberFacade } from '@/libs/facade'
import type { requestOptions } from '@/libs/http/types'
import { onPage } from '@/libs/mixins/testPage'
import { $store } from '@/libs/store'
import { aSide } from '@/libs/testing'
import { notices } from '@/runtime/notices'
import type { userInfo } from '@/types/member'
import { useLike } from './like'
import { ratioOf, seedGrass } from './programme'
import { useVideos } from './videos'

/** Calls that wait for their answers. */
const calls: { url: string; id: unknown; answer(answer: object): Promise<void> }[] = []

beforeEach(() => {
  calls.length = 0
  notices.toast = null
  $store.set_userInfo({ memberCode: 'M1' } as userInfo)
  const post = ({ url, data }: requestOptions) =>
    new Promise(resolve => {
      const answer = async (given: object) => {
        resolve(given)
        await new Promise(done => setTimeout(done))
      }
      calls.push({ url, id: (data as { video_id: number }).video_id, answer })
    })
  Object.assign($vFN, aSide<MemberFacade>({ Http: { post } as unknown as MemberFacade['Http'] }))
})

const found = (id: number, next_id: number) => ({ _ok: true, data: { id, next_id, love_num: 5, is_love: 0 } })

it('keeps one clip loaded ahead, each once however often the member swipes meanwhile', async () => {
  const index = ref(0)
  const { self } = onPage(() => useVideos(seedGrass, index))
  self.begin('1')
  await calls[0]?.answer(found(1, 2))

  self.loadAhead()
  self.loadAhead()
  self.loadAhead()
  expect(calls.map(({ id }) => id)).toEqual(['1', 2])
  await calls[1]?.answer(found(2, 3))
  index.value = 1
  self.loadAhead()
  await calls[2]?.answer({ _ok: false, _failType: true })
  expect(self.videos.map(({ id }) => id)).toEqual([1, 2])

  // The failed one is asked for again.
  self.loadAhead()
  await calls[3]?.answer(found(3, 0))
  expect(self.videos.map(({ id }) => id)).toEqual([1, 2, 3])
  expect(notices.toast).toBeNull()
  index.value = 2
  await self.loadAhead()
  expect(notices.toast).toMatchObject({ title: '没有更多了' })
})

it.each<[string, object, string | undefined]>([
  ['a clip that is there', found(1, 0), undefined],
  ['a refusal', { _ok: false, _failType: true, message: '作品不存在' }, '作品不存在'],
  ['a missing network', { _ok: false, _failType: 'SystemError', _failMessage: '网络不正常' }, ''],
])('tells why no clip begins: %s', async (_case, answer, reason) => {
  const { self } = onPage(() => useVideos(seedGrass, ref(0)))
  const begun = self.begin('1')
  await calls[0]?.answer(answer)
  expect(await begun).toBe(reason)
})

it('shows a like at once, for its own clip, and takes it back when it is refused', async () => {
  const { self: like } = onPage(() => useLike(seedGrass))
  const [one, other] = [7, 8].map(id => ({ id, is_love: 0, love_num: '12' })) as [Likes, Likes]
  like(one)
  like(one)
  like(other)
  await Promise.resolve()
  expect([one, other]).toMatchObject([
    { is_love: 1, love_num: '13' },
    { is_love: 1, love_num: '13' },
  ])
  expect(calls.map(({ id }) => id)).toEqual([7, 8])

  await calls[1]?.answer({ _ok: false, _failType: true })
  await calls[0]?.answer({ _ok: true, data: { is_love: 1, love_num: 20 } })
  expect([one, other]).toEqual([
    { id: 7, is_love: 1, love_num: 20 },
    { id: 8, is_love: 0, love_num: '12' },
  ])
})

type Likes = { id: number; is_love: number; love_num: number | string }

it.each([
  [{ width: 1080, height: 1440 }, 4 / 3],
  [{ width: '360', height: '640' }, 16 / 9],
  [{ width: 0, height: 640 }, 1],
  [{ height: 640 }, 1],
  [{ width: 100, height: 'x' }, 1],
])('draws a picture of %j with the ratio %f', (size, ratio) => expect(ratioOf(size)).toBeCloseTo(ratio))
