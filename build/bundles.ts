import { resolve } from 'node:path'
import { build, type Plugin, type Rolldown } from 'vite'
import { pageFiles, routes } from './pages.ts'

const source = resolve(import.meta.dirname, '../src')

/** What shows together, by how its paths under src begin. */
const places = {
  /** The launch and home page, and the boxes that a home page usually begins with. */
  first: [
    'routes/pages/index/',
    'routes/pages/home/',
    'components/design/design-page/',
    'components/design/page-base/',
    'components/design/page-tabbar-base/',
    'components/design/p-nav-bar-box/',
    'components/design/n-title-style1/',
    'components/design/n-title-sole-style1/',
    'components/design/v-swiper/',
    'components/design/v-image-nav/',
    'components/design/v-rolling-news/',
    'components/design/v-cube-box/',
    'components/tools/t-newcomer-reward-popup/',
  ],
  /** What a home page shows further down. */
  boxes: ['components/design/v-(?!mine)', 'components/tools/t-goods-item/'],
  /** The goods page, which most shared links lead to. */
  goods: [
    'routes/packGoodsDetail/shop/',
    'components/goods/detail/',
    'components/design/goods-detail/',
    'components/design/n-title-system/',
  ],
  mine: ['routes/pages/mine/', 'components/design/mine/', 'components/design/v-mine-'],
}
const isAt = (beginnings: string[]) => new RegExp(`/src/(${beginnings.join('|')})`)

const isShared = (id: string) => id.includes('/src/') || id.endsWith(pageFiles)

/** "goods" for what the pages of that area share. */
const areaOf = (id: string) => id.match(/\/src\/components\/(?!tools|style|design)(\w+)\//)?.[1] ?? null

/**
 * Puts the app into few files. In files of their own the parts of a page are thirty requests, and on a slow network six
 * take as long as one. What is left goes with the page that uses it.
 */
const bundles = (): Rolldown.CodeSplittingGroup[] => [
  // In a file of its own it stays in the phones' caches while the app around it changes.
  {
    name: 'runtime',
    tags: ['$initial'],
    test: /\/node_modules\/@vue\/|\/src\/runtime\/|rolldown\/runtime/,
    priority: 6,
  },
  // Before the others, or what they need as well would move out of the start script.
  { name: 'start', tags: ['$initial'], priority: 5 },
  { name: 'first-page', test: isAt(places.first), priority: 4 },
  { name: 'boxes', test: isAt(places.boxes), priority: 3 },
  // With the shared controls that it takes, so that it needs no further file.
  { name: 'goods-page', test: isAt(places.goods), priority: 2.5 },
  { name: 'controls', test: isShared, minShareCount: Math.ceil(routes.length / 60), priority: 2 },
  // Its boxes are ten small files else, and every member goes there.
  { name: 'mine', test: isAt(places.mine), priority: 1.5 },
  { name: areaOf, debugName: 'areas', test: (id: string) => Boolean(areaOf(id)), minShareCount: 2, priority: 1 },
]

const start = /^(#\/(pages\/(index|home)\/.*)?)?$/

/** The script that stands in the page itself, as text. */
async function buildAhead() {
  const built = await build({
    configFile: false,
    logLevel: 'warn',
    resolve: { alias: { '@': source } },
    build: { write: false, lib: { entry: `${source}/ahead.ts`, name: 'ahead', formats: ['iife'] } },
  })
  const [script] = [built].flat() as Rolldown.RolldownOutput[]
  return script?.output[0].code
}

export function bundle(): Plugin {
  return {
    name: 'bundles',
    apply: (_, { command, isSsrBuild }) => command === 'build' && !isSsrBuild,
    config: () => ({
      build: {
        modulePreload: { polyfill: false },
        rolldownOptions: {
          output: { codeSplitting: { groups: bundles() } },
        },
      },
    }),
    buildEnd(error) {
      if (error) return
      const modules = [...this.getModuleIds()]
      const empty = Object.values(places)
        .flat()
        .filter(place => !modules.some(id => isAt([place]).test(id)))
      // A folder that has been renamed would slow the start without a word.
      if (empty.length) this.error(`build/bundles.ts names what isn't there: ${empty.join(', ')}`)
    },
    generateBundle: {
      order: 'post',
      handler(_options, bundle) {
        for (const file of Object.values(bundle)) {
          // Browsers then compile it while it comes in, which has home stand a tenth of a second sooner.
          const isAtStart = file.type === 'chunk' && /^(index|runtime|first-page)$/.test(file.name)
          if (isAtStart) file.code = `//# allFunctionsCalledOnLoad\n${file.code}`
        }
      },
    },
    transformIndexHtml: {
      order: 'post',
      async handler(html, { bundle = {} }) {
        const linksTo = (name: string) => {
          const chunk = Object.values(bundle).find(file => file.type === 'chunk' && file.name === name)
          if (chunk?.type !== 'chunk') throw new Error(`nothing is bundled as "${name}"`)

          const styles = [...(chunk.viteMetadata?.importedCss ?? [])]
          return [
            { rel: 'modulepreload', href: `/${chunk.fileName}` },
            ...styles.map(file => ({ rel: 'preload', as: 'style', href: `/${file}` })),
          ]
        }
        // What the address leads to comes along with the start script. What the next page needs has time.
        const preload = `const fetchEarly = links => {
            for (const link of links) document.head.append(Object.assign(document.createElement('link'), link, { crossOrigin: '' }))
          }
          const fetchLater = links => addEventListener('load', () => setTimeout(fetchEarly, 1000, links))
          const isHome = ${start}.test(location.hash)
          const isGoods = location.hash.startsWith('#/packGoodsDetail/shop/')
          fetchEarly(${JSON.stringify(linksTo('first-page'))});
          (isHome ? fetchLater : fetchEarly)(${JSON.stringify(['boxes', 'goods-page'].flatMap(linksTo))});
          (isHome || isGoods ? fetchLater : fetchEarly)(${JSON.stringify(['files', 'controls'].flatMap(linksTo))})`

        // The start's styles come with the page: as files they would hold up the scripts. Links that load nothing tell the
        // scripts that they are there.
        const links = html.match(/<link rel="stylesheet"[^>]*>/g) ?? []
        const styles = links.map(link => {
          const file = bundle[/href="\/([^"]*)"/.exec(link)?.[1] ?? '']
          if (file?.type !== 'asset') throw new Error(`no styles behind ${link}`)
          return `${link.replace('<link', '<link disabled')}<style>${file.source}</style>`
        })
        return {
          html: links
            .reduce((html, link) => html.replace(link, ''), html)
            .replace('</body>', () => `${styles.join('\n')}</body>`),
          // What the start asks the platform for is small, and leaves first.
          tags: [await buildAhead(), preload].map(children => ({ tag: 'script', children, injectTo: 'head' })),
        }
      },
    },
  }
}
