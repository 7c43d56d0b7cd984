import { persistentData } from '#common/storage'
import { cellFontSize } from '#shared/text/measure'
import { Image, Label, stage, timers } from '#stage'
import { Game } from '../../Game.ts'
import type { ExamHost } from '../../model/contract.ts'
import type { ContestTemplateSetting } from '../../model/records.ts'
import { bandArea, type SumArea, type SumPace } from '../../model/sum.ts'
import { pkUI } from '../../ui/competitionLayouts.ts'
import { competitionView, inkLook, paintKeypadBack } from './competitionView.ts'
import { playersStillIn, portraitSizes } from './standings.ts'

const hearts = 3
const rowSpeed = 30
const feedbackTime = 2000
const rankPeriod = 3000

/** Everybody gets the same time for each question; the third wrong or missing answer puts a player out. */
export class PK extends competitionView(pkUI, inkLook) {
  readonly templateId = 'pk'
  override time = 4000
  override speed: number | undefined = rowSpeed
  /** Seconds for the answer after the sum has passed, and how many of them are left. */
  readonly waitTime = 10
  override timeLimit = 0
  startTime = 0
  isConfirmAnswer = false
  /** Answers so far, and those of them that have cost a heart. */
  quesNum = 0
  qwrong = 0
  isRefreshRank = false
  /** An answer has settled how it ends. */
  private isDecided = false

  constructor(exam: ExamHost) {
    super(exam)
    this.init(exam)
  }

  init(exam: ExamHost): void {
    const { playerHeadImgBox: column, questionBox } = this
    exam.scaleKeyboard(this)
    this.eventInit()
    this.questionRenderingInit()
    questionBox.addChild(this.sprite).zOrder = -1
    paintKeypadBack(this)
    this.countTimeText.set({ y: 30, centerX: 0 })
    column.set({ x: 30, top: 30 + exam.timeNodeBG.y + exam.timeNodeBG.height, bottom: 30 })
    this.playerInfo.x = stage.width - this.keyboardNode.width
    questionBox.set({ top: 0, bottom: 0, left: column.x + column.width + 30, right: this.paddingRight + 30 })
    this.tipsText.set({ centerX: 0, centerY: 0, visible: false })
    // In their usual place the keys would cover the marks.
    if (Game.isNarrow) for (const mark of [this.resultRightNode, this.resultWrongNode]) mark.centerX = 0
  }

  override start(setting: ContestTemplateSetting, index?: number): void {
    if (!this.exam.isPractice) {
      this.refreshRank()
      persistentData.set('isPKExamStart', 'start')
    }
    const { time = 0, isHorizontal = this.isHorizontal } = setting
    this.startTime = timers.now()
    this.isConfirmAnswer = false
    super.start(
      { group: setting.group, isHorizontal, time: time > 0 ? time : this.time, speed: rowSpeed },
      index,
    )
  }

  /** A row keeps its pace, a column its time. */
  override sumPace(): SumPace {
    const { time, speed, isHorizontal } = this
    return { time, isHorizontal, speed: isHorizontal ? speed : undefined }
  }

  sumArea(): SumArea {
    const { width, height } = this.questionBox
    return { ...bandArea(this.displayWidth, height, this.paddingRight), columnMiddle: width / 2 }
  }

  override questionRenderingComplete(): void {
    this.countTime()
  }

  /** Opens the window for the answer. */
  countTime(): void {
    if (this.isDecided || !this.visible) return
    this.timeLimit = this.waitTime
    this.showTimeLeft()
    timers.loop(1000, this, this.setTimeText)
  }

  setTimeText(): void {
    this.timeLimit--
    this.showTimeLeft()
    if (this.timeLimit > 0) return
    this.closeWindow()
    this.nextPart()
  }

  nextPart(): void {
    const goOn = (): void => {
      this.stop()
      this.exam.confirmDone()
    }
    if (this.isConfirmAnswer) goOn()
    else this.saveAnswer('', timers.now() - this.startTime, goOn)
  }

  saveAnswer(answer: string, ms: number, then?: () => void): void {
    const { exam } = this
    this.lockReply()
    const { r } = exam.pkExamConfirm(answer, ms)
    this.quesNum++
    if (r === 'T') this.integralLabel.text = `积分：${exam.score}`
    else this.loseHeart()
    // The answer has ended its part.
    if (!this.visible) return
    this.showMark(r)
    this.playSound(this.soundOf(r))
    const isOut = r === 'F' && this.qwrong === hearts
    this.isDecided = isOut || !exam.questions[this.quesNum]
    if (this.isDecided) this.closeWindow()
    timers.once(feedbackTime, this, () => {
      this.showMark()
      if (this.isDecided) this.leave(isOut)
      else then?.()
    })
  }

  /** Counts down to the end of the exam, from one below `seconds`. */
  over(seconds: number, text: string): void {
    const left = seconds - 1
    this.lockReply()
    this.closeWindow()
    if (left > 0) {
      this.showTip(`${text}${left}秒后退出比赛`)
      timers.once(1000, this, this.over, [left, text])
    } else {
      this.stopRank()
      this.exam.finish()
    }
  }

  /** The column lasts from question to question, so its timer is its own. */
  refreshRank(): void {
    if (this.isRefreshRank) return
    this.isRefreshRank = true
    this.getRank()
    timers.loop(rankPeriod, this.playerHeadImgBox, () => this.getRank())
  }

  /** A list that can't be read leaves the column as it is. */
  getRank(): void {
    const column = this.playerHeadImgBox
    const players = playersStillIn(persistentData.read('PKRankData'))
    if (!players) return
    const { side, gap } = portraitSizes(players.length, column.height)
    column.destroyChildren()
    for (const [k, { realname, avatarUrl }] of players.entries()) {
      const y = k * (side + gap)
      for (const [x, text] of [
        [0, String(k + 1)],
        [110, realname],
      ] as const) {
        const label = column
          .addChild(new Label())
          .set({ x, text, fontSize: 25, font: 'SimHei', color: '#ffffff' })
        label.y = y + (side - label.height) / 2
      }
      column
        .addChild(new Image())
        .set({ x: 40, y, width: side, height: side, skin: avatarUrl || 'img/img_mm_2.png' })
    }
  }

  override stop(): void {
    this.tipsText.visible = false
    super.stop()
  }

  /** The exam hides this view only when it is done with it. */
  override hide(): void {
    super.hide()
    this.stopRank()
  }

  protected override answer(value: string): void {
    this.countTimeText.visible = false
    this.isConfirmAnswer = true
    this.saveAnswer(value, timers.now() - this.startTime)
  }

  private loseHeart(): void {
    const heart = this.heartBox.child(`love_${++this.qwrong}`)
    if (heart instanceof Image) heart.skin = 'img/love_2.png'
  }

  private leave(isOut: boolean): void {
    if (isOut) persistentData.set('pkExamOut', 'T')
    this.stop()
    this.over(4, isOut ? '您已挑战失败！' : '您已挑战成功！')
  }

  private showTimeLeft(): void {
    const { timeLimit } = this
    this.showTip(this.isConfirmAnswer ? `${timeLimit}秒后开始下一题，请准备` : `请在${timeLimit}秒内答题`)
  }

  /** On a narrow screen it shrinks to the room between the players and the keys. */
  private showTip(text: string): void {
    const { tipsText, questionBox } = this
    tipsText.set({ text, fontSize: cellFontSize(tipsText, text, 50, questionBox.width), visible: true })
  }

  private closeWindow(): void {
    timers.clear(this, this.setTimeText)
    this.tipsText.visible = false
  }

  private stopRank(): void {
    timers.clearAll(this.playerHeadImgBox)
    this.isRefreshRank = false
  }
}
