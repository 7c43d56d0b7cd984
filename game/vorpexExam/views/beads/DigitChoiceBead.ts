import { fullWidth, placeOptions } from '#shared/abacus/placing'
import type { Sprite } from '#stage'
import type { ExamHost } from '../../model/contract.ts'
import { freeBottom } from '../../model/freePlaces.ts'
import { isLightTheme } from '../../state/theme.ts'
import { digitChoiceBeadUI } from '../../ui/beadViews.ts'
import type { Abacus } from '../abacus/Abacus.ts'
import { recycle, takeAbacus } from '../abacus/pooled.ts'
import { Feedback } from '../frame/Feedback.ts'
import { questionView, type VerdictPlaces } from '../frame/questionView.ts'
import { initUIAndLanguage } from '../frame/theming.ts'

const robot = { x: 280, y: 700 }
/** A card reaches so far above and below its beads. */
const margin = 20

/** Shows a number and several abacuses; the student taps the one that says it. */
export class DigitChoiceBead extends questionView(digitChoiceBeadUI) {
  readonly beads: Abacus[] = []
  fairy: Sprite | undefined

  constructor(exam: ExamHost) {
    super(exam)
    this.feedback = new Feedback(this, exam, false)
    this.init()
  }

  override init(): void {
    super.init()
    initUIAndLanguage(this)
    this.resultRightNode.color = isLightTheme() ? '#027c0c' : '#5fe06b'
  }

  onOptionNodeClick(value: string): void {
    if (this.refusesTaps() || this.isClosed()) return
    const chosen = this.beads.find(({ val }) => val === value)
    if (chosen) this.drawCard(chosen, '#ffb300', 8)
    this.confirm(value)
  }

  override confirm(value = '', index?: number): void {
    if (!this.isClosed() && !this.isReplyLocked) this.submit(value, index)
  }

  override restart(): void {
    this.questionTextNode.visible = true
  }

  /** The question stays until it is answered. */
  override renderingComplete(): void {}

  fairyMoveUp(): void {
    if (this.fairy) this.fairy.y -= 2
  }

  fairyMoveDown(): void {
    if (this.fairy) this.fairy.y += 2
  }

  protected override present(): void {
    const { qa = [], oa = [] } = this.question
    this.clear()
    this.questionTextNode.set({ text: qa[0] ?? '', left: this.rankWidth })
    for (const option of oa) this.addOption(option)
    const { scale, xs } = placeOptions(this.beads, this.width - this.rankWidth, this.largestScale())
    for (const [k, abacus] of this.beads.entries()) {
      abacus.setScale(scale)
      abacus.x = this.rankWidth + xs[k]
      this.drawCard(abacus, '#8899aa60', 3)
    }
    this.restart()
  }

  protected override clear(): void {
    recycle(this.beads)
    this.cardsNode.draw.clear()
    this.questionTextNode.set({ text: '', visible: false })
  }

  /** Above the number, since the beads reach down to the edge. */
  protected override verdictPlaces(): VerdictPlaces {
    return { mark: { x: (this.rankWidth + this.width) / 2, y: 200 }, robot }
  }

  protected override showNext(): void {
    this.feedback.showRobot(this.exam.fairyHappy, robot)
  }

  protected override goOn(): void {
    this.exam.confirmDone()
  }

  private addOption(text: string): void {
    const abacus = this.optionsNode.addChild(takeAbacus())
    abacus.init(text, false, this.exam.beadColor)
    abacus.hitRect = { x: -abacus.spaceLeft, y: 0, width: fullWidth(abacus), height: abacus.contentHeight }
    abacus.on('mousedown', this, this.onOptionNodeClick, [text])
    this.beads.push(abacus)
  }

  /** At which the options end above what stands at the bottom. */
  private largestScale(): number {
    const end = freeBottom(this.exam.taken(), this.rankWidth, this.width) - margin - this.optionsNode.y
    return Math.min(1, ...this.beads.map(({ contentHeight }) => end / contentHeight))
  }

  /** Shows where one option ends and the next begins. */
  private drawCard(abacus: Abacus, line: string, lineWidth: number): void {
    const { x, spaceLeft, contentHeight } = abacus
    this.cardsNode.draw.rect(
      x - spaceLeft,
      -margin,
      fullWidth(abacus),
      contentHeight + 2 * margin,
      '#8899aa18',
      line,
      lineWidth,
    )
  }
}
