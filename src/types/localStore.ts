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

/** How far a member is with a local store of their own. */
export interface storeApplyStatus {
  /** 0 nobody may apply, 1 the member may, 2 they have; 3 they may not, as `msg` tells. */
  status?: number | string
  /** Of the application: 0 in review, 1 approved, -1 refused. */
  store_status?: number | string
  /** 1 open for business. */
  store_operate_status?: number | string
  msg?: string
  /** The address of a picture. */
  agreement_register?: string
  /** HTML. */
  agreement_enter?: string
  /** The application needs the business licence. */
  enter_license?: number | string
  /** The application needs both sides of the ID card. */
  enter_id_card?: number | string
  /** 1: merchants bring in others, with codes. */
  merchant_status?: number | string
  /** Why it was refused. */
  callback?: string
}

export interface localStoreOrder {
  id: number | string
  order_no?: string
  pay_amount?: number | string
  /** Unix seconds. */
  pay_time?: number
  nickName?: string
  icon?: string
}

/** The member's own local store. */
export interface localStoreManageInfo {
  id: number | string
  icon?: string
  name?: string
  nick_name?: string
  total_money?: number | string
  predict_amount?: number | string
  settle_amount?: number | string
  /** What can be withdrawn. */
  usable_money?: number | string
  last_order_list?: localStoreOrder[]
  /** Of a withdrawal, in percent. */
  fee_ratio?: number | string
  /** What it costs at most. */
  fee_top?: number | string
  withdraw_type?: { type_id: number | string; desc: string }[]
  last_withdraw_data?: { real_name?: string; type?: number | string; bank_card?: string }
}

/** What was paid at the store's cashier desk. */
export interface cashierDeskManageInfo {
  today_amount?: number | string
  total_amount?: number | string
  predict_amount?: number | string
  total_send_amount?: number | string
  last_order_list?: localStoreOrder[]
}

/** An application for a store as far as it was filled in, without its password. */
export interface savedStoreForm {
  manage: string
  mobile: string
  username: string
  /** Addresses of pictures. */
  logo_img: string[]
  name: string
  category_id: number | string
  license_img: string[]
  id_card_front_img: string[]
  id_card_back_img: string[]
  lng: string
  lat: string
  address: string
  province: string
  provinceCode: string
  city: string
  cityCode: string
  region: string
  regionCode: string
}
