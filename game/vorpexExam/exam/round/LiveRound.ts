import { log } from '#common/log'
import { loader, timers } from '#stage'
import { remainingSeconds } from '../../model/countdowns.ts'
import { fillRanking, initRank, orderRanking, rankRow } from '../../state/ranking.ts'
import { $_RANK, StudentList, StudentRankList } from '../../state/round.ts'
import { startRoundAt } from '../../state/roundChanges.ts'
import { getDateTimeCurrent } from '../../state/serverTime.ts'
import type { Exam } from '../Exam.ts'
import { Rank01 } from '../ranking/Rank01.ts'
import { Clock } from '../widgets/Clock.ts'
import { Hearts } from '../widgets/Hearts.ts'
import { lookOfRound } from './gameTypes.ts'

/** How often the ranking is put in order, and for how long it first stays as it was set up. */
const rankPeriod = 200
const rankPause = 3000
const askPeriod = 500

const secondsLeft = (now = getDateTimeCurrent()): number =>
  remainingSeconds($_RANK.time, $_RANK.starttime, now)

/** What stands around the questions of a round: the ranking, the clock and the lives. A demonstration has none. */
export class LiveRound {
  rank: Rank01 | undefined
  clock: Clock | undefined
  hearts: Hearts | undefined
  /** The room has told of a change. */
  needToChangeRank = true

  initPk(this: Exam): void {
    this.initRank()
    this.initClock()
    this.initHearts()
    if (!$_RANK.gameSettings.gameType) return
    for (const node of [this.progressBg, this.progressBar, this.modeNameNode, this.timeNode])
      node.visible = false
    this.initTeamBar()
  }

  initRank(this: Exam): void {
    const { time, heart } = $_RANK
    const players = this.rankInfo.pkRoundPlayerVOList
    fillRanking(initRank(StudentList, players ?? []))
    this.rank = this.addChild(
      new Rank01(StudentRankList, time || heart ? 240 : 170, id => this.selectStudent(id)),
    )
    this.rank.zOrder = 100
    this.rank.visible = !lookOfRound().isDuel
    timers.once(players ? 0 : rankPause, this, this.watchRanking)
  }

  initClock(this: Exam): void {
    if (!$_RANK.time || this.hasLevelClock()) return
    this.timeNode.visible = false
    this.clock = this.addChild(new Clock(secondsLeft()).set({ ...lookOfRound().clock, zOrder: 100 }))
    // Also in a practice: its time allows for the seconds of the first notice.
    this.clock.start()
  }

  initHearts(this: Exam): void {
    const { heart } = $_RANK
    if (!heart || this.gameAction) return
    const wrong = rankRow()?.wrong ?? 0
    const hearts = new Hearts(
      heart,
      (left, most) => log.debug(`[Exam] lives: ${left}/${most}`),
      () => this.handleLifeDepleted(),
      heart - wrong,
    )
    const { y, height } = lookOfRound().hearts
    const scale = Math.min((0.2 * this.width) / hearts.width, height / hearts.height, 1)
    this.hearts = this.addChild(hearts.set({ zOrder: 100, x: 40, y, scaleX: scale, scaleY: scale }))
    // A student who comes back without a life learns it at once.
    if (hearts.isEmpty()) hearts.vBlood(0)
  }

  /** Orders the ranking anew if anything has changed. */
  updateRank(this: Exam): void {
    const isPractice = $_RANK.mode === 'test'
    if (isPractice) this.countPractice()
    else if (!this.needToChangeRank) return
    this.needToChangeRank = false
    orderRanking()
    if (this.isTeacherView || !lookOfRound().isDuel) this.rank?.renewData()
    this.updateBattleProgressBar()
    this.updateSeaWaveProgressBar()
    if (isPractice) this.checkAndStartCountdown()
  }

  /** A notice is over or a question is shown: time runs, and a practice begins with the first. */
  startTime(this: Exam): void {
    if ($_RANK.mode !== 'test') this.calibrateClockTime()
    else if (!$_RANK.starttime) startRoundAt(getDateTimeCurrent())
    this.clock?.start()
  }

  /** The clock's seconds may end a little before the service's: put back at every push, it would flicker. */
  calibrateClockTime(serverTime?: number): void {
    const left = secondsLeft(serverTime)
    if (this.clock && left !== this.clock.time + 1) this.clock.setNewTime(left)
  }

  /** The room pushes the ranking: there is nothing to ask it for. */
  getStudentRankInfo(): void {}

  private watchRanking(this: Exam): void {
    timers.loop(rankPeriod, this, this.updateRank)
    timers.loop(askPeriod, this, this.getStudentRankInfo)
    void loader.load(lookOfRound().end.pictures)
  }
}
