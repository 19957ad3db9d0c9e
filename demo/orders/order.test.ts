import { afterEach, expect, it, vi } from 'vitest'
import { createDemoPlatform } from '..'
import { addOrder, ordersOf, setState } from '../areas/order'
import type { MemberCall } from '../service'

afterEach(() => vi.useRealTimers())

/** The first demo member at a new platform. */
function aCall() {
  const { records } = createDemoPlatform()
  const [account] = records.accounts
  return { records, account, member: account?.member } as MemberCall
}

it.each([
  ['shop', 2, ['待发货', '待收货', '待评价']],
  ['groupBooking', 2, ['拼团中', '待发货', '待收货', '待评价']],
  ['integralShop', 2, ['待发货', '待收货', '已完成']],
  ['shop', 1, ['待付款', '已取消']],
] as const)('moves an order of %s on by itself from state %i', (programme, state, states) => {
  vi.useFakeTimers()
  const call = aCall()
  const order = addOrder(call, programme, [])
  setState(order, state)

  const seen = Array.from({ length: 300 }, () => {
    vi.advanceTimersByTime(10_000)
    return ordersOf(call)[0]?.orderFlow.stateDesc
  })

  expect([...new Set(seen)]).toEqual(states)
})
