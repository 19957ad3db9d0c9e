import type { joinedActivity, storeActivity } from './campaign'
import type { Flag } from './member'
import type { publicStoreInfo } from './store'

/** A store's cards, each good for several visits. Those on sale and the halted ones. */
export interface consumeCardHome {
  consumeCardNum?: number
  consumeCardList?: storeActivity[]
  consumeCardHaltNum?: number
  consumeCardHaltList?: storeActivity[]
}

/** A card as the store offers it to somebody. */
export interface cardOffer extends joinedActivity {
  activityValidityType?: number
  activityValidityDays?: number
}

/** A visit that somebody gives away. */
export interface cardGift extends cardOffer {
  transferMemberIcon?: string
  transferMemberNickName?: string
}

/** A card that a customer holds. */
export interface memberCard {
  id: number | string
  storeId?: number | string
  storeMemberId?: number | string
  activityId?: number | string
  /** What it was sold as. */
  storeActivity?: storeActivity
  /** Visits left. */
  surplusQuantity?: number
  /** 1 is valid. */
  cardStatus?: number | string
  /** The holder may use it, not only give it away. */
  isUse?: Flag
  /** It was a gift, from this card. */
  originalCardId?: number | string | null
  /** Unix seconds. */
  expireTime?: number
}

export interface heldCards {
  memberCardNum?: number
  memberCardList?: memberCard[]
  invalidMemberCardNum?: number
  invalidMemberCardList?: memberCard[]
}

/** A customer with their cards, as the merchant sees them. */
export interface customerCards extends heldCards {
  storeMemberId?: number | string
  mobile?: string
  nickName?: string
  icon?: string
}

/** A member's own cards at one store, and those that it sells. */
export interface ownCards extends heldCards {
  store?: publicStoreInfo
  cardActivityList?: storeActivity[]
}

/** One card with whom it belongs to, or whose store it is from. */
export interface heldCard {
  storeMemberId?: number | string
  nickName?: string
  icon?: string
  mobile?: string
  store?: publicStoreInfo
  memberCard?: memberCard
}

/** Visits that were used at once, or one that somebody took as a gift. */
export interface cardRecord {
  quantity?: number
  icon?: string
  nickName?: string
  /** Unix seconds. */
  updatedTime?: number
}
