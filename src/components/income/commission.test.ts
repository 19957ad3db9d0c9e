import { expect, it } from 'vitest'
import type { commissionRecord } from '@/types/income'
import { goodsOf } from './commission'

const rowOf = (row: object) => ({ order_no: '1', created_at: '', bonus_amount: 1, ...row }) as commissionRecord

it('finds the goods of a commission wherever its programme puts them', () => {
  const line = { productName: '茶', activityPrice: 8, salePrice: 10 }
  const names = [
    { order_item_detail: { orderItemList: line } },
    { order_item_detail: { orderItemList: [line] } },
    { order_item_detail: [line] },
    { order_item_detail: line },
    { orders_list: [{ goods_name: '茶' }] },
  ].map(row => goodsOf(rowOf(row)).map(({ productName }) => productName))

  expect(names).toEqual(Array(5).fill(['茶']))
  expect([{}, { order_item_detail: [] }, { order_item_detail: {} }].flatMap(row => goodsOf(rowOf(row)))).toEqual([])
})

it('shows region agents the option of the goods, and of a payment at the desk what was paid', () => {
  const detail = { productName: '茶', spData: '{"textString":"大"}', payAmount: 7, activityPrice: 8, salePrice: 10 }
  const [sold] = goodsOf(rowOf({ order_item_detail: detail }))
  const [paid] = goodsOf(rowOf({ order_item_detail: detail, app_code: 'cashier-desk' }))

  expect(sold).toMatchObject({ specsType: 2, activityPrice: 8, salePrice: 10 })
  expect(paid).toMatchObject({ activityPrice: 7, salePrice: '' })
})
