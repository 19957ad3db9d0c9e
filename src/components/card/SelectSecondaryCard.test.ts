// @vitest-environment happy-dom
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { $oFN, type MerchantFacade } from '@/libs/facade'
import { aSide } from '@/libs/testing'
import { createPage, pageKey } from '@/runtime/page'
import SelectSecondaryCard from './SelectSecondaryCard.vue'

it('hands over the picked cards in the order of the list, and none of them gets lost when the list does not come', async () => {
  const post = vi.fn(async () => ({
    _ok: true,
    data: {
      consumeCardList: [
        { id: 1, activityTitle: '早餐' },
        { id: 2, activityTitle: '午餐' },
      ],
      consumeCardHaltList: [{ id: 3, activityTitle: '冷饮', activityStatus: 3 }],
    },
  }))
  const lose = () => post.mockResolvedValueOnce({ _ok: false, _failType: 'SystemError' } as never)
  Object.assign($oFN, aSide<MerchantFacade>({ Http: { post: post as never } }))
  const page = createPage('store-app/test/index', {}, {}, {} as never, { isTop: () => true, back() {}, replace() {} })
  page.self = { side: 'merchant' }
  const picker = mount(SelectSecondaryCard, {
    global: {
      provide: { [pageKey as symbol]: page },
      stubs: { TPopup: { template: '<div><slot /></div>' }, TImageBox: true },
    },
  })
  const open = async (value: (number | string)[]) => {
    await (picker.vm as unknown as { open(given: object): Promise<void> }).open({ value })
    await flushPromises()
  }

  lose()
  await open(['3'])
  await picker.get('.head').trigger('click')
  expect(picker.emitted('change')).toBeUndefined()

  await open(['3'])
  expect(picker.get('[aria-checked=true]').text()).toContain('已选【卡已停售】')
  await picker.findAll('[role=checkbox]')[0]?.trigger('click')
  await picker.get('.head').trigger('click')
  expect(picker.emitted('change')).toEqual([[[1, 3]]])
})
