import { existsSync } from 'node:fs'
import { resolve } from 'node:path'
import type { Plugin } from 'vite'
import { pageRoutes } from '../src/libs/pageRoutes.ts'
import type { PageRecord } from '../src/runtime/route.ts'

const folder = resolve(import.meta.dirname, '../src/routes')
const start = 'virtual:pages'
const areaPrefix = 'virtual:pages/'

const fileOf = (route: string) => `${folder}/${route}.vue`
const areaOf = (route: string) => route.slice(0, route.indexOf('/'))

type BuiltPage = [route: string, record: PageRecord]
const builtPages = (): BuiltPage[] => Object.entries(pageRoutes).filter(([route]) => existsSync(fileOf(route)))
const loader = ([route]: [string, unknown]) =>
  `${JSON.stringify(route)}: () => import(${JSON.stringify(fileOf(route))})`

/**
 * Tells the app which pages there are. The start script gets the records of built pages and one loader an area;
 * the names of an area's files travel only when one of its pages opens. The tab pages' area is at hand from the start.
 */
export function pages(): Plugin {
  return {
    name: 'pages',
    resolveId: id => (id.startsWith(start) ? `\0${id}` : undefined),
    load(id) {
      if (!id.startsWith(`\0${start}`)) return
      const built = builtPages()
      const ofArea = (area: string) => built.filter(([route]) => areaOf(route) === area).map(loader)

      if (id.startsWith(`\0${areaPrefix}`)) {
        return `export const files = { ${ofArea(id.slice(areaPrefix.length + 1)).join(',\n')} }`
      }
      const areas = [...new Set(built.map(([route]) => areaOf(route)))].filter(area => area !== 'pages')
      const areaLoaders = areas.map(
        area => `${JSON.stringify(area)}: () => import(${JSON.stringify(areaPrefix + area)}).then(area => area.files)`,
      )
      const atHand = built.filter(([, record]) => record.meta?.isAtHand).map(([route]) => route)
      return `
        ${atHand.map((route, at) => `import page${at} from ${JSON.stringify(fileOf(route))}`).join('\n')}
        const atHand = { ${atHand.map((route, at) => `${JSON.stringify(route)}: page${at}`).join(', ')} }
        export const records = ${JSON.stringify(Object.fromEntries(built))}
        const first = { ${ofArea('pages').join(',\n')} }
        const areas = { ${areaLoaders.join(',\n')} }
        export async function loadPage(route) {
          if (atHand[route]) return atHand[route]
          const files = first[route] ? first : await areas[route.slice(0, route.indexOf('/'))]()
          return (await files[route]()).default
        }`
    },
    configureServer(server) {
      const refresh = (file: string) => {
        if (!file.startsWith(folder) || !file.endsWith('/index.vue')) return
        for (const module of server.moduleGraph.idToModuleMap.values()) {
          if (module.id?.startsWith(`\0${start}`)) server.moduleGraph.invalidateModule(module)
        }
        server.ws.send({ type: 'full-reload' })
      }
      server.watcher.on('add', refresh)
      server.watcher.on('unlink', refresh)
    },
  }
}
