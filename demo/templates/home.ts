import type { templateContext } from '@/types/design'
import { createCatalogue } from '../catalogue'
import { type BannerName, banner } from '../pictures/banner'
import { boxes, link, space, styled } from './box'
import { theme } from './theme'

const { groups, goods } = createCatalogue()

const goodsIds = (things: string[]) =>
  things.flatMap(name => goods.find(({ productName }) => productName.includes(name))?.productId ?? [])

const swiper = (names: BannerName[]) => ({
  list: names.map(name => ({ key: name, img: banner(name) })),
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
  ...space('boxMargin', [4, 12, 0, 12]),
  ...space('boxPadding', [0, 0, 0, 0]),
  boxRadius: 12,
  boxBgColor: 'rgba(255,255,255,0)',
  itemMargin: 0,
  imgRadius: 12,
})

/** The first ten groups, each by the picture of its first sub-group. */
const groupNav = {
  list: groups.slice(0, 10).map(({ id, name, children }) => ({
    img: children[0]?.icon,
    title: name,
    describe: '',
    linkPath: link('/packShop/goodsList/index', name, { groupsId: id }),
  })),
  colNum: 5,
  rowNum: 2,
  type: 'img-text',
  isDescribe: false,
  imgSize: 42,
  titleFont: 12,
  titleFontWeight: 'normal',
  titleFontColor: '#333333',
  ...space('itemMargin', [0, 0, 0, 0]),
  itemRadius: 0,
  itemBgColor: 'rgba(255,255,255,0)',
  ...space('boxMargin', [12, 12, 0, 12]),
  ...space('boxPadding', [4, 0, 6, 0]),
  boxRadius: 12,
  boxBgColor: '#ffffff',
  indicatorDots: false,
  autoplay: false,
  interval: 4,
}

const heading = (title: string, desc: string) =>
  styled(
    'content_more',
    { title, desc, moreText: '更多', moreIcon: '', moreLink: link('/packShop/goodsList/index', title) },
    {
      title: { fontSize: 18, lineHeight: 26, fontWeight: 'bold', color: '#222222' },
      desc: { fontSize: 12, lineHeight: 18, color: '#999999' },
      more: { fontSize: 12, color: '#999999' },
      moreText: { fontSize: 12, color: '#999999' },
      iconBigLeft: { isShow: false },
      iconBigRight: { isShow: false },
      iconTitleLeft: { isShow: false },
      iconTitleRight: { isShow: false },
      moreIcon: { isShow: false },
    },
    { wrap: { padding: [18, 14, 2, 14] } },
  )

const goodsGroup = (layout: 'colB' | 'rollH', names: string[]) => ({
  goodsIds: goodsIds(names),
  layout,
  rollHWidth: 132,
  ...space('wrapMargin', [8, 12, 0, 12]),
  ...space('wrapPadding', [0, 0, 0, 0]),
  wrapRadius: 8,
  wrapBgColor: 'rgba(255,255,255,0)',
  itemMargin: 8,
  boxRadius: 10,
  nameLineClamp: layout === 'colB' ? 2 : 1,
  labelShow: layout === 'colB',
  saleShow: layout === 'colB',
  buyButtonShow: layout === 'colB',
  buyButtonColor: '#ffffff',
  buyButtonBgColor: theme.primaryColor,
})

export const home: templateContext = {
  page: boxes([
    [
      'PageBase',
      {
        bgColor: '#f6f4f1',
        bgImage: '',
        topBgHeight: 100,
        topBgImage: '',
        pageScrollThreshold: 100,
        pageShare: { pageShareTitle: '', pageShareDesc: '', pageSharelinkPath: '' },
      },
    ],
  ]),
  title: boxes([
    [
      'PNavBarBox',
      {
        defaultConfig: {
          name: 'NTitleStyle1',
          id: 'home-title',
          config: {
            join: {},
            config: styled(
              'content_default',
              {
                navigationBarColor: 'black',
                menuLeft: [],
                menuRight: [],
                titleText: '拾光好物',
                backgroundColor: '#f6f4f1',
                titleImg: '',
                titleBgImg: '',
              },
              {
                wrapBox: { height: 44 },
                titleBox: { justifyContent: 'center', alignItems: 'center', padding: [0, 10, 0, 10] },
                titleText: { fontSize: 17, lineHeight: 22, fontWeight: 'bold', color: '#222222' },
              },
            ),
          },
        },
        scrollConfig: { name: '', id: '', config: null },
        pageScrollThreshold: 200,
      },
    ],
  ]),
  view: boxes([
    [
      'VSearchBox',
      styled(
        'content_default',
        { title: '搜索你想要的商品', type: 'shop' },
        {
          search: { background: '#ffffff', height: 36, borderRadius: [18, 18, 18, 18], padding: [0, 14, 0, 14] },
          icon: { fontSize: 15, color: '#999999' },
          title: { fontSize: 13, color: '#999999' },
        },
        { wrap: { padding: [4, 12, 8, 12] } },
      ),
    ],
    ['VSwiper', swiper(['autumn', 'fruit', 'beauty', 'digital', 'newcomer'])],
    ['VImageNav', groupNav],
    ['VTitleBox', heading('限时好价', '每天上新，卖完就没有')],
    ['VGoodsGroup', goodsGroup('rollH', ['草莓', '降噪耳机', '丝绒雾面口红', '抱抱小熊', '煎锅', '甜甜圈'])],
    ['VTitleBox', heading('猜你喜欢', '大家都在回购的日常好物')],
    [
      'VGoodsGroup',
      goodsGroup('colB', [
        '云感轻跑鞋',
        '托特',
        '双排扣风衣',
        '水蜜桃',
        '星空蓝',
        '龙井',
        '小天堂鸟',
        '身体乳',
        '帐篷',
        '曲奇',
      ]),
    ],
  ]),
  tabbar: boxes([['PageTabbarBase', { isOpen: true, isUseSystemDefault: true, tabbarTemplateId: '' }]]),
}
