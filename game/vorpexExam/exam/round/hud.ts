import type { RoundPlayer } from '#common/wire/room'
import { loader, timers } from '#stage'
import { remainingSeconds } from '../../model/countdowns.ts'
import { $_RANK, $_USER, StudentList, StudentRankList } from '../../state/round.ts'
import { getDateTimeCurrent } from '../../state/serverTime.ts'
import type { Exam } from '../Exam.ts'
import { endPictures } from '../endScreens/RankEnd.ts'
import { Rank01 } from '../ranking/Rank01.ts'
import { initRank, ranked } from '../ranking/ranking.ts'
import { Clock } from '../widgets/Clock.ts'
import { Hearts } from '../widgets/Hearts.ts'

/** How often the ranking is put in order, and for how long it first stays as it was set up. */
const rankPeriod = 200
const rankPause = 3000

/** A practice counts its last seconds by itself. */
const practiceCountdown = 10

/** What stands around the questions of a round: the ranking, the clock and the lives. */
export class Hud {
  readonly rank: Rank01
  readonly clock: Clock | undefined
  readonly hearts: Hearts | undefined
  /** The room has told of a change. */
  needToChangeRank = true

  /** `players` as the room has booked them, if the student comes back into the round. */
  constructor(
    private readonly exam: Exam,
    players: readonly RoundPlayer[] | undefined,
  ) {
    const { time, heart } = $_RANK
    StudentRankList.splice(0, Number.POSITIVE_INFINITY, ...initRank(StudentList, players ?? []))
    this.rank = exam.addChild(new Rank01(StudentRankList, time || heart ? 240 : 170))
    this.rank.zOrder = 100
    if (time) this.clock = this.initClock()
    // A live round runs already, whether this player has a question or not.
    if ($_RANK.mode === 'pro') this.clock?.start()
    if (heart) this.hearts = this.initHearts(heart)
    if (players) this.watchRanking()
    else timers.once(rankPause, exam, this.watchRanking)
  }

  /** Orders the ranking anew if anything has changed. */
  readonly updateRank = (): void => {
    if ($_RANK.mode === 'test' && this.clock && this.clock.time <= practiceCountdown) {
      this.exam.roundEnd.startCountdown(practiceCountdown)
    }
    if (!this.needToChangeRank) return
    this.needToChangeRank = false
    StudentRankList.splice(0, Number.POSITIVE_INFINITY, ...ranked(StudentRankList))
    this.rank.renewData()
  }

  /** A question is shown: time runs, and a practice begins with its first one. */
  startTime(): void {
    if ($_RANK.mode === 'test') $_RANK.starttime ||= getDateTimeCurrent()
    this.calibrateClockTime()
    this.clock?.start()
  }

  calibrateClockTime(): void {
    this.clock?.setNewTime(remainingSeconds($_RANK.time, $_RANK.starttime, getDateTimeCurrent()))
  }

  private readonly watchRanking = (): void => {
    timers.loop(rankPeriod, this.exam, this.updateRank)
    void loader.load(endPictures)
  }

  private initClock(): Clock {
    const clock = new Clock(remainingSeconds($_RANK.time, $_RANK.starttime, getDateTimeCurrent()))
    return this.exam.addChild(clock.set({ zOrder: 100, right: 40, top: 80, scaleX: 1.4, scaleY: 1.4 }))
  }

  private initHearts(heart: number): Hearts {
    const { exam } = this
    const wrong = StudentRankList.find(({ id }) => id === $_USER.id)?.wrong ?? 0
    const hearts = new Hearts(heart, Math.max(0, heart - wrong), () => exam.handleLifeDepleted())
    const scale = Math.min((0.2 * exam.width) / hearts.width, 80 / hearts.height, 1)
    return exam.addChild(hearts.set({ zOrder: 100, x: 40, y: 130, scaleX: scale, scaleY: scale }))
  }
}
