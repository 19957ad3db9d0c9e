// npm test: lint, types, unit tests and browser tests. Arguments go to the tests: npm test -- src/runtime
import { findBrowser, install, runTool } from './steps.mjs'

install()
process.env.CHROMIUM = await findBrowser()

const types = ['--noEmit', '--incremental', '--tsBuildInfoFile', '.cache/types.tsbuildinfo']
const checks = [
  ['Lint', 'biome', ['check']],
  ['Types', 'vue-tsc', types],
  ['Tests', 'vitest', ['run', ...process.argv.slice(2)]],
]
const failed = checks.filter(([name, tool, args]) => {
  console.log(`\n${name}`)
  return !runTool(tool, args)
})

if (failed.length) {
  console.error(`\nFailed: ${failed.map(([name]) => name).join(', ')}`)
  process.exit(1)
}
