import { labelled } from '@/libs/utils/labelled'
import { timeText } from '@/libs/utils/timeText'
import type { PrizeCampaign } from './campaign'

/** Customers win a prize once enough friends have helped them. */
export const invitePrize: PrizeCampaign = {
  name: 'invite-prize',
  title: '邀请有礼',
  type: 6,
  services: {
    item: 'getInvitePrizeItem',
    create: 'createInvitePrize',
    update: 'updateInvitePrize',
    members: 'mall-portal-api/api/store/activity/listInvitePrizeMember',
  },
  menu: { name: '邀请有礼', icon: 'invitation-reward', bgColor: '#FFF8F8' },
  createText: '创建邀请',
  prize: { services: ['getWriteOffInvitePrize', 'writeOffBoxInvitePrize'], idField: 'memberActivityId' },
  statistics: ({ activityNum, newUvCount, obtainPrizeNum }) => ({
    参与人数: activityNum,
    新客人数: newUvCount,
    得奖人数: obtainPrizeNum,
  }),
  isPeriodCopied: false,
  isPeriodTold: true,
  posters: { merchant: 9, customer: 10, cover: 11 },
  posterViews: ({ activityTitle, activityCover, prizeName, endTime }, isCustomer) => ({
    activityTitle: isCustomer ? prizeName : activityTitle,
    activityCover,
    endTime: ({ config: { beforeText = '', afterText = '' } }) =>
      beforeText + timeText(endTime, 'yyyy-MM-dd HH:mm') + afterText,
  }),
  shareTexts: ({ prizeName }) => [
    '快！助力抢奖品',
    '哎呀呀，这个好玩！叫上朋友，一起拿奖品吧~',
    '有礼品那肯定开心呀！活动超简单，邀请好友点一点，拿来吧你！',
    '恭喜你入选邀请有礼名额：让好友点一点，拿奖品！',
    labelled('邀请好友点一点，即可得', prizeName, '，见者有份，快来领！'),
  ],
}
