import type { templateContext } from '@/types/design'
import { createCatalogue } from '../catalogue'
import { atStore } from '../catalogue/offer'
import { banner } from '../pictures/banner'
import { photo } from '../pictures/photo'
import { boxes, link } from './box'
import {
  coupons,
  cube,
  goodsGroup,
  imageLink,
  imageNav,
  imageNavBox,
  location,
  richText,
  rollingNews,
  search,
  swiper,
  title,
} from './boxes'
import { dealerGifts, quizProgress, sourcedGoods, storeList, supplierList, teamGoods } from './goodsBoxes'

const { groups, goods } = createCatalogue()
const list = link('/packShop/goodsList/index', '全部商品')
const ids = goods.map(({ productId }) => productId)
const entries = groups.map(({ name, children = [] }) => ({
  img: children[0]?.icon ?? '',
  title: name,
  describe: `${children.length} 个分类`,
  linkPath: list,
}))

/** Every box and its layouts, one below the other. */
export const showcase: templateContext = {
  page: boxes([['PageBase', { bgColor: '#f6f4f1', pageScrollThreshold: 100 }]]),
  view: boxes([
    search('搜索你想要的商品'),
    swiper([banner('outfit'), banner('fruit'), banner('beauty')]),
    rollingNews('满 99 元包邮', '新会员首单立减 20 元', '生鲜坏果包赔'),
    rollingNews('节假日照常发货，部分地区可能延迟一到两天，请以物流信息为准'),
    imageNav(entries, { rowNum: 1 }),
    imageNavBox(entries),
    cube('l1r2', [
      { at: [0, 0, 0, 1], img: photo('peach', 'peach', 'near'), url: list },
      { at: [1, 0, 1, 0], img: photo('headphones', 'sky'), url: list },
      { at: [1, 1, 1, 1], img: photo('plant', 'mint'), url: list },
    ]),
    imageLink([
      { imgUrl: banner('digital'), pattern: 1, linkPath: list },
      {
        imgUrl: banner('newcomer'),
        pattern: 2,
        hotspotArr: [
          { dragResizeVal: { width: 175, height: 150, left: 0, top: 0 }, linkPath: list },
          {
            dragResizeVal: { width: 176, height: 150, left: 175, top: 0 },
            linkPath: link('/pages/mine/index', '我的'),
          },
        ],
      },
    ]),
    title('左右滑动', '一行放下许多'),
    goodsGroup(ids.slice(0, 8), 'rollH'),
    title('列表', '图片在左', list),
    goodsGroup(ids.slice(8, 11), 'list'),
    title('一大两小', '每三件一组', list),
    goodsGroup(ids.slice(11, 16), 'b1s2'),
    title('三列', '小图快看', list),
    goodsGroup(ids.slice(16, 22), 'colC'),
    title('双列', '最常用', list),
    goodsGroup(ids.slice(22, 40), 'colB'),
    title('找到你', '位置、门店与供应商'),
    location(),
    storeList(2),
    supplierList(3),
    title('一起买', '人多更便宜'),
    teamGoods('VGoodsGroupBuying', 2, 'content_more'),
    teamGoods('VGoodsGroupBuying', 1),
    teamGoods('VGoodsLucklyBuying', 1),
    teamGoods('VGoodsGroupBookingRole', 2),
    title('领券答题', '攒一点优惠'),
    coupons([2, 1, 3, 4, 5], 'content_more'),
    quizProgress(),
    title('经销专享', '礼包与好货'),
    dealerGifts(3, 3),
    sourcedGoods('VGoodsGroupDealerGoods', { goods: [ids[12] ?? 0, ids[10] ?? 0] }),
    sourcedGoods('VStoreGoodsGroup', { goods: goods.slice(51, 52).map(one => atStore(one).productId) }),
    title('往下还有', '滑到底继续加载'),
    sourcedGoods('VGoodsGroupBox', { label: [2], goodsNum: 25 }),
    richText('<p style="text-align:center;color:#6b6b6b">以上图片仅供参考，请以实物为准</p>'),
  ]),
}
