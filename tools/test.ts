/*
 * Builds once, then runs the steps; `runAll` ends the program at the first failure, so the tour
 * starts only after all have passed.
 */
import { prepareBrowser } from './browser.ts'
import { buildAll } from './freshness.ts'
import { checks, runAll } from './steps.ts'

prepareBrowser()
buildAll()
runAll([
  ...checks,
  ['Oldest browsers', 'tsx', 'tools/floor/check.ts'],
  ['Rules and drawing', 'vitest', 'run'],
  ['End to end', 'playwright', 'test'],
])
await import('./tour.ts')
