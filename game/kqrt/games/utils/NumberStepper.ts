/*
 * Keeps a number within bounds and its label in step with it. The buttons, the jumps to a bound
 * and both init methods go through the curNum setter, which bounds or wraps the value, writes the
 * label and then calls onChange.
 */
import type { UI_NumberStepper } from '../../bindings/common.ts'

/** A whole number between two bounds, stepped by two buttons and shown as digits or by a text of its own. */
export class NumberStepper {
  min = 0
  max = 999999
  private value = 0
  private texts: readonly string[] = []
  private wraps = false
  private onChange: (() => void) | undefined

  constructor(private readonly ui: UI_NumberStepper) {
    ui.btnSub.on('click', this, this.onSub)
    ui.btnAdd.on('click', this, this.onAdd)
  }

  set loop(wraps: boolean) {
    this.wraps = wraps
  }

  get curNum(): number {
    return this.value
  }

  set curNum(value: number) {
    const { min, max, wraps } = this
    // Wrapping goes to the other bound whatever the overshoot: from 1 to 3, both 4 and 9 become 1.
    if (value < min) this.value = wraps ? max : min
    else if (value > max) this.value = wraps ? min : max
    else this.value = value
    // Texts count from 1, so value 1 shows texts[0].
    this.ui.labNum.text = this.texts.length > 0 ? (this.texts[this.value - 1] ?? '') : String(this.value)
    this.onChange?.()
  }

  initWithTips(texts: readonly string[], onChange?: () => void): void {
    this.texts = texts
    this.wraps = true
    this.initWith(1, texts.length, 1, onChange)
  }

  initWith(min: number, max: number, value = 0, onChange?: () => void): void {
    this.min = min
    this.max = max
    // Set before onChange is replaced, so the new callback is not told of the starting value.
    this.curNum = value
    this.onChange = onChange
  }

  setTitle(text: string): void {
    this.ui.tip.text = text
  }

  onSub(): void {
    this.curNum--
  }

  onAdd(): void {
    this.curNum++
  }

  onMin(): void {
    this.curNum = this.min
  }

  onMax(): void {
    this.curNum = this.max
  }

  /** A text that is no number leaves the value. */
  onNumberChange(): void {
    const shown = Number.parseInt(this.ui.labNum.text, 10)
    this.curNum = Number.isNaN(shown) ? this.value : shown
  }
}
