import { toRpx } from '@/libs/tools/global/design'
import { isEmpty } from '@/libs/utils'

// The older boxes keep their settings side by side instead of in cells.

/** The space on the four sides, for example `boxMarginTop`. */
export type Sides<Name extends string> = Partial<Record<`${Name}${'Top' | 'Right' | 'Bottom' | 'Left'}`, number>>

/** A size that the design leaves out is none at all: the part keeps its natural one. */
export const flatSize = (designPx: unknown) => (isEmpty(designPx) ? undefined : toRpx(Number(designPx)))

/** The space on the four sides, for example of "boxMargin". */
export const flatSides = <Name extends string>(data: Sides<Name>, name: Name) =>
  (['Top', 'Right', 'Bottom', 'Left'] as const).map(side => toRpx(Number(data[`${name}${side}`]) || 0)).join(' ')
