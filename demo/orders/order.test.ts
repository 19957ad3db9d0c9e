import { afterEach, expect, it, vi } from 'vitest'
import type { orderData, teamData } from '@/types/order'
import { held } from '../areas/ledger'
import { addOrder, setState } from '../areas/order'
import { rowAt } from '../rows'
import type { MemberCall } from '../service'
import { start } from '../testPlatform'
import type { DemoProgramme } from './programmes'
import { refundOf } from './rights'

afterEach(() => vi.useRealTimers())

/** A platform whose clock the test turns, and what its members do there. */
async function aDay() {
  vi.useFakeTimers({ toFake: ['Date'] })
  const { call, records, logIn } = start()
  const members = [await logIn('13800000000'), await logIn('13800000001')]
  const ask = async <Data>(path: string, data: object = {}, who = 0, domain?: string) =>
    (await call(path, data, { token: members[who], domain })) as { code: string; message: string; data: Data }
  const wait = (seconds: number) => vi.setSystemTime(Date.now() + seconds * 1000)

  /** A member orders two pieces of a goods. */
  function order(programme: DemoProgramme, who = 0, extendInfo = {}) {
    const account = records.accounts[who]
    const of = { records, account, member: account?.member } as MemberCall
    const goods = rowAt(records.goods, who)
    return addOrder(of, programme, [{ goods, buyNum: 2 }], { extendInfo: JSON.stringify(extendInfo) })
  }
  return { ask, records, wait, order }
}

it.each([
  ['shop', 2, ['待发货', '待收货', '待评价']],
  ['groupBooking', 2, ['拼团中', '待发货', '待收货', '待评价']],
  ['integralShop', 2, ['待发货', '待收货', '已完成']],
  ['shop', 1, ['待付款', '已取消']],
] as const)('moves an order of %s on by itself from state %i', async (programme, state, states) => {
  const { ask, wait, order } = await aDay()
  const one = order(programme)
  setState(one, state)

  const seen = new Set()
  for (let step = 0; step < 300; step += 1) {
    await ask('mall-portal-api/api/member/info/verifyToken')
    seen.add(one.orderFlow.stateDesc)
    wait(10)
  }

  expect([...seen]).toEqual(states)
})

const groupBooking = 'plugin/group-booking/api/active/'

it('seats in a team who has paid, and shows both members the same team', async () => {
  const { ask, records, order, wait } = await aDay()
  const teamFor = async (orderNo: string, who: number) =>
    (
      await ask<{ team: teamData; order: orderData }>(
        `${groupBooking}getApiOrderItem`,
        { orderNo },
        who,
        'GROUP_BOOKING_DOMAIN',
      )
    ).data
  const activity_id = records.activities.groupBooking[0]?.id
  const first = order('groupBooking', 0, { activity_id, people_num: 2 })
  expect((await teamFor(first.orderNo, 0)).team.member).toEqual([])

  setState(first, 2)
  const { id: team_id } = (await teamFor(first.orderNo, 0)).team
  const second = order('groupBooking', 1, { activity_id, team_id, people_num: 2 })
  setState(second, 2)

  const [one, other] = [await teamFor(first.orderNo, 0), await teamFor(second.orderNo, 1)]
  expect(one.team).toEqual(other.team)
  expect(one.team.member).toHaveLength(2)
  expect([one.order.orderFlow, other.order.orderFlow]).toMatchObject([{ stateDesc: '待发货' }, { stateDesc: '待发货' }])

  // Whoever pays too late has the money back.
  const late = order('groupBooking', 1, { activity_id, team_id, people_num: 2 })
  setState(late, 2)
  wait(1)
  expect((await teamFor(late.orderNo, 1)).order.orderFlow?.stateDesc).toBe('拼团已满，已退款')
})

it.each([
  ['groupBooking', 5, 400, ['拼团失败，已退款']],
  ['lucklyBuying', 3, 240, ['待收货', '未拼中，已退款']],
] as const)(
  'ends teams of %s for %i members, and pays back who gets no goods',
  async (programme, people_num, time, ends) => {
    const { ask, records, order, wait } = await aDay()
    const activity_id = records.activities[programme][0]?.id
    const balance = held(records, 'M10001', 'money')
    const orders = [0, 1].map(() => {
      const one = order(programme, 0, { activity_id, people_num })
      Object.assign(one, { payTypeStr: '余额支付' })
      setState(one, 2)
      return one
    })

    for (let step = 0; step < time; step += 10) {
      await ask('mall-portal-api/api/member/info/verifyToken')
      wait(10)
    }

    const results = orders.map(one => one.closeReason ?? one.orderFlow.stateDesc)
    const refunded = orders.filter(one => one.closeReason).reduce((sum, { payAmount }) => sum + Number(payAmount), 0)
    expect([...new Set(results)].toSorted()).toEqual([...ends].toSorted())
    expect(held(records, 'M10001', 'money')).toBeCloseTo(balance + refunded)
  },
)

const rights = 'mall-portal-api/api/member/order-rights/'

it.each([
  [2, '已退款', 1],
  [4, '已拒绝', 0],
])('answers a request for the money alone in state %i: %s', async (state, result, returned) => {
  const { ask, records, order, wait } = await aDay()
  const one = Object.assign(order('shop'), {
    payTypeStr: '余额支付',
    deductDetailLst: [{ integralTypeId: 1, useIntegral: 300 }],
  })
  setState(one, state)
  const holdings = () => [held(records, 'M10001', 'money'), held(records, 'M10001', 'asset1')] as const
  const before = holdings()
  const orderItemId = one.orderItemLst?.[0]?.orderItemId

  await ask(`${rights}applyOrderRights`, {
    orderNo: one.orderNo,
    orderItemId,
    rightType: 1,
    rightReasonId: 1,
    imageUrlLst: [],
  })
  wait(60)
  const { data } = await ask<{ omsOrderRightsFlow: object; refuseReason?: string }>(`${rights}getItem`, { orderItemId })

  expect(data.omsOrderRightsFlow).toEqual({ stateDesc: result })
  expect(Boolean(data.refuseReason)).toBe(!returned)
  const after = holdings()
  expect(after[0]).toBeCloseTo(before[0] + returned * Number(one.payAmount))
  expect(after[1]).toBe(before[1] + returned * 300)
  // What was paid back isn't sent any more.
  wait(60)
  await ask('mall-portal-api/api/member/info/verifyToken')
  expect(one.orderFlow.stateDesc).toBe(returned ? '已取消' : '待评价')
})

it('pays back with all lines of an order exactly what was paid, and lets nobody pay an order for ever', async () => {
  const { ask, records, wait } = await aDay()
  const account = rowAt(records.accounts, 0)
  const lines = [3, 7, 11].map(at => ({ goods: rowAt(records.goods, at), buyNum: 1 }))
  const order = addOrder({ records, account, member: account.member } as MemberCall, 'shop', lines)
  const payAmount = Number(order.totalAmount) - 40 - 1.9
  Object.assign(order, { promotionAmount: 40, integralAmount: 1.9, payAmount })
  const refunds = (order.orderItemLst ?? []).map(line => refundOf(order, line).returnAmount)
  expect(refunds.reduce((sum, one) => sum + one, 0)).toBeCloseTo(payAmount, 6)

  wait(1801)
  await ask('mall-portal-api/api/member/info/verifyToken')
  expect(
    Object.values(records.orders)
      .flat()
      .filter(one => one.orderFlow.stateValue === 1),
  ).toEqual([])
})
