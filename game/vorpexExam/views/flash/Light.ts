/*
 * Flashes the texts of one question in the middle of the view and then offers the keypad.
 * `present` takes over the interval and the texts, and the `items` run alternates between
 * `rendering` and `hideItem` until the keys appear. Both of these read the user's speed again, so
 * `time` and `interval` can change while a run is going on. Any disturbance works on a copy of the
 * label, which has to be removed with each item.
 */
import { ItemRun } from '#shared/flash/ItemRun'
import { flashedTexts, isRunningSum } from '#shared/operands'
import { widthIn } from '#shared/text/measure'
import type { ExamHost, ViewStartOptions } from '../../model/contract.ts'
import { $_color } from '../../state/theme.ts'
import { Util } from '../../Util/Util.ts'
import { lightUI } from '../../ui/flashViews.ts'
import { distracted } from '../frame/distracted.ts'
import { keypadView } from '../frame/keypadView.ts'
import type { VerdictPlaces } from '../frame/questionView.ts'
import { initUIAndLanguage, scaleKeyboard } from '../frame/theming.ts'
import { userTime } from '../frame/userSpeed.ts'
import { addExt } from './ext.ts'

const firstGap = 10

/** Flashes a sum number by number, or a product as a whole, and then takes the answer. */
export class Light extends distracted(keypadView(lightUI), 'free') {
  /** Milliseconds between two items. */
  interval = 10
  /** Of the bar over a root's number; the theme sets it. */
  drawLineColor = '#ffffff'
  private texts: string[] = []
  protected override readonly items: ItemRun = new ItemRun({
    count: () => this.texts.length,
    // `interval` applies only between items; the first one comes after the fixed short gap.
    gapBefore: index => (index ? this.interval : firstGap),
    rendering: index => this.rendering(index),
    clear: () => this.hideItem(),
    complete: () => this.renderingComplete(),
    stays: () => this.offerKeys(),
  })

  constructor(exam: ExamHost) {
    super(exam)
    this.init()
  }

  override init(): void {
    super.init()
    scaleKeyboard(this)
    this.centerKeypad()
    initUIAndLanguage(this)
    this.initSpeedBox('light')
    this.questionLabelNode.set({ font: $_color.digitFont, bold: $_color.digitBlod })
  }

  override restart(): void {
    this.clearDisturbAnimations()
    this.showKeys(false)
    this.isShowLabelText('hide')
    this.items.restart()
  }

  override renderingComplete(): void {
    this.offerKeys()
    super.renderingComplete()
  }

  /** Has later questions spoken anew. */
  speedChange(): void {
    this.exam.speedChange()
  }

  protected override present(options: ViewStartOptions): void {
    this.speedBox?.init('light')
    // An interval of 0 counts as missing here and leaves the former one in force. The user's own
    // gear, read below, overrides either.
    this.interval = options.interval || this.interval
    this.texts = flashedTexts(this.question)
    this.setUserSpeed()
    this.showHint(this.hintFor(options))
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
    return this.placesAtKeypad()
  }

  /** A gear that is chosen on the way holds from the next item on. */
  private setUserSpeed(): void {
    // Falls back only when nothing is stored; a stored 0 would be taken.
    this.time = userTime('light') ?? this.time
    this.interval = userTime('light', 'value2') ?? this.interval
  }

  private offerKeys(): void {
    this.showKeys(true)
    this.isShowLabelText('show')
  }

  private hideItem(): void {
    this.setUserSpeed()
    this.endDisturbedItem()
    // The exponent or root sign hangs on the label as a child, so it has to go too, or it would
    // stay for the next item.
    this.questionLabelNode.set({ text: '', visible: false }).destroyChildren()
  }

  private rendering(index: number): number {
    const { questionLabelNode: label, question, width, height } = this
    this.playSwitch()
    this.setUserSpeed()
    const text = this.texts[index]
    label.set({ text, visible: true })
    const radicand = flashedTexts(question, true)[0] ?? ''
    // Needs the bare number in the label, because it places the small figures by the label's
    // width. The sign is therefore added afterwards.
    const { power = 0, root = 0 } = index === 0 ? addExt(label, question, radicand, this) : {}
    // A running sum gets no "=" of its own. An exponent 45 wide, with spaces 20 wide, puts three
    // spaces before the sign.
    const sign = Util.replaceEqualSign(this.exam.qparams, '') || (isRunningSum(question) ? '' : '=')
    // Behind the exponent, not under it.
    if (sign) label.text += ' '.repeat(Math.ceil(power / widthIn(label, ' '))) + sign
    const left = this.paddingLeft
    const room = width - left - (this.isBeside ? this.paddingRight + left / 2 : left)
    // The root sign sticks out to the left of the label, so its width counts as well. With a left
    // margin of 50, a room of 900, a label of 800 and a root of 100 the scale is 1 and x is 150:
    // the root begins at 50 and the text ends at 950.
    const scale = Math.min(1, room / (label.width + root))
    const x = left + (room - (label.width - root) * scale) / 2
    label.set({ scaleX: scale, scaleY: scale, x, y: (height - label.height * scale) / 2 })
    // Comes after the placing, since the copy that moves or is eaten starts from where the label
    // stands.
    this.disturbText(label)
    return this.time
  }
}
