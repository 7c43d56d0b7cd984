/*
 * Shows a sum standing still, scaled to the space left of the right-hand padding, and hides it
 * when its reading time is over. `present` writes the sum, fits it by the `ink` measured in
 * writing, and ends in `restart`, which sets the timer for `renderingComplete`; `endPresentation`
 * clears that timer.
 */
import { textOf } from '#common/read'
import { timers } from '#stage'
import type { ExamHost, ViewStartOptions } from '../../model/contract.ts'
import { $_RANK } from '../../state/round.ts'
import { watchBeadUI } from '../../ui/watchBeadUI.ts'
import { keypadView } from '../frame/keypadView.ts'
import type { VerdictPlaces } from '../frame/questionView.ts'
import { initUIAndLanguage, scaleKeyboard } from '../frame/theming.ts'
import { composeQuestion, type QuestionText } from './questionText.ts'
import { WrittenSum } from './WrittenSum.ts'

const largestScale = 1.5
/** A root sign needs this much room left of its number. */
const rootRoom = 150

/** Powers and roots that the questions' parameters tell of. */
const marks: Readonly<Record<string, Omit<NonNullable<QuestionText['mark']>, 'number'>>> = {
  pow2: { kind: 'power', index: '2' },
  pow3: { kind: 'power', index: '3' },
  sqrt2: { kind: 'root', index: '' },
  sqrt3: { kind: 'root', index: '3' },
}

/** The older view of a sum to read: it stands still, as large as it fits, for a time. No exam uses it. */
export class WatchBead2 extends keypadView(watchBeadUI) {
  readonly sprite = this.UIQuestion.addChild(new WrittenSum())
  readonly UIQuestionText = this.sprite.questionRenderingText
  /**
   * With -1 no timer is set, so time alone doesn't hide the sum.
   */
  override time = -1

  constructor(exam: ExamHost) {
    super(exam)
    this.init()
  }

  override init(): void {
    super.init()
    scaleKeyboard(this)
    initUIAndLanguage(this)
  }

  override restart(): void {
    this.sprite.visible = true
    if (this.time !== -1) timers.once(this.time, this, this.renderingComplete)
  }

  override renderingComplete(): void {
    this.sprite.visible = false
    // The sum is hidden in any case, but completion goes on only from a student's viewpoint and
    // while the reply isn't locked.
    if (!this.isReplyLocked && $_RANK.viewPoint === 'student') super.renderingComplete()
  }

  protected override present(options: ViewStartOptions): void {
    const { qparams } = this.exam
    const written = composeQuestion(this.question, options, qparams)
    const mark = marks[textOf(qparams.type)]
    // The width of the bare number decides where an exponent stands and how far a root reaches, so
    // `16=` becomes `16`.
    const number = written.text.replace(/=$/, '')
    this.sprite.write(mark ? { text: number, isColumn: false, mark: { ...mark, number } } : written)
    this.showKeys(true)
    this.showHint(this.hintFor(options))
    // Only after `write`, which measures the ink anew. The root can come from the parameters or
    // from the question's own type.
    this.fit((mark ?? written.mark)?.kind === 'root')
    this.restart()
  }

  protected override endPresentation(): void {
    timers.clear(this, this.renderingComplete)
  }

  protected override clear(): void {
    this.sprite.clear()
  }

  protected override verdictPlaces(): VerdictPlaces {
    return { mark: { x: this.middle, y: this.height / 2 }, robot: { x: 280, y: 700 } }
  }

  private fit(hasRoot: boolean): void {
    const { ink } = this.sprite
    const room = this.width - this.paddingRight
    const scaleFor = (width: number) =>
      Math.min(largestScale, (this.height - 100) / ink.height, width / ink.width)
    const centered = (room - ink.width * scaleFor(room - 100)) / 2 - ink.x * scaleFor(room - 100)
    // If height sets no limit, a root with ink 800 wide from 0 in a room of 1000 gets scale 1.125
    // and x 50. That is under 150, so x becomes 150 and the scale 0.9375, and the sum ends at 900.
    const isTight = hasRoot && centered < rootRoom
    const scale = scaleFor(room - 100 - (isTight ? rootRoom : 0))
    const y = (this.height - ink.height * scale) / 2 - ink.y * scale
    this.sprite.place({ x: isTight ? rootRoom : centered, y, scale })
  }
}
