// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import tDigitalKeyboardBox from '../t-digital-keyboard-box/index.vue'
import tPopup from '../t-popup/index.vue'
import tDigitalKeyboardPopup from './index.vue'

const showToast = vi.hoisted(() => vi.fn())
vi.mock('@/runtime/notices', async load => ({ ...(await load<object>()), showToast }))
beforeEach(() => showToast.mockClear())

type Options = Omit<Parameters<InstanceType<typeof tDigitalKeyboardPopup>['init']>[0], 'callback'>

function draw() {
  const popup = mount(tDigitalKeyboardPopup)
  const panel = popup.getComponent(tDigitalKeyboardBox)
  const answer = vi.fn()
  return {
    answer,
    panel,
    open: (options: Options = {}) => popup.vm.init({ ...options, callback: answer }),
    async type(keys: string) {
      for (const value of keys) panel.vm.$emit('click', { value })
      await popup.vm.$nextTick()
    },
    confirm: () => panel.vm.$emit('confirm'),
    isOpen: () => popup.getComponent(tPopup).props('modelValue'),
    shown: () => popup.get('.value').text(),
    text: () => popup.text(),
    told: () => showToast.mock.calls.map(([{ title }]) => title),
  }
}

it.each([
  ['1.234', 2, '1.23', '只支持小数点后2位'],
  ['5.5', 0, '5.', '不支持小数'],
  ['.5.', 2, '0.5', undefined],
  ['99999999', 2, '9999999', '最大支持9999999'],
])('corrects %s with %i decimals to %s', async (keys, precision, shown, told) => {
  const keyboard = draw()
  keyboard.open({ precision })

  await keyboard.type(keys)

  expect(keyboard.shown()).toBe(shown)
  expect(keyboard.told()).toEqual(told ? [told] : [])
})

it('answers with the number and closes; without an amount it asks for one', async () => {
  const { open, type, confirm, answer, isOpen, told, shown } = draw()
  open({ title: '付款金额', value: 0 })
  confirm()
  expect(told()).toEqual(['请输入付款金额'])
  expect(answer).not.toHaveBeenCalled()

  await type('0.')
  confirm()

  expect(answer).toHaveBeenCalledExactlyOnceWith({ value: 0, valueOld: undefined })
  await vi.waitFor(() => expect(isOpen()).toBe(false))
  expect(shown()).toBe('')
})

it('refuses a start value beyond the limits', () => {
  const { open, confirm, answer, told } = draw()
  open({ value: '10000000' })
  confirm()
  open({ value: -1 })
  confirm()

  expect(told()).toEqual(['金额不能大于9999999', '金额不能小于0'])
  expect(answer).not.toHaveBeenCalled()
})

it('keeps what the next opening does not name', async () => {
  const { open, panel, text } = draw()
  open({ title: '数量', unit: '件', precision: 0 })
  open({ unit: '' })
  await panel.vm.$nextTick()

  expect(text()).toContain('请输入数量')
  expect(text()).toContain('件')
  expect(panel.props('isDecimal')).toBe(false)
})
