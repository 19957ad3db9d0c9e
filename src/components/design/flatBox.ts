import type { Sides } from '@/types/designBoxes'
import { toRpx } from './designBox'

// The older boxes keep their settings side by side instead of in cells.

/** A size that the design leaves out is 0. */
export const flatSize = (designPx: unknown) => toRpx(Number(designPx) || 0)

/** The space on the four sides, for example of "boxMargin". */
export const flatSides = <Name extends string>(data: Sides<Name>, name: Name) =>
  (['Top', 'Right', 'Bottom', 'Left'] as const).map(side => flatSize(data[`${name}${side}`])).join(' ')
