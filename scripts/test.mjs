// npm test: lint, types, unit tests and browser tests. `npm test -- src/runtime` runs the tests of that path alone.
import { checks, findBrowser, install, runChecks } from './steps.mjs'

install()
process.env.CHROMIUM = await findBrowser()
const given = process.argv.slice(2)
runChecks([...(given.length ? [] : checks), ['Tests', 'vitest', ['run', ...given]]])
