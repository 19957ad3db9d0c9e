import { type InjectionKey, inject } from 'vue'
import type { goodsDetail, openTeam, selectSkuInfo, teamActivity } from '@/types/goods'

/** What a goods page hands to its boxes. */
export interface GoodsPageData {
  goodsDetail?: goodsDetail
  /** The member's latest choice among the options. */
  selectSkuInfo?: selectSkuInfo
  /** Texts of the two buttons. One without a text isn't there. */
  minorText?: string
  primaryText?: string
  /** In front of the price of a goods without options. */
  priceSign?: string
  /** Below the price. */
  priceTags?: { label: string; value: string }[]
  /** Of goods that teams buy. */
  activeDetail?: teamActivity
  joinList?: openTeam[]
}

/** How the member wants to buy: by which button, or with which team. */
export interface Wish {
  type?: 'minor' | 'primary'
  joinItem?: openTeam
}

export interface GoodsPageActions {
  buy(wish?: Wish): void
  share(): void
  collect(): void
}

/** What the boxes ask of the page around them. */
export const goodsPageKey: InjectionKey<GoodsPageActions> = Symbol('goodsPage')

const nobody: GoodsPageActions = { buy() {}, share() {}, collect() {} }
export const useGoodsPage = () => inject(goodsPageKey, nobody)

/** A small button with an icon, as a design lists it. */
export interface ActionItem {
  type: 'link' | 'collect' | 'share'
  option?: {
    show?: boolean
    img?: string
    text?: string
    selectedImg?: string
    selectedText?: string
    linkPath?: string
  }
}
