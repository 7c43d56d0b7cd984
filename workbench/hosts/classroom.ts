import type { QuestionBlock } from '#common/wire/questions'
import type { Entry, Query } from '../entry.ts'
import type { Bench } from '../frame/Bench.ts'
import { GameHost } from './GameHost.ts'
import { signIn } from './service.ts'

const base = '/game/vorpexExam/'
/** The contest whose rooms have the light theme. */
const lightContest = 297

export interface ClassroomOptions {
  /** A demo account. */
  user?: string
  /** Keys of the page's address, over a student's usual ones. */
  query?: Query
  /** Prepares storage or service. */
  before?(): unknown
  /** Messages for the page between its "loaded" and "init". */
  handOver?(host: GameHost): Promise<unknown>
  /** The host's own buttons, by their labels. */
  buttons?: Readonly<Record<string, (host: GameHost) => unknown>>
}

async function prepare(bench: Bench, { user = 'demo', query, before, buttons = {} }: ClassroomOptions) {
  const { userId } = await signIn(user)
  await before?.()
  const host = new GameHost(bench)
  for (const [label, press] of Object.entries(buttons)) bench.addButton(label, () => press(host))
  const look = { lang: bench.chosen('lang'), matchId: bench.chosen('theme') && lightContest }
  return { host, userId, address: { role: 'student', userId, appfrom: 'norvel', ...look, ...query } }
}

/** The classroom page as it is released, started the way a host does it. */
export const classroomPage = (title: string, options: ClassroomOptions): Entry => ({
  title,
  async open(bench) {
    const { host, userId, address } = await prepare(bench, options)
    await Promise.all([host.hears('loaded'), bench.show(`${base}index.html`, address)])
    await options.handOver?.(host)
    await host.post('init', { chapterName: ' ', html5Audio: 0, userId })
  },
})

/** A developer's build of the page with an empty stage, for `play` to put something on. It imports what it shows. */
export const classroomScene = (
  title: string,
  play: () => Promise<unknown>,
  options: Omit<ClassroomOptions, 'handOver'> = {},
): Entry => ({
  title,
  scene: { base, play: () => import('./classroomStage.ts').then(({ prepared }) => prepared).then(play) },
  open: async bench => bench.showScene((await prepare(bench, options)).address),
})

/** A practice of these questions, from its first question on. */
export const classroomExam = (title: string, blocks: readonly QuestionBlock[], query?: Query): Entry =>
  classroomScene(title, async () => (await import('./classroomStage.ts')).practise(blocks), {
    query: { mode: 'test', ...query },
  })
