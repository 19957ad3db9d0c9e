// npm run build: the production build of app and server.
import { build, install } from './steps.mjs'

install()
build()
