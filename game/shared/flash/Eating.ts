import { Image, Panel, type Sprite, timers } from '#stage'
import { eatingPace, mouthAfter } from './bites.ts'

export const eaterSkins = { shut: 'img/elf_1.png', open: 'img/elf_2.png' }

export interface Meal {
  target: Sprite
  /** Where each bite ends, from the target's left edge. */
  points: readonly number[]
  width?: number
  height?: number
  /** What the target draws beyond its size. */
  left?: number
  right?: number
  vertical?: number
}

/** A creature eats a node from the left, bite by bite. What is eaten up has no parent any more. */
export class Eating {
  /** What its timer runs while it eats. */
  eatAnimationCallback: (() => void) | undefined
  private meal: { target: Sprite; panel: Panel; eater: Image } | undefined

  constructor(
    private readonly view: Sprite,
    private readonly onBite: () => void,
  ) {}

  startEatAnimation(meal: Meal, time: number): void {
    this.stop()
    const { target, points, width = target.width, height = target.height } = meal
    const { left = 100, right = 50, vertical = 0 } = meal
    if (points.length === 0) return
    const [x, y] = [target.x - left, target.y - vertical]
    const panel = this.view.addChild(new Panel())
    panel.set({ name: 'eatPanel', y, width: left + width + right, height: height + 2 * vertical })
    panel.addChild(target).y = vertical
    const eater = this.view.addChild(
      new Image().set({ name: 'eatImg', y: y + vertical, width: height, height }),
    )
    this.meal = { target, panel, eater }

    const show = (step: number) => {
      const mouth = mouthAfter(step, points, left)
      panel.x = x + Math.max(0, mouth)
      target.x = left - Math.max(0, mouth)
      eater.set({ x: x + mouth - height, skin: step % 2 ? eaterSkins.shut : eaterSkins.open })
    }
    const { steps, stepTime, period, stepsPerRun } = eatingPace(points.length, time)
    const start = timers.time
    let step = 0
    this.eatAnimationCallback = () => {
      const before = step
      // A slow device doesn't eat for longer.
      step = Math.min(steps, Math.max(step + stepsPerRun, Math.floor((timers.time - start) / stepTime)))
      if (Math.floor(step / 2) > Math.floor(before / 2)) this.onBite()
      if (step < steps) show(step)
      else this.stop()
    }
    show(0)
    timers.loop(period, panel, this.eatAnimationCallback)
  }

  stop(): void {
    this.meal?.target.removeSelf()
    this.meal?.panel.destroy()
    this.meal?.eater.destroy()
    this.meal = this.eatAnimationCallback = undefined
  }
}
