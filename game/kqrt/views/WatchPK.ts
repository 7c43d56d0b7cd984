/*
 * Runs the sums of a team match, or of practice for one. The view is fitted to the stage once, in
 * init; start then unlocks the reply, uncovers the sum unless interruptFlag is set, and starts the
 * timer that clears it. An answer locks the reply at once: in practice the exam judges it and a
 * mark appears, in a match the waiting text covers the sum until the next start. Rankings come in
 * separately through updateRank, which feeds the side panel and the team's own total.
 */
import { type Box, type Sprite, stage, timers } from '#stage'
import { effects } from '#stage/sound'
import { RankPanel1 } from '../components/RankPanel1.ts'
import type { ExamHost } from '../model/contract.ts'
import { type RankedPlayer, type TeamRankRow, withMembers } from '../model/ranking.ts'
import type { ContestQuestion, ContestTemplateSetting } from '../model/records.ts'
import { bandArea, type SumArea } from '../model/sum.ts'
import { watchPKUI } from '../ui/watchPKUI.ts'
import { scrolledSum } from '../widgets/scrolledSum.ts'
import { answerView } from './frame/answerView.ts'
import { initOptionList, onClickSymbolBtn, symbolList } from './frame/compareRow.ts'
import { teamKeypadScale } from './frame/keypad.ts'

const markTime = 500

/** A team's sum: all see it in the same window, and who has answered waits for the next. */
export class WatchPK extends scrolledSum(answerView(watchPKUI), { slowsColumns: true }) {
  readonly templateId = 'watchPK'
  /** The next question was answered before it was shown: it stays covered. */
  interruptFlag = false
  /**
   * Declared without a value, as initRankList creates the panel during init.
   */
  declare rankPanel1: RankPanel1
  rankData: readonly TeamRankRow[] = []
  /** The answers to a comparison; no question of a team has them. */
  optionList: Box | undefined
  readonly symbolList = symbolList
  symbolIndex = 0
  readonly initOptionList = initOptionList
  readonly onClickSymbolBtn = onClickSymbolBtn
  /**
   * Kept from start so that restart can show the same sum again; until then it holds just the
   * group.
   */
  private setting: ContestTemplateSetting = { group: this.templateId }

  constructor(exam: ExamHost) {
    super(exam)
    this.init(exam)
  }

  init(exam: ExamHost): void {
    const { keyboardNode: keypad, waitTips } = this
    const { width, height } = stage
    for (const node of [exam.quesTips, exam.totalScore, this.rank1Btn, keypad, waitTips]) node.visible = false
    this.eventInit()
    const scale = teamKeypadScale(keypad)
    // Centres the keypad but keeps it at least 80 from the top. On a stage 1080 high, a keypad 900
    // high at scale 1 gets 90; at scale 1.1 the centre would give 45, so it gets 80.
    const top = Math.max((height - keypad.height * scale) / 2, 80)
    keypad.set({ scaleX: scale, scaleY: scale, top, right: 0 })
    this.keyboardReplyNode.bold = true
    const free = width - keypad.displayWidth
    this.bg.set({ width, height })
    this.bg2.set({ x: 20, y: 30, width: free - 20, height: height - 50 })
    // Over all that the keypad leaves, so that no sum lies under the keys on any screen.
    this.quesBox.set({ x: 0, y: 0, width: free, height })
    // It stands before the lamps of the background.
    exam.quesTips.set({ x: exam.quesTips.x + width - stage.designWidth, stroke: 8, strokeColor: '#101b30' })
    waitTips.set({ color: '#FFFFFF', text: '等待下一题开始' })
    this.rank1Btn.set({ x: 0, y: height / 2 }).on('click', this, this.onBtnRank)
    this.initRankList()
    this.questionRenderingInit()
    this.quesBox.addChild(this.sprite)
  }

  /**
   * The default index matters here, because the test for the last question and the look-up of the
   * question's time both use it.
   */
  override start(setting: ContestTemplateSetting, index = this.exam.current): void {
    const { exam } = this
    this.unlockReply()
    if (exam.isPractice) {
      this.initPosition()
      this.updateInfo()
    } else exam.totalScore.visible = false
    exam.resetBaseNodePoint(this.templateId, this.keyboardNode)
    exam.quesTips.visible = exam.timeNodeBG.visible = this.keyboardNode.visible = true
    // The flag covers just one question: it is read once and then cleared, so the question after
    // that is shown again.
    if (!this.interruptFlag) this.cover(false)
    this.interruptFlag = false
    if (index === exam.questions.length - 1) this.waitTips.text = '等待答题结束'
    this.setting = setting
    super.start(setting, index)
    // Each question has its own time. When it runs out the sum is cleared, but hideQuesText does
    // not lock the reply.
    timers.once(exam.questionTimeList[index], this, this.hideQuesText)
  }

  restart(): void {
    this.showSum(this.question, this.setting)
  }

  override stop(): void {
    super.stop()
    effects.stopAll()
    this.clearSum()
  }

  /**
   * Replaces the usual band with the question box. With a box 1400 wide, a row starts at 1400, a
   * still sum is centred on 700, and lines run from 80 over at most 1280, which leaves 40 free at
   * the right.
   */
  override sumArea(): SumArea {
    const { width, height, paddingRight, quesBox: box } = this
    const area = bandArea(width, height, paddingRight)
    return {
      ...area,
      row: { ...area.row, x: box.width },
      still: { middle: box.width / 2, width: box.width, beside: 0, most: box.width },
      // Clear of the field's frame.
      lines: { x: 80, width: Math.min(area.lines.width, box.width - 120) },
    }
  }

  /**
   * The first question, whichever is on screen, so a size taken from it stays the same through the
   * whole match.
   */
  override sizingQuestion(): ContestQuestion {
    return this.exam.questions[0]
  }

  /**
   * A horizontal sum starts at the right edge of the box, where the keypad begins, so the keypad
   * gets the higher order for it. It is set before the scroll starts.
   */
  override startScroll(drawUnderline?: boolean): void {
    this.keyboardNode.zOrder = this.isHorizontal ? 2 : 1
    super.startScroll(drawUnderline)
  }

  /** The question's time is up. */
  hideQuesText(): void {
    this.clearSum()
  }

  /** The index is that of the question on screen; -1 for none. */
  waiting(index = 0): void {
    // The default of 0 lets answer call this without raising the flag; just an explicit -1 carries
    // the cover over into the next start.
    if (index === -1) this.interruptFlag = true
    this.cover(true)
    this.lockReply()
  }

  protected override answer(value: string, index: number): void {
    const { exam } = this
    // Locked before anything else, so that a second confirmation can't follow while this one is
    // handled. The time is taken next, before the exam moves on.
    this.lockReply()
    const ms = this.countAnswerTime()
    if (exam.isPractice) {
      const { r } = exam.confirm(value)
      exam.teamPKCheckNext()
      // Any result but 'F' shows the right mark. It comes after the check for the next question,
      // which may already have begun.
      this.showMark(r === 'F' ? this.resultWrongNode : this.resultRightNode)
    } else this.waiting()
    exam.confirmResult(value, ms, index, exam.partIndex, !exam.isPractice)
  }

  updateInfo(score = this.exam.score): void {
    const { exam } = this
    exam.quesTips.text = `${exam.current + 1} / ${exam.questions.length}`
    if (!exam.isPractice) exam.totalScore.text = `总积分：${score}`
  }

  initPosition(): void {
    const { exam, rank1Btn } = this
    // Set from the right edge: on a stage 1920 wide the total stands at 1690 and the question
    // count at 1500.
    exam.totalScore.set({ x: stage.width - 230, y: 30 })
    exam.quesTips.set({ x: exam.totalScore.x - 190, y: 30 })
    for (const node of [exam.quesTips, exam.totalScore, exam.timeNodeBG, rank1Btn]) node.zOrder = 303
    if (!rank1Btn.visible && exam.bsType !== 'simulation' && !exam.isPractice)
      rank1Btn.set({ x: 0, scaleX: 1 })
  }

  initRankList(): void {
    this.rankPanel1 = this.addChild(new RankPanel1(0.2 * stage.width, stage.height - 100)).set({ zOrder: 10 })
  }

  updateRank(players: readonly RankedPlayer[], teams: readonly TeamRankRow[]): void {
    this.initPosition()
    const rows = withMembers(teams, players)
    const own = rows.find(({ self }) => self)
    // Done before the return for a simulation, so the team's total is updated there too, while the
    // panel is not. Without a row of its own the old total stays.
    if (own) this.updateInfo(own.totalScore)
    if (this.exam.bsType === 'simulation') return
    this.rankData = rows
    this.rankPanel1.setData(rows)
  }

  onBtnRank(): void {
    const { rankPanel1: panel, rank1Btn: button } = this
    panel.visible = !panel.visible
    if (!panel.visible) button.set({ x: 0, scaleX: 1 })
    else {
      const y = panel.y + (panel.displayHeight - button.height) / 2
      // A scaleX of -1 draws the button to the left of its x, so its width is added: at 50 wide it
      // covers the 50 just right of the panel's edge.
      button.set({ x: panel.x + panel.displayWidth + button.width, y, scaleX: -1 })
    }
  }

  onBtnKeyboardClick(): void {
    this.keyboardNode.visible = true
    this.sprite.visible = false
  }

  /**
   * Keeps the waiting text and the sum opposite: one shows when the other is hidden.
   */
  private cover(isCovered: boolean): void {
    this.waitTips.visible = isCovered
    this.sprite.visible = !isCovered
  }

  /** It stays while the next question begins. */
  private showMark(mark: Sprite): void {
    const { width, height } = this.quesBox
    mark.set({ x: width - mark.width - 100, y: (height - mark.height) / 2 + 100, visible: true })
    timers.once(markTime, this, () => mark.set({ visible: false }))
  }
}
