/*
 * Builds the default layout of the mine page as plain data: lists of component records for the
 * page base, title bar, body and tab bar. mineTemplate puts them together when called, with record
 * for the envelope around a component's settings, box for content with its styles, and orders and
 * service for the menu entries. Links travel as JSON text inside those entries, and their pictures
 * are looked up in a map made when the module loads.
 */
import { boxConfig as box, hairline, noLine as none, white } from '@/components/design/builtIn'
import type { designComponentRecord, templateContext } from '@/types/design'
import type { AppPath } from '@/types/link'

type Values = Record<string, unknown>

/**
 * Vite expands the glob at build time, and eager makes it a ready map from file path to URL, with
 * nothing left to load later. The pattern has to be a literal, so the name of a picture can't be
 * put in here.
 */
const pictures = import.meta.glob<string>('@/static/mine/*.svg', { eager: true, query: '?url', import: 'default' })
/**
 * The keys of the map are paths from the project root and not the alias of the pattern, which is
 * why /src is written out. A name without a file gives undefined.
 */
const picture = (name: string) => pictures[`/src/static/mine/${name}.svg`]

/**
 * Wraps a component's settings in what a record carries: an id, a join and the conditions for
 * showing it. The number becomes the last digit of the id, so it has to differ between records and
 * stay a single digit for the id to keep its length. The id ending in 10 is taken by the title's
 * defaultConfig.
 */
function record(
  number: number,
  name: string,
  config: Values,
  { join = null, ...flags }: { join?: Values | null; isCustom?: boolean } = {},
): designComponentRecord {
  return {
    id: `6f1b1c1e-0000-4000-8000-00000000000${number}`,
    name,
    config,
    join: join ?? undefined,
    modeConfig: { isShow: true, memberLevelShow: [], channelShow: [], ...flags },
  }
}

/** A white card with soft corners below the one before. */
const card = { wrap: { padding: [10, 12, 0, 12] }, box: { background: white, borderRadius: [10, 10, 10, 10] } }

/**
 * Shared by the order menu, which adds the style of its count, and the function menu, which hides
 * the link to more. Both spread it, and a spread is shallow: overriding moreText replaces its font
 * size and colour too.
 */
const menuStyles = {
  head: { padding: [14, 14, 10, 14] },
  title: { fontSize: 14, color: '#222222', fontWeight: 'bold' },
  moreText: { fontSize: 12, color: '#707070' },
  moreIcon: { fontSize: 16, color: '#707070' },
  body: { padding: [12, 0, 6, 0], border: [hairline, none, none, none] },
  menusItem: { padding: [0, 4, 12, 4] },
  menusIcon: { width: 30, height: 30 },
  menusTitle: { fontSize: 12, color: '#333333', margin: [8, 0, 0, 0] },
  menusDesc: { isShow: false },
}

/**
 * Builds an entry of the order menu. Without a status it leads to the rights log and carries
 * orderType -1; with one it leads to the order list, with that status in the query. Status 0 is a
 * real value, used for 全部, so the test is against undefined and not for truth.
 */
const orders = (title: string, icon: string, status?: number, isShow = true) => {
  const path: AppPath = status === undefined ? '/packOrder/mergeRightsLog/index' : '/packOrder/mergeList/index'
  const query = status === undefined ? { type: 'shop' } : { status, type: 'shop' }
  const linkPath = JSON.stringify({ type: 'navigate', path, name: title, query })
  return { isShow, title, desc: '', orderType: status ?? -1, image: picture(`icon_shop_order_${icon}`), linkPath }
}

/**
 * The name in the link gets a prefix while the title stays bare: 收藏 is linked as 个人信息-收藏.
 */
const service = (title: string, icon: string, path: AppPath) => ({
  title,
  desc: '',
  image: picture(icon),
  linkPath: JSON.stringify({ path, type: 'navigate', name: `个人信息-${title}`, query: {} }),
})

/**
 * Settings of the title bar, nested deeper than those of the other records: defaultConfig has an
 * id and a name of its own, and the result of box sits in the config within its config.
 * scrollConfig names no component and has no settings.
 */
const title = {
  defaultConfig: {
    id: '6f1b1c1e-0000-4000-8000-000000000010',
    name: 'NTitleStyle1',
    config: {
      join: null,
      config: box(
        {
          titleText: '个人中心',
          navigationBarColor: 'black',
          backgroundColor: white,
          menuLeft: [],
          menuRight: [],
          titleImg: '',
          titleBgImg: '',
        },
        {
          wrapBox: { height: 44, border: [none, none, hairline, none] },
          titleBox: { padding: [0, 10, 0, 10], justifyContent: 'center', alignItems: 'center' },
          titleText: { fontSize: 16, lineHeight: 20, color: '#222222', fontWeight: 'bold' },
          titleImg: { width: 200, height: 30 },
          icon: { height: 18 },
          btnText: { fontSize: 10 },
        },
        {},
      ),
    },
  },
  scrollConfig: { name: '', config: null },
  pageScrollThreshold: 200,
}

/** The mine page of a tenant who has laid out none. A fresh one each time, since pages write into theirs. */
export const mineTemplate = (): templateContext => ({
  page: [
    record(
      1,
      'PageBase',
      {
        bgColor: 'rgba(250, 250, 250, 1)',
        bgImage: '',
        topBgImage: '',
        topBgHeight: 300,
        pageScrollThreshold: 100,
        pageShare: {
          pageSharelinkPath: '',
          pageShareTitle: '',
          pageShareDesc: '',
          pageShareWxwebImage: '',
          pageShareWxappImage: '',
        },
      },
      { isCustom: true },
    ),
  ],
  title: [record(2, 'PNavBarBox', title)],
  header: [],
  footer: [],
  view: [
    record(
      3,
      'VMineUserInfoBox',
      box(
        { id: 'ID' },
        {
          avatar: {
            width: 50,
            height: 50,
            borderRadius: [750, 750, 750, 750],
            border: Array(4).fill([1, 'solid', '#f0f0f0']),
          },
          info: { height: 50, margin: [0, 0, 0, 10] },
          nickName: { fontSize: 18, lineHeight: 22, color: '#222222', fontWeight: 'bold' },
          memberLevelName: {
            fontSize: 10,
            lineHeight: 14,
            padding: [0, 6, 0, 6],
            borderRadius: [8, 8, 8, 8],
            background: '#fdf0dc',
            color: '#9a6b1f',
          },
          id: { fontSize: 12, lineHeight: 14, color: '#707070' },
          sharePoster: { fontSize: 30, color: '#333333' },
        },
        { wrap: {}, box: { background: white, padding: [18, 16, 18, 16] } },
      ),
    ),
    record(
      4,
      'VMineUserAssetsBox',
      box(
        { rowNum: 3, list: [] },
        {
          item: { padding: [12, 4, 12, 4] },
          num: { fontSize: 24, color: '#222222' },
          text: { fontSize: 12, color: '#707070', margin: [5, 0, 0, 0] },
        },
        card,
      ),
    ),
    record(
      5,
      'VMineMenuOrderShopBox',
      box(
        {
          title: '我的订单',
          moreText: '查看全部',
          moreIcon: 'icon-arrowright',
          rowNum: 5,
          menus: [
            orders('全部', 'send', 0, false),
            orders('待付款', 'pay', 1),
            orders('待发货', 'send', 2),
            orders('待收货', 'task', 3),
            orders('待评价', 'talk', 4),
            orders('退款/售后', 'serve'),
            orders('已完成', 'send', 5, false),
          ],
        },
        { ...menuStyles, count: { background: 'rgba(242, 52, 86, 1)', color: white } },
        card,
      ),
    ),
    record(
      6,
      'VMineMenuCellBox',
      box(
        {
          title: '我的功能',
          moreText: '查看更多',
          moreIcon: 'icon-arrowright',
          rowNum: 4,
          menus: [
            service('资产中心', 'assets', '/packAssets/assetsCenter/index'),
            service('推广海报', 'poster', '/packAssets/mySharePoster/index'),
            service('我的余额', 'balance', '/packAssets/balance/index'),
            service('我的客户', 'clients', '/packAssets/clientPage/index'),
            service('收货地址', 'address', '/packSub/addressList/index'),
            service('绑定手机', 'mobile', '/packSub/bindMobile/index'),
            service('修改密码', 'password', '/packSub/updatePwd/index'),
            service('收藏', 'collect', '/packAssets/collectLog/index'),
            service('优惠券', 'coupon', '/packAssets/couponLog/index'),
            service('个人设置', 'settings', '/packSub/personalInformation/index'),
          ],
        },
        { ...menuStyles, moreText: { isShow: false }, moreIcon: { isShow: false } },
        card,
      ),
    ),
  ],
  tabbar: [record(7, 'PageTabbarBase', { isUseSystemDefault: true, isOpen: true, tabbarTemplateId: '' })],
})
