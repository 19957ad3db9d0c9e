import { isEmpty, isHttp } from '@/libs/utils'
import { parseRoute, type Query, routeText, toQuery } from '@/runtime/route'
import { pushPage, relaunch, replacePage, switchTab } from '@/runtime/stack'
import type { linkRecord } from '@/types/link'

/** Where a link leads: a page with its query as a record. Outside addresses lead to the web view. */
export function linkTarget({ url, path: given, query }: linkRecord): { path: string; query: Query } {
  // Designs are JSON of the tenant's making: what is no text leads nowhere.
  const text = [url, given].find(address => address && typeof address === 'string') ?? ''
  const [path = ''] = text.split('?')
  const own = toQuery((!url && query) || {})
  const all = { ...own, ...parseRoute(text).query }
  // What the query hands over is data: a remark that names a web address leads nowhere.
  if (!isHttp(text)) return { path, query: all }

  const address = isEmpty(own) ? text : routeText(path, all)
  return { path: '/packSource/webview/index', query: { url: encodeURIComponent(address) } }
}

export function openPage(type: linkRecord['type'], path: string, query: Query) {
  const route = path.replace(/^\//, '')
  if (type === 'switchTab') switchTab(route)
  else if (type === 'reLaunch') relaunch(route, query)
  else if (type === 'redirect' || type === 'redirectTo') replacePage(route, query)
  else pushPage(route, query)
}
