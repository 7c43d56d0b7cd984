// The one script that runs before anything is installed, hence plain JavaScript:
// installs the packages when the lock file is newer than they are, then hands over to tools/<command>.ts.
import { spawnSync } from 'node:child_process'
import { existsSync, statSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { fileURLToPath, pathToFileURL } from 'node:url'
import { inTurn } from './turn.mjs'

const root = dirname(dirname(fileURLToPath(import.meta.url)))
process.chdir(root)

const [major, minor] = process.versions.node.split('.').map(Number)
if (major < 20 || (major === 20 && minor < 19)) {
  fail(`Node 20.19 or newer is needed, this is ${process.versions.node}.`)
}

const installed = join('node_modules', '.package-lock.json')
const isCurrent = () =>
  existsSync(installed) && statSync(installed).mtimeMs >= statSync('package-lock.json').mtimeMs
// Another command may have installed them by the time that it is this one's turn.
if (!isCurrent()) inTurn(() => isCurrent() || install())

const command = process.argv[2] ?? 'start'
const { register } = await import('tsx/esm/api')
register()
await import(pathToFileURL(join(root, 'tools', `${command}.ts`)).href)

function install() {
  console.log('Installing packages (only when they changed) ...')
  const npm = spawnSync('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'], {
    stdio: 'inherit',
    shell: process.platform === 'win32',
  })
  if (npm.error) fail('npm is missing: install it with Node (nodejs.org) and try again.')
  if (npm.status !== 0) fail('The packages could not be installed; npm says why above.')
}

function fail(sentence) {
  console.error(sentence)
  process.exit(1)
}
