import { toRpx } from './designBox'

/** The older boxes keep their settings side by side instead of in cells. Sizes are design pixels. */
export type FlatSides<Name extends string> = Partial<Record<`${Name}${'Top' | 'Right' | 'Bottom' | 'Left'}`, number>>

/** A size that the design leaves out is 0. */
export const flatSize = (designPx: unknown) => toRpx(Number(designPx) || 0)

/** The space on the four sides, for example of "boxMargin". */
export const flatSides = <Name extends string>(data: FlatSides<Name>, name: Name) =>
  (['Top', 'Right', 'Bottom', 'Left'] as const).map(side => flatSize(data[`${name}${side}`])).join(' ')
