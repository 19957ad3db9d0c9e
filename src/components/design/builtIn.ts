type Values = Record<string, unknown>

// Templates that ship with the app, for tenants who have laid out none.

/** Every value in a record of its own, as boxes read their settings. */
const cells = (values: Values) => Object.fromEntries(Object.entries(values).map(([name, value]) => [name, { value }]))
const styles = (parts: Record<string, Values>) =>
  Object.fromEntries(Object.entries(parts).map(([part, values]) => [part, cells(values)]))

/** The settings of a box: what it shows, and the styles of its parts and of the panel around them. */
export const boxConfig = (
  showContent: Values,
  styleContent: Record<string, Values>,
  styleWrap: Record<string, Values>,
) => ({
  layoutValue: 'content_default',
  showContent: cells(showContent),
  layoutData: { styleContent: styles(styleContent), styleWrap: styles(styleWrap) },
})

export const white = 'rgba(255, 255, 255, 1)'
/** Sides of a border. */
export const noLine = [0, 'none', 'transparent']
export const hairline = [0.5, 'solid', 'rgba(39, 39, 39, 0.07)']
