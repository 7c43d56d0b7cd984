import { cookie, tokenCookie } from '#common/cookie'
import type { Sprite } from '#stage'
import type { Exam } from '../../game/kqrt/exam/Exam.ts'
import type { TemplateView } from '../../game/kqrt/model/contract.ts'
import { type Block, type ContestOptions, contestOf } from '../../game/kqrt/model/testing.ts'
import type { Entry } from '../entry.ts'
import { contestScene, type PlatformOptions } from './contest.ts'

export interface GuestOptions<Guest> extends PlatformOptions, ContestOptions {
  /** What the host does besides, once the first question is there. */
  act?(view: Guest, exam: Exam): unknown
}

/** The real exam as the host of a view that it never makes by itself. `load` imports the view's class. */
export const contestGuest = <Guest extends TemplateView & Sprite>(
  title: string,
  load: () => Promise<new (exam: Exam) => Guest>,
  blocks: readonly Block[],
  options: GuestOptions<NoInfer<Guest>> = {},
): Entry =>
  contestScene(
    title,
    async () => {
      const [View, { addGuest, openExam, skipIntro }, { game }] = await Promise.all([
        load(),
        import('../../game/kqrt/exam/testing.ts'),
        import('../../game/kqrt/Game.ts'),
      ])
      const contest = contestOf(blocks, options)
      const exam = openExam({ ...contest, init: { ...contest.init, token: cookie.get(tokenCookie) } })
      game.screen = exam
      if (exam.isFinished) return
      const view = addGuest(exam, View)
      await skipIntro(exam)
      await options.act?.(view, exam)
    },
    options,
  )
