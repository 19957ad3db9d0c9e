import { $vFN } from '../facade'

/** Which page a scroll record belongs to. Every record has its own, so a remembered id is no use. */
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

/** As it stands before the page is first drawn. */
export const unscrolled = (): pageScrollData => ({
  scrollTop: 0,
  direction: 'up',
  thresholdStatus: false,
  thresholdScale: 0,
  thresholdDistance: 0,
})

export function scrollRecord(scrollTop: number, threshold: number, before: pageScrollData): pageScrollData {
  const thresholdDistance = scrollTop - threshold
  const thresholdScale = Math.min(100, Math.max(0, thresholdDistance))
  return {
    scrollTop,
    direction: scrollTop < before.scrollTop ? 'up' : 'down',
    thresholdStatus: thresholdScale > 0,
    thresholdScale,
    thresholdDistance,
    threshold,
  }
}

export const newScrollBase = (): scrollBase => ({
  url: $vFN.Tools.getUrlString(),
  id: `id-${$vFN.Utils.getUuid()}`,
})
