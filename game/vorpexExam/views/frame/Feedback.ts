import { pick } from '#common/random'
import { type Animation, type Point, type Sprite, timers } from '#stage'
import type { Sound } from '#stage/sound'
import { Game } from '../../Game.ts'
import { FONT_TYPE } from '../../lang.ts'
import type { ExamHost } from '../../model/contract.ts'
import { verdictTime } from '../../model/countdowns.ts'
import { method } from '../../Util/method.ts'

/** What a view shows and plays after an answer. */
export class Feedback {
  private sound: Sound | undefined
  private done: (() => void) | undefined

  constructor(
    private readonly view: Sprite,
    private readonly exam: ExamHost,
    /** The room's settings can switch the animations off, and a long sound is cut short. Else it is heard out. */
    private readonly isBrisk = true,
  ) {}

  private get isAnimated(): boolean {
    return !this.isBrisk || method.checkGameSetting('resultAniEnabled')
  }

  /** Plays a verdict; the robot stands with its feet at `place`. */
  verdict(isRight: boolean, place: Point, done: () => void): void {
    const { sounds, fairyHappy, fairySad } = this.exam
    if (this.isAnimated) this.showRobot(isRight ? fairyHappy : fairySad, place)
    if (FONT_TYPE !== 'CN') this.tell(isRight, done)
    else this.play(pick(isRight ? sounds.rightAudios.slice(1) : sounds.wrongAudios), done)
  }

  /** The verdict by a sound alone, the same in every language. */
  tell(isRight: boolean, done: () => void): void {
    const { sounds } = this.exam
    this.play(isRight ? sounds.anyRightAudio : sounds.anyWrongAudio, done)
  }

  /** After an answer whose verdict isn't told. */
  next(done: () => void): void {
    this.play(this.exam.sounds.nextAudio, done)
  }

  stop(): void {
    const { fairyHappy, fairySad } = this.exam
    for (const robot of [fairyHappy, fairySad]) {
      if (robot.parent !== this.view) continue
      robot.stop()
      robot.removeSelf()
    }
    this.rest()
    this.sound?.stop()
    this.sound = undefined
  }

  showRobot(robot: Animation, { x, y }: Point): void {
    this.view.addChild(robot).set({ x, y })
    robot.play(0, false)
  }

  private play(sound: Sound, done: () => void): void {
    this.sound = sound
    this.done = done
    sound.stop()
    sound.once('end', this.over)
    if (method.checkAllowToPlay('resultSound'))
      Game.audioResume(() => (this.sound === sound || !this.isAnimated) && sound.play())
    timers.once(this.isAnimated ? verdictTime : 0, this.view, this.timeUp)
  }

  private readonly timeUp = (): void => {
    if (this.isBrisk || !this.sound?.playing()) this.over()
    // A sound that is broken off tells of no end.
    else timers.once(verdictTime, this.view, this.timeUp)
  }

  /** Comes by the sound's end or by the clock. */
  private readonly over = (): void => {
    const { done } = this
    this.rest()
    // Without animations the next question is there at once, and the sound alone tells the verdict.
    if (!this.isAnimated) this.sound = undefined
    done?.()
  }

  private rest(): void {
    timers.clear(this.view, this.timeUp)
    this.sound?.off('end', this.over)
    this.done = undefined
  }
}
