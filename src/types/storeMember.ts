/** Somebody who buys at the merchant's store. */
export interface storeMember {
  id: number | string
  icon?: string
  nickName?: string
  mobile?: string
  isStarMark?: number | string
  memberLabelList?: { labelName?: string }[] | null
  /** 1 male, 2 female. */
  gender?: number | string
  /** "1992-03-04", the zeros may be missing. */
  birthday?: string
  remark?: string
  /** Stored value at the store. */
  memberMoney?: { usableAmount?: number | string } | null
  memberCardNum?: number | string
  memberConsume?: { totalCount?: number | string } | null
}

export interface storeMemberLabel {
  id: number | string
  labelName?: string
  /** Of those who match the search. */
  memberCount?: number | string
}

export interface storeMemberNote {
  id: number | string
  storeMemberId?: number | string
  /** Rich content as JSON text. */
  note?: string
  /** Unix seconds. */
  createdTime?: number | string
}
