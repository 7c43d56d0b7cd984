import { eventInit } from '#shared/keypad/keys'
import { Panel, type Point, stage } from '#stage'
import { game } from '../../Game.ts'
import type { ExamHost, KeyboardKey, ViewStartOptions } from '../../model/contract.ts'
import { hasReadingTime } from '../../model/countdowns.ts'
import { $_GAME } from '../../state/address.ts'
import { $_RANK } from '../../state/round.ts'
import { getSpeedConfig } from '../../state/speedConfig.ts'
import { $_color } from '../../state/theme.ts'
import { watchUI } from '../../ui/watchUI.ts'
import { quicklyAdaptfontSize } from '../../widgets/translation.ts'
import { answerHint } from '../frame/answerHint.ts'
import { questionView } from '../frame/questionView.ts'
import { Reply } from '../frame/Reply.ts'
import { initUIAndLanguage, scaleKeyboard } from '../frame/theming.ts'
import { SpeedBox } from '../SpeedBox.ts'
import { getScrollTotalTime, placeScroll, type Room } from './placing.ts'
import { composeQuestion } from './questionText.ts'
import { Scroll } from './Scroll.ts'
import { WrittenSum } from './WrittenSum.ts'

/** Titles stand above a still sum; bars of team games need more room. */
const topMargins: Readonly<Record<string, number>> = { again: 118, boat: 158 }

/** What the clock of a timed round takes up of the room above the keys. */
const clockWidth = 190

/** A gear chosen this late changes nothing any more. */
const lastMoment = 100

/** Shows a sum to read, still or scrolling by, and takes the answer on the keypad. */
export class Watch extends questionView(watchUI) {
  readonly sprite: WrittenSum
  /** There when students choose how fast sums scroll. */
  readonly speedBox: SpeedBox | undefined
  paddingRight = this.keyboardNode.width
  /** A row that scrolls out of the room doesn't show between the ranking's names. */
  private readonly window = this.addChild(new Panel())
  private readonly reply = new Reply(this, this.exam)
  private readonly scroll: Scroll

  /** Milliseconds that a scrolling sum needs across the room. */
  private time = 3000
  /** -1 stands still. */
  private speed: number | string = 0
  private isHorizontal = false

  constructor(exam: ExamHost) {
    super(exam)
    eventInit(this)
    this.divisible.on('click', this, this.divisibleClick, ['E'])
    this.indivisible.on('click', this, this.divisibleClick, ['N'])
    scaleKeyboard(this)
    initUIAndLanguage(this)
    if ($_RANK.gameSettings.studentCanControlSpeed && $_RANK.viewPoint === 'student')
      this.speedBox = this.initSpeedBox()
    this.keyboardBg.set({ bgColor: $_color.bgColor, width: this.paddingRight + 100 })
    this.sprite = this.window.addChild(new WrittenSum())
    this.scroll = new Scroll(this.sprite, () => this.questionRenderingComplete())
  }

  onKeyboardBtnClick(key: KeyboardKey): void {
    if (this.isReplyLocked) return
    game.clickAudioPlay()
    if (key === 'ok') this.confirm(this.reply.replyVal)
    else this.reply.press(key)
  }

  /** All has scrolled by, or the time to read is over. */
  questionRenderingComplete(): void {
    this.endPresentation()
    // The wider the screen, the wider the ranking beside it.
    this.btnAgainNode.x = Math.max(400, this.paddingLeft + 16)
    this.renderingComplete()
  }

  protected override present(options: ViewStartOptions): void {
    const { exam } = this
    const question = exam.questions[exam.current]
    const { t = '' } = question
    this.time = options.time ?? this.time
    this.speed = options.speed ?? this.speed
    this.isHorizontal = options.isHorizontal ?? this.isHorizontal

    const isDivisibility = /^divide4_[en]$/.test(t)
    this.keyboardNode.visible = !isDivisibility
    this.divisible.visible = this.indivisible.visible = isDivisibility
    this.reply.answers(t)
    this.speedBox?.init('mental')
    // The exam's own label would lie under the keypad's hint, which says the same.
    if (options.labelText) options.labelText.visible = false
    this.sprite.write(
      composeQuestion(question, { ...options, isHorizontal: this.isHorizontal }, exam.qparams),
    )
    this.showSum()
    this.showHint(answerHint(question, options.ansDecimal))
  }

  protected override replay(): void {
    const { exam } = this
    const setting = exam.templateSettings[exam.current]
    if (hasReadingTime(setting)) {
      exam.onendTimer()
      exam.onstartTimer(setting.readTimes ?? 0, setting.writeTimes ?? -1)
    }
    this.sprite.visible = true
    this.showSum()
  }

  /** The sum scrolls on beside the verdict. */
  protected override answered(): void {}

  protected override endPresentation(): void {
    this.scroll.completeQuestionScroll()
    this.sprite.takeBack()
  }

  protected override clear(): void {
    this.endPresentation()
    this.sprite.clear()
    this.reply.write('')
  }

  protected override get verdictPlaces(): { mark: Point; robot: Point } {
    const { paddingLeft: left, room, height } = this
    return {
      mark: { x: left + room.width / 2, y: height / 2 },
      robot: { x: left + room.width - 150, y: height - 60 },
    }
  }

  /** What the ranking takes up. */
  get paddingLeft(): number {
    return Math.max(50, this.exam.rank?.displayWidth ?? 0)
  }

  private get room(): Room {
    const { exam, width, height, paddingLeft, paddingRight } = this
    const title = (exam.modeNameNode.top ?? 0) + 38
    const top = Math.max(100, title, topMargins[$_RANK.gameSettings.gameType ?? ''] ?? 0)
    return { width: width - paddingRight - paddingLeft - 50, height, top }
  }

  private showSum(): void {
    const isStill = this.speed === -1 || this.time === -1
    this.window.set({ x: this.paddingLeft, width: this.room.width + 50, height: this.height })
    // A row leaves to the left, a column passes beside the keys.
    this.keyboardNode.zOrder = this.isHorizontal ? 2 : 1
    if (this.speedBox) this.speedBox.visible = !isStill
    if (isStill) this.sprite.standStill(this.room, this.isHorizontal)
    else this.startScroll()
  }

  private startScroll(): void {
    const { sprite, room, isHorizontal } = this
    this.setUserSpeed()
    const { from, to } = placeScroll(sprite.ink, room, isHorizontal)
    sprite.place(from)
    const duration = Number.isNaN(Number(this.speed)) ? this.time : this.scrollTime
    this.scroll.startQuestionScroll(isHorizontal ? 'x' : 'y', to, duration)
    if ($_GAME.useHtml && duration > 0 && !isHorizontal && !sprite.hasMark) {
      sprite.giveToShell(this.window, duration)
    }
  }

  private get scrollTime(): number {
    const { ink } = this.sprite
    return this.isHorizontal
      ? getScrollTotalTime(this.time, this.room.width + 50, ink.width)
      : getScrollTotalTime(this.time, this.height, ink.height)
  }

  private setUserSpeed(): void {
    const seconds = this.speedBox && getSpeedConfig('mental')
    if (seconds) this.time = 1000 * seconds
  }

  /** Another pace holds at once. */
  private speedChange(): void {
    const { scroll, sprite } = this
    if (!scroll.isQuestionScrolling || scroll.timeLeft <= lastMoment) return
    this.setUserSpeed()
    scroll.changePace(this.scrollTime)
    if (sprite.isAtShell) sprite.changePaceAtShell(scroll.timeLeft)
  }

  private divisibleClick(answer: string): void {
    // Who only looks on can't use the keypad, nor what stands in its place.
    if (this.isReplyLocked || !this.keyboardNode.mouseEnabled) return
    game.clickAudioPlay()
    this.confirm(answer)
  }

  private initSpeedBox(): SpeedBox {
    const { keyboardNode, keyboardReplyNode, clockRoom } = this
    const box = new SpeedBox('mental', { onChange: () => this.speedChange() })
    const isWide = keyboardNode.scaleX > 0.95
    const scale = Math.min(
      isWide ? 0.85 : (0.4 * stage.width) / box.width,
      (keyboardNode.width - clockRoom) / box.width,
    )
    const y = keyboardReplyNode.y - box.height - (isWide ? 3 : 8)
    const right = Math.max(20, clockRoom)
    return keyboardNode.addChild(
      box.set({ scaleX: scale, scaleY: scale, right, y, zOrder: 1, visible: false }),
    )
  }

  /** In the keypad's own units. */
  private get clockRoom(): number {
    return $_RANK.time ? clockWidth / this.keyboardNode.scaleX : 0
  }

  private showHint(text: string | undefined): void {
    const { keepDecimalsNode, speedBox, keyboardReplyNode, keyboardNode } = this
    keepDecimalsNode.width = keyboardNode.width - this.clockRoom
    keepDecimalsNode.visible = text !== undefined
    keepDecimalsNode.text = text ?? ''
    quicklyAdaptfontSize(keepDecimalsNode)
    const below = speedBox?.visible ? speedBox.y : keyboardReplyNode.y
    keepDecimalsNode.y = below - keepDecimalsNode.height - 20
  }
}
