// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import tSlideVerify from './index.vue'
import type { Captcha } from './smsCode'

/** How far the handle goes on a phone 375 px wide. */
const range = 222

beforeEach(() => {
  document.documentElement.style.fontSize = '50px'
})

function openCaptcha() {
  const wrapper = mount(tSlideVerify)
  const captcha = wrapper.vm as unknown as Captcha
  const change = vi.fn()
  const picture = { imageUrl: '/tilted.svg', change }
  captcha.open(picture)

  async function drag(...steps: number[]) {
    const handle = wrapper.get('.handle')
    handle.element.setPointerCapture = () => {}
    await handle.trigger('pointerdown', { pointerId: 1, pageX: 40 })
    for (const step of steps) await handle.trigger('pointermove', { pointerId: 1, pageX: 40 + step })
    await handle.trigger('pointerup', { pointerId: 1 })
  }
  return { wrapper, captcha, picture, change, drag }
}

it.each([
  ['not moved', [], 330],
  ['half way', [range / 2], 150],
  ['beyond the start', [-60], 330],
  ['beyond the end', [900], -30],
  ['half a degree, rounded up', [4.625], 323],
  ['half a degree below 0, rounded down', [208.125], -8],
])('reports the tilt that was undone: %s', async (_, steps, rotate) => {
  const { change, drag } = openCaptcha()

  await drag(...steps)

  expect(change.mock.calls).toEqual([[{ rotate }]])
})

it('takes one try a picture, and none once it is closed', async () => {
  const { captcha, picture, change, drag } = openCaptcha()
  await drag(50)
  await drag(80)
  expect(change).toHaveBeenCalledOnce()

  captcha.update(picture)
  await drag(80)
  expect(change).toHaveBeenCalledTimes(2)

  captcha.update(picture)
  captcha.hide()
  await drag(80)
  expect(change).toHaveBeenCalledTimes(2)
})
