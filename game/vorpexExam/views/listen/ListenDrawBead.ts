/*
 * Speaks one number and lets the student set it on a board that is built anew for each question.
 * The constructor runs `init`, `present` clears the old board, fits the new one and the note
 * between the margins, and then hands over to `restart`. That loads the clips through the
 * narration and ends in `begin` when they are there, or in a covered view with a new try when they
 * aren't.
 */
import { fullWidth } from '#shared/abacus/placing'
import type { ExamHost } from '../../model/contract.ts'
import { listenDrawBeadUI } from '../../ui/listenViews.ts'
import { boardView } from '../frame/boardView.ts'
import { initUIAndLanguage } from '../frame/theming.ts'
import { heard } from './heard.ts'

/** Speaks a number; the student sets it on a board. */
export class ListenDrawBead extends heard(boardView(listenDrawBeadUI)) {
  paddingRight = 0

  constructor(exam: ExamHost) {
    super(exam)
    // Runs after the field initialisers of this class; called from a base constructor, the 120
    // that `init` adds to `paddingRight` would be overwritten with 0.
    this.init()
  }

  override init(): void {
    super.init()
    initUIAndLanguage(this)
    this.initSpeedBox('other', () => this.exam.speedChange())
    if (this.speedBox) this.paddingRight += 120
  }

  override restart(): void {
    const { exam, narration } = this
    exam.stopPrompt()
    if (!this.audios?.loaded) exam.showTips('正在加载中.')
    narration.load(
      () => this.begin(),
      reason => {
        exam.showTips(reason)
        this.loadAnew()
      },
    )
  }

  protected override present(): void {
    const { exam, questionNoteNode: note, width, paddingLeft, paddingRight } = this
    // Fetches the next question's clips ahead; a failure is dropped here, as that question loads
    // its own when it is shown.
    exam.loadQuestionSpeech(exam.current + 1).catch(() => {})
    this.speedBox?.init('other')
    this.clearBoards()
    const [number = ''] = this.question.qa ?? []
    // At least three rods, so "5" doesn't give away its length; "12.5" counts four characters, and
    // goes along as a value because of its point.
    const board = this.addBoard(this, Math.max(number.length, 3), number.includes('.') ? [number] : [])
    const margins = paddingLeft + paddingRight
    // The margins don't shrink with it, and the beam has to end before them.
    const room = (width - margins) / (board.contentWidth + 2 * board.spaceLeft)
    const scale = Math.min(1, width / (margins + fullWidth(board) + 200), room)
    board.setScale(scale)
    board.set({ x: (paddingLeft + width - paddingRight - board.contentWidth) / 2, y: 280 })
    // The note ends before the key that repeats the number, and above the board.
    const isAboveBoard = paddingLeft + 20 + note.width * scale > board.x
    const noteScale = Math.min(
      scale,
      isAboveBoard ? 0.7 : 1,
      (this.btnAgainNode.x - paddingLeft - 40) / note.width,
    )
    note.set({ x: paddingLeft + 20, scaleX: noteScale, scaleY: noteScale })
    this.restart()
  }

  protected override endPresentation(): void {
    // `stop` gives true only while clips were awaited, so a tip is hidden only in that case.
    if (this.narration.stop()) this.exam.hideTips()
    this.hideCover()
  }

  protected override clear(): void {
    this.clearBoards()
    this.questionNoteNode.visible = false
  }

  private begin(): void {
    this.hideCover()
    this.runTime = 0
    this.exam.hideTips()
    this.questionNoteNode.visible = true
    this.narration.play({ count: 1, done: () => this.renderingComplete() })
  }
}
