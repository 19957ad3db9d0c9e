// What the commands share. They also run before anything is installed, so this imports from Node.js alone.
import { spawnSync } from 'node:child_process'
import { createHash } from 'node:crypto'
import {
  accessSync,
  constants,
  existsSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  writeFileSync,
} from 'node:fs'
import { delimiter, join, resolve } from 'node:path'

const root = resolve(import.meta.dirname, '..')
const fromRoot = path => join(root, path)

/** Runs a command of the project, its output shown; answers whether it succeeded. */
function run(command, args, env = {}) {
  const { status } = spawnSync(command, args, { cwd: root, stdio: 'inherit', env: { ...process.env, ...env } })
  return status === 0
}

/** Runs a tool that npm installed here. */
const runTool = (name, args, env) => run(fromRoot(`node_modules/.bin/${name}`), args, env)

function stopUnless(succeeded, message) {
  if (succeeded) return
  console.error(message)
  process.exit(1)
}

const types = ['--noEmit', '--incremental', '--tsBuildInfoFile', '.cache/types.tsbuildinfo']

/** What every change has to pass, the quickest first. */
export const checks = [
  ['Lint', 'biome', ['check']],
  ['Types', 'vue-tsc', types],
]

/** Runs all of them, also after one has failed, and ends the command with what they say. */
export function runChecks(checks) {
  const failed = checks.filter(([name, tool, args]) => {
    console.log(`\n${name}`)
    return !runTool(tool, args)
  })
  stopUnless(!failed.length, `\nFailed: ${failed.map(([name]) => name).join(', ')}`)
}

/** Installs the packages when others are installed than package-lock.json names. */
export function install() {
  const packagesIn = path =>
    existsSync(fromRoot(path)) ? JSON.parse(readFileSync(fromRoot(path), 'utf8')).packages : {}
  const installed = packagesIn('node_modules/.package-lock.json')
  const isThere = ([path, { version, optional }]) => !path || optional || installed[path]?.version === version
  if (Object.entries(packagesIn('package-lock.json')).every(isThere)) return

  console.log('Installing packages ...')
  stopUnless(run('npm', ['ci', '--include=dev']), 'The packages could not be installed.')
}

const sources = ['src', 'demo', 'build', 'index.html', 'vite.config.ts', 'package-lock.json', 'scripts/server.ts']
const stamp = fromRoot('dist-server/sources')

function sourcesHash() {
  const hash = createHash('sha256')
  for (const source of sources) {
    const isFolder = !source.includes('.')
    const files = isFolder ? readdirSync(fromRoot(source), { recursive: true, withFileTypes: true }) : []
    const paths = files.filter(file => file.isFile()).map(file => join(file.parentPath, file.name))
    for (const path of isFolder ? paths.sort() : [fromRoot(source)]) {
      if (!path.endsWith('.test.ts')) hash.update(`${path}\0`).update(readFileSync(path))
    }
  }
  return hash.digest('hex')
}

/** Builds app and server anew; whatever serves the former build meanwhile goes on with it. */
export function build() {
  const hash = sourcesHash()
  const fresh = `.cache/build-${process.pid}`
  const buildInto = (folder, ...options) =>
    runTool('vite', ['build', ...options, '--outDir', `${fresh}/${folder}`, '--logLevel', 'warn'], {
      NODE_ENV: 'production',
    })

  const isBuilt = buildInto('dist') && buildInto('dist-server', '--ssr', 'scripts/server.ts')
  if (isBuilt) {
    writeFileSync(fromRoot(`${fresh}/dist-server/sources`), hash)
    for (const folder of ['dist', 'dist-server']) {
      rmSync(fromRoot(folder), { recursive: true, force: true })
      renameSync(fromRoot(`${fresh}/${folder}`), fromRoot(folder))
    }
  }
  rmSync(fromRoot(fresh), { recursive: true, force: true })
  stopUnless(isBuilt, 'The build failed.')
}

export function buildWhenChanged() {
  const isBuilt = existsSync(fromRoot('dist')) && existsSync(stamp)
  if (isBuilt && readFileSync(stamp, 'utf8') === sourcesHash()) return

  console.log('Building ...')
  build()
}

function onPath(name) {
  const isProgram = path => {
    try {
      accessSync(path, constants.X_OK)
      return true
    } catch {
      return false
    }
  }
  return (process.env.PATH ?? '')
    .split(delimiter)
    .map(folder => join(folder, name))
    .find(isProgram)
}

/** Answers whether they are there now. Elsewhere packages of these names may hold something else. */
function installFromDebian(...packages) {
  if (process.getuid?.() !== 0 || !onPath('apt-get')) return false

  const env = { DEBIAN_FRONTEND: 'noninteractive' }
  return (
    run('apt-get', ['update', '-qq'], env) &&
    run('apt-get', ['install', '-yqq', '--no-install-recommends', ...packages], env)
  )
}

/** Without a Chinese font boxes stand in for the texts, and take other room than they do. */
function installFont() {
  const isThere = spawnSync('fc-list', [':lang=zh'], { encoding: 'utf8' }).stdout?.trim()
  if (!isThere && process.platform === 'linux' && !installFromDebian('fontconfig', 'fonts-noto-cjk')) {
    console.warn('No Chinese font: what tests and measurements say of sizes may be wrong.')
  }
}

/** Path of the Chromium that tests and measurements drive; installs one when there is none. */
export async function findBrowser() {
  installFont()
  const present = process.env.CHROMIUM || onPath('chromium')
  if (present) return present

  console.log('Installing Chromium ...')
  const fromPackage = installFromDebian('chromium') && onPath('chromium')
  if (fromPackage && run(fromPackage, ['--version'])) return fromPackage

  stopUnless(runTool('playwright-core', ['install', 'chromium']), 'No browser: name one in the variable CHROMIUM.')
  const { chromium } = await import('playwright-core')
  return chromium.executablePath()
}

/** How tests and measurements start Chromium. */
export const browserOptions = async () => ({
  executablePath: await findBrowser(),
  // Chromium refuses to start as root with its sandbox on.
  chromiumSandbox: process.getuid?.() !== 0,
  args: [
    '--disable-quic',
    '--no-first-run',
    '--disable-background-networking',
    '--disable-component-update',
    '--disable-sync',
  ],
})
