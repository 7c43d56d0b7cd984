import { ease, Label, stage, timers, tweens } from '#stage'
import { game } from '../../Game.ts'
import { $_RANK, $_USER, StudentRankList } from '../../state/round.ts'
import { getDateTimeCurrent } from '../../state/serverTime.ts'
import type { Exam } from '../Exam.ts'
import { RankEnd } from '../endScreens/RankEnd.ts'
import { FinalCountdown } from './FinalCountdown.ts'

/** From the end of a round to its end screen. */
const pause = 500

/** Leads a round to its end: the last seconds, the end of answering, the end screen. */
export class RoundEnd {
  private countdown: FinalCountdown | undefined
  /** The end screen; it stands on the stage, above the exam. */
  private rankEnd: RankEnd | undefined
  private isPkEnded = false

  constructor(private readonly exam: Exam) {}

  startCountdown(seconds: number): void {
    if (this.countdown || this.isPkEnded) return
    const { exam } = this
    this.countdown = exam.addChild(new FinalCountdown(seconds, exam.hud?.clock, () => this.endCountdown()))
    this.countdown.x = exam.width / 2
    this.countdown.y = 91
  }

  /** No more answers. In a live round the room says when the round is closed. */
  endCountdown(): void {
    const { exam } = this
    this.countdown?.close()
    this.countdown = undefined
    exam.isAnswerDisabled = true
    exam.flow.end()
    exam.showMaskTip('答题时间结束！', '游戏已结束，请等待结果')
    if ($_RANK.mode === 'test') this.rankEnds()
  }

  /** Books the points won, which the next waiting room shows, and brings the end screen. */
  rankEnds(): void {
    if (this.isPkEnded) return
    this.isPkEnded = true
    const { exam } = this
    if ($_RANK.mode === 'test') $_RANK.endtime = getDateTimeCurrent()
    $_RANK.userEndtime ||= $_RANK.endtime
    exam.flow.end()
    exam.sounds.stop()
    game.countDownAudio.stop()
    const { score = 0 } = StudentRankList.find(({ id }) => id === $_USER.id) ?? {}
    if (score > 0) {
      $_RANK.vScore = score
      $_USER.score += score
    }
    timers.once(pause, exam, this.showRankEnd)
  }

  destroy(): void {
    this.rankEnd?.destroy()
  }

  private readonly showRankEnd = (): void => {
    const { exam } = this
    exam.hideMaskTip()
    // The keys would shine through between the results.
    exam.viewNode.visible = false
    if (exam.hud?.clock) exam.hud.clock.visible = false
    const { width, height } = stage
    const shade = { width, height, bgColor: '#000000', alpha: 0.7, zOrder: 1000, mouseEnabled: true }
    exam.addChild(new Label().set(shade))

    const screen = stage.addChild(new RankEnd(StudentRankList, () => exam.backToReadyRoom()))
    this.rankEnd = screen
    const scale = Math.min((0.7 * width) / screen.width, (0.95 * height) / screen.height)
    screen.set({
      ...{ pivotX: screen.width / 2, pivotY: screen.height / 2, x: width / 2, y: height / 2 },
      ...{ zOrder: 1001, scaleX: 0.1, scaleY: 0.1, alpha: 0 },
    })
    tweens.to(screen, { scaleX: scale, scaleY: scale, alpha: 1 }, 400, { ease: ease.backOut })
  }
}
