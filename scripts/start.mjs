// npm start: the built app and the demo platform on one address. PORT names the port, HOST lets other machines in.
import { buildWhenChanged, install } from './steps.mjs'

install()
buildWhenChanged()

const { settingsFrom, startServer } = await import('../dist-server/server.js')
const port = process.env.PORT || 8080
try {
  const { url } = await startServer({ port: Number(port), host: process.env.HOST, settings: settingsFrom(process.env) })
  console.log(`Tovrance: ${url}`)
} catch (error) {
  if (!['EADDRINUSE', 'EADDRNOTAVAIL', 'EACCES', 'ERR_SOCKET_BAD_PORT'].includes(error.code)) throw error
  console.error(`Port ${port} is in use or not allowed. Name another one: PORT=3000 npm start`)
  process.exit(1)
}
