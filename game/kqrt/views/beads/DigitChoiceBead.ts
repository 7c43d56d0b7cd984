/*
 * Offers one abacus for each option of a question and takes a tap on one as the answer. In present
 * the abacuses are made first, then scaled and spaced together, and last given a card each, since
 * the cards are drawn from the final places. A tap goes to confirm, which outlines the chosen card
 * and submits its value, unless the reply is locked. On stop the abacuses return to the pool and
 * the drawn cards are wiped.
 */
import { fullWidth, placeOptions } from '#shared/abacus/placing'
import { Box, stage } from '#stage'
import type { ExamHost } from '../../model/contract.ts'
import type { ContestTemplateSetting } from '../../model/records.ts'
import { digitChoiceBeadUI } from '../../ui/beadLayouts.ts'
import { felt, sheetOf } from '../../ui/dormantNodes.ts'
import type { Abacus } from '../../widgets/Abacus.ts'
import { recycle, takeAbacus } from '../../widgets/abacusPool.ts'
import { questionView } from '../frame/questionView.ts'
import { replyLock } from '../frame/replyLock.ts'
import { withFeedback } from '../frame/withFeedback.ts'

/** Shows a number and several abacuses; the student taps the one that says it. */
export class DigitChoiceBead extends withFeedback(questionView(replyLock(digitChoiceBeadUI))) {
  readonly templateId = 'digitChoiceBead'
  readonly beads: Abacus[] = []
  protected override readonly waitsForSound = true

  constructor(exam: ExamHost) {
    super(exam)
    this.init()
  }

  init(): void {
    // At index 0 the sheet lies beneath the nodes of the layout.
    this.addChildAt(new Box(), 0).set(sheetOf(felt))
    const place = { bold: true, x: stage.width / 2 }
    this.resultRightNode.set({ ...place, color: '#B9FF9E' })
    this.resultWrongNode.set(place)
    this.btnAgainNode.on('mousedown', this, this.onBtnAgainClick)
  }

  /** It tells its verdict whatever the setting says. */
  override start(setting: ContestTemplateSetting, index?: number): void {
    // A setting without a time keeps the one the view already has.
    this.time = setting.time ?? this.time
    super.start({ ...setting, answerMode: undefined }, index)
  }

  restart(): void {
    this.questionTextNode.visible = true
  }

  confirm(value: number | undefined): boolean {
    // False tells the caller that nothing was submitted, and a locked reply leaves the cards as
    // they are.
    if (this.isReplyLocked) return false
    const chosen = this.beads.find(({ val }) => val === value)
    // Drawn on top of the pale card of the same place, whose line of 3 the yellow line of 8
    // covers.
    if (chosen) this.drawCard(chosen, '#FFD23F', 8)
    // As a number: the option 1.50 has the value 1.5.
    this.submit(String(value), false)
    return true
  }

  override stop(): void {
    super.stop()
    recycle(this.beads)
    this.cardsNode.draw.clear()
    this.questionTextNode.set({ text: '', visible: false })
  }

  protected override present(): void {
    const { qa, oa = [] } = this.question
    this.questionTextNode.text = qa[0]
    for (const option of oa) {
      const abacus = this.optionsNode.addChild(takeAbacus())
      abacus.init(option)
      // Begins at -spaceLeft and takes the full width, so that a tap beside the beads but within
      // the frame counts as well.
      abacus.hitRect = { x: -abacus.spaceLeft, y: 0, width: fullWidth(abacus), height: abacus.contentHeight }
      this.beads.push(abacus.on('mousedown', this, () => this.confirm(abacus.val)))
    }
    // Called once all options exist, because they share one scale and each place depends on the
    // others.
    const { scale, xs } = placeOptions(this.beads, this.width)
    for (const [k, abacus] of this.beads.entries()) {
      abacus.set({ x: xs[k] }).setScale(scale)
      this.drawCard(abacus, '#FFFFFF60', 3)
    }
    this.restart()
  }

  /** Shows where one option ends and the next begins; the rods reach beyond the beads. */
  private drawCard(abacus: Abacus, line: string, lineWidth: number): void {
    const { x, spaceLeft, contentHeight, scaleY } = abacus
    // The overhang shrinks with the abacus: at scale 0.5 the card reaches 41 above and 41 below.
    // Call this after the scale and x are set, or the card is drawn for the old ones.
    const reach = 82 * scaleY
    this.cardsNode.draw.rect(
      x - spaceLeft,
      -reach,
      fullWidth(abacus),
      contentHeight + 2 * reach,
      '#24344E30',
      line,
      lineWidth,
    )
  }
}
