/*
 * Runs the bench named on the command line, or all of them one after another in the order of the
 * table. A wrong name is reported before the browser and the build are prepared.
 */
import { prepareBrowser } from './browser.ts'
import { buildAll } from './freshness.ts'
import { stop } from './stop.ts'

/** What must stay fast and small; each prints its figures, and beside them the limits. */
const benches: Record<string, () => Promise<{ run(): Promise<void> }>> = {
  // Imported by a function, so a bench's module loads only when its turn comes.
  stage: () => import('./bench/stage.ts'),
  schoolLine: () => import('./bench/schoolLine.ts'),
  room: () => import('./bench/room.ts'),
  ranking: () => import('./bench/ranking.ts'),
  stageRanking: () => import('./bench/stageRanking.ts'),
  boats: () => import('./bench/boats.ts'),
  answers: () => import('./bench/answers.ts'),
  castle: () => import('./bench/castle.ts'),
  views: () => import('./bench/views.ts'),
  rounds: () => import('./bench/rounds.ts'),
  games: () => import('./bench/games.ts'),
  contestViews: () => import('./bench/contestViews.ts'),
  contest: () => import('./bench/contest.ts'),
}

/**
 * Skips node, the script and one more argument: of `node`, script, `bench`, `room` it takes
 * `room`.
 */
const [wanted] = process.argv.slice(3)
if (wanted && !Object.hasOwn(benches, wanted)) {
  stop(`There is no bench "${wanted}", only ${Object.keys(benches).join(', ')}.`)
}
prepareBrowser()
buildAll()
for (const [name, load] of Object.entries(benches)) if (!wanted || name === wanted) await (await load()).run()
