import { type ProgressBar, type Sprite, tweens } from '#stage'
import { remainingSeconds } from '../../model/countdowns.ts'
import { $_RANK } from '../../state/round.ts'
import { getDateTimeCurrent } from '../../state/serverTime.ts'

const flashTime = 150

type Whole = TimeBar & { readonly pkProgressBox: Sprite; readonly pkProgressBar: ProgressBar }

/** The round's time as a bar, in place of the clock. No kind of round asks for it. */
export class TimeBar {
  initProgress(this: Whole): void {
    this.pkProgressBox.visible = true
    this.updateProgress()
  }

  updateProgress(this: Whole): void {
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
