/*
 * Lets a view run without the real exam: the questions are fixed at construction, an answer is
 * judged on the spot, and many of the view's requests end in spies that a test can read. `open`
 * has to come before the view hands in an answer, since `confirm` locks the reply through the view
 * kept there.
 */
import { vi } from 'vitest'
import { withParts } from '#shared/classes'
import { Animation, Sprite } from '#stage'
import { Sounds } from '../exam/Sounds.ts'
import { Speech } from '../exam/speech/Speech.ts'
import { SpeechEntries } from '../exam/speech/SpeechEntries.ts'
import type { AnswerEntry, ExamHost, ExamQuestion, QuestionView, TemplateSetting } from '../model/contract.ts'

const setting: TemplateSetting = { group: 'watch', id: 'watch' }

/** Asks questions, judges the answers by their text, and records what the view wants next. */
export class StandInExam extends withParts(Sprite, [Speech, SpeechEntries]) implements ExamHost {
  readonly mode = 'exam'
  readonly canDoAgain = true
  audioHTML5 = false
  view: QuestionView | undefined
  current = 0
  readonly templateSettings: TemplateSetting[]
  readonly qparams = {}
  readonly beadColor = ''
  readonly appFrom = ''
  isAnswerDisabled = false
  isFollowing = false
  readonly sounds = new Sounds()
  readonly fairyHappy = new Animation().set({ source: 'anis/robotRight.ani' })
  readonly fairySad = new Animation().set({ source: 'anis/robotWrong.ani' })

  readonly showTips = vi.fn()
  readonly hideTips = vi.fn()
  readonly confirmDone = vi.fn()
  readonly again = vi.fn()
  readonly taken = () => []
  readonly onstartTimer = vi.fn()
  readonly onendTimer = vi.fn()
  readonly backToReadyRoom = vi.fn()
  readonly submitErrLog = vi.fn()
  /**
   * The text must equal `a` to the letter, so "1,241" is wrong for "1241", and a question without
   * `a` gets "F". A test that swaps this by `mockImplementationOnce` loses the lock too.
   */
  readonly confirm = vi.fn((u: string): AnswerEntry => {
    this.view?.lockReply()
    return { u, r: u === this.questions[this.current].a ? 'T' : 'F', m: 1 }
  })

  constructor(
    readonly questions: ExamQuestion[],
    settings: Partial<TemplateSetting> = {},
  ) {
    super()
    // Written into the caller's own objects, and only where `qa` is missing: "1234,-56" gives
    // ["1234", "-56"].
    for (const question of questions) question.qa ??= question.q?.split(',')
    this.templateSettings = questions.map(() => ({ ...setting, ...settings }))
  }

  /**
   * Without `canShowAgainTime` the limit is 0, so the first replay is also the last.
   */
  doAgain(view: QuestionView): void {
    view.doAgainTime = (view.doAgainTime ?? 0) + 1
    if (view.doAgainTime >= (view.canShowAgainTime ?? 0)) view.canDoAgain = false
  }

  /** As the exam does with each view that it makes. */
  open(view: QuestionView): void {
    this.view = view
    view.hide()
  }
}
