import type { Flag } from './member'

export interface operateTime {
  /** 0 is Monday. */
  weekList?: number[]
  timeArr?: { begin: string; end: string }[]
}

/** The merchant with their store, from `member/center/getMemberStore`. */
export interface w_storeInfoStorage {
  /** Empty while the merchant has not authorised one. */
  mobile?: string
  memberCode?: string
  icon?: string
  nickName?: string
  /** In the store: 0 founder, 1 boss, 2 employee. */
  staffType?: number
  /** Stores at which the member holds something. */
  cardNum?: number | string
  /** What the merchant's home is shared with. */
  shareTitle?: string
  shareDesc?: string
  shareImageUrl?: string
  store?: {
    /** Empty while the member has opened no store. */
    storeId?: string | number
    name?: string
    icon?: string
    mobile?: string
    locationName?: string
    locationAddress?: string
    lat?: number
    lng?: number
    categoryId?: number
    categoryName?: string
    storeBg?: string
    ownerQrcode?: string
    isOpenAuth?: Flag
    /** 1 awaits certification, 2 is under review, 3 is certified. */
    authStatus?: number
    failMsg?: string
    storeMemberCode?: string
    /** A list of `operateTime` as JSON text. */
    operateList?: string
    operateListParse?: { week: string; time: string }[]
    [field: string]: unknown
  }
  [field: string]: unknown
}

/** A store as its customers see it, from `home/store/getStoreItem`. */
export interface publicStoreInfo {
  storeId: string | number
  name?: string
  icon?: string
  storeBg?: string
  categoryName?: string
  /** 0: closed. */
  operateStatus?: number
  /** A list of `operateTime` as JSON text. */
  operateList?: string
  locationName?: string
  locationAddress?: string
  lat?: number
  lng?: number
  mobile?: string
  ownerQrcode?: string
  storeShareCover?: string
}

export interface storeStaff {
  id: number
  icon?: string
  fullName?: string
  mobile?: string
  /** 0 founder, 1 boss, 2 employee. */
  staffType?: number
}
