/*
 * Moves one mole through its states: down, rising, waiting, then either sinking or struck, and
 * back to down through reset(). `isShow` holds from the start of the rise until reset(), and
 * `isHit` marks the struck part of that span. A hit counts only while the first is set without the
 * second and the garden isn't locked. The garden hears of it at once, and again when the animation
 * is over.
 */
import { ease, type Label, type Sprite, timers, tweens } from '#stage'
import type { Sound } from '#stage/sound'
import { game } from '../../Game.ts'
import type { Verdict } from '../../model/records.ts'
import { writeFitted } from '../dressing.ts'

export interface Hit {
  val: string
  /** False for the hit itself, true when its animation is over. */
  isNext: boolean
}

/**
 * The part of the view that a mole needs. It spares this module an import of Hitmole.ts, which
 * itself imports Mole.
 */
interface Garden {
  readonly lock: boolean
  readonly rightAudio: Sound
  readonly wrongAudio: Sound
  confirm(hit: Hit): Verdict | ''
}

/**
 * The y positions inside the hole from which the mole and its board rise.
 */
const down = { mole: 85, board: 120 }

function partOf<Node extends Sprite>(parent: Sprite, name: string): Node {
  const part = parent.child<Node>(name)
  if (!part) throw new Error(`A mole's hole has no "${name}"`)
  return part
}

/** The dweller of one hole. */
export class Mole {
  readonly normal: Sprite
  /** The picture of it struck. */
  readonly struck: Sprite
  readonly scoreImg: Sprite
  readonly blackboard: Sprite
  stayTime = 1000
  valueText = ''
  isShow = false
  isHit = false
  private readonly up: { mole: number; board: number; badge: number }

  constructor(
    private readonly hole: Sprite,
    private readonly garden: Garden,
  ) {
    this.normal = partOf(hole, 'normal')
    this.struck = partOf(hole, 'hit')
    this.scoreImg = partOf(hole, 'scoreImg')
    this.blackboard = partOf(hole, 'blackboard')
    // The layout's own positions are the raised ones, so they are read before any tween moves the
    // parts.
    this.up = { mole: this.normal.y, board: this.blackboard.y, badge: this.scoreImg.y }
    // A child aims at the number as often as at the mole.
    this.normal.hitRect = { x: -115, y: 0, width: 115 + this.normal.width, height: this.normal.height }
    this.normal.on('mousedown', this, this.hit)
    this.reset()
  }

  /** Its timer ends with its hole. */
  get destroyed(): boolean {
    return this.hole.destroyed
  }

  getStatus(): boolean {
    return this.isShow
  }

  reset(): void {
    for (const part of [this.normal, this.struck, this.scoreImg, this.blackboard]) part.visible = false
    this.isShow = this.isHit = false
  }

  show(text: string): void {
    if (this.isShow || this.isHit) return
    this.isShow = true
    this.valueText = text
    writeFitted(partOf<Label>(this.blackboard, 'label'), text, 150, 60)
    const rising = { ease: ease.backOut }
    // A mole struck while still rising is no longer waiting, so no timer to sink is started for
    // it.
    const done = () => this.isWaiting && timers.once(this.stayTime, this, this.hide)
    tweens.to(this.normal.set({ y: down.mole, visible: true }), { y: this.up.mole }, 500, { ...rising, done })
    tweens.to(this.blackboard.set({ y: down.board, visible: true }), { y: this.up.board }, 500, rising)
  }

  /** Sinks; its board stays up until it is gone. */
  hide(): void {
    if (!this.isWaiting) return
    tweens.to(this.normal, { y: down.mole }, 300, { ease: ease.backIn, done: () => this.reset() })
  }

  hit(): void {
    const { garden, scoreImg, valueText: val } = this
    if (garden.lock || !this.isWaiting) return
    game.clickAudio.play()
    // This call also locks the garden, so it has to follow the check of the lock above.
    const isRight = garden.confirm({ val, isNext: false }) === 'T'
    this.isHit = true
    // Without this the timer set after the rise would outlive the hit and could fire during the
    // mole's next appearance.
    timers.clear(this, this.hide)
    this.normal.visible = false
    this.struck.visible = true
    const sound = isRight ? garden.rightAudio : garden.wrongAudio
    sound.play()
    scoreImg.set({ y: this.up.badge + 100, scaleX: 0, scaleY: 0, visible: isRight })
    // This runs for a wrong hit too, with the badge invisible, because its end, after 250 + 250
    // ms, is what moves the exam on.
    tweens.to(scoreImg, { y: this.up.badge, scaleX: 1.5, scaleY: 1.5 }, 250, {
      delay: 250,
      ease: ease.backOut,
      done: () => {
        // The mole is free again before the exam moves on, so the next question can use it.
        this.reset()
        garden.confirm({ val, isNext: true })
      },
    })
  }

  private get isWaiting(): boolean {
    return this.isShow && !this.isHit
  }
}
