import { toConfirm } from '@/components/checkout/toConfirm'
import { type OrderProgrammeKey, orderProgrammes } from '@/components/order/programmes'
import { servicesAt } from '@/libs/http/services'
import { countNumber_div, countNumber_mul, toMoneyCount } from '@/libs/utils'
import { unknownSum } from '@/libs/utils/sumText'
import { isOn } from '@/libs/utils/values'
import type { Query } from '@/runtime/route'
import type { goodsDetail, skuStock } from '@/types/goods'
import type { integralGoods } from '@/types/integralShop'
import { mallGoods } from './mallGoods'
import { pointsPriceText } from './pointsPrice'
import type {
  GoodsAnswer,
  PosterSource,
  PreOrderAnswer,
  SaleProgramme,
  TeamSale,
  TeamSaleProgramme,
} from './saleProgramme'

const mallCart = { url: 'mall-portal-api/api/member/cart/createCart' }

/** An order tells which short video the goods was bought from. */
const fromShortVideo = ({ useType, shortVideoId }: Query) =>
  useType === 'shortVideo' ? { short_video_id: shortVideoId } : undefined

/** An order that stands already is only paid for. */
const toPay =
  (type: OrderProgrammeKey) =>
  ({ orderNo, isNeedPay }: PreOrderAnswer) => ({
    path: '/packOrder/pay/index' as const,
    query: { id: orderNo, type, isNeedPay },
  })

export const mallSale: SaleProgramme = {
  orderType: 'shop',
  detail: mallGoods,
  hasSupplier: true,
  hasCartButton: 'ordinary',
  cartSubmit: mallCart,
  isRealName: true,
  extendInfo: fromShortVideo,
}

export const levelSale: SaleProgramme = {
  orderType: 'groupBuyingLevel',
  detail: {
    domain: 'CUSTOM_GROUP_BUYING_LEVEL_DOMAIN',
    url: 'plugin/CustomGroupBuyingLevel/frontend/products/getItem',
    key: 'productId',
    isToken: false,
  },
  preOrder: {
    domain: 'CUSTOM_GROUP_BUYING_LEVEL_DOMAIN',
    url: 'plugin/CustomGroupBuyingLevel/frontend/orders/initConfirmOrder',
  },
  isRealName: true,
  next: toConfirm('/packOrder/shop/confirm/index'),
}

export const discountAreaSale: SaleProgramme = {
  orderType: 'discountArea',
  detail: { domain: 'DISCOUNT_AREA_DOMAIN', url: 'plugin/discount-area/api/mine/goodsDetail', key: 'product_id' },
  hasSupplier: true,
  hasCartButton: 'ordinary',
  cartSubmit: mallCart,
  isHideAmount: true,
  isRealName: true,
}

export const instalmentSale: SaleProgramme = {
  orderType: 'periodization',
  detail: mallGoods,
  hasSupplier: true,
  orderForm: 3,
  cartSubmit: mallCart,
  isHideAmount: true,
  isRealName: true,
}

export const doctorStoreSale: SaleProgramme = {
  orderType: 'doctorStore',
  detail: { domain: 'DOCTOR_STORE_DOMAIN', url: 'plugin/doctor-store/frontend/product/getItem', key: 'productId' },
  hasSupplier: true,
  extendInfo: ({ doctorId = '' }) => ({ doctorId }),
  cartSubmit: mallCart,
  isHideAmount: true,
  isRealName: true,
}

/** What a dealer earns with the goods: a share of its price. */
function dealerPoints(answer: GoodsAnswer & { pv?: number | string; dealer?: unknown }) {
  const value = countNumber_div(countNumber_mul(answer.product?.activityPrice, answer.pv), 100)
  return answer.dealer && Number(value) > 0 ? [{ label: 'PV', value: toMoneyCount(value, '') }] : []
}

export const dealerSale: SaleProgramme = {
  orderType: 'dealer',
  detail: {
    domain: 'DEALER_DOMAIN',
    url: 'plugin/dealer/api/goods/goods-detail',
    key: 'goods_id',
    isToken: false,
  },
  isInProduct: true,
  priceTags: dealerPoints,
}

export const storeSale: SaleProgramme = {
  orderType: 'store',
  detail: { domain: 'STORE_MAIN_DOMAIN', url: 'api/goods/detail', key: 'productId', isToken: false },
  title: '门店商品详情',
  typeInMode: 'store',
  loadsOnce: true,
  poster: { domain: 'STORE_MAIN_DOMAIN', url: 'api/poster/goods', type: 1 },
  hasCartButton: 'delivered',
  cartSubmit: { domain: 'STORE_MAIN_DOMAIN', url: 'api/cart/add' },
  isBoughtByRecord: true,
  quota: () => undefined,
}

const roseGoods = {
  domain: 'ROSE_CONVERSION_DOMAIN',
  url: 'plugin/rose-conversion/api/goods/detail',
  key: 'productId',
  isToken: false,
} as const

/** For members of the programme: bought at once, one piece of the first variant. */
export const roseMemberSale: SaleProgramme = {
  orderType: 'roseConversion',
  detail: roseGoods,
  isInProduct: true,
  hasNoSpecBox: true,
  isImmediate: true,
  preOrder: { domain: 'ROSE_CONVERSION_DOMAIN', url: 'plugin/rose-conversion/api/order/createConfirmOrder' },
}

export const roseWholesale: SaleProgramme = {
  orderType: 'roseConversion',
  detail: roseGoods,
  isInProduct: true,
  extendInfo: fromShortVideo,
  preOrder: { domain: 'ROSE_CONVERSION_DOMAIN', url: 'plugin/rose-conversion/api/order/initConfirmOrder' },
  isOrderedAtOnce: true,
  next: toPay('roseConversion'),
}

export const roseExchange: SaleProgramme = {
  orderType: 'roseConversion',
  detail: mallGoods,
  hasNoSpecBox: true,
  preOrder: { domain: 'ROSE_CONVERSION_DOMAIN', url: 'plugin/rose-conversion/api/exchange/initConfirmOrder' },
  buyText: '立即兑换',
  next: toConfirm('/packOrder/roseConversion/confirm-exchange/index'),
}

/** What a gift costs: coupons, and a fee for keeping it. */
function giftCost(answer: GoodsAnswer & { exchange_num?: number; setting?: { fee?: number | string } | null }) {
  const fee = answer.setting?.fee
  return `${answer.exchange_num ?? unknownSum}张赠送券${Number(fee) ? `+${fee}云仓服务费` : ''}兑换`
}

export const freeGivingExchange: SaleProgramme = {
  orderType: 'freeGiving',
  detail: { domain: 'FREE_GIVING_DOMAIN', url: 'plugin/free-giving/api/goods/detail', key: 'productId' },
  isInProduct: true,
  hasNoSpecBox: true,
  hasNoChoice: true,
  tellsRefusalsAlone: true,
  priceSign: '价值￥',
  pageBuyText: giftCost,
  preOrder: { domain: 'FREE_GIVING_DOMAIN', url: 'plugin/free-giving/api/order/initConfirmOrder' },
  isOrderedAtOnce: true,
  next: toPay('freeGiving'),
}

/** All variants cost the same, in points, and share one stock. A coupon has none: it is one itself. */
function inPoints(goods: goodsDetail, answer: integralGoods): goodsDetail {
  const price = { salePrice: pointsPriceText(answer) as unknown as number, stock: Number(answer.stock) || 0 }
  const coupon = { id: 0, spData: '', albumUrl: answer.thumb ?? '' } as skuStock
  const variants = isOn(answer.type) ? goods.skuStockLst : [coupon]
  return {
    ...goods,
    ...price,
    albumUrl: goods.albumUrl || (answer.thumb ?? ''),
    skuStockLst: variants?.map(sku => ({ ...sku, ...price })),
    baseQuota: 1,
    surplusQuota: answer.surplus as number,
    limitWay: 1,
    memberQuota: answer.limitation as number,
  }
}

export const pointsSale: SaleProgramme = {
  orderType: 'integralShop',
  detail: { domain: 'INTEGRAL_SHOP_DOMAIN', url: 'plugin/integral-shop/api/goods/detail', key: 'id' },
  isInProduct: true,
  complete: (goods, answer) => inPoints(goods, answer as integralGoods),
  isRealName: true,
  buyText: '立即兑换',
  startPriceText: '兑换',
}

export const appointedSale: SaleProgramme = {
  orderType: 'discountReward',
  detail: mallGoods,
  extendInfo: fromShortVideo,
  next: toConfirm('/packOrder/discountReward/confirm-appoint/index'),
}

export const authorisedSale: SaleProgramme = {
  orderType: 'discountReward',
  detail: {
    domain: 'DISCOUNT_REWARD_DOMAIN',
    url: 'plugin/discount-reward/api/activity/goods-detail',
    key: 'productId',
    isToken: false,
  },
  extendInfo: fromShortVideo,
  preOrder: { domain: 'DISCOUNT_REWARD_DOMAIN', url: 'plugin/discount-reward/api/order/initConfirmOrder' },
  quota: goods => ({
    baseQuota: 1,
    surplusQuota: (goods as goodsDetail & { usable?: number | string }).usable,
    memberQuota: goods.memberQuota,
  }),
  next: toConfirm('/packOrder/discountReward/confirm-power/index'),
}

type TeamProgrammeKey = 'groupBooking' | 'lucklyBuying' | 'groupBookingRole'

const teamSale = (
  orderType: TeamProgrammeKey,
  { team, ...own }: Pick<SaleProgramme, 'title' | 'typeInMode' | 'poster'> & { team: Omit<TeamSale, 'service'> },
): TeamSaleProgramme => {
  const { domain, confirm } = orderProgrammes[orderType]
  const base = `${confirm.base}/`
  return {
    orderType,
    detail: { domain, url: `${base}memberActiveGood`, key: 'active_id', isToken: false },
    isInProduct: true,
    quota: () => undefined,
    team: { service: servicesAt(domain, base), ...team },
    ...own,
  }
}

const teamPoster = (orderType: TeamProgrammeKey, type: number): PosterSource => {
  const { domain, confirm } = orderProgrammes[orderType]
  return { domain, url: `${confirm.base}/getPoster`, key: 'active_id', type }
}

export const groupBookingSale = teamSale('groupBooking', {
  title: '拼团商品详情',
  typeInMode: 'groupBooking',
  poster: teamPoster('groupBooking', 4),
  team: { mustRun: true, sizeField: 'layer_id', keyField: 'confirmOrderKey' },
})
export const luckySale = teamSale('lucklyBuying', {
  title: '幸运团商品详情',
  typeInMode: 'lucklyBuying',
  poster: teamPoster('lucklyBuying', 5),
  team: { sizeField: 'level_id', keyField: 'confirmCode' },
})
export const roleSale = teamSale('groupBookingRole', {
  title: '角色团商品详情',
  typeInMode: 'groupBooking',
  poster: teamPoster('groupBooking', 4),
  team: { sizeField: 'level_id', keyField: 'confirmCode' },
})
