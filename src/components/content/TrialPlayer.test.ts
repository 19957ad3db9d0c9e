// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { $vFN, type MemberFacade } from '@/libs/facade'
import { onPage } from '@/libs/mixins/testPage'
import { aSide } from '@/libs/testing'
import { pageKey } from '@/runtime/page'
import TrialPlayer from './TrialPlayer.vue'

it.each([
  ['15', [14.9], undefined],
  ['15', [15.2, 0, 16], '仅支持试看至15s'],
  ['30.0', [31], '仅支持试看至30s'],
  ['0', [0, 0, 0], '仅支持试看至0s'],
  ['', [999], undefined],
  ['later', [999], undefined],
])('with a limit of "%s" and the times %j tells once "%s"', async (limit, times, content) => {
  const goBack = vi.fn()
  Object.assign($vFN, aSide<MemberFacade>({ Tools: { goBack } }))
  const { page } = onPage(() => {})
  const drawn = mount(TrialPlayer, {
    props: { src: 'https://oss.example/a.mp4', limit, limitText: '仅支持试看至' },
    global: { provide: { [pageKey as symbol]: page } },
  })
  const video = drawn.get('video')
  for (const currentTime of times) {
    Object.assign(video.element, { currentTime })
    await video.trigger('timeupdate')
  }
  expect(goBack.mock.calls).toEqual(content ? [[{ content, page }]] : [])
})
