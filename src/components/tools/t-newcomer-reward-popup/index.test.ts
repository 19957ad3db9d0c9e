// @vitest-environment happy-dom
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { $vFN, type MemberFacade } from '@/libs/facade'
import { $store } from '@/libs/store'
import { aSide } from '@/libs/testing'
import type { newcomerReward } from '@/types/newcomerReward'
import tPopup from '../t-popup/index.vue'
import tNewcomerRewardPopup from './index.vue'

const anActivity = (own: Partial<newcomerReward> = {}): newcomerReward => ({
  id: 7,
  name: '新人礼包',
  status: 1,
  switch: 1,
  balance_value: 0,
  has_one_integral: [{ id: 1, name: '积分', integralIcon: '', number: 200 }],
  has_one_coupon: [{ couponType: 3, discountAmount: 0, useOrderAmount: 59, number: 2, coupon_name: '咖啡券' }],
  ...own,
})

const post = vi.fn()

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
  post.mockReset().mockResolvedValue({ _ok: true, data: anActivity() })
  Object.assign($vFN, aSide<MemberFacade>({ Http: { post } }))
  restart()
})
afterEach(() => vi.useRealTimers())

function restart() {
  $store.set_newcomerRewardShow(false)
  $store.set_userInfo(null)
}

async function visit() {
  const page = mount(tNewcomerRewardPopup)
  await vi.advanceTimersByTimeAsync(1000)
  await flushPromises()
  return { page, isShown: () => page.findComponent(tPopup).exists() && page.getComponent(tPopup).props('modelValue') }
}

it('shows a visitor each activity once on the device and asks once in a run', async () => {
  const first = await visit()
  expect(first.isShown()).toBe(true)
  expect(first.page.findAll('li').map(line => line.text())).toEqual(['200积分奖励', '兑换券满59元可用2张咖啡券'])

  expect((await visit()).isShown()).toBe(false)
  expect(post).toHaveBeenCalledOnce()

  restart()
  expect((await visit()).isShown()).toBe(false)
  expect(post).toHaveBeenCalledTimes(2)

  restart()
  post.mockResolvedValue({ _ok: true, data: anActivity({ id: 8 }) })
  expect((await visit()).isShown()).toBe(true)
})

it('leaves members alone, and a later visitor gets the offer', async () => {
  $store.set_userInfo({ memberCode: 'M1' })
  await visit()
  expect(post).not.toHaveBeenCalled()

  $store.set_userInfo(null)
  expect((await visit()).isShown()).toBe(true)
})

it.each([
  ['is switched off', { _ok: true, data: anActivity({ switch: 0 }) }],
  ['is missing', { _ok: true, data: null }],
  ['cannot be had', { _ok: false }],
])('stays away when the activity %s', async (_, answer) => {
  post.mockResolvedValue(answer)

  expect((await visit()).isShown()).toBe(false)
})

it('does not count as shown on a page that has closed', async () => {
  post.mockImplementation(async () => {
    page.unmount()
    return { _ok: true, data: anActivity() }
  })
  const page = mount(tNewcomerRewardPopup)
  await vi.advanceTimersByTimeAsync(1000)
  expect(post).toHaveBeenCalled()

  restart()
  post.mockResolvedValue({ _ok: true, data: anActivity() })
  expect((await visit()).isShown()).toBe(true)
})
