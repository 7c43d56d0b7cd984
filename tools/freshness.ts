import { spawnSync } from 'node:child_process'
import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  statSync,
  utimesSync,
  writeFileSync,
} from 'node:fs'
import { dirname, join } from 'node:path'
import { releaseSettings } from './release.ts'
import { stop } from './stop.ts'
import { inTurn } from './turn.mjs'

/** A step of the build: run again only when a source has changed since its last run, or the result is gone. */
export interface Step {
  what: string
  result: string
  /** Dated to the last run, and holds the environment that it had. */
  stamp: string
  sources: string[]
  /** Variables of the environment that count as sources. */
  environment?: string[]
  script: string[]
}

const assets: Step = {
  what: 'pictures and sounds',
  result: 'build/assets',
  stamp: 'build/assets.stamp',
  sources: ['art', 'service/speech', 'package-lock.json'],
  script: ['--import', 'tsx', 'tools/art.ts'],
}

const pageSources = [
  ...['common', 'shell', 'game', 'stage', 'phone', 'index.html', 'blank.html'],
  ...[
    'vite.config.ts',
    'tools/pageSettings.ts',
    'docs/settings.example.js',
    'tools/opening.html',
    'tools/opening.ts',
    'tools/phoneBridge.ts',
    'tools/fileNames.ts',
    'tools/licences.ts',
    'tools/release.ts',
    'tools/floor/floor.ts',
    'tools/weight.ts',
    'package-lock.json',
  ],
]
const viteBuild = ['node_modules/vite/bin/vite.js', 'build', '--logLevel', 'warn']

const pages: Step = {
  what: 'pages',
  result: 'build/pages/index.html',
  stamp: 'build/pages.stamp',
  sources: [...pageSources, assets.stamp],
  script: viteBuild,
}

/** In a folder of its own, so that nothing else that is built gets between a release and its copying. */
const release: Step = {
  ...pages,
  what: 'release',
  result: 'dist/index.html',
  stamp: 'build/release.stamp',
  environment: releaseSettings,
  script: [...viteBuild, '--outDir', 'dist'],
}

/** A step of its own, since it takes as long as all else. */
const smallPictures: Step = {
  what: 'smaller pictures',
  result: 'dist/index.html',
  stamp: 'build/squeeze.stamp',
  sources: [release.stamp, 'art/squeeze.ts', 'tools/squeeze.ts'],
  script: ['--import', 'tsx', 'tools/squeeze.ts'],
}

const workbench: Step = {
  what: 'workbench',
  result: 'build/workbench',
  stamp: 'build/workbench.stamp',
  sources: [...pageSources, 'workbench', 'tools/workbench.config.ts'],
  script: [...viteBuild, '--config', 'tools/workbench.config.ts'],
}

export const buildAssets = (): void => buildInTurn(assets)

/** What is copied to a web server. */
export const buildRelease = (): void => buildInTurn(assets, release, smallPictures)

/** All that `npm start` shows. */
export const buildAll = (): void => buildInTurn(assets, pages, workbench)

/** Builds what is out of date, and says so. */
const buildInTurn = (...steps: Step[]): void => inTurn(() => steps.forEach(build))

export function build(step: Step): void {
  const { what, result, stamp, sources, script } = step
  const environment = environmentOf(step)
  const isSame = existsSync(result) && existsSync(stamp) && readFileSync(stamp, 'utf8') === environment
  if (isSame && Math.max(...sources.map(newest)) <= statSync(stamp).mtimeMs) return
  console.log(`Building ${what} ...`)
  const started = new Date()
  const { status } = spawnSync(process.execPath, script, { stdio: 'inherit' })
  if (status !== 0) stop(`The ${what} could not be built; the reason stands above.`)
  mkdirSync(dirname(stamp), { recursive: true })
  writeFileSync(stamp, environment)
  // Dated to the start, so that a source saved while the step ran counts as new next time.
  utimesSync(stamp, started, started)
}

/** A line for each variable that is set. */
const environmentOf = ({ environment = [] }: Step): string =>
  environment.map(name => (process.env[name] ? `${name}=${process.env[name]}\n` : '')).join('')

function newest(path: string): number {
  if (!existsSync(path)) return 0
  const own = statSync(path)
  if (!own.isDirectory()) return own.mtimeMs
  return Math.max(own.mtimeMs, ...readdirSync(path).map(name => newest(join(path, name))))
}
