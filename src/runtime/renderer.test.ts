// @vitest-environment happy-dom
import { expect, it } from 'vitest'
import { h, nextTick, shallowReactive } from 'vue'
import { createApp } from './renderer'

it('leaves the focus where the member works when its button goes, or is off for a moment', async () => {
  const state = shallowReactive({ isFollowed: false, isBusy: false })
  const host = document.body.appendChild(document.createElement('div'))
  createApp({
    render: () => [
      h('p', 'Author'),
      state.isFollowed ? h('button', { key: 'followed', disabled: state.isBusy }, 'Followed') : h('button', 'Follow'),
      h('button', 'Share'),
    ],
  }).mount(host)
  const focused = () => document.activeElement?.textContent
  host.querySelector('button')?.focus()

  state.isFollowed = true
  await nextTick()
  await nextTick()
  expect(focused()).toBe('Followed')

  state.isBusy = true
  await nextTick()
  // As browsers do with their next drawing.
  host.querySelector('button')?.blur()
  state.isBusy = false
  await nextTick()
  expect(focused()).toBe('Followed')
})
