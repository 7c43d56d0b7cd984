import { type Container, Graphics } from 'pixi.js'
import { ease } from './ease.ts'
import { type Follower, follow, unfollow } from './input/drag.ts'
import { cancelClicks } from './input/pointers.ts'
import type { Point } from './node/geometry.ts'
import type { PointerInfo } from './node/nodeEvents.ts'
import type { Panel } from './panel.ts'
import { timers } from './timers.ts'
import { type Tween, tweens } from './tweens.ts'

/** A finger that moved less than this may still mean to tap; on a phone that's about 8 of the page's pixels. */
const tapReach = 24
/** How long a released panel glides on, and how far at the speed it had. */
const glideTime = 600
const glideReach = 250
const barWidth = 10
const shortestBar = 40

/** Moves the children of a panel up and down, between its top and their lowest edge. */
export class Scroll implements Follower {
  /** How far a drag pulls past either end, and the milliseconds of the way back. */
  overshoot = 0
  returnTime = 0
  private _value = 0
  private _barVisible = true
  /** The finger's place in the panel, and the value it holds. */
  private _grip: { y: number; value: number } | undefined
  private _scrolling = false
  /** The way that a released panel goes by itself. */
  private _glide: Tween | undefined
  /** Units a millisecond at the last move. */
  private _speed = 0
  private _movedAt = 0
  private readonly _bar = new Graphics()

  constructor(
    private readonly panel: Panel,
    private readonly content: Container,
  ) {
    panel.display.addChild(this._bar)
    panel.on('mousedown', this, this.press)
    panel.on('wheel', this, this.wheel)
  }

  /** Units that the children are moved up. */
  get value(): number {
    return this._value
  }

  set value(value: number) {
    this._value = value
    this.content.y = -value
    this.refresh()
  }

  get max(): number {
    return Math.max(0, this.panel.reach - this.panel.height)
  }

  /** Without its bar the panel still scrolls by drag. */
  get barVisible(): boolean {
    return this._barVisible
  }

  set barVisible(value: boolean) {
    this._barVisible = value
    this.refresh()
  }

  /** A list for the finger: it shows no bar, and springs back from beyond its ends. */
  makeSpringy(): void {
    this.barVisible = false
    this.overshoot = 50
    this.returnTime = 200
  }

  /** To be called when the panel or what it holds took another size. */
  refresh(): void {
    timers.later(this, this.draw)
  }

  remove(): void {
    unfollow(this)
    tweens.stopAll(this)
    timers.clearAll(this)
    this.panel.off('mousedown', this, this.press)
    this.panel.off('wheel', this, this.wheel)
    this.content.y = 0
    this._bar.destroy()
  }

  move(point: Point): void {
    const grip = this._grip
    if (!grip) return
    const { y } = this.panel.fromStage(point)
    if (!this._scrolling) {
      const fixed = this.max === 0 && this.overshoot === 0
      if (fixed || Math.abs(y - grip.y) < tapReach) return
      this._scrolling = true
      grip.y = y
      cancelClicks()
    }
    const before = this._value
    this.value = this.held(grip.value + grip.y - y)
    this._speed = (this._value - before) / Math.max(1, timers.now() - this._movedAt)
    this._movedAt = timers.now()
  }

  end(): void {
    const rested = timers.now() - this._movedAt > 100
    const aim = this._value + (rested || !this._scrolling ? 0 : this._speed * glideReach)
    this._grip = undefined
    this._scrolling = false
    if (this._value !== this.inside(this._value)) this.glide(this.returnTime, this._value)
    else if (aim !== this._value) this.glide(glideTime, aim)
  }

  private press({ stageX, stageY }: PointerInfo): void {
    tweens.stopAll(this)
    this._grip = { y: this.panel.fromStage({ x: stageX, y: stageY }).y, value: this._value }
    follow(this)
  }

  private wheel(distance: number): void {
    tweens.stopAll(this)
    this.value = this.inside(this._value + distance)
  }

  private glide(duration: number, aim: number): void {
    this._glide = tweens.to(this, { value: this.inside(aim) }, duration, { ease: ease.cubicOut })
  }

  private inside(value: number): number {
    return Math.max(0, Math.min(value, this.max))
  }

  /** Past an end the content follows at half the finger's pace, up to the overshoot. */
  private held(value: number): number {
    const inside = this.inside(value)
    const past = (value - inside) / 2
    return inside + Math.max(-this.overshoot, Math.min(past, this.overshoot))
  }

  private draw(): void {
    const { panel, max } = this
    const rests = !this._grip && this._glide?.over !== false
    if (rests && this._value > max) this.value = max
    // Even an empty bar would have the whole panel drawn anew.
    if (this._bar.context.instructions.length > 0) this._bar.clear()
    if (!this._barVisible || max === 0) return
    const length = Math.max(shortestBar, panel.height ** 2 / panel.reach)
    const y = (this.inside(this._value) / max) * (panel.height - length)
    this._bar.roundRect(panel.width - barWidth - 4, y, barWidth, length, barWidth / 2)
    this._bar.fill({ color: '#8a5a2b', alpha: 0.6 })
  }
}
