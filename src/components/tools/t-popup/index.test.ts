// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import tPopup from './index.vue'

it('takes the first of two quick taps, in its content and beside it', async () => {
  const pay = vi.fn()
  const popup = mount(tPopup, {
    props: { modelValue: true, 'onUpdate:modelValue': shown => popup.setProps({ modelValue: shown }) },
    slots: { default: '<button class="pay">支付</button>' },
  })
  popup.find('.pay').element.addEventListener('click', pay)

  await popup.find('.pay').trigger('click')
  await popup.find('.mask').trigger('click')
  await popup.find('.mask').trigger('click')
  await popup.find('.pay').trigger('click')

  expect(pay).toHaveBeenCalledOnce()
  expect(popup.emitted('close')).toEqual([[null]])
})
