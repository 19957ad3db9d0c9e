import type { exchangeRecord, integralGoods } from '@/types/integralShop'
import type { CatalogueGoods } from '../catalogue'
import { enter, paidAt, statusOf } from '../orders/states'
import { photo } from '../pictures/photo'
import type { DemoRecords } from '../records'
import { type Area, anyone, inBase, inDomain, type MemberCall, paged, refuse, service } from '../service'
import { exact } from '../sums'
import { addPreOrder, type Commit, commitPreOrder, committed, type Sale } from './checkout'
import { giveCoupon } from './coupon'
import { shownGoods } from './goodsDetail'
import { assetsFor } from './ledger'
import type { DemoOrder } from './order'

type Coupon = Parameters<typeof giveCoupon>[2] & { couponName: string; couponDesc?: string }

/** What the points shop has, and what it takes for a piece. */
interface Offer {
  id: number
  goods?: CatalogueGoods
  coupon?: Coupon
  thumb: string
  typeId: number
  points: number
  money: number
  stock: number
  limit: number
}

interface Exchanged {
  owner: string
  offer: Offer
  number: number
  order: DemoOrder
  isGiven?: boolean
}

declare module '../records' {
  interface DemoRecords {
    pointsOffers: Offer[]
    /** Newest first. */
    exchanges: Exchanged[]
  }
}

const names: Record<number, string> = { 1: '积分', 2: '购物金' }

const coupons: (Coupon & { thing: 'coffee' | 'ticket' | 'shopping-bag'; worth: number })[] = [
  {
    couponName: '手冲咖啡券',
    couponType: 3,
    couponDesc: '门店现磨，豆子任选',
    useRuleNote: '到店出示即可兑换',
    thing: 'coffee',
    worth: 18,
  },
  {
    couponName: '满 199 减 30 券',
    couponType: 1,
    discountAmount: 30,
    useOrderAmount: 199,
    discountNote: '商品金额满 199 元减 30 元',
    useRuleNote: '全场通用，不与其他优惠券同时使用',
    useNote: '兑换成功后可在“我的优惠券”中查看',
    thing: 'ticket',
    worth: 30,
  },
  { couponName: '5 元无门槛券', couponType: 1, discountAmount: 5, thing: 'shopping-bag', worth: 5 },
]

function offersOf(goods: CatalogueGoods[]): Offer[] {
  const cheap = goods.filter(({ salePrice, isCrossBorder }) => salePrice < 130 && !isCrossBorder)
  const abroad = goods.filter(({ isCrossBorder }) => isCrossBorder).slice(0, 1)
  const things = [...cheap.filter((_, index) => index % 3 === 0).slice(0, 21), ...abroad]
  return [
    ...things.map((one, index): Offer => {
      const typeId = index % 5 === 4 ? 2 : 1
      const money = index % 3 ? exact(Math.round(one.salePrice * 0.4) - 0.1) : 0
      return {
        id: 8001 + index,
        goods: one,
        thumb: one.albumUrl,
        typeId,
        points: assetsFor(typeId, one.salePrice - money),
        money,
        stock: index === 6 ? 0 : 12 + index * 3,
        limit: index % 2 ? 0 : 2,
      }
    }),
    ...coupons.map(({ thing, worth, ...coupon }, index) => ({
      id: 8101 + index,
      coupon,
      thumb: photo(thing, 'peach', 'front'),
      typeId: 1,
      points: assetsFor(1, worth),
      money: 0,
      stock: 200,
      limit: 1,
    })),
  ]
}

const isClosed = ({ order }: Exchanged) => order.orderFlow.stateValue === statusOf('integralShop', '已取消')
const taken = (all: Exchanged[], offer: Offer) =>
  all.filter(one => one.offer === offer && !isClosed(one)).reduce((sum, { number }) => sum + number, 0)

const ownOf = ({ records, member }: MemberCall) => records.exchanges.filter(({ owner }) => owner === member.memberCode)

const priceOf = ({ typeId, points, money }: Offer) => ({
  integral_num: points,
  integral_id: typeId,
  integral: { name: names[typeId] },
  money,
})

const findOffer = ({ records }: { records: DemoRecords }, id: unknown) =>
  records.pointsOffers.find(one => one.id === Number(id)) ?? refuse('商品已下架')

const cardOf = (offer: Offer): integralGoods => ({
  ...priceOf(offer),
  id: offer.id,
  type: offer.goods ? 1 : 2,
  thumb: offer.thumb,
  product: offer.goods
    ? { albumUrl: offer.goods.albumUrl, productName: offer.goods.productName }
    : { name: offer.coupon?.couponName },
})

function detailOf(call: MemberCall, offer: Offer) {
  const { goods, coupon, limit } = offer
  return {
    ...cardOf(offer),
    stock: offer.stock - taken(call.records.exchanges, offer),
    limitation: limit,
    surplus: limit ? limit - taken(ownOf(call), offer) : -1,
    product: { ...(goods ? shownGoods(call, goods) : { ...coupon, name: coupon?.couponName }), isQuota: limit ? 1 : 0 },
  }
}

/** What the order names in place of a goods. */
const couponItem = ({ id, coupon, thumb }: Offer, buyNum: number, worth: number) => ({
  orderItemId: id,
  productId: id,
  productName: coupon?.couponName ?? '',
  albumUrl: thumb,
  buyNum,
  specsType: 1,
  spData: '',
  activityPrice: worth,
  salePrice: worth,
  costPrice: '' as const,
  rightStatus: 0,
})

function begin(call: MemberCall, { orderItemLst: [line] = [] }: Sale) {
  const offer = findOffer(call, line?.productId)
  const buyNum = Number(line?.buyNum ?? 1)
  const { stock, surplus, type } = detailOf(call, offer)
  if (!Number.isInteger(buyNum) || buyNum < 1) refuse('兑换数量不正确')
  if (buyNum > stock) refuse('库存不足')
  if (surplus >= 0 && buyNum > surplus) refuse('超过最大兑换数量')

  const { typeId, points, money, goods, coupon, thumb } = offer
  // What the shop offers is its own, whatever the mall has left of it.
  const sku = goods?.skuStockLst.find(({ id }) => id === Number(line?.productSkuId))
  if (goods && !sku) refuse('请重新选择规格')
  const worth = coupons.find(({ couponName }) => couponName === coupon?.couponName)?.worth ?? 0
  return {
    confirmOrderKey: addPreOrder(call, 'integralShop', goods ? [{ goods, sku, buyNum }] : [], {
      amount: goods ? undefined : worth * buyNum,
      exchange: {
        typeId,
        name: names[typeId] ?? '',
        points: points * buyNum,
        money: exact(money * buyNum),
        goods: { ...priceOf(offer), type: Number(type), thumb, buyNum, product: { couponName: coupon?.couponName } },
        item: coupon && couponItem(offer, buyNum, worth),
      },
      extendInfo: JSON.stringify({ goods_id: offer.id }),
    }),
  }
}

const api = inBase('plugin/integral-shop/api/')

export const area: Area = {
  ways: [
    {
      on: 'buy',
      title: '积分商城',
      describe: '积分换好礼',
      picture: 'coin',
      path: '/plugins/integral-shop/home/index',
    },
    {
      on: 'buy',
      title: '购物金',
      describe: '换好物',
      picture: 'wallet',
      path: '/plugins/integral-shop/home/index',
      query: { typeId: 2 },
    },
    { on: 'mine', title: '兑换记录', picture: 'clipboard', path: '/plugins/integral-shop/exchange-record/index' },
  ],
  records: ({ goods }) => ({ pointsOffers: offersOf(goods), exchanges: [] }),

  /** Orders of the points shop that were there from the start are exchanges too. */
  seed(records) {
    for (const order of records.orders.M10001 ?? []) {
      const [item] = order.programme === 'integralShop' ? (order.orderItemLst ?? []) : []
      const offer = records.pointsOffers.find(({ goods }) => item && goods?.productId === item.productId)
      if (item && offer) records.exchanges.push({ owner: 'M10001', offer, number: item.buyNum, order })
    }
  },

  /** A coupon is there as soon as it is paid. */
  follow(records) {
    for (const one of records.exchanges) {
      const { owner, offer, number, order } = one
      if (!offer.coupon || one.isGiven || !order.paymentTimeStr) continue
      one.isGiven = true
      for (let piece = 0; piece < number; piece += 1) giveCoupon(records, owner, offer.coupon)
      enter(order, statusOf('integralShop', '已完成'), Date.now())
    }
  },

  services: inDomain('INTEGRAL_SHOP_DOMAIN', [
    service('plugin/integral-shop/api/goods/index', anyone, (call, { integral_id }: { integral_id?: unknown }) =>
      paged(
        call.records.pointsOffers.filter(({ typeId }) => !integral_id || typeId === Number(integral_id)).map(cardOf),
        call,
      ),
    ),
    api('goods/detail', (call, { id }: { id?: unknown }) => detailOf(call, findOffer(call, id))),
    api('mine/exchange-record', call =>
      paged(
        ownOf(call)
          .filter(({ order }) => order.paymentTimeStr)
          .map(
            ({ offer, number, order }): exchangeRecord => ({
              goods_id: offer.id,
              thumb: offer.thumb,
              product_name: offer.goods?.productName ?? offer.coupon?.couponName,
              pay_time: paidAt(order),
              pay_integral_num: offer.points * number,
              pay_integral_id: offer.typeId,
              integral: { name: names[offer.typeId] },
              pay_money: exact(offer.money * number),
              number,
            }),
          ),
        call,
      ),
    ),
    api('order/initConfirmOrder', begin),
    api('order/commitConfirmOrder', (call, commit: Commit) => {
      const chosen = call.records.preOrders.get(commit.confirmOrderKey)
      const order = commitPreOrder(call, commit)
      const offer = findOffer(call, JSON.parse(chosen?.extendInfo || '{}').goods_id)
      const number = Number(chosen?.exchange?.goods?.buyNum)
      call.records.exchanges.unshift({ owner: call.member.memberCode, offer, number, order })
      return committed(order)
    }),
  ]),
}
