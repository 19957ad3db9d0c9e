import type { tabbarBaseConfig } from '@/types/design'
import type { linkRecord } from '@/types/link'
import { type TabIcon, tabIcon } from '../pictures/tabIcon'
import { space } from './box'
import { theme } from './theme'

const item = (icon: TabIcon, text: string, path: linkRecord['path']) => ({
  iconPath: tabIcon(icon),
  selectedIconPath: tabIcon(icon, true),
  text,
  linkPath: JSON.stringify({ path, type: 'switchTab', name: text, query: {} }),
})

const none = [0, 0, 0, 0] as [number, number, number, number]

export const tabbar = {
  height: 50,
  iconSize: 24,
  iconDirection: 'top',
  backgroundColor: '#ffffff',
  borderTopColor: 'rgba(0,0,0,0.06)',
  borderTopWidth: 0.5,
  isShowType: 0,
  dividerColor: '#ffffff',
  dividerImg: '',
  dividerWidth: 0,
  dividerHeight: 0,
  textHeight: 16,
  ...space('boxPadding', none),
  ...space('itemMargin', none),
  ...space('textPadding', none),
  ...space('iconMargin', none),
  fontWeight: 'normal',
  fontColor: '#6b717b',
  bgColor: 'rgba(255,255,255,0)',
  fontSize: 10,
  selectedFontWeight: 'bold',
  selectedFontColor: theme.primaryColor,
  selectedBgColor: 'rgba(255,255,255,0)',
  selectedFontSize: 10,
  list: [
    item('home', '首页', '/pages/home/index'),
    item('classify', '分类', '/pages/classify/index'),
    item('cart', '购物车', '/pages/cart/index'),
    item('mine', '我的', '/pages/mine/index'),
  ],
} as tabbarBaseConfig
