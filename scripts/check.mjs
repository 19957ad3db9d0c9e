// npm run check: lint and types alone, the quick loop while building.
import { checks, install, runChecks } from './steps.mjs'

install()
runChecks(checks)
