// npm test: lint, types, unit tests and browser tests. Arguments go to the tests: npm test -- src/runtime
import { checks, findBrowser, install, runChecks } from './steps.mjs'

install()
process.env.CHROMIUM = await findBrowser()
runChecks([...checks, ['Tests', 'vitest', ['run', ...process.argv.slice(2)]]])
