import type { designComponentRecord } from '@/types/design'
import type { linkRecord } from '@/types/link'

type Values = Record<string, unknown>

/** Every value in a record of its own, as boxes read their settings. */
const cells = (values: Values) => Object.fromEntries(Object.entries(values).map(([name, value]) => [name, { value }]))

/** Boxes of a designed page. Their ids are their places: a list within another one needs a name of its own. */
export function boxes(
  records: [name: string, config: Values, shownTo?: { memberLevelShow: number[] }][],
  list = '',
): designComponentRecord[] {
  return records.map(([name, config, shownTo], index) => ({
    id: `${name}-${list}${index}`,
    name,
    config,
    join: {},
    modeConfig: { isShow: true, memberLevelShow: [], channelShow: [], toExclusive: { value: [] }, ...shownTo },
  }))
}

/** Settings of a box whose parts are styled one by one. */
export const styled = (
  layoutValue: string,
  showContent: Values,
  styleContent: Record<string, Values>,
  styleWrap: Record<string, Values> = {},
) => {
  const parts = (styles: Record<string, Values>) =>
    Object.fromEntries(Object.entries(styles).map(([part, style]) => [part, cells(style)]))
  return {
    layoutValue,
    showContent: cells(showContent),
    layoutData: { styleContent: parts(styleContent), styleWrap: parts({ wrap: {}, box: {}, ...styleWrap }) },
  }
}

export const link = (path: linkRecord['path'], name: string, query: Values = {}) =>
  JSON.stringify({ path, type: 'navigateTo', name, query })

/** The four space fields of a flat box, such as `boxMarginTop`. */
export const space = (name: string, [top, right, bottom, left]: [number, number, number, number]) => ({
  [`${name}Top`]: top,
  [`${name}Right`]: right,
  [`${name}Bottom`]: bottom,
  [`${name}Left`]: left,
})
