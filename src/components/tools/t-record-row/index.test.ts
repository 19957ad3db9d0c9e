// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import tRecordRow from './index.vue'

it.each([
  ['with something behind', { arrow: true }, 1],
  ['with nothing behind, such as a record without an id,', { arrow: false }, 0],
  ['whose page says nothing', {}, 1],
])('a row %s takes a tap or not', async (_, props, taps) => {
  const row = mount(tRecordRow, { props: { title: '林小满', ...props } })
  await row.trigger('click')
  expect(row.emitted('click') ?? []).toHaveLength(taps)
})
