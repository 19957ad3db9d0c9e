/*
 * Builds boxes for goods, team activities, gifts, stores, suppliers and quiz progress. The
 * constants at the top are looks that several builders share, spread first and then adjusted.
 * Contents are chosen in one of two ways: `sourcedGoods` takes ids or labels from its caller,
 * while most other builders say `auto` with an empty list and a number of entries. Each returns an
 * entry for `boxes`, with its settings in the form that `styled` gives them.
 */
import { styled } from './box'
import { type Box, card, gutter } from './boxes'
import { theme } from './theme'

const red = theme.primaryColor
/**
 * The base for secondary text. Where it is spread with another `fontSize`, the line height stays
 * 18 unless it is replaced too.
 */
const small = { fontSize: 11, lineHeight: 18, color: '#746b66' }
const price = { fontSize: 18, color: red }
const sign = { fontSize: 12 }
/**
 * `small` comes first so that size and colour here win; the line height of 18 is kept from it.
 */
const tag = {
  ...small,
  fontSize: 10,
  color: theme.minorColorReversal,
  padding: [0, 5, 0, 5],
  margin: [4, 4, 4, 0],
  background: theme.minorColor,
}
/**
 * Its height comes from the line height of 28, and corners of 14 are half of that.
 */
const button = {
  fontSize: 12,
  lineHeight: 28,
  color: '#ffffff',
  background: red,
  borderRadius: [14, 14, 14, 14],
  padding: [0, 12, 0, 12],
}
const title = { fontSize: 14, lineHeight: 22, color: '#222222' }
/**
 * For cards with the picture beside the text: the 10 on the left of `detail` are the gap between
 * them.
 */
const wide = { image: { width: 116, borderRadius: [8, 8, 8, 8] }, detail: { padding: [0, 0, 0, 10] } }

/**
 * The two forms are told apart by the key `goods` alone, so an empty list of goods still counts as
 * chosen by hand. `goodsNum` goes with labels only, as a list of ids has its own length.
 */
type Source = { goods: number[] } | { label: number[]; goodsNum: number }

/** Goods of the mall, of local stores or of dealers, by their ids or by their label. */
export function sourcedGoods(
  name: 'VGoodsGroupBox' | 'VStoreGoodsGroup' | 'VGoodsGroupDealerGoods',
  source: Source,
): Box {
  // Each name allowed by the parameter has its entry here; a new name needs one as well.
  const useIn = { VGoodsGroupBox: 'goods', VStoreGoodsGroup: 'store', VGoodsGroupDealerGoods: 'dealerGoods' }[name]
  // Goods of stores stand one below another with a text button; the other two kinds use
  // `content_colB`, an icon as button and a picture that fills the top of the card.
  const isRow = name === 'VStoreGoodsGroup'
  // `source` is spread into the content, so `{ goods: [3, 8] }` arrives as `goods: { value: [3, 8]
  // }` next to `addGoodsType: { value: 'manual' }`.
  const look = styled(
    isRow ? 'content_list' : 'content_colB',
    {
      addGoodsType: 'goods' in source ? 'manual' : 'label',
      ...source,
      sale: '已售',
      btnType: isRow ? 'text' : 'icon',
      btnText: '购买',
      btnIcon: 'icon-cart-fill',
    },
    {
      buyingWrap: { gridGap: 8 },
      goodsItem: { ...card, padding: isRow ? [10, 10, 10, 10] : [0, 0, 0, 0] },
      image: isRow ? wide.image : { borderRadius: [12, 12, 0, 0] },
      detail: isRow ? wide.detail : { padding: [8, 10, 10, 10] },
      title,
      label: tag,
      sale: small,
      salePrice: price,
      salePriceIcon: sign,
      originalPrice: { fontSize: 12, color: '#746b66' },
      originalPriceIcon: { fontSize: 12 },
      btn: isRow ? button : {},
      btnIcon: { fontSize: 16, lineHeight: 28, color: red, padding: [0, 4, 0, 4] },
    },
    { wrap: gutter },
  )
  // `useIn` is added after `styled` has run, so it stays a bare string at the top level. Inside
  // the content it would be wrapped and end up under `showContent`.
  return [name, { ...look, useIn }]
}

/** Activities of a team programme, the first ones that there are. */
export const teamGoods = (
  name: 'VGoodsGroupBuying' | 'VGoodsLucklyBuying' | 'VGoodsGroupBookingRole',
  autoNum: number,
  layout = 'content_default',
): Box => [
  name,
  styled(
    layout,
    { addGoodsType: 'auto', goods: [], autoNum, badge: '热拼', single: '单买价', btn: '去拼团' },
    {
      buyingWrap: { gridGap: 8 },
      goodsItem: { ...card, padding: [10, 10, 10, 10] },
      badge: { fontSize: 10, lineHeight: 18, color: '#ffffff', background: red, padding: [0, 6, 0, 6] },
      ...(layout === 'content_more'
        ? { image: { borderRadius: [8, 8, 8, 8] }, detail: { padding: [8, 0, 0, 0] } }
        : wide),
      title,
      label: tag,
      single: small,
      reward: small,
      teamList: { ...small, height: 24 },
      price,
      priceIcon: sign,
      btn: button,
    },
    { wrap: gutter },
  ),
]

/**
 * The card has no padding, so the picture reaches its edges and repeats the card's upper corners
 * of 12. Title and price are the shared ones in a smaller size.
 */
export const dealerGifts = (autoNum: number, colNum: number): Box => [
  'VGoodsGroupDealerGift',
  styled(
    'content_default',
    { addGoodsType: 'auto', goods: [], autoNum, colNum },
    {
      buyingWrap: { gridGap: 8 },
      goodsItem: card,
      image: { borderRadius: [12, 12, 0, 0] },
      detail: { padding: [6, 8, 8, 8] },
      title: { ...title, fontSize: 13 },
      price: { ...price, fontSize: 15 },
      priceIcon: { fontSize: 10 },
      stock: { ...small, fontSize: 10 },
    },
    { wrap: gutter },
  ),
]

/**
 * Each store is a card of its own with 8 below it, so the wrap gets no card around the whole list.
 */
export const storeList = (autoNum: number): Box => [
  'VStoreList',
  styled(
    'content_default',
    { addStoreType: 'auto', stores: [], autoNum, sale: '已售' },
    {
      storeItem: { ...card, padding: [12, 12, 12, 12], margin: [0, 0, 8, 0] },
      storeLogo: { width: 60, height: 60, borderRadius: [8, 8, 8, 8] },
      info: { padding: [0, 0, 0, 10] },
      sotreName: { fontSize: 15, lineHeight: 22, fontWeight: 'bold', color: '#222222' },
      content: small,
      address: small,
      serveItem: tag,
      other: small,
      star: { fontSize: 12, color: '#f0a020' },
      starNum: { fontSize: 12, color: '#a85f00' },
      sales: { ...small, padding: [0, 0, 0, 8] },
      distance: small,
      goodsList: { padding: [8, 0, 0, 10] },
      goodsItem: { width: 84, margin: [0, 8, 0, 0] },
      goodsImg: { borderRadius: [8, 8, 8, 8] },
      goodsTitle: { fontSize: 12, lineHeight: 20, color: '#222222' },
      price: { fontSize: 14, color: red },
    },
    { wrap: gutter },
  ),
]

/**
 * The other way round from `storeList`: one card holds the whole list, and the rows have only
 * padding. Corners of 22 make the avatar of 44 a circle.
 */
export const supplierList = (autoNum: number): Box => [
  'VSupplierList',
  styled(
    'content_default',
    { addStoreType: 'auto', stores: [], autoNum, buttonText: '进店逛逛' },
    {
      storeItem: { padding: [10, 12, 10, 12] },
      avatar: { width: 44, height: 44, borderRadius: [22, 22, 22, 22] },
      info: { padding: [0, 10, 0, 10] },
      name: { fontSize: 14, lineHeight: 22, fontWeight: 'bold', color: '#222222' },
      category: small,
      button,
    },
    { wrap: gutter, box: card },
  ),
]

/**
 * Holds texts and looks, but no figures of the member's progress. The bar is 16 high, with the
 * same line height for the text in its filled part, and corners of 8 are half of that.
 */
export const quizProgress = (): Box => [
  'VAnswerRewardInfo',
  styled(
    'content_default',
    { title: '答题有礼', alt: '每天几道小题，攒满任务值领奖' },
    {
      title: { fontSize: 15, lineHeight: 24, fontWeight: 'bold', color: '#222222' },
      alt: small,
      rate: { height: 16, margin: [8, 0, 6, 0], borderRadius: [8, 8, 8, 8], background: '#f3efec' },
      have: { fontSize: 10, lineHeight: 16, textAlign: 'center', color: '#ffffff', background: red },
      current: small,
      target: small,
    },
    { wrap: gutter, box: { ...card, padding: [12, 14, 12, 14] } },
  ),
]
