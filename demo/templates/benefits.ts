import type { templateContext } from '@/types/design'
import { banner } from '../pictures/banner'
import { boxes, styled } from './box'
import { coupons, richText, signIn, swiper, title } from './boxes'

/** What members get for looking in every day. */
export const benefits: templateContext = {
  page: boxes([
    [
      'PageBase',
      {
        bgColor: '#f7f4f1',
        pageScrollThreshold: 100,
        pageShare: { pageShareTitle: '签到领券', pageShareDesc: '每天来看看，天天有优惠', pageSharelinkPath: '' },
      },
    ],
  ]),
  title: boxes([
    [
      'PNavBarBox',
      {
        defaultConfig: {
          name: 'NTitleSystem',
          id: 'benefits-title',
          config: { join: {}, config: styled('content_default', { title: '签到领券' }, {}) },
        },
      },
    ],
  ]),
  view: boxes([
    swiper([banner('newcomer')]),
    signIn('每日签到'),
    title('先领券，再下单', '结算时选用，立减到手'),
    coupons([2, 1, 3, 5]),
    richText('<p style="margin:0;text-align:center;color:#746b66">优惠券在“我的”页面查看，过期不补</p>'),
  ]),
}
