import type { templateContext } from '@/types/design'
import { createCatalogue } from '../catalogue'
import { atStore } from '../catalogue/offer'
import { photo } from '../pictures/photo'
import type { Way } from '../records'
import { rowAt } from '../rows'
import { boxes, link, styled } from './box'
import { goodsGroup, imageNavBox, title, waysOn } from './boxes'
import { dealerGifts, sourcedGoods, teamGoods } from './goodsBoxes'

const { goods } = createCatalogue()

/** One that needs no list of its own. */
const fromAbroad = goods.filter(({ isCrossBorder }) => isCrossBorder).slice(0, 1)

/** Every way to buy that the mall has. */
export const ways = (added: Way[]): templateContext => ({
  page: boxes([['PageBase', { bgColor: '#f7f4f1', pageScrollThreshold: 100 }]]),
  title: boxes([
    [
      'PNavBarBox',
      {
        defaultConfig: {
          name: 'NTitleSystem',
          id: 'ways-title',
          config: { join: {}, config: styled('content_default', { title: '更多买法' }, {}) },
        },
      },
    ],
  ]),
  view: boxes([
    imageNavBox(
      [
        ...waysOn('buy', added),
        ...fromAbroad.map(({ productId: id, productName }) => ({
          img: photo('plane', 'cream', 'plain'),
          title: '海外直购',
          describe: productName.split(' ')[0],
          linkPath: link('/packGoodsDetail/shop/index', productName, { id }),
        })),
      ],
      { colNum: 5, rowNum: 3 },
    ),
    title('一起买更便宜', '拼团、幸运团、角色团'),
    teamGoods('VGoodsGroupBuying', 2, 'content_more'),
    teamGoods('VGoodsLucklyBuying', 1),
    teamGoods('VGoodsGroupBookingRole', 1),
    title('附近门店', '到店自提，新鲜带走'),
    sourcedGoods('VStoreGoodsGroup', { goods: [51, 52].map(place => atStore(rowAt(goods, place)).productId) }),
    title('经销商专享', '卖得多，赚得多'),
    sourcedGoods('VGoodsGroupDealerGoods', { goods: [rowAt(goods, 11).productId, rowAt(goods, 13).productId] }),
    title('经销商礼包', '整包带走，或自己搭配'),
    dealerGifts(3, 3),
    title('商城好物', '天天都有'),
    goodsGroup(
      goods.slice(0, 4).map(({ productId }) => productId),
      'colB',
    ),
  ]),
})
