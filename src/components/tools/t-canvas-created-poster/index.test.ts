// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { $vFN, type MemberFacade } from '@/libs/facade'
import { onPage } from '@/libs/mixins/testPage'
import { aSide } from '@/libs/testing'
import { pageKey } from '@/runtime/page'
import type { posterContext } from '@/types/poster'
import { drawPoster } from '../t-canvas-poster/drawPoster'
import tCanvasCreatedPoster from './index.vue'

// There is no canvas here; the browser tests look at the drawn picture.
vi.mock('../t-canvas-poster/drawPoster')

const uploadPic = vi.fn()
const showToast = vi.hoisted(() => vi.fn())
vi.mock('@/runtime/notices', async load => ({ ...(await load<object>()), showToast }))

beforeEach(() => {
  vi.resetAllMocks()
  vi.mocked(drawPoster).mockResolvedValue('blob:poster')
  const posterConfigParse = async ({ config }: { config: posterContext }) => ({ ...config, view: [] })
  Object.assign($vFN, aSide<MemberFacade>({ Tools: { uploadPic, posterConfigParse } }))
})

const aPoster = (width: number): posterContext => ({ box: { width, height: 10 }, view: [] })

type Request = Omit<Parameters<InstanceType<typeof tCanvasCreatedPoster>['init']>[0], 'callback'>
const { page } = onPage(() => {})
const { vm } = mount(tCanvasCreatedPoster, { global: { provide: { [pageKey as symbol]: page } } })
const ask = (request: Request) => new Promise(callback => vm.init({ ...request, callback }))

it('draws the poster as it was when it was asked for, each at its own scale', async () => {
  const poster = aPoster(1)
  const answers = [ask({ poster, config: aPoster(2), scaleRatio: 1 }), ask({ config: aPoster(3) })]
  poster.box.width = 100

  expect(await Promise.all(answers)).toEqual(['blob:poster', 'blob:poster'])
  expect(vi.mocked(drawPoster).mock.calls).toEqual([
    [aPoster(1), 1],
    [aPoster(3), 2],
  ])
})

it.each([
  ['an uploaded poster', 'blob:poster', true, 'https://mall.example/poster.png', []],
  ['a refused upload', 'blob:poster', false, '', ['图片生成失败！']],
  ['a poster that could not be drawn', false, true, '', ['图片生成失败！']],
] as const)('answers online with the address of %s', async (_, file, status, answer, told) => {
  vi.mocked(drawPoster).mockResolvedValue(file)
  uploadPic.mockResolvedValue([{ status, url: 'https://mall.example/poster.png' }])

  expect(await ask({ poster: aPoster(1), reType: 'online' })).toBe(answer)
  expect(showToast.mock.calls.map(([{ title }]) => title)).toEqual(told)
  expect(uploadPic).toHaveBeenCalledTimes(file ? 1 : 0)
})
