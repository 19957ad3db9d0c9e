// @vitest-environment happy-dom
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { reactive } from 'vue'
import { $vFN, type MemberFacade } from '@/libs/facade'
import { aSide } from '@/libs/testing'
import { createShopSystemTools } from '@/libs/tools/shop/system'
import { type Page, pageKey } from '@/runtime/page'
import type { designComponentRecord, templateContext } from '@/types/design'
import { fetchFirstBoxes } from '../registry'
import designPage from './index.vue'

/** Stands for a box: shows its text and how often it was tapped, which it keeps in its record. */
vi.mock('../v-title-box/index.vue', () => ({
  default: {
    props: ['desData', 'joinData', 'fakeData', 'typeInMode', 'pageScrollData'],
    emits: ['update:joinData'],
    template: `<button @click="$emit('update:joinData', { taps: (joinData?.taps ?? 0) + 1 })">
      {{ desData.text.trim() }}{{ joinData?.taps }}{{ fakeData }}{{ typeInMode }}{{ pageScrollData }}
    </button>`,
  },
}))

const aRecord = (text: unknown, own: Partial<designComponentRecord> = {}): designComponentRecord => ({
  id: String(text),
  name: 'VTitleBox',
  config: { text },
  modeConfig: { isShow: true },
  ...own,
})

const pageScrollThresholdUpdate = vi.fn()
const setNavigationBarTitle = vi.fn()

beforeEach(() => {
  vi.clearAllMocks()
  const side = aSide<MemberFacade>({
    Tools: { setNavigationBarTitle, getUserInfo: (() => undefined) as never, getChannelType: () => 'H5' },
  })
  Object.assign(side.Tools, { isShowDesignComponents: createShopSystemTools(side).isShowDesignComponents })
  Object.assign($vFN, side)
})

async function draw(templateContext: templateContext, own: { fakeData?: unknown; typeInMode?: string } = {}) {
  await fetchFirstBoxes(templateContext)
  const self = { pageScrollThresholdUpdate, pageScrollData: 'scroll' }
  const page = { self, later: (ms, step) => void setTimeout(step, ms) } as Partial<Page>
  const drawn = mount(designPage, {
    props: { templateContext: reactive(templateContext), ...own },
    global: { provide: { [pageKey as symbol]: page }, mocks: { $vFN } },
  })
  const texts = async () => {
    await flushPromises()
    return drawn.findAll('button').map(box => box.text())
  }
  return { drawn, texts }
}

it('draws areas and records in their order and leaves out what it must not or can not draw', async () => {
  vi.spyOn(console, 'error').mockReturnValueOnce()
  const { texts } = await draw({
    footer: [aRecord('底')],
    constructor: [aRecord('an area that isn’t one')],
    view: [
      aRecord('一'),
      aRecord('hidden', { modeConfig: { isShow: false } }),
      aRecord('for members', { modeConfig: { isShow: true, memberLevelShow: [1] } }),
      aRecord('without flags', { modeConfig: undefined }),
      aRecord('unknown', { name: 'VNoSuchBox' }),
      aRecord('inherited', { name: 'constructor' }),
      aRecord(404),
      aRecord('末'),
    ],
  })

  await vi.waitFor(async () => expect(await texts()).toEqual(['底', '一', '末']))
  expect(pageScrollThresholdUpdate).not.toHaveBeenCalled()
})

it('tells the page its threshold, and each box its own data alone', async () => {
  const { texts } = await draw(
    { page: [aRecord('', { name: 'none', config: { pageScrollThreshold: 100 } })], view: [aRecord('甲')] },
    { fakeData: '货', typeInMode: 'store' },
  )

  expect(pageScrollThresholdUpdate).toHaveBeenCalledExactlyOnceWith(100)
  expect(setNavigationBarTitle).toHaveBeenCalledOnce()
  expect(await texts()).toEqual(['甲货'])
})

it('keeps what a box writes into its record, and the box itself when the template is fetched anew', async () => {
  const { drawn, texts } = await draw({ view: [aRecord('甲')] })
  const { element } = drawn.get('button')
  await drawn.get('button').trigger('click')
  await drawn.get('button').trigger('click')
  expect(await texts()).toEqual(['甲2'])

  await drawn.setProps({ templateContext: { view: [aRecord('新', { id: '新' }), aRecord('乙', { id: '甲' })] } })

  expect(await texts()).toEqual(['新', '乙'])
  expect(drawn.findAll('button')[1]?.element).toBe(element)
})

it('draws copies that have the id of their box, also when the template is fetched anew', async () => {
  const copy = (text: string) => aRecord(text, { id: 'same' })
  const [one, other, third, fourth] = [copy('甲'), copy('乙'), aRecord('丙'), aRecord('丁')]
  const { drawn, texts } = await draw({ view: [one, other, third, fourth] })

  await drawn.setProps({ templateContext: { view: [fourth, other, third, one] } })

  expect(await texts()).toEqual(['丁', '乙', '丙', '甲'])
})

it('keeps a box on which a tap fails', async () => {
  vi.spyOn(console, 'error').mockReturnValueOnce()
  const { drawn, texts } = await draw({ view: [Object.freeze(aRecord('甲'))] })

  await drawn.get('button').trigger('click')

  expect(await texts()).toEqual(['甲'])
})
