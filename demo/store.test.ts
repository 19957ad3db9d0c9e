import { expect, it } from 'vitest'
import type { payDetail, preOrder } from '@/types/checkout'
import type { token } from '@/types/member'
import { rowAt } from './rows'
import { start } from './testPlatform'

it('has a store whose money is what its orders brought, and whose customers see the same orders', async () => {
  const { call, logIn } = start()
  const [owner, customer] = [await logIn('13800000001'), await logIn()]
  const headers = { w_store_id: '501' }
  const ask = async (path: string, data = {}) =>
    (await call(`mall-portal-api/api/store/${path}`, data, { token: owner, headers })).data

  const done = (await ask('order/list', { orderStatus: 3 })).list as {
    payAmount: string
    payType: number
  }[]
  // What the counter takes never comes by the app.
  const inApp = done.filter(({ payType }) => payType !== 1)
  const { usableAmount } = await ask('money/getStoreMoney')
  expect(Number(usableAmount)).toBeCloseTo(inApp.reduce((sum, { payAmount }) => sum + Number(payAmount), 0))
  expect((await ask('money-record/list')).list[0].usableAmount).toBe(usableAmount)

  const theirs = await ask('order/list', { mobile: '13800000000' })
  const own = await call('mall-portal-api/api/member/store/order/list', {}, { token: customer })
  const bought = own.data.list.map(({ eventList: _, ...order }: { eventList: unknown }) => order)
  expect(theirs.list).toMatchObject(bought)
  expect(own.data.list.length).toBeGreaterThan(1)
  expect((await ask('member/getItem', { mobile: '13800000000' })).memberConsume.totalCount).toBe(own.data.total)
})

it('pays nothing for stored value with stored value, and takes a shareholder’s discount off what the counter asks', async () => {
  const { call, logIn } = start()
  const token = await logIn()
  const ask = async (path: string, data: object) =>
    (await call(`mall-portal-api/api/member/${path}`, data, { token })) as {
      code: string
      data: Record<string, unknown>
    }
  const { data: purse } = await ask('center/getMemberMoney', { storeId: 501 })
  const { id: rechargeConfigId } = rowAt(purse.rechargeConfigList as { id: number }[], 0)
  const { data: topUp } = await ask('center/recharge', { storeId: 501, rechargeConfigId })
  expect((await ask('store/order/payOrder', { orderNo: topUp.orderNo, payType: 9 })).code).toBe('400')
  expect((await ask('center/getMemberMoney', { storeId: 501 })).data.usableAmount).toBe(purse.usableAmount)

  const { data: sale } = await ask('store/order/initCashierOrder', { storeId: 501, orderAmount: '50' })
  const { data: order } = await ask('store/order/commitCashierOrder', sale)
  const shown = (await ask('store/order/getItem', { orderNo: order.orderNo })).data
  expect(shown).toMatchObject({ payAmount: '45.00', detailLst: [{ appName: '股东折扣', promotionAmount: '5.00' }] })
})

it('opens a store to whom its founder takes on, save for what employees may not do', async () => {
  const { call, logIn } = start()
  const owner = await logIn('13800000001')
  const headers = { w_store_id: '501' }
  const employee = await logIn()
  const ask = async (path: string, token = employee, data = {}) =>
    (await call(`mall-portal-api/api/store/${path}`, data, { token, headers })).code

  expect(await ask('order/list')).toBe('400')
  await ask('staff/create', owner, { mobile: '13800000000', fullName: '林小满', staffType: '2' })
  const codes = await Promise.all(['order/list', 'staff/getStaffList', 'money/getStoreMoney'].map(path => ask(path)))
  expect(codes).toEqual(['200', '400', '400'])
})

it('leaves cash to be paid until the store has it, and asks for no more than shows', async () => {
  const { call, logIn } = start()
  const [owner, customer] = [await logIn('13800000001'), await logIn()]
  const ask = async (path: string, data: object) =>
    (await call(`mall-portal-api/api/member/${path}`, data, { token: customer })) as {
      code: string
      data: Record<string, unknown>
    }
  const purse = async () => Number((await ask('center/getMemberMoney', { storeId: 501 })).data.usableAmount)
  const takeCash = async (token: token, orderNo: unknown) =>
    (await call('plugin/cashier-desk/api/order/writeOffOrder', { orderNo }, { token, domain: 'CASHIER_DESK_DOMAIN' }))
      .code

  const before = await purse()
  const { rechargeConfigList } = (await ask('center/getMemberMoney', { storeId: 501 })).data
  const rule = rowAt(rechargeConfigList as { id: number; rechargeAmount: number }[], 0)
  const { orderNo } = (await ask('center/recharge', { storeId: 501, rechargeConfigId: rule.id })).data
  expect((await ask('store/order/payOrder', { orderNo, payType: 4 })).code).toBe('400')
  expect(await purse()).toBe(before)
  const codes = [await takeCash(customer, orderNo), await takeCash(owner, orderNo), await takeCash(owner, orderNo)]
  expect(codes).toEqual(['400', '200', '400'])
  expect(await purse()).toBe(before + Number(rule.rechargeAmount))

  // A discount, a red packet and all of the stored value pay the most of it.
  const { data: key } = await ask('store/order/initCashierOrder', { storeId: 501, orderAmount: '400' })
  for (const [updateType, field] of [
    [52, 'isUseStoreRedPacket'],
    [51, 'isUseStoreMemberMoney'],
  ] as const) {
    await ask('order/updateConfirmOrder', { ...key, updateType, orderItemLst: [{ [field]: 1 }] })
  }
  const { payAmount, itemCacheList } = (await ask('order/getConfirmOrder', key)).data as unknown as preOrder
  const item = itemCacheList[0]
  const taken = [item?.promotionCacheList?.[0]?.promotionAmount, item?.useStoreRedPacket, item?.useStoreMemberMoney]
  expect(taken.every(Number)).toBe(true)
  expect(Number(payAmount)).toBeCloseTo(taken.reduce<number>((rest, sum) => rest - Number(sum), 400))
  const { data: order } = await ask('store/order/commitCashierOrder', key)
  const { payTypeLst } = (await ask('store/order/getPayType', order)).data as unknown as payDetail
  expect(payTypeLst?.map(({ payType }) => payType)).toEqual([2, 4])
})

it('takes no money for a set of boxes once the store has stopped the campaign', async () => {
  const { call, logIn, records } = start()
  const [owner, customer] = [await logIn('13800000001'), await logIn()]
  const campaign = records.storeCampaigns.find(({ activityTitle }) => activityTitle === '下午茶惊喜盲盒')
  const order = (name: string, data: object) =>
    call(`mall-portal-api/api/member/store/order/${name}`, data, { token: customer })

  const { data: sold } = await order('blindBoxPayment', { activityId: campaign?.id })
  const headers = { w_store_id: '501' }
  await call('mall-portal-api/api/store/activity/stopActivity', { id: campaign?.id }, { token: owner, headers })

  expect(await order('payOrder', { orderNo: sold.orderNo, payType: 2 })).toMatchObject({ code: '400' })
  expect((await order('getItem', { orderNo: sold.orderNo })).data.orderFlow.stateDesc).toBe('已取消')
})

it('calls a store the same wherever it shows, once its owner has given it another name', async () => {
  const { call, logIn } = start()
  const [owner, customer] = [await logIn('13800000001'), await logIn()]
  await call(
    'mall-portal-api/api/store/updateName',
    { name: '周记面馆' },
    { token: owner, headers: { w_store_id: '501' } },
  )
  const domain = 'STORE_MAIN_DOMAIN'
  const around = await call('api/store/detail', { store_id: 501 }, { domain })
  const orders = await call('api/order/pageOrder', {}, { token: customer, domain })
  expect([around.data.name, orders.data.list[0].store_name]).toEqual(['周记面馆', '周记面馆'])
})
