import { merchantPage } from '@/components/campaign/campaign'
import { campaigns } from '@/components/campaign/campaigns'
import type { AppPath } from '@/types/link'

export interface menuEntry {
  name: string
  /** File name of the tile's picture. */
  icon: string
  /** Without one the entry is yet to come. */
  path?: AppPath | 'scan'
  /** The entry is for roles up to this one: 0 founder, 1 boss, 2 employee. */
  staffType?: number
  /** Of the tile. */
  bgColor?: string
}

export interface storeMenu {
  /** Folder of the pictures. */
  icons: string
  groups: { name: string; list: menuEntry[] }[]
}

const recharge: menuEntry = {
  name: '会员储值',
  icon: 'store-value',
  path: '/store-market/recharge/home/index',
  bgColor: '#FFF8F8',
}

/** What brings customers, in the menu's own order. A campaign that it doesn't name comes last. */
function programmes(order: readonly string[], others: readonly menuEntry[]) {
  const placeOf = ({ name }: menuEntry) => (order.includes(name) ? order.indexOf(name) : order.length)
  const own = campaigns.map(({ name, menu }) => ({ icon: name, path: merchantPage(name, 'home'), ...menu }))
  return [...own, ...others].sort((one, other) => placeOf(one) - placeOf(other))
}

export const menuBase: storeMenu = {
  icons: 'menu2',
  groups: [
    {
      name: '营销活动',
      list: [
        ...programmes(['邀请有礼', '趣味盲盒', '会员储值', '消费红包', '消费次卡'], [recharge]).map(entry => ({
          ...entry,
          bgColor: undefined,
        })),
        { name: '限时秒杀', icon: 'flash-sale' },
        { name: '社群接龙', icon: 'group-solitaire' },
        { name: '社群拼团', icon: 'group-buy' },
        { name: '活动报名', icon: 'activity-enroll' },
      ],
    },
    {
      name: '门店管理',
      list: [
        { name: '客户', icon: 'customer', path: '/store-manage/member/home/index' },
        { name: '订单', icon: 'order', path: '/store-manage/order/home/index' },
        { name: '商品海报', icon: 'goods-poster', path: '/store-manage/goods-poster/edit/index' },
        { name: '收款码', icon: 'collection-pay', path: '/store-manage/collection-code/home/index' },
        { name: '扫一扫', icon: 'scan', path: 'scan' },
        { name: '资产', icon: 'assets', path: '/store-manage/assets/home/index', staffType: 1 },
        { name: '员工', icon: 'staff', path: '/store-manage/staff/home/index', staffType: 1 },
        { name: '商品', icon: 'goods-manage' },
        { name: '设置', icon: 'set-up', path: '/store-manage/set-up/home/index', staffType: 1 },
      ],
    },
  ],
}

export const menuSenior: storeMenu = {
  icons: 'menu-senior',
  groups: [
    {
      name: '营销活动',
      list: programmes(
        ['邀请有礼', '趣味盲盒', '消费股东', '会员储值', '消费次卡', '消费红包'],
        [
          {
            name: '消费股东',
            icon: 'stockholder',
            path: '/store-market/consumer-shareholder/home/index',
            bgColor: '#EFF7FF',
          },
          recharge,
        ],
      ),
    },
    {
      name: '门店管理',
      list: [
        { name: '扫一扫', icon: 'scan', path: 'scan', bgColor: '#FFF8F8' },
        {
          name: '收款码',
          icon: 'collection-pay',
          path: '/store-manage/collection-code/home/index',
          bgColor: '#F7F2FF',
        },
        { name: '商品海报', icon: 'goods-poster', path: '/store-manage/goods-poster/edit/index', bgColor: '#EFF7FF' },
        { name: '订单', icon: 'order', path: '/store-manage/order/home/index', bgColor: '#F7F2FF' },
        { name: '资产', icon: 'assets', path: '/store-manage/assets/home/index', staffType: 1, bgColor: '#FFF5F8' },
        { name: '员工管理', icon: 'staff', path: '/store-manage/staff/home/index', staffType: 1, bgColor: '#EDFFEE' },
        { name: '客户', icon: 'customer', path: '/store-manage/member/home/index', bgColor: '#FFF8F8' },
        { name: '设置', icon: 'set-up', path: '/store-manage/set-up/home/index', staffType: 1, bgColor: '#EFF7FF' },
      ],
    },
  ],
}
