/*
 * Sets up the exam for looking through questions without answering them. A half-transparent veil
 * over the whole exam takes the clicks and merely logs them, while a hint is laid where the screen
 * has room. The step buttons move between questions, and two more buttons book the current
 * question as right or wrong through the exam's own confirming.
 */
import { log } from '#common/log'
import { Label } from '#stage'
import { game } from '../../Game.ts'
import { getLang } from '../../lang.ts'
import type { Verdict } from '../../model/contract.ts'
import { boxOf, freePlace } from '../../model/freePlaces.ts'
import type { Exam } from '../Exam.ts'

/** A teacher looks through the questions of a round; a veil keeps every tap from them. */
export class PreviewMode {
  previewHint: Label | undefined

  initPreview(this: Exam): void {
    const { width, height, btnPrevNode, btnNextNode } = this
    const veil = { name: 'previewBg', width, height, bgColor: '#fff', alpha: 0.3, mouseEnabled: true }
    this.addChild(new Label().set(veil)).on('click', this, this.onClickPreviewBg)
    this.previewHint = this.addChild(
      new Label().set({
        x: width - 550,
        y: 110,
        width: 530,
        text: getLang('预览题目 不支持答题'),
        font: 'SimHei',
        fontSize: 47,
        bold: true,
        color: '#000',
      }),
    )
    // The order matters: the font is fitted to the 530 wide box first, then the box shrinks to the
    // drawn text, so that the search for a free place works with the hint's real width.
    this.quicklyAdaptfontSize(this.previewHint)
    this.previewHint.width = this.previewHint.textWidth
    this.previewHint.set(freePlace(boxOf(this.previewHint), this.taken(this.previewHint), this))

    btnPrevNode.visible = btnNextNode.visible = true
    this.bindSteps()
    this.btnNextNodeRight.on('mousedown', this, this.onBtnNextNodeRightClick)
    this.btnNextNodeWrong.on('mousedown', this, this.onBtnNextNodeWrongClick)
  }

  onClickPreviewBg(): void {
    log.info('[Exam onClickPreviewBg]', '禁止点击')
  }

  onBtnNextNodeRightClick(this: Exam): void {
    this.forceVerdict('T')
  }

  onBtnNextNodeWrongClick(this: Exam): void {
    this.forceVerdict('F')
  }

  private forceVerdict(this: Exam, verdict: Verdict): void {
    game.clickAudioPlay()
    // No answer is typed here, so the text is empty and the verdict is handed over ready-made.
    this.confirm('', undefined, this.current, verdict)
    this.confirmDone()
  }
}
