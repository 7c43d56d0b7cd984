import { isAskedAgain } from '#common/answers'
import type { RankPushEntry, RoundPlayer } from '#common/wire/room'
import { Label } from '#stage'
import { getLang } from '../../lang.ts'
import { rankRow } from '../../state/ranking.ts'
import { isFollowing, isOutOfLives, livesLeft, type RankRow, StudentRankList } from '../../state/round.ts'
import { $_color } from '../../state/theme.ts'
import type { Exam } from '../Exam.ts'
import { nextOf, placeOf, type Situation } from '../round/due.ts'
import { lookOfRound } from '../round/gameTypes.ts'
import { bookedDone, verdictLength } from '../round/Standing.ts'
import { bookedVerdict, comparedVerdict, typedAnswer } from './verdicts.ts'

type Counts = Pick<RankRow, 'name' | 'right' | 'wrong'>

const countsText = ({ right, wrong }: Counts): string =>
  getLang('答对: 【-x1-】题  答错: 【-x2-】题', { customize: [String(right), String(wrong)] })

/** The teacher's view of a round: one student at a time, with that student's question, lives and answers. */
export class Following {
  /** 0 until the ranking is there. */
  selectedStudentId = 0
  isUpdatingTeacherView = false
  studentInfoLabel: Label | undefined
  /** By student: whether the last answer was right, where the room's counts have told it. */
  private readonly verdicts = new Map<number, boolean | undefined>()
  /** By student: the questions that are asked once more behind all others. */
  private readonly repeated = new Map<number, number[]>()
  /** By student: the answers, and when each was through with. */
  private readonly answered = new Map<number, Situation['done'][number][]>()

  /** Neither in a demonstration nor in a preview. */
  get isFollowing(): boolean {
    return isFollowing()
  }

  get selectedStudent(): RankRow | undefined {
    return rankRow(this.selectedStudentId)
  }

  followFirstStudent(this: Exam): void {
    if (!this.isFollowing || StudentRankList.length === 0) return
    this.selectedStudentId = StudentRankList[0].id
    this.updateTeacherView()
  }

  selectStudent(this: Exam, id: number): void {
    if (this.isTeacherView && !this.isAnswerDisabled) this.showStudentAnswerProcess(id)
  }

  showStudentAnswerProcess(this: Exam, id: number): void {
    this.cancelReplay()
    this.hideMaskTip()
    this.selectedStudentId = id
    const row = this.selectedStudent
    if (!row) return
    this.updateTeacherView()
    const jump = () => this.jumpToStudentCurrentQuestion(row)
    if (this.hasFinished(row)) this.showStudentCompletionTip(row)
    else if (isOutOfLives(row) || !row.lastU) jump()
    else this.showAnswerAnimation(typedAnswer(row.lastU), jump, this.lastVerdictOf(row))
  }

  /** Before the rows take a ranking over; `replay` is for afterwards, and shows the followed student's new answer. */
  noteAnswers(this: Exam, ranking: readonly RankPushEntry[]): () => void {
    const rows = new Map(this.isTeacherView ? StudentRankList.map(row => [row.id, row]) : [])
    let hasAnswered = false
    for (const { userId, qright: right, qwrong: wrong, lastU, i } of ranking) {
      const row = rows.get(userId)
      if (!row || right + wrong === row.right + row.wrong) continue
      if (wrong > row.wrong) this.noteMistake(userId, i)
      const answer = { i, t: this.roundTime() + verdictLength() }
      this.answered.set(userId, [...(this.answered.get(userId) ?? []), answer])
      this.verdicts.set(userId, bookedVerdict({ right, wrong }, row))
      if (userId === this.selectedStudentId && lastU) hasAnswered = true
    }
    return () => {
      const row = this.selectedStudent
      if (!hasAnswered || !row || this.isAnswerDisabled) return
      if (!this.isReplaying || row.qIndex <= this.current) return this.replayLastAnswer(row)
      // The replay that is cut short would have led there; the view needs a frame to start.
      this.go(row.qIndex)
      this.updateHeartsForTeacher(row)
      this.showStudentInfo(row, this.current)
      this.replayAfter(1, () => this.replayLastAnswer(row))
    }
  }

  /** What the room has booked of each student. */
  recallMistakes(this: Exam, players: readonly RoundPlayer[]): void {
    this.repeated.clear()
    for (const { uuserId, results } of players) {
      const answers = bookedDone(results)
      this.answered.set(uuserId, answers)
      for (const { i, a } of answers) if (a === 'F') this.noteMistake(uuserId, i)
    }
  }

  /** Lives, keypad and label; the question on screen stays. */
  updateTeacherView(this: Exam): void {
    const row = this.selectedStudent
    if (!this.isTeacherView || this.isUpdatingTeacherView || !row) return
    this.isUpdatingTeacherView = true
    try {
      if (this.templateInfos.length === 0) this.templateInfoInit()
      this.updateHeartsForTeacher(row)
      this.showStudentProgress(row, this.questionOfStudent(row))
    } finally {
      this.isUpdatingTeacherView = false
    }
  }

  /** A question is on screen; where the class goes on by its clock, no answer has led to it. */
  accompany(this: Exam, index: number): void {
    this.ensureKeyboardVisibleForTeacher()
    if (this.selectedStudent) this.showStudentInfo(this.selectedStudent, index)
  }

  updateHeartsForTeacher(this: Exam, row: RankRow): void {
    this.hearts?.setHeart(livesLeft(row))
  }

  showStudentProgress(this: Exam, row: RankRow, index: number): void {
    this.ensureKeyboardVisibleForTeacher()
    this.showStudentInfo(row, index)
  }

  showStudentInfo(this: Exam, { name }: RankRow, index: number): void {
    this.studentInfoLabel ??= this.addChild(
      new Label().set({
        fontSize: 18,
        color: $_color.baseLabelColor,
        font: 'SimHei',
        bold: true,
        align: 'left',
        zOrder: 101,
        // A board shows both when play begins.
        visible: this.rank?.visible !== false,
        // A board's ground is light.
        ...(lookOfRound().isDuel && { color: '#FFFFFF', stroke: 3, strokeColor: '#000000' }),
      }),
    )
    const { rank } = this
    this.studentInfoLabel.set({
      text: `${getLang('正在观察: 【-x1-】', { customize: [name] })} ${this.placeText(index)}`,
      ...(rank ? { x: rank.x + rank.myrankBox.x, y: rank.y + rank.myrankBox.y } : { x: 20, y: 20 }),
    })
  }

  /** For a question without a title of its own. */
  teacherTitle(this: Exam): string {
    const row = this.selectedStudent
    if (!row) return getLang('老师视角')
    const who = getLang('老师视角 - 观察: 【-x1-】', { customize: [row.name] })
    return `${who} ${this.placeText(this.questionOfStudent(row))}`
  }

  ensureKeyboardVisibleForTeacher(this: Exam): void {
    if (!this.isTeacherView) return
    if (this.gameAction) {
      this.gameAction.lockKeyboardAndAbacusForTeacher()
      return
    }
    const { keyboardNode, keyboardReplyNode } = this.view ?? {}
    for (const node of [keyboardNode, keyboardReplyNode]) if (node) node.visible = true
    this.lockKeypad()
  }

  jumpToStudentCurrentQuestion(this: Exam, row: RankRow): void {
    const index = this.questionOfStudent(row)
    // A notice or a rest runs its time, as it does for the students.
    if (index !== this.current || !this.notice.visible) this.go(index)
    this.ensureKeyboardVisibleForTeacher()
    this.updateTeacherView()
    if (isOutOfLives(row)) this.showStudentHeartOverTip(row)
  }

  showStudentCompletionTip(this: Exam, row: Counts): void {
    this.showMaskTip(getLang('【-x1-】 已完成作答', { customize: [row.name] }), countsText(row))
  }

  showStudentHeartOverTip(this: Exam, row: Counts): void {
    this.showMaskTip('生命值耗尽', `${row.name} ${countsText(row)}`, 'img/heart/grey_heart.png', {
      titleColor: '#FF4444',
    })
  }

  private replayLastAnswer(this: Exam, row: RankRow): void {
    const replay = [() => this.jumpToStudentCurrentQuestion(row), this.lastVerdictOf(row)] as const
    if (this.isDrawnQuestion()) this.restoreStudentAnswer(row.lastU, ...replay)
    else this.showAnswerAnimation(typedAnswer(row.lastU), ...replay)
  }

  hasFinished(this: Exam, { id, right, wrong }: RankRow): boolean {
    const count = this.playableScreens().length + (this.repeated.get(id)?.length ?? 0)
    // The round may not have its questions yet.
    return this.questions.length > 0 && right + wrong >= count
  }

  /** What a student is through with. Where levels end by time some questions stay unanswered, and only the last tells. */
  doneBy(this: Exam, { id, right, wrong, qIndex }: RankRow): Situation['done'] {
    const count = right + wrong
    const isTimed = count > 0 && this.shouldUseTimeNodeCountdown()
    const answers = isTimed ? [{ i: qIndex, t: 0 }, ...(this.answered.get(id) ?? [])] : []
    return [...this.screensDone(count), ...answers]
  }

  /** The last screen, for a student who is through, or is asked the mistakes once more. */
  questionOfStudent(this: Exam, row: RankRow): number {
    const situation = this.situation(row)
    const place = placeOf(situation)
    // Time has taken the last question away: it stays in view until the class's end.
    const index = place < situation.list.length ? place : nextOf(situation)
    return Math.min(index, this.playableScreens().at(-1) ?? 0)
  }

  private noteMistake(this: Exam, id: number, place: number): void {
    const { length } = this.templateSettings
    const repeated = this.repeated.get(id) ?? []
    const index = place < length ? place : repeated[place - length]
    const copies = repeated.filter(other => other === index).length
    const setting = this.templateSettings[index]
    if (setting && isAskedAgain(setting, copies)) this.repeated.set(id, [...repeated, index])
  }

  private lastVerdictOf(this: Exam, row: RankRow): boolean {
    return (
      this.verdicts.get(row.id) ??
      bookedVerdict(row) ??
      comparedVerdict(this.questions[row.qIndex], row.lastU)
    )
  }

  private placeText(this: Exam, index: number): string {
    const { length } = this.questions
    return getLang('(第【-x1-】/【-x2-】题)', {
      customize: [String(Math.min(index + 1, length)), String(length)],
    })
  }
}
