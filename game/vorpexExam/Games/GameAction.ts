/*
 * Runs one question at a time over a duel's board: start resets the panel, takes over the options
 * and places the boxes, and present then speaks, flashes or writes the question. Answers from the
 * confirm button and the two divisibility buttons meet in confirm, which passes them to the exam,
 * tells the board the result and moves on after the feedback. The current index belongs to the
 * exam and is shared, so the feedback's callback compares it before acting. In a teacher's view
 * the same panel only mirrors a student, and the restore methods fill it in.
 */
import { isSecondTap } from '#shared/keypad/secondTap'
import { type Rect, type Sprite, stage, timers } from '#stage'
import type { Exam } from '../exam/Exam.ts'
import { GApi } from '../GApi/GApi.ts'
import { game } from '../Game.ts'
import { getLang } from '../lang.ts'
import type { ViewStartOptions } from '../model/contract.ts'
import type { DuelPanel } from '../model/duel.ts'
import { boxOf, freePlace, freeTop } from '../model/freePlaces.ts'
import { $_configs } from '../state/address.ts'
import { $_RANK, $_USER, choosesSpeed, isTeaching } from '../state/round.ts'
import { Feedback } from '../views/frame/Feedback.ts'
import { SpeedBox } from '../views/SpeedBox.ts'
import { quicklyAdaptfontSize } from '../widgets/translation.ts'
import { PanelConsole } from './panel/PanelConsole.ts'

/**
 * Asks the questions of a duel game over its board, in place of the exam's views. It is built up in the folder
 * `panel`: keypad, texts, beads, speech, console.
 */
export class GameAction extends PanelConsole implements DuelPanel {
  canStart = false
  speedBox: SpeedBox | undefined
  speed: ViewStartOptions['speed'] = 0
  /** Left of the column: a phone's notch, or the teacher's ranking. */
  safeArea = 0
  readonly getLang = getLang
  private readonly feedback = new Feedback(this, this.exam)

  constructor(exam: Exam) {
    super(exam)
    this.set({ width: stage.width, height: stage.height, visible: false })
    this.init()
  }

  init(): void {
    const { exam, width, qLabelBox, btnConfirmNode, userBloodBox } = this
    this.questionRenderingInit()
    if ($_RANK.gameSettings.gameType === 'relay') qLabelBox.y = 40
    this.initKeypad()
    this.btnAgainNode.on('mousedown', this, this.onBtnAgainClick)
    btnConfirmNode.on('mousedown', this, this.onBtnConfirmClick)
    this.divisible.on('mousedown', this, this.onDivisibleClick, ['E'])
    this.indivisible.on('mousedown', this, this.onDivisibleClick, ['N'])
    this.lockKeyboardAndAbacusForTeacher()
    if (exam.isTeacherView) this.setKeyboardOnlyShowInput()
    if ($_configs.isTestingInLocal) this.initConsole()

    // Both boxes are limited to a fifth of the width, measured on the student's own, and are never
    // enlarged. With a width of 1920 the limit is 384: a box 480 wide gets the scale 0.8, while
    // one 300 wide gives 1.28 and skips the loop.
    const bloodScale = (0.2 * width) / userBloodBox.displayWidth
    for (const box of bloodScale < 1 ? [userBloodBox, this.enemyBloodBox] : [])
      box.scaleX = box.scaleY = bloodScale
    qLabelBox.set({ width: 0.77 * width, centerX: 0 })
    this.qAbacusBox.width = 0.5 * width
    this.abacusBox.set({ width: 0.6 * width, mouseEnabled: true })
    btnConfirmNode.scaleX = btnConfirmNode.scaleY = Math.min(1, (0.15 * width) / btnConfirmNode.width)
    if ($_RANK.time > 0) this.placeClock()
    this.initSpeedBox()
    this.clear()
  }

  questionRenderingInit(): void {
    const { deviceWidth, deviceHeight } = stage
    // A screen more than twice as wide as it is high gets a margin of 25 device pixels, turned
    // into stage units. At 844 by 390 and a width of 1920 that is 25 * 1920 / 844, about 57.
    const notch = deviceWidth > 2 * deviceHeight ? (25 * this.width) / deviceWidth : 0
    this.safeArea = this.exam.isTeacherView ? 400 : notch
    this.vertical.set({ x: this.safeArea, width: this.vertical.width })
    this.questionRenderingText.set({ fontSize: 100, color: '#ffffff', leading: 20, align: 'right' })
  }

  initSpeedBox(): void {
    // Without a choice of speed the box stays undefined, which is why its other uses here ask with
    // `?.`.
    if (!choosesSpeed()) return
    this.speedBox = this.addChild(new SpeedBox('listen', () => this.speedChange()))
    this.speedBox.set({ right: this.keyboardWidth + 10, top: 280, visible: false })
    // Over a board it needs the look that the keys have, in either theme.
    this.speedBox.gearBoxTitle.set({ color: '#ffffff', stroke: 5, strokeColor: '#123158' })
  }

  private placeClock(): void {
    // Reads the size of the question's box, so init must set that box's width first. The clock is
    // centred on its height: a box 100 high at y 40 puts a clock 60 high at y 60.
    const { x, y, width, height } = this.qLabelBox
    const { clock } = this.exam
    clock?.set({ x: x + width + 20, y: y + (height - clock.displayHeight) / 2, visible: true })
  }

  // A question

  start(options: ViewStartOptions, index = this.exam.current): void {
    // Clearing comes first, as it cancels the pending steps and the speech of the question before,
    // which could otherwise still change the nodes set up below.
    this.clear()
    this.exam.current = index
    this.qt = this.question.t ?? ''
    // Only a question whose type contains "plus" or "minus" can stand in a column, and only if the
    // options don't ask for a line. So "divide4_e" is horizontal whatever the options say.
    this.isHorizontal = Boolean(options.isHorizontal) || !/plus|minus/.test(this.qt)
    this.divide4EN = this.qt === 'divide4_e' || this.qt === 'divide4_n'
    this.expMode = options.expMode ?? ''
    // Speed, interval and the number of repeats carry over from the question before when the
    // options leave them out, whereas the mode and the time fall back to empty and 0.
    this.speed = options.speed ?? this.speed
    this.time = options.time ?? 0
    this.interval = options.interval ?? this.interval
    this.canShowAgainTime = options.showAgainTime ?? this.canShowAgainTime
    this.doAgainTime = 0
    this.canDoAgain = true
    this.writeReply('')
    // The boxes are placed before the button, because for a drawn answer initBtnAgainNode reads
    // the place of the abacus box.
    this.placeBoxes()
    this.initBtnAgainNode()
    this.prepareKeypad(options)

    const isHeard = this.isTemListenGroup()
    this.speedBox?.set({ visible: isHeard }).init(/^listen(Bead)?$/.test(this.group) ? 'listen' : 'other')
    if (isHeard) this.times = timers.now()
    else this.showAnswerMeans()
    // Keys are hidden while a question is heard or flashed, and for answers drawn on the abacus.
    if (isHeard || this.isDrawing || this.isFlashed) this.keyboardNode.visible = false
    if (this.isDrawing) {
      this.btnConfirmNode.set({ visible: true, disabled: true })
      this.abacusBox.visible = !isHeard
      this.initDrawBead()
    }
    this.present(true)
    // Has to follow the hiding above: in a teacher's view it makes the keypad visible again, and
    // then takes the mouse away from the keys.
    this.lockKeyboardAndAbacusForTeacher()
  }

  hideQuestion(): void {
    ;(this.isHorizontal ? this.qLabelBox : this.vertical).visible = false
  }

  /**
   * Gives the places that are occupied at this moment. Hidden nodes are left out, as is a speed
   * box that was never made.
   */
  taken(): Rect[] {
    const { qLabelBox, qAbacusBox, abacusBox, vertical, keyboardNode, btnConfirmNode, speedBox } = this
    const nodes = [qLabelBox, qAbacusBox, abacusBox, vertical, keyboardNode, btnConfirmNode, speedBox]
    const boxes = nodes.flatMap(node => (node?.visible ? boxOf(node) : []))
    // The button to look again comes later.
    return [...boxes, boxOf(this.btnAgainNode), ...this.bloodPlaces()]
  }

  /** Both, as a monster may be chosen at any time. */
  private bloodPlaces(): Rect[] {
    return this.userBloodBox.visible ? [this.userBloodBox, this.enemyBloodBox].map(boxOf) : []
  }

  /** The grounds of a question stand between the castle's signs and the student's skills. */
  private placeBoxes(): void {
    const { exam, qAbacusBox, abacusBox, vertical, width, height } = this
    const skills = exam.gameTemplate?.skillBox
    const bloods = this.bloodPlaces()
    const below = skills?.visible ? [boxOf(skills)] : []
    const clock = exam.clock ? [boxOf(exam.clock)] : []
    // Keeps the size of the box, centres it across the width and takes `y` as the wish, from which
    // freePlace works out a place clear of `taken`.
    const place = (box: Sprite, y: number, taken: readonly Rect[]) =>
      box.set(freePlace({ ...boxOf(box), x: (width - box.width) / 2, y }, taken, this))
    place(qAbacusBox, 26, [...bloods, ...clock, this.keyboardBounds])
    place(abacusBox, 519, below)
    const top = freeTop(bloods, vertical.x, vertical.x + vertical.width)
    // Leaves a gap of 5 above the skills: with skills at y 900 and a top of 200 the column is 695
    // high. Without skills the added 5 cancels the gap, and the column reaches the bottom edge.
    vertical.set({ y: top, height: (below.at(0)?.y ?? height + 5) - 5 - top })
  }

  questionRenderingComplete(): void {
    this.hideQuestion()
    this.showAgainButtonIfNeeded()
  }

  /** Nothing of the question sounds or moves any more. */
  stop(): void {
    this.cancelStep()
    this.stopScroll()
    this.hush()
  }

  /** The student has no life left; no countdown answers in the student's name either. */
  retire(): void {
    this.stop()
    // Ending the timer is needed beside stop, which only ends steps, scrolling and speech.
    this.exam.onendTimer()
    this.visible = this.canStart = false
  }

  private get isFlashed(): boolean {
    return this.kind?.comes === 'flashed'
  }

  /**
   * Hides the question and its buttons, so that start and present only have to show what the new
   * question needs. The keypad and the speed box are not among these nodes; start deals with them
   * itself.
   */
  private clear(): void {
    this.stop()
    this.abacusClear()
    this.questionRenderingText.text = this.qLabel.text = ''
    const { vertical, btnAgainNode, qLabelBox, qAbacusBox, abacusBox, noteNode, btnConfirmNode, qLabel } =
      this
    const parts = [vertical, btnAgainNode, qLabelBox, qAbacusBox, abacusBox, noteNode, btnConfirmNode, qLabel]
    for (const node of [...parts, this.divisible, this.indivisible]) node.visible = false
  }

  /** Shows or speaks the question, at its start and when the student asks for it again. */
  private present(isFirst: boolean): void {
    const { group, kind } = this
    // A column is used only for a written question with a time limit that isn't horizontal. It
    // replaces the label box, so the two aren't shown together.
    const isColumn = kind?.comes === 'written' && kind.isTimed && !this.isHorizontal
    this.qLabelBox.visible = !isColumn && group !== 'beadToDigit'
    if (this.isTemListenGroup()) {
      this.showNote('请听题')
      this.restart()
    } else if (group === 'beadToDigit') this.showBeadToDigit()
    else if (group === 'digitDrawBead') this.showNumberToDraw(isFirst)
    else if (this.isFlashed) this.startLightRendering()
    else if (isColumn) {
      this.vertical.visible = true
      this.setQlabelVer()
    } else {
      this.showAnswerMeans(true)
      this.setQlabel()
    }
  }

  private showNumberToDraw(isFirst: boolean): void {
    this.setQlabel()
    // Without a time the number simply stays, and there is nothing to look at again. Otherwise it
    // vanishes after that time, and only the first showing may bring the button.
    if (this.time <= 0) return
    this.nextStep(this.time, () => {
      this.qLabel.visible = false
      if (isFirst) this.showAgainButtonIfNeeded()
    })
  }

  // Once more

  /** The button takes the place of the speed selector. */
  protected override offerAgain(): void {
    super.offerAgain()
    if (this.btnAgainNode.visible) this.speedBox?.set({ visible: false })
  }

  initBtnAgainNode(): void {
    const { btnAgainNode: button, abacusBox, keyboardNode } = this
    const scale = this.isDrawing ? 1 : keyboardNode.scaleX
    // Beside a keypad the button ends 65 to the left of it: with a width of 1920, a keypad of 400
    // and a button of 200 at scale 1, it starts at 1255. For drawing it stands 20 to the right of
    // the abacus box.
    const left = this.isDrawing
      ? abacusBox.x + abacusBox.width + 20
      : this.width - this.keyboardWidth - button.width * scale - 65
    const top = this.isDrawing ? abacusBox.y : this.keyboardBounds.y + 55
    button.set({
      label: getLang(this.isTemListenGroup() ? '再听一次' : '再看一次'),
      scaleX: scale,
      scaleY: scale,
      left,
      top,
    })
    quicklyAdaptfontSize(button)
  }

  onBtnAgainClick(): void {
    if (this.refuses('again')) return
    const { exam } = this
    game.clickAudioPlay()
    this.noteNode.visible = this.btnAgainNode.visible = false
    // Counts before it compares: with 2 repeats allowed, the first press leaves canDoAgain as it
    // is and the second clears it. A limit of 0 or 1 is used up by the first press.
    if (++this.doAgainTime >= this.canShowAgainTime) this.canDoAgain = false
    const { readTimes, writeTimes } = exam.templateSettings[exam.current]
    // A question with a reading time gets it afresh for each repeat, so the running timer has to
    // end before the new one starts.
    if (readTimes) {
      exam.onendTimer()
      exam.onstartTimer(readTimes, writeTimes || -1)
    }
    this.present(false)
  }

  // The answer

  confirm(value = this.replyVal, index = this.exam.current): void {
    // `index` only serves to look up the answer given in local tests; the exam receives just the
    // answer. Nothing on the panel changes until the exam has returned an entry for it.
    const { exam } = this
    if (exam.isAnswerDisabled) return
    // A developer needn't do the sums.
    const isGiven = !value && $_configs.isTestingInLocal2
    if (isGiven && !this.keyboardNode.visible) return
    const answer = isGiven ? exam.questions[index]?.a : value
    if (!answer) {
      // A quick second tap on an empty answer brings no second alert.
      if (!isSecondTap()) GApi.post('alert', getLang('请输入答案'))
      return
    }
    const entry = exam.confirm(answer)
    if (!entry) return
    const isRight = entry.r === 'T'
    const { keyboardNode, btnAgainNode, qLabelBox, qAbacusBox, abacusBox, btnConfirmNode } = this
    for (const node of [keyboardNode, btnAgainNode, qLabelBox, qAbacusBox, abacusBox, btnConfirmNode])
      node.visible = false
    exam.gameTemplate?.handleStudentAnswer?.(isRight, $_USER.id)
    // Remembered before the feedback starts, as the callback runs later and must know which
    // question it belongs to.
    const { current } = exam
    this.feedback.tell(isRight, () => {
      // A level's time may have run out meanwhile, and the exam has gone on by itself.
      if (exam.current !== current) return
      // While teaching, a wrong answer brings the question again; in all other cases the exam goes
      // on.
      if (!isRight && isTeaching()) exam.again()
      else exam.confirmDone()
    })
  }

  /**
   * Stops the question as well as the input. unlockReply gives back only the input: the text and
   * the speech return with the next showing.
   */
  lockReply(): void {
    this.isReplyLocked = true
    this.stop()
    this.writeReply('')
    this.qLabel.text = ''
    this.noteNode.visible = false
    this.allowDrawing(false)
  }

  unlockReply(): void {
    this.isReplyLocked = false
    this.allowDrawing(!this.exam.isTeacherView)
  }

  private onDivisibleClick(answer: string): void {
    // The answers "E" and "N" come from the listeners set in init. As they are never empty,
    // confirm doesn't reach its own check for a second tap, so the check is made here.
    if (this.exam.isTeacherView || this.refuses('divisible') || isSecondTap()) return
    game.clickAudioPlay()
    this.confirm(answer)
  }

  // The teacher's mirror of a student's panel

  lockKeyboardAndAbacusForTeacher(): void {
    if (!this.exam.isTeacherView) return
    // Despite its name, the call leaves the keypad visible but without the mouse. The loop below
    // then does the same for each key, bead and button.
    this.unlockKeyboardAndAbacusForTeacher()
    const inert = [...this.keys, ...this.abacuses, this.btnConfirmNode, this.divisible, this.indivisible]
    for (const node of inert) node.mouseEnabled = false
  }

  /** Even so a teacher answers nothing. */
  unlockKeyboardAndAbacusForTeacher(): void {
    if (!this.exam.isTeacherView) return
    for (const node of [this.keyboardNode, this.keyboardNode.keyboardReplyNode]) {
      node.visible = true
      node.mouseEnabled = false
    }
    this.allowDrawing(false)
  }

  restoreStudentKeyboardAnswer(answer: string): void {
    if (!this.exam.isTeacherView) return
    this.writeReply(answer)
    this.keyboardNode.keyboardReplyNode.visible = true
  }

  restoreStudentAbacusAnswer(answer: string, done?: () => void, isRight?: boolean): void {
    if (!this.exam.isTeacherView) return
    const board = this.abacuses.at(0)
    // With no abacus there is nothing to replay, so `done` is called at once and the caller isn't
    // left waiting.
    if (!board) {
      done?.()
      return
    }
    // The student may have been faster than the speech on this page.
    this.abacusBox.visible = true
    this.exam.restoreAbacusFromAnswer(board, answer, done, isRight)
  }

  override destroy(): void {
    // Steps, speech and feedback end before the nodes go, so that no late callback touches a
    // destroyed panel.
    this.stop()
    this.feedback.stop()
    this.abacusClear()
    super.destroy()
  }
}
