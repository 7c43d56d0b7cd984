import { Animation, type Image, Label, type Point, Sprite } from '#stage'
import { selectionArrow } from '../duelBoard.ts'
import { RunnerMotion, startPoint } from './track.ts'

export interface RunnerPosition {
  originX: number
  originY: number
  currentX: number
  currentY: number
}

export const runAni = { url: 'pkgames/relay/running.ani', scale: 1.3, height: 110 }

/** Milliseconds of a frame while a runner keeps its place, and while it gains ground. */
export const strides = { steady: 33, fast: 20 }

/** On the top lane the question's bar hides what stands above a head: there it stands beside it. */
const barEnd = 180

/** A player on the track; its origin is at its feet. */
export class Runner extends Sprite {
  readonly runAnimation = this.addChild(new Animation())
  readonly nameLabel: Label | undefined
  readonly motion: RunnerMotion
  readonly position: RunnerPosition
  private readonly isUnderBar: boolean

  /** `jitter`, from 0 to 1, keeps the runners from moving in step. */
  constructor(
    readonly userId: number,
    name: string | undefined,
    { x, y }: Point,
    jitter: number,
  ) {
    super()
    this.set({ name: `studentRole_${userId}`, x, y, zOrder: y })
    this.hitRect = { x: -70, y: -runAni.height - 40, width: 140, height: runAni.height + 40 }
    this.motion = new RunnerMotion(x)
    this.position = { originX: startPoint.x, originY: y, currentX: x, currentY: y }
    this.isUnderBar = y - runAni.height - 40 < barEnd
    const { url: source, scale } = runAni
    this.runAnimation.set({ source, scaleX: scale, scaleY: scale, interval: strides.steady + jitter - 0.5 })
    if (name === undefined) return
    this.nameLabel = this.addChild(new Label()).set({
      x: this.isUnderBar ? -445 : -200,
      y: this.isUnderBar ? -100 : -runAni.height - 40,
      width: 400,
      height: 30,
      align: this.isUnderBar ? 'right' : 'center',
      valign: 'middle',
      zOrder: 1,
      fontSize: 24,
      color: '#FFFFFF',
      stroke: 2,
      strokeColor: '#000000',
      text: name,
    })
  }

  /** Marks whom the camera follows. */
  point(): Image {
    const arrow = this.addChild(selectionArrow(-runAni.height - 50))
    return this.isUnderBar ? arrow.set({ x: 75, y: -80, rotation: 90 }) : arrow
  }
}
