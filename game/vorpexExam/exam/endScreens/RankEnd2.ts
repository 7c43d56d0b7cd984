/*
 * Builds the whole screen in its constructor. The rows first gain their merits, the totals of the
 * two teams then decide the result, and the honours are filled in last, one team after the other.
 * The rows in `dataList` carry state between these steps: `showHonours` marks a holder on the row,
 * and later picks read that mark.
 */
import { log } from '#common/log'
import { ease, type Image, type Label, type Sprite, tweens } from '#stage'
import { answeredBy } from '../../state/ranking.ts'
import { $_RANK, $_USER, type RankRow } from '../../state/round.ts'
import { rankEnd2UI, teamLooks } from '../../ui/teamEnds.ts'
import { showFace } from '../../widgets/face.ts'
import { finalRows } from '../ranking/finalRanking.ts'
import { totalOf } from '../teams/race.ts'
import { type EndedExam, endScreen } from './endScreen.ts'
import {
  calculateTotalAnswerTime,
  compareByPriority,
  findFastestStudent,
  findHighestAccuracyStudent,
  findHighestScoreStudent,
  formatTime,
  type HonourRow,
  withMerits,
} from './honours.ts'

/** The end of a round of two teams: who has won, and three honours for each team. The own team is on the left. */
export class RankEnd2 extends endScreen(rankEnd2UI) {
  readonly dataList: readonly HonourRow[]
  /**
   * Only group 2 turns the sides round; any other viewer sees team 1 on the left.
   */
  readonly colorType = $_USER.group === 2 ? 'reverse' : 'normal'
  /** For the team on the left; a draw is a win. */
  readonly rankResult: 'win' | 'lose'

  readonly findHighestScoreStudent = findHighestScoreStudent
  readonly findHighestAccuracyStudent = findHighestAccuracyStudent
  readonly findFastestStudent = findFastestStudent
  readonly compareByPriority = compareByPriority
  readonly calculateTotalAnswerTime = calculateTotalAnswerTime
  readonly formatTime = formatTime
  readonly easeOutBack = ease.backOut

  constructor(rows: readonly RankRow[], exam: EndedExam) {
    super('Page_RankEnd2', exam, [314, 554])
    // `withMerits` makes a new object for each row, so the marks set by `showHonours` don't end up
    // on the rows that `finalRows` returns.
    this.dataList = finalRows(rows, $_RANK).map(withMerits)
    const [left, right] = this.colorType === 'reverse' ? [2, 1] : [1, 2]
    const [own, other] = [totalOf(this.dataList, left), totalOf(this.dataList, right)]
    // Only a smaller total loses: 120 against 120 is a 'win' on either side.
    this.rankResult = own < other ? 'lose' : 'win'

    // A negative scale mirrors the panel, which swaps its left and right halves.
    if (this.colorType === 'reverse') this.scorePanel.scaleX = -1
    // In a timed round the third honour shows the number of answers and not the time, so its
    // heading changes too. `showHonours` tests the same condition for the values.
    if ($_RANK.time > 0) this.totalTimeLabel.text = '答题数'
    this.teamScoreLeft.text = String(own)
    this.teamScoreRight.text = String(other)
    this.victoryImg.visible = this.rankResult === 'win'
    this.defeatedImg.visible = this.rankResult === 'lose'
    this.speak(left)
    this.showHonours(
      left,
      [this.gloryL1, this.gloryL2, this.gloryL3],
      [this.scoreLeft, this.accuracyLeft, this.totalTimeLeft],
    )
    this.showHonours(
      right,
      [this.gloryR1, this.gloryR2, this.gloryR3],
      [this.scoreRight, this.accuracyRight, this.totalTimeRight],
    )
    this.printStudentDetails()
    this.initDialogAnimation()
  }

  /** The bubble grows out of the robot's corner. */
  initDialogAnimation(): void {
    // The start values must be set before the tween, which runs from wherever the node stands.
    // `backOut` goes a little past full size before it settles.
    this.dialogs.set({ scaleX: 0, scaleY: 0, alpha: 0 })
    tweens.to(this.dialogs, { scaleX: 1, scaleY: 1, alpha: 1 }, 500, { ease: this.easeOutBack })
  }

  printStudentDetails(): void {
    log.debug('=== 所有学生详细信息 ===')
    for (const { rank, name, group, right, wrong, accuracy, totalTimeStr } of this.dataList)
      log.debug(
        `${rank}. ${name} ${group}队 对:${right} 错:${wrong} 正确率:${accuracy}% 总时间:${totalTimeStr}`,
      )
    log.debug('=== 详细信息结束 ===')
  }

  /** A word to the viewer, if the viewer has played. */
  private speak(team: number): void {
    // A viewer without a row gets no bubble, and the texts inside it are left alone.
    const own = this.dataList.find(({ id }) => id === $_USER.id)
    this.dialogBox.visible = own !== undefined
    if (!own) return
    // Just one of the three texts shows: with points it is the first, and without points the
    // team's result chooses between the other two.
    this.dialog1.visible = own.score > 0
    this.dialog2.visible = own.score <= 0 && this.rankResult === 'lose'
    this.dialog3.visible = own.score <= 0 && this.rankResult === 'win'
    const score = this.dialog1.child<Label>('score')
    if (!score) return
    score.set({ text: String(own.score), color: teamLooks[team - 1].bgColor })
    this.qucikAdapterFontSize(score)
  }

  /** Speed is given out before accuracy: each honour goes to someone without one, where several deserve it. */
  private showHonours(team: number, boxes: readonly Sprite[], values: readonly Label[]): void {
    const members = this.dataList.filter(({ group }) => group === team)
    const isTimed = $_RANK.time > 0
    // The number is the place of the box: 0 for score, 1 for accuracy, 2 for speed. The order of
    // the list is the order of picking. If two players both have 100% and one of them is already
    // marked as the fastest, accuracy goes to the other. Putting accuracy before speed would
    // change who gets what.
    const honours = [
      [0, findHighestScoreStudent, (row: HonourRow) => row.score],
      [2, findFastestStudent, (row: HonourRow) => (isTimed ? answeredBy(row) : row.totalTimeStr)],
      [1, findHighestAccuracyStudent, (row: HonourRow) => `${row.accuracy}%`],
    ] as const
    if (isTimed) values[2].fontSize = 34
    for (const [at, find, merit] of honours) {
      // Undefined for a team without members, and for speed and accuracy also when none of them
      // has answered. The value then reads "-".
      const holder = find(members)
      if (holder) holder.hasHonor = true
      boxes[at].child<Label>('bg')?.set({ bgColor: teamLooks[team - 1].bgColor })
      values[at].set({ ...teamLooks[team - 1], text: holder ? String(merit(holder)) : '-' })
      this.qucikAdapterFontSize(values[at])
      this.showHolder(boxes[at], holder)
    }
  }

  /**
   * Without a holder the box shows the empty picture and no name, so nothing from the layout stays
   * visible.
   */
  private showHolder(box: Sprite, holder: HonourRow | undefined): void {
    const [face, name] = [box.child<Image>('headImg'), box.child<Label>('nameLabel')]
    if (!face || !name) return
    showFace(face, holder ? holder.avatar : 'img/empty-avator.png')
    name.text = holder?.name ?? ''
    if (holder?.id === $_USER.id) name.set({ color: '#13f900', stroke: 2, strokeColor: '#00a3ff' })
    this.qucikAdapterFontSize(name)
  }
}
