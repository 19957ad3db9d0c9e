import type { templateContext } from '@/types/design'
import { boxes, styled } from './box'
import { theme } from './theme'

const ink = '#2b2422'
const pale = '#746b66'
const white = '#ffffff'
const small = { fontSize: 12, lineHeight: 18, color: pale }
const round = (radius: number) => [radius, radius, radius, radius]

const wrap = { padding: [10, 12, 0, 12] }
const card = { wrap, box: { background: white, borderRadius: round(12), padding: [14, 14, 14, 14] } }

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
const action = { icon: { width: 16, height: 16 }, btnText: { fontSize: 10, lineHeight: 16, color: pale } }

/** The page of goods that a supplier sends: it says who that is. */
export const suppliedGoods: templateContext = {
  page: boxes([['PageBase', { bgColor: '#f7f4f1', pageScrollThreshold: 100 }]]),
  title: boxes([
    [
      'PNavBarGoodsBox',
      {
        defaultConfig: {
          name: 'NTitleSystemGoods',
          id: 'goods-title',
          config: { join: {}, config: { ...styled('content_default', {}, {}), useIn: 'NTitleSystemGoods' } },
        },
        scrollConfig: { name: '', config: null },
        pageScrollThreshold: 200,
        useIn: 'PNavBarGoodsBox',
      },
    ],
  ]),
  header: boxes([
    [
      'VGoodsDetailSwiperBox',
      {
        ...styled(
          'content_default',
          {
            swiperList: [],
            swiperSet: {
              autoSwitch: true,
              autoTime: 5,
              circular: true,
              showType: 'aspectFill',
              isShowIndicators: true,
              style: 0,
            },
            videoSet: { mutePlay: true, showMuteBtn: true, showCover: true, showStopBtn: true, showProgressBar: true },
          },
          {
            swiper: { height: 375 },
            indicatorsWrap: { gridColumnGap: 2, margin: [0, 0, 10, 0] },
            base: { width: 10, height: 3, borderRadius: round(2), background: 'rgba(0,0,0,0.2)' },
            current: { background: theme.primaryColor },
          },
        ),
        useIn: 'VGoodsDetailSwiperBox',
      },
    ],
    [
      'VGoodsDetailPriceBox',
      styled(
        'content_default',
        {},
        {
          salePrice: { fontSize: 32, color: theme.primaryColor },
          salePriceIcon: { fontSize: 16 },
          originalPrice: { fontSize: 16, color: pale, textDecoration: 'line-through' },
          originalPriceIcon: { fontSize: 12 },
        },
        { box: { background: white, padding: [12, 14, 0, 14] } },
      ),
    ],
    [
      'VGoodsDetailInfoBox',
      styled(
        'content_default',
        { salesText: '已售 ', salesUnit: ' 件', list: actions },
        {
          goodsName: { fontSize: 17, lineHeight: 25, fontWeight: 'bold', color: ink },
          sale: { ...small, margin: [4, 0, 0, 0] },
          desc: { fontSize: 13, lineHeight: 20, color: pale, margin: [6, 0, 0, 0] },
          btnItem: { width: 40 },
          ...action,
        },
        { box: { background: white, padding: [6, 14, 14, 14] } },
      ),
    ],
  ]),
  view: boxes([
    [
      'VGoodsDetailSupplierInfo',
      styled(
        'content_default',
        { buttonText: '进店看看' },
        {
          avatar: { width: 44, height: 44, borderRadius: round(22) },
          info: { padding: [0, 10, 0, 10] },
          name: { fontSize: 15, lineHeight: 22, fontWeight: 'bold', color: ink },
          category: small,
          button: { fontSize: 12, lineHeight: 28, color: theme.primaryColor },
        },
        card,
      ),
    ],
    [
      'VGoodsDetailSpecBox',
      styled(
        'content_default',
        { title: '规格' },
        { label: { width: 50, color: pale }, tipsText: { color: ink, margin: [0, 8, 0, 0] } },
        card,
      ),
    ],
    [
      'VGoodsDetailParamsBox',
      styled(
        'content_default',
        { paramLabel: '参数', serveLabel: '服务', attrLabel: '属性' },
        { cell: { padding: [8, 0, 8, 0] }, title: { width: 50, color: pale }, desc: { color: ink } },
        card,
      ),
    ],
    [
      'VGoodsDetailCommentBox',
      styled(
        'content_default',
        { title: '商品评论', moreText: '更多评论', commentNum: 2, colNum: 3, imgNum: 3 },
        {
          title: { fontSize: 15, lineHeight: 24, fontWeight: 'bold', color: ink },
          moreText: small,
          moreIcon: small,
          commentItem: { padding: [12, 0, 6, 0] },
          avatar: { width: 36, height: 36, borderRadius: round(18) },
          infoWrap: { padding: [0, 0, 0, 10] },
          userName: { fontSize: 14, lineHeight: 20, color: ink },
          time: small,
          point: { fontSize: 13, color: '#ff7800' },
          nonePoint: { color: '#cccccc' },
          pointText: { ...small, padding: [0, 0, 0, 8] },
          commentText: { fontSize: 14, lineHeight: 22, color: ink, margin: [8, 0, 0, 0] },
          imagesContent: { gridGap: 10, margin: [10, 0, 0, 0] },
          commentImg: { borderRadius: round(8) },
        },
        card,
      ),
    ],
    ['VGoodsDetailHtml', styled('content_default', { html: '' }, {}, card)],
  ]),
  footer: boxes([
    [
      'VGoodsDetailFooterButtonBox',
      styled(
        'content_default',
        { height: 66, list: actions },
        {
          btnItem: { width: 44 },
          icon: { width: 18, height: 18 },
          btnText: action.btnText,
          submitBtnWrap: { height: 46, borderRadius: round(25), margin: [0, 0, 0, 8] },
          addCart: { fontSize: 14 },
          buyNow: { fontSize: 14 },
        },
        { box: { background: white, padding: [0, 12, 0, 8] } },
      ),
    ],
  ]),
}
