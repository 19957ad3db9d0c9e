/*
 * Builds single entries for `boxes`, each a component name with its settings. Most builders hand
 * content, part styles and wrap styles to `styled`, which puts every setting in a `{ value }`
 * record. `swiper`, `imageNav` and `goodsGroup` write flat, bare settings instead and spread `own`
 * last, so a caller can replace one of them. No builder sets an id, since `boxes` derives it from
 * the place in the list. `waysOn` is the exception: it returns entries to go inside a box, not a
 * box. The looks share `theme`, `card` and `gutter`, so a change to one of these reaches many
 * boxes at once.
 */
import { photo } from '../pictures/photo'
import type { Way } from '../records'
import { link, space, styled } from './box'
import { theme } from './theme'

/**
 * Open on purpose of its shape: each component has settings of its own, and the compiler checks
 * neither their names nor their values. A misspelt name compiles and just travels along as one
 * more setting.
 */
type Settings = Record<string, unknown>

/** What `boxes` takes. Every builder below gives the box a look that fits the others. */
export type Box = [name: string, config: Settings]

/**
 * White at zero opacity, so the colour of the page shows between and around the pictures or cards
 * of the flat boxes.
 */
const clear = 'rgba(255,255,255,0)'
/**
 * A white sheet with corners of 12. Spread it first and add the rest after it, as later keys win.
 * The corner array is shared by reference among all boxes that use the card, so build a new array
 * for other corners instead of changing this one in place.
 */
export const card = { background: '#ffffff', borderRadius: [12, 12, 12, 12] }
/** Boxes stand this far from the page's sides. */
export const gutter = { padding: [10, 12, 0, 12] }

/**
 * `title` is the text in the field, and `type` goes into the content beside it. Corners of 18 are
 * half the height of 36, which makes the ends fully round; change the two together. The side
 * padding of 14 belongs to the field itself, while `gutter` keeps the field 12 away from the sides
 * of the page.
 */
export const search = (title: string, type = 'shop'): Box => [
  'VSearchBox',
  styled(
    'content_default',
    { title, type },
    {
      search: { background: '#ffffff', height: 36, borderRadius: [18, 18, 18, 18], padding: [0, 14, 0, 14] },
      icon: { fontSize: 15, color: '#6b6b6b' },
      title: { fontSize: 13, color: '#6b6b6b' },
    },
    { wrap: gutter },
  ),
]

/** Pictures are 351 wide and 150 high, in design pixels. */
export const swiper = (pictures: string[], own: Settings = {}): Box => [
  'VSwiper',
  {
    list: pictures.map((img, key) => ({ key, img })),
    video: [],
    height: 150,
    autoplay: true,
    interval: 4,
    circular: true,
    vertical: false,
    indicatorDots: true,
    indicatorDotsStyle: 0,
    indicatorColor: 'rgba(255,255,255,0.6)',
    indicatorActiveColor: theme.primaryColor,
    indicatorWidth: 12,
    indicatorHeight: 3,
    indicatorRadius: 2,
    indicatorItemMargin: 4,
    indicatorFontSize: 10,
    indicatorJustifyContent: 'center',
    indicatorMarginBottom: 8,
    indicatorMarginLR: 10,
    ...space('boxMargin', [10, 12, 0, 12]),
    ...space('boxPadding', [0, 0, 0, 0]),
    boxRadius: 12,
    boxBgColor: clear,
    itemMargin: 0,
    imgRadius: 12,
    ...own,
  },
]

/** Round numbers of entries fill the grid: 10 on 5 × 2. */
export const imageNav = (list: Settings[], own: Settings = {}): Box => [
  'VImageNav',
  {
    list,
    colNum: 5,
    rowNum: 2,
    type: 'img-text',
    isDescribe: false,
    imgSize: 42,
    titleFont: 12,
    titleFontWeight: 'normal',
    titleFontColor: '#333333',
    describeFont: 10,
    describeFontWeight: 'normal',
    describeFontColor: '#6b6b6b',
    ...space('itemMargin', [0, 0, 0, 0]),
    itemRadius: 0,
    itemBgColor: clear,
    ...space('boxMargin', [10, 12, 0, 12]),
    ...space('boxPadding', [0, 0, 4, 0]),
    boxRadius: 12,
    boxBgColor: '#ffffff',
    indicatorDots: true,
    indicatorColor: '#e6e8eb',
    indicatorActiveColor: theme.primaryColor,
    autoplay: false,
    interval: 4,
    ...own,
  },
]

/** Entries with a line below their title, four on a page. */
export const imageNavBox = (navList: Settings[], own: Settings = {}): Box => [
  'VImageNavBox',
  styled(
    'content_default',
    { navList, colNum: 4, rowNum: 1, navType: 'img-text', isShowIndicators: true, ...own },
    {
      content: { gridGap: 0 },
      itemStyle: { padding: [12, 4, 8, 4] },
      img: { width: 48, height: 48, borderRadius: [24, 24, 24, 24], background: '#f7f4f0' },
      title: { fontSize: 13, lineHeight: 20, fontWeight: 'bold', color: '#222222' },
      desc: { fontSize: 10, lineHeight: 14, color: '#6b6b6b' },
      indicatorsWrap: { width: 36, height: 3, background: '#e6e8eb', borderRadius: [2, 2, 2, 2] },
      base: { height: 3, borderRadius: [2, 2, 2, 2] },
      current: { background: theme.primaryColor },
    },
    { wrap: gutter, box: { ...card, padding: [0, 0, 10, 0] } },
  ),
]

/** Sizes and places of hot spots are design pixels; a picture is 351 of them wide. */
export const imageLink = (imgList: Settings[]): Box => [
  'VImageLinkBox',
  styled(
    'content_default',
    { imgList },
    { linkWrap: { gridGap: 10 }, imgItem: { borderRadius: [12, 12, 12, 12] } },
    { wrap: gutter },
  ),
]

/** `l1r2` is a tall picture and two small ones: cells [0, 0, 0, 1], [1, 0, 1, 0] and [1, 1, 1, 1]. */
export const cube = (
  sortType: string,
  cells: { at: [startX: number, startY: number, endX: number, endY: number]; img: string; url: string }[],
): Box => [
  'VCubeBox',
  styled(
    'content_default',
    {
      sortType,
      layoutData: cells.map(({ at: [startX, startY, endX, endY], ...cell }) => ({
        startX,
        startY,
        endX,
        endY,
        ...cell,
      })),
    },
    { content: { gridGap: 8 }, imgItem: { borderRadius: [12, 12, 12, 12] } },
    { wrap: gutter },
  ),
]

/** With a link its end says "更多"; without one the heading stands in the middle. */
export const title = (text: string, desc: string, moreLink = ''): Box => [
  'VTitleBox',
  styled(
    moreLink ? 'content_more' : 'content_default',
    { title: text, desc, moreText: '更多', moreIcon: 'icon-arrowright', moreLink },
    {
      title: { fontSize: 18, lineHeight: 26, fontWeight: 'bold', color: '#222222' },
      desc: { fontSize: 12, lineHeight: 18, color: '#6b6b6b' },
      more: { color: '#6b6b6b' },
      moreText: { fontSize: 12 },
      moreIcon: { fontSize: 11 },
    },
    { wrap: { padding: [18, 14, 0, 14] } },
  ),
]

/**
 * One look for both cases of `rollingNews`. `alone`, `swiper` and the line height of the title are
 * all 34, so a line fills the bar exactly; change the three together. The case follows the number
 * of messages: three give the type `more` with the first as `msg` and all three in the list, one
 * gives `one`, and none gives `one` with an empty text and an empty list.
 */
const newsLook = {
  leftIcon: { fontSize: 16, color: theme.primaryColor },
  textWrap: { padding: [0, 8, 0, 8] },
  alone: { height: 34 },
  title: { fontSize: 13, lineHeight: 34, color: '#555555' },
  swiper: { height: 34 },
}

/** One message runs through the bar, several take turns. */
export const rollingNews = (...messages: string[]): Box => [
  'VRollingNews',
  styled(
    'content_default',
    {
      type: messages.length > 1 ? 'more' : 'one',
      msg: messages[0] ?? '',
      moreTextList: messages.map(value => ({ value })),
      interval: 3,
      direction: true,
      leftType: 'icon',
      leftIcon: 'icon-mail',
      leftImg: '',
      rightType: 'img',
      rightIcon: '',
      rightImg: '',
    },
    newsLook,
    { wrap: gutter, box: { ...card, padding: [0, 12, 0, 12] } },
  ),
]

/**
 * The markup goes in unchanged and brings its own inline styles, which is why there are no part
 * styles here. The wrap is written out instead of using `gutter`, because it also needs 12 below,
 * where `gutter` has 0.
 */
export const richText = (html: string): Box => [
  'VHtmlParseBox',
  styled(
    'content_default',
    { html },
    {},
    { wrap: { padding: [10, 12, 12, 12] }, box: { ...card, padding: [12, 14, 12, 14] } },
  ),
]

/** The cards' settings stand beside the group's. */
export const goodsGroup = (goodsIds: (string | number)[], layout: string, own: Settings = {}): Box => {
  // Cards in a scrolling row or in `colC` are narrow: they get one line for the name and a price
  // of 16, and go without label, sales and buy button. Any other layout, such as `list` or `colB`,
  // gets two lines, a price of 20 and all three. The layout is a plain string, so an unknown one
  // counts as wide too.
  const isSmall = layout === 'rollH' || layout === 'colC'
  // A row that scrolls runs to the edge of the screen.
  const right = layout === 'rollH' ? 12 : 0
  // Margin and padding on the right add up to 12 in every layout. For `rollH` the margin is 12 -
  // 12 = 0 and the padding 12, so cards can scroll up to the edge and the last one still ends 12
  // before it; otherwise it is 12 and 0. `own` comes last but changes nothing that is already
  // worked out: a `layout` in it would not alter `right`, `isSmall` or `imgMode`. Pass the layout
  // as the argument.
  return [
    'VGoodsGroup',
    {
      goodsIds,
      layout,
      rollHWidth: 132,
      ...space('wrapMargin', [10, 12 - right, 0, 12]),
      ...space('wrapPadding', [0, right, 0, 0]),
      wrapRadius: 10,
      wrapBgColor: clear,
      itemMargin: 8,
      boxRadius: 10,
      imgMode: layout === 'list' ? 'left' : 'top',
      imgWidth: 116,
      nameLineClamp: isSmall ? 1 : 2,
      priceIntSize: isSmall ? 16 : 20,
      priceIconSize: 12,
      priceOddSize: 12,
      originalPriceIconSize: 11,
      originalPriceIntSize: 11,
      originalPriceOddSize: 11,
      labelShow: !isSmall,
      saleShow: !isSmall,
      buyButtonShow: !isSmall,
      buyButtonColor: '#ffffff',
      buyButtonBgColor: theme.primaryColor,
      ...own,
    },
  ]
}

/**
 * Only the heading and the button label are content; the rest is the look of the button area and
 * the calendar. The card has no padding of its own, so `signBase` and `signTable` each bring
 * theirs. The three looks of a day differ in colours alone: corners and padding are the same, so
 * that a day keeps its size when its state changes. Keep them equal when editing one. The button's
 * corners of 17 are half its height of 34.
 */
export const signIn = (text: string): Box => [
  'VSignIn',
  styled(
    'content_default',
    { title: text, buttonLabel: '立即签到' },
    {
      signBase: { padding: [16, 14, 16, 14] },
      signBaseText1: { fontSize: 18, lineHeight: 26, fontWeight: 'bold', color: '#222222' },
      signBaseText2: { fontSize: 12, lineHeight: 20, color: '#8a6d5f' },
      signBaseButton: {
        width: 84,
        height: 34,
        fontSize: 13,
        borderRadius: [17, 17, 17, 17],
        background: theme.primaryColor,
        color: '#ffffff',
      },
      signTable: { padding: [0, 10, 10, 10] },
      monthBar: { padding: [0, 4, 4, 4] },
      monthSwitch: { fontSize: 12, lineHeight: 36, padding: [0, 8, 0, 8], color: '#746b66' },
      monthText: { fontSize: 15, fontWeight: 'bold', color: '#222222' },
      weeksItem: { fontSize: 12, lineHeight: 28, color: '#746b66' },
      daysBox: { gridGap: 4 },
      daysItemIn: { background: '#fdece8', color: '#c42a1b', borderRadius: [8, 8, 8, 8], padding: [6, 0, 4, 0] },
      daysItemCan: {
        background: theme.primaryColor,
        color: '#ffffff',
        borderRadius: [8, 8, 8, 8],
        padding: [6, 0, 4, 0],
      },
      daysItemNull: { background: '#f7f5f3', color: '#746b66', borderRadius: [8, 8, 8, 8], padding: [6, 0, 4, 0] },
      daysItemTime: { fontSize: 15, lineHeight: 20 },
      daysItemDes: { fontSize: 10, lineHeight: 14 },
    },
    { wrap: gutter, box: card },
  ),
]

/** Tickets below one another, or small ones in a row that scrolls. */
export const coupons = (ids: number[], layout: 'content_default' | 'content_more' = 'content_default'): Box => [
  'VCouponBox',
  styled(
    layout,
    { coupons: ids, btn: '领取' },
    layout === 'content_default'
      ? {
          couponWrap: { gridGap: 10 },
          couponItem: { borderRadius: [12, 12, 12, 12] },
          numberText: { color: theme.primaryColor },
          number: { color: theme.primaryColor },
          type: { color: theme.primaryColor },
          btn: { background: theme.primaryColor },
        }
      : {
          couponItem: { ...card, width: 116, padding: [10, 8, 10, 8], margin: [0, 8, 0, 0] },
          numberText: { fontSize: 13, color: theme.primaryColor },
          number: { fontSize: 24, lineHeight: 34, fontWeight: 'bold', color: theme.primaryColor },
          referral: { fontSize: 11, lineHeight: 22, color: '#746b66' },
          btn: {
            width: 72,
            height: 30,
            fontSize: 12,
            borderRadius: [15, 15, 15, 15],
            background: '#fdece8',
            color: '#c42a1b',
          },
        },
    { wrap: gutter },
  ),
]

/**
 * Takes no arguments, as the place itself is not among its settings: they hold just the two icons
 * and the look of the text between them. The row is 44 high and pads its own sides by 14, because
 * the card around it has no padding.
 */
export const location = (): Box => [
  'VLocation',
  styled(
    'content_default',
    { leftIcon: 'icon-location', rightIcon: 'icon-arrowright' },
    {
      content: { height: 44, padding: [0, 14, 0, 14] },
      leftIcon: { fontSize: 16, color: theme.primaryColor },
      text: { fontSize: 14, color: '#222222', padding: [0, 6, 0, 8] },
      rightIcon: { fontSize: 11, color: '#6b6b6b' },
    },
    { wrap: gutter, box: card },
  ),
]

/** What members publish; a page ends with it. */
export const contentFeed = (name: 'VSeedGrassBottom' | 'VShortVideoBottom'): Box => [
  name,
  styled('content_default', {}, { tabsHead: { padding: [4, 0, 4, 0] } }, { wrap: { padding: [0, 7, 0, 7] } }),
]

/** What the areas add to a page, as entries of its boxes. */
export const waysOn = (page: Way['on'], ways: Way[]) =>
  ways
    .filter(({ on }) => on === page)
    .map(({ title, describe = '', picture, path, query }) => ({
      img: photo(picture, 'cream', 'plain'),
      title,
      describe,
      linkPath: link(path, title, query),
    }))
