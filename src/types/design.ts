import type { Flag } from './member'

/** Which template a design file holds. */
export const designTemplateType = {
  customForm: -1,
  home: 1,
  tabbar: 2,
  mine: 3,
  goodsDetail: 6,
  theme: 7,
  microPage: 10,
} as const
export type designTemplateType = (typeof designTemplateType)[keyof typeof designTemplateType]

/** One box of a designed page. What `config` and `option` hold is the box's own matter. */
export interface designComponentRecord<Config = Record<string, unknown>, Option = Record<string, unknown>> {
  id: string
  name: string
  config: Config
  join?: Record<string, unknown>
  option?: Option
  modeConfig?: {
    isShow?: boolean
    memberLevelShow?: unknown[]
    channelShow?: unknown[]
    toExclusive?: { value?: string[] }
    /** A bar that the page keeps no room for. */
    isCustom?: boolean
  }
  [field: string]: unknown
}

export interface pageShare {
  pageShareTitle?: string
  pageShareDesc?: string
  /** A link record as JSON text. */
  pageSharelinkPath?: string
}

export interface pageBoxConfig {
  isForceLogin?: Flag
  isForceBindMobile?: Flag
  pageShare?: pageShare
  /** Colour and pictures of the background. Heights are design pixels. */
  bgColor?: string
  bgImage?: string
  topBgHeight?: number
  topBgImage?: string
  /** How far the page scrolls, in px, before its title bar changes. */
  pageScrollThreshold?: number
  [field: string]: unknown
}

/** A designed page: lists of boxes by area. `page` holds the page's own settings, `view` its content. */
export interface templateContext {
  page?: designComponentRecord<pageBoxConfig>[]
  view?: designComponentRecord[]
  [area: string]: designComponentRecord[] | undefined
}

export interface tabbarItem {
  iconPath: string
  selectedIconPath: string
  text: string
  /** A link record as JSON text. */
  linkPath: string
}

type Side = 'Top' | 'Bottom' | 'Left' | 'Right'

/** The tab bar that the app draws. Sizes are design pixels. */
export interface tabbarBaseConfig
  extends Record<`${'boxPadding' | 'itemMargin' | 'textPadding' | 'iconMargin'}${Side}`, number> {
  height: number
  iconSize: number
  iconDirection: 'top' | 'left' | 'right' | 'bottom'
  backgroundColor: string
  borderTopColor: string
  borderTopWidth: number
  /** 0 icon and text, 1 text only, 2 icon only. */
  isShowType: 0 | 1 | 2
  dividerColor: string
  dividerImg: string
  dividerWidth: number
  dividerHeight: number
  textHeight: number
  fontWeight: string
  fontColor: string
  bgColor: string
  fontSize: number
  selectedFontWeight: string
  selectedFontColor: string
  selectedBgColor: string
  selectedFontSize: number
  list: tabbarItem[]
}

/** "Reversal" is the colour of text and icons on its partner. */
export interface theme {
  primaryColor: string
  primaryColorReversal: string
  effectColor: string
  effectColorReversal: string
  minorColor: string
  minorColorReversal: string
  navigateColor: string
  navigateColorReversal: string
}
