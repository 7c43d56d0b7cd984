import { Box, ease, Image, Label, timers, tweens } from '#stage'
import { Game, game } from '../../Game.ts'
import { method } from '../../Util/method.ts'
import { tween } from '../../Util/tween.ts'

/** The round's clock, as far as the last seconds follow it. */
interface Clock {
  readonly time: number
}

export const badgeSize = { width: 200, height: 82 }

/** The last seconds of a round, large at the top of the screen. */
export class FinalCountdown extends Box {
  countdownTime: number
  private readonly clock: Clock | undefined
  private readonly digits = new Label()

  /** Follows the round's clock when that is as near to its end; a teacher may close a round earlier. */
  constructor(
    seconds: number,
    clock: Clock | undefined,
    private readonly done: () => void,
  ) {
    super()
    this.clock = clock && clock.time <= seconds ? clock : undefined
    this.countdownTime = this.clock ? this.clock.time : seconds
    const { width, height } = badgeSize
    this.set({
      ...badgeSize,
      pivotX: width / 2,
      pivotY: height / 2,
      zOrder: 100,
      mouseThrough: true,
    })
    this.addChild(new Image().set({ skin: 'img/room-bg.png', ...badgeSize }))
    this.addChild(
      this.digits.set({
        ...badgeSize,
        anchorX: 0.5,
        anchorY: 0.5,
        x: width / 2,
        y: 50,
        font: 'SimHei',
        fontSize: 64,
        bold: true,
        color: '#FFFFFF',
        align: 'center',
        valign: 'middle',
        // Brings the figures up to the ribbon's middle.
        padding: '0,0,18,0',
        text: String(this.countdownTime),
      }),
    )
    this.set({ scaleX: 0, scaleY: 0, alpha: 0 })
    tween<FinalCountdown>(this, { scaleX: 1, scaleY: 1, alpha: 1 }, 300, ease.backOut)
    timers.loop(this.clock ? 50 : 1000, this, this.tick)
    playCountdown()
  }

  /** Shrinks away. */
  close(): void {
    timers.clear(this, this.tick)
    tween<FinalCountdown>(this, { scaleX: 0, scaleY: 0, alpha: 0 }, 300, ease.backIn, () => this.destroy())
  }

  private tick(): void {
    const value = this.clock ? this.clock.time : this.countdownTime - 1
    if (value !== this.countdownTime) this.show(value)
    if (value <= 0) this.done()
  }

  private show(value: number): void {
    this.countdownTime = value
    this.digits.text = String(Math.max(0, value))
    const isUrgent = value <= 3
    // The ribbon is red too: only red figures get an outline, which would fill white ones in.
    const isRed = isUrgent && value % 2 === 0
    this.digits.set({ color: isRed ? '#FF0000' : '#FFFFFF', stroke: isRed ? 4 : 0, strokeColor: '#FFFFFF' })
    const size = isUrgent ? 1.5 : 1.3
    this.digits.set({ scaleX: size, scaleY: size })
    tweens.to(this.digits, { scaleX: 1, scaleY: 1 }, isUrgent ? 200 : 300, { ease: ease.bounceOut })
  }
}

function playCountdown(): void {
  game.countDownAudio.stop()
  if (method.checkAllowToPlay('countdownSound')) Game.audioResume(() => game.countDownAudio.play())
}
