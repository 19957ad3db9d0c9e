// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import tNumberText from './index.vue'

it.each([
  [{ value: 12.5 }, '￥12.50'],
  [{ value: 0 }, '￥0.00'],
  [{ value: '' }, '--'],
  [{ value: null, icon: '+', toFixed: -1 }, '--'],
  [{ value: 'x' }, '--'],
  [{ value: 1.999 }, '￥2.00'],
  [{ value: 1.999, toFixed: -1 }, '￥1.999'],
  [{ value: 3.996, toFixed: 3 }, '￥3.996'],
  [{ value: 1.96, toFixed: 1 }, '￥2.0'],
  [{ value: 3, toFixed: -1, icon: '+' }, '+3'],
  [{ value: '3.456', toFixed: 0, icon: false as const }, '3.456'],
])('shows %o as %s', (props, text) => {
  expect(mount(tNumberText, { props }).text()).toBe(text)
})
