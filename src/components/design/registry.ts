import { type Component, shallowReactive, toRaw } from 'vue'
import { pictureAddress } from '@/components/tools/t-image-box/address'
import { optionalChain } from '@/libs/utils'
import { fetchScript, fetchScriptLater } from '@/runtime/scripts'
import type { templateContext } from '@/types/design'
import { orderMenus } from './mine/orderMenus'

/** Content that only its own page draws. */
export type OwnBoxes = 'mine' | 'form' | 'goods'

/**
 * What a box is given beside its record: "page" boxes the page's scroll record, "content" boxes their run-time data,
 * "feed" boxes both. "title" boxes are no records of a template: a title bar names them.
 */
export type BoxGroup = 'page' | 'content' | 'feed' | 'title' | OwnBoxes

interface Box {
  group: BoxGroup
  load(): Promise<{ default: Component }>
  /** The large picture that the box begins with. */
  firstPicture?(config: Record<string, unknown>): unknown
}

const box = (group: BoxGroup, load: Box['load'], firstPicture?: Box['firstPicture']): Box => ({
  group,
  load,
  firstPicture,
})

/** One box serves the order menus of all sales programmes. */
const orderMenu = box('mine', () => import('./v-mine-menu-order-box/index.vue'))

const textField = box('form', () => import('./custom-form/TextField.vue'))
const pickerField = box('form', () => import('./custom-form/PickerField.vue'))
const optionsField = box('form', () => import('./custom-form/OptionsField.vue'))
const goodsBox = box('content', () => import('./v-goods-group-box/index.vue'))
const teamBox = box('content', () => import('./v-goods-team-box/index.vue'))
const cellSwiper = box('content', () => import('./goods-detail/SwiperBox.vue'))
const teamPriceBox = box('goods', () => import('./goods-detail/TeamPriceBox.vue'))

/**
 * The boxes that a template may name, each fetched when a template first needs it. A new one is a folder and a line here.
 */
const boxes: Record<string, Box | undefined> = {
  PageBase: box('page', () => import('./page-base/index.vue')),
  PNavBarBox: box('page', () => import('./p-nav-bar-box/index.vue')),
  PNavBarGoodsBox: box('page', () => import('./p-nav-bar-box/index.vue')),
  PageTabbarBase: box('page', () => import('./page-tabbar-base/index.vue')),
  NTitleBase: box('title', () => import('./n-title-base/index.vue')),
  NTitleStyle1: box('title', () => import('./n-title-style1/index.vue')),
  NTitleSoleStyle1: box('title', () => import('./n-title-sole-style1/index.vue')),
  NTitleSystem: box('title', () => import('./n-title-system/index.vue')),
  NTitleSystemGoods: box('title', () => import('./n-title-system/index.vue')),
  VHtmlParseBox: box('content', () => import('./v-html-parse-box/index.vue')),
  VGoodsGroup: box('content', () => import('./v-goods-group/index.vue')),
  VSearchBox: box('content', () => import('./v-search-box/index.vue')),
  VTitleBox: box('content', () => import('./v-title-box/index.vue')),
  VSwiper: box(
    'content',
    () => import('./v-swiper/index.vue'),
    config => optionalChain(config, 'list.0.img'),
  ),
  VImageNav: box('content', () => import('./v-image-nav/index.vue')),
  VImageLinkBox: box('content', () => import('./v-image-link-box/index.vue')),
  VCubeBox: box('content', () => import('./v-cube-box/index.vue')),
  VImageNavBox: box('content', () => import('./v-image-nav-box/index.vue')),
  VRollingNews: box('content', () => import('./v-rolling-news/index.vue')),
  VMineUserInfoBox: box('mine', () => import('./v-mine-user-info-box/index.vue')),
  VMineUserAssetsBox: box('mine', () => import('./v-mine-user-assets-box/index.vue')),
  VMineMenuCellBox: box('mine', () => import('./v-mine-menu-cell-box/index.vue')),
  VMineOrderTabsBox: box('mine', () => import('./v-mine-order-tabs-box/index.vue')),
  ...Object.fromEntries(Object.keys(orderMenus).map(name => [name, orderMenu])),
  VCustomFormInput: textField,
  VCustomFormTextarea: box('form', () => import('./custom-form/TextareaField.vue')),
  VCustomFormIdentity: textField,
  VCustomFormTel: textField,
  VCustomFormDropdown: pickerField,
  VCustomFormCitySelector: box('form', () => import('./custom-form/AreaField.vue')),
  VCustomFormPictureUpload: box('form', () => import('./custom-form/PictureField.vue')),
  VCustomFormDateSelector: pickerField,
  VCustomFormTimeSelector: pickerField,
  VCustomFormCheckbox: optionsField,
  VCustomFormRadio: optionsField,
  VCustomFormAgree: box('form', () => import('./custom-form/AgreeField.vue')),
  VCustomFormSubmit: box('form', () => import('./custom-form/SubmitButton.vue')),
  VTabsBox: box('content', () => import('./v-tabs-box/index.vue')),
  VSignIn: box('content', () => import('./v-sign-in/index.vue')),
  VCouponBox: box('content', () => import('./v-coupon-box/index.vue')),
  VLocation: box('content', () => import('./v-location/index.vue')),
  VAnswerRewardInfo: box('content', () => import('./v-answer-reward-info/index.vue')),
  VSeedGrassBottom: box('content', () => import('./v-seed-grass-bottom/index.vue')),
  VShortVideoBottom: box('content', () => import('./v-short-video-bottom/index.vue')),
  VGoodsGroupBox: goodsBox,
  VStoreGoodsGroup: goodsBox,
  VGoodsGroupDealerGoods: goodsBox,
  VGoodsGroupBuying: teamBox,
  VGoodsLucklyBuying: teamBox,
  VGoodsGroupBookingRole: teamBox,
  VGoodsGroupDealerGift: box('content', () => import('./v-goods-group-dealer-gift/index.vue')),
  VStoreList: box('content', () => import('./v-store-list/index.vue')),
  VSupplierList: box('content', () => import('./v-supplier-list/index.vue')),
  VSwiperBox: cellSwiper,
  VGoodsDetailSwiperBox: cellSwiper,
  VGoodsdetailPriceBoxGroupBuying: teamPriceBox,
  VGoodsdetailPriceBoxLucklyBuying: teamPriceBox,
  VGoodsDetailPriceBox: box('goods', () => import('./goods-detail/PriceBox.vue')),
  VGoodsDetailInfoBox: box('goods', () => import('./goods-detail/InfoBox.vue')),
  VGoodsDetailSpecBox: box('goods', () => import('./goods-detail/SpecBox.vue')),
  VGoodsDetailParamsBox: box('goods', () => import('./goods-detail/ParamsBox.vue')),
  VGoodsDetailJoinGroupList: box('goods', () => import('./goods-detail/JoinBox.vue')),
  VGoodsDetailStoreInfo: box('goods', () => import('./goods-detail/StoreBox.vue')),
  VGoodsDetailSupplierInfo: box('goods', () => import('./goods-detail/SupplierBox.vue')),
  VGoodsDetailCommentBox: box('goods', () => import('./goods-detail/CommentBox.vue')),
  VGoodsDetailHtml: box('goods', () => import('./goods-detail/HtmlBox.vue')),
  VGoodsDetailFooterButtonBox: box('goods', () => import('./goods-detail/FooterBox.vue')),
}

const drawn = shallowReactive(new Map<string, Component>())

/** A template is outside data: only our own names count. */
const find = (name: string) => (Object.hasOwn(boxes, name) ? boxes[name] : undefined)

export const groupOf = (name: string) => find(name)?.group
export const drawnBox = (name: string) => drawn.get(name)

/** Boxes that pages go on without until the network is back. */
const missing = new Set<string>()

export async function fetchBox(name: string) {
  const found = find(name)
  if (!found || drawn.has(name)) return
  const take = (code: { default: Component }) => drawn.set(name, code.default)
  try {
    take(await fetchScript(found.load))
  } catch (error) {
    console.error(`design box ${name}`, error)
    if (!missing.has(name)) fetchScriptLater(found.load).then(take)
    missing.add(name)
  }
}

/** How many records of an area the first screen may show. */
export const firstSight = 4

/**
 * Fetches the code of the boxes that a template begins with, so that its page can be drawn in one go. The first large
 * picture comes meanwhile: it would be the last thing to appear.
 */
export async function fetchFirstBoxes(template: templateContext | null | undefined) {
  const records = Object.values(template ?? {}).flatMap(area => (Array.isArray(area) ? area.slice(0, firstSight) : []))
  const picture = records.map(record => find(record?.name)?.firstPicture?.(record.config)).find(Boolean)
  if (typeof picture === 'string') new Image().src = pictureAddress(picture)
  await fetchBoxes(records)
}

/** Fetches the code of all boxes named in the data: those of records, of records within records and of title bars. */
export async function fetchBoxes(data: unknown) {
  const names = new Set<string>()
  // Read raw: nothing here is to be followed.
  JSON.stringify(toRaw(data), (field, value) => {
    if (field === 'name') names.add(value)
    return value
  })
  await Promise.all([...names].map(fetchBox))
}
