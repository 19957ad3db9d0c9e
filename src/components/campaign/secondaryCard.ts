import SecondaryCardListItem from '@/components/card/SecondaryCardListItem.vue'
import { labelled } from '@/libs/utils/labelled'
import { isOn } from '@/libs/utils/values'
import type { storeActivity } from '@/types/campaign'
import type { posterOption } from '@/types/poster'
import type { Campaign } from './campaign'

/** What posters say of a card; its price stands between the words of their own. */
export const cardViews = (cardInfo: string | undefined, { activityCover, salePrice }: storeActivity): posterOption => ({
  cardInfo,
  cardBox: activityCover,
  salePrice: ({ config: { beforeText = '', afterText = '' } }) => labelled(beforeText, salePrice, afterText),
})

/** A card that pays several visits at once. */
export const secondaryCard: Campaign = {
  name: 'secondary-card',
  title: '次卡',
  type: 7,
  services: {
    item: 'getConsumeCardItem',
    create: 'createConsumeCard',
    update: 'updateConsumeCard',
    members: 'mall-portal-api/api/store/order/list',
  },
  menu: { name: '消费次卡', bgColor: '#FFF8F8' },
  createText: '创建次卡',
  orders: { W_STORE_CARD_ORDER: '次卡购买订单' },
  statistics: () => ({}),
  face: SecondaryCardListItem,
  posters: { merchant: 17, customer: 18, cover: 19 },
  posterViews: row =>
    cardViews(
      `${labelled('', row.activitySpecs, '次 ')}${isOn(row.isTransfer) ? '[转赠卡] ' : ''}${row.activityTitle ?? ''}`,
      row,
    ),
  shareTexts({ activityTitle = '次卡', activitySpecs, salePrice }) {
    const visits = labelled('', activitySpecs, '次')
    return [
      `喜欢${activityTitle}的小伙伴，让你开心一下！超优惠次卡今日开卖${labelled(`，${visits}仅需`, salePrice, '元')}`,
      `好消息~~~，${activityTitle}${visits}${labelled('', salePrice, '元')}买到手！，嗯~真香~~`,
    ]
  },
}
