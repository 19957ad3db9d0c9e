// @vitest-environment happy-dom
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { unscrolled } from '@/libs/mixins/pageScroll'
import pNavBarBox from './index.vue'

const title = (style: string) => ({
  default: {
    props: ['desData', 'fatherItemData'],
    template: `<b>${style} {{ desData.useIn }} {{ fatherItemData.id }}</b>`,
  },
})
vi.mock('../n-title-system/index.vue', () => title('system'))
vi.mock('../n-title-style1/index.vue', () => title('style1'))

const aTitle = (name: string, useIn = '') => ({ name, id: name, config: { config: { useIn } } })
const noTitle = { name: '', id: '', config: null }

async function draw(defaultConfig: object, scrollConfig: object) {
  const box = mount(pNavBarBox, {
    props: {
      desData: { defaultConfig, scrollConfig } as never,
      itemData: { id: 'bar', name: 'PNavBarBox', config: {} },
      pageScrollData: unscrolled(),
    },
  })
  const shown = () => box.findAll(':scope > div:not(.hidden) b, div:not(.hidden) > b').map(found => found.text())
  await vi.waitFor(() => flushPromises())
  return {
    box,
    shown,
    scroll: (thresholdStatus: boolean) => box.setProps({ pageScrollData: { ...unscrolled(), thresholdStatus } }),
  }
}

it('changes its title on a scrolled page and keeps both drawn', async () => {
  const { box, shown, scroll } = await draw(aTitle('NTitleSystemGoods', 'goods'), aTitle('NTitleStyle1'))
  await vi.waitFor(() => expect(box.findAll('b')).toHaveLength(2))
  const before = box.findAll('b').map(({ element }) => element)
  expect(shown()).toEqual(['system goods bar'])

  await scroll(true)
  expect(shown()).toEqual(['style1  bar'])

  await scroll(false)
  expect(shown()).toEqual(['system goods bar'])
  expect(box.findAll('b').map(({ element }) => element)).toEqual(before)
})

it.each([
  ['no second title', aTitle('NTitleSystem'), noTitle, ['system  bar']],
  ['no title at all', noTitle, aTitle('NTitleStyle1'), []],
  ['a title that is a box of the page', aTitle('VTitleBox'), noTitle, []],
])('stays as it is with %s', async (_, resting, scrolled, expected) => {
  const { shown, scroll } = await draw(resting, scrolled)
  await scroll(true)
  await vi.waitFor(() => expect(shown()).toEqual(expected))
})
