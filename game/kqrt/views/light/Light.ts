import { randomArray } from '#common/numbers'
import { flashedTexts } from '#shared/operands'
import { Box, ease, type Label, type Point, type Sprite, Text, timers, tweens } from '#stage'
import type { Tween } from '#stage/tweens'
import type { ExamHost } from '../../model/contract.ts'
import { gearsOf } from '../../model/gears.ts'
import { isLightningGroup } from '../../model/judging.ts'
import type { ContestTemplateSetting } from '../../model/records.ts'
import { Util } from '../../Util/Util.ts'
import { lightUI } from '../../ui/viewLayouts.ts'
import type { RollingStrips, Strip } from '../dormant/RollingStrips.ts'
import { gearedView } from '../frame/gearedView.ts'
import { placeKeypad } from '../frame/keypad.ts'
import { DisturbView } from './DisturbView.ts'
import { ObstacleView } from './ObstacleView.ts'
import { boxOf, type Flight, innerFlight, outerFlight, randomSpot, type Size } from './paths.ts'

const DisturbMode = { spot: 1, obstacles: 2, internal: 3, external: 4, strips: 5 } as const
const fontSize = 300
/** Seconds that a lightning group has for an answer. */
const answerTime = 10
const speedSteps: Readonly<Record<string, number>> = {
  btn_left_big: -1,
  btn_left: -0.1,
  btn_right: 0.1,
  btn_right_big: 1,
}

/** Flashes the operands, hard to read in a run without a group, and then offers the keypad. */
export class Light extends gearedView(lightUI, gearsOf.light) {
  readonly templateId = 'light'
  /** The gap before each operand; it holds until a setting names another. */
  intervalTime = 10
  disturbMode = 0
  readonly countdownText = new Text()
  lightQTween: Tween | undefined
  readonly randomArray = randomArray
  /** Holds the rolling strips while there are some. */
  private roll: Sprite | undefined
  private strips: RollingStrips | undefined

  constructor(exam: ExamHost) {
    super(exam)
    this.init(exam)
  }

  init(exam: ExamHost): void {
    placeKeypad(this, exam)
    this.btnAgainNode.centerX = 0
    this.eventInit()
    this.questionLabelNode.font = 'tvhand'
    this.addChild(this.countdownText).set({ fontSize: 80, color: '#ffffff', visible: false })
  }

  override initGearBox(): void {
    if (this.isInitGearBox) return
    super.initGearBox()
    this.gearBox.visible = this.hasGroup
  }

  override setSpeed(gear: number): void {
    super.setSpeed(gear)
    this.exam.speedNum = this.time
    this.exam.speedIdx = gear - 1
  }

  /** A finer choice than the gears, which this page never offers. */
  initSpeedBox(): void {
    for (const target of this.speedBox.children.filter(({ name }) => name in speedSteps))
      target.on('click', this, () => this.clickSpeed({ target }))
  }

  clickSpeed({ target }: { target: Sprite }): void {
    const seconds = Math.min(Math.max(Number(this.speedText.text) + speedSteps[target.name], 0.1), 1.5)
    this.speedText.text = seconds.toFixed(1)
    this.time = Number(this.speedText.text) * 1000
  }

  countTimer(seconds: number): void {
    if (seconds === 0) {
      this.confirm('-')
      return
    }
    this.countdownText.set({ text: String(seconds), visible: true })
    timers.chain(1000, this, this.countTimer, [seconds - 1])
  }

  /** In a lightning group each answer has its time, and the part's clock is not shown. */
  initParam(): void {
    const { loveBox, modeNameNode: name, timeNodeBG } = this.exam
    loveBox.set({ x: name.x, y: name.y + name.height + 20 })
    timeNodeBG.visible = false
    // In the answer's field it could be taken for a digit.
    this.countdownText.set({ x: this.keyboardNode.x - 150, y: 180 })
  }

  override start(setting: ContestTemplateSetting, index?: number): void {
    const { exam } = this
    if (setting.intervalTime) this.intervalTime = setting.intervalTime * 1000
    this.showKeys(false)
    this.time = this.gearTime > 0 ? this.gearTime : (setting.time ?? this.time)
    if (!this.hasGroup) this.disturbMode = exam.disturbMode
    this.initGearBox()
    if (isLightningGroup(exam)) this.initParam()
    else exam.resetBaseNodePoint(this.templateId)
    super.start(setting, index)
  }

  restart(): void {
    this.current = -1
    this.renderingAutoNext()
  }

  rendering(text: string): void {
    const { disturbMode: mode } = this
    if (mode === DisturbMode.strips) {
      const { t, q } = this.question
      this.rollingInterference(/multiply|divide/.test(t) ? [q] : q.split(',')).catch(Util.catchError)
      return
    }
    if (mode === DisturbMode.spot) this.showAtRandom(text)
    else if (mode === DisturbMode.obstacles) this.showInGrid(text)
    else if (mode === DisturbMode.internal) this.internalReflection(text)
    else if (mode === DisturbMode.external) this.externalReflection(text)
    else this.showPlainly(text)
    // Also for a number in flight, whose own end would come a part of a frame late each time.
    timers.chain(this.time, this, this.renderingAutoNext)
  }

  renderingAutoNext(): void {
    this.hideOperand()
    const text = flashedTexts(this.question)[this.current + 1]
    if (text === undefined) {
      this.renderingComplete()
      return
    }
    this.current++
    timers.chain(this.intervalTime, this, this.afterGap, [text])
  }

  internalReflection(text: string): void {
    this.fly(text, innerFlight)
  }

  externalReflection(text: string): void {
    this.fly(text, outerFlight)
  }

  /** No exam chooses this mode, so its code comes only when it is wanted. */
  async rollingInterference(items: readonly string[]): Promise<void> {
    this.hideOperand()
    this.clearRoll()
    const holder = this.addChild(new Box())
    this.roll = holder
    const { RollingStrips } = await import('../dormant/RollingStrips.ts')
    if (holder.destroyed) return
    const onHalt = () => this.exam.switchAudio.play()
    this.strips = holder.addChild(new RollingStrips(this, onHalt, () => this.renderingComplete()))
    this.RollScroll(items)
  }

  getRoll(items: readonly string[]): Strip[] {
    return this.strips?.stack(items) ?? []
  }

  RollScroll(items: readonly string[]): void {
    this.strips?.start(this.getRoll(items))
  }

  clearRoll(): void {
    this.roll?.destroy()
    this.roll = this.strips = undefined
  }

  override stop(): void {
    super.stop()
    this.endFlash()
    this.countdownText.visible = false
    this.showKeys(false)
  }

  /** Another kind of question may follow, whose clock is shown. */
  override hide(): void {
    super.hide()
    if (isLightningGroup(this.exam)) this.exam.timeNodeBG.visible = true
  }

  clear(): void {
    this.stop()
  }

  renderingComplete(): void {
    this.endFlash()
    this.showKeys(true)
    if (isLightningGroup(this.exam)) this.countTimer(answerTime)
  }

  override onBtnAgainClick(): void {
    if (!this.isReplyLocked) this.showKeys(false)
    super.onBtnAgainClick()
  }

  protected override answer(value: string, index: number): void {
    const { exam } = this
    this.countdownText.visible = false
    timers.clear(this, this.countTimer)
    if (isLightningGroup(exam) && !exam.isPractice) {
      this.countAnswerTime()
      exam.confirmPromise(value, undefined, index).catch(Util.catchError)
    } else super.answer(value, index)
  }

  private get hasGroup(): boolean {
    return this.exam.groupName !== this.exam.groupTitle
  }

  private afterGap(text: string): void {
    this.exam.switchAudio.play()
    this.rendering(text)
  }

  /** Writes the label, in the middle of the view and no wider than it. */
  private setLabel(text: string): Label {
    const label = this.questionLabelNode
    label.set({ text, fontSize, width: 0, height: 0, color: '#ffffff', stroke: 0, alpha: 1, visible: true })
    const scale = Math.min(1, (this.displayWidth - 160) / label.width)
    label.set({ scaleX: scale, scaleY: scale })
    return label.set({ x: (this.width - label.displayWidth) / 2, y: (this.height - label.displayHeight) / 2 })
  }

  private showPlainly(text: string): void {
    hideOverlays()
    this.setLabel(text)
  }

  private showAtRandom(text: string): void {
    const box = boxOf(text.length, 250)
    // Brown alone is lost on the blackboard.
    const look = { fontSize: 250, zOrder: 2, color: '#6f4e42', stroke: 5, strokeColor: '#e8dcc8' }
    const label = this.setLabel(text).set({ ...look, ...box })
    label.set(this.inView(randomSpot(box, this)))
  }

  /** A number that the grid can't hold is shown plainly. */
  private showInGrid(text: string): void {
    ObstacleView.show(this)
    this.fadeFrame(0.3)
    if (!ObstacleView.showNumber(text)) this.showPlainly(text)
  }

  private fly(text: string, flightOf: (box: Size, view: Size) => Flight): void {
    const box = boxOf(text.replaceAll(',', '').length, fontSize)
    const { from, to } = flightOf(box, this)
    const label = this.setLabel(text).set({ ...box, ...from, alpha: 0 })
    this.lightQTween = tweens.to(label, { ...this.inView(to), alpha: 1 }, this.time, { ease: ease.cubicOut })
  }

  /** Moves a place of the label just so far that no digit of a long number lies off the screen. */
  private inView({ x, y }: Point): Point {
    const { width, textWidth, scaleX } = this.questionLabelNode
    const [left, right] = [width - textWidth, width + textWidth].map(edge => (edge * scaleX) / 2)
    return { x: Math.min(Math.max(x, -left), this.width - right), y }
  }

  private hideOperand(): void {
    this.lightQTween?.stop()
    this.lightQTween = undefined
    this.questionLabelNode.set({ text: '', visible: false })
  }

  private endFlash(): void {
    hideOverlays()
    this.fadeFrame(1)
    this.clearRoll()
    this.hideOperand()
  }

  /** The clock and the hearts lie on the grid's first cells, which may hold the number. */
  private fadeFrame(alpha: number): void {
    this.exam.timeNodeBG.alpha = this.exam.loveBox.alpha = alpha
  }

  private showKeys(visible: boolean): void {
    this.keyboardNode.visible = this.gearBox.visible = visible
  }
}

function hideOverlays(): void {
  DisturbView.hide()
  ObstacleView.hide()
}
