import { ease, Label, stage, timers, tweens } from '#stage'
import { game } from '../../Game.ts'
import { boxOf, freePlace } from '../../model/freePlaces.ts'
import { rankRow } from '../../state/ranking.ts'
import { $_RANK, StudentRankList } from '../../state/round.ts'
import { endRoundAt, finishOwnAt, winPoints } from '../../state/roundChanges.ts'
import { getDateTimeCurrent } from '../../state/serverTime.ts'
import { clearCastleSkillCDStorage } from '../../state/skillStorage.ts'
import type { Exam } from '../Exam.ts'
import { FinalCountdown } from './FinalCountdown.ts'
import { type EndScreen, lookOfRound, looks, type RoundLook } from './gameTypes.ts'

/** Leads a round to its end: the last seconds, the end of answering, the end screen. */
export class RoundEnd {
  /** The end screen; it stands on the stage, above the exam. */
  rankEnd: EndScreen | undefined
  isPkEnded = false
  private countdown: FinalCountdown | undefined
  /** Points of this round that are booked already. */
  private wonPoints = 0

  get countdownStarted(): boolean {
    return this.countdown?.destroyed === false
  }

  get countdownTime(): number {
    return this.countdown?.countdownTime ?? 10
  }

  startCountdown(this: Exam, seconds = 10): void {
    if (this.countdown || this.isPkEnded) return
    this.countdown = this.addChild(new FinalCountdown(seconds, this.clock, () => this.endCountdown()))
    this.placeBadge()
  }

  /** Over the board of a duel it stands beside the question. */
  placeBadge(this: Exam): void {
    const { countdown, clock, timeNode2, gameAction } = this
    if (!countdown) return
    const place = this.badgePlace()
    const others = [clock, timeNode2].flatMap(node => (node?.visible ? boxOf(node) : []))
    const { x, y } = gameAction ? freePlace(place, [...gameAction.taken(), ...others], this) : place
    countdown.set({ x: x + place.width / 2, y: y + place.height / 2 })
  }

  /** No more answers. In a live round the room says when the round is closed: that is the "end". */
  endCountdown(this: Exam, reason?: 'end'): void {
    this.countdown?.close()
    this.countdown = undefined
    this.isAnswerDisabled = true
    this.endFlow()
    // Two messages can't share the middle of the screen.
    if (!this.isPkEnded && !this.hearts?.lifeDepletedTip)
      this.showMaskTip('答题时间结束！', '游戏已结束，请等待结果')
    if (reason === 'end' && this.isPkEnded) this.correctEnd()
    else if ($_RANK.mode === 'test' || reason === 'end') this.rankEnds()
  }

  /** Books the points won, which the next waiting room shows, and brings the end screen. */
  rankEnds(this: Exam): void {
    if (this.isPkEnded) return
    this.isPkEnded = true
    if ($_RANK.mode === 'test') endRoundAt(getDateTimeCurrent())
    if (!$_RANK.userEndtime) finishOwnAt($_RANK.endtime)
    this.hideMaskTip()
    this.hearts?.hideLifeDepletedTip()
    this.stopAllPlayingAudios()
    // A race runs on under its end screen, music included.
    if ($_RANK.gameSettings.gameType === 'castle') {
      this.gameTemplate?.stopAllMonsterWalk?.()
      this.gameTemplate?.stopBackgroundMusic?.()
    }
    this.bookPoints()
    this.seawaveProgress?.goFinish()
    timers.once(lookOfRound().end.delay, this, this.showRankEnd)
  }

  private bookPoints(): void {
    const { score = 0 } = rankRow() ?? {}
    if (score !== this.wonPoints) winPoints(score, this.wonPoints)
    this.wonPoints = score
  }

  /** The last level's time has ended the round here before the room has closed it with its results. */
  private correctEnd(this: Exam): void {
    this.bookPoints()
    const { rankEnd } = this
    if (!rankEnd || rankEnd.destroyed) return
    this.openEndScreen({ ...lookOfRound().end, isGrowing: false })
    rankEnd.destroy()
  }

  clearCastleSkillCDStorage(): void {
    clearCastleSkillCDStorage('Exam')
  }

  stopAllPlayingAudios(this: Exam): void {
    this.endFlow()
    this.sounds.stop()
    this.stopSpeech()
    game.countDownAudio.stop()
  }

  showRankEnd(this: Exam): void {
    this.hideMaskTip()
    this.stopTemplateBlockTimer(true)
    if (this.clock) this.clock.visible = false
    const { width, height } = stage
    const shade = { width, height, bgColor: '#000000', alpha: 0.7, zOrder: 10, mouseEnabled: true }
    this.addChild(new Label().set(shade))
    // The robot of the two teams' screen stands in front of the ranking, with no board between them.
    if (this.battleProgress) this.rank?.set({ alpha: 1 - shade.alpha })
    this.openEndScreen(lookOfRound().end)
  }

  showRankEnd2(this: Exam): void {
    this.openEndScreen(looks.again.end)
  }

  showRankEnd3(this: Exam): void {
    this.openEndScreen(looks.boat.end)
  }

  showRankEnd4(this: Exam): void {
    this.openEndScreen(looks.castle.end)
  }

  private openEndScreen(this: Exam, { make, shares, isGrowing }: RoundLook['end']): void {
    const { width, height } = stage
    const screen = stage.addChild(make(StudentRankList, this))
    this.rankEnd = screen
    const scale = Math.min((shares[0] * width) / screen.width, (shares[1] * height) / screen.height)
    const shown = { scaleX: scale, scaleY: scale, alpha: 1 }
    screen.set({
      pivotX: screen.width / 2,
      pivotY: screen.height / 2,
      x: width / 2,
      y: height / 2,
      zOrder: 1001,
      ...(isGrowing ? { scaleX: 0.1, scaleY: 0.1, alpha: 0 } : shown),
    })
    if (isGrowing) tweens.to(screen, shown, 400, { ease: ease.backOut })
  }
}
