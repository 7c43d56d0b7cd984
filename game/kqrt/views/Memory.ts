/*
 * Shows the items of a question one after another as large numbers and takes the typed answer
 * through the shared memory frame. Each call of rendering fits one item to the screen and chains
 * the timer that brings the next step, so the items keep the pace set by time.
 */
import { thousandBitSeparator } from '#common/numbers'
import { stage, timers } from '#stage'
import type { ExamHost } from '../model/contract.ts'
import { gearsOf } from '../model/gears.ts'
import type { ContestTemplateSetting } from '../model/records.ts'
import { memoryUI } from '../ui/viewLayouts.ts'
import type { Abacus } from '../widgets/Abacus.ts'
import { placeKeypad } from './frame/keypad.ts'
import { memoryView } from './frame/memoryView.ts'

const margin = 100

/** Flashes numbers, and has them typed back digit for digit. */
export class Memory extends memoryView(memoryUI, gearsOf.memory) {
  readonly templateId = 'memory'
  /** Stays empty: its items are written, not set in beads. */
  readonly beads: readonly Abacus[] = []
  protected override readonly isExact = true

  constructor(exam: ExamHost) {
    super(exam)
    this.init(exam)
  }

  init(exam: ExamHost): void {
    this.eventInit()
    placeKeypad(this, exam)
    this.btnAgainNode.centerX = 0
  }

  override start(setting: ContestTemplateSetting, index?: number): void {
    this.exam.resetBaseNodePoint(this.templateId)
    this.initGearBox()
    super.start(setting, index)
  }

  rendering(item: string): void {
    // Width 0 drops the width left by the layout or the previous item, so that the width read next
    // is that of the text.
    const node = this.questionTextNode.set({ text: thousandBitSeparator(item), width: 0 })
    const scale = Math.min(1, (this.displayWidth - 2 * margin) / node.width)
    // On a width of 1920, a text 2150 wide is scaled to 1720 / 2150 = 0.8 and starts at the
    // margin. One that fits keeps scale 1 and gets the stage's width back, so that align can
    // centre it.
    node.set({ scaleX: scale, scaleY: scale, ...(scale < 1 ? { x: margin } : { x: 0, width: stage.width }) })
    timers.chain(this.time, this, this.renderingAutoNext)
  }
}
