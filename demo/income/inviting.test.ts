import { afterEach, expect, it, vi } from 'vitest'
import type { token } from '@/types/member'
import { addOrder, setState } from '../areas/order'
import { rowAt } from '../rows'
import type { MemberCall } from '../service'
import { start } from '../testPlatform'

afterEach(() => vi.useRealTimers())

it('pays whoever brings a friend for what the friend buys from then on, and keeps', async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  const { call, records, logIn } = start()
  const inviter = await logIn()
  const followsLink = { headers: { memberCode: 'M10001' } }
  const wait = (seconds: number) => vi.setSystemTime(Date.now() + seconds * 1000)
  const buy = (at: number, isPaid = true) => {
    const account = records.accounts[at]
    const order = addOrder({ records, account, member: account?.member } as MemberCall, 'shop', [
      { goods: rowAt(records.goods, 0), buyNum: 1 },
    ])
    if (isPaid) setState(order, 2)
    return order
  }
  const earned = async () => {
    await call('mall-portal-api/api/login/getPlatform')
    return records.commissions.filter(one => one.earner === 'M10001' && orders.includes(one.orderNo))
  }

  // An old member's order of yesterday is nobody's merit.
  const orders = [buy(1).orderNo]
  wait(86400)
  const old = await logIn('13800000001')
  await call('mall-portal-api/api/member/info/establish', {}, { token: old, ...followsLink })
  const login = { mobile: '13911112222', code: '1234' }
  const friend = (await call('mall-portal-api/api/login/loginCode', login, followsLink)).data as token
  expect(await earned()).toEqual([])

  wait(5)
  const [first, unpaid] = [buy(2), buy(2, false)]
  orders.push(first.orderNo, unpaid.orderNo)
  expect(await earned()).toMatchObject([{ orderNo: first.orderNo, state: 1, award: Number(first.payAmount) / 10 }])
  const customers = await call(
    'mall-portal-api/api/member/popularize/list',
    { memberInfo: '13911112222', refType: 1 },
    { token: inviter },
  )
  expect(customers.data.list).toMatchObject([{ orderCount: 1, orderAmount: Number(first.payAmount).toFixed(2) }])

  const request = { orderNo: first.orderNo, orderItemId: first.orderItemLst?.[0]?.orderItemId, rightType: 1 }
  await call(
    'mall-portal-api/api/member/order-rights/applyOrderRights',
    { ...request, rightReasonId: 1, imageUrlLst: [] },
    { token: friend },
  )
  wait(60)
  expect(await earned()).toMatchObject([{ state: 4 }])
})
