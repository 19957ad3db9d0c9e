import type { templateContext } from '@/types/design'
import type { AppPath, linkRecord } from '@/types/link'
import { type CatalogueGoods, createCatalogue } from '../catalogue'
import type { Way } from '../records'
import { boxes, link, styled } from './box'
import { goodsGroup, imageNavBox, title, waysOn } from './boxes'
import { dealerGifts, sourcedGoods, teamGoods } from './goodsBoxes'

const { goods } = createCatalogue()

const entry = (
  page: string,
  name: string,
  describe: string,
  { productId: id, albumUrl: img }: CatalogueGoods,
  own?: object,
) => {
  const path = `/packGoodsDetail/${page}/index` as AppPath as linkRecord['path']
  return { img, title: name, describe, linkPath: link(path, name, { id, ...own }) }
}

const first = (fits: (one: CatalogueGoods) => unknown) => goods.find(fits) ?? goods[0]

/** Goods of the programmes that have no box of their own, one of each. */
const entries = [
  entry('groupBuyingLevel', '社群团购', '团长带你买', goods[21]),
  entry('discountArea', '折扣专区', '限时折扣', goods[23]),
  entry('periodization', '分期购', '先用后付', goods[25]),
  entry('doctor-store', '医师推荐', '放心选', goods[27], { doctorId: 1 }),
  entry('free-giving-exchange', '免费送', '赠送券兑换', goods[29]),
  entry('rose-conversion-vip', '会员专区', '会员专享', goods[31]),
  entry('rose-conversion-for', '批发专区', '量大更省', goods[33]),
  entry('rose-conversion-exchange', '玫瑰兑换', '好物换购', goods[35]),
  entry('discount-reward-appoint', '指定优惠', '买就有奖', goods[37]),
  entry('discount-reward-power', '权限购', '凭权限购买', goods[39]),
  entry(
    'shop',
    '海外直购',
    '实名购买',
    first(({ isCrossBorder }) => isCrossBorder),
  ),
  entry(
    'shop',
    '产地直供',
    '供应商发货',
    first(({ isSupplier }) => isSupplier),
  ),
]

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
    imageNavBox([...entries, ...waysOn('buy', added)], { colNum: 5, rowNum: 2 }),
    title('一起买更便宜', '拼团、幸运团、角色团'),
    teamGoods('VGoodsGroupBuying', 2, 'content_more'),
    teamGoods('VGoodsLucklyBuying', 1),
    teamGoods('VGoodsGroupBookingRole', 1),
    title('附近门店', '到店自提，新鲜带走'),
    sourcedGoods('VStoreGoodsGroup', { goods: [goods[51].productId, goods[52].productId] }),
    title('经销商专享', '卖得多，赚得多'),
    sourcedGoods('VGoodsGroupDealerGoods', { goods: [goods[11].productId, goods[13].productId] }),
    title('经销商礼包', '整包带走，或自己搭配'),
    dealerGifts(3, 3),
    title('商城好物', '天天都有'),
    goodsGroup(
      goods.slice(0, 4).map(({ productId }) => productId),
      'colB',
    ),
  ]),
})
