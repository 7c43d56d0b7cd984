/*
 * Draws one team's boat with three independent motions. moveTo tweens the boat itself, bob tweens
 * boatBox in an endless chain of legs, and a timer steps through the frames of the splash.
 * Stopping one leaves the others running, so a boat at rest needs both stopAnimation and
 * stopFloatAnimation.
 */
import { Animation, ease, timers, tweens } from '#stage'
import { FONT_TYPE, getLang } from '../../lang.ts'
import { colorNameOf, groupColorOf, groupNameOf } from '../../state/teams.ts'
import { fontSizeChangeByBitAuto } from '../../Util/fontSize.ts'
import { boatUI } from '../../ui/teamBars.ts'

const restHeight = 15
const legTime = 2000
const lastSplashFrame = 24

/** A team's boat. It bobs, and splashes when it sets off. */
export class Boat extends boatUI {
  /** Where it is bound for, and where its last move has ended. */
  lastTargetX = 0
  currentX = 0
  isAnimating = false
  readonly waveani = this.addChild(
    new Animation().set({ source: 'anis/wave.ani', x: -30, y: 50, scaleX: 0.2, scaleY: 0.2, visible: false }),
  )
  private isFloating = false
  private amplitude = 5
  private floatDelay: number

  constructor(team: number, isOwn: boolean, name = '') {
    super()
    const { flag } = this
    this.rowsign.visible = isOwn
    // Lifts the own boat above the others where they overlap.
    if (isOwn) this.zOrder = 1
    // In other languages a sail has room for the colour alone.
    const text = name || (FONT_TYPE === 'CN' ? groupNameOf(team) : getLang(colorNameOf(team)))
    flag.set({ bgColor: groupColorOf(team), text })
    fontSizeChangeByBitAuto(flag, flag.text, 22, {
      max_width: 0.95 * flag.width,
      autoWarp: true,
      isAcceptCN: true,
    })
    // The boats bob out of step.
    this.floatDelay = 500 * (team - 1)
  }

  moveTo(x: number, time = 1000): void {
    // Ends the running move first, so that two tweens do not pull at the same x.
    this.stopAnimation()
    this.isAnimating = true
    // Only a move forward to a new target splashes; going back to 0 or repeating the last target
    // does not.
    if (x > this.x && x !== this.lastTargetX) this.playSplashAnimation()
    this.lastTargetX = x
    const done = () => {
      this.isAnimating = false
      this.currentX = x
    }
    tweens.to<Boat>(this, { x }, time, { ease: ease.cubicOut, done })
  }

  stopAnimation(): void {
    tweens.stopAll(this)
    this.isAnimating = false
  }

  playSplashAnimation(): void {
    // Visibility also serves as the sign that a splash is running, so a second timer is not
    // started.
    if (this.waveani.visible) return
    this.waveani.visible = true
    // The object in the arguments is kept between the ticks and counts the frames. Each splash
    // starts with a new one, at about 42 milliseconds a frame.
    timers.loop(1000 / lastSplashFrame, this, this.splashOn, [{ frame: 0 }])
  }

  startFloatAnimation(): void {
    if (this.isFloating) return
    this.isFloating = true
    this.bob(0, this.floatDelay)
  }

  stopFloatAnimation(): void {
    this.isFloating = false
    tweens.stopAll(this.boatBox)
    this.boatBox.y = restHeight
  }

  /**
   * A new amplitude counts from the next leg; a new delay only when the floating is started again.
   */
  setFloatParams(amplitude = 5, delay = 0): void {
    this.amplitude = amplitude
    this.floatDelay = delay
  }

  /** Up, down, and back to rest. */
  private bob(leg: number, delay = 0): void {
    // With an amplitude of 5 the legs end at 10, 20 and 15.
    const y = restHeight + this.amplitude * [-1, 1, 0][leg]
    tweens.to(this.boatBox, { y }, legTime, {
      ease: ease.sineInOut,
      delay,
      // Later legs pass no delay, so the boats keep the offset they got at the start.
      done: () => this.bob((leg + 1) % 3),
    })
  }

  private splashOn(splash: { frame: number }): void {
    const isOver = ++splash.frame > lastSplashFrame
    this.waveani.set({ index: isOver ? 0 : splash.frame, visible: !isOver })
    if (isOver) timers.clear(this, this.splashOn)
  }
}
