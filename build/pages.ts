import { resolve } from 'node:path'
import type { Plugin } from 'vite'
import { pageRoutes } from '../src/libs/pageRoutes.ts'
import type { PageRecord } from '../src/runtime/route.ts'

const folder = resolve(import.meta.dirname, '../src/routes')
const start = 'virtual:pages'
/** Tells where the code of each page lies. */
export const pageFiles = 'virtual:pages/files'

const fileOf = (route: string) => `${folder}/${route}.vue`
/** The launch page, the one that it leads to, and the one that most shared links lead to. */
const firstPages = ['pages/index/index', 'pages/home/index', 'packGoodsDetail/shop/index']

const records: Record<string, PageRecord> = pageRoutes
export const routes = Object.keys(records)

const loaders = (routes: string[]) =>
  `{ ${routes.map(route => `${JSON.stringify(route)}: () => import(${JSON.stringify(fileOf(route))})`).join(',\n')} }`

/** Tells the app which pages there are. Where their code lies the start script learns when the first of them opens. */
export function pages(): Plugin {
  return {
    name: 'pages',
    resolveId: id => (id.startsWith(start) ? `\0${id}` : undefined),
    load(id) {
      if (!id.startsWith(`\0${start}`)) return
      if (id.endsWith(pageFiles)) return `export const files = ${loaders(routes)}`

      const atHand = routes.filter(route => records[route]?.meta?.isAtHand)
      return `
        ${atHand.map((route, at) => `import page${at} from ${JSON.stringify(fileOf(route))}`).join('\n')}
        const atHand = { ${atHand.map((route, at) => `${JSON.stringify(route)}: page${at}`).join(', ')} }
        const first = ${loaders(firstPages)}
        export const records = ${JSON.stringify(records)}
        export async function loadPage(route) {
          if (atHand[route]) return atHand[route]
          const load = first[route] ?? (await import(${JSON.stringify(pageFiles)})).files[route]
          return (await load()).default
        }`
    },
  }
}
