import { spawnSync } from 'node:child_process'
import { stop } from './stop.ts'

/** A headline, then the package's command and its arguments. */
export type Step = [headline: string, command: string, ...args: string[]]

export const checks: Step[] = [
  ['Types of the pages', 'vue-tsc', '--noEmit', '-p', 'tsconfig.json'],
  ['Types of the tools', 'vue-tsc', '--noEmit', '-p', 'tsconfig.node.json'],
  ['Style', 'biome', 'check', '--error-on-warnings', '.'],
]

/** Runs each step in turn and ends the program at the first that fails. */
export function runAll(steps: Step[]): void {
  for (const [headline, command, ...args] of steps) {
    const started = Date.now()
    console.log(`\n== ${headline}`)
    const { status } = spawnSync('npx', ['--no-install', command, ...args], {
      stdio: 'inherit',
      shell: process.platform === 'win32',
    })
    if (status !== 0) stop(`${headline}: failed`)
    console.log(`   ${((Date.now() - started) / 1000).toFixed(1)} s`)
  }
}
