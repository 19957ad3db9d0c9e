/** What travels with a page: texts by name, never encoded or decoded on the way. */
export type Query = Record<string, string>

/** A query as callers write it. An undefined value is left out, any other becomes text. */
export type QueryInput = Record<string, unknown>

export interface WindowSettings {
  /** "custom": the page draws its own title bar; "default": the runtime draws one with a back button. */
  navigationStyle: 'custom' | 'default'
  enablePullDownRefresh: boolean
  navigationBarTextStyle: 'black' | 'white'
  navigationBarTitleText: string
  navigationBarBackgroundColor: string
  backgroundColor: string
  backgroundColorTop: string
  backgroundColorBottom: string
}

export interface PageFlags {
  /** The system's back action leaves the app here. */
  isQuit?: boolean
  /** Opened by switching tabs only; one lasting instance. */
  isTabBar?: boolean
  /** Drawn without a page base. */
  isNativePage?: boolean
  /** After a reload the page below is opened in its place. */
  notRestored?: boolean
  /** Its code comes with the start script: it shows when nothing can be fetched. */
  isAtHand?: boolean
  /**
   * A pattern of routes. When this page replaces the one on top, such pages right below go with it: one step back leaves
   * them all.
   */
  replaces?: string
}

export interface PageRecord {
  meta?: PageFlags
  window?: Partial<WindowSettings>
}

export function toQuery(input: QueryInput = {}): Query {
  const pairs = Object.entries(input).filter(([, value]) => value !== undefined)
  return Object.fromEntries(pairs.map(([name, value]) => [name, String(value)]))
}

/** Cuts "pages/a/index?x=1&y=a=b" at the first "?", each "&" and each pair's first "=". */
export function parseRoute(text: string): { route: string; query: Query } {
  const [path = '', ...rest] = text.split('?')
  const query: Query = {}
  for (const pair of rest.join('?').split('&')) {
    if (!pair) continue
    const at = pair.indexOf('=')
    if (at < 0) query[pair] = ''
    else query[pair.slice(0, at)] = pair.slice(at + 1)
  }
  return { route: path.replace(/^\//, ''), query }
}

export function routeText(route: string, query: Query): string {
  const pairs = Object.entries(query).map(([name, value]) => `${name}=${value}`)
  return pairs.length ? `${route}?${pairs.join('&')}` : route
}
