import { afterEach, expect, it, vi } from 'vitest'
import type { ledgerEntry } from '@/types/ledger'
import type { orderData } from '@/types/order'
import type { CatalogueGoods } from '../catalogue'
import type { DemoRecords } from '../records'
import { rowAt } from '../rows'
import { start } from '../testPlatform'
import { type DemoProgramme, servicesOf } from './programmes'

afterEach(() => vi.useRealTimers())

const mall = 'mall-portal-api/api/member/'

/** Where an order begins and is placed, and what the programme sells. */
const sales: [DemoProgramme, begin: string, commit: string, sold?: (records: DemoRecords) => CatalogueGoods[]][] = [
  ['shop', `${mall}order/initConfirmOrder`, `${mall}order/commitConfirmOrder`],
  [
    'store',
    'api/order/initConfirmOrder',
    'api/order/commitConfirmOrder',
    records => rowAt(records.localStores, 0).goods_list,
  ],
  [
    'discountArea',
    'plugin/discount-area/api/mine/initConfirmOrder',
    'plugin/discount-area/api/mine/commitConfirmOrder',
  ],
  ['dealer', 'plugin/dealer/api/order/initConfirmOrder', 'plugin/dealer/api/order/commitConfirmOrder'],
  [
    'doctorStore',
    'plugin/doctor-store/frontend/order/initConfirmOrder',
    'plugin/doctor-store/frontend/order/commitConfirmOrder',
    ({ offers }) => offers,
  ],
]

it.each(sales)(
  'keeps all pages of one mind through the life of an order of %s',
  async (programme, begin, commit, sold) => {
    vi.useFakeTimers({ toFake: ['Date'] })
    const { call, records, logIn } = start()
    const token = await logIn('13800000001')
    Object.assign(rowAt(records.accounts, 1), { recommenderCode: 'M10001', recommendedAt: Date.now() - 1000 })
    const { domain, list, info } = servicesOf(programme)
    const ask = async <Data>(path: string, data: object = {}, own?: string) => {
      const answer = await call(path, data, { token, domain: own })
      expect(answer).toMatchObject({ code: '200' })
      return answer.data as Data
    }
    const rows = async () => (await ask<{ list: orderData[] }>(`${list}`, {}, domain)).list
    const balance = async () =>
      Number((await ask<{ list: ledgerEntry[] }>(`${mall}info/listMemberMoney`)).list[0]?.usableAmount)
    const order = async () => {
      const goods = rowAt(sold?.(records) ?? records.goods, 12)
      const line = { productId: goods.productId, productSkuId: goods.skuStockLst[0]?.id, buyNum: 1 }
      const key = await ask<object>(begin, { orderItemLst: [line], extendInfo: '{}' }, domain)
      const { orderNo } = await ask<{ orderNo: string }>(commit, { ...key, offlineMobile: '13800000001' }, domain)
      return orderNo
    }
    const shown = async (orderNo: string) => {
      const row = (await rows()).find(one => one.orderNo === orderNo)
      const detail = await ask<orderData>(info ?? `${mall}order/getItem`, { orderNo }, info && domain)
      expect(row).toEqual(detail)
      const { totalAmount, promotionAmount, integralAmount, payAmount } = detail
      expect(Number(payAmount)).toBeCloseTo(Number(totalAmount) - Number(promotionAmount) - Number(integralAmount))
      return detail
    }
    const earned = (orderNo: string) =>
      records.commissions
        .filter(one => one.orderNo === orderNo && one.programme === 'distribution')
        .map(one => one.state)

    const before = await balance()
    const orderNo = await order()
    const { payAmount } = await shown(orderNo)
    expect(earned(orderNo)).toEqual([])
    await ask(`${mall}order/payOrder`, { orderNo, payType: 2 })
    expect(await balance()).toBeCloseTo(before - Number(payAmount))
    const orderItemId = (await shown(orderNo)).orderItemLst?.[0]?.orderItemId
    await ask(`${mall}order-rights/applyOrderRights`, {
      orderNo,
      orderItemId,
      rightType: 1,
      rightReasonId: 1,
      imageUrlLst: [],
    })
    vi.setSystemTime(Date.now() + 60_000)
    const refunded = await shown(orderNo)
    expect(refunded.orderFlow?.stateDesc).toBe('已退款')
    expect(await balance()).toBeCloseTo(before)
    expect(earned(orderNo)).toEqual([4])

    await ask(`${mall}order/deleteOrder`, { orderNo })
    expect((await rows()).some(one => one.orderNo === orderNo)).toBe(false)
    const next = await order()
    expect(next).not.toBe(orderNo)
    expect(earned(next)).toEqual([])
  },
)
