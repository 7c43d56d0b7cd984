import { type Box, Label, stage, timers } from '#stage'
import type { ExamHost } from '../../model/contract.ts'
import type { ContestTemplateSetting } from '../../model/records.ts'
import { bandArea, type SumArea } from '../../model/sum.ts'
import { watchPKTemplateUI } from '../../ui/competitionLayouts.ts'
import { initOptionList, onClickSymbolBtn, symbolList } from '../frame/compareRow.ts'
import { teamKeypadScale } from '../frame/keypad.ts'
import { competitionView } from './competitionView.ts'
import {
  addMembers,
  cardGap,
  cardScale,
  resultText,
  type TeamPlayerRecord,
  type TeamScoreRow,
} from './standings.ts'
import { TeamCard } from './TeamCard.ts'

const look = { lineColor: '#333', stillLineColor: '#ffffff', slowsColumns: true }
const margin = 30
/** Where the cards begin, below the exam's header. */
const top = 150
/** The last seconds of a question are for typing alone. */
const typingTime = 5000

/** A team competition: the teams as cards at the left, the sum in the middle, the keypad at the right. */
export class WatchPKTemplate extends competitionView(watchPKTemplateUI, look) {
  readonly templateId = 'watchPKTemplate'
  readonly rank1 = this.addCard(1)
  readonly rank2 = this.addCard(2)
  readonly rank3 = this.addCard(3)
  startTime = 0
  /** The cards are built. */
  initRank = false
  /** The next question is one that the student has to sit out. */
  interruptFlag = false
  optionList: Box | undefined
  readonly symbolList = symbolList
  symbolIndex = 0
  readonly initOptionList = initOptionList
  readonly onClickSymbolBtn = onClickSymbolBtn
  protected override readonly writesComparisons = true
  protected override readonly waitsForSound = true
  private practiceNote: Label | undefined

  constructor(exam: ExamHost) {
    super(exam)
    this.init()
  }

  init(): void {
    const { width, height } = stage
    for (const node of [this.rank_1, this.rank1, this.rank2, this.rank3, this.rankTemplate])
      node.visible = false
    this.rank_1.set({ x: 0, y: height - this.rank_1.height })
    this.eventInit()
    this.placeKeypad()
    this.keyboardReplyNode.bold = true
    this.bg.set({ x: 0, y: 0, width, height, visible: true })
    this.initRankList()
    this.questionRenderingInit()
    this.quesBox.addChild(this.sprite)
  }

  initRankList(teamCount = 0): void {
    const { height } = stage
    let width = this.rank1.width + 50
    if (this.exam.isPractice) {
      this.practiceNote ??= this.rankBox.addChild(new Label())
      this.practiceNote.set({
        text: '参赛团队待揭晓',
        color: '#ffffff',
        fontSize: 40,
        centerX: 0,
        centerY: 0,
      })
    } else if (teamCount > 0) width = (width - margin) * this.placeCards(teamCount) + margin
    for (const node of [this.rankBox, this.rankBG]) node.set({ x: 0, y: 0, width, height })
    const free = this.keyboardNode.x - width
    this.quesBox.set({ x: width, y: 0, width: free, height })
    this.waitAni.play()
    this.waitTIpsBox.set({ x: width + (free - this.waitTIpsBox.width) / 2, centerY: 0, visible: false })
  }

  /** Teams stand in the order in which they come. */
  updateRank(records: readonly TeamPlayerRecord[], teams: readonly TeamScoreRow[]): void {
    if (!this.initRank) this.initRankList(teams.length)
    this.initRank = true
    addMembers(teams, records, this.exam.playerList)
    for (const [k, team] of teams.entries()) this.cards[k]?.fill(team)
  }

  updateInfo(questionNumber: number, records: readonly TeamPlayerRecord[]): void {
    this.rank_1.set({
      visible: true,
      y: top,
      text: resultText(questionNumber, records, this.exam.playerList),
    })
  }

  override start(setting: ContestTemplateSetting, index = this.exam.current): void {
    this.placeClock()
    this.startTime = timers.now()
    this.keyboardNode.visible = true
    this.sprite.visible = !this.interruptFlag
    if (!this.interruptFlag) this.waitTIpsBox.visible = false
    this.interruptFlag = false
    super.start(setting, index)
    timers.once(Math.max(0, (this.exam.questionTimeList[index] ?? 0) - typingTime), this, this.hideQuesText)
  }

  /** A sum stays in its box, where no card or key covers it; a row's speed is still a share of all beside the keypad. */
  sumArea(): SumArea {
    const { width, height } = this.quesBox
    const area = bandArea(width + this.paddingRight, height, this.paddingRight)
    const row = { ...area.row, band: this.displayWidth - this.paddingRight }
    return { ...area, row, still: { middle: width / 2, width, beside: 0, most: width } }
  }

  hideQuesText(): void {
    this.questionRenderingText.text = ''
    this.sprite.draw.clear()
  }

  /** With -1 the wait goes on through the next question. */
  waiting(index = 0): void {
    if (index === -1) this.interruptFlag = true
    this.waitTIpsBox.visible = true
    this.btnKeyboard.visible = this.sprite.visible = false
  }

  onBtnKeyboardClick(): void {
    this.keyboardNode.visible = true
    this.btnKeyboard.visible = this.sprite.visible = false
  }

  protected override answer(value: string, index: number): void {
    const { exam } = this
    const ms = timers.now() - this.startTime
    this.lockReply()
    if (!exam.isPractice) {
      exam.confirmResult(value, ms, index, exam.partIndex)
      this.waiting()
      return
    }
    const { r } = exam.confirm(value)
    exam.confirmResult(value, ms, index, exam.partIndex, false)
    // The answer has ended its part.
    if (!this.visible) return
    this.playSound(this.soundOf(r), () => {
      this.showMark()
      exam.confirmDone()
    })
  }

  private get cards(): TeamCard[] {
    return this.rankBox.children.filter(child => child instanceof TeamCard)
  }

  private addCard(place: number): TeamCard {
    return this.rankBox.addChild(new TeamCard(place))
  }

  /** Gives their scale. */
  private placeCards(count: number): number {
    const { height } = this.rank1
    const scale = cardScale(count, height, stage.height - top)
    for (let place = this.cards.length + 1; place <= count; place++) this.addCard(place)
    for (const [k, card] of this.cards.entries())
      card.set({
        x: margin,
        y: top + k * (height * scale + cardGap),
        scaleX: scale,
        scaleY: scale,
        visible: true,
      })
    return scale
  }

  private placeKeypad(): void {
    const { keyboardNode: keypad } = this
    const scale = teamKeypadScale(keypad)
    keypad.set({ scaleX: scale, scaleY: scale, visible: false })
    keypad.set({
      x: stage.width - keypad.displayWidth - margin,
      y: Math.max(margin, (stage.height - keypad.displayHeight) / 2),
    })
  }

  /** The clock's label lies on a badge, which goes with it. */
  private placeClock(): void {
    const { timeNode, timeNodeBG: badge } = this.exam
    timeNode.fontSize = 50
    badge.x = this.keyboardNode.x - 50 - badge.displayWidth
  }
}
