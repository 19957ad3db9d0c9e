import type { templateContext } from '@/types/design'
import type { linkRecord } from '@/types/link'
import { photo } from '../pictures/photo'
import { titleIcon } from '../pictures/tabIcon'
import type { Thing } from '../pictures/things'
import type { Way } from '../records'
import { boxes, link, styled } from './box'
import { type Box, goodsGroup, title, waysOn } from './boxes'
import { glow, goodsIds, ground, ink, light, pale } from './home'
import { theme } from './theme'

const white = '#ffffff'
const card = { wrap: { padding: [10, 12, 0, 12] }, box: { background: white, borderRadius: [12, 12, 12, 12] } }
const icon = (thing: Thing) => photo(thing, 'cream', 'plain')

const bar = styled(
  'content_default',
  {
    backgroundColor: glow,
    navigationBarColor: 'black',
    titleText: '我的',
    menuLeft: [],
    menuRight: [{ img: titleIcon('service'), linkPath: link('ONLINE_CUSTOMER', '在线客服') }],
  },
  {
    wrapBox: { height: 44 },
    titleText: { fontSize: 16, lineHeight: 22, fontWeight: 'bold', color: ink },
    btnRightBox: { padding: [0, 4, 0, 0] },
    icon: { height: 22 },
  },
)

const user: Box = [
  'VMineUserInfoBox',
  styled(
    'content_default',
    { id: 'ID ' },
    {
      avatar: { width: 60, height: 60, borderRadius: [30, 30, 30, 30] },
      info: { height: 60, margin: [0, 0, 0, 12] },
      nickName: { fontSize: 18, lineHeight: 24, fontWeight: 'bold', color: ink },
      memberLevelName: {
        fontSize: 10,
        lineHeight: 16,
        margin: [1, 0, 3, 0],
        padding: [0, 7, 0, 7],
        borderRadius: [8, 8, 8, 8],
        background: '#3b2a1e',
        color: '#f6d9a8',
      },
      id: { fontSize: 12, lineHeight: 16, color: pale },
      sharePoster: { fontSize: 24, color: ink },
    },
    { wrap: { padding: [10, 18, 8, 18] } },
  ),
]

/** Named one by one, so that the row is full for a visitor too. */
const possessions = [
  { baseName: '收藏', type: 'collect' },
  { baseName: '余额', type: 'balance', hasPoint: true },
  { baseName: '优惠券', type: 'coupon' },
  { baseName: '积分', type: 'asset', id: 1 },
  { baseName: '购物金', type: 'asset', id: 2 },
]
const assets: Box = [
  'VMineUserAssetsBox',
  styled(
    'content_default',
    { rowNum: 5, list: possessions.map(item => ({ newName: '', isShow: true, hasPoint: false, ...item })) },
    {
      item: { padding: [14, 2, 14, 2] },
      num: { fontSize: 18, color: ink },
      text: { fontSize: 11, color: pale, margin: [4, 0, 0, 0] },
    },
    card,
  ),
]

const menuLook = {
  head: { padding: [14, 14, 4, 14] },
  title: { fontSize: 15, fontWeight: 'bold', color: ink },
  moreText: { fontSize: 12, color: pale },
  moreIcon: { fontSize: 11, color: pale },
  body: { padding: [10, 4, 6, 4] },
  menusItem: { padding: [0, 2, 12, 2] },
  menusIcon: { width: 36, height: 36 },
  menusTitle: { fontSize: 12, color: '#4d4440', margin: [6, 0, 0, 0] },
  count: { background: theme.primaryColor, color: white },
}

const order = (title: string, thing: Thing, status?: number, type = 'shop') => ({
  isShow: true,
  title,
  image: icon(thing),
  linkPath:
    status === undefined
      ? link('/packOrder/mergeRightsLog/index', title, { type })
      : link('/packOrder/mergeList/index', title, { status, type }),
})

const orders: Box = [
  'VMineMenuOrderShopBox',
  styled(
    'content_default',
    {
      title: '我的订单',
      moreText: '查看全部',
      moreIcon: 'icon-arrowright',
      rowNum: 5,
      menus: [
        order('待付款', 'purse', 1),
        order('待发货', 'parcel', 2),
        order('待收货', 'truck', 3),
        order('待评价', 'speech', 4),
        order('退款/售后', 'receipt'),
      ],
    },
    menuLook,
    card,
  ),
]

/** Orders of other programmes, whose lists count their states in their own way. */
const programmes: Record<string, { id: string; states: [title: string, thing: Thing][] }> = {
  门店订单: {
    id: 'store',
    states: [
      ['待付款', 'purse'],
      ['待发货', 'parcel'],
      ['待收货', 'truck'],
      ['待评价', 'speech'],
    ],
  },
  拼团订单: {
    id: 'groupBooking',
    states: [
      ['待支付', 'purse'],
      ['拼团中', 'balloon'],
      ['待发货', 'parcel'],
      ['待收货', 'truck'],
    ],
  },
}

const otherOrders: Box = [
  'VMineOrderTabsBox',
  styled(
    'content_default',
    {
      rowNum: 4,
      optionsData: {
        options: Object.entries(programmes).map(([title, { id, states }]) => ({
          id,
          title,
          subTitle: '',
          list: states.map(([state, thing], index) => order(state, thing, index + 1, id)),
        })),
      },
    },
    {
      ...menuLook,
      tabsHead: { padding: [4, 8, 0, 8] },
      tabsItem: { height: 40, padding: [0, 12, 0, 12], fontSize: 14, color: pale },
      tabsItemSelect: { color: ink, fontWeight: 'bold' },
      sliderBlock: { width: 20, height: 3, borderRadius: [2, 2, 2, 2], background: theme.primaryColor },
      tabsContent: { padding: [12, 0, 4, 0] },
    },
    card,
  ),
]

const services: [title: string, thing: Thing, path: linkRecord['path']][] = [
  ['优惠券', 'ticket', '/packAssets/couponLog/index'],
  ['资产中心', 'coin', '/packAssets/assetsCenter/index'],
  ['邀请好友', 'gift', '/packAssets/mySharePoster/index'],
  ['我的收藏', 'star', '/packAssets/collectLog/index'],
  ['收货地址', 'pin', '/packSub/addressList/index'],
  ['我的收益', 'diamond', '/packIncome/home/index'],
  ['修改密码', 'lock', '/packSub/updatePwd/index'],
  ['个人设置', 'gear', '/packSub/personalInformation/index'],
]

const cells = (title: string, menus: { title: string; image: string; linkPath: string }[]): Box => [
  'VMineMenuCellBox',
  styled('content_default', { title, rowNum: 4, menus }, menuLook, card),
]
const added = (title: string, ways: { title: string; img: string; linkPath: string }[]) =>
  cells(
    title,
    ways.map(({ img: image, ...way }) => ({ ...way, image })),
  )

export const mine = (ways: Way[]): templateContext => ({
  page: boxes([
    ['PageBase', { bgColor: ground, topBgImage: light, topBgHeight: 250, pageScrollThreshold: 100, pageShare: {} }],
  ]),
  title: boxes([
    [
      'PNavBarBox',
      {
        defaultConfig: { name: 'NTitleStyle1', id: 'mine-title', config: { join: {}, config: bar } },
        scrollConfig: { name: '', config: null },
      },
    ],
  ]),
  view: boxes([
    user,
    assets,
    orders,
    otherOrders,
    cells(
      '我的服务',
      services.map(([title, thing, path]) => ({ title, image: icon(thing), linkPath: link(path, title) })),
    ),
    added('更多服务', waysOn('mine', ways)),
    // Gold members and above.
    [...added('经营管理', waysOn('work', ways)), { memberLevelShow: [2, 3] }],
    title('为你推荐', '和你口味相近的人也在买'),
    goodsGroup(goodsIds(['草莓', '蓝牙', '雾面口红', '小熊', '托特', '龙井']), 'colB'),
  ]),
  tabbar: boxes([['PageTabbarBase', { isOpen: true, isUseSystemDefault: true, tabbarTemplateId: '' }]]),
})
