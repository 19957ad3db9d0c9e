// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { beforeEach, expect, it } from 'vitest'
import tCarousel from '@/components/tools/t-carousel/index.vue'
import { $vFN, type MemberFacade } from '@/libs/facade'
import { aSide } from '@/libs/testing'
import vSwiper, { type SwiperData } from './index.vue'

beforeEach(() => Object.assign($vFN, aSide<MemberFacade>()))

const draw = (desData: SwiperData) => mount(vSwiper, { props: { desData: { indicatorDots: true, ...desData } } })
const pictures = ['a', 'b', 'c'].map(img => ({ img: `https://oss.example/${img}.png` }))
const videos = [{ video: 'https://oss.example/1.mp4' }, { video: 'https://oss.example/2.mp4' }]

it('draws nothing without a list, and says so when it is empty', () => {
  expect(draw({ video: videos }).text()).toBe('')
  expect(draw({ list: [], video: [] }).text()).toBe('轮播图暂未设置任何内容，点击编辑')
})

it('counts videos before pictures', async () => {
  const box = draw({ list: pictures, video: videos, indicatorDotsStyle: 1 })
  expect(box.text()).toContain('1/5')

  await box.findComponent(tCarousel).vm.$emit('update:current', 2)

  expect(box.text()).toContain('3/5')
})

it('shows no indicator for a single slide', () => {
  expect(draw({ list: pictures, indicatorDotsStyle: 0 }).findAll('.dots i')).toHaveLength(3)
  expect(
    draw({ list: pictures.slice(1, 2), indicatorDotsStyle: 0 })
      .find('.mark')
      .exists(),
  ).toBe(false)
})
