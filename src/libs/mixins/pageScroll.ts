/** Which page a scroll record belongs to. */
export interface scrollBase {
  url: string
  id: string
}

/** A page's scroll state, in px. Title bars and design boxes read it. */
export interface pageScrollData {
  scrollTop: number
  direction: 'up' | 'down'
  /** The page is scrolled past its threshold. */
  thresholdStatus: boolean
  /** Distance past the threshold, 0 to 100. */
  thresholdScale: number
  thresholdDistance: number
  threshold?: number
  base?: scrollBase
}
