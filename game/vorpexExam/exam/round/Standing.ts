import { countdown } from '#common/levels'
import { type Answer, type RoundPlayer, readResults } from '#common/wire/room'
import { timers } from '#stage'
import { GApi } from '../../GApi/GApi.ts'
import { verdictTime } from '../../model/countdowns.ts'
import { $_gameInfo, choiceTime, roleSelectWait } from '../../socket/castle.ts'
import { wsManager } from '../../socket/wsManager.ts'
import { isOf, rankRow } from '../../state/ranking.ts'
import { $_RANK, $_USER, duelOfRound, hasLives, livesLeft } from '../../state/round.ts'
import { method } from '../../Util/method.ts'
import type { Exam } from '../Exam.ts'
import { type Due, dueNow, type Situation } from './due.ts'

/** How long the exam waits before it looks for new questions again. */
export const patience = 1000
/** So long without a question a student who is early is told to wait. */
const emptyPatience = 2000
/** A relay race is counted down before its first notice. */
const relayStart = 3500

type Done = Situation['done'][number] & Partial<Pick<Answer, 'a'>>

/**
 * A castle game begins when all have chosen their roles. A device that comes later was told no time: the first answer,
 * and its own coming, are the latest that it can have been.
 */
function openingOf(players: readonly RoundPlayer[], now: number): number {
  const duel = duelOfRound()
  if (duel !== 'castle') return (duel ? relayStart : 0) + countdown
  const chosen = choiceTime()
  if (chosen !== undefined) return chosen + countdown
  const answers = players.flatMap(({ results }) => readResults(results).map(({ t }) => t - $_RANK.starttime))
  const latest = $_gameInfo.gameProcess === 'RUNNING' ? now : Number.POSITIVE_INFINITY
  return Math.min(1000 * roleSelectWait() + countdown, latest + countdown, ...answers)
}

/** How long a verdict stands; only then the student is through with the question. */
export const verdictLength = (): number => (method.checkGameSetting('resultAniEnabled') ? verdictTime : 0)

/** What the room has booked of a student. */
export const bookedDone = (results: string | undefined): Answer[] =>
  readResults(results ?? '').map(answer => ({ ...answer, t: answer.t - $_RANK.starttime + verdictLength() }))

/** Asks what the student has to do, and has the exam do it. Whatever may have changed that calls `follow`. */
export class Standing {
  /** What the student is through with: as the room had booked it, and what was answered here since. */
  private readonly done: Done[] = []
  /** Milliseconds from the round's start to its first question. */
  private opening: number | undefined
  private isClosed = false
  /** Since when there has been no question for the student. */
  emptySince: number | undefined

  /** Shows the first question, or leads whoever comes later to where the class and the own answers are. */
  enterRound(this: Exam): void {
    const { pkRoundPlayerVOList: players = [] } = this.rankInfo
    this.opening ??= openingOf(players, this.roundTime())
    if (this.isOnlooker) this.recallMistakes(players)
    else {
      const { results, qtotal = 0 } = players.find(isOf($_USER.id)) ?? {}
      this.done.push(...this.screensDone(qtotal))
      this.recallDone(results)
    }
    this.watchSleep()
    if (this.due().task === 'end') this.awaitPlaces()
    else this.follow()
  }

  /** What the student had answered before this page came. */
  recallDone(results: string | undefined): void {
    this.done.push(...bookedDone(results))
  }

  /** The castle's roles are chosen. */
  playBegins(this: Exam): void {
    this.opening = openingOf(this.rankInfo.pkRoundPlayerVOList ?? [], this.roundTime())
  }

  /** The room has closed the round, perhaps after the last level's time has ended it here. */
  roundCloses(this: Exam): void {
    this.isClosed = true
    if (this.isPkEnded) this.endCountdown('end')
    else this.follow()
  }

  /** The way out that a lost line had offered is gone with its notice. */
  lineIsBack(this: Exam): void {
    if (!this.isPkEnded && this.due().task === 'end') this.awaitPlaces()
    void this.reports.reconnected()
  }

  /** The question on screen is answered, or can't be. */
  noteDone(this: Exam, a?: Answer['a']): void {
    this.done.push({ i: this.current, t: this.roundTime() + verdictLength(), ...(a && { a }) })
  }

  /** What was answered while the round's time stood still is done by now; nobody knows since when. */
  redateDone(this: Exam, stillAt: number): void {
    for (const done of this.done) if (done.t >= stillAt) done.t = this.roundTime()
  }

  /** The verdict is told; its sound may have been short. */
  followAnswer(this: Exam): void {
    const last = this.done.at(-1)
    if (last) last.t = this.roundTime()
    this.follow()
  }

  /** Whether the room has answers that this page didn't give: their lives and repeated questions would differ here. */
  isOvertaken(this: Exam, answers: readonly Answer[]): boolean {
    const isKnown = ({ i, a }: Answer) => this.done.some(own => own.i === i && (own.a ?? a) === a)
    return !this.isOnlooker && !answers.every(isKnown)
  }

  due(this: Exam): Due {
    return dueNow(this.situation())
  }

  /** Does what is due, and looks again when that may have changed. */
  follow(this: Exam): void {
    if (this.isPkEnded) return
    const due = this.due()
    if (due.task === 'end') this.endWithClass()
    else if (this.isOnlooker) this.followClass(due)
    else if (due.task === 'wait') this.waitForClass(due)
    else if (!this.isAnswerDisabled && this.go(due.index) === false) timers.once(patience, this, this.follow)
  }

  /** What tells where the student stands; for a teacher, the student who is followed. */
  situation(this: Exam, row = this.isTeacherView ? this.selectedStudent : rankRow()): Situation {
    const now = this.roundTime()
    const wrong = Math.max(row?.wrong ?? 0, this.done.filter(({ a }) => a === 'F').length)
    return {
      game: $_RANK.gameSettings,
      opening: this.opening ?? countdown,
      now,
      list: this.templateSettings,
      done: this.isTeacherView && row ? this.doneBy(row) : this.done,
      lives: hasLives() && !this.isOnlooker ? livesLeft({ wrong }) : undefined,
      alone: this.ownLevel(now),
      isClosed: this.isClosed,
      isOnlooker: this.isOnlooker,
    }
  }

  /** Where only the number of answers is known: the last of so many screens. */
  screensDone(this: Exam, count: number): Done[] {
    const screens = this.playableScreens()
    return screens
      .slice(0, count)
      .slice(-1)
      .map(i => ({ i, t: 0 }))
  }

  /** While a round has time left, its room may send more questions any moment. */
  tellDone(this: Exam): void {
    this.emptySince ??= timers.now()
    const isNew = this.questions.length === 0 || timers.now() - this.emptySince < emptyPatience
    if (!($_RANK.time > 0 && isNew)) this.showDone()
  }

  private waitForClass(this: Exam, { isOutOfLives, ends }: Extract<Due, { task: 'wait' }>): void {
    // A level's time has taken the question away.
    if (this.current >= 0 && !this.done.some(({ i }) => i === this.current)) this.endFlow()
    if (!isOutOfLives) this.tellDone()
    timers.once(Math.min(patience, ends - this.roundTime()), this, this.follow)
  }

  /** A teacher keeps to the class and to the followed student; a preview has neither. */
  private followClass(this: Exam, due: Exclude<Due, { task: 'end' }>): void {
    const row = this.selectedStudent
    const index = row ? this.questionOfStudent(row) : due.task === 'question' ? due.index : this.current
    let wait = due.task === 'wait' ? due.ends - this.roundTime() : Number.POSITIVE_INFINITY
    if (row && this.hasFinished(row)) this.showStudentCompletionTip(row)
    else if (index !== this.incoming && this.go(index) === false) wait = patience
    if (Number.isFinite(wait)) timers.once(wait, this, this.follow)
  }

  /** Only the room can tell the places now. It may stay open for long. */
  private awaitPlaces(this: Exam): void {
    this.endCountdown()
    GApi.post('showCloseBtn')
  }

  /** Without a line, or where another device has taken over, the places are not known. */
  private endWithClass(this: Exam): void {
    if (this.isClosed) this.endCountdown('end')
    else if (wsManager.isLost) this.awaitPlaces()
    else this.rankEnds()
  }
}
