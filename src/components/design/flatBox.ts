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

/** The panel that a box draws itself on, for example with `boxRadius`. */
export type Panel<Name extends string> = Sides<`${Name}Margin`> &
  Sides<`${Name}Padding`> &
  Partial<Record<`${Name}Radius`, number> & Record<`${Name}BgColor`, string>>

/** Styles of the panel and of the element around it, for example of "box". */
export function flatPanel<Name extends string>(data: Panel<Name>, name: Name) {
  const settings = data as Record<string, unknown>
  return {
    around: { padding: flatSides(settings as Sides<string>, `${name}Margin`) },
    panel: {
      padding: flatSides(settings as Sides<string>, `${name}Padding`),
      borderRadius: flatSize(settings[`${name}Radius`]),
      background: settings[`${name}BgColor`] as string | undefined,
    },
  }
}
