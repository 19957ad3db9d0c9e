import type { templateContext } from '@/types/design'
import { boxes, styled } from './box'
import { goodsGroup, title } from './boxes'
import { dealIds, goodsIds, ground } from './home'

/** The goods that the home page shows a few of. */
export const deals: templateContext = {
  page: boxes([['PageBase', { bgColor: ground, pageScrollThreshold: 100 }]]),
  title: boxes([
    [
      'PNavBarBox',
      {
        defaultConfig: {
          name: 'NTitleSystem',
          id: 'deals-title',
          config: { join: {}, config: styled('content_default', { title: '限时好价' }, {}) },
        },
      },
    ],
  ]),
  view: boxes([
    title('每天上新', '卖完就没有'),
    goodsGroup([...dealIds, ...goodsIds(['水蜜桃', '羊毛混纺围巾', '充电宝', '曲奇'])], 'colB'),
  ]),
}
