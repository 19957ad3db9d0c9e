import type { Flag } from './member'

/** One option of a goods, such as its colour. */
export interface productSpecs {
  specsId: number
  specsName: string
  specsValueLst?: { id: number; specsValueId: number; specsValue: string; specsId: number }[]
}

/** Which values a sku stands for. Travels as JSON text. */
export interface spData {
  /** Ids of the options; `idArray` holds their values at the same places. */
  keyIds: number[]
  idArray: number[]
  /** The values as the member reads them. */
  textString: string
}

export interface skuStock {
  id: number
  stock: number
  /** A `spData` as JSON text. */
  spData: string
  albumUrl: string
  salePrice: number
  activityPrice?: number
  costPrice?: number | ''
}

export interface goodsComment {
  icon: string
  nickName: string
  /** "yyyy-MM-dd HH:mm:ss" */
  createdTimeStr: string
  /** 1 to 5 stars. */
  deliveryLevel: number
  content: string
  /** 0: text only. */
  commentContextType: number
  imageUrlLst?: string[]
  commentReplayLst: { content: string; imageUrlLst: string[] }[]
}

/** What goods cards show. */
export interface goodsItem {
  productId: number
  productName: string
  albumUrl: string
  /** How many were sold. */
  orderSales: number
  productLabelLst?: { labelName: string }[]
  salePrice: number
  activityPrice: number
  /** The price before, which cards cross out. */
  costPrice: number | ''
  marketPrice?: number
  /** The programme that the goods belongs to; none of ordinary goods. */
  appCode?: string
}

/** A goods as its own page shows it. */
export interface goodsDetail extends goodsItem {
  id: number
  subTitle: string
  imageUrlLst: string[]
  videoUrl: string
  stock: number
  /** 1: no options to choose from. */
  specsType: number
  productSpecsTreeLst: productSpecs[]
  skuStockLst: skuStock[]
  /** 1: ordinary goods. */
  productType: number
  isCrossBorder: Flag
  isQuota: Flag
  baseQuota: number
  /** Below 0: no limit. */
  surplusQuota: number
  limitWay: number
  memberQuota: number
  decorationId: number | ''
  productAttributeLst: { id: number; attributeName: string; attributeValue: string }[]
  productPropertyLst?: { id: number; propertyName: string; propertyValue: string }[]
  productServeLst?: { id: number; serveName: string; serveValue: string }[]
  commentLst: goodsComment[]
  productDetailHtml: string
  isCollect: Flag
  isSupplier?: Flag
  supplierInfo?: goodsSupplier
  /** The shop around the corner that sells it. */
  store?: { id: number; name: string; logo: string; content: string; score: number | string }
  /** Goods that teams buy: how many were sold, and whether a member may join a team or start one. */
  order_sales?: number
  can_visit?: Flag
  can_start?: Flag
}

export interface goodsSupplier {
  id: number
  name?: string
  logo_img?: string
  category?: { name?: string } | null
}

/** The time in which a goods is sold to teams. */
export interface teamActivity {
  /** 1: it runs. */
  status: number
  activityPrice: number
  /** Seconds. */
  remain_time: number
}

/** A group of the catalogue with its sub-groups. */
export interface productGroup {
  id: number
  name: string
  children?: { id: number; name: string; icon: string }[]
}

export interface productBrand {
  id: number
  name: string
}

/** What goods can be told apart by, such as their material. */
export interface productAttribute {
  id: number
  name: string
  attributeValueLst?: { id: number; attributeValue: string }[]
}

/** Some of a goods' options, as lists side by side. */
interface chosenOptions {
  obj: productSpecs[]
  typeIds: (number | string)[]
  typeNames: string[]
  /** Null while nothing is chosen. */
  valIds: (number | string | null)[]
  valNames: (string | null)[]
}

/** What is about to be bought. */
export interface buyOption {
  sku: skuStock
  buyNum: number
  goodsId: number | string
}

/** How far the member has chosen among the options of a goods. */
export interface selectSkuInfo {
  selectTrue: chosenOptions
  selectFalse: chosenOptions
  /** One entry for every option, in order: hands the choice back to the next opening. */
  selectIds: { specsId: number | string; selectValue?: number | string }[]
  /** Null until a variant fits. */
  buyOption: buyOption | null
  buyNum: number
}

/** A team that still takes members. */
export interface openTeam {
  id: number | string
  leader?: { icon?: string; nickName?: string }
  /** How many make it whole: the programmes tell it in one of these. */
  layer?: { people_num?: number }
  level?: { member_number?: number }
  need_number?: number
}
