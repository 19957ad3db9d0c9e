// npm start: the built app and the demo platform on one address. PORT names the port.
import { buildWhenChanged, install } from './steps.mjs'

install()
buildWhenChanged()

const { settingsFrom, startServer } = await import('../dist-server/server.js')
const port = Number(process.env.PORT || 8080)
try {
  const { url } = await startServer({ port, settings: settingsFrom(process.env) })
  console.log(`Tovrance: ${url}`)
} catch (error) {
  if (error.code !== 'EADDRINUSE') throw error
  console.error(`Port ${port} is in use. Name another one: PORT=${port + 1} npm start`)
  process.exit(1)
}
