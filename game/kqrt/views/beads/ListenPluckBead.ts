/*
 * Speaks a number and then asks whether setting it on a real abacus went right, so it adds no
 * board of its own. Two buttons take the place of the confirm button: `rendering` hides them when
 * a clip begins, `renderingComplete` shows them with another note, and a tap on either locks the
 * reply and submits the right answer or an empty one.
 */
import { type Sprite, stage } from '#stage'
import type { ExamHost } from '../../model/contract.ts'
import { listenPluckBeadUI } from '../../ui/beadLayouts.ts'
import { listeningView } from './listeningView.ts'

const notes = {
  listen: { text: '请听题', fontSize: 160, color: '#000000' },
  pluck: { text: '听数字，在您的算盘上拨珠', fontSize: 70, color: '#555' },
}

/** Speaks a number, which the student sets on a real abacus, and then says whether that went right. */
export class ListenPluckBead extends listeningView(listenPluckBeadUI) {
  readonly templateId = 'listenPluckBead'

  constructor(exam: ExamHost) {
    super(exam)
    this.init()
  }

  override init(): void {
    const { width, height } = stage
    const { btnWrong, btnRight, questionNoteNode: note } = this
    const y = height - btnWrong.displayHeight - 200
    super.init()
    this.btnConfirmNode.visible = false
    this.btnAgainNode.centerX = 0
    note.set({ x: 0, y: (height - note.height) / 2 - 100, width })
    // The two buttons stand 70 to either side of the middle: on a stage 1000 wide, one 200 wide
    // starts at 230 and the other at 570.
    btnWrong.set({ x: width / 2 - btnWrong.displayWidth - 70, y })
    btnRight.set({ x: width / 2 + 70, y })
    for (const target of [btnWrong, btnRight])
      target.on('mousedown', this, () => this.onClickAnswer({ target }))
  }

  override rendering(clipIndex: number): void {
    this.offerAnswers(false)
    this.questionNoteNode.set(notes.listen)
    super.rendering(clipIndex)
  }

  renderingComplete(): void {
    this.offerAnswers(true)
    this.questionNoteNode.set(notes.pluck)
  }

  onClickAnswer({ target }: { target: Sprite }): void {
    if (this.isReplyLocked) return
    // Locked before `confirm`, so that a second tap stops at the check above.
    this.lockReply()
    this.offerAnswers(false)
    this.confirm(target === this.btnRight ? this.question.a : '')
  }

  /** An empty answer is the student's word that it went wrong. */
  override confirm(answer = '', index = this.exam.current): void {
    this.submit(answer, undefined, index)
  }

  override stop(): void {
    super.stop()
    this.offerAnswers(false)
    this.questionNoteNode.set({ ...notes.listen, visible: false })
  }

  private offerAnswers(areShown: boolean): void {
    this.btnWrong.visible = this.btnRight.visible = areShown
  }
}
