// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import tNumberBox from './index.vue'

/** A stepper whose owner keeps what it reports, unless told otherwise. */
function draw(
  props: { modelValue: number; min?: number; max?: number; step?: number; disabled?: boolean },
  keeps = true,
) {
  const box = mount(tNumberBox, {
    props: { ...props, 'onUpdate:modelValue': value => keeps && box.setProps({ modelValue: value }) },
  })
  const [reduce, plus] = box.findAll('button')
  const field = box.find('input')
  const type = async (text: string) => {
    await field.setValue(text)
    await field.trigger('blur')
  }
  return { box, plus, reduce, field, type, changes: () => box.emitted('change')?.map(([change]) => change) ?? [] }
}

it.each([
  ['plus', { modelValue: 0.2, step: 0.1, min: 0 }, 0.3],
  ['plus', { modelValue: 0.14, step: 0.01, min: 0 }, 0.15],
  ['plus', { modelValue: 0.55, step: 0.05, min: 0 }, 0.6],
  ['reduce', { modelValue: 150 }, 99],
  ['plus', { modelValue: 99 }, undefined],
  ['reduce', { modelValue: 1 }, undefined],
  ['plus', { modelValue: 5, disabled: true }, undefined],
] as const)('a tap on %s from %o gives %s', async (type, props, value) => {
  const { changes, ...buttons } = draw(props)
  await buttons[type]?.trigger('click')

  expect(changes()).toEqual(value === undefined ? [] : [{ value, type }])
})

it.each([
  ['12.7', 12],
  ['250', 99],
  ['0', 2],
  ['', 2],
  ['三', 2],
])('leaving the field with "%s" commits %s', async (text, value) => {
  const { type, field, changes } = draw({ modelValue: 5, min: 2 })
  await type(text)

  expect(changes()).toEqual([{ value, type: 'blur' }])
  expect(field.element.value).toBe(String(value))
})

it('leaves a number outside its bounds alone while nobody changes it', async () => {
  const { field, changes } = draw({ modelValue: 120 })
  await field.trigger('blur')

  expect(changes()).toEqual([])
  expect(field.element.value).toBe('120')
})

it('shows the old number again when its owner refuses the new one', async () => {
  const { type, field } = draw({ modelValue: 5 }, false)
  await type('8')

  expect(field.element.value).toBe('5')
})

it('lifts the number to a lower bound above it', async () => {
  const { box, field, changes } = draw({ modelValue: 1 })
  await box.setProps({ min: 3 })

  expect(field.element.value).toBe('3')
  expect(changes()).toEqual([])
})
