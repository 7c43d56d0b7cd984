import { randomInt } from '#common/numbers'
import { timers } from '#stage'
import type { ExamHost } from '../model/contract.ts'
import { gearsOf } from '../model/gears.ts'
import type { ContestTemplateSetting } from '../model/records.ts'
import { beadToDigitUI } from '../ui/viewLayouts.ts'
import type { Abacus } from '../widgets/Abacus.ts'
import { recycle, takeAbacus } from '../widgets/abacusPool.ts'
import { gearedView } from './frame/gearedView.ts'
import { placeKeypad } from './frame/keypad.ts'

/** Flashes each operand as beads; the keypad takes the answer all the while. */
export class BeadToDigit extends gearedView(beadToDigitUI, gearsOf.beadToDigit) {
  readonly templateId = 'beadToDigit'
  override current = -1
  /** The abacus on screen. */
  readonly beads: Abacus[] = []

  constructor(exam: ExamHost) {
    super(exam)
    placeKeypad(this, exam)
    this.eventInit()
  }

  override start(setting: ContestTemplateSetting, index?: number): void {
    this.exam.resetBaseNodePoint(this.templateId)
    this.initGearBox()
    super.start(setting, index)
  }

  override show(): void {
    super.show()
    this.gearBox.visible = true
  }

  restart(): void {
    this.current = -1
    this.renderingAutoNext()
  }

  renderingAutoNext(): void {
    const { qa } = this.question
    this.beadClear()
    if (this.current + 1 < qa.length) this.rendering(qa[++this.current])
    else this.renderingComplete()
  }

  rendering(operand: string): void {
    // First, so that the making of the first abacus doesn't delay all that follow.
    timers.chain(this.time, this, this.renderingAutoNext)
    const abacus = takeAbacus()
    abacus.init(operand, false, false)
    this.exam.scaleBead(this, abacus)
    this.addChild(abacus).set({ x: (this.width - this.paddingRight - abacus.contentWidth) / 2, y: 300 })
    this.beads.push(abacus)
  }

  /** The keypad is there already. */
  renderingComplete(): void {}

  beadClear(): void {
    recycle(this.beads)
  }

  /** Cuts the list like cards, and deals each to the front or the back of a new one. */
  randomArr<Item>(list: readonly Item[]): Item[] {
    const cut = randomInt(99) % list.length
    const dealt: Item[] = []
    for (const item of [...list.slice(cut), ...list.slice(0, cut)])
      dealt[randomInt(1) ? 'push' : 'unshift'](item)
    return dealt
  }

  override stop(): void {
    super.stop()
    this.beadClear()
  }

  protected override answer(value: string, index: number): void {
    this.gearBox.visible = false
    super.answer(value, index)
  }
}
