import { type Sprite, tweens } from '#stage'
import { remainingSeconds } from '../../model/countdowns.ts'
import { $_RANK } from '../../state/round.ts'
import { getDateTimeCurrent } from '../../state/serverTime.ts'
import type { Exam } from '../Exam.ts'

const flashTime = 150

/** The round's time as a bar, in place of the clock. No kind of round asks for it. */
export class TimeBar {
  initProgress(this: Exam): void {
    this.pkProgressBox.visible = true
    this.updateProgress()
  }

  updateProgress(this: Exam): void {
    const { time, starttime } = $_RANK
    this.pkProgressBar.value = time ? remainingSeconds(time, starttime, getDateTimeCurrent()) / time : 1
  }

  /** Makes a node flash three times. */
  addFlashEffect(node: Sprite): void {
    for (let step = 0; step < 6; step++) {
      tweens.to(node, { alpha: step % 2 ? 1 : 0.2 }, flashTime, { delay: step * flashTime })
    }
  }
}
