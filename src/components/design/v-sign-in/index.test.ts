// @vitest-environment happy-dom
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { $vFN, type MemberFacade } from '@/libs/facade'
import { onPage } from '@/libs/mixins/testPage'
import { $store } from '@/libs/store'
import { aSide } from '@/libs/testing'
import { pageKey } from '@/runtime/page'
import type { userInfo } from '@/types/member'
import { type checkInDay, countDays, stateOf } from './days'
import vSignIn from './index.vue'

const post = vi.fn()
const showLoginBox = vi.fn()

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2024, 0, 15), toFake: ['Date'] })
  post.mockReset()
  $store.set_userInfo({ memberCode: 'M1' } as userInfo)
  Object.assign($vFN, aSide<MemberFacade>({ Http: { post }, Tools: { showLoginBox, isAuthApp: () => true } }))
})
afterEach(() => vi.useRealTimers())

const month = (length: number, own: Record<number, checkInDay> = {}) =>
  Array.from({ length }, (_, index) => own[index + 1] ?? {})

function draw() {
  const { page } = onPage(() => {})
  const desData = { layoutValue: 'content_default', showContent: { buttonLabel: { value: '签到' } } }
  const box = mount(vSignIn, { props: { desData }, global: { provide: { [pageKey as symbol]: page } } })
  const tap = (name: string) =>
    box
      .findAll('button')
      .find(button => button.text() === name)
      ?.trigger('click')
  return { box, page, tap, days: () => box.findAll('.day').map(day => day.text()) }
}

it.each<[checkInDay, string]>([
  [{ is_re_checkin: true, can_checkin: true }, '已补签'],
  [{ checkin: true }, '已签到'],
  [{ can_checkin: true, can_re_checkin: true }, '可签到'],
  [{ can_re_checkin: true }, '可补签'],
  [{}, '-'],
])('reads %o as %s', (day, text) => {
  expect(stateOf(day).text).toBe(text)
})

it.each([
  ['1101', 4, { total: 3, running: 1, isWhole: false }],
  ['110110', 6, { total: 4, running: 2, isWhole: false }],
  ['1110', 4, { total: 3, running: 3, isWhole: true }],
  ['000', 3, { total: 0, running: 0, isWhole: false }],
])('counts %s on day %i as %o', (signed, today, counts) => {
  const days = [...signed].map(one => ({ checkin: one === '1' }))
  expect(countDays(days, today)).toEqual(counts)
})

it('changes month and days together, and only to the month that is wanted last', async () => {
  const answers: ((data: unknown) => void)[] = []
  post.mockImplementation(
    () => new Promise(resolve => answers.push(data => resolve({ _ok: data !== undefined, data }))),
  )
  const { box, tap, days } = draw()
  answers[0]?.(month(31, { 15: { can_checkin: true } }))
  await flushPromises()
  expect(days()[14]).toBe('15可签到')

  await tap('上一月')
  expect(box.text()).toContain('2024 年 1 月')
  await tap('上一月')
  answers[2]?.({ 1: { checkin: true }, 2: {} })
  answers[1]?.(month(31))
  await flushPromises()

  expect(post.mock.calls.map(([{ data }]) => data.date)).toEqual(['2024-1', '2023-12', '2023-11'])
  expect(box.text()).toContain('2023 年 11 月')
  expect(days()).toEqual(['1已签到', '2-'])
  // It began on a Wednesday.
  expect(box.findAll('.grid > i')).toHaveLength(3)

  await tap('下一月')
  answers[3]?.(undefined)
  await flushPromises()
  expect(box.text()).toContain('2023 年 11 月')
})

it('signs in for the day, once a day, and asks a guest to log in', async () => {
  const signed = month(31)
  post.mockImplementation(async ({ url }) => {
    if (url.endsWith('sign-in')) signed[14] = { checkin: true }
    return { _ok: true, data: [...signed] }
  })
  const { box, page, tap } = draw()
  await flushPromises()
  await tap('签到')
  await flushPromises()
  expect(box.get('.head').text()).toContain('连续签到 1 天')
  expect(box.get('.head button').attributes('disabled')).toBeDefined()

  vi.setSystemTime(new Date(2024, 0, 16))
  page.emit('show')
  await flushPromises()
  expect(box.get('.head button').attributes('disabled')).toBeUndefined()

  $store.set_userInfo(null)
  await flushPromises()
  post.mockClear()
  await tap('签到')
  expect(showLoginBox).toHaveBeenCalledOnce()
  expect(post).not.toHaveBeenCalled()
})

it('counts days without a gap from the months before too, and says nothing of unknown ones', async () => {
  const signedFrom = (length: number, first: number) => month(length).map((_, day) => ({ checkin: day + 1 >= first }))
  const months: Record<string, checkInDay[]> = {
    '2024-1': signedFrom(14, 1),
    '2023-12': signedFrom(31, 1),
    '2023-11': signedFrom(30, 30),
  }
  post.mockImplementation(async ({ data }) => ({ _ok: true, data: months[data.date] }))
  const { box } = draw()
  await flushPromises()
  expect(box.get('.head').text()).toContain('您已连续签到 46 天，本月累计签到 14 天')

  post.mockResolvedValue({ _ok: false })
  expect(draw().box.get('.head').text()).not.toContain('天')
})
