import type { dealerGift } from '@/types/dealer'
import type { DemoRecords } from '../records'
import { type Area, anyone, inDomain, paged, refuse, service, signedIn } from '../service'
import { exact } from '../sums'
import { addPreOrder, type Sale } from './checkout'
import { stock } from './dealerStock'
import type { OrderLine } from './order'

type Pack = dealerGift & { id: number; sale_num: number; list: NonNullable<dealerGift['list']> }

declare module '../records' {
  interface DemoRecords {
    dealerGifts: Pack[]
    /** Numbers of the orders of gift packs whose goods lie in the cloud. */
    storedPacks: Set<string>
  }
}

type Asked = { id?: unknown; ids?: unknown[] }
const isSame = (one: unknown, other: unknown) => String(one) === String(other)

const isChosen = ({ gift_type }: Pack) => gift_type === 2
const findPack = ({ dealerGifts }: DemoRecords, id: unknown) =>
  dealerGifts.find(one => isSame(one.id, id)) ?? refuse('礼包已下架')

/** What a choice has to come to. */
const rules = [
  { goods_num: 0, goods_price: 200 },
  { goods_num: 5, goods_price: 0 },
  { goods_num: 3, goods_price: 300 },
]

function packsOf({ goods }: DemoRecords) {
  return goods.slice(60, 66).map(({ productName, albumUrl }, index): Pack => {
    const list = goods.slice(60 + index, 64 + index).map((product, place) => ({
      goods_id: product.productId,
      activityPrice: exact(product.salePrice * 0.8),
      num: 1 + (place % 2),
      product: {
        id: product.productId,
        name: product.productName,
        albumUrl: product.albumUrl,
        stock: product.stock,
        salePrice: product.salePrice,
      },
    }))
    const isFree = index % 2 === 1
    const sum = (price: (one: (typeof list)[number]) => number) =>
      exact(list.reduce((total, one) => total + price(one) * (isFree ? 1 : one.num), 0))
    const name = productName.split(' ')[0]
    return {
      id: 800 + index,
      name: isFree ? `${name}自选礼包` : `${name}礼包`,
      subTitle: isFree ? '喜欢什么装什么，经销价一件也给' : '搭配好的经销组合，整包更划算',
      url: albumUrl,
      price: sum(one => one.product.salePrice),
      activityPrice: sum(one => one.activityPrice),
      sale_num: index * 47,
      gift_type: isFree ? 2 : 1,
      ...(isFree && rules[(index - 1) / 2]),
      detailHtml: `<p>付款后商品存入您的云库存，随时可以提货，一件也发。</p><p><img src="${albumUrl}" alt=""></p>`,
      list,
    }
  })
}

/** The pack as a goods of its own, or the goods chosen of it. The mall keeps them, so nothing is sent. */
function linesOf(records: DemoRecords, pack: Pack, sent: NonNullable<Sale['orderItemLst']>): OrderLine[] {
  const find = (id: unknown) => records.goods.find(one => isSame(one.productId, id)) ?? refuse('商品已下架')
  const kept = { productType: 2, specsType: 1, skuStockLst: [] }
  if (!isChosen(pack)) {
    const own = {
      productId: pack.id,
      productName: pack.name,
      albumUrl: pack.url,
      salePrice: Number(pack.activityPrice),
      costPrice: Number(pack.price),
    }
    return [{ goods: { ...find(pack.list[0]?.goods_id), ...kept, ...own }, buyNum: 1 }]
  }
  const lines = sent.map(({ goods_id, buyNum }) => {
    const { activityPrice } = pack.list.find(one => isSame(one.goods_id, goods_id)) ?? refuse('礼包内没有该商品')
    const found = find(goods_id)
    const goods = { ...found, ...kept, salePrice: Number(activityPrice), costPrice: found.salePrice }
    if (!(Number.isInteger(buyNum) && Number(buyNum) > 0)) refuse('购买数量不正确')
    if (Number(buyNum) > goods.stock) refuse('库存不足')
    return { goods, buyNum: Number(buyNum) }
  })
  const count = lines.reduce((sum, { buyNum }) => sum + buyNum, 0)
  const amount = exact(lines.reduce((sum, { goods, buyNum }) => sum + goods.salePrice * buyNum, 0))
  if (count < Math.max(1, Number(pack.goods_num)) || amount < Number(pack.goods_price)) refuse('未达到礼包起购条件')
  return lines
}

/** What was paid for lies in the buyer's cloud stock from then on. */
function store(records: DemoRecords) {
  for (const [memberCode, orders] of Object.entries(records.orders)) {
    for (const order of orders) {
      const [, id] = /^\{"giftId":(\d+)\}$/.exec(order.programme === 'dealer' ? (order.extendInfo ?? '') : '') ?? []
      if (!id) continue
      Object.assign(order, { isKept: true, deliveryTypeStr: '云仓存放' })
      if (!order.paymentTimeStr || records.storedPacks.has(order.orderNo)) continue

      records.storedPacks.add(order.orderNo)
      const pack = findPack(records, id)
      pack.sale_num += 1
      const bought = isChosen(pack)
        ? (order.orderItemLst ?? []).map(({ productId, buyNum }) => ({ goods_id: productId, num: buyNum }))
        : pack.list
      for (const { goods_id, num } of bought) stock(records, memberCode, Number(goods_id), Number(num))
    }
  }
}

export const area: Area = {
  records: others => ({ dealerGifts: packsOf(others), storedPacks: new Set() }),
  follow: store,
  services: inDomain('DEALER_DOMAIN', [
    service('plugin/dealer/api/gift/get-list-by-ids', anyone, ({ records }, { ids }: Asked) => ({
      list: records.dealerGifts.filter(({ id }) => ids?.some(one => isSame(one, id))),
    })),
    // The page that is asked for stands in the body here.
    service('plugin/dealer/api/gift/get-list', anyone, ({ records }, query: object) =>
      paged(records.dealerGifts, { query }),
    ),
    service('plugin/dealer/api/gift/detail', anyone, ({ records }, { id }: Asked) => findPack(records, id)),
    service('plugin/dealer/api/order-gift/initConfirmOrder', signedIn, (call, { orderItemLst = [] }: Sale) => {
      const pack = findPack(call.records, orderItemLst[0]?.productId)
      const extendInfo = JSON.stringify({ giftId: pack.id })
      return { confirmOrderKey: addPreOrder(call, 'dealer', linesOf(call.records, pack, orderItemLst), { extendInfo }) }
    }),
  ]),
}
