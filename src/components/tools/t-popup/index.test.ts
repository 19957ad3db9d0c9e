// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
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

it('gives the focus back when the button that had it is switched off before it closes', async () => {
  const opener = document.body.appendChild(document.createElement('button'))
  opener.focus()
  const popup = mount(tPopup, {
    attachTo: document.body,
    props: { modelValue: true },
    slots: { default: '<button class="add">添加购物车</button>' },
  })
  await nextTick()
  const add = popup.find<HTMLButtonElement>('.add').element
  add.focus()
  add.blur()

  await popup.setProps({ modelValue: false })

  expect(document.activeElement).toBe(opener)
})
