import { Animation, Label, type Point, Sprite } from '#stage'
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

/** A player on the track; its origin is at its feet. */
export class Runner extends Sprite {
  readonly runAnimation = this.addChild(new Animation())
  readonly nameLabel: Label | undefined
  readonly motion: RunnerMotion
  readonly position: RunnerPosition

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
    const { url: source, scale } = runAni
    this.runAnimation.set({ source, scaleX: scale, scaleY: scale, interval: strides.steady + jitter - 0.5 })
    if (name === undefined) return
    this.nameLabel = this.addChild(new Label()).set({
      x: -200,
      y: -runAni.height - 40,
      width: 400,
      height: 30,
      align: 'center',
      valign: 'middle',
      zOrder: 1,
      fontSize: 24,
      color: '#FFFFFF',
      stroke: 2,
      strokeColor: '#000000',
      text: name,
    })
  }
}
