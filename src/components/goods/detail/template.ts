/*
 * Defines the built-in layout of the goods page as plain data: five areas, from `page` to
 * `footer`, each a list of records that name a box and carry its texts, styles and frame.
 * `useGoods` hands `goodsTemplate` over as the default when it asks for the tenant's template, and
 * filters the records by the modes named at the end of each `record` call, where no modes means
 * that the box suits every sale. The constants for colours, frames and actions are made once and
 * passed by reference into several records. Treat them and the finished template as read-only,
 * since the filter makes new lists but keeps the same records.
 */
import { boxConfig, hairline, noLine, white } from '@/components/design/builtIn'
import type { designComponentRecord, templateContext } from '@/types/design'

/**
 * Accepts any keys, so `record` can't tell whether a box knows the settings it is given. A key
 * renamed here has to be renamed by hand in the box that reads it, whatever its spelling.
 */
type Values = Record<string, unknown>

/** A record, for the pages of all sales modes unless some are named. */
const record = (id: string, name: string, config: Values, ...modes: string[]): designComponentRecord => ({
  id,
  name,
  config,
  modeConfig: { isShow: true, memberLevelShow: [], channelShow: [], toExclusive: { value: modes } },
})

/**
 * The darkest text here, for names, titles and the words of a comment. It is picked per part, so a
 * part without a colour of its own doesn't get it from here.
 */
const ink = '#222222'
/**
 * On white this has a contrast of about 4.54 to 1, just above the 4.5 that the WCAG guidelines ask
 * of small text. Even `#777777` falls below, so a lighter grey would make the 10 and 12 pixel
 * texts too faint.
 */
const grey = '#767676'
/**
 * The same colour as the `#f23456` behind the group price, since 242, 52 and 86 are f2, 34 and 56
 * in hexadecimal. The two are written apart, so a new shade has to be entered in both places.
 */
const red = 'rgba(242, 52, 86, 1)'
/**
 * One radius for all four corners, in a new array at each call, so no two styles share it. Half
 * the side of a square makes a circle: the avatars of 30 take 15 and those of 40 take 20. An
 * avatar that changes its size needs its radius changed too.
 */
const round = (radius: number) => [radius, radius, radius, radius]
/**
 * Secondary text. Where a part differs it spreads this first and then names its own value, as the
 * later key wins: `{ ...small, color: ink }` keeps size 12 and line height 18 but turns dark. Used
 * without a spread, as for `moreText`, `moreIcon` and `time`, it is one and the same object.
 */
const small = { fontSize: 12, lineHeight: 18, color: grey }

/**
 * Four sides in the order of CSS, so the 10 lies below the box and parts it from the next. Boxes
 * that should touch the one after them pass `wrap: {}` instead, as the price boxes do above the
 * goods' name.
 */
const wrap = { padding: [0, 0, 10, 0] }
/** A white block across the page, and one that the next follows without a gap. */
const block = { wrap, box: { background: white, padding: [12, 12, 12, 12] } }
/**
 * Has no padding of its own, unlike `block`, so that lines and rows inside can reach both edges of
 * the page. The parts bring their own 12 at the sides, as `cell`, `header` and `itemWrap` do.
 * Padding added here would come on top of that and make 24.
 */
const row = { wrap, box: { background: white } }

/**
 * One list for two boxes, the one with the goods' name and the footer, so an action added or
 * reworded here changes in both. Collecting has two states and therefore a second text and image;
 * sharing has one state and needs neither.
 */
const actions = [
  {
    type: 'collect',
    option: {
      show: true,
      img: '@@images/image-collect.png',
      text: '收藏',
      selectedText: '已收藏',
      selectedImg: '@@images/image-collect-selected.png',
    },
  },
  { type: 'share', option: { show: true, img: '@@images/image-share.png', text: '分享' } },
]
/**
 * The keys are names of parts, because the box with the goods' name spreads this object straight
 * into its styles. The footer takes only `btnText` and sets its own icon of 18, so a new icon size
 * here leaves the footer as it was.
 */
const action = { icon: { width: 16, height: 16 }, btnText: { fontSize: 10, lineHeight: 16, color: grey } }

/**
 * The price bar of both kinds of team sale, which differ only in the label before the price and in
 * the background. All its texts are white, so a background has to be dark enough to carry them.
 * The mode is not set here: each caller names it in its own `record` call, and without it the bar
 * would turn up in every sale.
 */
const teamPrice = (priceLabel: string, background: string) =>
  boxConfig(
    {
      priceLabel,
      saleLabel: '活动已抢',
      originalPriceLabel: '原价：￥',
      countdownLabel: '剩余时间',
      bgImg: '',
      showLine: true,
      borderColor: 'rgba(255,255,255,0.7)',
      intervalType: true,
      showDays: false,
      showHours: true,
      showMinutes: true,
      showMs: false,
    },
    {
      main: { height: 80, padding: [8, 12, 8, 12], color: white },
      price: { fontSize: 40, color: white },
      priceSamll: { fontSize: 28 },
      priceIcon: { fontSize: 14, color: white },
      originalPrice: { fontSize: 12, lineHeight: 18, color: white },
      countdownLabel: { fontSize: 12, lineHeight: 18, color: white },
      timeItem: { width: 20, height: 20, fontSize: 12, color: white, background: 'rgba(0,0,0,0.14)' },
      timeSymbol: { fontSize: 12, color: white },
      sales: { fontSize: 12, lineHeight: 20, color: white, padding: [0, 8, 0, 0] },
    },
    { wrap: {}, box: { background } },
  )

/** The goods page of a tenant who has laid out none. */
export const goodsTemplate: templateContext = {
  page: [
    record('db8aa909-1682-e14f-d805-be102a9526db', 'PageBase', {
      bgColor: '#f5f5f5',
      bgImage: '',
      topBgImage: '',
      topBgHeight: 100,
      pageScrollThreshold: 100,
      pageShare: {
        pageSharelinkPath: '',
        pageShareTitle: '',
        pageShareDesc: '',
        pageShareWxwebImage: '',
        pageShareWxappImage: '',
      },
    }),
  ],
  title: [
    record('96e20f39-ce04-a5c9-d6e2-016543441dfb', 'PNavBarGoodsBox', {
      defaultConfig: {
        name: 'NTitleSystemGoods',
        id: '489253de-a99a-b79d-922c-66618edd3ac7',
        config: { join: null, config: { ...boxConfig({}, {}, {}), useIn: 'NTitleSystemGoods' } },
      },
      scrollConfig: { name: '', config: null },
      pageScrollThreshold: 200,
      useIn: 'PNavBarGoodsBox',
    }),
  ],
  header: [
    record('e1ad552e-6717-a51a-9159-352cf34f9f33', 'VGoodsDetailSwiperBox', {
      ...boxConfig(
        {
          swiperList: [],
          swiperSet: {
            direction: false,
            autoSwitch: true,
            autoTime: 5,
            circular: true,
            showType: 'aspectFill',
            isShowIndicators: true,
            style: 0,
          },
          videoSet: {
            autoPlay: false,
            mutePlay: true,
            circularPlay: false,
            showMuteBtn: true,
            showCover: true,
            showReplayBtn: true,
            showStopBtn: true,
            showProgressBar: true,
          },
        },
        {
          swiper: { height: 375 },
          indicatorsWrap: { gridColumnGap: 2, margin: [0, 0, 10, 0] },
          base: { width: 10, height: 3, borderRadius: round(2), background: 'rgba(0,0,0,0.3)' },
          current: { background: 'rgba(0,0,0,1)' },
          fontWrap: { margin: [0, 10, 10, 0], padding: [2, 10, 2, 10], borderRadius: round(12), background: '#0006' },
          font: { fontSize: 12, color: white },
        },
        { wrap: {}, box: { background: 'transparent' } },
      ),
      useIn: 'VGoodsDetailSwiperBox',
    }),
    record(
      '16c3e048-8286-4c0a-038c-30d5b6158605',
      'VGoodsdetailPriceBoxGroupBuying',
      teamPrice('拼团价 ￥', '#f23456'),
      'groupBooking',
    ),
    record(
      '4005f8df-ec27-ccb5-8305-7f70a1b0574a',
      'VGoodsdetailPriceBoxLucklyBuying',
      teamPrice('幸运价 ￥', '#57B382'),
      'lucklyBuying',
    ),
    record(
      '94afc30f-b071-7a3c-0edc-ca9b4cae845f',
      'VGoodsDetailPriceBox',
      boxConfig(
        {},
        {
          salePrice: { fontSize: 32, color: red },
          salePriceIcon: { fontSize: 16 },
          originalPrice: { fontSize: 18, color: 'rgba(153, 153, 153, 1)', textDecoration: 'line-through' },
          originalPriceIcon: { fontSize: 12 },
        },
        { wrap: {}, box: { background: white, padding: [12, 12, 0, 12] } },
      ),
      'base',
      'store',
    ),
    record(
      '353b044a-f0e0-68db-1e27-61600b68d255',
      'VGoodsDetailInfoBox',
      boxConfig(
        { salesText: '已售 ', salesUnit: ' 件', list: actions },
        {
          goodsName: { fontSize: 16, lineHeight: 24, fontWeight: 'bold', color: ink },
          sale: { ...small, margin: [4, 0, 0, 0] },
          desc: { fontSize: 13, lineHeight: 20, color: grey, margin: [6, 0, 0, 0] },
          btnItem: { width: 40 },
          ...action,
        },
        { wrap, box: { background: white, padding: [8, 12, 14, 12] } },
      ),
    ),
  ],
  view: [
    record(
      '0bed8364-8a45-cc88-7e39-d83957202106',
      'VGoodsDetailSpecBox',
      boxConfig(
        { title: '规格' },
        { label: { width: 50, color: grey }, desc: {}, tipsText: { color: ink, margin: [0, 8, 0, 0] } },
        block,
      ),
    ),
    record(
      '5cd7a66a-c908-f26d-8361-2095e7b9d0f0',
      'VGoodsDetailParamsBox',
      boxConfig(
        { paramLabel: '参数', serveLabel: '服务', attrLabel: '属性' },
        {
          cell: { padding: [12, 12, 12, 12], border: [[0.5, 'solid', '#e3e3e3'], noLine, noLine, noLine] },
          title: { width: 50, color: grey },
          desc: { color: ink },
        },
        row,
      ),
    ),
    record(
      '31f1bbbc-2970-7d72-9831-629eb2977253',
      'VGoodsDetailJoinGroupList',
      boxConfig(
        { title: '这些人刚刚拼团成功，可参与拼团', btnText: '参团吧', showNum: '3' },
        {
          header: { padding: [12, 12, 4, 12] },
          title: { color: ink, fontWeight: 'bold' },
          moreText: small,
          moreIcon: small,
          itemWrap: { height: 60, padding: [0, 12, 0, 12] },
          avatar: { width: 30, height: 30, borderRadius: round(15) },
          infoWrap: { padding: [0, 10, 0, 10] },
          infoText: { ...small, color: ink },
          userName: {},
          countNum: {},
          successNum: { color: red },
          btn: {
            width: 60,
            height: 30,
            fontSize: 12,
            color: white,
            background: 'rgba(255, 0, 0, 1)',
            borderRadius: round(15),
          },
        },
        row,
      ),
      'groupBooking',
      'lucklyBuying',
    ),
    record(
      '5656c7f0-3d1b-cb5f-73ac-61170bed7d07',
      'VGoodsDetailStoreInfo',
      boxConfig(
        {},
        {
          avatar: { width: 70, height: 70, borderRadius: round(8) },
          info: { padding: [0, 12, 0, 12] },
          storeName: { fontSize: 14, lineHeight: 24, fontWeight: 'bold', color: ink },
          star: { fontSize: 14, color: 'rgba(255, 120, 0, 1)' },
          starNum: { fontSize: 14, color: '#a85200' },
          content: { fontSize: 14, lineHeight: 22, color: grey },
          more: { fontSize: 14, color: grey },
        },
        block,
      ),
      'store',
    ),
    record(
      '8bf7c961-c431-ab2f-a10c-c496037c1451',
      'VGoodsDetailCommentBox',
      boxConfig(
        { title: '商品评论', moreText: '更多评论', commentNum: 5, colNum: 3, imgNum: 9 },
        {
          header: { padding: [0, 0, 4, 0] },
          title: { fontSize: 15, lineHeight: 24, fontWeight: 'bold', color: ink },
          moreText: small,
          moreIcon: small,
          commentItem: { padding: [12, 0, 12, 0], border: [noLine, noLine, hairline, noLine] },
          avatar: { width: 40, height: 40, borderRadius: round(20) },
          infoWrap: { padding: [0, 0, 0, 10] },
          userName: { fontSize: 14, lineHeight: 20, color: ink },
          time: small,
          point: { fontSize: 14, color: 'rgba(255, 120, 0, 1)' },
          nonePoint: { color: 'rgba(204,204,204,1)' },
          pointText: { ...small, padding: [0, 0, 0, 8] },
          commentText: { fontSize: 14, lineHeight: 22, color: ink, margin: [8, 0, 0, 0] },
          imagesContent: { gridGap: 10, margin: [10, 0, 0, 0] },
          commentImg: { borderRadius: round(8) },
        },
        block,
      ),
    ),
    record('4f7e4912-f5b1-27c2-9549-a7653ebcf2aa', 'VGoodsDetailHtml', boxConfig({ html: '' }, {}, block)),
  ],
  footer: [
    record(
      'ff9dfea5-eabe-a4c9-4d07-2a7313b22881',
      'VGoodsDetailFooterButtonBox',
      boxConfig(
        { height: 66, list: actions },
        {
          btnItem: { width: 44 },
          icon: { width: 18, height: 18 },
          btnText: action.btnText,
          submitBtnWrap: { height: 46, borderRadius: round(25), margin: [0, 0, 0, 8] },
          addCart: { fontSize: 14 },
          buyNow: { fontSize: 14 },
        },
        { wrap: {}, box: { background: white, padding: [0, 12, 0, 8] } },
      ),
    ),
  ],
}
