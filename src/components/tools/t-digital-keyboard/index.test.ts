// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import tDigitalKeyboard from './index.vue'

it('reports keys, and a tap beside them as the wish to close', async () => {
  const keyboard = mount(tDigitalKeyboard, { props: { show: true, disabled: true } })
  const tap = (text: string) =>
    keyboard
      .findAll('button')
      .find(button => button.text() === text)
      ?.trigger('click')

  await tap('7')
  await tap('.')
  await tap('确定')
  await keyboard.setProps({ disabled: false, loading: true })
  await tap('确定')
  expect(keyboard.emitted()).toEqual({ click: [[{ value: '7' }], [{ value: '.' }]] })

  await keyboard.trigger('click')
  expect(keyboard.emitted('keyboardclose')).toHaveLength(1)
})
