/** What designed boxes are filled with. `...Data` records hold all of a box, its sizes in design pixels. */

/** The space on the four sides, for example `boxMarginTop`. */
export type Sides<Name extends string> = Partial<Record<`${Name}${'Top' | 'Right' | 'Bottom' | 'Left'}`, number>>

/** `linkPath`, `moreLink` and `url` hold link records as JSON text. */
export interface navEntry {
  img?: string
  title?: string
  describe?: string
  linkPath?: string
}

/** Which parts of an entry are drawn. */
export type navType = 'img' | 'text' | 'img-text'

export interface swiperData extends Sides<'boxMargin'>, Sides<'boxPadding'> {
  /** Without it the box draws nothing. */
  list?: { key?: string | number; img?: string }[] | null
  /** They come before the pictures. */
  video?: { key?: string | number; video?: string; cover?: string }[] | null
  height?: number
  autoplay?: boolean
  /** Seconds. */
  interval?: number
  circular?: boolean
  vertical?: boolean
  videoAutoplay?: boolean
  videoLoop?: boolean
  videoMuted?: boolean
  videoObjectFit?: string
  videoShowMutedBtn?: boolean
  videoShowReplayBtn?: boolean
  videoShowStopBtn?: boolean
  videoShowSliderBar?: boolean
  indicatorDots?: boolean
  /** 0: blocks, 1: a counter. */
  indicatorDotsStyle?: number
  indicatorColor?: string
  indicatorActiveColor?: string
  indicatorWidth?: number
  indicatorHeight?: number
  indicatorRadius?: number
  indicatorItemMargin?: number
  indicatorFontSize?: number
  indicatorJustifyContent?: string
  indicatorMarginBottom?: number
  indicatorMarginLR?: number
  boxRadius?: number
  boxBgColor?: string
  itemMargin?: number
  imgRadius?: number
}

export interface imageNavData extends Sides<'boxMargin'>, Sides<'boxPadding'>, Sides<'itemMargin'> {
  /** Without it the box draws nothing. */
  list?: navEntry[] | null
  colNum?: number
  rowNum?: number
  type?: navType
  isDescribe?: boolean
  imgSize?: number
  titleFont?: number
  titleFontWeight?: string | number
  titleFontColor?: string
  describeFont?: number
  describeFontWeight?: string | number
  describeFontColor?: string
  itemRadius?: number
  itemBgColor?: string
  boxRadius?: number
  boxBgColor?: string
  indicatorDots?: boolean
  indicatorColor?: string
  indicatorActiveColor?: string
  autoplay?: boolean
  /** Seconds. */
  interval?: number
}

/** The cards' own settings stand beside these. */
export interface goodsGroupData extends Sides<'wrapMargin'>, Sides<'wrapPadding'> {
  goodsIds?: (string | number)[] | null
  /** One to three columns, rows, a row that scrolls sideways, or a big card before each two small ones. */
  layout?: 'colA' | 'colB' | 'colC' | 'list' | 'rollH' | 'b1s2'
  rollHWidth?: number
  wrapRadius?: number
  wrapBgColor?: string
  itemMargin?: number
}

export interface imageNavContent {
  navList: navEntry[]
  colNum: number
  rowNum: number
  navType: navType
  isShowIndicators: boolean
}

export interface hotspot {
  /** Design pixels from the picture's top left corner. */
  dragResizeVal?: { width?: number; height?: number; left?: number; top?: number }
  linkPath?: string
}

export interface imageLinkContent {
  imgList: {
    imgUrl?: string
    /** 1: the whole picture is a link. 2: its hot spots are. Anything else: a picture alone. */
    pattern?: number
    linkPath?: string
    hotspotArr?: hotspot[] | null
  }[]
}

/** Covers whole units of the cube's grid, counted from 0, the last ones included. */
export interface cubeCell {
  startX: number
  startY: number
  endX: number
  endY: number
  img?: string
  url?: string
}

export interface cubeContent {
  /** How the cube is divided, for example "l1r2": one cell at the left, two at the right. */
  sortType: 'x2y1' | 'x3y1' | 'x4y1' | 'l2r2' | 'l1r2' | 't1b2' | 'l1r3' | 'd4x4' | 'd5x5' | 'd6x6' | 'd7x7'
  layoutData: cubeCell[]
}

/** Icons named here and below are classes of the icon font; those of the title alone are pictures. */
export interface titleContent {
  title: string
  desc: string
  iconBigLeft: string
  iconBigRight: string
  iconTitleLeft: string
  iconTitleRight: string
  moreText: string
  moreIcon: string
  moreLink: string
}

export interface newsContent {
  /** "one": a single message runs through. Else the messages take turns. */
  type: string
  msg: string
  moreTextList: { value?: string }[]
  /** Seconds. */
  interval: number
  /** Messages turn upwards. */
  direction: boolean
  /** "icon" or a picture. */
  leftType: string
  leftIcon: string
  leftImg: string
  rightType: string
  rightIcon: string
  rightImg: string
}

export interface searchContent {
  /** The hint in the bar. */
  title: string
  type: 'shop' | 'store'
}

export interface htmlContent {
  html: string
}
