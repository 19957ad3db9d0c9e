/** A shop around the corner, as its own page shows it. */
export interface localStoreInfo {
  name?: string
  logo?: string
  bg?: string
  /** 0 to 5. */
  score?: number | string
  sales_total?: number | string
  /** Open or resting, in the service's words. */
  operate_status_show?: string
  announcement?: string
  /** Whom members call with questions. */
  customer?: string
  address?: string
  latitude?: number | string
  longitude?: number | string
  mobile?: string
  category?: string
  content?: string
  service_list?: string[]
  thumb_list?: string[]
  /** Opening hours, as JSON text. */
  operate_list?: string
}

/** The same as a list shows it. */
export interface localStoreListItem {
  id: number | string
  name?: string
  logo_img?: string
  score?: number | string
  sales_total?: number | string
  service_list?: string[]
  address?: string
  content?: string
  /** In km. */
  distance?: number | string
  goods_list?: {
    productId: number
    productName?: string
    albumUrl?: string
    activityPrice?: number | string
    salePrice?: number | string
  }[]
}

export interface localStoreCoupon {
  id: number | string
  /** 1 amount off, 2 discount, 3 exchange. */
  couponType: number | string
  discountAmount?: number | string
}

export interface localStoreGoodsGroup {
  /** None for all goods. */
  id?: number | string
  name: string
  children?: { id?: number | string; name: string }[]
}

export interface localStoreGoodsItem {
  productId: number
  productName?: string
  subTitle?: string
  albumUrl?: string
  activityPrice?: number | string
  orderSales?: number | string
  /** 2: there are variants to choose among. */
  specsType?: number | string
}

export interface localStoreCartLine {
  productId: number | string
  productSkuId: number | string
  productName?: string
  albumUrl?: string
  specsType?: number | string
  /** The chosen variant, as JSON text. */
  spData?: string
  specTotalAmount?: number | string
  buyNum: number
  /** 1: goes to the checkout. */
  isSelected?: number | string
}

/** What a member has put into the cart of one store. */
export interface localStoreCart {
  productCount?: number | string
  productAmount?: number | string
  cartItemResLst?: { productLst?: localStoreCartLine[] }[]
}
