import { fullWidth } from '#shared/abacus/placing'
import type { SpeechEntry } from '#shared/speech/clipList'
import type { ExamHost } from '../../model/contract.ts'
import { listenDrawBeadUI } from '../../ui/listenViews.ts'
import { boardView } from '../frame/boardView.ts'
import { initUIAndLanguage } from '../frame/theming.ts'
import { LoadingCover } from './LoadingCover.ts'
import { Narration } from './Narration.ts'

/** Speaks a number; the student sets it on a board. */
export class ListenDrawBead extends boardView(listenDrawBeadUI) {
  readonly paddingRight: number
  readonly narration = new Narration(this.exam)
  private readonly cover = new LoadingCover(this)

  constructor(exam: ExamHost) {
    super(exam)
    this.hasReplayClick = false
    initUIAndLanguage(this)
    this.addSpeedBox('other', () => exam.speedChange())
    this.paddingRight = this.speedBox ? 120 : 0
  }

  get audios(): SpeechEntry | undefined {
    return this.narration.audios
  }

  override restart(): void {
    const { exam, narration, cover } = this
    exam.stopPrompt()
    if (!this.audios?.loaded) exam.showTips('正在加载中.')
    narration.load(
      () => this.begin(),
      reason => {
        exam.showTips(reason)
        narration.retry(() => this.restart())
        // From the first offer on, the button and a reload take turns.
        if (cover.failed()) cover.runTime = 1
        else this.reloadAudios()
      },
    )
  }

  onReloadAudiosNodeClick(): void {
    this.reloadAudios()
  }

  reloadAudios(): void {
    this.cover.reloadAudiosShow(false)
    this.exam.questionAudioInit()
    this.narration.retry(() => this.restart())
  }

  protected override present(): void {
    const { exam, questionNoteNode: note, width, paddingLeft, paddingRight } = this
    exam.loadQuestionSpeech(exam.current + 1).catch(() => {})
    this.speedBox?.init('other')
    this.clearBoards()
    const [number = ''] = this.question.qa ?? []
    const board = this.addBoard(this, Math.max(number.length, 3), number.includes('.') ? [number] : [])
    const scale = Math.min(1, (width - paddingLeft - paddingRight) / (fullWidth(board) + 200))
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
    if (this.narration.stop()) this.exam.hideTips()
    this.cover.hide()
  }

  protected override clear(): void {
    this.clearBoards()
    this.questionNoteNode.visible = false
  }

  private begin(): void {
    this.cover.hide()
    this.cover.runTime = 0
    this.exam.hideTips()
    this.questionNoteNode.visible = true
    this.narration.play({ count: 1, done: () => this.renderingComplete() })
  }
}
