import { stage, timers } from '#stage'
import { $_RANK } from '../../state/round.ts'
import { getDateTimeCurrent } from '../../state/serverTime.ts'
import type { Exam } from '../Exam.ts'
import { lookAfterSleep } from './reconnection.ts'

/** A page that was out of sight for longer may have slept, or its device may have been set to another time. */
const blink = 1000
const lookPause = 3000

/** The round's time, which stands still after a sleep until the service has told how late it is. */
export class RoundClock {
  /** When the page went out of sight. */
  private leftAt = 0
  private isAsleep = false

  /** Milliseconds since the class has begun. */
  roundTime(): number {
    return (this.isAsleep ? this.leftAt : getDateTimeCurrent()) - $_RANK.starttime
  }

  watchSleep(this: Exam): void {
    stage.on('hidden', this, this.leave).on('shown', this, this.wake)
  }

  endWatch(this: Exam): void {
    stage.off('hidden', this, this.leave).off('shown', this, this.wake)
  }

  /** The service has told the time. */
  awake(this: Exam): void {
    const wasAsleep = this.isAsleep
    this.isAsleep = false
    if (wasAsleep) this.redateDone(this.leftAt - $_RANK.starttime)
    this.calibrateClockTime()
  }

  private leave(): void {
    if (!this.isAsleep) this.leftAt = getDateTimeCurrent()
  }

  private wake(this: Exam): void {
    const isLive = $_RANK.mode === 'pro' && this.mode !== 'preview' && !this.isPkEnded
    if (!isLive || getDateTimeCurrent() - this.leftAt < blink) return
    this.isAsleep = true
    this.lookAround()
  }

  /** Again and again, unless the room tells something by itself. */
  private lookAround(this: Exam): void {
    const again = () => this.isAsleep && timers.once(lookPause, this, this.lookAround)
    if (this.isAsleep) lookAfterSleep(this).catch(again)
  }
}
