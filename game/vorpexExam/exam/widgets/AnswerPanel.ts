/*
 * Fills the stage with one answer, which `init` shows either as fitted digits or as beads on an
 * abacus. The abacus is borrowed from a shared pool: `showBeads` takes one, and `putBack` returns
 * it before another is taken or the panel is destroyed.
 */
import { pool, stage } from '#stage'
import { getLang } from '../../lang.ts'
import type { ExamHost } from '../../model/contract.ts'
import { $_configs } from '../../state/address.ts'
import { $_color } from '../../state/theme.ts'
import { fontSizeChangeByBitAuto } from '../../Util/fontSize.ts'
import { answerPanelUI } from '../../ui/hud.ts'
import type { Abacus } from '../../views/abacus/Abacus.ts'
import { takeAbacus } from '../../views/abacus/pooled.ts'

const digitSize = 300

/** Shows the answer to a question over the whole stage, as digits or on an abacus. */
export class AnswerPanel extends answerPanelUI {
  type: 'digit' | 'bead' = 'digit'
  answer = ''
  private abacus: Abacus | undefined

  constructor(readonly exam: Pick<ExamHost, 'beadColor'>) {
    super()
    this.width = stage.width
    this.norvelbg.bgColor = $_color.bgColor
    this.questionTextNode.color = $_color.textColor
    this.answerTextLabel.text = getLang('答案')
    if ($_configs.bgcolorType === 1) this.answerTextLabel.color = '#1f8a3a'
  }

  init(type: 'digit' | 'bead', answer: string): void {
    this.type = type
    this.answer = answer
    this.questionTextNode.visible = type === 'digit'
    this.beadNode.visible = type === 'bead'
    if (type === 'digit') {
      this.questionTextNode.text = answer
      const max_width = 0.8 * stage.width
      // The size has to be settled before the next line, which centres the digits by their
      // measured width.
      fontSizeChangeByBitAuto(this.questionTextNode, answer, digitSize, { isAcceptCN: true, max_width })
      this.questionNode.x = (stage.width - this.questionTextNode.textWidth) / 2
    } else if (type === 'bead') this.showBeads(answer, this.exam.beadColor)
  }

  override destroy(): void {
    // Comes first, so that the shared abacus has left the panel before the panel is destroyed.
    this.putBack()
    super.destroy()
  }

  private showBeads(answer: string, beadColor: string): void {
    // A second `init` would otherwise leave the old abacus beside the new one.
    this.putBack()
    const abacus = this.beadNode.addChild(takeAbacus())
    this.abacus = abacus
    abacus.init(answer, answer.startsWith('-'), beadColor)
    // Wide abacuses shrink and narrow ones keep their size. On a stage of 1500, a content width of
    // 2000 gives 1350 / 2000 = 0.675 and an x of 75.
    const scale = Math.min((0.9 * stage.width) / abacus.contentWidth, 1)
    const x = (stage.width - scale * abacus.contentWidth) / 2
    this.beadNode.set({ scaleX: scale, scaleY: scale, x })
  }

  private putBack(): void {
    if (!this.abacus) return
    this.abacus.clear()
    pool.give('abacus', this.abacus.removeSelf())
    // Forgotten once returned, so a second call can't give the same abacus to the pool twice.
    this.abacus = undefined
  }
}
