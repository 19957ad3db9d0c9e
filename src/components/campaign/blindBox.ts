import { sumText, unknownSum } from '@/libs/utils/sumText'
import { textOf } from '@/libs/utils/values'
import type { blindBoxItem } from '@/types/campaign'
import type { PrizeCampaign } from './campaign'

/** Points, where the customer didn't take the goods. */
export const isPoints = ({ choiceType }: blindBoxItem) => Number(choiceType) === 1

/** What the customer took from a box. */
export const wonIn = (box: blindBoxItem) =>
  isPoints(box)
    ? { name: box.integralTypeName ?? '', count: box.integralAmount ?? unknownSum }
    : { name: box.prizeName ?? '', count: box.prizeNum ?? unknownSum }

/** Customers buy a set of boxes and open them with their friends. */
export const blindBox: PrizeCampaign = {
  name: 'blind-box',
  title: '盲盒',
  type: 9,
  services: {
    item: 'getBlindBox',
    create: 'createBlindBox',
    update: 'updateBlindBox',
    members: 'mall-portal-api/api/store/activity/listBlindBoxMember',
  },
  menu: { name: '趣味盲盒', bgColor: '#FFF5F8' },
  createText: '创建盲盒',
  orders: { W_STORE_BLIND_BOX_ORDER_CREATE: '盲盒活动发起订单', W_STORE_BLIND_BOX_ORDER_OPEN: '开启盲盒订单' },
  prize: { services: ['getWriteOffBlindBox', 'writeOffBlindBox'], idField: 'blindBoxId', hasQuantity: true },
  statistics: ({ orderAmount, orderCount, pvCount, newUvCount }) => ({
    订单金额: sumText(orderAmount, ''),
    订单数: orderCount,
    浏览量: pvCount,
    新客人数: newUvCount,
  }),
  card: ({ activityTitle, activityCover }) => ({ title: `盲盒 ${textOf(activityTitle)}`, picture: activityCover }),
  posters: { merchant: 6, customer: 7, cover: 8 },
  posterViews: ({ activityTitle, activityCover }) => ({ activityTitle, activityCover }),
  shareTexts: () => [
    '快！一起参与开盲盒',
    '哎呀呀，这个好玩！叫上朋友，一起开盲盒吧~',
    '有礼品那肯定开心呀！活动超简单，邀请好友开开开，拿来吧你！',
    '邀请好友开盲盒，盒盒都有礼品，见者有份，快来开！',
  ],
}
