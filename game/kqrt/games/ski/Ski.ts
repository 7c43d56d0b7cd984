/*
 * Shows exam questions over a slope that scrolls without end and acts out each answer. The first
 * start slides the skier in and sets the scrolling going; later ones only change the question.
 * confirm passes the reply to the exam, then starts a jump or a crash, and finAmi restores the
 * skier when that animation completes. The exam doesn't wait for this, so animationStatus keeps a
 * second answer from starting another scene on top of the first.
 */
import { randomInt } from '#common/numbers'
import { Animation, stage, timers, tweens } from '#stage'
import type { ExamHost, TemplateView } from '../../model/contract.ts'
import type { ContestTemplateSetting } from '../../model/records.ts'
import { skiUI } from '../../ui/skiUI.ts'
import { promptAnswer } from '../../views/frame/keypad.ts'
import { keypadView } from '../../views/frame/keypadView.ts'
import { playOnce, putAway, writeFitted } from '../dressing.ts'
import { slopeFormula } from '../formulas.ts'

/** Where the slope's picture begins, where it repeats, and how far it has risen by then. */
const slope = { x: -460, y: -1050, end: 3000, rise: 870 * 0.92 }

/** A child skis down an endless slope: a right answer jumps over an animal, a wrong one runs into it. */
export class Ski extends keypadView(skiUI) implements TemplateView {
  readonly templateId = 'ski'
  /** Pixels a frame. */
  readonly moveX = 30
  /**
   * Rounded to two decimals. The two fields below are worked out from it, so their order matters.
   */
  readonly bgScaleX = Math.round((stage.width / stage.designWidth) * 100) / 100
  readonly switchPoint = slope.end * this.bgScaleX
  /**
   * The picture travels from slope.x to switchPoint, 2540 pixels at scale 1, or about 84.7 frames
   * of 30. Spreading the rise of 800.4 over them gives about 9.45 pixels a frame, which makes the
   * repeat meet the beginning.
   */
  readonly correctHeightStep = slope.rise / ((this.switchPoint + slope.x * this.bgScaleX) / this.moveX)
  /** Whether the scene has begun. */
  gameStatus = false
  /** False while an answer is acted out. */
  animationStatus = true
  paddingRight = this.keyboardNode.width

  readonly right1 = this.createAni('right1')
  readonly right2 = this.createAni('right2')
  readonly right3 = this.createAni('right3')
  readonly wrong1 = this.createAni('wrong1')
  readonly wrong2 = this.createAni('wrong2')
  readonly wrong3 = this.createAni('wrong3')
  readonly jump = this.createAni('jump')
  /**
   * sendAnimal puts one of the three animals here before moveAnimal starts to read it.
   */
  animal = this.createAni('jump')
  protected override readonly logsKeys = true
  private readonly animals = [this.right1, this.right2, this.right3]
  private readonly crashes = [this.wrong1, this.wrong2, this.wrong3]

  constructor(readonly exam: ExamHost) {
    super()
    // Stays locked until show, when there is a question to answer.
    this.isLock = true
    this.set({ width: stage.width, height: stage.height })
    this.keyboardNode.zOrder = 5
    this.init()
  }

  init(): void {
    const scale = this.bgScaleX
    this.rightImg.zOrder = this.wrongImg.zOrder = 99
    this.bg.set({ scaleX: scale, x: slope.x * scale, y: slope.y })
    this.skiing.scaleX = this.skiing.scaleY = 1.5 * scale
    // The animals get no such handler: a right answer is over when the jump completes, not when
    // the animal's own animation does.
    for (const ending of [this.jump, ...this.crashes]) ending.on('complete', this, this.finAmi)
    // The question shrinks with the keypad, which would cover its end.
    this.quesTisBox.scaleX = this.quesTisBox.scaleY = this.exam.scaleKeyboard(this)
    this.eventInit()
    this.initAmi()
  }

  start(_: ContestTemplateSetting, index = this.exam.current): void {
    this.exam.current = index
    // The skier comes in once; with later questions the slope is already moving.
    if (!this.gameStatus) this.gameStart()
    this.write('')
    this.setQuesText(this.formatQuesText(this.exam.questions[index].q))
    this.show()
  }

  show(): void {
    this.isLock = false
    this.set({ zOrder: 0, visible: true })
    this.keyboardNode.visible = this.quesTisBox.visible = true
  }

  /** The slope runs on. */
  hide(): void {
    this.set({ zOrder: -1, visible: false })
  }

  confirm(answer = this.replyVal): void {
    // An empty reply only brings up the prompt; nothing reaches the exam.
    if (!answer) {
      promptAnswer()
      return
    }
    const isRight = this.exam.confirm(answer).r === 'T'
    this.keyboardNode.visible = this.quesTisBox.visible = false
    // The marks are only ever switched on here. finAmi hides both, so an answer given during an
    // animation can't remove a mark that is showing.
    this.rightImg.visible ||= isRight
    this.wrongImg.visible ||= !isRight
    if (this.animationStatus) {
      this.animationStatus = false
      if (isRight) this.sendAnimal()
      else this.crash()
    }
    // Called at once, while the animation may still be playing.
    this.exam.confirmDone()
  }

  gameStart(): void {
    this.gameStatus = true
    this.skiing.set({ interval: 30 }).play()
    const place = { x: stage.width / 2 - 100, y: stage.height / 2 + 150 }
    // The slope starts to scroll only when the skier has reached the middle.
    tweens.to(this.skiing, place, 1000, { done: () => this.movePangolin() })
  }

  movePangolin(): void {
    timers.everyTick(this, this.scroll)
  }

  formatQuesText(q: string): string {
    return slopeFormula(q)
  }

  setQuesText(text: string): void {
    writeFitted(this.quesText, text, this.quesTisBox.width)
    this.quesText.set({ centerX: 0, centerY: 0 })
  }

  initAmi(): void {
    for (const animation of [this.jump, ...this.animals, ...this.crashes]) putAway(animation)
  }

  finAmi(): void {
    this.initAmi()
    // Without this, moveAnimal would find the jump put away and the animal still in range, and
    // start the jump again.
    timers.clear(this, this.moveAnimal)
    this.rightImg.visible = this.wrongImg.visible = false
    this.skiing.visible = this.animationStatus = true
  }

  private createAni(name: string): Animation {
    const { x, y } = this.skiing
    return this.addChild(new Animation()).set({ source: `skiAni/${name}.ani`, x, y, visible: false })
  }

  private scroll(): void {
    const { bg } = this
    bg.x -= this.moveX
    bg.y -= this.correctHeightStep
    // Puts the picture back to where it began, both across and up, so the climb doesn't add up
    // over the rounds.
    if (bg.x <= -this.switchPoint) bg.set({ x: slope.x * this.bgScaleX, y: slope.y })
  }

  private sendAnimal(): void {
    this.animal = this.animals[randomInt(2)]
    playOnce(this.animal.set({ x: stage.width, y: stage.height - 100, scaleX: 1.2, scaleY: 1.2 }))
    timers.everyTick(this, this.moveAnimal)
  }

  private moveAnimal(): void {
    const { animal, skiing, jump } = this
    // Moves by the same steps as the slope, so the animal seems to stand still on it.
    animal.x -= this.moveX
    animal.y -= this.correctHeightStep
    // Waits until the animal has covered a tenth of the stage: at a width of 1920 that is 192
    // pixels, reached on the seventh tick with 210. Once the jump is visible, only the animal
    // moves on.
    if (jump.visible || stage.width - animal.x < 0.1 * stage.width) return
    skiing.visible = false
    playOnce(jump.set({ x: skiing.x + 298, y: skiing.y, scaleX: 1.7, scaleY: 1.7 }))
  }

  private crash(): void {
    const { x, y } = this.skiing
    playOnce(this.crashes[randomInt(2)].set({ x: x - 50, y: y - 100, scaleX: 1.2, scaleY: 1.2 }))
    // Hidden so that the skier isn't seen beside the crash; finAmi shows it again.
    this.skiing.visible = false
  }
}
