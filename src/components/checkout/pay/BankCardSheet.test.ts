// @vitest-environment happy-dom
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { ref } from 'vue'
import { $vFN, type MemberFacade } from '@/libs/facade'
import { noteChange, renewOld } from '@/libs/pageWork'
import { aSide } from '@/libs/testing'
import { notices } from '@/runtime/notices'
import { createPage, pageKey } from '@/runtime/page'
import BankCardSheet from './BankCardSheet.vue'

it('lets no card pay with the code that was sent for another', async () => {
  const cards = [1, 2].map(id => ({ id, isKf: 1, isDefault: 0, bankName: '银行', bankCard: `000${id}` }))
  const Tools = { toMoneyCount: String, showToast: (told: object) => Object.assign(notices, { toast: told }) }
  const post = async () => ({ _ok: true, data: structuredClone(cards) })
  Object.assign($vFN, aSide<MemberFacade>({ Http: { post } as never, Tools: Tools as never }))
  const page = createPage('pages/test/index', {}, {}, {} as never, { isTop: () => true, back() {}, replace() {} })
  const payment = { isBusy: ref(false), payByCard: vi.fn(), sendCode: vi.fn(async () => ({ mchOrderNo: 'of card 1' })) }
  const picker = { name: 'BankPicker', emits: ['update:card'], template: '<i />' }
  const sheet = mount(BankCardSheet, {
    props: { bill: { orderNo: 'A1', payAmount: 1, payType: 19, way: { isSigned: true } }, payment } as never,
    global: {
      provide: { [pageKey as symbol]: page },
      stubs: { TPopup: { template: '<div><slot /></div>' }, BankPicker: picker },
      mocks: { $vFN },
    },
  })
  await flushPromises()
  const press = (text: string) =>
    sheet
      .findAll('button')
      .find(button => button.text().includes(text))
      ?.trigger('click')
  const type = () => sheet.get('input').setValue('1234')

  await press('发送验证码')
  await type()
  sheet.getComponent(picker).vm.$emit('update:card', cards[1])
  await flushPromises()
  await type()
  await press('确定支付')
  expect(payment.payByCard).not.toHaveBeenCalled()
  expect(notices.toast?.title).toBe('请重新获取短信验证码')

  await press('发送验证码')
  await type()
  // The member has read the code in another app, and their cards are asked for again.
  noteChange()
  await renewOld(page)
  await flushPromises()
  await press('确定支付')
  expect(payment.payByCard).toHaveBeenCalledTimes(1)
})
