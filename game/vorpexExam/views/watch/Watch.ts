import type { Rect, Sprite, Text } from '#stage'
import type { ExamHost, ViewStartOptions } from '../../model/contract.ts'
import { hasReadingTime } from '../../model/countdowns.ts'
import { boxOf, freeBottom, freeTop } from '../../model/freePlaces.ts'
import { $_color } from '../../state/theme.ts'
import type { VerdictPlaces } from '../frame/questionView.ts'
import { initUIAndLanguage, scaleKeyboard } from '../frame/theming.ts'
import { addSpace, fitProduct, placeScroll, type Room } from './placing.ts'
import { composeQuestion, shiftSpace } from './questionText.ts'
import { WatchScroll } from './WatchScroll.ts'

/** Shows a sum to read, still or scrolling by, and takes the answer on the keypad. */
export class Watch extends WatchScroll {
  readonly questionRenderingText: Text = this.sprite.questionRenderingText
  /** -1 stands still. */
  speed: number | string = 0
  /** Of the line under a column; the theme sets it. */
  drawLineColor = '#ffffff'
  /** Where the sum stood before its first question. */
  boundsInfo: Pick<Rect, 'x' | 'y'> | undefined
  /** Kept as they are given: a sum to read has no distractions. */
  disturb = ''
  disturbMode = ''
  readonly addSpace = addSpace
  readonly shiftSpace = shiftSpace

  constructor(exam: ExamHost) {
    super(exam)
    this.init()
  }

  override init(): void {
    super.init()
    scaleKeyboard(this)
    initUIAndLanguage(this)
    this.questionRenderingInit()
    this.initSpeedBox()
    this.keyboardBg.set({ bgColor: $_color.bgColor, width: this.paddingRight + 100 })
  }

  /** After the theme, whose font for labels isn't that of a sum. */
  questionRenderingInit(): void {
    this.window.addChild(this.sprite).lineColor = this.drawLineColor
  }

  /** All has scrolled by, or the time to read is over. */
  questionRenderingComplete(): void {
    this.endPresentation()
    // The wider the screen, the wider the ranking beside it.
    this.againPlace.x = Math.max(400, this.paddingLeft + 16)
    this.renderingComplete()
  }

  protected override present(options: ViewStartOptions): void {
    const { exam, question } = this
    this.endPresentation()
    this.disturb = options.disturb ?? ''
    this.disturbMode = options.disturbMode ?? ''
    this.speed = options.speed ?? this.speed
    this.isHorizontal = options.isHorizontal ?? this.isHorizontal

    this.showKeys(true)
    this.speedBox?.init('mental')
    this.sprite.write(
      composeQuestion(question, { ...options, isHorizontal: this.isHorizontal }, exam.qparams),
    )
    this.boundsInfo ??= { x: this.sprite.x, y: this.sprite.y }
    this.sprite.set(this.boundsInfo)
    this.startScroll()
    const { speedBox, keyboardNode, keyboardReplyNode, labelText } = this
    const hint = this.hintFor(options)
    // The exam's label says the same.
    if (hint !== `(${labelText?.text})`)
      this.showHint(hint, speedBox?.visible ? speedBox.y - 8 : keyboardReplyNode.y - 20)
    this.fitKeypad(speedBox?.visible && labelText ? (labelText.height + 15) / keyboardNode.scaleY : 0)
    this.isShowLabelText('show')
  }

  /** The selector too. */
  protected override get headHeight(): number {
    const { speedBox, keyboardReplyNode: field } = this
    return Math.max(super.headHeight, speedBox?.visible ? field.y - speedBox.y : 0)
  }

  /** Nothing stands where a sum scrolls by. */
  protected override ownPlaces(node: Sprite): Rect[] {
    const places = super.ownPlaces(node)
    return node === this.labelText && this.isQuestionScrolling ? [...places, boxOf(this.window)] : places
  }

  override restart(): void {
    const { exam } = this
    const setting = exam.templateSettings[exam.current]
    if (hasReadingTime(setting)) {
      exam.onendTimer()
      exam.onstartTimer(setting.readTimes ?? 0, setting.writeTimes ?? -1)
    }
    this.sprite.visible = true
    this.startScroll()
  }

  protected override endPresentation(): void {
    this.completeQuestionScroll()
  }

  protected override clear(): void {
    this.sprite.clear()
  }

  protected override verdictPlaces(): VerdictPlaces {
    const { paddingLeft: left, room, height } = this
    return {
      mark: { x: left + room.width / 2, y: height / 2 },
      robot: { x: left + room.width - 150, y: height - 60 },
    }
  }

  private get room(): Room {
    const { exam, width, height, paddingLeft, paddingRight } = this
    const end = width - paddingRight - 50
    const taken = exam.taken()
    const top = Math.max(100, freeTop(taken, paddingLeft, end))
    const bottom = Math.max(100, height - freeBottom(taken, paddingLeft, end))
    return { width: end - paddingLeft, height, top, bottom }
  }

  /** Or puts it in the middle, if it is to stand still. */
  private startScroll(): void {
    const isStill = this.speed === -1 || this.time === -1
    this.window.set({ x: this.paddingLeft, width: this.room.width + 50, height: this.height })
    // A row leaves to the left, a column passes beside the keys.
    this.keyboardNode.zOrder = this.isHorizontal ? 2 : 1
    if (this.speedBox) this.speedBox.visible = !isStill
    if (isStill) this.sprite.standStill(this.room, this.isHorizontal)
    else this.slide()
  }

  private slide(): void {
    const { sprite, room, isHorizontal } = this
    this.setUserSpeed()
    const { from, to } = placeScroll(sprite.ink, room, isHorizontal)
    sprite.place(
      this.isProductExam ? { ...from, ...fitProduct(sprite.ink, room, this.width, this.paddingLeft) } : from,
    )
    const duration = Number.isNaN(Number(this.speed)) ? this.time : this.getScrollTotalTime()
    this.startQuestionScroll(isHorizontal ? { x: to } : { y: to }, duration, true)
    this.offerToShell()
  }

  /** An exam that begins with a multiplication fits all its scrolling sums in a way of its own. */
  private get isProductExam(): boolean {
    const [{ t = '', qa = [] }] = this.exam.questions
    return ['multiply', 'decimal_multiply'].includes(t) && qa.length > 1
  }
}

/** The same for a sum that is done on the abacus. */
export class WatchBead extends Watch {}
