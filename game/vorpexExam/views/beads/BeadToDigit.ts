import { ItemRun } from '#shared/flash/ItemRun'
import type { ExamHost, ExamQuestion, ViewStartOptions } from '../../model/contract.ts'
import { generateSeed, seededRandom } from '../../model/seeds.ts'
import { $_RANK, choosesSpeed, isTeaching } from '../../state/round.ts'
import { beadToDigitUI } from '../../ui/beadViews.ts'
import { recycle, sizeFactor, takeAbacus } from '../abacus/pooled.ts'
import { distracted } from '../frame/distracted.ts'
import { keypadView } from '../frame/keypadView.ts'
import type { VerdictPlaces } from '../frame/questionView.ts'
import { initUIAndLanguage, scaleBead, scaleKeyboard } from '../frame/theming.ts'
import { userTime } from '../frame/userSpeed.ts'
import { SpeedBox } from '../SpeedBox.ts'
import { splitBeadQuestion } from './slices.ts'

/** The bars of team games stand at the upper edge. */
const topMargins: Readonly<Record<string, number>> = { again: 80, boat: 120 }
const firstGap = 10

/** Shows numbers in beads, whole or digit by digit, and takes the number on the keypad. */
export class BeadToDigit extends distracted(keypadView(beadToDigitUI), 'upright') {
  override paddingTop = topMargins[$_RANK.gameSettings.gameType ?? ''] ?? 50
  /** Milliseconds between two single digits. */
  interval = 10
  beadSize: number | string = 'large'
  /** "slic-bead": one digit at a time, in the order of `slicSort`. */
  trainMode = 'complete'
  slicSort = '1'
  readonly generateSeed = generateSeed
  readonly seededRandom = seededRandom
  protected override readonly items: ItemRun = new ItemRun({
    count: () => this.question.qa?.length ?? 0,
    gapBefore: index => (this.isSliced ? (index ? this.interval : firstGap) : 0),
    rendering: index => this.rendering(this.question.qa?.[index] ?? ''),
    clear: () => this.beadClear(),
    complete: () => this.renderingComplete(),
    stays: () => this.updateKeyboardVisibility(true),
  })

  constructor(exam: ExamHost) {
    super(exam)
    this.init()
  }

  override init(): void {
    super.init()
    scaleKeyboard(this)
    initUIAndLanguage(this)
    this.initSpeedBox()
  }

  /** Everybody in a room gets the same numbers for the same question. */
  getDeterministicRandom(index: number): () => number {
    return this.seededRandom(this.generateSeed(`${$_RANK.roomId || 0}_${$_RANK.roundId || 0}_${index + 1}`))
  }

  splitBeadQuestion(text: string, order = '1'): string[] {
    return splitBeadQuestion(text, order, this.getDeterministicRandom(this.exam.current))
  }

  override restart(): void {
    this.clearDisturbAnimations()
    this.updateKeyboardVisibility(false)
    this.items.restart()
  }

  override renderingComplete(): void {
    this.updateKeyboardVisibility(true)
    this.againPlace = { x: this.middle - this.btnAgainNode.width / 2, y: this.paddingTop + 150 }
    super.renderingComplete()
  }

  protected override present(options: ViewStartOptions): void {
    // The creature needs the whole number.
    const { trainMode = 'complete', slicSort = '1' } = options.disturb === 'eat' ? {} : options
    this.trainMode = trainMode
    this.slicSort = slicSort
    this.time = options.time ?? -1
    this.interval = options.interval || 10
    this.beadSize = options.beadSize ?? this.beadSize
    const { speedBox } = this
    speedBox?.init('memory')
    if (speedBox) this.settle(speedBox, { x: (this.width - speedBox.displayWidth) / 2, y: this.paddingTop })
    this.applyTrainMode(this.question)
    this.restart()
  }

  protected override endPresentation(): void {
    this.items.stop()
  }

  protected override clear(): void {
    this.clearDisturbAnimations()
    this.beadClear()
  }

  protected override verdictPlaces(): VerdictPlaces {
    return { ...super.verdictPlaces(), mark: { x: this.middle, y: this.height / 2 } }
  }

  private get isSliced(): boolean {
    return this.trainMode === 'slic-bead'
  }

  private applyTrainMode(question: ExamQuestion): void {
    if (this.isSliced && question.q)
      question.qa = this.splitBeadQuestion(question.q.split(',')[0], this.slicSort)
  }

  private updateKeyboardVisibility(isShownInFull: boolean): void {
    const isTeacher = $_RANK.viewPoint === 'teacher' || isTeaching()
    this.showKeys(isShownInFull || isTeacher || !this.isSliced)
  }

  private setUserSpeed(): void {
    this.time = userTime('memory') ?? this.time
  }

  private rendering(text: string): number {
    if (this.isSliced) this.playSwitch()
    this.setUserSpeed()
    const abacus = takeAbacus()
    abacus.init(text, false, this.exam.beadColor)
    const fitted = scaleBead(this, abacus)
    const size = sizeFactor(this.beadSize)
    // The measures multiply; the scale doesn't.
    abacus.setScale(size)
    abacus.set({
      scaleX: fitted * size,
      scaleY: fitted * size,
      x: this.middle - abacus.contentWidth / 2,
      y: 300,
    })
    this.beads.push(this.addChild(abacus))
    this.disturbAbacus(abacus)
    return this.time
  }

  private beadClear(): void {
    this.endDisturbedItem()
    recycle(this.beads)
  }

  protected override initSpeedBox(): void {
    if (!choosesSpeed()) return
    const box = this.addChild(new SpeedBox('memory'))
    const room = Math.min(0.4 * this.width, this.keyboardNode.x - this.paddingLeft - 20)
    const scale = Math.min(1, room / box.width)
    this.speedBox = box.set({ scaleX: scale, scaleY: scale, y: this.paddingTop, zOrder: 2 })
  }
}
