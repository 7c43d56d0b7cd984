import { persistentData, resumeKeys, sessionData } from '#common/storage'
import { type Block, type Contest, type ContestOptions, contestOf } from '../../game/kqrt/model/testing.ts'
import type { Entry, Query } from '../entry.ts'
import type { Bench } from '../frame/Bench.ts'
import { GameHost } from './GameHost.ts'
import { signIn } from './service.ts'

const base = '/game/kqrt/'

export interface PlatformOptions {
  /** A demo account. */
  user?: string
  /** False for a real contest: it reports to the service, and goes on after a reload. */
  practice?: boolean
  /** The one part to practise, counted from 1. */
  only?: number
  /** Keys of the page's address, over the usual ones. */
  query?: Query
  /** The host's own buttons, by their labels. */
  buttons?: Readonly<Record<string, (host: GameHost) => unknown>>
}

/** Does what a contest platform does before it opens the page. */
async function prepare(
  bench: Bench,
  { user = 'demo', practice = true, only, query, buttons = {} }: PlatformOptions,
) {
  const player = await signIn(user)
  if (!practice && !bench.isReload) for (const key of resumeKeys) persistentData.remove(key)
  sessionData.set('gameState', practice ? 'practice' : 'contest')
  if (only) persistentData.set('modePracticeInfo', JSON.stringify({ index: only }))
  else persistentData.remove('modePracticeInfo')
  const host = new GameHost(bench)
  for (const [label, press] of Object.entries(buttons)) bench.addButton(label, () => press(host))
  return { host, player, address: { platform: 'browser', mode: 'exam', ...query } }
}

/** The contest page as it is released, started the way a contest platform does it. A contest may come from the service. */
export const contestPage = (
  title: string,
  contest: Contest | ((bench: Bench) => Promise<Contest>),
  options: PlatformOptions = {},
): Entry => ({
  title,
  async open(bench) {
    const { host, player, address } = await prepare(bench, options)
    const { questions, templates, bsQuery, init } =
      typeof contest === 'function' ? await contest(bench) : contest
    const launch = async (): Promise<void> => {
      await host.hears('loaded')
      // For a page that loads itself anew.
      void launch()
      sessionData.set('bsQuery', JSON.stringify(bsQuery))
      await Promise.all([
        host.post('setQuestions', JSON.stringify(questions)),
        host.post('setTemplates', JSON.stringify(templates)),
      ])
      await host.post('init', { ...init, ...player })
    }
    await Promise.all([launch(), bench.show(`${base}index.html`, address)])
  },
})

/** A developer's build of the page with an empty stage, for `play` to put something on. It imports what it shows. */
export const contestScene = (
  title: string,
  play: () => Promise<unknown>,
  options: PlatformOptions = {},
): Entry => ({
  title,
  scene: { base, play: () => import('./contestStage.ts').then(({ prepared }) => prepared).then(play) },
  open: async bench => bench.showScene((await prepare(bench, options)).address),
})

/** An exam of these questions, from its first question on. */
export const contestExam = (
  title: string,
  blocks: readonly Block[],
  options: PlatformOptions & ContestOptions = {},
): Entry =>
  contestScene(
    title,
    async () => (await import('./contestStage.ts')).play(contestOf(blocks, options)),
    options,
  )
