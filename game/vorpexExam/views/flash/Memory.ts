/*
 * Shows the numbers of a question one at a time and opens the keypad when the last has gone.
 * `present` loads the texts and the speed, then `restart` hides the keys and starts the `items`
 * run. The run calls `rendering` and `hideItem` in turn, and they share the text node and its
 * disturbed copy.
 */
import { ItemRun } from '#shared/flash/ItemRun'
import { flashedTexts } from '#shared/operands'
import type { ExamHost } from '../../model/contract.ts'
import { memoryUI } from '../../ui/flashViews.ts'
import { distracted } from '../frame/distracted.ts'
import { keypadView } from '../frame/keypadView.ts'
import type { VerdictPlaces } from '../frame/questionView.ts'
import { initUIAndLanguage } from '../frame/theming.ts'
import { userTime } from '../frame/userSpeed.ts'
import { placeItem } from './placeItem.ts'

/** Shows numbers one after the other; the student types them from memory, digit for digit. */
export class Memory extends distracted(keypadView(memoryUI), 'free') {
  private texts: string[] = []
  protected override readonly items: ItemRun = new ItemRun({
    count: () => this.texts.length,
    rendering: index => this.rendering(this.texts[index]),
    clear: () => this.hideItem(),
    complete: () => this.renderingComplete(),
    stays: () => this.showKeys(true),
  })

  constructor(exam: ExamHost) {
    super(exam)
    // Both flags are set before `init`, so that whatever it sets up already finds them.
    this.isExact = true
    this.hasReplayClick = false
    this.init()
  }

  override init(): void {
    super.init()
    this.centerKeypad()
    initUIAndLanguage(this)
    this.initSpeedBox('memory')
  }

  override restart(): void {
    // Takes the keys away first, so that nothing can be typed on them while the numbers are shown
    // again.
    this.clear()
    this.items.restart()
  }

  override renderingComplete(): void {
    // `hideItem` ends only the disturbance of a single item; a wall of digits lasts through the
    // run and is taken down here.
    this.clearDisturbAnimations()
    this.showKeys(true)
    super.renderingComplete()
  }

  protected override present(): void {
    this.speedBox?.init('memory')
    this.texts = flashedTexts(this.question, true)
    this.setUserSpeed()
    this.centerKeypad()
    this.restart()
  }

  protected override endPresentation(): void {
    this.items.stop()
    this.hideItem()
  }

  protected override clear(): void {
    this.clearDisturbAnimations()
    this.showKeys(false)
  }

  protected override verdictPlaces(): VerdictPlaces {
    return { ...super.verdictPlaces(), mark: this.placesAtKeypad().mark }
  }

  private setUserSpeed(): void {
    this.time = userTime('memory') ?? this.time
  }

  private hideItem(): void {
    this.endDisturbedItem()
    this.questionTextNode.set({ text: '', visible: false })
  }

  private rendering(text: string): number {
    const { questionTextNode: item, width, paddingLeft: left } = this
    this.playSwitch()
    this.setUserSpeed()
    item.set({ text, visible: true })
    // Beside the keypad the margin begins at its padding; otherwise a speed box needs 150 in place
    // of 50.
    const right = this.isBeside ? this.paddingRight + 50 : this.speedBox ? 150 : 50
    const band = { width, left, right, spare: this.disturb ? 200 : 0 }
    // With a width of 1000, margins of 50 and 150 and no spare, 800 is free. A text of 600 is
    // centred at 200; one of 750 would come too near the right margin and goes to 75; one of 1000
    // is scaled to 0.8 and starts at 50.
    const { x, scale } = placeItem(item.width, band)
    item.set({ x, scaleX: scale, scaleY: scale })
    this.disturbText(item)
    return this.time
  }
}
