// npm run dev: app and demo platform on one address, both following every change at once. PORT names the port.
import { existsSync } from 'node:fs'
import { install } from './steps.mjs'

install()
const { getRequestListener } = await import('@hono/node-server')
const { RESPONSE_ALREADY_SENT } = await import('@hono/node-server/utils/response')
const { Hono } = await import('hono')
const { createServer } = await import('vite')

/** Answers what belongs to the demo platform and leaves the rest to Vite. */
function demoPlatform() {
  let code
  let listener

  return {
    name: 'demo-platform',
    configureServer(server) {
      server.middlewares.use(async (request, response, next) => {
        // The app's own files come first, as in the production build.
        if (/\.\w+$/.test(request.url) && existsSync(server.config.publicDir + request.url)) return next()
        try {
          const newest = await server.ssrLoadModule('/scripts/server.ts')
          if (newest !== code) {
            code = newest
            listener = listen(code)
          }
          await listener(request, Object.assign(response, { next }))
        } catch (error) {
          next(error)
        }
      })
    },
    async transformIndexHtml(html, { server }) {
      const { settingsFrom, withSettings } = await server.ssrLoadModule('/scripts/server.ts')
      return withSettings(html, settingsFrom(process.env))
    },
  }
}

/** Whoever is logged in stays so while the demo platform starts anew after a change. */
const logins = new Map()

function listen({ createDemoPlatform, settingsFrom }) {
  const app = new Hono()
  const { domain_url, platformId } = settingsFrom(process.env)
  if (!domain_url) app.route('/', createDemoPlatform({ logins }, platformId).app)
  app.notFound(c => {
    c.env.outgoing.next()
    return RESPONSE_ALREADY_SENT
  })
  return getRequestListener(app.fetch, { overrideGlobalObjects: false })
}

const server = await createServer({
  server: { port: Number(process.env.PORT || 8080), host: process.env.HOST },
  plugins: [demoPlatform()],
})
await server.listen()
server.printUrls()
