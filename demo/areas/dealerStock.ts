import type { dealerCloudGoods, dealerPickup } from '@/types/dealer'
import { day, daysAgo, seconds } from '../clock'
import { nextNumber } from '../numbers'
import type { DemoRecords } from '../records'
import { rowsOf } from '../rows'
import { type Area, inBase, inDomain, type MemberCall, paged, refuse } from '../service'
import { customersOf } from './customers'

/** The office looks at a pick-up some time after it was asked for, in ms. */
type Pickup = dealerPickup & { goodsId: number; reviewedAt: number }

declare module '../records' {
  interface DemoRecords {
    /** Pieces that the mall keeps for its dealers, by member code. */
    cloudStock: Record<string, (dealerCloudGoods & { goods_id: number })[]>
    /** Newest first. */
    pickups: Record<string, Pickup[]>
  }
}

const goodsOf = ({ goods }: DemoRecords, id: number) =>
  goods.find(({ productId }) => productId === id) ?? refuse('商品已下架')

const stockOf = ({ cloudStock }: DemoRecords, memberCode: string) => rowsOf(cloudStock, memberCode)
const pickupsOf = ({ records, member }: MemberCall) => rowsOf(records.pickups, member.memberCode)

/** Puts pieces of a goods into a member's cloud stock, or takes them out. */
export function stock(records: DemoRecords, memberCode: string, goodsId: number, change: number) {
  const own = stockOf(records, memberCode)
  const line = own.find(({ goods_id }) => goods_id === goodsId)
  const number = (line?.number ?? 0) + change
  if (number < 0) refuse('云库存不足')
  if (line) line.number = number
  else {
    const { productName, albumUrl } = goodsOf(records, goodsId)
    own.unshift({ id: nextNumber(records), goods_id: goodsId, number, product: { productName, albumUrl } })
  }
  records.cloudStock[memberCode] = own.filter(one => Number(one.number) > 0)
}

function ask(
  records: DemoRecords,
  memberCode: string,
  goodsId: number,
  own: Pick<Pickup, 'number'> & Partial<Pickup>,
): Pickup {
  const { productName, albumUrl, salePrice } = goodsOf(records, goodsId)
  const pickup: Pickup = {
    id: nextNumber(records),
    status: 0,
    created_at: seconds(),
    reviewedAt: Date.now() + 30_000,
    goodsId,
    product: { productName, albumUrl, salePrice },
    ...own,
  }
  rowsOf(records.pickups, memberCode).unshift(pickup)
  return pickup
}

function shown({ goodsId, reviewedAt, ...pickup }: Pickup): dealerPickup {
  const isSent = pickup.status === 1 || (pickup.status === 0 && Date.now() > reviewedAt)
  if (!isSent) return pickup
  return { ...pickup, status: 1, delivery_no: `SF${pickup.id}20268816`, company_name: '顺丰速运' }
}

interface Application {
  list?: { goods_id: unknown; number: unknown }[]
  address?: dealerPickup['address']
}

const mine = inBase('plugin/dealer/api/mine/')
const ranking = inBase('plugin/dealer/api/ranking/')

export const area: Area = {
  ways: [
    { on: 'work', title: '云库存', picture: 'parcel', path: '/packCustom/dealer/cloudLib/index' },
    { on: 'work', title: '经销商排行', picture: 'trophy', path: '/packCustom/dealer/ranking/index' },
  ],
  records: () => ({ cloudStock: {}, pickups: {} }),
  seed(records) {
    const address = records.addresses.M10001?.[0]
    const ids = records.goods.slice(60, 66).map(({ productId }) => productId)
    for (const [index, id] of ids.entries()) stock(records, 'M10001', id, 3 + index * 2)
    const earlier = (id: number, days: number, own: Pick<Pickup, 'number' | 'status'>) =>
      ask(records, 'M10001', id, {
        ...own,
        address,
        created_at: days < 1 ? seconds() - days * day : daysAgo(days),
        reviewedAt: Date.now() + day * 1000,
      })
    earlier(ids[2] ?? 0, 12, { number: 2, status: 1 })
    earlier(ids[1] ?? 0, 6, { number: 30, status: 2 })
    earlier(ids[0] ?? 0, 0.02, { number: 1, status: 0 })
  },
  services: inDomain('DEALER_DOMAIN', [
    mine('get-member-goods', call => paged(stockOf(call.records, call.member.memberCode), call)),
    mine('pick-up-apply', (call, { list: [line] = [], address }: Application) => {
      const { records, member } = call
      const number = Number(line?.number)
      if (!(Number.isInteger(number) && number > 0)) refuse('提货数量不正确')
      if (!address?.name || !address.detailAddress) refuse('请选择收货地址')
      stock(records, member.memberCode, Number(line?.goods_id), -number)
      ask(records, member.memberCode, Number(line?.goods_id), { number, address })
    }),
    mine('get-member-pickup', call => paged(pickupsOf(call).map(shown), call)),
    mine('get-member-pickup-detail', (call, { id }: { id: unknown }) =>
      shown(pickupsOf(call).find(one => String(one.id) === String(id)) ?? refuse('提货记录不存在')),
    ),
    ranking('sale-list', ({ records }) =>
      records.dealerGoods.map(({ product: { productName: name, albumUrl } }, index) => ({
        product: { name, albumUrl },
        sale_num: 1286 - index * 143,
      })),
    ),
    ranking('recommend-list', call => {
      const others = customersOf(call, 1).slice(0, 12)
      const dealers = others.map((info, index) => ({ info, recommend_num: 31 - index * 3 }))
      return dealers.filter(({ recommend_num }) => recommend_num > 0)
    }),
  ]),
}
