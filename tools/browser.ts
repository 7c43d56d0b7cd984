import { spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { chromiumPath, isExecutable } from './chromium.ts'
import { stop } from './stop.ts'

/** Packages that give a bare Debian machine a browser and fonts with Chinese characters. */
const packages = ['chromium', 'chromium-headless-shell', 'fonts-noto-cjk']

/** Finds the browser for the tests; on Debian as root installs it, elsewhere says what to install. */
export function prepareBrowser(): void {
  const path = chromiumPath()
  if (path && isExecutable(path)) return
  if (path) stop(`CHROMIUM_PATH names no program that can be run: ${path}`)
  const isDebianRoot = existsSync('/etc/debian_version') && process.getuid?.() === 0
  if (isDebianRoot) {
    console.log('Installing Chromium for the tests ...')
    const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' }
    spawnSync('apt-get', ['update', '-qq'], { stdio: 'inherit', env })
    spawnSync('apt-get', ['install', '-y', '-qq', ...packages], {
      stdio: ['ignore', 'ignore', 'inherit'],
      env,
    })
    if (chromiumPath()) return
  }
  stop(
    'The tests need Chromium: install it (on Debian: apt-get install chromium) or name it in CHROMIUM_PATH.',
  )
}
