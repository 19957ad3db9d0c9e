import type { Plugin } from 'vite'

/** The launch and home page, and the boxes that a home page usually begins with. */
const parts = [
  'routes/pages/(index|home)',
  'components/design/(design-page|page-base|page-tabbar-base|p-nav-bar-box|n-title-style1|n-title-sole-style1)',
  'components/design/(v-swiper|v-image-nav|v-rolling-news|v-cube-box)',
  'components/tools/t-newcomer-reward-popup',
]
const isPart = new RegExp(`/src/(${parts.join('|')})/`)

/**
 * Puts all that the home page's first screen needs into one file, which comes along with the start script when the
 * address leads there. In files of their own they are thirty requests, and on a slow network six take as long as one.
 */
export function firstPage(): Plugin {
  return {
    name: 'first-page',
    apply: (config, { command }) => command === 'build' && !config.build?.ssr,
    config: () => ({
      build: {
        rolldownOptions: {
          output: {
            codeSplitting: {
              groups: [
                // In a file of its own it stays in the phones' caches while the app around it changes.
                { name: 'runtime', tags: ['$initial'], test: /\/node_modules\/@vue\/|\/src\/runtime\//, priority: 3 },
                // Before the first page, or what both need would move out of the start script.
                { name: 'start', tags: ['$initial'], priority: 2 },
                { name: 'first-page', test: isPart, priority: 1 },
              ],
            },
          },
        },
      },
    }),
    transformIndexHtml: {
      order: 'post',
      handler(_html, { bundle = {} }) {
        const home = Object.values(bundle).find(file => file.type === 'chunk' && file.name === 'first-page')
        if (home?.type !== 'chunk') throw new Error('the home page has no file of its own')

        const styles = [...(home.viteMetadata?.importedCss ?? [])].map(file => ({ rel: 'preload', as: 'style', file }))
        const links = [{ rel: 'modulepreload', file: home.fileName }, ...styles]
        const script = `if (/^(#\\/(pages\\/(index|home)\\/.*)?)?$/.test(location.hash))
          for (const { file, ...link } of ${JSON.stringify(links)})
            document.head.append(Object.assign(document.createElement('link'), link, { crossOrigin: '', href: '/' + file }))`
        return [{ tag: 'script', children: script, injectTo: 'head-prepend' }]
      },
    },
  }
}
