import type { Route } from '@/libs/pageRoutes'
import type { Flag } from './member'

type NameIn<Path> = Path extends `store-market/${infer Name}/copy-list/index` ? Name : never
/** The kinds of campaign, by the words of their folders: whatever can be copied is one. */
export type CampaignName = NameIn<Route>

/** A store's campaign, as the store, the feeds and its customers get it. Each kind fills fields of its own. */
export interface storeActivity {
  id?: number | string
  /** The same again where customers read it. Lists have `id` alone. */
  activityId?: number | string
  storeId?: number | string
  storeName?: string
  storeIcon?: string
  activityType?: number
  /** 1 is yet to start, 2 runs, 3 has ended, 4 has nothing left to give. */
  activityStatus?: number
  activityTitle?: string
  activityCover?: string
  shareCover?: string
  /** Items of rich content as JSON text. */
  introduction?: string
  /** Customers see it on the store's page. */
  isHome?: Flag
  /** Unix seconds. */
  startTime?: number | null
  endTime?: number | null
  createdTime?: number
  /** What the viewer has in the campaign: a set of boxes, an invitation. */
  memberActivityId?: number | string

  /** Views. */
  pvCount?: number
  newUvCount?: number
  orderAmount?: number
  orderCount?: number
  activityNum?: number
  obtainPrizeNum?: number

  quantity?: number
  surplusQuantity?: number
  salePrice?: number | string
  prizeName?: string
  /** What it is worth. */
  prizePrice?: number | string
  prizeNum?: number
  /** Friends who have to help. */
  inviteNum?: number

  /** Of a red packet: 1 for new customers, 2 for all, 3 for all and by luck. */
  activityItemType?: number
  /** Of one red packet, by luck of all together. */
  amount?: number | string
  surplusAmount?: number | string
  /** Days in which it can be claimed. */
  validityDays?: number | string

  blindBoxSpecs?: number
  blindBoxList?: blindBoxPrize[]

  /** Visits that a card pays. */
  activitySpecs?: number | string
  /** A card is good 1 for ever, 2 for `validityDays` from the day it is bought. */
  validityType?: number | string
  isShowOriginal?: Flag
  originalPrice?: number | string
  /** A customer buys `memberQuota` cards at most. */
  isQuota?: Flag
  memberQuota?: number | string
  /** Its visits can be given to others, one each. */
  isTransfer?: Flag
  /** 0: they can only be given away. */
  transferIsUse?: Flag
}

export interface blindBoxPrize {
  prizeName: string
  prizeNum: number
  /** What it is worth. */
  prizePrice: string | number
}

/** A store's campaign as somebody who takes part in it sees it, with the store's own card. */
export interface joinedActivity extends storeActivity {
  name?: string
  icon?: string
  locationName?: string
  locationAddress?: string
  ownerQrcode?: string
}

export interface blindBoxActivity extends joinedActivity {
  /** Who bought the set; in the campaign itself the viewer. */
  memberIcon?: string
  memberNickName?: string
  /** The viewer has a set. */
  isCreateBox?: Flag
  /** Its boxes that are still closed. */
  surplusBoxNum?: number
  /** A set costs money and points. */
  integralTypeName?: string
  useIntegral?: number
  openAmount?: number
  /** Goes back with what the viewer buys. */
  isNewStoreMember?: Flag
  memberBlindBoxList?: blindBoxItem[]
  /** What the viewer has opened. */
  openBlindBoxList?: blindBoxItem[]
  prizeList?: blindBoxPrize[]
}

export interface blindBoxItem {
  blindBoxId: number | string
  boxNumber?: number
  isOpen?: Flag
  isSelfOpen?: Flag
  isChoicePrize?: Flag
  /** 1 points, 2 goods. */
  choiceType?: number
  /** It holds goods too: one or the other can be taken. */
  isHavePrize?: Flag
  integralTypeName?: string
  integralAmount?: number
  prizeName?: string
  prizeNum?: number
  isReceive?: Flag
  /** Unix seconds. */
  receiveTime?: number
}

/** An invitation: somebody asks friends to help them to a prize. */
export interface invitePrizeActivity extends joinedActivity {
  /** The prize is won. */
  isPrize?: Flag
  isReceive?: Flag
  /** Unix seconds. */
  receiveTime?: number
  activityMemberList?: { icon?: string; nickName?: string; createdTime?: number }[]
}

/** Who asks for help. */
export interface helpInvitation {
  storeId?: number | string
  activityId?: number | string
  isCanHelp?: Flag
  memberIcon?: string
  memberNickName?: string
}

export interface redPacketActivity extends joinedActivity {
  /** What the viewer gets, or has got. */
  redPacketAmount?: number
  /** 0 for new customers only, 1 to be claimed, 2 claimed, 3 over, 4 all gone. */
  receiveStatus?: number
}

/** A row of what somebody has bought or opened. */
export interface blindBoxJoin {
  /** A set that was bought. */
  id?: number | string
  /** The set of a box that was opened. */
  activityMemberId?: number | string
  isCreateBox?: Flag
  storeId?: number | string
  activityId?: number | string
  activityTitle?: string
  createdTime?: number
}

/** Somebody who won, or who came to the store by a campaign. */
export interface activityMember {
  storeMemberId?: number | string
  icon?: string
  nickName?: string
  mobile?: string
  /** Of a red packet that they claimed; Unix seconds. */
  receiveTime?: number
  amount?: number
}

/** What the platform tells merchants about a kind of campaign. */
export interface activityIntro {
  isOpen?: Flag
  bannerImg?: string
  videoUrl?: string
  /** HTML. */
  rules?: string
}
