/*
 * Lays out the home page and keeps the colours and goods that other pages share with it. The
 * catalogue is created once on loading; goods and groups are then looked up in it by name and
 * turned into ids and links. The titles, channels and tabs are built as constants at that time, so
 * their order here matters: each needs the ones above it. Only `home` runs per call, because it
 * adds the ways it is given to the fixed services.
 */
import type { templateContext } from '@/types/design'
import type { linkRecord } from '@/types/link'
import { createCatalogue } from '../catalogue'
import { groups as seeds } from '../catalogue/goods'
import { banner } from '../pictures/banner'
import { card } from '../pictures/card'
import { photo } from '../pictures/photo'
import { svg } from '../pictures/svg'
import { titleIcon } from '../pictures/tabIcon'
import type { Thing } from '../pictures/things'
import type { Way } from '../records'
import { rowAt } from '../rows'
import { boxes, link, styled } from './box'
import {
  type Box,
  contentFeed,
  cube,
  goodsGroup,
  imageLink,
  imageNav,
  imageNavBox,
  richText,
  rollingNews,
  search,
  swiper,
  title,
  waysOn,
} from './boxes'
import { theme } from './theme'

/**
 * Must stand above `dealIds`, `channels` and `tabs`, which look things up in it while the module
 * loads.
 */
const { groups, goods } = createCatalogue()

/**
 * Also the end of the fade in `light` and the background of the tabs, so that neither shows an
 * edge against the page.
 */
export const ground = '#f7f4f1'
/**
 * `light` holds this colour down to .33 × 300 = 99 and fades from there. The resting title has it
 * as background, so the two join without a seam.
 */
export const glow = '#fde3d8'
export const ink = '#2b2422'
export const pale = '#746b66'

/** The warm light that the page begins with. As far as the title reaches it has the title's colour. */
export const light = `data:image/svg+xml,${encodeURIComponent(
  svg(
    375,
    300,
    `<linearGradient id="light" x2="0" y2="1"><stop offset=".33" stop-color="${glow}"/><stop offset="1" stop-color="${ground}"/></linearGradient><path fill="url(#light)" d="M0 0h375v300H0z"/>`,
  ),
)}`

/**
 * Takes the first product whose name contains the text, and keeps the order of `names`. A text
 * without a match adds nothing, so the result can be shorter than the input. A short text depends
 * on the order of the catalogue: '草莓' fits a strawberry cake as well as the fruit, whichever comes
 * first.
 */
export const goodsIds = (names: string[]) =>
  names.flatMap(name => goods.find(({ productName }) => productName.includes(name))?.productId ?? [])

/**
 * The home page shows these in a row, and the deals page lists them first, before four more.
 */
export const dealIds = goodsIds(['草莓', '降噪耳机', '丝绒雾面口红', '抱抱小熊', '煎锅', '甜甜圈'])

/**
 * The name must equal the group's name exactly. Without a match the id is undefined, which JSON
 * leaves out, so the link still opens the list but with an empty query.
 */
const toGroup = (name: string) =>
  link('/packShop/goodsList/index', name, { groupsId: groups.find(group => group.name === name)?.id })
/**
 * The path is a keyword here, not the path of a page, yet it goes through `link` like the others.
 */
const toService = link('ONLINE_CUSTOMER', '在线客服')
const toSearch = link('/packShop/goodsSearch/index', '搜索')

/** Where the member is, the customer service and the search. */
const restingTitle = styled(
  'content_default',
  {
    backgroundColor: glow,
    navigationBarColor: 'black',
    menu: [{ img: titleIcon('service'), text: '客服', linkPath: toService }],
    searchText: '草莓、风衣、降噪耳机',
  },
  {
    addressBox: { fontSize: 15, fontWeight: 'bold', color: ink, padding: [0, 0, 0, 5] },
    menuText: { fontSize: 9, lineHeight: 11, color: ink },
    menuIcon: { height: 20 },
    searchBox: { background: '#ffffff', color: pale },
  },
)

/**
 * One side of a border as width, style and colour. The four sides follow the order of paddings, so
 * the third one in `wrapBox` is the line at the bottom.
 */
const none = [0, 'none', 'transparent']
/**
 * The title for the scrolled page: white instead of `glow`, with the name of the shop in the
 * middle. The search field of the resting title shrinks to an icon on the left that links to the
 * search page.
 */
const scrolledTitle = styled(
  'content_default',
  {
    backgroundColor: '#ffffff',
    navigationBarColor: 'black',
    titleText: '拾光好物',
    menuLeft: [{ img: titleIcon('search'), linkPath: toSearch }],
    menuRight: [{ img: titleIcon('service'), linkPath: toService }],
  },
  {
    wrapBox: { height: 44, border: [none, none, [0.5, 'solid', 'rgba(39,39,39,0.06)'], none] },
    titleText: { fontSize: 16, lineHeight: 22, fontWeight: 'bold', color: ink },
    btnLeftBox: { padding: [0, 0, 0, 4] },
    btnRightBox: { padding: [0, 4, 0, 0] },
    icon: { height: 22 },
  },
)

/** The first ten groups, each by the picture of its first sub-group. */
const channels = seeds.slice(0, 10).map(({ name, children }) => ({
  img: photo(rowAt(children, 0).thing, 'cream', 'plain'),
  title: name,
  linkPath: toGroup(name),
}))

/** What a member comes back for. */
const services: [thing: Thing, title: string, describe: string, path: linkRecord['path']][] = [
  ['ticket', '签到领券', '每天都有', '/packSource/microPage/index?id=benefits'],
  ['coin', '我的资产', '积分抵现', '/packAssets/assetsCenter/index'],
  ['gift', '邀请好友', '一起省钱', '/packAssets/mySharePoster/index'],
  ['shopping-bag', '更多买法', '拼团自提', '/packSource/microPage/index?id=ways'],
]

/**
 * The key is the title of a tab, the first text its subtitle, and the rest are names for
 * `goodsIds`. The tabs appear in the order written here. A name that fits no product drops out
 * without an error, so check the tab after renaming goods.
 */
const choices = {
  精选: ['大家都在买', '云感轻跑鞋', '水蜜桃', '双排扣风衣', '小天堂鸟', '抱抱小熊', '龙井'],
  鲜食: ['产地直发', '丹东红颜草莓', '夏黑葡萄', '猕猴桃', '曲奇', '全麦吐司', '草莓奶油蛋糕'],
  穿搭: ['换季上新', '羊毛混纺围巾', '托特', '中筒靴', '牛仔裤', '泡泡袖', '芭蕾单鞋'],
  家居: ['舒服过日子', '香薰蜡烛', '煎锅', '沙拉碗', '陶瓷茶壶', '实木餐椅', '鲜花束'],
  数码: ['随身带走', '复古蓝牙收音机', '充电宝', '无线键盘', '游戏手柄', '微单相机', '轻薄智能手机'],
}
/**
 * Each tab has a page of boxes inside it, and its title goes to `boxes` as the name of the list.
 * That gives ids such as `VGoodsGroup-精选0` and `VGoodsGroup-鲜食0`; without it the group in every
 * tab would be `VGoodsGroup-0`.
 */
const tabs: Box = [
  'VTabsBox',
  styled(
    'content_default',
    {
      headPosition: 'sticky',
      optionsData: {
        options: Object.entries(choices).map(([title, [subTitle, ...names]]) => ({
          title,
          subTitle,
          contentData: { view: boxes([goodsGroup(goodsIds(names), 'colB')], title) },
        })),
      },
    },
    {
      tabsItem: { fontSize: 15, lineHeight: 22, color: '#5f5753', padding: [8, 14, 10, 14] },
      tabsItemSelect: { fontWeight: 'bold', color: theme.primaryColor },
      sliderBlock: { width: 20, height: 3, background: theme.primaryColor, borderRadius: [2, 2, 2, 2] },
    },
    { wrap: { padding: [6, 0, 0, 0] }, box: { background: ground } },
  ),
]

/**
 * Ways meant for `home` follow the four services in the same box. It shows four on a page, so two
 * added ways make six entries, with two on a second page. The first swiper replaces the usual
 * height of 150 by 160 and the margin above of 10 by 4. The constants used here are shared between
 * calls, so a caller that wants to change the result needs a copy, as `designs` makes.
 */
export const home = (added: Way[]): templateContext => ({
  page: boxes([
    [
      'PageBase',
      {
        bgColor: ground,
        bgImage: '',
        topBgHeight: 300,
        topBgImage: light,
        pageScrollThreshold: 100,
        pageShare: { pageShareTitle: '', pageShareDesc: '', pageSharelinkPath: '' },
      },
    ],
  ]),
  title: boxes([
    [
      'PNavBarBox',
      {
        defaultConfig: { name: 'NTitleSoleStyle1', id: 'home-resting', config: { join: {}, config: restingTitle } },
        scrollConfig: { name: 'NTitleStyle1', id: 'home-scrolled', config: { join: {}, config: scrolledTitle } },
        pageScrollThreshold: 200,
      },
    ],
  ]),
  view: boxes([
    swiper([banner('outfit'), banner('fruit'), banner('beauty'), banner('digital')], {
      boxMarginTop: 4,
      height: 160,
    }),
    imageNav(channels),
    rollingNews('满 59 元全国包邮，生鲜冷链直达', '坏果包赔，签收后 24 小时内联系客服', '新会员注册即领 88 元礼包'),
    cube('l1r2', [
      { at: [0, 0, 0, 1], img: card('harvest'), url: toGroup('新鲜水果') },
      { at: [1, 0, 1, 0], img: card('sound'), url: toGroup('数码电器') },
      { at: [1, 1, 1, 1], img: card('home'), url: toGroup('家居生活') },
    ]),
    title('限时好价', '每天上新，卖完就没有', link('/packSource/microPage/index', '限时好价', { id: 'deals' })),
    goodsGroup(dealIds, 'rollH'),
    imageLink([
      {
        imgUrl: banner('newcomer'),
        pattern: 1,
        linkPath: link('/packSource/microPage/index', '新人礼包', { id: 'benefits' }),
        hotspotArr: [],
      },
    ]),
    imageNavBox([
      ...services.map(([thing, title, describe, path]) => ({
        img: photo(thing, 'cream', 'plain'),
        title,
        describe,
        linkPath: link(path, title),
      })),
      ...waysOn('home', added),
    ]),
    title('猜你喜欢', '大家都在回购的日常好物'),
    tabs,
    search('没逛够？搜搜想要的'),
    richText(
      '<p style="margin:0;text-align:center"><b>正品保证 · 七天无理由 · 坏果包赔</b><br>拾光好物买手团队，为你认真挑选每一件</p>',
    ),
    title('大家在晒', '买过的人怎么说'),
    contentFeed('VSeedGrassBottom'),
  ]),
  tabbar: boxes([['PageTabbarBase', { isOpen: true, isUseSystemDefault: true, tabbarTemplateId: '' }]]),
})
