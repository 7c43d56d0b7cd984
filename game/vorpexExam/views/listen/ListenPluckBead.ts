/*
 * Speaks one number for a student who works on an abacus of their own, so the reply is only a
 * claim of right or wrong. `restart` waits for the clip, `begin` plays it with the faces hidden,
 * and `renderingComplete` changes the note and shows the faces. A tap on one goes through
 * `onClickAnswer` to `confirm`, which submits the text that is judged.
 */
import { getLang } from '../../lang.ts'
import type { ExamHost } from '../../model/contract.ts'
import { isLightTheme } from '../../state/theme.ts'
import { listenPluckBeadUI } from '../../ui/listenViews.ts'
import { quicklyAdaptfontSize } from '../../widgets/translation.ts'
import type { Abacus } from '../abacus/Abacus.ts'
import { questionView, type VerdictPlaces } from '../frame/questionView.ts'
import { initUIAndLanguage } from '../frame/theming.ts'
import { heard } from './heard.ts'

/** Speaks a number; the student sets it on a real abacus, and tells how it went. */
export class ListenPluckBead extends heard(questionView(listenPluckBeadUI)) {
  /** It has no board of its own. */
  readonly abacuses: readonly Abacus[] = []
  readonly quicklyAdaptfontSize = quicklyAdaptfontSize

  constructor(exam: ExamHost) {
    super(exam)
    this.init()
  }

  override init(): void {
    super.init()
    initUIAndLanguage(this)
  }

  override eventInit(): void {
    super.eventInit()
    for (const face of [this.btnRight, this.btnWrong]) {
      // Both faces share one handler; the bound argument is true for `btnRight` and false for
      // `btnWrong`.
      face.on('mousedown', this, this.onClickAnswer, [face === this.btnRight])
    }
  }

  override restart(): void {
    // The cover stands from the start of the wait, not only after a failure, and `begin` takes it
    // away.
    if (!this.audios?.loaded) this.loadingNode.visible = true
    this.narration.load(
      () => this.begin(),
      () => this.loadAnew(),
    )
  }

  override renderingComplete(): void {
    this.showNote('听数字，在您的算盘上拨珠', 70, '#555')
    this.showFaces(true)
    super.renderingComplete()
  }

  onClickAnswer(isRight: boolean): void {
    if (this.refusesTaps()) return
    // Locked and hidden before the submission, so that a second tap can't send another reply.
    this.lockReply()
    this.showFaces(false)
    // A claim of success is sent as the question's own answer, so it matches; a failure is sent as
    // the empty text.
    this.confirm(isRight ? this.question.a : '')
  }

  /** The empty text is an answer here: the wrong one. */
  override confirm(value = '', index?: number): void {
    if (!this.isClosed()) this.submit(value, index)
  }

  protected override present(): void {
    this.restart()
  }

  protected override endPresentation(): void {
    this.narration.stop()
    this.hideCover()
  }

  protected override clear(): void {
    this.questionNoteNode.visible = false
    this.showFaces(false)
  }

  /** The mark takes the place of the faces. */
  protected override verdictPlaces(): VerdictPlaces {
    return { mark: { x: this.width / 2, y: 740 }, robot: { x: 280, y: 700 } }
  }

  private begin(): void {
    this.hideCover()
    this.showFaces(false)
    this.showNote('请听题', 160, '#000')
    this.narration.play({ count: 1, done: () => this.renderingComplete() })
  }

  private showNote(text: string, fontSize: number, onLight: string): void {
    const { questionNoteNode: note } = this
    note.set({ text: getLang(text), fontSize, color: isLightTheme() ? onLight : '#ffffff', visible: true })
    // The new text and size have to be set first, since `textWidth` is measured from them. With
    // 900 of room and a text 1200 wide the factor is 0.75, and size 160 becomes 120; a text that
    // fits keeps its size.
    note.fontSize *= Math.min(1, (this.width - 2 * this.paddingLeft - 20) / note.textWidth)
  }

  private showFaces(visible: boolean): void {
    this.btnRight.visible = this.btnWrong.visible = visible
  }
}
